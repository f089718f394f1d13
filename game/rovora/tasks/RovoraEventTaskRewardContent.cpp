/*
 * Fills the rows of the tower's reward lists. A task row shows its first prize, its progress, the
 * time left and a button; a rung of the ladder shows its points and as many prizes as it has
 * slots, then lets `FitSlots` share out the width. Both get their prizes from the reward group
 * table by group id. `PlaceOfTask` decides here whether a task has a button at all, and the screen
 * uses the same answer to follow it.
 */
#include "game/rovora/tasks/RovoraEventTaskRewardContent.h"

#include "engine/draw/Image.h"
#include "engine/layout/Groups.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/words/Countdowns.h"
#include "game/core/words/Deadline.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/tables/RovoraTaskTable.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<RovoraEventTaskRewardContent, RovoraEventPointTaskRewardContent> registered;

constexpr int kLongPrizeName = 8;
constexpr float kPrizeSide = 99.5f, kPrizeSpacing = 38, kSpacingOfLongNames = 22;

const RovoraTaskTable::Info& RowOfTask(const UserRovoraTask& task) {
  return DataManager::rovoraTaskTable().GetInfoByIdAndNo(task.task_id, task.no);
}

// Whole hours while at least one is left, so 1 day and 3 hours read as 27; below that, minutes. An
// end that is no deadline gives an empty text.
std::string TaskTimeLeft(DateTime end) {
  if (!IsDeadline(end)) return {};
  const TimeSpan left = countdown::LeftUntil(end);
  return left.TotalHours() >= 1 ? Localized("TOWER_HOURS_LEFT", left.Days() * 24 + left.Hours())
                                : Localized("TOWER_MINUTES_LEFT", left.Minutes());
}

}  // namespace

TowerTaskPlace PlaceOfTask(const UserRovoraTask& task) {
  using enum TowerTaskPlace;
  const int type = RowOfTask(task).type;
  if (type == 1 || type == 2) return Climb;
  if (type == 3) return Contact;
  if (type == 4) return Explore;
  // Must stay ahead of the range below, which also holds 7 and would turn it into Training. Types
  // 5 and 14 fall through to Nowhere.
  if (type == 7) return Mission;
  return (type >= 6 && type <= 13) || type == 15 ? Training : Nowhere;
}

void RovoraEventTaskRewardContent::Show(const UserRovoraTask& task) {
  const RovoraTaskTable::Info& row = RowOfTask(task);
  const RewardGroup rewards = DataManager::reward_group_table().GetInfo(RewardGroupId{row.reward_group_id});
  // Only the first reward of the group is shown; an empty group shows a default `RewardInfo`.
  RovoraItemIconUtil::SetRewardIconSprites(rewards.info.empty() ? RewardInfo() : rewards.info.front(), prize);
  description->SetText(ReplaceAll(row.description, "</br>", "\n"));
  progress->SetText(Format("{0}/{1}", task.progress, task.required_progress));
  // 3 of 4 fills 0.75 of the bar. A task that requires nothing keeps it empty, which avoids a
  // division by zero.
  progressBar->SetFillAmount(task.required_progress > 0 ? static_cast<float>(task.progress) /
                                                              static_cast<float>(task.required_progress)
                                                        : 0);
  const bool is_done = task.status != 0;
  expiry->SetText(TaskTimeLeft(task.achieved_end_time.value_or(DateTime{})));
  expiry->Node().place.SetAnchoredY(is_done ? -36 : 46);  // out from under the seal
  contentMask->SetActive(is_done);
  goButton->Node().SetActive(!is_done && PlaceOfTask(task) != TowerTaskPlace::Nowhere);
}

void RovoraEventPointTaskRewardContent::Show(const RovoraEventPointTaskRewardInfo& rung) {
  needText->SetText(Localized("TOWER_POINTS", rung.NeedEventPoint));
  std::vector<std::string> names;
  // The count of names is also the index of the next free slot, so each cell must be filled before
  // its name is pushed.
  const auto next_cell = [&] { return slots[names.size()]->FindBelow<PresentItem>(); };
  for (const RewardInfo& reward : DataManager::reward_group_table().GetInfo(rung.reward).info) {
    if (names.size() == slots.size()) break;
    RovoraItemIconUtil::SetRewardIconSprites(reward, next_cell());
    names.push_back(DataManager::GetRewardInfoNameDesc(reward).name);
  }
  // The story comes after the rewards and is left out when they have taken every slot.
  if (rung.RovoraScenarioId > 0 && names.size() < slots.size()) {
    RovoraItemIconUtil::SetScenarioRewardIconSprites(next_cell());
    names.push_back(
        DataManager::event_rovora_table().GetSingleRovoraScenario(rung.RovoraScenarioId).sub_title);
  }
  FitSlots(names);
  contentMask->SetActive(rung.is_reached);
}

void RovoraEventPointTaskRewardContent::FitSlots(const std::vector<std::string>& names) {
  float widest = 0;
  bool has_long_name = false;
  for (std::size_t i = 0; i < slots.size(); ++i) {
    slots[i]->SetActive(i < names.size());
    if (i >= names.size()) continue;
    const Ref<Label> caption = slots[i]->Child("caption")->Find<Label>();
    caption->SetText(names[i]);
    widest = std::max(widest, caption->PreferredWidth());
    // One long name switches the whole row to the narrow spacing and to widths measured from the
    // captions.
    has_long_name |= Utf16Length(names[i]) >= kLongPrizeName;
  }
  const float spacing = has_long_name ? kSpacingOfLongNames : kPrizeSpacing;
  // The share of the row that each shown slot may take. With a row of 600 and three names, one of
  // them long, it is 600 / 3 - 22 = 178: a widest caption of 210 is cut to 178, one of 150 keeps
  // 150. The `max` guards against a rung without names.
  const float most =
      row->place.Size().x / static_cast<float>(std::max<std::size_t>(names.size(), 1)) - spacing;
  const float width = has_long_name ? std::min(widest, most) : kPrizeSide;
  row->Find<Row>()->SetSpacing(spacing);
  for (const Ref<Object>& slot : slots) {
    slot->place.SetWidth(width);
    // The caption may reach into the gap beside its slot, all but 2 units of it: 99.5 + 38 - 2 =
    // 135.5 for short names.
    slot->Child("caption")->place.SetWidth(width + spacing - 2);
  }
}

}  // namespace velumen
