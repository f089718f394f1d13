#include "game/home/frames/PartyGameScreen.h"

#include "engine/templates/Registered.h"

namespace velumen {
namespace {

const Registered<PartyGameScreen> registered;

}  // namespace

void PartyGameScreen::InitScreen() {
  selector = Instantiate<PartyScreenContent>(PartyScreenContent::kTemplate, &Node());
  selector->SetLimits({.mini_up = mini_kyara_limit_ref->place.World().y,
                       .card_up = kyara_limit_up_ref->place.World().y,
                       .card_down = kyara_limit_down_ref->place.World().y});
}

void PartyGameScreen::OpenScreen(Callback<> shown) {
  selector->Init({this, [this, shown] { FadeIn(shown); }});
}

void PartyGameScreen::CloseScreen(Callback<> hidden) {
  selector->Close();
  FadeOut(std::move(hidden));
}

}  // namespace velumen
