// Weak, so that the error manager's own bodies take their place.
#include "game/core/ErrorManager.h"

namespace velumen {

[[gnu::weak]] void ErrorManager::InstanceWindow(const ErrorWinInfo&) { log::Error("no dialog"); }
[[gnu::weak]] void ErrorManager::FatalError(const std::string& code, const std::string&, bool) {
  log::Error(code);
}
[[gnu::weak]] void ErrorManager::UnaspectedError(Callback<>, const std::string& code, const std::string&,
                                                 const std::string&, Callback<>) {
  log::Error(code);
}
[[gnu::weak]] void ErrorManager::CloseAllErrorWin() {}

}  // namespace velumen
