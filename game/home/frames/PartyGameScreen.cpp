/*
 * Hosts the party contents inside a home screen, instantiating them once and starting and closing
 * them with each visit.
 */
#include "game/home/frames/PartyGameScreen.h"

#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"

namespace velumen {
namespace {

const Registered<PartyGameScreen> registered;

}  // namespace

void PartyGameScreen::InitScreen() {
  selector = Instantiate<PartyScreenContent>(PartyScreenContent::kTemplate, &Node());
}

void PartyGameScreen::OpenScreen(Callback<> shown) {
  // The fade waits until the contents report that they are loaded.
  selector->Init({this, [this, shown] { FadeIn(shown); }});
}

void PartyGameScreen::CloseScreen(Callback<> hidden) {
  selector->Close();
  FadeOut(std::move(hidden));
}

}  // namespace velumen
