#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"

namespace velumen {

class CanvasGroup;
class ChoiceList;
class Label;
class SimpleCardListView;
enum class HomeCardStatus : int;
struct Choice;

/// The tab of the display settings that chooses who stands at home, and whether as a model, as a card's
/// picture or as a special illustration.
class CharacterTab : public Component {
 public:
  /// The icons of the special illustrations must be loaded.
  void Init();

 private:
  void SetUpCardList();
  void SetSpecialIllustData();
  void ClickCharacterRadiobutton(HomeCardStatus mode);
  void ShowMode();
  void SpecialIllustClick(const Choice& choice);

  Links<Object> characterRadioButtons{this, "radioMark"};
  Link<CanvasGroup> spRadioButton{this, "spRadioButton"};
  Link<Object> characterLive2dCardParent{this, "live2d_card"};
  Link<Object> characterSpecialParent{this, "special"};
  Link<SimpleCardListView> cardListView{this, "cardListView"};
  Link<ChoiceList> specialIllustListView{this, "specialIllustListView"};
  Link<Label> specialIllistNameText{this, "specialIllistNameText"};
  Link<Object> popupParent{this, "popupParent"};
  Operation click_radio{this, "ClickCharacterRadiobutton", &CharacterTab::ClickCharacterRadiobutton};
};

}  // namespace velumen
