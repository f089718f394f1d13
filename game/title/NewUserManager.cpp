/*
 * Leads through the registration windows and holds what was entered until the sign-up reads it.
 * Open begins with the terms; for a new player the accept button goes on to names and birthday,
 * gender and the summary, while for a known one it only sends the acceptance. The values live in
 * the inputs and in gender_id, and the summary labels are copies filled on the way. OnConfirmed
 * tells the listener that the getters can be read.
 */
#include "game/title/NewUserManager.h"

#include "engine/controls/Dropdown.h"
#include "engine/device/DeviceTime.h"
#include "engine/text/InputField.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/ServerList.h"
#include "game/resources/language/Localized.h"
#include "game/title/TitleEndpoints.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/text/WordChecker.h"
#include "game/ui/web/QxWebView.h"

namespace velumen {
namespace {

const Registered<NewUserManager> registered;

// Counted in UTF-16 units, so a character outside the basic plane takes two: three emoji make 6
// and are too long for a name.
constexpr int kLongestName = 5, kLongestNickname = 12;
constexpr int kMonths = 12;
/// A birthday has no year, so the 29th of February is always there.
constexpr int kLeapYear = 2000;

std::vector<std::string> NumbersUpTo(int last) {
  std::vector<std::string> numbers;
  for (int number = 1; number <= last; ++number) numbers.push_back(std::to_string(number));
  return numbers;
}

}  // namespace

std::string NewUserManager::LastName() const { return seiInput->Text(); }
std::string NewUserManager::FirstName() const { return meiInput->Text(); }
std::string NewUserManager::Nickname() const { return nicknameInput->Text(); }
// The list counts from 0: the second entry, value 1, is month 2.
int NewUserManager::Month() const { return monthDorpdown->Value() + 1; }
int NewUserManager::Day() const { return dayDropdown->Value() + 1; }

void NewUserManager::Build() {
  monthDorpdown->SetOptions(NumbersUpTo(kMonths));
  // Needs the months in place, as the number of days comes from the chosen month.
  OnChangeBirthdayMonthValue();
}

// ---- Terms ----

void NewUserManager::Open(bool isCreateUser) {
  // Read when the terms are accepted: it decides between going on to the names and merely sending
  // the acceptance.
  is_creating_user = isCreateUser;
  is_acceptance_sent = false;
  kiyakuWin->Open({this, [this] {
                     const ServiceTerm terms = DataManager::title_info().service_term.value_or(ServiceTerm());
                     kiyakuWebview->Open(Util::GetURLFromHTMLName("oshirase/" + terms.html_name));
                   }});
  Node().SetActive(true);  // last: opening finishes a closing that is under way, which switches this off
}

void NewUserManager::OnClickKiyakuCancelButton() {
  // The whole component is switched off by the window's callback and not right here, so that the
  // window can finish closing first.
  kiyakuWin->Close({this, &NewUserManager::Close});
  kiyakuWebview->Close();
}

void NewUserManager::OnClickKiyakuOKButton() {
  if (!is_creating_user) return AcceptNewTerms();
  kiyakuWin->Close();
  kiyakuWebview->Close();
  const DateTime today = DeviceTime();
  // The month goes first because the list of days depends on it: on the 31st of March, value 30
  // exists only once the month has 31 days.
  monthDorpdown->SetValue(today.Month() - 1);
  dayDropdown->SetValue(today.Day() - 1);
  nameInputWin->Open();
}

void NewUserManager::AcceptNewTerms() {
  // A second press while the request is under way is dropped. Only Open clears the flag again.
  if (std::exchange(is_acceptance_sent, true)) return;
  const std::optional<ServiceTerm>& terms = DataManager::title_info().service_term;
  const Callback<> close(this, &NewUserManager::OnClickKiyakuCancelButton);
  // Both outcomes close the window in the same way. A retry goes through Open, which shows the
  // terms anew and lets the acceptance be sent again.
  Post(AcceptServiceTermAPI(terms ? std::optional(terms->id) : std::nullopt), close, close,
       /*before_title=*/false, /*retry_callback=*/{this, [this] { Open(false); }});
}

// ---- Names and birthday ----

void NewUserManager::OnClickDefaultButton() {
  seiInput->SetText(Localized("TITLE_NEW_USER_SEI_INPUT_TEXT"));
  meiInput->SetText(Localized("TITLE_NEW_USER_MEI_INPUT_TEXT"));
}

void NewUserManager::OnChangeBirthdayMonthValue() {
  // February gets 29 entries and April 30. A chosen day beyond the new end cannot stay: from the
  // 31st of January, February leaves the 29th.
  dayDropdown->SetOptions(NumbersUpTo(DateTime::DaysInMonth(kLeapYear, Month())));
}

void NewUserManager::OnClickNameInputOKButton() {
  if (AreNamesRefused()) return;
  // The summary is written on each pass through here, so a name changed after going back shows up
  // in the last window.
  BirthdayInput();
  nameInputWin->Close();
  genderChoiceWin->Open();
  // Sets the marks, the label and gender_id together. The choice starts from the woman each time,
  // also after coming back to the names.
  isGenderChoiceCheck(true);
}

/// If so, a dialog says why.
bool NewUserManager::AreNamesRefused() const {
  using namespace WordChecker;
  // The length comes before the words, and the checks stop at the first refusal, so the player
  // gets one reason at a time. Empty names pass this test and are left to the word check.
  if (Utf16Length(LastName()) > kLongestName || Utf16Length(FirstName()) > kLongestName ||
      Utf16Length(Nickname()) > kLongestNickname) {
    ShowOkNotice(Localized("TITLE_NEW_USER_NAME_DESCRIPTION"));
    return true;
  }
  return CheckAlertWords(LastName(), TextType::LastName) ||
         CheckAlertWords(FirstName(), TextType::FirstName) || CheckAlertWords(Nickname(), TextType::NickName);
}

void NewUserManager::BirthdayInput() {
  nameConfirmText->SetText(LastName() + "  " + FirstName());
  nicknameConfirmText->SetText(Nickname());
  birthdayConfirmText->SetText(monthDorpdown->Caption() + Localized("TITLE_NEW_USER_MONTH_TEXT") +
                               dayDropdown->Caption() + Localized("TITLE_NEW_USER_DAY_TEXT"));
}

// ---- Gender, and the last look ----

void NewUserManager::isGenderChoiceCheck(bool is_woman) {
  // The number that is sent, the marks and the summary's text are changed here together; changing
  // one elsewhere would let them disagree.
  gender_id = is_woman ? kWoman : kMan;
  for (const auto* marks : {&choiceFrame, &choiceIcon}) {
    marks->at(0)->SetActive(is_woman);
    marks->at(1)->SetActive(!is_woman);
  }
  genderConfirmText->SetText(Localized(is_woman ? "TITLE_NEW_USER_WOMAN_TEXT" : "TITLE_NEW_USER_MAN_TEXT") +
                             Localized("TITLE_NEW_USER_GENDER_TEXT"));
}

void NewUserManager::OnClickGenderChoiceOKButton() {
  genderChoiceWin->Close();
  confirmWin->Open();
}

void NewUserManager::OnClickGenderChoiceCancelButton() {
  genderChoiceWin->Close();
  nameInputWin->Open();
}

void NewUserManager::OnClickConfirmCancelButton() {
  confirmWin->Close();
  nameInputWin->Open();
}

void NewUserManager::OnClickConfirmOKButton() {
  // The listener is told without waiting for the window to close. It can still read the names,
  // since closing does not clear the inputs.
  confirmWin->Close({this, &NewUserManager::Close});
  OnConfirmed.Fire();
}

}  // namespace velumen
