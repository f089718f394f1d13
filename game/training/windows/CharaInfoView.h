#pragma once

#include "engine/base/Color.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/Ids.h"
#include "game/training/model/ParamValue.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
class QxTabButton;
}  // namespace velumen

namespace velumen::Ikusei {

class CharacteristicShelf;

/// A panel that slides up from the lower edge with the five parameters, or with what a lesson (commu) would
/// make of them. No screen has it at present.
class CharaInfoView : public Component {
 public:
  void Show(bool isCommuSelectView);
  void Hide(Callback<> onFinish = {});
  void ShowOpenButton();
  void HideOpenButton();

  void SetParam(const ParamValue& param);
  /// What they become with these gains.
  void SetExpParam(const ParamValue& exp);
  void SetParamTextColor(const std::vector<ParamType>& typeList, Color color);
  void SetCommuTitle(ParamType type, std::string_view name, int failedPer);
  CharacteristicShelf& Characteristics() const;

 private:
  void OnClickOpenAndCloseButton() { charaInfoSeq.Complete(); }
  void ShowPage(bool traits);
  void OnClickTab(bool traits);

  Link<Object> slider{this, "slider"};
  Link<Object> baseImage{this, "baseImage"};
  Link<Image> openAndCloseButton{this, "openAndCloseButton"};
  PictureList openAndCloseSprite{this, "openAndCloseSprite"};
  Link<Object> parameter{this, "parameter"};
  Link<CharacteristicShelf> tokusei{this, "tokusei"};
  Link<Object> tabs{this, "tabs"};
  Link<QxTabButton> paramButton{this, "paramButton"};
  Link<QxTabButton> tokuseiButton{this, "tokuseiButton"};
  Link<CanvasGroup> numbers{this, "numbers"};
  Link<CanvasGroup> evaluations{this, "evaluations"};
  Links<Label> paramText{this, "paramText"};
  Links<Image> paramEval{this, "paramEval"};
  PictureList rankSprite{this, "rankSprite"};  // C to SSS
  Link<Object> commuTitle{this, "commuTitle"};
  Link<Image> commuTitleImage{this, "commuTitleImage"};
  Link<Label> commuTitleText{this, "commuTitleText"};
  Link<Label> commuFailedProbText{this, "commuFailedProbText"};
  Operation toggle{this, "OpenOrClose", &CharaInfoView::OnClickOpenAndCloseButton};
  Operation tab{this, "Tab", &CharaInfoView::OnClickTab};

  ParamValue current;
  Tween charaInfoSeq, fadeSeq;
};

}  // namespace velumen::Ikusei
