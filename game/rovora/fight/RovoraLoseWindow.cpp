/*
 * Runs the window of a defeat as one coroutine that fills the sheet, waits for a payment and then
 * closes. The wait hangs on is_paid, which becomes true in Continue alone, after the player has
 * confirmed and the request has succeeded. Resting and giving up merely fire their events and
 * leave the coroutine waiting, so their listeners have to deal with the window.
 */
#include "game/rovora/fight/RovoraLoseWindow.h"

#include "engine/animation/Animator.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/SharedIds.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/dungeon/DungeonSounds.h"
#include "game/rovora/fight/RovoraBattleUtil.h"
#include "game/rovora/requests/DungeonEndpoints.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/windows/HpRecoveryConfirmWindow.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

const Registered<RovoraLoseWindow> registered;

constexpr float kFallenMemberScale = 17;
/// A climb has one.
constexpr int kOnlyFloor = 1;

void OpenContinueErrorWindow(Component* owner) {
  ErrorWinInfo dialog;
  dialog.titleText = Localized("CLIMB_SHORT_TITLE");
  dialog.wintext = Localized("CLIMB_SHORT_TEXT");
  dialog.Button1Text = Localized("CLOSE_BUTTON");
  dialog.Button1TextColor = WinButtonTextColor::black;
  dialog.Button1Color = WinButtonColor::white;
  dialog.Button2Text = Localized("CLIMB_TO_SHOP");
  dialog.Button2Color = WinButtonColor::pink;
  dialog.func2 = {
      owner, [] { DataManager::shared_windows().OpenManaIshiShop.Fire(ManaShopTabType::Normal, false); }};
  dialog.closeFuncNo = 1;
  ErrorManager::Instance()->InstanceWindow(dialog);
}

}  // namespace

Task RovoraLoseWindow::OpenWaitClose(const Climb* climb, Callback<> afterOpen, Callback<> beforeClose) {
  const auto& members = climb->Setting().members;
  for (std::size_t i = 0; i < members.size(); ++i) {
    // A stand that already holds a figure keeps it, so opening the window again does not load a
    // second one on top.
    if (miniCharaParents[i]->ChildCount() > 0) continue;
    LoadMiniKyara(MiniKyaraFile(members[i].card_id), miniCharaParents[i], kFallenMemberScale, {},
                  {this, [this](Ref<QxMiniKyara> made) {
                     if (made) qxMiniKyarasList.push_back(made);
                   }});
  }
  ShowDisaster(climb->Data());
  // Cleared before the wait below; a payment from an earlier opening would otherwise end it at
  // once.
  is_paid = false;
  Node().SetActive(true);
  // Undoes the lock that the previous closing left on the sheet.
  Node().Find<CanvasGroup>()->SetInteractable(true);
  PlaySe(DungeonSeType::DungeonContinue);
  PlayVoice(DungeonVoiceType::DungeonLose, members[0].chara_id);
  co_await Seconds(0.2);
  afterOpen();
  for (const Ref<QxMiniKyara>& mini : qxMiniKyarasList) mini->PlayOutcome(false);

  co_await Until([this] { return is_paid; });
  // Blocks further taps while the sheet plays its way out.
  Node().Find<CanvasGroup>()->SetInteractable(false);
  PlayVoice(DungeonVoiceType::Continue, members[0].chara_id);
  beforeClose();
  loseWindow->Play("Trigger_out");
  co_await Seconds(0.15);
  Node().SetActive(false);
  // The caller resumes 0.3 s after the closing animation began, half of that with the sheet
  // already hidden.
  co_await Seconds(0.15);
}

void RovoraLoseWindow::ShowDisaster(const DungeonSaveData& data) {
  hpGauge->SetActive(data.battleResult.has_value());
  if (!data.battleResult) return;
  // Relies on battleInfo being set whenever battleResult is.
  const RovoraDisasterTable::Info& disaster = data.battleInfo->disasterInfo;
  ShowPictureFromSheet(disasterIcon, RovoraBattleUtil::enemyIconFileName,
                       RovoraBattleUtil::DisasterIconName(disaster.model_no));
  disasterName->SetText(disaster.name);
  disasterText->SetText(Format("{0}/{1}", data.battleResult->disasterHp, disaster.hp));
  disasterHpBar->SetFillAmount(ShareOf(data.battleResult->disasterHp, disaster.hp));
}

void RovoraLoseWindow::OpenContinueConfirmWindow() {
  const auto& items = DataManager::my_item();
  // Both kinds of mana_ishi count together towards the price, and owning exactly the price is
  // enough: with a price of 5, holding 2 and 3 opens the confirmation, 2 and 2 the shop dialog.
  if (items.GetitemCount(Util::mana_ishi) + items.GetitemCount(Util::mana_ishi_paid) <
      DataManager::rovora_global_table().GetContinueManaIshiCount())
    return OpenContinueErrorWindow(this);
  const auto window = Instantiate<HpRecoveryConfirmWindow>(windowParent);
  window->init({this, [this] { Start(Continue()); }}, {});
  window->Open();
}

Task RovoraLoseWindow::Continue() {
  // Lives in the coroutine's frame, so it lasts through the request until the coroutine ends.
  const TouchBlock block;
  const int retry_count = DataManager::rovora_info().dungeon_data.retry_count;
  // A failed request leaves is_paid false: the window stays open and the player can choose again.
  if (co_await Posted(RovoraDungeonContinue(Util::mana_ishi, retry_count, kOnlyFloor))) is_paid = true;
}

}  // namespace velumen
