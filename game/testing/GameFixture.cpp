#include "game/testing/GameFixture.h"

#include "engine/device/Device.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Screen.h"
#include "engine/network/Http.h"
#include "engine/window/SeeOff.h"
#include "game/data/player/ForgetPlayer.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/ErrorWindow.h"
#include "sample/SampleBuiltIn.h"

namespace velumen {
namespace {

/// For a window to open, a curtain to part, and the buttons to wake after a tap.
constexpr double kSettling = 0.6;

Ref<ErrorWindow> TopDialog() {
  const std::vector<Ref<ErrorWindow>> all = ErrorWindow::All();
  return all.empty() ? nullptr : all.back();
}

}  // namespace

GameFixture::GameFixture() {
  scene->Add<Canvas>();
  server.SendStandIns();  // a test that draws serves what it wants to see
  sample::LeavePicturesClear();
  game.Boot();
}

void GameFixture::CloseProgram() {
  constexpr double kPatience = 60;  // a busy machine needs more than a player's
  SeeOff(kPatience);
  Service<Device>().wants_to_quit = false;
  DataManager::ForgetUnsentChanges();
  LogIn();
}

GameFixture::Outcome GameFixture::WaitForOutcome() {
  const Ref<ErrorWindow> before = TopDialog();
  EXPECT_TRUE(PlayUntil([&] { return outcome != Outcome::Open || (TopDialog() && TopDialog() != before); }))
      << "the request has neither ended nor opened a dialog";
  return outcome;
}

void GameFixture::Silence(std::string path, Failure::How how) {
  server.Fail({.how = how, .path = path});
  // Only for as long as that request is under way: the others get all the time that a busy machine needs.
  const std::size_t before = server.Requests(path).size();
  engine.At(Engine::Step::Input).Add(this, [this, path, before, over = false]() mutable {
    if (over || server.Requests(path).size() == before) return;
    Service<Http>().StopWaiting();
    over = true;
  });
}

int GameFixture::DialogCount() const { return static_cast<int>(ErrorWindow::All().size()); }

const ErrorWinInfo& GameFixture::Dialog() const {
  if (!TopDialog()) throw std::logic_error("no dialog is open");
  return TopDialog()->Info();
}

void GameFixture::PressDialog(int button) {
  AnswerDialog([button] { player::Tap("button" + std::to_string(button)); });
}

void GameFixture::TapBesideDialog() {
  constexpr double kReading = 0.2;  // beyond the settling: nobody closes a window that he can't have read
  Play(kReading);
  AnswerDialog([] { player::TapAt({0, Screen::kHeight / 2 - 10}); });
}

void GameFixture::AnswerDialog(const std::function<void()>& tap) {
  const Ref<ErrorWindow> dialog = TopDialog();
  Play(kSettling);
  tap();
  EXPECT_TRUE(PlayUntil([&] { return !dialog; }, 2)) << "the dialog stays open";
}

void GameFixture::UseEmptyScenes(std::initializer_list<std::string> names) {
  for (const std::string& name : names) {
    engine.scenes.Define(name, [this](Object& root) {
      scene = &root;
      scene->Add<Canvas>();
      SceneManager::Instance()->FadeCurtainOut();
    });
  }
}

std::string GameFixture::SceneAfterChange() {
  const Ref<SceneManager> scenes = SceneManager::Instance();
  if (scenes->state == SceneManager::Fasing::Closing) {
    EXPECT_TRUE(PlayUntil([&] { return scenes->state == SceneManager::Fasing::Ready; }));
    Play(kSettling);
  }
  return scenes->actualScene;
}

}  // namespace velumen
