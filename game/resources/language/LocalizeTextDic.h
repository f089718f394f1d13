/*
 * Gives names to texts that recur in many windows, so that their keys are spelled in one place.
 * Each call looks its key up anew through Localized and so follows the language, while a string
 * that the caller keeps does not.
 */
#pragma once

#include "game/resources/language/Localized.h"

namespace velumen {

/// Words that many windows use.
struct LocalizeTextDic {
  static std::string CURRENCY_SYMBOL() { return Localized("CURRENCY_SYMBOL"); }
  static std::string CONFIRM_TITLE() { return Localized("CONFIRM_TITLE"); }
  static std::string ERROR_TITLE() { return Localized("ERROR_TITLE"); }
  static std::string CLOSE_BUTTON() { return Localized("CLOSE_BUTTON"); }
  static std::string CANCEL_BUTTON() { return Localized("CANCEL_BUTTON"); }
  static std::string MANA_STONE() { return Localized("MANA_STONE"); }
  static std::string EXP() { return Localized("ITEM_EXP"); }
  static std::string TP_LIMIT_UP() { return Localized("ITEM_STAMINA_LIMIT_UP"); }
  static std::string EVENT_END_MESSAGE() { return Localized("EVENT_END_MESSAGE"); }
};

}  // namespace velumen
