#pragma once

#include "game/training/places/houboku/HoubokuDataManager.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

class CharacteristicShelf;
class ParamBonusDiagram;

/// What the flock yields at the end of a part, in three windows: traits to take for the white sheep, points
/// to share out for the black ones, and the question whether that is all.
class HoubokuResultWin : public Component {
 public:
  enum class Page { Closed, White, Black, Confirmation };

  /// Before whatever a button does.
  Event<> OnAnyButton;
  Event<> OnHint;

  void Build() override;
  /// With all offers ticked. It shares out the points of this run.
  void ShowWhiteWin(HoubokuDataManager& flock);
  /// As the main button of the open window does.
  void GoOn();
  Page OpenPage() const { return page; }
  std::vector<CharacteristicId> GetSelectedCharacteristicList() const;

 private:
  void TurnTo(Page next);
  void ShowPoints();
  void ShowOtomo(Label& otomo, SheepType type) const;
  void OnClickGoOn();
  void OnClickCancel();
  void OnClickHint();
  void OnClickOffer(int idx);
  void OnClickParam(ParamType type);
  void OnClickCalc(CalcAction action);

  Link<QxWindow> whiteSheepWindow{this, "whiteSheepWindow"};
  Link<Label> whiteHyouka{this, "whiteHyouka"};
  Link<Label> whiteOtomoText{this, "whiteOtomoText"};
  Link<Object> cautionText{this, "cautionText"}, noOffers{this, "noOffers"};
  Links<QxButton> offerButtons{this, "offer"};
  Link<CharacteristicShelf> shelf{this, "shelf"};

  Link<QxWindow> blackSheepWindow{this, "blackSheepWindow"};
  Link<Label> blackOtomoText{this, "blackOtomoText"};
  Link<Label> blackHuriwakeText{this, "blackHuriwakeText"};
  Link<Object> hukidashi{this, "hukidashi"};
  Link<ParamBonusDiagram> paramBonusDiagram{this, "paramBonusDiagram"};
  Links<QxButton> paramButtons{this, "paramButton"};
  Link<Label> selectParamName{this, "selectParamName"};
  Link<Label> bonusPlusResultPoint{this, "bonusPlusResultPoint"};
  Link<Label> nextRank{this, "nextRank"};
  Link<Object> buttonObj{this, "buttonObj"};
  Link<QxButton> plusButton{this, "plusButton"};
  Link<QxButton> plusTenButton{this, "plusTenButton"};
  Link<QxButton> minusButton{this, "minusButton"};
  Link<QxButton> resetButton{this, "resetButton"};

  Link<QxWindow> bonusDecideWindow{this, "bonusDecideWindow"};
  Link<Label> bonusDecideWindowText{this, "bonusDecideWindowText"};

  Operation go_on{this, "GoOn", &HoubokuResultWin::OnClickGoOn};
  Operation cancel{this, "Cancel", &HoubokuResultWin::OnClickCancel};
  Operation hint{this, "Hint", &HoubokuResultWin::OnClickHint};
  Operation calc{this, "Calc", &HoubokuResultWin::OnClickCalc};

  Ref<HoubokuDataManager> run;
  Page page = Page::Closed;
  std::vector<CharacteristicId> offers;
};

}  // namespace velumen::Ikusei
