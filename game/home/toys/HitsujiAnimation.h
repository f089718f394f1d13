#pragma once

#include "engine/templates/Link.h"

namespace velumen {

/// A sheep (hitsuji) or its companion. It stands beside an `Animator`, whose states `animations` names.
class HitsujiAnimation : public Component {
 public:
  void ReadTemplate(Attributes& attributes) override;

  void PlayAnimByIndex(int index);
  int GetAnimNum() const { return static_cast<int>(animations.size()); }
  bool IsPlaying() const;

 private:
  std::vector<std::string> animations;
  bool has_played = false;
};

/// Lets two of them play one clip after another, at random, and shows now one, now the other, now both.
class HitsujiAnimationController : public Component {
 public:
  void OnStep() override;

 private:
  void RandomAppear(bool isSingleOnlyPattern);

  Links<HitsujiAnimation> figures{this, "figure"};
  Link<Object> hitsujiImage{this, "hitsujiImage"};
  Link<Object> companionImage{this, "companionImage"};
};

}  // namespace velumen
