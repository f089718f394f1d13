/*
 * Fills one choice with a picture and a text and passes its taps on to the callback from Init.
 */
#include "game/rovora/windows/BuffDecisionContent.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/resources/content/ShowPicture.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<BuffDecisionContent> registered;

}  // namespace

void BuffDecisionContent::Init(Callback<> tapped, const std::string& icon, const std::string& text) {
  Refresh(icon, text);
  // The handler is added here and not in Refresh, so new contents do not add a second one.
  Node().Find<QxButton>()->OnClick.Add(this, [tapped] { tapped(); });
}

void BuffDecisionContent::Refresh(const std::string& icon, const std::string& text) {
  ShowPicture(iconImage, icon);
  infoText->SetText(text);
  // Every refill takes the mark away, so a caller marks a choice after this call.
  UpdateSelectImageActive(false);
}

}  // namespace velumen
