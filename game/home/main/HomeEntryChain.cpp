/*
 * Runs the messages of the main screen as one coroutine, so that each waits until the one before
 * is closed. Begin starts OpenScreenCo, which asks the conditions one by one and awaits a dialog
 * where one is due. The waiting rests on one shared flag: Waking raises it and returns the
 * callback that lowers it, and the coroutine polls it. After a dialog the chain also waits for
 * pop-up notices to go.
 */
#include "game/home/main/HomeEntryChain.h"

#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/Names.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/player/shops/ItemShopInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/home/HomeDialogs.h"
#include "game/home/HomeEntry.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/main/HomeShortcuts.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/notices/PopupManager.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

using namespace TutorialUtil;

const Registered<HomeEntryChain> registered;

constexpr float kFirstWait = 0.15f;

/// True once on a device. It is on the disk before the dialog opens, so quitting does not bring that back.
bool IsFirstTime(std::string_view key) {
  if (Util::LoadInt(key) != 0) return false;
  Util::SaveInt(key, 1);
  Util::Save();
  return true;
}

bool HasTrainedFreely() { return TutorialEnd() && !NeedKobetsuTutorial(KobetsuType::Ikusei); }

std::string PlaceOfOpenRun() {
  const ResinTable::Info& spot =
      DataManager::resin_table().GetInfo(DataManager::user_training_data().resin_id);
  return Format("「{0}」「{1}」", DataManager::GetCountryName(spot.country), spot.name);
}

}  // namespace

void HomeEntryChain::Begin() {
  // Two chains at once would share is_waiting, and closing one dialog would wake both.
  if (IsOver()) chain = Start(OpenScreenCo());
}

Task HomeEntryChain::OpenScreenCo() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  const Ref<PopupManager> popups = PopupManager::Instance();
  co_await Seconds(kFirstWait);
  // The login bonus and notices that are already up come first, so that no dialog of the chain
  // opens over them.
  co_await Until([home] { return !home->entry->ShowsLoginBonus(); });
  co_await NoticesAreRead();

  if (DataManager::main_info().max_chara_slot.is_show) co_await popups->OpenHasCharaUpWin();
  if (IsEndCardGrowTutorial() && DataManager::user_training_data().IsIkusei()) co_await StopUnfinishedRun();
  co_await TellWhatIsReleased();
  if (TutorialEnd()) co_await popups->ShowRankUpNotification();
  if (DataManager::rovora_epilogue_id()) co_await popups->ShowRovoraEpilogueNotification();

  const bool is_back_from_purchase = DataManager::homeScreenDisplayInfo().special_shop_open;
  // The flag alone is not enough: the shop may have nothing special left to offer, and then the
  // player stays on the main screen.
  if (is_back_from_purchase && DataManager::item_shop_info().HasSpecialShop())
    Node().Find<HomeShortcuts>()->OpenSpecialShop();
  // Reached whichever messages were due, so the curtain is lifted only after the last of them.
  SceneManager::Instance()->FadeCurtainOut();
}

// A run may not begin before a card has been grown.
Task HomeEntryChain::StopUnfinishedRun() {
  // The back key is switched off, so the player has to answer with the button before the run is
  // stopped.
  co_await Ask(HomeGoOn(Localized("HOME_MAIN_GAME_TUTORIAL_NOT_COMPLETE_MESSAGE", PlaceOfOpenRun()), {},
                        BackKey::DoesNothing));
  // If the server refuses, the next opening asks again.
  const Callback<> wake = Waking();
  // wake is passed for success and for failure alike. Without the second one a refused request
  // would leave is_waiting raised, and the chain would hang here.
  Post(TrainingStopApi(),
       {this,
        [wake] {
          HomeSceneController::Instance()->entry->CheckIkuseiData();  // clears away what is left of it
          wake();
        }},
       wake);
  co_await Until([this] { return !is_waiting; });
}

Task HomeEntryChain::TellWhatIsReleased() {
  if (IsEndMissionBattle()) {
    EndKobetsuTutorial(KobetsuType::PreMission);
    if (NeedKobetsuTutorial(KobetsuType::Mission)) {
      // Marked as done before the message opens, so the next opening of the screen does not tell
      // it again.
      EndKobetsuTutorial(KobetsuType::Mission);
      co_await Tell("HOME_MAIN_GAME_CARD_PARTY_RELEASE_MESSAGE");
    }
  }
  if (HasTrainedFreely()) {
    // Unlike IsFirstTime, this key is deleted only after the review was closed, so quitting in the
    // middle shows it again.
    if (Util::HasKey(PPKeys::NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED)) co_await ShowTrainingReview();
    if (IsFirstTime(PPKeys::CARD_GROW_TEST_FLAG)) co_await Tell("HOME_MAIN_GAME_CARD_GROW_RELEASE_MESSAGE");
  }
  // IsFirstTime has to come last, because asking it also uses it up. Asked before the house is
  // open, it would swallow the message for good.
  if (CanWizardsHouse() && IsFirstTime(PPKeys::WIZARDS_HOUSE_TEST_FLAG)) {
    co_await Tell("HOME_MAIN_GAME_MAGIC_HOUSE_RELEASE_MESSAGE");
  }
  // Runs on each pass, message or not, and after the message, so the button changes once the
  // player has read why.
  HomeSceneController::Instance()->bars->SetEnabledWizardsHouseButton();

  // Whoever is still being shown round the house hears of it there, and never here.
  if (PhonographVoiceInfo::IsRelease() && IsFirstTime(PPKeys::ShowPhonographReleasePopup) &&
      !DataManager::wizards_house_info().GetIsTutorial()) {
    co_await Tell("HOME_MAIN_GAME_PHONOGRAPH_RELEASE_MESSAGE");
  }
}

/// An answer may bring one at any time, also while a message of the chain is up.
Task HomeEntryChain::NoticesAreRead() {
  co_await Until([popups = PopupManager::Instance()] { return !popups->PopUpShowing(); });
}

Task HomeEntryChain::ShowTrainingReview() {
  Util::OpenHelpWindow(Util::HelpType::IkuseiKobetsuEnd, Waking());
  co_await Until([this] { return !is_waiting; });
  Util::Delete(PPKeys::NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED);
  Util::Save();
  co_await NoticesAreRead();
}

Task HomeEntryChain::Tell(const char* text_key) { co_await Ask(HomeNotice(Localized(text_key))); }

Task HomeEntryChain::Ask(ErrorWinInfo dialog) {
  // Replaces whatever func1 the dialog came with; closing it through this button is what lets the
  // chain go on. It is set before Show, which takes the finished dialog.
  dialog.func1 = Waking();
  Show(dialog);
  co_await Until([this] { return !is_waiting; });
  co_await NoticesAreRead();
}

Callback<> HomeEntryChain::Waking() {
  // Raised at once, not when the dialog appears, so a wait that follows cannot slip through early.
  // There is one flag for all, so only one callback may be pending at a time.
  is_waiting = true;
  return {this, [this] { is_waiting = false; }};
}

}  // namespace velumen
