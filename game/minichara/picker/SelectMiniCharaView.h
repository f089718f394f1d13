#pragma once

#include "game/minichara/data/MissionParty.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Dropdown;
class Image;
class Label;
class MiniBonusMark;
class MiniParamsView;
class MiniStand;
class PartyMiniCharaBaseWindow;

/// One slot of the picker: its member in person, large while it is the one being filled.
class MiniCharaBanner : public Component {
 public:
  void RefreshUi(int rowId, bool tokkou_counts);
  void SetChosen(bool chosen);

 private:
  Link<Object> anchor{this, "anchor"};
  Link<MiniStand> model{this, "model"};
  Link<Object> empty{this, "empty"};
  Link<Image> countryIcon{this, "country"};
  Link<MiniBonusMark> tokkouView{this, "tokkou"};
  Link<Object> kirakiraObj{this, "sparkle"};
};

/// Chooses who stands in the slots of one position of the party that is edited. It changes the working copy
/// and sends nothing.
class SelectMiniCharaView : public QxWindow {
 public:
  /// Opens it at that slot of the position. Both callbacks come when it closes, `_tutorial` only during the
  /// first mission's tutorial.
  void Init(int selectPos, MissionCharaPosition missionPos, Callback<> callback, Callback<> _tutorial = {});
  void Back();

  /// It shows the parameters of the whole position, not those of the chosen slot.
  bool shows_sums = false;

 private:
  void InitDisplayChoice();
  void MiniCharaClick(int index);
  void NormalClick(int rowId);
  void PutIntoSlot(int rowId);
  void LongClick(int rowId);
  void ShowSlots(const MiniParams* before = nullptr);
  MiniParams ShownParams() const;
  void StartTutorial();
  void ContinueTutorial();

  Link<PartyMiniCharaBaseWindow> list{this, "list"};
  Link<Dropdown> displayChangeDropDown{this, "displayChoice"};
  Links<MiniCharaBanner> miniCharaBanners{this, "place"};
  Link<MiniParamsView> params{this, "params"};
  Link<Label> positionAllParamVal{this, "positionTotal"};
  Link<Image> positionBaggieImage{this, "positionIcon"};
  Link<Image> positionBackImage{this, "ground"};
  Link<Object> closeButton{this, "backButton"};
  Operation back{this, "Back", &SelectMiniCharaView::Back};

  Callback<> closeCallback, tutorial;
  /// The tutorial has come to its second part, in which a tap chooses.
  bool isSkipToNextPass = false;
};

}  // namespace velumen
