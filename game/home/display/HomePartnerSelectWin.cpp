/*
 * Runs the display settings from loading their icons to unloading what is no longer used. Init
 * keeps a copy of the partner settings and loads the icons, OpenLoaded fills the tabs, and Close
 * sends what changed and waits for the opener before the window goes. The tabs write into the
 * shared player records, so what to send, and what to restore after a refusal, is found by
 * comparing the records with the copy. A set of file names grows while the window is open and is
 * emptied of the files still in use before the rest are unloaded.
 */
#include "game/home/display/HomePartnerSelectWin.h"

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/home/SpecialIllustInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/home/BgmTable.h"
#include "game/home/HomeSceneController.h"
#include "game/home/HomeSheets.h"
#include "game/home/display/BackgroundTab.h"
#include "game/home/display/BgmTab.h"
#include "game/home/display/CharacterTab.h"
#include "game/home/display/DisplayPreview.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<HomePartnerSelectWin> registered;

UserTrainingData& Training() { return DataManager::user_training_data(); }

std::vector<std::string> SheetNames() {
  std::vector<std::string> names{"home_bg_icon", "home_bg_icon_second", "speciall_illust_icon"};
  for (const SpecialIllustId id : DataManager::special_illust_info().GetList())
    names.push_back(Util::Named(Util::special_illust_icon, id));
  return names;
}

// Reads the records afresh at each call. Init calls it for the files used before any choice,
// UnloadFile for those used after the last one. With a status other than the two below, only the
// background and the music are listed.
std::vector<std::string> FilesInUse() {
  std::vector<std::string> files;
  if (Training().home_card_status == HomeCardStatus::CardIllust)
    files = PartnerArt::OfCard(HomeCardId()).Files();
  if (Training().home_card_status == HomeCardStatus::SpecialIllust)
    files = PartnerArt::OfSpecialIllust(SpecialIllustInUse()).Files();
  files.push_back(HomeBackgroundName());
  files.push_back(DataManager::bgm_table().GetInfo(DataManager::main_info().bgm_id, false).file_name);
  return files;
}

}  // namespace

void HomePartnerSelectWin::Init(Callback<Callback<>> close_callback, Callback<> restored) {
  closeCallback = std::move(close_callback);
  partner_restored = std::move(restored);
  // Taken before a tab can write a choice; SendPartner compares with it and restores from it.
  server_setting = {Training().home_card_id, Training().special_illust_id, Training().home_card_status};
  Node().SetActive(false);

  const std::vector<std::string> sheets = SheetNames();
  unloadFileNameList.insert(sheets.begin(), sheets.end());
  for (const std::string& file : FilesInUse()) unloadFileNameList.insert(file);
  ResourceManager::Instance()->LoadSpritesbyList(sheets, {this, &HomePartnerSelectWin::OpenLoaded});
}

void HomePartnerSelectWin::OpenLoaded() {
  // Close may have come while the icons were still loading; the node is then already given up.
  if (closing) return;
  Node().Find<QxWindow>()->Open();
  // Notes each background and piece of music that is picked, so that those tried and then dropped
  // are unloaded as well.
  const Callback<const std::string&> note(
      this, [this](const std::string& file) { unloadFileNameList.insert(file); });
  background_tab->OnChosen.Add(note);
  bgm_tab->OnChosen.Add(note);

  character_tab->Init();
  background_tab->SetBackgroundData();
  const bool has_music = bgm_tab->SetBgmData();
  upperTabButtons[ToInt(TabType::BGM)]->Node().SetActive(has_music);
  // From here on the window counts as opened: Close and OnDestroy both test this.
  profile.emplace();

  const auto last = static_cast<TabType>(Util::LoadInt(PPKeys::HomeSettingTab));
  // A stored tab is taken only if it can be shown. A stored 2 (BGM) without any music leads to the
  // Character tab, and so does a number outside the enum.
  ClickTab(last == TabType::Background || (last == TabType::BGM && has_music) ? last : TabType::Character);
  Training().is_home_partner_selecting = true;
}

void HomePartnerSelectWin::ClickTab(TabType tab) {
  selectTabId = tab;
  for (int i = 0; const Ref<QxTabButton>& button : upperTabButtons) button->SetTab(i++ == ToInt(tab));
  character_tab->Node().SetActive(tab == TabType::Character);
  background_tab->Node().SetActive(tab == TabType::Background);
  bgm_tab->Node().SetActive(tab == TabType::BGM);
  // A sample must not play on once its tab is hidden.
  if (tab != TabType::BGM) bgm_tab->StopDemoPlayHomeBgm();
  Util::SaveInt(PPKeys::HomeSettingTab, ToInt(tab));
  Util::Save();
}

void HomePartnerSelectWin::OnPreviewButton() {
  PartnerArt art = PartnerArt::OfSpecialIllust(SpecialIllustInUse());
  // Only the Background tab previews a background; from the other tabs the special illustration in
  // use is shown.
  if (selectTabId == TabType::Background) art = PartnerArt::OfBackground(BackgroundTab::PictureName());
  for (const std::string& file : art.Files()) unloadFileNameList.insert(file);
  Node().Find<DisplayPreview>()->Enter(std::move(art));
}

// ---- Closing ----

void HomePartnerSelectWin::Close() {
  // The first call sets the flag and goes on; a later one finds it set and returns, so nothing is
  // sent twice.
  if (std::exchange(closing, true)) return;
  // Closed before it opened: there is no choice to send, and closeCallback is not called.
  if (!profile) return Node().Destroy();
  tapCurtain->SetActive(true);
  Node().Find<DisplayPreview>()->Abandon();
  SendProfile();
  SendPartner();
  Training().is_home_partner_selecting = false;
  bgm_tab->StopDemoPlayHomeBgm();

  const Callback<> end(this, &HomePartnerSelectWin::EndOfClose);
  // The opener receives the last step and decides when it runs. If the opener is gone, nobody
  // would call it, so it runs here.
  closeCallback.OwnerLives() ? closeCallback(end) : end();
}

void HomePartnerSelectWin::SendProfile() const {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  // Without a home scene there is nothing to redraw, so a refusal needs no handler here.
  if (!home) return profile->Send();
  const auto show_former = [home] {
    home->SetBackGround(HomeBackgroundName());
    if (home->Shows("Home")) AudioManager::Instance()->PlayHomeBgm({}, AudioManager::kUsualFade, true);
  };
  // The handler is bound to the home scene and not to this window, which may be gone when the
  // answer arrives.
  profile->Send({}, {home, show_former});
}

void HomePartnerSelectWin::SendPartner() const {
  const Partner before = server_setting;
  // A special illustration that is not shown is not sent; so it must not look saved either.
  if (Training().home_card_status != HomeCardStatus::SpecialIllust)
    Training().special_illust_id = before.special_illust_id;
  // Compared only after the illustration was put back above. If another one was picked but the
  // status ended as CardIllust, with the same card as before, nothing is sent.
  if (Training().home_card_id == before.row_id && Training().special_illust_id == before.special_illust_id &&
      Training().home_card_status == before.status)
    return;

  // Holds copies and not `this`, for the refusal may arrive after the window is destroyed. For the
  // same reason it is bound to the ApiManager.
  const auto restore = [before, restored = partner_restored] {
    if (Training().home_card_id != before.row_id) DataManager::my_card().SetHomeRowId(before.row_id);
    Training().special_illust_id = before.special_illust_id;
    Training().home_card_status = before.status;
    restored();
  };
  // The request is given the former values; the new ones already stand in the records.
  Post(TrainingPartyUpdateApi(before.row_id, before.special_illust_id, before.status), {},
       {ApiManager::Instance(), restore});
}

void HomePartnerSelectWin::EndOfClose() {
  UnloadFile();
  if (const auto home = HomeSceneController::Instance())
    home->SetUpGameScreenReturnFromHomePartnerSelectWin();
  Node().Find<QxWindow>()->Dismiss();
}

void HomePartnerSelectWin::UnloadFile() {
  // Files in use leave the set first, or the home screen would lose what it shows. Opened with
  // background 2 and closed with 3, the set holds both files; 3 is taken out here and 2 is
  // unloaded.
  for (const std::string& file : FilesInUse()) unloadFileNameList.erase(file);
  for (const std::string& file : unloadFileNameList) ResourceManager::Instance()->UnloadResource(file);
}

// The scene can be left while it is open.
void HomePartnerSelectWin::OnDestroy() {
  // Close clears the flag itself, and before opening it was not yet set, so only an open window
  // left without Close needs this. At the program's end the records are not touched.
  if (profile && !closing && Engine::IsRunning()) Training().is_home_partner_selecting = false;
}

void HomePartnerSelectWin::OnPause(bool) {
  if (Service<Device>().wants_to_quit) Close();
}

}  // namespace velumen
