#pragma once

#include "engine/objects/Event.h"
#include "engine/touch/Handlers.h"
#include "engine/values/OrderedMap.h"
#include "game/training/model/ParamValue.h"
#include "game/training/turn/TurnPanel.h"

namespace velumen {
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

class ParamGauge;

/// The card of one lesson. It answers a finger that slides onto it, too.
class CommuSelectButton : public Component, public PressHandler {
 public:
  Event<> OnEnter, OnClick;

  void Show(ParamType type, int level);
  void SetChosen(bool on);
  void OnPointerEnter(const PointerEvent&) override { OnEnter.Fire(); }
  void OnPointerClick(const PointerEvent&) override { OnClick.Fire(); }

 private:
  Link<Object> lift{this, "lift"};
  Link<Image> card{this, "card"};
  Link<Image> icon{this, "icon"};
  Link<Label> title{this, "title"};
  Link<Label> levelText{this, "levelText"};
  ParamType type = ParamType::Passion;
  Tween bobbing;
};

/// The five lessons (commu). A tap on another chooses it; one on the chosen lesson, or on the button below,
/// takes it: but not one of somebody who taps his way through the texts and has opened the lessons by that,
/// too.
class CommuButtonsView : public TurnPanel {
 public:
  Event<ParamType> OnDetail, OnExec;
  Link<QxButton> backButton{this, "lessonBackButton"};
  Link<Object> commuGoButton{this, "commuGoButton"};

  void Build() override;
  void Show(const OrderedMap<ParamType, int>& levelDic);
  /// As if they opened only now: what lay above them has gone.
  void NoteOpened();
  void SetPressedButton(ParamType param);
  /// For marks that a place puts on a card, 136 x 230.
  Ref<Object> GetCommuButtonTransform(ParamType type) const { return &ButtonOf(type)->Node(); }

 private:
  const Ref<CommuSelectButton>& ButtonOf(ParamType type) const {
    return commuSelectButtons.at(ToInt(type) - 1);
  }
  void OnPointerEnterCommuButton(ParamType type);
  void Execute();

  Links<CommuSelectButton> commuSelectButtons{this, "lesson"};
  Operation execute{this, "Execute", &CommuButtonsView::Execute};
  ParamType pressedButtonType = ParamType::Passion;
  /// What this touch would take. One that has changed the choice takes none.
  ParamType candidate = ParamType::None;
  double opened_at = 0;  ///< when the tap came that brought them up; a row of taps from before it takes none
};

/// The chosen lesson: its title, its chance to fail, and its two largest gains.
class CommuInfoView : public TurnPanel {
 public:
  void Show(const std::string& title, int missProb, const ParamValue& currentParam,
            const ParamValue& getParam);

 private:
  Link<Label> commuTitle{this, "commuTitle"};
  Link<Label> happeningProb{this, "happeningProb"};
  Link<Image> happeningProbImage{this, "happeningProbImage"};
  PictureList happeningProbSprite{this, "happeningProbSprite"};  // low, middle, high
  Links<ParamGauge> rows{this, "row"};
};

/// What the main character says over the lessons.
class CommuSerifView : public TurnPanel {
 public:
  void Show(const std::string& text);

 private:
  Link<Label> serif{this, "serif"};
};

}  // namespace velumen::Ikusei
