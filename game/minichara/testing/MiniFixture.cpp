/*
 * Logs the sample account in and readies the party data as soon as a test's fixture is built, and
 * follows each touch with half a second of play.
 */
#include "game/minichara/testing/MiniFixture.h"

#include "game/data/PartyScreenManager.h"

namespace velumen {

MiniFixture::MiniFixture() {
  LogIn();
  game.SkipFirstVisits();
  PartyScreenManager::Instance()->InitPartyKakuseiScreenData();
}

void MiniFixture::Tap(std::initializer_list<std::string_view> names) {
  for (const std::string_view name : names) {
    player::Tap(name);
    Play(0.5);
  }
}

void MiniFixture::Hold(std::string_view name) {
  player::Hold(name, 1.1);
  Play(0.5);
}

}  // namespace velumen
