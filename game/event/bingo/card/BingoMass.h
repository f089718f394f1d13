#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "game/event/bingo/rules/EventBingoInfo.h"

namespace velumen {

class Image;
class Label;
class PresentItem;

/// One panel (masu) of the card.
class BingoMass : public Component {
 public:
  /// `is_near`: it is all that some line lacks.
  void Init(const EventBingoInfo::BingoCardData& cardInfo, float massSize, bool is_near);
  int bingoNum() const { return number; }

  /// A closed one was tapped.
  Event<> OnChosen;
  void SetHighlight(bool on);
  /// The cover of a finished card.
  void ClearPanel();

  /// It turns over, and is open.
  void GetPanel();
  /// Its line is full.
  void BingoPanelRotate();

 private:
  void ShowOpenFace();
  void OnSelect();

  Link<Object> massRect{this, "massRect"}, effectParent{this, "effectParent"};
  Link<Image> bingoImage{this, "bingoImage"};
  Link<Label> bingoDefText{this, "bingoDefText"}, bingoGetText{this, "bingoGetText"};
  Link<Object> freeMark{this, "freeMark"}, selectedImage{this, "selectedImage"},
      whiteImage{this, "whiteImage"};
  TemplateLink panelGetEffect{this, "panelGetEffect"}, rollEffect{this, "rollEffect"};
  Operation on_select{this, "OnSelect", &BingoMass::OnSelect};
  int number = EventBingoInfo::kFreePanel;
  bool isWin = false;
};

/// A line's reward, and its seal once it is paid.
class BingoLineRewardItem : public Component {
 public:
  void Init(RewardGroupId reward, float size, bool is_paid);
  void StampGetAnim(bool isSkip);

 private:
  Link<PresentItem> presentItem{this, "presentItem"};
  Link<Object> getStamp{this, "getStamp"}, effectGetItem{this, "effectGetItem"};
};

/// A card of that size, very small.
class BingoSizeMark : public Component {
 public:
  void Show(int card_size);

 private:
  TemplateLink square{this, "square"};
};

}  // namespace velumen
