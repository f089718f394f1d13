#pragma once

#include <map>

#include "game/training/places/kit/FormPages.h"
#include "game/training/places/prophecy/ProphecyDataManager.h"
#include "game/training/turn/TurnPanel.h"

namespace velumen::Ikusei {

class PolygonRenderer;

/// A form in the frame of its rarity.
class ProphecyForm : public FormCell {
 public:
  void Show(MissionCharaId id) override;
  /// 0 for one that is not the cheat target.
  void SetCheat(int percent, bool fadesIn);

 private:
  Link<CanvasGroup> cheatMark{this, "cheatMark"};
};

/// The book's left page.
class ProphecyForms : public FormPages {
 public:
  void Fill(const ProphecyDataManager& run);
  void FadeInCheat(MissionCharaId id, int percent);

 private:
  void ShowForm(FormCell& cell, MissionCharaId id) override;

  MissionCharaId cheatId{};
  int cheatPercent = 0;
};

/// The run's parameters as an outline, and the ranges that are known as marks and bands.
class ProphecyRequestDiagram : public Component {
 public:
  void Show(const ParamValue& current, const OrderedMap<ParamType, ProphecyDataManager::Range>& ranges);

 private:
  // By `DiagramOrder`.
  Links<PolygonRenderer> selfParamRenderer{this, "own"};
  Links<PolygonRenderer> disclosureParamRenderer{this, "band"};
  Links<Object> upperLimitDot{this, "upper"};
  Links<Object> lowerLimitDot{this, "lower"};
};

/// What is known of one form. It keeps its own copy, so that a reading's terms can come in one by one.
class ProphecyRightPage : public TurnPanel {
 public:
  void Fill(const ProphecyDataManager& run, MissionCharaId form);
  MissionCharaId Id() const { return id; }
  void AddDisclosureParam(const ParamValue& current, ParamType type);
  void AddDisclosureCharacteristic(CharacteristicId trait, bool isRequest);

 private:
  void ShowRanges(const ParamValue& current);

  Link<Label> titleText{this, "titleText"};
  Links<Label> requestScoreText{this, "range"};  // by `DiagramOrder`
  Links<Object> checkImage{this, "check"};
  Link<ProphecyRequestDiagram> requestDiagram{this, "requestDiagram"};
  Link<Object> requestParent{this, "requestParent"};
  Link<Object> refusalParent{this, "refusalParent"};
  TemplateLink characteristicPrefab{this, "trait"};
  MissionCharaId id{};
  std::vector<ParamType> disclosed;
  std::map<std::pair<CharacteristicId, bool>, Ref<Image>> icons;
};

/// The book on the stage of the place's panel.
class ProphecyTerminal : public Component {
 public:
  Link<TurnPanel> leftPage{this, "leftPage"};
  Link<ProphecyForms> forms{this, "leftPage"};
  Link<ProphecyRightPage> rightPage{this, "rightPage"};

  void Build() override;
  /// In the place of the panel's buttons. Empty for none.
  void ShowText(std::string_view text);

 private:
  Link<Object> messageBox{this, "messageBox"};
};

}  // namespace velumen::Ikusei
