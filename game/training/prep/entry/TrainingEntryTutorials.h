#pragma once

#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {

class IkuseiPartyEditWindowOnIkuseiScreen;
class KobetsuTutorialNotice;
class ResinSelectWindow;
class ScenarioCardSelectWindow;

/// The two tutorials on the way into a run. The forced one is a single tour through the three views, to which
/// each adds its steps. The individual (kobetsu) one, at the first free run, starts a short tour for each
/// thing to do, and has a ribbon say what that is. Each hook does nothing unless one of them is due.
class TrainingEntryTutorials : public Component {
 public:
  void CheckScenarioCardSelectTutorial(const Ref<ScenarioCardSelectWindow>& view);
  void CheckResinSelectTutorial(const Ref<ResinSelectWindow>& view);
  /// Before the party window is made, and once it stands.
  void PrepareParty();
  void CheckPartySelectTutorial(const Ref<IkuseiPartyEditWindowOnIkuseiScreen>& view);
  /// After each window that fills places.
  void CheckKobetsuTutorialPhase();
  void HideNotice();

 private:
  using Step = MiniTutorialController::Info;

  void OpenScenarioCardTutorial(const Ref<ScenarioCardSelectWindow>& view);
  void ExplainForms(const Ref<ScenarioCardSelectWindow>& view);
  Routine TutorialMiniCharacterFrameIn(std::size_t form);
  void OpenResinTutorial(const Ref<ResinSelectWindow>& view);

  void SetHighLightPartners();
  void BeginPartners();
  void OpenExplanationPartnerKobetsuTutorial();
  void OpenFriendKobetsuTutorial();
  void SetHighLightFriendCard();
  void OpenPartnerBonusKobetsuTutorial();
  void OpenItemKobetsuTutorial();
  void ShowKobetsuTutorialNoticeOnIkuseiStart();

  /// A new tour; one without a guide only points.
  void Begin(std::vector<Step> steps, bool with_guide = true);
  /// Goes on with the tour that is under way, or begins one.
  void Append(std::vector<Step> steps);
  void ShowKobetsuTutorialNotice(std::string_view key);
  Callback<> Noticing(const char* key);

  Link<Object> notices{this, "notices"};
  TemplateLink moveScreen{this, "moveScreen"};
  Ref<KobetsuTutorialNotice> kobetsuTutorialNotice;
  Ref<IkuseiPartyEditWindowOnIkuseiScreen> party;
};

}  // namespace velumen
