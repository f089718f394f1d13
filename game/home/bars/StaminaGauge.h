#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class Image;
class Label;

/// The gauge of TP or MP. Between two answers it counts up by the server's clock; the next answer corrects
/// it.
///
/// In templates: `kind` (tp, mp).
class StaminaGauge : public Component {
 public:
  /// Shows the player's value as it is now, and counts on from there.
  void Restart();
  /// Natural recovery has nothing to add.
  bool IsFull() const;
  /// Until the next point: "04:05".
  const std::string& TimeText() const;

  void ReadTemplate(Attributes& attributes) override;

 private:
  enum class Kind { TP, MP };
  struct Stamina;

  Stamina Values() const;
  void Refresh();
  Task Recover();

  Link<Image> bar1{this, "bar1"};
  Link<Image> bar2{this, "bar2"};  ///< what is above the cap
  Link<Label> actual_text{this, "actual_text"};
  Link<Label> time_text{this, "time_text"};
  Kind kind = Kind::TP;
  Running recovering;
};

}  // namespace velumen
