#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/rovora/climb/Climb.h"

namespace velumen {

class Animator;
class CanvasGroup;
class DungeonPartyChara;
class Image;
class Label;

/// The beast beside the party, with the blessing that it has given.
class MiniBeastController : public Component {
 public:
  void ShowBeast(BeastId beast);
  void SetBeastBlessingType(RovoraBeastBlessingType type, int level);
  void UpSympathy(int value);

 private:
  Link<Object> figure{this, "figure"};
  Link<Image> beastIcon{this, "beastIcon"}, beastBlessingIcon{this, "beastBlessingIcon"};
  Link<Label> nameText{this, "nameText"}, blessingText{this, "blessingText"},
      sympathyUpText{this, "sympathyUpText"};
};

/// The foot of the climb's screen: the three members, the beast and the four skills. Each `Show…` catches up
/// with what has happened in the climb.
class DungeonPartyCharaController : public Component {
 public:
  /// Its windows open below `windows`.
  void Init(const Climb& shown, const Ref<Object>& windows);
  void SetEnableFooterButtons(bool enable);
  const Ref<DungeonPartyChara>& Member(int index) const { return dungeonCharaList.at(index); }

  void ShowHps();
  void ShowPartyHeal();
  void ShowFullResurrection();
  void ShowSkillUpgrade(RovoraSkillType type, bool is_first);
  void ShowBlessing();
  void SympathyExpUp(int exp) { miniBeastController->UpSympathy(exp); }

  void PlayHealVoice() const;
  /// The weakest complains, if anybody is nearly down. Gives whether that is so.
  bool CheckPlayVoiceRowHpChara() const;

 private:
  void ShowBonusMarks();
  void ShowSkills();
  void OpenSkillWindow();
  void CreateBeastDetailWindow();

  Links<DungeonPartyChara> dungeonCharaList{this, "member"};
  Link<MiniBeastController> miniBeastController{this, "beast"};
  Links<Animator> skillCutinAnimators{this, "skill"};
  Links<Image> skillIconImages{this, "skillIcon"};
  Links<Label> skillCutinVlueTexts{this, "skillValue"};
  Operation open_skill_window{this, "OpenSkillWindow", &DungeonPartyCharaController::OpenSkillWindow};
  Operation open_beast_window{this, "OpenBeastWindow", &DungeonPartyCharaController::CreateBeastDetailWindow};

  const Climb* climb = nullptr;
  Ref<Object> windowParent;
};

}  // namespace velumen
