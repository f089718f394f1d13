#pragma once

#include "game/battle/rig/Cameraman.h"
#include "game/data/CharaId.h"

namespace velumen {

class Image;
class MiniCloseUp;
class MissionLeaderSkillNameText;
struct MissionCharacterInfo;

/// The leader slides in before its country's fan, and casts.
class MissionLeaderSkillCameraman : public Cameraman {
 public:
  void Initialize(const MissionCharacterInfo& leader);
  void PlayAnimation();

 private:
  Link<Image> background{this, "background"};
  Link<MiniCloseUp> miniChara{this, "miniChara"};
  Link<Object> mainParent{this, "mainParent"}, mahoujinParent{this, "mahoujinParent"}, floor{this, "floor"};
  PictureList backgrounds{this, "backgrounds"};  // by country
  Ref<Object> mainParticle, mahoujinParticle;
  CharaId charaId{};
  bool hasOwnMotion = false;
};

/// The leader's skill: a slanted window opens over the whole screen, and a white flash ends it.
class MissionLeaderSkillCutInView : public Component {
 public:
  /// True once it hides all that is behind it, false when it has gone.
  Event<bool> OnCovers;

  void Initialize(const MissionCharacterInfo& leader);
  void PlayAnimation();
  void SkipToResult() { Node().SetActive(false); }

 private:
  void SetOpen(float part);
  /// `top` and `bottom` are parts of the screen's width.
  void PlaceEdge(Object& clip, Object& line, float top, float bottom);
  void ShowEdges(bool on);
  void Close();

  Link<Object> window{this, "window"}, leftClip{this, "leftClip"}, rightClip{this, "rightClip"};
  Link<Object> leftEdge{this, "leftEdge"}, rightEdge{this, "rightEdge"};
  Link<MissionLeaderSkillCameraman> leaderSkillCameraman{this, "leaderSkillCameraman"};
  Link<MissionLeaderSkillNameText> leaderSkillNameText{this, "leaderSkillNameText"};
  Link<Image> leaderSkillFadeImage{this, "leaderSkillFadeImage"};
};

}  // namespace velumen
