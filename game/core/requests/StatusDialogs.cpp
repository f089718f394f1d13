// What the player is told when the server refuses a request.

#include "engine/device/Device.h"
#include "engine/templates/Template.h"
#include "engine/values/Json.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Status.h"
#include "game/core/start/Environment.h"
#include "game/core/start/UserData.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/windows/MaintenanceWindow.h"
#include "game/core/windows/PurchaseErrorWindow.h"
#include "game/core/windows/ViolationAccountWindow.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/training/TrainingFriendInfo.h"
#include "game/data/tables/events/EventTables.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

// ---- What buttons do ----

void JustClose() {}
void ToTitle() { ErrorManager::Instance()->GoToTitle(); }
void ToHome() { SceneManager::Instance()->LoadScene("Home"); }
void HideLoading() { SceneManager::Instance()->ShowConnecting(false); }
void OpenStore() { Service<Device>().OpenInBrowser(Util::StoreURL()); }
void RestorePurchases() { ErrorManager::Instance()->OnRestorePurchases.Fire(); }

// Sends the server an empty friend list and clears the training friends kept here. No scene is
// loaded, so the player stays where the refusal came.
void ForgetFriends() {
  DataManager::friend_info().UpdateFriendApi({}, /*forcePost=*/true);
  DataManager::training_friend_info().ResetList();
}

// The screen name has to be set before the home scene loads, so that it opens at the stage list.
// The tab and mission id are passed back as they were.
void ToStageSelect() {
  HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  home.SetMissionScreenName(MissionScreenName::TrainingStageSelect, home.mission_actual_tab,
                            home.save_mission_id);
  ToHome();
}

// Both resets come before the load; otherwise the home scene would start from the state that the
// refusal has just ended.
void LeaveBattles() {
  HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  home.continuous_battle_select_open = false;
  home.ResetScreenName();
  ToHome();
}

// Sign-out is announced before the stored data goes. This deletes settings as well, whereas
// `ResetAccount` calls for the user to be deleted.
void WipeDevice() {
  ErrorManager::Instance()->OnSignOut.Fire();
  Util::DeleteLocalUserData();
  ToTitle();
}

void ResetAccount() {
  ErrorManager::Instance()->OnSignOut.Fire();
  Util::DeleteUser();
  ToTitle();
}

// A second question before anything is lost. Button 1 has no action and a tap beside the window
// stands for it, so only the OK button resets the account.
void AskToResetAccount() {
  const Ref<ErrorManager> errors = ErrorManager::Instance();
  errors->InstanceWindow({.func2 = {errors, &ResetAccount},
                          .Button1Text = LocalizeTextDic::CANCEL_BUTTON(),
                          .Button2Text = "OK",
                          .Button2Color = WinButtonColor::pink,
                          .wintext = Localized("ERROR_MANAGER_10007_TEXT_3"),
                          .titleText = LocalizeTextDic::CONFIRM_TITLE(),
                          .closeFuncNo = 1});
}

// ---- The dialogs ----

/// `Own` is "ERROR_MANAGER_<status>_TITLE_1" or "…_BUTTON_1".
enum class Title { Default, Confirm, Error, Own };
// The three kinds of close share one label. The pale and black ones have a white button and differ
// in how the text gets its colour: by a tag in the text or by a field of the window.
enum class Button { Ok, Close, PaleClose, BlackClose, Own };
// Bits to be joined with |. The row of 10052, for instance, has 1 | 2 | 8 = 11: a tap beside it
// closes it, no code is shown and the title is blue.
enum Trait { kTapOutside = 1, kNoCode = 2, kTapSound = 4, kBlueTitle = 8 };

/// Its text is "ERROR_MANAGER_<status>_TEXT_1".
struct Refusal {
  int status;
  Title title;
  Button button;
  // What button 1 does, and also a tap beside the window if the row has `kTapOutside`. A plain
  // function pointer lets the table be constexpr, so an action can't capture anything.
  void (*deed)();
  int traits = 0;
  // Belongs to button 1, unlike `kTapSound`, which is heard when the dialog is made.
  CommonSE sound = CommonSE::none;
};

// clang-format off
constexpr Refusal kRefusals[] = {
    {10007,  Title::Confirm, Button::PaleClose,  ToTitle,          kTapOutside},
    {10015,  Title::Default, Button::Ok,         ToHome},
    {10016,  Title::Default, Button::Ok,         ToTitle},
    {10018,  Title::Default, Button::Ok,         ToStageSelect,    kTapOutside},
    {10019,  Title::Default, Button::Ok,         ToHome},
    {10020,  Title::Own,     Button::Ok,         ToHome},
    {10022,  Title::Default, Button::Ok,         ToHome,           kTapSound},
    {10024,  Title::Own,     Button::Close,      ToHome},
    {10025,  Title::Confirm, Button::Ok,         ToHome},
    {10026,  Title::Confirm, Button::Ok,         ToHome},
    {10027,  Title::Default, Button::Ok,         ToHome},
    {10028,  Title::Confirm, Button::Ok,         ToHome},
    {10035,  Title::Confirm, Button::Ok,         ToHome},
    {10036,  Title::Confirm, Button::Ok,         JustClose,        kTapOutside | kNoCode},
    {10037,  Title::Confirm, Button::Own,        ToTitle,          0, CommonSE::af2023_cancel_se},
    {10039,  Title::Confirm, Button::Ok,         ToHome},
    {10048,  Title::Confirm, Button::Ok,         LeaveBattles},
    {10049,  Title::Confirm, Button::Own,        ToTitle,          kTapOutside | kNoCode},
    {10050,  Title::Confirm, Button::Ok,         ToHome},
    {10051,  Title::Confirm, Button::BlackClose, JustClose,        kTapOutside | kNoCode},
    {10052,  Title::Confirm, Button::PaleClose,  ToHome,           kTapOutside | kNoCode | kBlueTitle},
    {20011,  Title::Own,     Button::Ok,         JustClose,        kTapOutside | kNoCode},
    {20013,  Title::Confirm, Button::PaleClose,  JustClose,        kTapOutside},
    {20019,  Title::Error,   Button::Ok,         ToHome,           kTapOutside},
    {20020,  Title::Error,   Button::Ok,         ToHome,           kTapOutside},
    {20022,  Title::Confirm, Button::Ok,         JustClose,        kTapOutside | kNoCode | kTapSound},
    {30001,  Title::Own,     Button::Ok,         JustClose,        kTapOutside | kNoCode},
    {30003,  Title::Own,     Button::PaleClose,  HideLoading,      kTapOutside},
    {30004,  Title::Own,     Button::PaleClose,  HideLoading,      kTapOutside},
    {90001,  Title::Confirm, Button::Own,        OpenStore,        kNoCode},
    {90006,  Title::Error,   Button::Ok,         WipeDevice,       kTapOutside, CommonSE::enter},
    {200011, Title::Default, Button::Ok,         RestorePurchases},
    {200016, Title::Own,     Button::Ok,         HideLoading,      kTapOutside},
};
// clang-format on

const Refusal* FindRefusal(int status) {
  // Changes only the local copy: 10032 takes the row and texts of 10039, but the dialog still
  // shows 10032, which `DialogFor` has already filled in.
  if (status == 10032) status = 10039;  // the same words under another code
  for (const Refusal& refusal : kRefusals) {
    if (refusal.status == status) return &refusal;
  }
  // Not a fault: the caller then keeps the general dialog.
  return nullptr;
}

// For 10020 and "TITLE_1" the key is ERROR_MANAGER_10020_TITLE_1.
std::string OwnText(int status, const char* part) {
  return Localized(Format("ERROR_MANAGER_{0}_{1}", status, part));
}

std::string OnPaleButton(const std::string& text) { return "<color=#2f3549>" + text + "</color>"; }

// Writes a row over the defaults that `DialogFor` has set. `Title::Default` matches none of the
// title lines, so the general title stays.
void Describe(const Refusal& refusal, ErrorWinInfo& info) {
  info.wintext = OwnText(refusal.status, "TEXT_1");
  if (refusal.title == Title::Confirm) info.titleText = LocalizeTextDic::CONFIRM_TITLE();
  if (refusal.title == Title::Error) info.titleText = LocalizeTextDic::ERROR_TITLE();
  if (refusal.title == Title::Own) info.titleText = OwnText(refusal.status, "TITLE_1");

  info.Button1Text = refusal.button == Button::Ok    ? "OK"
                     : refusal.button == Button::Own ? OwnText(refusal.status, "BUTTON_1")
                                                     : LocalizeTextDic::CLOSE_BUTTON();
  // Has to follow the choice of label, because it wraps the text already there.
  if (refusal.button == Button::PaleClose) info.Button1Text = OnPaleButton(info.Button1Text);
  if (refusal.button == Button::BlackClose) info.Button1TextColor = WinButtonTextColor::black;
  if (refusal.button == Button::PaleClose || refusal.button == Button::BlackClose) {
    info.Button1Color = WinButtonColor::white;
  }
  info.Button1SE = refusal.sound;
  info.func1 = {ErrorManager::Instance(), refusal.deed};

  if (refusal.traits & kTapOutside) info.closeFuncNo = 1;
  // Takes out the number that `DialogFor` put in for every status.
  if (refusal.traits & kNoCode) info.errorNum.clear();
  if (refusal.traits & kBlueTitle) info.WinTitleColor = WinTitleBackColor::blue;
  // Plays at once, before the window is open, and not when a button is pressed.
  if (refusal.traits & kTapSound) AudioManager::Instance()->PlaySe(CommonSE::tap);
}

/// The few whose dialog depends on how things stand.
void Adjust(int status, ErrorWinInfo& info) {
  const Ref<ErrorManager> errors = ErrorManager::Instance();
  // Only on the title scene does an unknown account get a second button, which leads to the
  // question about a reset. `closeFuncNo` goes back to 0 because the row allows a tap outside,
  // which here must not choose for the player.
  if (status == Status::UnknownAccount && SceneManager::Instance()->actualScene == "Title") {
    info.wintext = OwnText(status, "TEXT_2");
    info.Button1Text = OnPaleButton(Localized("GO_TITLE_BUTTON"));
    info.Button2Text = "OK";
    info.func2 = {errors, &AskToResetAccount};
    info.closeFuncNo = 0;
  } else if (status == Status::TrainingFriendGone &&
             !TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei)) {
    // Once the training tutorial is no longer needed, the player can stay: closing the dialog in
    // either way forgets the friends. Until then the row's way to the title holds.
    info.wintext = OwnText(status, "TEXT_2");
    info.func1 = {errors, &ForgetFriends};
    info.closeFuncNo = 1;
  } else if (status == Status::EventEndsTooSoon) {
    // The end belongs to the event the player is in now, not to anything in the answer.
    const DateTime end = DataManager::event_table().GetEventEnd(DataManager::event_info_list().GetEventId());
    // `info.wintext` is both the pattern and the target, so `Describe` must have loaded it before.
    // The date has a localized pattern of its own and may come out as "5/1 14:59".
    info.wintext = Format(info.wintext, end.ToString(OwnText(status, "END_TIME")));
  } else if (status >= Status::FirstSignInError && status <= Status::LastSignInError) {
    // The range includes both ends, 200019 to 200022. These codes have no rows, so number, button
    // and the way to the title are the general ones.
    info.titleText = Localized("THIRD_PARTY_LOGIN_ERROR_TITLE");
    info.wintext = Localized("THIRD_PARTY_LOGIN_ERROR_DESC");
  }
}

/// A text two levels down in an answer, which may be of any shape.
std::optional<std::string> TextIn(const Json* answer, const char* object, const char* key) {
  // Each step may find nothing: no answer, no such object, no such key, or a value that isn't
  // text. All give an empty optional, so {"mainte":{"message2":5}} has no message2.
  const Json* inner = answer ? answer->Find(object) : nullptr;
  const Json* text = inner ? inner->Find(key) : nullptr;
  return text && text->IsText() ? std::optional(text->As<std::string>()) : std::nullopt;
}

// Works in three layers, and the later ones win: general defaults, the row of the table, then what
// depends on the situation. A status that nobody knows, such as 12345, still gets a complete
// dialog that leads to the title.
ErrorWinInfo DialogFor(int status, const Json* answer) {
  ErrorWinInfo info = ErrorWinInfo::Standard();
  info.errorNum = std::to_string(status);
  info.titleText = Localized("ERROR_MANAGER_DEFAULT_TITLE");
  info.wintext = Localized("ERROR_MANAGER_DEFAULT_TEXT");
  // The server's own words replace only the general text. A row or `Adjust` writes over them
  // again, so developers see them just for codes that have no text of their own.
  if (Util::IsDebug()) info.wintext = TextIn(answer, "debug", "message").value_or(info.wintext);
  info.Button1Text = Localized("ERROR_MANAGER_DEFAULT_BUTTON_1");
  info.Button1Color = WinButtonColor::pink;
  info.func1 = {ErrorManager::Instance(), &ToTitle};
  if (const Refusal* refusal = FindRefusal(status)) Describe(*refusal, info);
  // Runs even where no row was found, since the sign-in errors are described only there. It must
  // come last because it changes what the row has set.
  Adjust(status, info);
  return info;
}

// ---- The windows of their own ----

template <class Window>
Ref<Window> OverScene() {
  return Instantiate<Window>(SceneManager::Instance()->OverSceneCanvas());
}

void ShowMaintenance(const Json* answer) {
  log::Message("今メンテです！");
  // Several requests may be refused during one maintenance. The first window stays with its
  // messages, and later answers are not read.
  if (MaintenanceWindow::Instance()) return;
  // A line that is absent or isn't text becomes an empty string, so the window always gets three.
  const auto line = [answer](const char* key) { return TextIn(answer, "mainte", key).value_or(""); };
  OverScene<MaintenanceWindow>()->Init(line("message1"), line("message2"), line("message3"));
}

void ShowPurchaseError(int status, const std::string& title, PurchaseErrorWindow::InquiryType inquiry) {
  OverScene<PurchaseErrorWindow>()->Open(title, OwnText(status, "TEXT_1"), status, inquiry);
}

}  // namespace

// Sorts out the statuses that have a window of their own, a download or just an event, and leaves
// the rest to the table. `answer` may be null: it is read only through `TextIn`, which allows for
// that.
void ErrorManager::CheckApiStatusCode(int status, const Json* answer) {
  using InquiryType = PurchaseErrorWindow::InquiryType;
  log::Message("サーバーAPI Error 発生" + std::to_string(status));
  switch (status) {
    case Status::Maintenance:
      return ShowMaintenance(answer);
    case Status::Suspended:
    case Status::Banned:
      // Both codes share one window, so a second refusal of either kind adds nothing while it is
      // open.
      if (!ViolationAccountWindow::Instance()) OverScene<ViolationAccountWindow>()->Open();
      return;
    case Status::DownloadDue:
      // Nothing shows at once; the offer opens when the file list has told the size.
      return OpenDownloadWin();
    case Status::PaymentUnconfirmed:
    case Status::PurchaseFailed:
      return ShowPurchaseError(status, OwnText(status, "TITLE_1"), InquiryType::Mana);
    case Status::BadReceipt:
      // Counted before the window opens, and only for this code, so the stored number rises by one
      // with each such refusal.
      Util::SaveInt(PPKeys::PURCHASER_ERROR_200009_COUNT,
                    Util::LoadInt(PPKeys::PURCHASER_ERROR_200009_COUNT) + 1);
      return ShowPurchaseError(status, LocalizeTextDic::ERROR_TITLE(), InquiryType::Other);
    case Status::PurchaseDropped:
      // The player gets no window here; what follows is up to those who listen to the event.
      return OnDropPendingPurchase.Fire();
    default:
      return InstanceWindow(DialogFor(status, answer));
  }
}

}  // namespace velumen
