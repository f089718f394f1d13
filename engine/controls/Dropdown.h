#pragma once

#include <string>
#include <vector>

#include "engine/controls/ChangedBy.h"
#include "engine/templates/Link.h"
#include "engine/text/Label.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// One of some texts, chosen from a list that drops out of it. While that is open, a tap anywhere else closes
/// it and does nothing more.
class Dropdown : public Component, public PressHandler {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void OnDisable() override { Close(); }

  const std::vector<std::string>& Options() const { return options; }
  /// The value stays if there still is such an option, or else becomes the last.
  void SetOptions(std::vector<std::string> to);

  /// Counted from 0.
  int Value() const { return value; }
  void SetValue(int to, ChangedBy by = ChangedBy::Code);
  /// The chosen option; empty if there are none.
  std::string Caption() const;

  bool IsOpen() const { return bool(opened); }
  void Open();
  void Close();
  /// Closes the list that is open, whichever drop-down it belongs to. False if none is.
  static bool CloseOpenList();

  /// Only when the value is another.
  Event<int, ChangedBy> OnChanged;

  void OnPointerClick(const PointerEvent&) override;

 protected:
  /// The blocker is what catches the taps beside the list. It fills the screen.
  virtual void BlockerMade(Object& /*blocker*/) {}
  /// By a choice or without one.
  virtual void ListClosed() {}

 private:
  class OpenList;

  Link<Label> caption{this, "caption"};
  /// A sheet with a `ScrollView` in it; and one line of it: a `Toggle` with a `Label`.
  TemplateLink list{this, "list"};
  TemplateLink item{this, "item"};
  Setting<float> itemHeight{this, "itemHeight", 64};
  /// Half a line tells that there are more.
  Setting<float> linesShown{this, "linesShown", 6.5f};

  std::vector<std::string> options;
  int value = 0;
  Ref<Object> opened;
};

}  // namespace velumen
