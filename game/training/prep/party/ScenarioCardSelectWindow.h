#pragma once

#include "engine/templates/Link.h"
#include "game/cards/data/IkuseiCardInfo.h"

namespace velumen {

class IkuseiCardListView;
class Image;
class Label;
class Live2DControllerQx;

/// Chooses the card that a run trains. A tapped card steps onto the little stage; OK makes it the scenario
/// card and tells the server. Set the list's view first: `IkuData().OpenScenarioSelectWindow()`.
class ScenarioCardSelectWindow : public Component {
 public:
  /// Either callback has to destroy it.
  void Init(Callback<> okCallback, Callback<> backCallback);
  void Open(Callback<> callback = {});

  // ---- For the first tutorial ----
  Ref<Object> GetScrollArea() const { return scrollArea; }
  Ref<Object> GetOkButton() const { return okButton; }

 private:
  void Preview(int rowId);
  void ClickCard(IkuseiCardInfo row);
  void LongClickCard(IkuseiCardInfo row);
  void OnClickOk();
  void Confirm();

  Link<IkuseiCardListView> cardAllView{this, "cardAllView"};
  Link<Object> scrollArea{this, "cards"};
  Links<Label> parameterTexts{this, "parameterText"};
  Link<Label> cardTextName{this, "cardTextName"};
  Link<Image> cardRarity{this, "cardRarity"};
  Link<Label> characterTextName{this, "characterTextName"};
  Link<Image> backdrop{this, "country"};
  PictureList backdrops{this, "countries"};
  Link<Object> live2dParent{this, "live2dParent"};
  Link<Object> okButton{this, "okButton"};
  Operation ok{this, "OK", &ScenarioCardSelectWindow::OnClickOk};
  Callback<> okCallback;
  Ref<Live2DControllerQx> live2d;
};

}  // namespace velumen
