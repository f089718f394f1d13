/*
 * Stores layer and number only if their attribute was read; otherwise they keep their former
 * value.
 */
#include "engine/draw/Order.h"

#include "engine/templates/Attributes.h"

namespace velumen {

void OwnOrder::Read(Attributes& attributes) {
  if (Layer read; attributes.ReadChoice("layer", read, {"Default", "UI", "Effects", "Top"})) layer = read;
  if (int read; attributes.Read("order", read)) number = read;
}

}  // namespace velumen
