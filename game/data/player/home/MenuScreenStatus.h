#pragma once

namespace velumen {

/// The windows that the menu can open by itself.
enum class MenuScreenStatus : int {
  none,
  library,
  help,
  item,
  item_shop,
  option,
  ikuseHelp,
  support,
  accountBinding
};

}  // namespace velumen
