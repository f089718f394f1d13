/*
 * Shows what growing has changed by comparing a copy taken beforehand with the one the player
 * holds now. The parameters go to the radar chart as a before and an after state, while traits and
 * positions become rows in two lists. Blocks without a change are hidden, and the sheet is then
 * fitted to what remains.
 */
#include "game/minichara/growth/MiniCharaKyoukaResultWindow.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/words/Texts.h"
#include "game/minichara/growth/KyokaOtherScreenController.h"
#include "game/minichara/growth/chart/RadarChartViewController.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<MiniCharaKyoukaResultWindow> registered;

// Takes the list by value, because `resize` changes it: a short one is filled up with zeros and a
// longer one cut, so that the five indices below exist.
RadarChartViewController::Values OnChart(std::vector<int> parameters, int mission_skill, int leader_skill) {
  parameters.resize(kMiniParams);
  return {parameters[0], parameters[1], parameters[2], parameters[3],
          parameters[4], mission_skill, leader_skill};
}

}  // namespace

// `before` must be a copy made before the growth, or no difference is found. The height is read
// after both blocks are filled or hidden, since that decides how tall `blocks` is.
void MiniCharaKyoukaResultWindow::Init(const MiniCopy& before) {
  constexpr float kTitleAndButton = 232;
  const auto after = DataManager::my_mini().GetCardInfo(before.row_id);
  ShowParameters(before, *after);
  ShowUnlockables(before, *after);
  sheet->place.SetHeight(blocks->place.Size().y + kTitleAndButton);
  Present();
}

void MiniCharaKyoukaResultWindow::ShowParameters(const MiniCopy& before, const MiniCopy& after) {
  // The skill caps are taken from `after` on both sides, so they never count as a change. Only
  // values and parameter caps can make the chart block appear.
  const RadarChartViewController::State chart{
      .before = OnChart(before.commu_bonus, before.normal_skill_lv, before.leader_skill_lv),
      .after = OnChart(after.commu_bonus, after.normal_skill_lv, after.leader_skill_lv),
      .cap_before = OnChart(before.commu_limit, after.skill_lv_max, after.skill_lv_max),
      .cap_after = OnChart(after.commu_limit, after.skill_lv_max, after.skill_lv_max),
      .shows_caps_in_text = true};
  parameterObj->SetActive(chart.before != chart.after || chart.cap_before != chart.cap_after);
  radarChartViewController->Show(chart);
  radarChartViewController->AnimateFromBefore();
}

void MiniCharaKyoukaResultWindow::ShowUnlockables(const MiniCopy& before, const MiniCopy& after) {
  const std::vector<Unlockable> old = UnlockablesOf(before);
  for (const Unlockable& now : UnlockablesOf(after)) {
    // An unlockable is listed only if the earlier copy had it with fewer points. One that was
    // already complete, or got nothing this time, makes no row. Trait and position index together
    // identify it.
    const auto had_fewer_points = [&](const Unlockable& then) {
      return then.trait == now.trait && then.position_index == now.position_index && then.points < now.points;
    };
    if (std::ranges::none_of(old, had_fewer_points)) continue;
    const Ref<Object> cell =
        row.Make(now.position == MissionCharaPosition::none ? tokuseiListParent : positionParent);
    const Ref<Image> icon = cell->Child("icon")->Find<Image>();
    icon->SetAlpha(now.IsGained() ? 1 : 0.5f);
    cell->Child("what")->Find<Label>()->SetText(ShowUnlockable(icon, now));
    // A finished one shows the word for gained. Otherwise the points reached are coloured as a
    // gain, and the points needed follow in the normal colour.
    cell->Child("points")->Find<Label>()->SetText(now.IsGained() ? AsGain(Localized("MINI_GROWTH_GAINED"))
                                                                 : AsGain(Util::Get3DigitSring(now.points)) +
                                                                       "/" + Util::Get3DigitSring(now.need));
  }
  tokuseiObj->SetActive(tokuseiListParent->ChildCount() > 0);
  positionObj->SetActive(positionParent->ChildCount() > 0);
}

}  // namespace velumen
