/*
 * Slides a titled ribbon between a hidden and a shown height; Init puts it at the hidden one, and
 * the caller's callback runs when a slide has ended.
 */
#include "game/home/KobetsuTutorialNotice.h"

#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"

namespace velumen {
namespace {

const Registered<KobetsuTutorialNotice> registered;

constexpr float kSlideTime = 1;

}  // namespace

void KobetsuTutorialNotice::Init(std::string_view title) {
  descriptionText->SetText(title);
  Node().place.SetAnchored(defaultPosition);
}

void KobetsuTutorialNotice::SlideTo(float y, Callback<> done) {
  MoveLocalToY(&Node(), y, kSlideTime).Then(std::move(done));
}

}  // namespace velumen
