/*
 * Shows the debug switches as toggles, dropdowns and a text field, and reads them back from these
 * controls on demand. `Build` fills them from the debug object and then fires its event, upon
 * which the callback added by `Steer` fetches the new state. The window keeps no copy of its own:
 * the controls are the state.
 */
#include "game/training/model/debug/IkuseiDebugWindow.h"

#include "engine/controls/Dropdown.h"
#include "engine/controls/Toggle.h"
#include "engine/text/InputField.h"
#include "engine/values/Strings.h"
#include "game/training/model/debug/IkuseiDebugObject.h"

namespace velumen::Ikusei {

namespace {
const Registered<IkuseiDebugWindow> registered;
}

void IkuseiDebugWindow::Build() {
  // In the order of their enums.
  commuResultDropdwon->SetOptions({"None", "Success", "GreatSuccess", "Failed"});
  conditionDropdown->SetOptions({"None", "Normal", "Good", "VeryGood", "Cold", "Injury"});
  // The values must be in before the run is told, since it reads them back from the controls.
  if (const auto object = IkuseiDebugObject::Instance()) Show(object->switches);
  TellTheRun();
}

void IkuseiDebugWindow::Show(const DebugSwitches& switches) {
  skipEpiToggle->Show(switches.SkipEpisode);
  allPertnerJoinToggle->Show(switches.AllPartnerJoin);
  skillProbToggle->Show(switches.SkillProbability100Percent);
  commuResultDropdwon->SetValue(ToInt(switches.CommuResult));
  conditionDropdown->SetValue(ToInt(switches.Condition));
  // The id 0 gets a text of its own; `Switches` gives 0 for text that is no number.
  episodeField->SetText(switches.EpisodeId == 0 ? "" : std::to_string(switches.EpisodeId));
}

DebugSwitches IkuseiDebugWindow::Switches() const {
  return {
      .SkipEpisode = skipEpiToggle->IsOn(),
      .AllPartnerJoin = allPertnerJoinToggle->IsOn(),
      .SkillProbability100Percent = skillProbToggle->IsOn(),
      .CommuResult = CommuResultType{commuResultDropdwon->Value()},
      .Condition = ConditionType{conditionDropdown->Value()},
      .EpisodeId = TryParseInt(episodeField->Text()).value_or(0),
  };
}

void IkuseiDebugWindow::TellTheRun() {
  if (const auto object = IkuseiDebugObject::Instance()) object->OnWindowChanged.Fire();
}

}  // namespace velumen::Ikusei
