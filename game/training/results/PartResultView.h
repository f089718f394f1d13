#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/Ids.h"
#include "game/training/model/ParamValue.h"

namespace velumen {
class CanvasGroup;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

class CharacteristicShelf;
class ParamDiagram;

/// The end of a part: score, diagram and traits, and the choice to go on, to awaken (kakusei) or to leave.
class PartResultView : public Component {
 public:
  enum class PartResultClickType { Next = 1, Kakusei, Interrupt };

  struct Handlers {
    Callback<> showHintWindow;
    Callback<> playInterruptionVoice;
    /// Comes first at each of the four buttons.
    Callback<> onClickPartResultButton;
  };
  struct Result {
    ParamValue commuParams;
    int score = 0;  ///< with that of the traits
    int characteristicScore = 0;
    bool isHighScore = false;
    std::string cardName;
    bool isFinalPart = false;
    std::vector<MedalId> beforeTurnMedalIds, currentMedalIds;
  };

  void Initialize(std::string mainCharaName, Handlers handlers);
  /// The view stays up after `Next` and `Kakusei`, and its buttons can be pressed again.
  void Show(const Result& result, Callback<PartResultClickType> onFinish);
  void Hide(Callback<> onFinish = {});
  void ShowEndReleaseResinWin(Callback<> onClickOk);

  void AddCharacteristic(CharacteristicId id);
  void DeleteCharacteristic(CharacteristicId id);

  // ---- For tutorials ----
  void ShowPartResultDiagramMask();
  void HidePartResultDiagramMask();
  Ref<Object> GetScoreObjectTransform() const { return scoreObject; }
  Ref<Object> GetParamObjectTransform() const { return paramDiagramParent; }
  Ref<Object> GetCharacteristicObjectTransform() const { return characteristicObject; }
  Ref<Object> GetKakuseiHintButtonTransform() const { return hintButton; }
  Ref<Object> GetKakuseiButtonTransform() const { return kakuseiButton; }
  /// The light behind the score (0), the diagram (1) or the traits (2).
  void SetActiveTutorialWhiteImage(int idx, bool isActive);

 private:
  void OnClickNext();
  void OnClickKakusei();
  void OnClickInterrupt();
  void OnClickHint();

  Link<CanvasGroup> canvasGroup{this, "canvasGroup"};
  Link<Label> characterName{this, "characterName"};
  Link<Object> scoreObject{this, "scoreObject"};
  Link<Object> highScoreImage{this, "highScoreImage"};
  Link<Label> totalScore{this, "totalScore"};
  Link<Object> paramDiagramParent{this, "paramDiagramParent"};
  Link<ParamDiagram> diagram{this, "diagram"};
  Link<Object> characteristicObject{this, "characteristicObject"};
  Link<CharacteristicShelf> shelf{this, "shelf"};
  Link<Object> characteristicBonusImage{this, "characteristicBonusImage"};
  Link<Label> characteristicBonusText{this, "characteristicBonusText"};
  Link<Object> nextButton{this, "nextButton"};
  Link<Object> kakuseiButton{this, "kakuseiButton"};
  Link<Object> interruptButton{this, "interruptButton"};
  Link<Object> hintButton{this, "hintButton"};
  Links<Object> tutorialWhiteImage{this, "tutorialWhiteImage"};
  Operation next{this, "Next", &PartResultView::OnClickNext};
  Operation kakusei{this, "Kakusei", &PartResultView::OnClickKakusei};
  Operation interrupt{this, "Interrupt", &PartResultView::OnClickInterrupt};
  Operation hint{this, "Hint", &PartResultView::OnClickHint};

  std::string mainCharaName;
  Handlers handlers;
  Callback<PartResultClickType> onFinish;
  Tween hiding;
};

}  // namespace velumen::Ikusei
