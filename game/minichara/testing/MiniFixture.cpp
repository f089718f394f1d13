#include "game/minichara/testing/MiniFixture.h"

#include "engine/text/Label.h"
#include "game/training/prep/data/PartyScreenManager.h"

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

std::string MiniFixture::TextOf(std::string_view label) { return player::Find(label)->Find<Label>()->Text(); }

Json MiniFixture::LastBody(std::string_view path) const {
  return Json::Parse(server.Requests(path).at(server.Requests(path).size() - 1).body);
}

void MiniFixture::RefuseOnce(std::string path) {
  server.Fail({.how = Failure::Status, .path = std::move(path), .code = 10036});
}

}  // namespace velumen
