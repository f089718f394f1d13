/*
 * Sizes an object to what its content prefers, but not below the least size. Where nothing on the
 * object has a preferred size, it changes nothing.
 */
#include "engine/layout/Fit.h"

#include <algorithm>

#include "engine/objects/Object.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"

namespace velumen {

const Registered<Fit> registered;

void Fit::ReadTemplate(Attributes& attributes) {
  attributes.ReadChoice("fit", fitted, {"none", "width", "height", "both"});
  attributes.Read("least", least);
}

void Fit::Arrange() {
  if (const Ref<HasPreferredSize> content = Node().Find<HasPreferredSize>()) FitTo(*content);
}

void Fit::FitTo(const HasPreferredSize& content) {
  Place& place = Node().place;
  if (fitted == Axes::Width || fitted == Axes::Both)
    place.SetWidth(std::max(least.x, content.PreferredWidth()));
  if (fitted == Axes::Height || fitted == Axes::Both) {
    // The width is set first because the height can depend on it: wrapped text needs more lines in
    // a narrower place.
    place.SetHeight(std::max(least.y, content.PreferredHeight(place.Size().x)));
  }
}

}  // namespace velumen
