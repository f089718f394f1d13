/*
 * Edits the nickname, the two names or the comment in one window. Init picks the title, size and
 * fields by kind and fills them from the player's record. Confirming makes a change object first,
 * then checks the text, writes it to the record and posts the change. That order lets the change
 * object tell what was altered, and a refused post puts the old values back while the window stays
 * open.
 */
#include "game/home/profile/EditProfileWindow.h"

#include <unicode/uchar.h>

#include "engine/text/InputField.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/text/WordChecker.h"

namespace velumen {
namespace {

using WordChecker::TextType;

const Registered<EditProfileWindow> registered;

// More can be typed than is accepted: an input method needs room to spell.
constexpr int userNameEditCount = 15, hitokotoEditCount = 40;
constexpr int userNameLimitTextCount = 12, nameLimitTextCount = 5, hitokotoLimitTextCount = 30;
constexpr int kDigitsOfAPhoneNumber = 7;

struct Look {
  const char* title;
  const char* limits;
  Vec2 size;
};

/// By `Kind`.
constexpr Look kLooks[] = {
    {"HOME_GAME_MENU_EDIT_PROFILE_USER_NAME_TITLE", "TITLE_NEW_USER_NICKNAME_LIMIT", {626.1f, 378.9f}},
    {"HOME_GAME_MENU_EDIT_PROFILE_NAME_TITLE", "TITLE_NEW_USER_NAME_LIMIT", {626.1f, 462.3f}},
    {"HOME_GAME_MENU_EDIT_PROFILE_MESSAGE_TITLE", "PROFILE_COMMENT_LIMIT", {626.1f, 428.5f}}};

// The checks give true for what they refuse, and have told the player why.

bool CheckWord(std::string_view text, TextType type, int limit) {
  // Length is counted in UTF-16 units, so six emoji of two units each and one letter make 13, over
  // the nickname's 12. The word check runs only on a text that is short enough.
  if (Utf16Length(text) <= limit) return WordChecker::CheckAlertWords(text, type);
  ShowOkNotice(Localized(type == TextType::Hitokoto
                             ? "HOME_GAME_MENU_EDIT_PROFILE_MESSAGE_LENGTH_INVALID"
                             : "HOME_GAME_MENU_EDIT_PROFILE_USER_NAME_LENGTH_INVALID"));
  return true;
}

bool CheckTelNumber(std::string_view text) {
  // The general category N takes in more than 0 to 9: full-width digits, Roman numerals and
  // circled numbers count as well.
  const auto is_number = [](char32_t character) { return (U_GET_GC_MASK(character) & U_GC_N_MASK) != 0; };
  // The numbers are counted over the whole text and need not stand together: six pass, seven are
  // refused.
  if (std::ranges::count_if(ToCharacters(text), is_number) < kDigitsOfAPhoneNumber) return false;
  ShowOkNotice(Localized("HOME_GAME_MENU_EDIT_PROFILE_CHAR_INVALID"));
  return true;
}

}  // namespace

void EditProfileWindow::Init(Kind editType, Callback<> callback) {
  kind = editType;
  saved = std::move(callback);
  // The enum's value is the index, so the rows of the table must keep the order of `Kind`.
  const Look& look = kLooks[static_cast<int>(kind)];
  titleText->SetKey(look.title);
  limits->SetKey(look.limits);
  thisWindow->place.SetSize(look.size);
  nameInputFieldObj->SetActive(kind == Kind::Name);
  inputField->Node().SetActive(kind != Kind::Name);

  const PlayerMainInfo& player = DataManager::main_info();
  const bool is_comment = kind == Kind::Hitokoto;
  inputField->SetLimit(is_comment ? hitokotoEditCount : userNameEditCount);
  inputField->TextLabel()->SetAlign(is_comment ? TextAlign::Left : TextAlign::Center);
  inputField->SetText(is_comment ? player.comment : player.NickName);
  lastNameInputField->SetText(player.LastName);
  firstNameInputField->SetText(player.FirstName);
}

void EditProfileWindow::OnDefaultButton() {
  lastNameInputField->SetText(Localized("HOME_GAME_MENU_EDIT_PROFILE_DEFAULT_USER_LAST_NAME"));
  firstNameInputField->SetText(Localized("HOME_GAME_MENU_EDIT_PROFILE_DEFAULT_USER_FIRST_NAME"));
}

// Const for the window only: it writes to the shared player record.
bool EditProfileWindow::TakeInput() const {
  PlayerMainInfo& player = DataManager::main_info();
  if (kind == Kind::Name) {
    const std::string last = lastNameInputField->Text(), first = firstNameInputField->Text();
    if (CheckWord(last, TextType::LastName, nameLimitTextCount)) return false;
    if (CheckWord(first, TextType::FirstName, nameLimitTextCount)) return false;
    // Both names have passed by now. A refused first name therefore leaves the last name unwritten
    // too.
    player.LastName = last;
    player.FirstName = first;
    return true;
  }
  const std::string text = inputField->Text();
  const bool is_comment = kind == Kind::Hitokoto;
  const bool refused = is_comment ? CheckWord(text, TextType::Hitokoto, hitokotoLimitTextCount)
                                  : CheckWord(text, TextType::NickName, userNameLimitTextCount);
  // A text that is already refused skips the second check, so the player gets one notice and not
  // two.
  if (refused || CheckTelNumber(text)) return false;
  (is_comment ? player.comment : player.NickName) = text;
  return true;
}

void EditProfileWindow::OnCloseButton() {
  const ProfileChange change;
  if (!TakeInput()) return;
  Save(change);
}

}  // namespace velumen
