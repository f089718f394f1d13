#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/climb/Climb.h"

namespace velumen {

class Animator;
class Image;
class Label;
class QxMiniKyara;
class RovoraBeastSkillButton;

/// What a cut-in says. Its title and its picture follow from the kind.
struct CutinData {
  RoomType roomType{};
  std::string line1, line2;
  RovoraBeastBlessingType blessingType{};

  static CutinData Heal(int percent);
  /// Without a name nobody was down.
  static CutinData Revival(const std::string& name);
  static CutinData Contact(const Climb::Contact& contact);
  static CutinData Skill(RoomType kind, DungeonId dungeon);
  /// A first blessing has no level before.
  static CutinData Blessing(RovoraBeastBlessingType type, std::optional<int> level_before, int level,
                            BeastId beast);
  static CutinData BeastChest(BeastId beast);
  static CutinData BeastHeal(BeastId beast, const std::string& target);
  static CutinData Trap(const std::string& victim, int damage);
};

/// The banner over the map that tells what a room has done. A tap takes it away early.
class RoomCutin : public Component {
 public:
  Task PlayCutin(CutinData data);
  /// The beast has helped, and shows itself.
  Task CutinBeast(CutinData data, BeastId beast);
  /// A Disaster rises behind it; `hurt` comes when it strikes.
  Task PlayTrap(CutinData data, int model_no, Callback<> hurt);

 private:
  void Show(const CutinData& data);
  Task WaitForTap(float seconds);
  void Tap() { is_tapped = true; }

  Link<Object> cutinController{this, "banner"}, cutinTitleObj{this, "titlePlate"}, textArea{this, "textArea"},
      window{this, "window"};
  Link<Object> arrowAnimator{this, "arrows"}, recoveryEffect{this, "recovery"}, trapEffect{this, "moths"};
  Link<Object> beastTreasurchest{this, "beastChest"}, beastParent{this, "beastParent"},
      disasterParent{this, "disasterParent"};
  Link<Image> cutinBaseImage{this, "paper"}, cutinIconImage{this, "sign"},
      cutin_beast_skill_icon{this, "blessingIcon"};
  Link<Label> cutinTitleText{this, "title"}, cutinText_1{this, "line1"}, cutinText_2{this, "line2"};
  Operation tap{this, "Tap", &RoomCutin::Tap};

  Ref<QxMiniKyara> beastMiniKyara;
  bool is_tapped = false;
};

/// The beast offers another blessing than the one that is held, and the player keeps one of the two.
class BlessingChoice : public Component {
 public:
  struct Card {
    RovoraBeastBlessingType type;
    int level;
  };
  Task Ask(Card held, Card offered, std::string beast_name);
  bool TookTheNewOne() const { return chosen == 1; }

 private:
  void Choose(int card);
  void Confirm() { is_confirmed = true; }

  Link<Animator> cutinAnimator{this, "choice"};
  Links<RovoraBeastSkillButton> beastSkillButtons{this, "card"};
  Links<Object> selecting{this, "selecting"}, notSelecting{this, "notSelecting"};
  Link<Label> text_a{this, "text_a"}, text_b{this, "text_b"};
  Link<Object> okButton{this, "blessingOk"}, tapButton{this, "tapButton"};
  Operation choose{this, "Choose", &BlessingChoice::Choose},
      confirm{this, "Confirm", &BlessingChoice::Confirm};

  int chosen = -1;
  bool is_confirmed = false;
};

}  // namespace velumen
