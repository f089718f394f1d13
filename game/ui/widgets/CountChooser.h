#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"

namespace velumen {

class Label;
class QxButton;

/// A number between a minus and a plus button, which count on while they are held. A button that can do
/// nothing is unlit.
///
///     <CountChooser name="count" tens="true" onChanged="ShowPrice"/>        count->SetRange(1, affordable);
class CountChooser : public Component {
 public:
  /// The value moves into it. With `most` below `least` there is only `least`.
  void SetRange(int least, int most);
  void SetValue(int to);
  /// "3/5" in place of "3": what follows the number.
  void SetSuffix(std::string to);
  /// Whether the buttons for the least and the most are seen, if it has them.
  void ShowEnds(bool on);
  int Value() const { return value; }

  /// Whenever the value has changed, by finger or code.
  Event<> OnChanged;

  void ReadTemplate(Attributes& attributes) override;
  void Build() override { Draw(); }

 private:
  void Step(int by);
  void ToLeast() { SetValue(lowest); }
  void ToMost() { SetValue(highest); }
  void Draw();

  Link<Label> count{this, "count"};
  Link<QxButton> minus{this, "minus"}, plus{this, "plus"};
  OptionalLink<QxButton> minus_ten{this, "minusTen"}, plus_ten{this, "plusTen"};
  OptionalLink<QxButton> least_button{this, "least"}, most_button{this, "most"};
  Operation step{this, "Step", &CountChooser::Step};
  Operation to_least{this, "ToLeast", &CountChooser::ToLeast};
  Operation to_most{this, "ToMost", &CountChooser::ToMost};
  /// The room that +10 and -10 need to be lit.
  Setting<int> tenUpFrom{this, "tenUpFrom", 1}, tenDownFrom{this, "tenDownFrom", 1};
  std::string suffix;
  int lowest = 1, highest = 1, value = 1;
};

}  // namespace velumen
