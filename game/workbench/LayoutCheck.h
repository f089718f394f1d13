#pragma once

#include <string>
#include <vector>

namespace velumen {

struct LayoutReport {
  /// Text that is cut, overlaps other text, leaves its paper or has a "{0}" left in it; a picture that a
  /// template names and nobody has loaded.
  std::vector<std::string> faults;
  /// Buttons that are too small for a finger, or off the screen.
  std::vector<std::string> remarks;
};

/// Looks over what is on the screen now; it draws nothing. Text that is meant to fly, run through or pile up
/// stands below an object `with="LooseText"`.
LayoutReport CheckLayout();

}  // namespace velumen
