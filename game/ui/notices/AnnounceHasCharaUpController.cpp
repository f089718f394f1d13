/*
 * Fills the announcement of additional character slots from the player's data, then presents it.
 * Cards and mission characters each have a line for slots given as a present and one for a raised
 * limit, and a line with nothing to tell is switched off. The window is presented last, when all
 * lines are set.
 */
#include "game/ui/notices/AnnounceHasCharaUpController.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<AnnounceHasCharaUpController> registered;

using Slots = MaxCharaSlotPresentInfo::Info;

/// These give whether the line is shown.
bool ShowPresent(Label& line, const char* key, const Slots& slots) {
  line.SetText(Localized(key, slots.present_num));
  line.Node().SetActive(slots.present_num > 0);
  return line.Node().IsSwitchedOn();
}

bool ShowLimit(Label& line, const char* key, const Slots& slots, bool limits_known) {
  line.SetText(Localized(key, slots.original_limit, slots.new_limit));
  line.Node().SetActive(limits_known && slots.original_limit < slots.new_limit);
  return line.Node().IsSwitchedOn();
}

}  // namespace

void AnnounceHasCharaUpController::Init(Callback<> callback) {
  const MaxCharaSlotPresentInfo& present = DataManager::main_info().max_chara_slot;
  const Slots& cards = present.max_chara_cards;
  const Slots& minis = present.max_mission_characters;
  // A negative number would give negative digits, and these pick the sprites.
  ShowYears(std::max(present.anniv_num, 0));

  bool any_present = ShowPresent(*ikuseiPresentText, "UTIL_ANNOUNCE_HAS_CHARA_UP_IKUSEI_PRESENT", cards);
  // `|=` calls the function in any case; with `||` a first line that is shown would leave the
  // second one unset.
  any_present |= ShowPresent(*kakuseiPresentText, "UTIL_ANNOUNCE_HAS_CHARA_UP_KAKUSEI_PRESENT", minis);
  // One old limit above zero is enough for both. If both are 0, a step from 0 to 50 is not told as
  // a raise.
  const bool known = cards.original_limit > 0 || minis.original_limit > 0;
  bool any_limit = ShowLimit(*ikuseiUpText, "UTIL_ANNOUNCE_HAS_CHARA_UP_IKUSEI_UP", cards, known);
  any_limit |= ShowLimit(*kakuseiUpText, "UTIL_ANNOUNCE_HAS_CHARA_UP_KAKUSEI_UP", minis, known);
  // The rule divides the two groups, so it needs a line on either side.
  rule->SetActive(any_present && any_limit);
  Present(std::move(callback));
}

void AnnounceHasCharaUpController::ShowYears(int years) {
  winTitleText->SetText(Localized("UTIL_ANNOUNCE_HAS_CHARA_UP_WIN_TITLE", years));
  tensPlaceNumberImg->Node().SetActive(years >= 10);
  // The sprites are picked by digit, so 0 to 9 must be there in order. 12 shows 1 and 2; 7 shows
  // only the 7, as the tens are switched off.
  tensPlaceNumberImg->SetSprite(numberSprites.at(years / 10 % 10));
  onesPlaceNumberImg->SetSprite(numberSprites.at(years % 10));
}

}  // namespace velumen
