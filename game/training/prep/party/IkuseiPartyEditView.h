#pragma once

#include <memory>

#include "game/cards/data/IkuseiCardInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class LessonBonuses;
class PartyIkuseiDataManager;
class PartyPartnerCardBanner;
class QxButton;
class QxTabButton;
class ScenarioCardButton;

/// The editor of the training parties, which keeps nothing itself: it shows and changes `IkuData()`. Its two
/// windows derive from it. What was changed goes to the server at the latest when one is gone, or the game is
/// put aside.
class IkuseiPartyEditView : public QxWindow {
 public:
  void RedrawParty();

  void Build() override;
  void OnDestroy() override;
  void OnPause(bool paused) override;

 protected:
  virtual void RedrawPartyCallback() = 0;
  virtual void OnBack() = 0;
  /// Round every window that fills places, for the tutorial.
  virtual void OnChoiceOpens() {}
  virtual void OnChoiceClosed() {}

  Links<PartyPartnerCardBanner> partnerCards{this, "partnerCard"};
  Link<QxButton> autoButton{this, "autoButton"}, multiEditButton{this, "multiEditButton"};
  /// The copy that it was opened with; its screen may have begun another by the time it is destroyed.
  std::shared_ptr<PartyIkuseiDataManager> data;

 private:
  void Back() { OnBack(); }
  void SetPartyTab(int party);
  void OnClickPlace(PartnerNo no);
  void OpenSkillDetailWindow();
  void OpenAutoPartyWindow();
  void OpenMultiEditPartyWindow();
  void OpenScenarioWin();
  void OpenFriendCardWin();
  void OpenIkuseiCardWin(PartnerNo no);
  void SetPartnerCard(PartnerNo no, int rowId);
  void SwapWithScenarioCard(int rowId);

  Link<ScenarioCardButton> scenarioCard{this, "scenarioCard"};
  Link<LessonBonuses> parametersText{this, "parametersText"};
  Links<QxTabButton> partyTabButtons{this, "partyTab"};
  Link<Object> battleTokkouBonus{this, "battleTokkouBonus"};
  Link<Label> totalTokkouText{this, "totalTokkouText"};
  Operation back{this, "Back", &IkuseiPartyEditView::Back};
  Operation set_tab{this, "SetPartyTab", &IkuseiPartyEditView::SetPartyTab};
  Operation abilities{this, "Abilities", &IkuseiPartyEditView::OpenSkillDetailWindow};
  Operation auto_party{this, "AutoParty", &IkuseiPartyEditView::OpenAutoPartyWindow};
  Operation multi_edit{this, "MultiEdit", &IkuseiPartyEditView::OpenMultiEditPartyWindow};
};

/// The name of a held card, or of the friend's.
std::string NameOfPartyCard(int rowId);
/// Runs `go_on` at once, unless the card stands in another party: then the player is asked first.
void AskIfInAnotherParty(int rowId, Callback<> go_on);

}  // namespace velumen
