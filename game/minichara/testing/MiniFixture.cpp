#include "game/minichara/testing/MiniFixture.h"

#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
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

void MiniFixture::MakeDue(KobetsuType tutorial) {
  const std::string stored = Util::LoadString(PPKeys::KOBETSU_TUTORIAL);
  std::vector<std::string_view> done = Split(stored, '#');
  std::erase(done, std::to_string(ToInt(tutorial)));
  Util::SaveString(PPKeys::KOBETSU_TUTORIAL, Join(done, "#"));
}

}  // namespace velumen
