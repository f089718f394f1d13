#pragma once

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

/// What an ingredient is and how it tastes, with the way to where it is found.
class StuffDescriptionWindow : public QxWindow {
 public:
  /// `closing` comes as it begins to close.
  void Init(ItemID item, int count, Callback<> closing = {});

 private:
  void OnObtainButton();
  void OnCloseButton();
  void OpenTutorial();

  Link<Image> frameImage{this, "frameImage"}, itemImage{this, "itemImage"};
  Link<Label> itemNameText{this, "itemNameText"}, itemCountText{this, "itemCountText"},
      descriptionText{this, "descriptionText"};
  Link<Object> description{this, "description"}, closeButton{this, "closeButton"}, grayOut{this, "grayOut"};
  Operation obtain{this, "OnObtainButton", &StuffDescriptionWindow::OnObtainButton};
  Operation close_button{this, "OnCloseButton", &StuffDescriptionWindow::OnCloseButton};

  ItemID saveItemId{};
};

}  // namespace velumen
