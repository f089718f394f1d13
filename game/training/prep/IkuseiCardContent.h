#pragma once

#include <optional>
#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/Ids.h"
#include "game/data/filters/SortKinds.h"
#include "game/ui/lists/LoopContentBase.h"

namespace velumen {

class Image;
class Label;
class QxButton;
enum class CardAttribute : int;

/// A row of the card lists of training (ikusei), which home borrows.
struct IkuseiCardInfo {
  static constexpr int kRemoveRow = -1;  ///< the cell that takes a card out of its place

  int rowId = kRemoveRow;
  CardId cardId = CardId::none;
};

/// A partner card in a list, with its marks. A click calls the first action, a long click the second.
class IkuseiCardContent : public LoopContentBase<IkuseiCardInfo> {
 public:
  /// What takes turns in the upper right corner.
  struct CornerIcons {
    std::vector<bool> right;  ///< one for each of the template's `rightIcons`
    bool event = false;
    bool event_mask = false;  ///< greys the event's icon
    std::optional<int> limit_break_count;
    bool preparation = false;
  };

  void Init(const Funcs& func) override;

  /// The card of its row, without any mark.
  void ShowCardIcon();
  void SetCardStateIcon(bool isTraining, bool isParty, bool isMask);
  void SetLv(int lv);
  void SetCardParamBonus(SortBonus bonus, int value);
  void SetAttribute(CardAttribute attribute);
  void SetCannotUseMask(bool isActive) { cannot_use->SetActive(isActive); }
  void SetSingleSelectFrame(bool isSelect) { single_frame->SetActive(isSelect); }
  void SetMultiSelectFrame(bool isSelect, int no);
  void SetMiniIconAnimation(const CornerIcons& icons);
  /// It takes the place of a corner icon that stands alone.
  void SetSeletFrame(bool isSelect);

  bool isUnTouchable = false;

 private:
  void ShowInBand(const std::string& text);

  Link<QxButton> button{this, "cardButton"};
  Link<Image> icon{this, "icon"};
  Link<Image> attribute_icon{this, "attribute"};
  Link<Label> value{this, "value"};
  Link<Object> mask{this, "mask"};
  Link<Object> state{this, "state"};
  Link<Label> state_text{this, "stateText"};
  Link<Object> cannot_use{this, "cannotUse"};
  Link<Object> single_frame{this, "singleFrame"};
  Link<Object> multi_frame{this, "multiFrame"};
  Link<Label> multi_number{this, "multiNumber"};
  Link<Object> select_frame{this, "selectFrame"};
  Link<Image> corner{this, "corner"};
  Link<Label> corner_number{this, "cornerNumber"};
  PictureList attributeIcons{this, "attributeIcons"};
  PictureList rightIcons{this, "rightIcons"};

  Tween taking_turns;
};

}  // namespace velumen
