#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "engine/values/DateTime.h"
#include "game/rovora/tables/RovoraContactTables.h"

namespace velumen {

class Image;
class Label;

/// A tag on the wire below the beast. The first tap chooses it, and it rises and bobs; the second does it.
class CommandButtonBase : public Component {
 public:
  void SetCommand(const RovoraBeastInteractionCommandInfo& info);
  /// Chooses it or lets it go. One that is not available stays as it is.
  void SetActiveDoCommandButton(bool isActive);
  bool IsChosen() const { return look == Look::Chosen; }

  RovoraBeastInteractionCommandInfo command;
  Event<> OnSelectCommand, OnDoCommand;

 protected:
  enum class Look { Normal, Chosen, NonAvailable };

  void SetLook(Look to);
  /// Available, and still chosen if it was; or not.
  void SetAvailable(bool available);

  Link<Label> note{this, "note"};  ///< the line below its name

 private:
  void Select();
  void Do();

  Link<Image> tag{this, "tag"}, thing{this, "thing"};
  Link<Label> _commandText{this, "commandName"};
  Link<Object> _selectCommandButton{this, "selectButton"}, _doCommandButton{this, "doButton"};
  Link<Object> _tapToGoImage{this, "tapToGo"}, glow{this, "glow"};
  Operation select{this, "Select", &CommandButtonBase::Select};
  Operation do_it{this, "Do", &CommandButtonBase::Do};
  Look look = Look::Normal;
  Tween _buttonPressedSequence, _highlightSequence;
};

/// Costs contact points, and opens at a level of trust.
class ContactCommandButton : public CommandButtonBase {
 public:
  void Show(int contact_points, int sympathy_level);
};

/// Costs food, and is shut while the beast is full.
class FeedingCommandButton : public CommandButtonBase {
 public:
  void SetFoodItemInfo(ItemID food);
  void UpdateSatietyDegreeGauge(int satietyDegree);
  void SetRecoveryTimeCountdown(TimeSpan left);

 private:
  void DisplayLabel();

  Link<Image> _costIconImage{this, "foodIcon"}, _satietyDegreeGaugeImage{this, "fill"};
  Link<Label> _remainFeedingCountText{this, "feedingsLeft"};
  Link<Object> _satietyDegreeGaugeParent{this, "appetite"}, ResetSatietyDegreeButton{this, "resetButton"};
  ItemID FoodItemId{-1};
  bool is_full = false;
  TimeSpan time_left;
};

}  // namespace velumen
