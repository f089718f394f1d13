#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/training/places/hunt/HuntDataManager.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
}  // namespace velumen

namespace velumen::Ikusei {

/// One kind of trinket: a question mark until one is held.
class HuntItem : public Component {
 public:
  Link<Image> itemImage{this, "itemImage"};

  void SetNum(int count);

 private:
  Link<Object> question{this, "question"};
  Link<Object> num{this, "num"};
};

/// The stage of the hunt's panel: the nine trinkets, what each metal does, and the finds of this part.
class HuntTerminal : public Component {
 public:
  void Initialize(const HuntDataManager& run);
  void Show();
  /// The trinket appears and flies into its cell.
  Task GetHuntItem(HuntItemType type, int held, int finds, std::string message);

 private:
  void SetHuntNumCurrentPart(int finds);
  void ShowDesc(HuntItemType type);

  Links<HuntItem> items{this, "huntItem"};
  Links<Object> bonusBase{this, "bonusBase"};
  Link<Object> closedImage{this, "closedImage"};
  Link<Object> gaugeParent{this, "gaugeParent"};
  Link<Label> caption{this, "caption"};
  Link<Object> lights{this, "lights"};
  TemplateLink light{this, "light"};
  Link<Object> messageBox{this, "messageBox"};
  Link<Label> messageText{this, "messageText"};
  Link<CanvasGroup> descCanvas{this, "descCanvas"};
  Link<Label> descText{this, "descText"};
  Link<Image> itemMoveImage{this, "itemMoveImage"};
  const HuntDataManager* run = nullptr;
  Vec2 originalItemMoveImagePos;
};

}  // namespace velumen::Ikusei
