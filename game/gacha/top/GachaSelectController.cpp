/*
 * Runs the screen on which a draw is chosen, and the window that lists all draws. Init takes the
 * draws to show, opens one and starts the arrows. From then on a choice comes by one of two ways:
 * the carousel reports it straight to OpenGacha, while the list goes through JumpTo, which sets
 * the carousel first. OpenGacha stores the id and refreshes the background, texts, period, buttons
 * and bonus; the handlers for pages, list and shop read that stored id later.
 */
#include "game/gacha/top/GachaSelectController.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/particles/ParticleEffect.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Deadline.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/gacha/rules/DrawCost.h"
#include "game/gacha/top/GachaBannerAnimation.h"
#include "game/gacha/top/GachaButtons.h"
#include "game/gacha/top/GachaCarousel.h"
#include "game/gacha/top/GachaWebView.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/ui/lists/CellList.h"

namespace velumen {

/// All draws below one another, to jump to one.
class GachaListWindowController : public QxWindow {
 public:
  // `shown` has to be one of `ids`, since its position is what the list scrolls to. The cells
  // capture it by value, so the mark stays on the draw that was open when the list was made.
  void Init(const std::vector<GachaId>& ids, Callback<GachaId> chosen, GachaId shown) {
    const auto draw = [shown](Object& cell, GachaId id) {
      ShowPicture(cell.Find<Image>(), DataManager::gacha_table().GetInfo(id).short_banner_name);
      cell.Child("chosen")->SetActive(id == shown);
    };
    // The choice is passed on before the window begins to close, so the screen behind it already
    // changes to the new draw.
    const auto choose = [this, chosen](GachaId id) {
      chosen(id);
      Dismiss();
    };
    contentLoop->Show<Object>(ids, draw, {this, choose});
    contentLoop->JumpTo(static_cast<int>(std::ranges::find(ids, shown) - ids.begin()));
    Present();
  }

 private:
  Link<CellList> contentLoop{this, "list"};
};

namespace {

const Registered<GachaSelectController, GachaListWindowController> registered;

constexpr GachaId kBeginnersGacha{10001};
// Counted from the player's first day: a start on 3 May gives 31 May, written 5/31.
constexpr int kBeginnersDays = 28;
constexpr float kTextFade = 0.2f;

}  // namespace

// Meant to run once for each window, as a second call would start the arrows' endless tweens again
// on top of the first. With no draws, just the empty line is shown and selected_gachaid stays -1.
void GachaSelectController::Init(GachaId wanted) {
  actual_gacha_ids = ShownGachas();
  offer->SetActive(!actual_gacha_ids.empty());
  nothing->SetActive(actual_gacha_ids.empty());
  Present();
  if (!actual_gacha_ids.empty()) {
    carousel->OnChosen.Add(this, &GachaSelectController::OpenGacha);
    JumpTo(std::ranges::count(actual_gacha_ids, wanted) ? wanted : actual_gacha_ids[0]);
    ArrowsAnimation();
  }
  // During this tutorial step the method ends here, so the draws are not saved as seen.
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha) return gachaButtons->OpenGachaTutorial();

  // Home's badge compares the draws on offer with those that were seen.
  Util::SaveList(PPKeys::gachaIds, DataManager::gacha_info().GetSaveGachaIdList());
  Util::Save();
  // Comes after the save, so whatever it sets off finds the new list.
  DataManager::gacha_info().PlayBachAction();
}

void GachaSelectController::Close() {
  Dismiss({this, [] { DataManager::gacha_info().PlayBachAction(); }});
}

// The id has to be in actual_gacha_ids, or the position would be one past the end; Init checks
// this, and the list offers no others. Setting up the carousel does not fire OnChosen, hence the
// direct call of OpenGacha.
void GachaSelectController::JumpTo(GachaId id) {
  carousel->Init(actual_gacha_ids,
                 static_cast<int>(std::ranges::find(actual_gacha_ids, id) - actual_gacha_ids.begin()));
  OpenGacha(id);
}

void GachaSelectController::OpenGacha(GachaId id) {
  // Stored first, because ShowPeriod and SetPremiumStoneObj read the member instead of taking the
  // id.
  selected_gachaid = id;
  const GachaTable::Info& gacha = DataManager::gacha_table().GetInfo(id);
  gachaBannerAnimation->SetBackgroundImages(gacha.banner_name, gacha.banner_pos, gacha.gradation_flag);
  ShowPicture(text1_img, gacha.gacha_logo_name, PictureSize::Native);
  ShowPicture(text2_img, gacha.textbanner_name, PictureSize::Native);
  gachaInfoButton->SetActive(!gacha.html_name.empty());
  ShowPeriod(gacha);
  gachaButtons->SetButton(id);
  FadeInAnimation();
  ParticleEffect(sentaku_particle).SetStartColor(gacha.particle_color);
  SetPremiumStoneObj();
}

// The beginners' draw always shows its period, counted from the player's own start. Others show it
// only with a real start date and an end that counts as a deadline. The text is written even when
// the period is hidden.
void GachaSelectController::ShowPeriod(const GachaTable::Info& gacha) {
  const DateTime from = gacha.start_date, to = gacha.end_date;
  date->Node().SetActive(selected_gachaid == kBeginnersGacha || (from != DateTime::Min() && IsDeadline(to)));
  kaisai_date->SetText(
      selected_gachaid == kBeginnersGacha
          ? Localized("HOME_GAME_GACHA_SELECT_BIGINNER_DATE",
                      DataManager::main_info().play_start_day.AddDays(kBeginnersDays).ToString("M/d"))
          : Localized("HOME_GAME_GACHA_SELECT_DATE", from.Month(), from.Day(), from.ToString("HH"),
                      from.ToString("mm"), to.Month(), to.Day(), to.ToString("HH"), to.ToString("mm")));
}

void GachaSelectController::FadeInAnimation() {
  // The resting heights are read from where the images stand now, so the last fade has to be
  // finished first. A logo resting at 300 starts at 285; stopped at 290 and read again, it would
  // take 290 as its rest and drift with each change.
  texts_coming.Complete();
  const Sequence coming(this);
  for (const auto& [image, from] : {std::pair<Ref<Image>, float>{text1_img, -15}, {text2_img, 20}}) {
    const float y = image->Node().place.Anchored().y;
    image->Node().place.SetAnchoredY(y + from);
    image->SetAlpha(0);
    coming.Insert(0, MoveToY(&image->Node(), y, kTextFade))
        .Insert(0, FadeTo(Ref<Graphic>(image), 1, kTextFade));
  }
  for (const Ref<CanvasGroup>& group : {Ref<CanvasGroup>(date), Ref<CanvasGroup>(item_cost_view_canvas)}) {
    group->SetAlpha(0);
    coming.Insert(0, FadeTo(group, 1, kTextFade));
  }
  // Kept so that the next call can complete it.
  texts_coming = coming;
}

// Only the first button row and the first reward of its group count. No row, an empty group or a
// reward that is not an item hides the display. The number shown is what the player owns, not what
// the draw gives.
void GachaSelectController::SetPremiumStoneObj() {
  const auto rows = DataManager::gacha_button_table().GetList(selected_gachaid);
  const RewardGroup bonus =
      rows.empty() ? RewardGroup() : DataManager::reward_group_table().GetInfo(rows[0].reward_group_id);
  premium_stone_parent->SetActive(!bonus.info.empty() && bonus.info[0].type == RewardType::item);
  if (!premium_stone_parent->IsSwitchedOn()) return;
  const ItemID item{bonus.info[0].id};
  ShowPicture(premium_stone_icon, BonusIconName(item));
  premium_stone_count->SetText(ToText(DataManager::my_item().GetitemCount(item), "#,0"));
}

void GachaSelectController::ArrowsAnimation() {
  for (const Ref<Object>& arrow : arrows) {
    // The sign of x gives the direction: arrows at -330 and 330 swing by -11 and 11, both away
    // from the middle, and come back.
    MoveToX(arrow, arrow->place.Anchored().x / 30, 0.35f).Relative().Looping(-1, Loop::ThereAndBack);
  }
}

void GachaSelectController::OpenGachaInfo() {
  OpenGachaWebView(DataManager::gacha_table().GetInfo(selected_gachaid).html_name, gachaListParent);
}

// The page is named after the id: draw 12 opens "gacha/gacha_step_12", with the folder put in
// front by OpenGachaWebView.
void GachaSelectController::OpenStepGachaInfo() {
  OpenGachaWebView(Format("gacha_step_{0}", selected_gachaid), gachaListParent);
}

void GachaSelectController::OpenGachaList() {
  // JumpTo is passed rather than OpenGacha, so that the carousel moves to the chosen draw as well.
  Instantiate<GachaListWindowController>(gachaListParent)
      ->Init(actual_gacha_ids, {this, &GachaSelectController::JumpTo}, selected_gachaid);
}

void GachaSelectController::OpenExchangeShop() {
  LeadTo::Shop(DataManager::gacha_table().GetInfo(selected_gachaid).item_shop_banner);
}

}  // namespace velumen
