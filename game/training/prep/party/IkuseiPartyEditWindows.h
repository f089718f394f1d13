#pragma once

#include "game/training/prep/party/IkuseiPartyEditView.h"

namespace velumen {

class InputField;
class ItemSelectIcon;
class ItemSelectSet;

/// The last step before a run: the party, the items, and the button that sets out.
class IkuseiPartyEditWindowOnIkuseiScreen : public IkuseiPartyEditView {
 public:
  /// `closeCallback` has to destroy it. `checkTutorialPhase` comes after each window that fills places.
  void Init(Callback<> closeCallback, Callback<> checkTutorialPhase);

  // ---- For the tutorials ----
  using Controls = std::vector<Ref<Object>>;
  Controls PartnerPlaces() const;
  Controls FillingButtons() const;
  Ref<Object> FriendPlace() const;
  Ref<Object> ItemSlots() const;
  Ref<Object> GetTrainingStartButton() const;
  Link<Object> paramsParent{this, "paramsParent"}, paramCaptions{this, "paramCaptions"};
  /// Lit paper to lift behind what the guide explains; switched off otherwise.
  Link<Object> highlightPartnerBack{this, "highlightPartnerBack"};
  Link<Object> highlightItemBack{this, "highlightItemBack"};
  Link<Object> highlightParamBack{this, "highlightParamBack"};

  void OnFrame() override;

 private:
  void RedrawPartyCallback() override;
  void OnBack() override;
  void OnChoiceOpens() override;
  void OnChoiceClosed() override { checkTutorialPhase(); }
  void OpenEventItemSelectWin();
  void OnClickIkuseiStartButton();
  void CheckIkuseiStartWin();
  void ShowNotEnoughTp();
  void StartIkusei();

  Link<Label> partyNameText{this, "partyNameText"};
  Link<Label> tpText{this, "tpText"};
  Link<QxButton> startButton{this, "startButton"};
  Link<ItemSelectSet> itemSelectSet{this, "itemSelectSet"};
  Link<ItemSelectIcon> eventItemIcon{this, "eventItemIcon"};
  Operation start{this, "Start", &IkuseiPartyEditWindowOnIkuseiScreen::OnClickIkuseiStartButton};
  Callback<> closeCallback, checkTutorialPhase;
  int shown_tp = -1;
};

/// The editor of the party screen, where parties are also named and emptied.
class IkuseiPartyEditWindowOnPartyScreen : public IkuseiPartyEditView {
 public:
  /// Opens it. `closeCallback` comes as it begins to close; it destroys itself.
  void Init(Callback<> closeCallback);

 private:
  void RedrawPartyCallback() override;
  void OnBack() override { Dismiss(); }
  void OpenClearPartyWindow();

  Link<InputField> partyNameText{this, "partyNameText"};
  Link<QxButton> clearButton{this, "clearButton"};
  Operation clear{this, "Clear", &IkuseiPartyEditWindowOnPartyScreen::OpenClearPartyWindow};
};

/// While one of the two individual tutorials of training is due, the player is kept on its road.
bool IsTrainingTutorialDue();

}  // namespace velumen
