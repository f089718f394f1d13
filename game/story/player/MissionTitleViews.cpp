/*
 * Fades a mission's header out and then destroys it, and notes a tap on the title card in a flag
 * open to other code.
 */
#include "game/story/player/MissionTitleViews.h"

#include "engine/draw/Fades.h"
#include "engine/text/Label.h"

namespace velumen {
namespace {

const Registered<MissionHeaderObj, MissionTitleObj> registered;

}  // namespace

void MissionHeaderObj::FadeMissionHeader() {
  constexpr float kSeconds = 0.7f;
  FadeTo(bodyCanvas, 0, kSeconds).Then({this, [this] { Node().Destroy(); }});
}

void MissionTitleObj::OnTapScreen() {
  isTap = true;
  // With its target switched off, the card takes one tap only.
  tapScreenObj->SetActive(false);
}

}  // namespace velumen
