/*
 * Registers a showing named "LanguageSelectWindow" that opens the window through LocalizeManager,
 * with the current language marked.
 */
#include "engine/templates/Showing.h"
#include "game/resources/language/LocalizeManager.h"

namespace velumen {
namespace {

const Showing language("LanguageSelectWindow",
                       [](Object&) { LocalizeManager::Instance()->OpenSelectWindow(); });

}  // namespace
}  // namespace velumen
