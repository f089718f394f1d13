/*
 * Builds the result window from what the last draw left in GachaInfo: the cards, the button for
 * another draw, the count of the item it costs, and a bonus if there was one. Init does all of
 * this in one pass, and afterwards only the held count is refreshed. The OK button either returns
 * to the draws or, in the tutorial's first draw, asks whether to keep the cards and then leads on
 * to the next tutorial step.
 */
#include "game/gacha/screen/GachaResultController.h"

#include "engine/draw/Image.h"
#include "engine/layout/Groups.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/endpoints/GachaEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Analytics.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/gacha/fortune/OmikujiController.h"
#include "game/gacha/screen/GachaButton.h"
#include "game/gacha/screen/GachaGetKyara.h"
#include "game/gacha/screen/GachaScreenController.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/shop/purchase/ManaShopEndpoints.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<GachaResultController> registered;

constexpr int kCardsInARow = 5;
constexpr float kCardDelay = 0.05f;

// Read afresh from the tutorial value at each call, so the answer changes as soon as the tutorial
// moves on.
bool IsFirstDraw() { return TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha_result; }

}  // namespace

// GachaScreenController clears the stored result right after this returns. Whatever needs the
// drawn cards must therefore read them here and not in a later callback.
void GachaResultController::Init() {
  const GachaInfo& gacha = DataManager::gacha_info();
  if (gacha.has_present) ShowOkNotice(Localized("HOME_GAME_GACHA_RESULT_ITEM_MAX_MESSAGE"));
  const DrawButton button = DrawButton::Of(gacha.result_gacha_id, gacha.result_button_id);
  ShowCards();
  Arrange(button);

  SelectGachaInfo& choice = DataManager::select_gacha_info();
  const ItemID item = DrawCost::Of(button.entry).item;
  // Another draw needs a real button and a real cost item, both with ids from 1 up. A select draw
  // isn't repeated from here. This is worked out before DataReset below, which clears the choice
  // it reads.
  const bool can_repeat = ToInt(button.entry.id) >= 1 && ToInt(item) >= 1 && !choice.isSelectGacha;
  RetryButton->Node().SetActive(can_repeat);
  costCount_parent->SetActive(can_repeat);
  if (can_repeat) {
    RetryButton->Init(button);
    ShowHeld(item);
    // The amount held can change while the window is open, so the text is written again when the
    // shop reports a change. The item is captured by value, as the callback outlives this method.
    Service<ManaShopEvents>().OnOffersChanged.Add(this, [=, this] { ShowHeld(item); });
  }
  // Must follow Arrange, since it overrides the height that Arrange may have given to the buttons.
  if (choice.isSelectGacha) {
    choice.DataReset();
    GachaScreenController::Instance()->SetActiveHomeUi(false);
    gachaButtonParentRect->place.SetAnchoredY(-170);
  }
  ShowBonus();
  tutorialNoTapArea->SetActive(IsFirstDraw());
  tutorialGachaText->SetActive(IsFirstDraw());
  Present();
  omikujiController->Init();
}

void GachaResultController::ShowCards() {
  const GachaInfo& gacha = DataManager::gacha_info();
  for (std::size_t i = 0; i < gacha.result.size(); ++i) {
    const Ref<GachaGetKyara> icon = Instantiate<GachaGetKyara>(gridLayoutGroup->Node().AddChild("place"));
    // The list of new flags may be shorter than the list of cards; a card without a flag counts as
    // not new.
    icon->Init(gacha.result[i], i < gacha.result_new.size() && gacha.result_new[i]);
    icon->Node().place.SetScale(0);
    // Cards pop up one after another, 0.05 seconds apart. The tenth (i = 9) starts after 0.2 +
    // 0.45 = 0.65 seconds and is full size at 0.95.
    ScaleTo(&icon->Node(), {1, 1}, 0.3f).With(Ease::OutBack).Delayed(0.2f + kCardDelay * i);
    // A single SSR among the cards is enough to change the background.
    if (DataManager::character_card_table().GetInfo(gacha.result[i]).rarity == Rarity::ssr)
      Bg->SetSprite(SSR_BG.at(0));
  }
}

void GachaResultController::Arrange(const DrawButton& button) {
  const int count = static_cast<int>(DataManager::gacha_info().result.size());
  const bool has_step = button.entry.step >= 1;
  stepInfoRect->SetActive(has_step);
  stepInfoText->SetText(button.entry.step_text);
  Place& grid = gridLayoutGroup->Node().place;
  // Up to five cards stand in one row: 3 cards give 3 columns, 10 give 5 columns in two rows. The
  // lower bound keeps one column when the result is empty, as it can be in the tutorial.
  gridLayoutGroup->SetColumns(std::clamp(count, 1, kCardsInARow));
  if (count == 1) grid.SetScale(2);
  // Ten cards or fewer keep the layout of the scene. From eleven on, the code below packs the grid
  // into four columns and moves its surroundings to make room.
  if (count <= 2 * kCardsInARow) return;

  gridLayoutGroup->SetColumns(4);
  gridLayoutGroup->SetSpacing({27, 20});
  grid.SetAnchored({2, 105});
  // Shrinks a grid that is higher than 500 and never enlarges one: a height of 625 gives a scale
  // of 0.8, a height of 400 stays at 1.
  grid.SetScale(std::min(1.0f, 500 / grid.Size().y));
  resultTitleImage->place.SetAnchored({2, 445});
  panel->place.SetSize({720, 735});
  panel->place.SetAnchoredY(78);
  stepInfoRect->place.SetAnchoredY(-137);
  // The step line takes room above the buttons, so with a step they sit 35 lower.
  gachaButtonParentRect->place.SetAnchoredY(has_step ? -223 : -188);
  costCount_parent->place.SetAnchoredY(has_step ? -303 : -290);
  rewardCountObj->place.SetAnchoredY(-412);
}

// Called by Init and again on shop events, so it sets every text and the visibility of the paid
// line anew. Only stones have a paid share to show; other items are named from the item table.
void GachaResultController::ShowHeld(ItemID item) {
  const bool is_stones = item == Util::mana_ishi;
  costCountText->SetText(is_stones ? Localized("HOME_GAME_GACHA_RESULT_CUR_MANA_COUNT_LABEL")
                                   : Localized("HOME_GAME_GACHA_RESULT_CUR_ITEM_COUNT_LABEL",
                                               DataManager::item_table().GetInfo(item).name));
  costCountText_item->SetText(ToText(DrawCost{item}.Held(), "#,0"));
  costCountText_paid->Node().SetActive(is_stones);
  costCountText_paid->SetText(Localized("HOME_GAME_GACHA_RESULT_CUR_PAID_MANA_COUNT", Stones::Held().paid));
}

void GachaResultController::ShowBonus() {
  const GachaInfo& gacha = DataManager::gacha_info();
  rewardCountObj->SetActive(gacha.gacha_reward_count != 0);
  // Without a bonus the block is hidden, and its item id isn't looked up.
  if (gacha.gacha_reward_count == 0) return;
  ShowPicture(rewardItemIcon, BonusIconName(gacha.gacha_reward_item_id));
  rewardItemCount->SetText(Format("×{0:#,0}", gacha.gacha_reward_count));
  myItemCountText->SetText(
      Localized("HOME_GAME_GACHA_RESULT_CUR_ITEM_COUNT",
                ToText(DataManager::my_item().GetitemCount(gacha.gacha_reward_item_id), "#,0")));
}

// Outside the first draw this simply goes back to the list of draws. In the first draw the cards
// become final only after the player agrees and the request is posted.
void GachaResultController::OKButton() {
  if (!IsFirstDraw()) return GachaScreenController::Instance()->GachaViewOpen();
  const auto keep = [this] {
    Post(TutorialGachaReflect(), {this, &GachaResultController::OpenGachaTutorial});
  };
  AskOkCancel(Localized("HOME_GAME_GACHA_RESULT_TUTORIAL_MESSAGE"), {this, keep});
}

void GachaResultController::OpenGachaTutorial() {
  // Runs on the click that ends the character's lines. The tutorial value is set before
  // LoadNextTutorial, so that the next step starts from flag_movie and no longer counts as the
  // first draw.
  const auto go_on = [] {
    TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_movie);
    Util::SendAppsflyerEvent(Util::AppsFlyerEventNameUx::first_time_gacha_10draws);
    TutorialUtil::LoadNextTutorial();
  };
  DataManager::InitTutorialController(MissionCharaId{24},
                                      {{.serifu = Localized("HOME_GAME_GACHA_RESULT_TUTORIAL_SERIFU"),
                                        .animation = MiniKyaraAnimation::win,
                                        .mini_pos = {-222, -438},
                                        .serifu_pos_ref = PosRef::down},
                                       {.click_callback = {this, go_on}}},
                                      Node().Parent());
}

}  // namespace velumen
