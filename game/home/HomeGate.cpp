#include "game/home/HomeGate.h"

#include "game/home/Features.h"
#include "game/home/HomeScreens.h"

namespace velumen {

std::optional<std::string_view> GetCanOpenScreenByName(std::string_view screenName) {
  const HomeScreenKind kind = HomeScreenNamed(screenName);
  if (kind.Exists()) return kind.name;
  ShowNotYetOpen();
  return std::nullopt;
}

}  // namespace velumen
