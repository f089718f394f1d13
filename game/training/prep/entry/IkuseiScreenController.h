#pragma once

#include "engine/sound/Sound.h"
#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class IkuseiPartyEditWindowOnIkuseiScreen;
class ResinSelectWindow;
class ScenarioCardSelectWindow;
class TrainingEntryTutorials;

/// Leads from the main card over the spot to the party, and asks what is to become of a run that is still
/// open. The map is kept while another view lies over it; the other two are made each time.
class IkuseiScreenController : public Component {
 public:
  void IkuseiScInit();
  void Close();

 private:
  void OpenScenarioCardView(Callback<> openCallback);
  void OpenResinView();
  void LeaveResinView();
  void CloseResinView();
  void OpenPartnerWindow(ResinId resinId);

  void PlayScenarioSelectVoice();
  void PlayResinSelectVoice();

  void IkuCancelWin();
  void OpenStopIkuWin();

  Ref<TrainingEntryTutorials> Tutorials() const;

  Link<Object> win_parent{this, "win_parent"};
  Ref<ScenarioCardSelectWindow> scenarioCardSelectWindow;
  Ref<ResinSelectWindow> resinSelectWindow;
  Ref<IkuseiPartyEditWindowOnIkuseiScreen> cardEditWindow;
  Sound playScenarioAudioSource;
};

}  // namespace velumen
