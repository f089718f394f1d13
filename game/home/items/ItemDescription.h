#pragma once

#include "game/data/Ids.h"
#include "game/ui/notices/NoticeWindow.h"

namespace velumen {

class ItemFacts;
class Label;
class QxButton;

/// An item that the player holds, with a button that uses it or leads to where it is used.
class ItemDescription : public NoticeWindow {
 public:
  /// In the tower (Rovora) it has no such button.
  enum class windowType { rovora, other };
  /// `callback` comes when it has closed.
  void Init(ItemID itemId, Callback<> callback, windowType type = windowType::other);

 private:
  void SceneSelectButton();

  Link<ItemFacts> facts{this, "facts"};
  Link<Label> limitObjText{this, "limitObjText"};
  Link<QxButton> useButton{this, "useButton"};
  Link<Label> useButtonText{this, "useButton/label"};
  Link<Object> useButtonMask{this, "useButtonMask"};
  Operation select{this, "SceneSelectButton", &ItemDescription::SceneSelectButton};

  ItemID _itemId{};
};

}  // namespace velumen
