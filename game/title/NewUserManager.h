#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Dropdown;
class InputField;
class Label;
class QxWebView;
class QxWindow;

/// The windows that a new player goes through, one after the other: the terms of service (kiyaku), family
/// name (sei), given name (mei), nickname and birthday, gender, and a last look at it all. A known player
/// sees only the first, when the terms have changed.
class NewUserManager : public Component {
 public:
  void Build() override;
  void Open(bool isCreateUser);

  /// The player wants to sign up with the values below.
  Event<> OnConfirmed;

  std::string LastName() const;
  std::string FirstName() const;
  std::string Nickname() const;
  int Month() const;
  int Day() const;
  int GenderId() const { return gender_id; }

 private:
  enum Gender { kMan = 1, kWoman = 2 };

  void Close() { Node().SetActive(false); }
  void OnClickKiyakuCancelButton();
  void OnClickKiyakuOKButton();
  void AcceptNewTerms();
  void OnClickDefaultButton();
  void OnChangeBirthdayMonthValue();
  void OnClickNameInputOKButton();
  bool AreNamesRefused() const;
  void BirthdayInput();
  void isGenderChoiceCheck(bool is_woman);
  void OnClickGenderChoiceOKButton();
  void OnClickGenderChoiceCancelButton();
  void OnClickConfirmCancelButton();
  void OnClickConfirmOKButton();

  Link<QxWindow> kiyakuWin{this, "kiyakuWin"};
  Link<QxWebView> kiyakuWebview{this, "kiyakuWebview"};
  Link<QxWindow> nameInputWin{this, "nameInputWin"};
  Link<InputField> seiInput{this, "seiInput"};
  Link<InputField> meiInput{this, "meiInput"};
  Link<InputField> nicknameInput{this, "nicknameInput"};
  Link<Dropdown> monthDorpdown{this, "month"};
  Link<Dropdown> dayDropdown{this, "day"};
  Link<QxWindow> genderChoiceWin{this, "genderChoiceWin"};
  /// The woman's, then the man's.
  Links<Object> choiceFrame{this, "choiceFrame"};
  Links<Object> choiceIcon{this, "choiceIcon"};
  Link<QxWindow> confirmWin{this, "confirmWin"};
  Link<Label> nameConfirmText{this, "nameConfirmText"};
  Link<Label> nicknameConfirmText{this, "nicknameConfirmText"};
  Link<Label> birthdayConfirmText{this, "birthdayConfirmText"};
  Link<Label> genderConfirmText{this, "genderConfirmText"};

  Operation decline{this, "Decline", &NewUserManager::OnClickKiyakuCancelButton};
  Operation accept{this, "Accept", &NewUserManager::OnClickKiyakuOKButton};
  Operation use_default{this, "UseDefaultName", &NewUserManager::OnClickDefaultButton};
  Operation month_changed{this, "MonthChanged", &NewUserManager::OnChangeBirthdayMonthValue};
  Operation names_done{this, "NamesDone", &NewUserManager::OnClickNameInputOKButton};
  Operation choose_woman{this, "ChooseWoman", &NewUserManager::isGenderChoiceCheck};
  Operation gender_done{this, "GenderDone", &NewUserManager::OnClickGenderChoiceOKButton};
  Operation gender_back{this, "GenderBack", &NewUserManager::OnClickGenderChoiceCancelButton};
  Operation confirm_back{this, "ConfirmBack", &NewUserManager::OnClickConfirmCancelButton};
  Operation confirm{this, "Confirm", &NewUserManager::OnClickConfirmOKButton};

  bool is_creating_user = false;
  bool is_acceptance_sent = false;
  Gender gender_id = kWoman;
};

}  // namespace velumen
