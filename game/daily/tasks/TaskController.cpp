/*
 * Fills the row of one task and, for the head of a chain, the banner above it. InitTaskController
 * joins the player's progress with the table row, hands the look to ShowState, and starts
 * CalcMinuteCount if a deadline lies ahead. Both row classes pass the player's taps to callbacks
 * from their owner and change no task themselves. The free functions for deadline, time text and
 * share done serve other code as well.
 */
#include "game/daily/tasks/TaskController.h"

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Routine.h"
#include "engine/values/Strings.h"
#include "game/core/words/Deadline.h"
#include "game/daily/tasks/TaskDestinations.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<TaskController, ParentTaskController> registered;

constexpr int TITLE_LIMIT_TEXT_COUNT = 20;
constexpr float TITLE_FONT_SIZE_MAX = 25, TITLE_FONT_SIZE_MIN = 21;
/// Up to so many days the time that is left is written in the warning colour.
constexpr int kUrgentDays = 3;

}  // namespace

bool IsPastDeadline(const IraiInfo::Info& task) { return HasPassed(OrNever(task.day_count)); }

// The largest unit that is not zero decides the text: 2 days and 5 hours is written in days, 90
// minutes in hours, 40 minutes in minutes. Zero or less counts as over.
std::string TaskTimeLeftText(TimeSpan left) {
  if (left <= TimeSpan{}) return Localized("HOME_GAME_IRAI_TASK_REMAIN_OVER");
  if (left.Days() > 0) return Localized("HOME_GAME_IRAI_TASK_REMAIN_DAY", left.Days());
  return left.Hours() > 0 ? Localized("HOME_GAME_IRAI_TASK_REMAIN_HOUR", left.Hours())
                          : Localized("HOME_GAME_IRAI_TASK_REMAIN_MINUTE", left.Minutes());
}

float TaskShareDone(const IraiInfo::Info& task, const IraiTable::Info& row) {
  // A task that is no longer being done fills the bar whatever its progress says. The test for a
  // count of zero or less also keeps the division below valid. For example, progress 3 of 12 gives
  // 0.25.
  if (task.status != IraiStatus::doing || row.complete_count <= 0) return 1;
  return static_cast<float>(task.progress) / static_cast<float>(row.complete_count);
}

void TaskController::InitTaskController(const IraiInfo::Info& info, TaskAction go, TaskAction tapped) {
  taskButton->OnClick.Replace(this, [info, tapped] { TaskAction{tapped}(IraiInfo::Info(info)); });
  // Copies: whoever hears it may take this row away.
  for (const Ref<QxButton>& button : {Ref<QxButton>(goButton), Ref<QxButton>(getButton)})
    button->OnClick.Replace(this, [info, go] { TaskAction{go}(IraiInfo::Info(info)); });

  const IraiTable::Info& row = DataManager::irai_table().GetInfo(info.unique_id);
  titleText->SetText(row.title);
  // Length is counted in UTF-16 units: a title of 20 is set at size 25, one of 21 at size 21.
  titleText->SetTypeSize(Utf16Length(row.title) <= TITLE_LIMIT_TEXT_COUNT ? TITLE_FONT_SIZE_MAX
                                                                          : TITLE_FONT_SIZE_MIN);
  descriptionText->SetText(row.description);
  countText->SetText(Format("{0}/{1}", info.progress, row.complete_count));
  barImage->SetFillAmount(TaskShareDone(info, row));

  const RewardGroup rewards = DataManager::reward_group_table().GetInfo(row.reward_group_id());
  item->Node().SetActive(!rewards.info.empty());
  if (!rewards.info.empty()) item->Show(rewards.info[0]);
  item->DontTap();

  // This comes before the countdown starts, because it sets the ink that CalcMinuteCount may copy
  // from the description, and its warning ink would otherwise cover the countdown's colour.
  ShowState(info, row);
  const bool ends = IsDeadline(info.day_count) && !HasPassed(info.day_count);
  limitDateObject->Node().SetActive(ends);
  if (ends) Start(CalcMinuteCount(info.day_count));
}

void TaskController::ShowState(const IraiInfo::Info& info, const IraiTable::Info& row) {
  const bool is_doing = info.status == IraiStatus::doing;
  // Only the look of a finished task is set here; a task in progress keeps what the row was
  // created with. Nothing switches back, so a lit row must not be filled again with a task in
  // progress.
  if (!is_doing) {
    backgroundImage->SetSprite("row_night_chosen");
    barImage->SetSprite("gauge_good");
    titleText->SetColor(*litInk);
    descriptionText->SetColor(*litSoftInk);
    countText->SetColor(*litSoftInk);
    limitDateObject->SetColor(*litWarningInk);
  }
  completeObject->SetActive(!is_doing);
  getButton->Node().SetActive(info.status == IraiStatus::complete);
  receivedText->SetActive(info.status == IraiStatus::received);
  // A task in progress that can be worked on somewhere shows either the go button or its mask. One
  // with no destination, such as user_rank, shows neither.
  const bool leads_on = is_doing && HasTaskDestination(row.type);
  goButton->Node().SetActive(leads_on && !IsTaskDestinationLocked(row.type));
  goButtonMask->SetActive(leads_on && IsTaskDestinationLocked(row.type));

  // A completed task past its deadline is not masked. Its get button stays, and
  // TaskWindow::OnGoButton answers it with the notice about expired tasks.
  const bool is_over = info.status == IraiStatus::received || (is_doing && IsPastDeadline(info));
  taskMask->Node().SetActive(is_over);
  if (is_over) taskButton->SetClickSe(CommonSE::none);
}

// With 5 days left the text takes the description's colour and the routine ends after one pass.
// With 2 days it also ends, but keeps the warning colour. Below one day it writes the text again
// every 60 seconds until the time is up, and the last pass writes the text for over.
Task TaskController::CalcMinuteCount(DateTime deadline) {
  for (;;) {
    const TimeSpan left = DataManager::GetTimeDifference(deadline);
    limitDateObject->SetText(TaskTimeLeftText(left));
    if (left.Days() > kUrgentDays) limitDateObject->SetColor(descriptionText->GetColor());
    if (left <= TimeSpan{} || left.Days() > 0) co_return;
    co_await RealSeconds(60);
  }
}

void ParentTaskController::Init(int parent_id, const IraiInfo::Info& info, TaskAction go, TaskAction tapped,
                                Callback<> define) {
  ShowPicture(bannerImg, "oyairai_banner_" + std::to_string(parent_id), PictureSize::Native);
  // The callback is copied before the call because opening the children rebuilds the list and
  // destroys this row, along with the handler that is running.
  defineButton->OnClick.Replace(this, [define] { Callback<>{define}(); });
  bikkuriObj->SetActive(DataManager::irai_info().HasCompleteTaskByParentId(info.unique_id, parent_id));
  task->InitTaskController(info, std::move(go), std::move(tapped));
}

}  // namespace velumen
