/*
 * Shows a line of text, or hides the whole object when it is empty.
 */
#include "game/training/places/kit/PlaceSign.h"

#include "engine/text/Label.h"

namespace velumen::Ikusei {

namespace {
const Registered<PlaceSign> registered;
}

void PlaceSign::Show(std::string_view line) {
  Node().SetActive(!line.empty());
  text->SetText(line);
}

}  // namespace velumen::Ikusei
