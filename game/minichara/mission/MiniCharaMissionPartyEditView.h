#pragma once

#include <string>

#include "game/data/Ids.h"
#include "game/minichara/party/MiniCharaPartyEditCommonProcess.h"

namespace velumen {

class Image;
class Label;
class MissionStart;
class PartyEditMissionTutorialController;

/// The editor before the mission of `story_to_read`. Its back button returns to where that was chosen.
class MiniCharaMissionPartyEditView : public MiniCharaPartyEditCommonProcess {
 public:
  /// Opens it. `butaiName` is the terrain's; `openAction` comes when it stands.
  void Init(const std::string& butaiName, MissionStageId stageId, Callback<> openAction = {});

  Link<PartyEditMissionTutorialController> tutorialController{this, "tutorial"};

 private:
  void PartyShown() override;
  void ContinueTutorial() override;
  void ShowStageBadge(MissionStageId stageId);
  void StageInfoInit(const std::string& butaiName);
  void OnHintWindowButton();

  Link<Image> countryImage{this, "stageBadge"};
  Link<Label> countryText{this, "stageName"};
  Link<Label> butaiNameText{this, "terrain"};
  Link<Image> weatherImage{this, "weatherIcon"};
  Link<Label> weatherName{this, "weatherName"};
  Operation hint{this, "OnHintWindowButton", &MiniCharaMissionPartyEditView::OnHintWindowButton};
};

}  // namespace velumen
