/*
 * Presents a finished synthesis in two windows. The animation shows one card per item at fixed
 * times and then calls its finished callback; the result window lists the items with their counts
 * and passes its close callback on when OK is tapped. The animation works on its own copy of the
 * ids, while the result window reads the shared result list, which must therefore last until its
 * callback runs.
 */
#include "game/house/synthesis/SynthesisResults.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/player/house/SynthesisInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/house/workshop/WorkshopItems.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<SynthesisFinishAnimationController> registered_animation;
const Registered<ItemSynthesisResultWindow> registered_result;

// Bounds the position table in Schedule, so a larger number needs new rows and times there.
constexpr std::size_t kMostCards = 3;
constexpr float kFinishFade = 0.2f;

Rarity RarityOfResult(ItemID item) { return DataManager::item_table().GetInfo(item).rarity; }

}  // namespace

void SynthesisFinishAnimationController::Init(std::vector<ItemID> items, Callback<> finished) {
  // Schedule and ShowCard index their tables by item count and rarity, so anything outside those
  // ranges is turned away here.
  const bool fits =
      !items.empty() && items.size() <= kMostCards && std::ranges::all_of(items, [](ItemID item) {
        return RarityOfResult(item) >= Rarity::n && RarityOfResult(item) <= Rarity::ssr;
      });
  if (fits) {
    Start(StartAnimation(std::move(items), std::move(finished)));
  } else {
    // The animation is skipped but the callback still runs, so the player gets to the results all
    // the same.
    finished();
    Node().Destroy();
  }
}

// The items and the callback are taken by value, as the routine outlives the call that started it.
Routine SynthesisFinishAnimationController::StartAnimation(std::vector<ItemID> items, Callback<> finished) {
  co_await FadeTo(Node().Find<CanvasGroup>(), 1, kFinishFade);
  effect->SetActive(true);
  AudioManager::Instance()->PlaySe("item_synthetic_smork_se");
  for (std::size_t i = 0; i < items.size(); ++i) Schedule(items, i);
  // Long enough for the last card: one item waits 3.5 seconds with its card at 2 at the latest,
  // three wait 5.5 with the last card at 3.
  co_await RealSeconds(2.5 + static_cast<double>(items.size()));
  // Called before the fade-out, so what follows is opened while this window is still disappearing.
  finished();
  co_await FadeTo(Node().Find<CanvasGroup>(), 0, kFinishFade);
  Node().Destroy();
}

void SynthesisFinishAnimationController::Schedule(const std::vector<ItemID>& items, std::size_t index) {
  constexpr float kUnit = 128;
  // The row is chosen by the number of cards and the column by index, in units of 128. Two cards
  // stand at x -160 and 160, three at -230.4, 0 and 230.4, and all at y 384.
  constexpr float kAcross[kMostCards][kMostCards] = {{0}, {-1.25f, 1.25f}, {-1.8f, 0, 1.8f}};
  constexpr float kGlitterTimes[] = {1, 1.5f, 2};
  const float card_times[] = {items.size() == 2 ? 1.75f : 1.85f, 2.4f, 3};

  const ItemID item = items[index];
  const Vec2 at = Vec2{kAcross[items.size() - 1][index], 3} * kUnit;
  const bool glitters = RarityOfResult(item) == Rarity::ssr;
  if (glitters)
    After(kGlitterTimes[index], {this, [this, at] { rareGlitter.Make(cards)->place.SetAnchored(at); }})
        .InRealTime();
  // An ssr card appears one second after its glitter, so the first comes at 2 seconds and not at
  // 1.85. Real time is used here as in StartAnimation's wait, so the two stay together.
  After(glitters ? kGlitterTimes[index] + 1 : card_times[index],
        {this, [this, item, at] { ShowCard(item, at); }})
      .InRealTime();
}

void SynthesisFinishAnimationController::ShowCard(ItemID item, Vec2 at) {
  const Template* by_rarity[] = {&cardN, &cardR, &cardSR, &cardSSR};
  // The templates stand in order of rarity with n as 1, hence the - 1; Init has already checked
  // the range.
  const Ref<Object> card = by_rarity[ToInt(RarityOfResult(item)) - 1]->Make(cards);
  card->place.SetAnchored(at);
  ShowItemIn(*card->FindBelow<PresentItem>(), item);
  After(0.27f, {this, [] { AudioManager::Instance()->PlaySe("item_synthetic_result_se"); }}).InRealTime();
}

void ItemSynthesisResultWindow::Init(Callback<> closed) {
  closeCallback = std::move(closed);
  for (const auto& result : DataManager::synthesis_result_item_info().GetInfoList()) {
    const Ref<Object> line = row.Make(rows);
    const Ref<PresentItem> icon = line->FindBelow<PresentItem>();
    ShowItemIn(*icon, result.item_id);
    icon->DontTap();
    line->Child("itemName")
        ->Find<Label>()
        ->SetText(Localized("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_SYNTHESIS_ITEM_SLOT_NAME",
                            DataManager::item_table().GetInfo(result.item_id).name, result.count));
    line->Child("omake")->SetActive(result.bonus_flag);
  }
  // The sheet grows by the height of the rows, so this comes after they are all made.
  sheet->place.SetHeight(sheet->place.Size().y + rows->place.Size().y);
  Present();
}

void ItemSynthesisResultWindow::OnOKButton() {
  const SynthesisResultItemInfo& result = DataManager::synthesis_result_item_info();
  // At most one notice is shown, and a full stock goes before an expired item. The close callback
  // is handed to the notice, so the results are cleared and the pot redrawn only after that.
  if (result.IsItemMax()) {
    ErrorWinInfo notice =
        OkNotice(Localized("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_SYNTHESIS_ITEM_MAX_MESSAGE"), closeCallback);
    notice.closeFuncNo = 0;
    ErrorManager::Instance()->InstanceWindow(notice);
  } else if (result.HasExpiredItem()) {
    ShowNotice(Localized("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_SYNTHESIS_ITEM_TIME_OVER_MESSAGE"),
               closeCallback);
  } else {
    closeCallback();
  }
  // This window goes away in all three cases, even while a notice is still open.
  Dismiss();
}

}  // namespace velumen
