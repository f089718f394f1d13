/*
 * Lets testers change stored preferences and flags in DataManager, and sends the requests for
 * cheats. Build restores the panel, the password and the server's name from storage. The switches
 * each read the present state, store its opposite and then show a notice worded for the new state.
 * Password and speed wait for SetCheatInfo, which stores the one and hands the other to GameSpeed,
 * a manager of its own that applies it again in later scenes.
 */
#include "game/title/debug/TitleDebugController.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/text/InputField.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/DebugEndpoints.h"
#include "game/core/endpoints/LoginEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/UserData.h"
#include "game/core/words/Dates.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/title/account/signin/ThirdPartyLoginManager.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<TitleDebugController> registered;

/// The engine puts its time scale back to 1 with every scene; this sets it again.
class GameSpeed : public ManagerComponent<GameSpeed> {
 public:
  void Set(float to) { Engine::Get().time.scale = speed = to; }
  void OnFrame() override {
    // The remembered scene is replaced in every frame, but the speed is set only if it was empty:
    // in the first frame, and once the former scene is gone. This relies on a Ref turning empty
    // with its object.
    if (!std::exchange(scene, Engine::Get().scenes.Current())) Set(speed);
  }

 private:
  float speed = 1;
  Ref<Object> scene;
};

void Tell(std::string text) {
  ErrorManager::Instance()->InstanceWindow({.Button1Text = "<color=#2f3549>閉じる</color>",
                                            .Button1Color = WinButtonColor::white,
                                            .wintext = std::move(text),
                                            .titleText = "確認"});
}

// The preference holds a flag, not the server's number: 0 means server 1, and anything else means
// server 2.
int TestServer() { return Util::LoadInt(PPKeys::DEBUG_TEST_2_SERVER) == 0 ? 1 : 2; }

}  // namespace

void TitleDebugController::Build() {
  // Without a stored choice the panel starts hidden. UIHideSet also writes the value back, so the
  // default is stored from the first start on.
  UIHideSet(Util::LoadInt(PPKeys::DEBUG_UI_HIDE, 1) != 0);
  debug_passward->SetText(Service<ProtectedPreferences>().GetText(PPKeys::DEBUG_PASSWORD));
  ShowServer();
}

void TitleDebugController::UIHideSet(bool isHide) {
  debug_ui_open_button->SetActive(isHide);
  debug_ui_hide_object->SetActive(!isHide);
  Util::SaveInt(PPKeys::DEBUG_UI_HIDE, isHide);
  Util::Save();
}

void TitleDebugController::OpenWindow(const std::string& name) {
  Ref<Object> window = windows->Child(name);
  if (!window) window = Instantiate(name, windows);
  // Child searches by name, so the window has to bear the name it was asked for. The next call
  // then finds this one instead of making another.
  window->name = name;
  window->Find<QxWindow>()->Open();
}

// ---- Password and speed ----

void TitleDebugController::SetCheatInfo() {
  SetDebugPassword();
  // At 0 no window would ever open again.
  if (const float speed = TryParseFloat(speed_mode->Text()).value_or(0); speed > 0 && std::isfinite(speed)) {
    // Text that is no number counts as 0 and leaves the speed as it was, as do negative numbers
    // and infinity. A 2 makes the game run twice as fast.
    GameSpeed::Instance()->Set(speed);
  }
}

void TitleDebugController::SetDebugPassword() {
  // An empty field keeps the stored password, so clearing the field does not erase it.
  if (debug_passward->Text().empty()) return;
  Service<ProtectedPreferences>().SetText(PPKeys::DEBUG_PASSWORD, debug_passward->Text());
  Service<ProtectedPreferences>().Save();
}

void TitleDebugController::ConfirmDegugPassward() {
  debug_passward->SetPassword(false);
  // The label gets a copy of the text at this moment; it does not follow what is typed later.
  debug_passward_text->SetText(debug_passward->Text());
  debug_passward_button_text->SetText("表示中");
}

// ---- Switches ----

void TitleDebugController::ClickConnectChangeButton() {
  // The comparison yields the flag for the other server: on server 1 it is true, is stored as 1,
  // and TestServer() then returns 2. Saving comes first because ShowServer and the notice read the
  // preference again and should name the new choice.
  Util::SaveInt(PPKeys::DEBUG_TEST_2_SERVER, TestServer() == 1);
  Util::Save();
  ShowServer();
  Tell(Format("Testサーバー{0}に接続します。\nアプリを再起動したのちに反映されます。", TestServer()));
}

void TitleDebugController::ShowServer() {
  connect_server_text->SetText(Format("Test{0}サーバー接続中", TestServer()));
}

void TitleDebugController::ClickFPSView() {
  // Where there is no display for the frame rate, the tap does nothing.
  if (const Ref<Object> display = SceneManager::Instance()->fps_visual)
    display->SetActive(!display->IsSwitchedOn());
}

void TitleDebugController::ClickFileVerReturn() {
  Util::SetFileVer(1);
  Util::Save();
}

void TitleDebugController::ClickUserDeleteButton() {
  Util::DeleteUser();
  ThirdPartyLoginManager::Logout();
  Post(TitleAPI());
  LocalizeManager::ClearLanguageSetting();
}

void TitleDebugController::ClickWizardsHouseGreeting() {
  WizardsHouseDebug& house = DataManager::wizards_house_debug();
  const bool always = !house.GetDebugGreeting();
  house.SetDebugGreeting(always);
  Tell(std::string(always ? "魔法使いの家TOPの挨拶出現が100%になりました\n"
                          : "魔法使いの家TOPの挨拶出現がデフォルトになりました\n") +
       "<color=#ff1568>\n\n※変更する場合は再度タイトル画面の\n「魔法使いの家TOP挨拶100%"
       "」ボタンを押してください</color>");
  log::Message(always ? "greeting_frag: true" : "greeting_frag: false");
}

void TitleDebugController::ClickBackgroundTimeMachineCheck() {
  // The reference leads to the flag itself, so inverting it is all the storing there is; no
  // preference is written, unlike with the choice of server.
  bool& follows = DataManager::bg_time_check();
  follows = !follows;
  Tell(std::string(follows ? "ホームの背景時間がタイムマシンで\n確認できるようになりました\n"
                             "確認したい場合はタイムマシンで変更後、\nログインしてください"
                           : "ホームの背景時間がデフォルトになりました\n") +
       "<color=#ff1568>"
       "\n\n※変更する場合は再度タイトル画面の\n「ホーム背景タイムマシン確認」ボタンを\n押してください</"
       "color>");
  log::Message(follows ? "background_timemachine_check: true" : "background_timemachine_check: false");
}

void TitleDebugController::PostCheat(Cheat cheat) {
  // There is no default, so a new Cheat without a case of its own would post nothing, but
  // compilers can warn of the gap.
  switch (cheat) {
    case Cheat::Stories:
      return Post(CheatAllUnlock());
    case Cheat::Slots:
      return Post(MaximizeCardAndCharSlotApi());
    case Cheat::ChanceStage:
      return Post(ChaetStageChance());
    case Cheat::LoveStories:
      return Post(OpenAffectionScenarioAPI());
    case Cheat::Hunger:
      return Post(ChangeCharHungryAPI());
    case Cheat::Episodes:
      return Post(CheatCharaSubEpiAll());
    case Cheat::UnderstandingResets:
      return Post(MaximizeUnderstandingResetAPI());
  }
}

}  // namespace velumen
