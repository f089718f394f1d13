#pragma once

#include <map>

#include "engine/objects/Event.h"
#include "game/training/places/prophecy/ProphecyDataManager.h"
#include "game/training/turn/TurnPanel.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

class PolygonRenderer;

/// One form in the book. One that the player has never woken is veiled.
class ProphecyCharacterButton : public Component {
 public:
  Link<QxButton> button{this, "button"};

  void Show(MissionCharaId id);
  /// 0 for one that is not the cheat target.
  void SetCheat(int percent, bool fadesIn);
  void ChangeSelected(bool isSelected);

 private:
  Link<Object> selectedFrame{this, "selectedFrame"};
  Link<Image> charaImage{this, "charaImage"};
  Link<Label> nameText{this, "nameText"};
  Link<CanvasGroup> cheatMark{this, "cheatMark"};
};

/// The forms, six to a page. A second tap opens one.
class ProphecyLeftPage : public TurnPanel {
 public:
  Event<MissionCharaId> OnMoveRightPage;

  void Build() override;
  /// At its first page.
  void Fill(const ProphecyDataManager& run);
  void FadeInCheat(MissionCharaId id, int percent);

 private:
  int MaxPage() const { return (std::ssize(idList) - 1) / std::ssize(entries) + 1; }
  /// `none` where the page has no entry.
  MissionCharaId IdAt(int entry) const;
  void ShowPage();
  void TurnPage(int by);
  void OnClickEntry(int entry);

  Links<ProphecyCharacterButton> entries{this, "form"};
  Link<CanvasGroup> entryGroup{this, "entries"};
  Link<Label> pageNum{this, "pageNum"};
  Operation turn_page{this, "TurnPage", &ProphecyLeftPage::TurnPage};
  std::vector<MissionCharaId> idList;
  Tween turning;
  MissionCharaId cheatId{};
  int cheatPercent = 0, currentPage = 0, selected = -1;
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
  Link<ProphecyLeftPage> leftPage{this, "leftPage"};
  Link<ProphecyRightPage> rightPage{this, "rightPage"};

  void Build() override;
  /// In the place of the panel's buttons. Empty for none.
  void ShowText(std::string_view text);

 private:
  Link<Object> messageBox{this, "messageBox"};
};

}  // namespace velumen::Ikusei
