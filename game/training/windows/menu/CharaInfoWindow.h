/*
 * Declares the window for the trained character; it is a QxWindow itself, so its owner can treat
 * it like the plain ones.
 */
#pragma once

#include "game/training/model/ParamValue.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Label;
}

namespace velumen::Ikusei {

class CharacteristicShelf;
class ParamDiagram;

/// The parameters and traits of the one who is trained.
class CharaInfoWindow : public QxWindow {
 public:
  void Initialize(const std::string& cardName, Callback<> onClose);
  void Show(const ParamValue& param);
  // Hands out the shelf itself, so traits can be changed without opening the window.
  CharacteristicShelf& Characteristics() const;

 private:
  void OnClickClose();

  Link<Label> cardNameText{this, "cardNameText"};
  Link<ParamDiagram> diagram{this, "diagram"};
  Link<CharacteristicShelf> shelf{this, "shelf"};
  // Goes through OnClickClose, because the inherited Close alone does not call onClose.
  Operation close_info{this, "CloseInfo", &CharaInfoWindow::OnClickClose};
  Callback<> onClose;
};

}  // namespace velumen::Ikusei
