/*
 * Keeps five pickers, a text field and a status line in step with one time. A picker, the typed
 * text and the real clock each end in TravelTo, which hands the time to ApiManager and then has
 * Show refill everything. Build calls Show directly, so opening the window displays the server's
 * time without setting one.
 */
#include "game/title/debug/TimeMachineController.h"

#include "engine/controls/Toggle.h"
#include "engine/text/InputField.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/ServerClock.h"
#include "game/title/debug/ScrollDropdown.h"

namespace velumen {
namespace {

const Registered<TimeMachineController> registered;

/// By picker.
constexpr int MIN_VALUE[] = {2018, 1, 1, 0, 0};
constexpr int kYearsAhead = 50, kLeastLastYear = 2038;

std::string Written(DateTime time) { return Format("{0:yyyy/MM/dd HH:mm}", time); }

}  // namespace

void TimeMachineController::Build() {
  const DateTime start = DataManager::GetAcutalServerTime();
  // Show reads last_year for the year picker, so it is set first. A start in 2025 gives 2075.
  last_year = std::max(start.Year() + kYearsAhead, kLeastLastYear);
  Show(start, "設定時間：");

  // Whichever picker reports, ChangeTime reads all five again and ignores the value passed along.
  for (const Ref<ScrollDropdown>& picker : dropdowns)
    picker->OnValueChanged.Add(this, &TimeMachineController::ChangeTime);
  forceText->OnEndEdit.Add(this, &TimeMachineController::ForceTextUpdate);
  ignoreDateCheakToggle->Show(ApiManager::Instance()->dev_ignore_date_change_window);
  ignoreDateCheakToggle->OnChanged.Add(
      this, [](bool on, ChangedBy) { ApiManager::Instance()->dev_ignore_date_change_window = on; });
}

void TimeMachineController::ChangeTime() {
  const int year = ValueOf(kYear), month = ValueOf(kMonth);
  // The day picker still has the length of the former month here. Going from 31 January to
  // February 2023 gives the 28th rather than a date that does not exist.
  const int day = std::min(ValueOf(kDay), DateTime::DaysInMonth(year, month));
  TravelTo(DateTime(year, month, day, ValueOf(kHour), ValueOf(kMinute), 0), "変更時間：");
}

void TimeMachineController::SetCurretnTime() { TravelTo(DateTime::Now(), "リアル時間："); }

void TimeMachineController::ForceTextUpdate(const std::string& typed) {
  const std::optional<DateTime> time = DateTime::TryParse(typed);
  // Text that is no date changes nothing; the field goes back to the time in force.
  time ? TravelTo(*time, "直接入力：") : forceText->SetText(Written(currentTime));
}

void TimeMachineController::TravelTo(DateTime time, std::string_view how) {
  ApiManager::Instance()->set_dev_set_time(time);
  Show(time, how);
}

void TimeMachineController::Show(DateTime time, std::string_view how) {
  currentTime = time;
  Fill(kYear, last_year, time.Year());
  Fill(kMonth, 12, time.Month());
  Fill(kDay, DateTime::DaysInMonth(time.Year(), time.Month()), time.Day());
  Fill(kHour, 23, time.Hour());
  Fill(kMinute, 59, time.Minute());
  timeStatusView->SetText(std::string(how) + Written(time));
  forceText->SetText(Written(time));
}

void TimeMachineController::Fill(Picker picker, int last, int selected) {
  ScrollDropdown& list = *dropdowns.at(picker);
  list.Contents.clear();
  for (int number = MIN_VALUE[picker]; number <= last; ++number)
    list.Contents.push_back(std::to_string(number));
  // UpdateContent takes an index, not the number itself: 2024 becomes 2024 - 2018 = 6. It fires no
  // OnValueChanged, so refilling the pickers does not lead back into ChangeTime.
  list.UpdateContent(selected - MIN_VALUE[picker]);
}

int TimeMachineController::ValueOf(Picker picker) const {
  return MIN_VALUE[picker] + dropdowns.at(picker)->SelectedValue();
}

}  // namespace velumen
