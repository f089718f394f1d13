/*
 * Plays the result of a growth as one chain of routines. `Init` takes the card as it was and as it
 * is now, draws the old numbers and starts `StartAnimation`, which awaits the cranes, the flash
 * with its verdict, the bar and, if there is one, the limit break. The bar runs as a routine of
 * its own, so a tap can cut it short while the chain goes on and writes the final numbers. Both
 * buttons end in `Leave`, which stops what still runs before it calls back.
 */
#include "game/cards/grown/PartnerKyokaResultController.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Material.h"
#include "engine/objects/Moves.h"
#include "engine/particles/Particles.h"
#include "engine/text/Label.h"
#include "engine/values/Numbers.h"
#include "game/cards/detail/PartnerKyaraSeichoWin.h"
#include "game/cards/grown/CardTutorialController.h"
#include "game/cards/grown/CraneFlight.h"
#include "game/cards/grown/Lit.h"
#include "game/cards/rules/CardRules.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/tables/cards/CardLevelTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/notices/PopupManager.h"

namespace velumen {
namespace {

const Registered<PartnerKyokaResultController> registered;

// In seconds, from the start of the cranes,
constexpr float cardFadeInStartWaitTime = 0.1f, cardFadeInTime = 0.9f;
// The start is also the flying time given to the cranes, so the last one arrives just as the
// curtain begins to whiten.
constexpr float whiteBgFadeInStartWaitTime = 1.8f, whiteBgFadeInTime = 0.25f;
// from the flash,
constexpr float additiveCardAnimationTime = 0.6f, additiveCardAnimationScale = 1.3f;
constexpr float cardFlashSePlayStartWaitTime = 0.05f, successSePlayStartWaitTime = 0.3f;
// The verdict pops up at 0.3 and takes 0.35 seconds, so it has settled at 0.65, before the bar
// starts in either case.
constexpr float successBarAnimationStartWaitTime = 0.8f, greatSuccessBarAnimationStartWaitTime = 1.1f;
// and from the voice of a limit break.
constexpr float limitOpenCardFlashSeWaitTime = 0.4f, kLimitOpenTime = 2.6933334f;

constexpr float kDeskRise = 130;

const CharacterCardTable::Info& TableRow(const CardCopy& card) {
  return DataManager::character_card_table().GetInfo(card.card_id);
}

/// How far it is through its level, and what it lacks for the next one.
std::pair<float, int> Progress(const CardCopy& card) {
  // At the highest level there is no next one to measure against, so the bar counts as full with
  // nothing missing. Otherwise experience is a running total: with 420 gained and a next level at
  // 500, 80 are missing.
  if (card.level >= card.MaxLevel()) return {1, 0};
  const CardLevelTable& levels = DataManager::card_level_table();
  const int rarity = ToInt(TableRow(card).rarity);
  return {levels.GetExpPercentual(card.exp, rarity),
          levels.GetInfoByExp(card.exp, rarity).next_lv_exp_sum - card.exp};
}

void PopUp(const Ref<Object>& thing) {
  thing->SetActive(true);
  thing->place.SetScale(1.6f);
  ScaleTo(thing, {1, 1}, 0.35f).With(Ease::OutBack);
}

}  // namespace

// `Init` reads these by position, the illustration first and the figure second, so the order must
// stay.
std::vector<std::string> PartnerKyokaResultController::PictureNames(CardId id) {
  return {Util::Named(Util::card_illust, id), Util::Named("card_figure_", id)};
}

void PartnerKyokaResultController::Init(const CardCopy& before, bool great_success, Callback<> nexCallback,
                                        Callback<> clCallback) {
  oldInfo = before;
  // Read from the player's record, so the growth must have been stored there before this is
  // called, and the card's row must exist.
  newInfo = *DataManager::my_card().GetCardInfo(before.row_id);
  is_great = great_success;
  nextCallback = std::move(nexCallback);
  closeCallback = std::move(clCallback);
  log::Message(Format("card grow result great_success : {0}", great_success ? "True" : "False"));

  const std::vector<std::string> pictures = PictureNames(newInfo.card_id);
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  cardImage->SetSprite(resources->GetSpriteDirect(pictures[0]));
  additiveCardImage->SetSprite(cardImage->GetSprite());
  figureImage->SetSprite(resources->GetSpriteDirect(pictures[1]));
  cardNameText->SetText(
      Format("{0} {1}", Util::GetRarityString(TableRow(newInfo).rarity), TableRow(newInfo).name));
  // `ShowLevel` and `ShowLimit` compare with `oldInfo` to find gains, so both copies must be set
  // by now. Given the old values, they draw no amber and pop no star. The highest level shown is
  // already the new one.
  ShowLevel(oldInfo.level);
  ShowLimit(oldInfo.limit_break_count);
  const auto [fill, missing] = Progress(oldInfo);
  ShowBar(fill, missing);
  allAnimationCoroutine = Start(StartAnimation());
}

// ---- The numbers ----

void PartnerKyokaResultController::ShowLevel(int level) {
  levelText->SetText(Format("Lv. {0}/{1}", LitIf(level != oldInfo.level, level), newInfo.MaxLevel()));
}

void PartnerKyokaResultController::ShowLimit(int count) {
  const int release = TableRow(newInfo).release;
  limitText->SetText(Format("{0}/{1}", LitIf(count != oldInfo.limit_break_count, count), release));
  // Stars beyond what the card can release are hidden. Going from 1 to 3 lights the stars at 0, 1
  // and 2, but pops up just those at 1 and 2.
  for (int i = 0; i < std::ssize(limitStars); ++i) {
    limitStars[i]->Node().SetActive(i < release);
    limitStars[i]->SetSprite(i < count ? "limit_on" : "limit_off");
    if (i >= oldInfo.limit_break_count && i < count) PopUp(&limitStars[i]->Node());
  }
}

void PartnerKyokaResultController::ShowBar(float fill, int missing_exp) {
  barImage->SetFillAmount(fill);
  // Measured from the middle of the bar: a fill of 0.75 on a bar 400 wide puts the sparks at 0.25
  // * 400 = 100.
  iku_kyoka_bar_follow->Node().place.SetAnchoredX((Clamp01(fill) - 0.5f) * barImage->Node().place.Size().x);
  // While the bar counts, each level passed also ends with a full bar and nothing missing. Asking
  // whether the routine is over keeps "MAX" from flashing up there.
  nextLevelText->SetText(
      missing_exp == 0 && fill >= 1 && barCoroutine.IsOver()
          ? "MAX"
          : Localized("HOME_GAME_PARTY_PARTNER_CARD_NEXT_LEVEL_REMAIN", Util::Get3DigitSring(missing_exp)));
}

// ---- The presentation ----

Routine PartnerKyokaResultController::StartAnimation() {
  co_await StartGrowthAnimation();
  co_await StartGrowthResultAnimation();

  // A tap stops just the bar's routine, so its tween, sound and sparks are ended here. The numbers
  // are then set from `newInfo`, which gives the same picture whether the bar ran out, was cut
  // short or had nothing to count.
  barSequence.Kill();
  barSeSource.Stop();
  iku_kyoka_bar_follow->Stop();
  screenButtonObj->SetActive(false);
  const auto [fill, missing] = Progress(newInfo);
  ShowBar(fill, missing);
  ShowLevel(newInfo.level);
  // Fetched once and kept, so the question further down gets the same answer even if the guide has
  // ended in the meantime.
  const auto tutorial = CardTutorialController::Running();
  if (tutorial) tutorial->TutorialGrowthResult5(closeButton);

  if (newInfo.limit_break_count != oldInfo.limit_break_count) co_await StartLimitOpenAnimation();
  co_await Seconds(0.5);
  // Held back until the presentation is over. A player who leaves earlier stops this routine,
  // which is why `Leave` does the same.
  PopupManager::Instance()->PushPopup();
  if (!tutorial && newInfo.level != oldInfo.level && CardRules::HasUnseenGrowth(newInfo))
    PartnerKyaraSeichoWin::OpenFor(newInfo, &Node());
}

Routine PartnerKyokaResultController::StartGrowthAnimation() {
  AudioManager::Instance()->PlaySe("magic_circle_se");
  cranes->Fly(whiteBgFadeInStartWaitTime);
  // The veil lifts from the card between 0.1 and 1.0 seconds, the ring fills from 0.9 to 1.8, and
  // the curtain is white at 2.05.
  co_await Sequence(this)
      .Insert(cardFadeInStartWaitTime,
              ShadeTo(Ref<Graphic>(cardImage), standard::kVeil, 0.0f, cardFadeInTime))
      .Join(ShadeTo(Ref<Graphic>(figureImage), standard::kVeil, 0.0f, cardFadeInTime))
      .Insert(cardFadeInTime,
              FillTo(ringLights, 1, whiteBgFadeInStartWaitTime - cardFadeInTime).With(Ease::Linear))
      .Insert(whiteBgFadeInStartWaitTime, FadeTo(Ref<Graphic>(whiteCurtainImage), 1, whiteBgFadeInTime));
  // Taken away once the curtain covers it, so its going is not seen.
  iku_kyoka_start->SetActive(false);
}

Routine PartnerKyokaResultController::StartGrowthResultAnimation() {
  const Ref<AudioManager> audio = AudioManager::Instance();
  uiObjects->SetActive(true);
  iku_kyoka_success->SetActive(true);
  iku_kyoka_great_success->SetActive(is_great);
  (is_great ? greatWord : successWord)->SetActive(true);
  additiveCardImage->Node().SetActive(true);
  audio->PlaySe("card_sparkle_se");
  const auto announce = [this, audio] {
    audio->PlaySe(is_great ? "card_great_success_se" : "card_success_se");
    PopUp(verdict);
  };
  // Not awaited: the flash, the curtain and the rising desk go on while the wait below counts from
  // the same moment.
  Sequence(this)
      .Append(FadeTo(Ref<Graphic>(additiveCardImage), 0, additiveCardAnimationTime))
      .Join(ScaleTo(&additiveCardImage->Node(), {additiveCardAnimationScale, additiveCardAnimationScale},
                    additiveCardAnimationTime))
      .Join(FadeTo(Ref<Graphic>(whiteCurtainImage), 0, whiteBgFadeInTime))
      .Join(MoveToY(desk, kDeskRise, whiteBgFadeInTime).Relative().With(Ease::OutCubic))
      .CallAt(cardFlashSePlayStartWaitTime, {this, [audio] { audio->PlaySe("ssr_cutin2_se"); }})
      .CallAt(successSePlayStartWaitTime, {this, announce})
      .Then({this, [this] { additiveCardImage->Node().SetActive(false); }});
  co_await Seconds(is_great ? greatSuccessBarAnimationStartWaitTime : successBarAnimationStartWaitTime);

  // Without new experience there is no bar to run, and the button for skipping it is not shown.
  if (newInfo.exp == oldInfo.exp) co_return;
  screenButtonObj->SetActive(true);
  barSeSource = audio->PlaySe("exp_up_se");
  barCoroutine = Start(StartBarAnimation());
  co_await barCoroutine;
}

Routine PartnerKyokaResultController::StartBarAnimation() {
  const CardLevelTable& levels = DataManager::card_level_table();
  const int rarity = ToInt(TableRow(newInfo).rarity), gained = newInfo.level - oldInfo.level;
  // Half a second is shared among the levels gained, and another half for each full ten: 5 levels
  // take 0.1 seconds each, 25 take 3 * 0.5 / 25 = 0.06. The level reached adds one more step. With
  // no level gained, the single step lasts 0.5.
  const float step_time =
      gained <= 0 ? 0.5f : static_cast<float>(gained / 10 + 1) * 0.5f / static_cast<float>(gained);
  iku_kyoka_bar_follow->Play();

  // One pass fills the bar for one level. From 8 to 10 it goes from the old fill to full, from
  // empty to full, and from empty to the new fill. If 10 is the highest level, the last pass is
  // left out, and `StartAnimation` draws the full bar.
  for (int level = oldInfo.level; level <= newInfo.level && level < newInfo.MaxLevel(); ++level) {
    const CardLevelTable::LevelInfo& info = levels.GetInfoByRank(level, rarity);
    const bool is_first = level == oldInfo.level, is_passed = level < newInfo.level;
    const float fill_from = is_first ? levels.GetExpPercentual(oldInfo.exp, rarity) : 0;
    const float fill_to = is_passed ? 1 : levels.GetExpPercentual(newInfo.exp, rarity);
    const float missing_from = is_first ? info.next_lv_exp_sum - oldInfo.exp : info.this_lv_exp_diff;
    const float missing_to = is_passed ? 0 : info.next_lv_exp_sum - newInfo.exp;
    const auto show = [=, this](float way) {
      ShowBar(Lerp(fill_from, fill_to, way), TruncateToInt(Lerp(missing_from, missing_to, way)));
    };
    // Kept in a member so that `StartAnimation` can kill the tween after a tap.
    barSequence = Count(0, 1, step_time, {this, show});
    co_await barSequence;
    if (!is_passed) break;
    ShowLevel(level + 1);
    iku_kyoka_bar_levelup->Emit(5);
  }
}

Routine PartnerKyokaResultController::StartLimitOpenAnimation() {
  const Ref<AudioManager> audio = AudioManager::Instance();
  audio->PlayVoice(Format("voice_{0}_cardlimit_release", ToInt(TableRow(newInfo).chara_id)));
  ShowLimit(newInfo.limit_break_count);
  // Both words are cleared whichever was shown, because the same verdict pops up a second time
  // with the new word.
  successWord->SetActive(false);
  greatWord->SetActive(false);
  limitWord->SetActive(true);
  PopUp(verdict);
  co_await Seconds(limitOpenCardFlashSeWaitTime);
  audio->PlaySe("ssr_cutin2_se");
  iku_kyoka_kaihou->SetActive(true);
  co_await Seconds(kLimitOpenTime);
}

// Does nothing while the tutorial waits for the growth. The bar is stopped separately, since it is
// not part of the main routine.
void PartnerKyokaResultController::Leave(const Callback<>& callback) {
  if (const auto tutorial = CardTutorialController::Running(); tutorial && tutorial->IsWaitCardTutorial())
    return;
  allAnimationCoroutine.Stop();
  barCoroutine.Stop();
  barSeSource.Stop();
  Dismiss();
  PopupManager::Instance()->PushPopup();
  callback();
}

}  // namespace velumen
