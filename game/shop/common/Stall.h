#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/home/HomeGameWindow.h"

namespace velumen {

class Label;
class QxButton;

/// A full screen of the item shops. Its template is `<StallFrame with="QxWindow …">`.
class Stall : public HomeGameWindow {
 protected:
  /// The list's content, emptied.
  Ref<Object> ClearedList();
  /// Says so if the list is empty.
  void ShowNotItemText();

 private:
  Link<Object> list{this, "list"}, noItemText{this, "noItemText"};
};

/// What the player holds of a shop's currencies, on a plate on the edge of its sheet.
class Purse : public Component {
 public:
  /// No currencies: the caption alone.
  void Show(const std::string& text, const std::vector<ItemID>& currencies);

 private:
  Link<Label> caption{this, "purseCaption"};
  TemplateLink coin{this, "coin"};
  std::vector<Ref<Object>> coins;
};

/// A shop's picture in a list of shops. One that has nothing to sell is dimmed and stamped.
class StallBanner : public Component {
 public:
  /// `sheet`: where the picture lies.
  void Init(const std::string& sheet, const std::string& picture, bool is_sold_out, Callback<> tapped);
  /// On a small plate; `outline` if its letters are to have one.
  void ShowNote(const std::string& text, std::optional<Color> outline = {});
  /// Dimmed, but it still hears taps.
  void Lock();

 private:
  Link<QxButton> button{this, "bannerButton"};
  Link<Label> note{this, "note"};
  Link<Object> curtain{this, "curtain"}, stamp{this, "stamp"};
};

}  // namespace velumen
