#pragma once

#include "game/training/engine/IkuseiPresenter.h"
#include "game/training/places/kit/PlaceWidgets.h"

namespace velumen::Ikusei {

class ResultBonus;

/// What the presenters of all places with a command do alike. Derive from `PlacePresenter`, below.
class PlacePresenterBase : public IkuseiPresenter {
 protected:
  // ---- In `InitializeSpecialCommandViews`; each takes the name of a template ----

  /// Its root is a `PlaceButton`. `onClick` comes with the command's sound, and only while the player may
  /// choose.
  Ref<PlaceButton> AddButton(std::string_view name, Callback<> onClick);
  /// Its root is a `PlacePanel`.
  Ref<PlacePanel> AddPanel(std::string_view name);
  /// Its root is a `PlaceCutIn`. Anything else: `Instantiate(name, &view->basicInfo->Node())`, or below
  /// another view.
  Ref<PlaceCutIn> AddCutIn(std::string_view name);

  /// Where a window goes that is to cover the whole turn.
  Ref<Object> WindowLayer() const { return view->Node().Child("canvas"); }

  // ---- The panel ----

  /// In the place of the action buttons. Fill it first.
  void OpenTerminal(const Ref<PlacePanel>& panel);
  /// Back to the action buttons; its back button does this.
  virtual void CloseTerminal();
  /// Only takes it away: for a panel that shows the result of its own command.
  void HideTerminal();

  // ---- The command ----

  /// What becomes of an open panel: it closes, or stays deaf until the choice goes on. One that `Waits` also
  /// outlasts the turn's action: the place hides it at one of its notices.
  enum class Panel { Closes, Stays, Waits };
  /// Runs the rule and shows what it gives: `Command([&] { return specialData().Talk(partner); })`. Whether
  /// that ends the turn's action is the rule's to say. A second tap finds the choice over, and does nothing.
  void Command(const std::function<Display()>& rule, Panel panel = Panel::Closes, float pause = 0);

  /// Each time the action buttons come up: to show the place's state, and to disable what it does not allow.
  virtual void RefreshPlace() {}
  void OnChangeBottomArea(BottomAreaType type) override;
  /// A panel that stayed opens anew, as by the place's button.
  void OpenActionSelect() override;

  /// The plates of the final result; in `ShowScenarioResult`, before that of the base.
  ResultBonus& Bonus();

 private:
  Ref<PlaceButton> placeButton;
  Callback<> openPlace;
  Ref<PlacePanel> openPanel;
  Ref<ResultBonus> resultBonus;
};

/// The presenter of the place whose rules are `Place`. TalkPresenter.cpp is the model.
template <std::derived_from<IkuseiDataManager> Place>
class PlacePresenter : public PlacePresenterBase {
 protected:
  Place& specialData() const { return dynamic_cast<Place&>(*data); }
};

}  // namespace velumen::Ikusei
