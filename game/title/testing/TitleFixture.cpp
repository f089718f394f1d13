/*
 * Drives the title scene as a player would, by taps and typed text. The opening methods load the
 * scene, and the others build on Tap, which plays the engine on so that the next step meets
 * settled windows.
 */
#include "game/title/testing/TitleFixture.h"

#include "engine/device/Device.h"
#include "engine/text/InputField.h"
#include "engine/text/Keyboard.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

constexpr double kSettling = 0.6, kLongFrame = 0.05;

}  // namespace

TitleFixture::TitleFixture() {
  UseEmptyScenes({"Home", "Download"});
  Service<Device>().OnOpenInBrowser.Add(this,
                                        [this](const std::string& url) { pages_in_browser.push_back(url); });
}

void TitleFixture::OpenTitle() {
  SceneManager::Instance()->LoadScene("Title");
  // A failed ASSERT_EQ returns from this method only; the calling test runs on.
  ASSERT_EQ(SceneAfterChange(), "Title");
}

void TitleFixture::OpenTitleAsKnownPlayer() {
  // The account must be in place before the title loads and looks for it.
  game.UseSampleAccount();
  OpenTitle();
}

void TitleFixture::Tap(std::string_view object) {
  player::Tap(object);
  engine.Play(kSettling, kLongFrame);
}

void TitleFixture::Type(std::string_view field, std::string_view text) {
  const Ref<InputField> input = player::Find(field)->Find<InputField>();
  input->SetText("");
  Tap(field);
  Service<Keyboard>().Type(text);
  input->EndEditing();
}

void TitleFixture::AcceptTerms() {
  Tap("startButton");
  Tap("accept");
}

void TitleFixture::FillInAndConfirm() {
  Tap("defaultName");
  Type("nicknameInput", "小滿");
  for (const char* button : {"next", "next", "confirm"}) Tap(button);
}

}  // namespace velumen
