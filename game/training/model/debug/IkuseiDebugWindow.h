#pragma once

#include "engine/objects/SingletonComponent.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Dropdown;
class InputField;
class Toggle;

namespace Ikusei {

struct DebugSwitches;

/// The switches that a tester turns during a run. The run's menu makes it, except in the players' build; they
/// count from then on, open or not.
class IkuseiDebugWindow : public SingletonComponent<IkuseiDebugWindow, QxWindow> {
 public:
  /// It begins with what the `IkuseiDebugObject` says.
  void Build() override;
  /// Hides it until `Open`.
  void Initialize() { Node().SetActive(false); }

  DebugSwitches Switches() const;

 private:
  void Show(const DebugSwitches& switches);
  void TellTheRun();

  Link<Toggle> skipEpiToggle{this, "skipEpiToggle"};
  Link<Toggle> allPertnerJoinToggle{this, "allPertnerJoinToggle"};
  Link<Toggle> skillProbToggle{this, "skillProbToggle"};
  Link<Dropdown> commuResultDropdwon{this, "commuResultDropdwon"};
  Link<Dropdown> conditionDropdown{this, "conditionDropdown"};
  Link<InputField> episodeField{this, "episodeField"};
  Operation changed{this, "Changed", &IkuseiDebugWindow::TellTheRun};
};

}  // namespace Ikusei

}  // namespace velumen
