#pragma once

#include "game/training/engine/IkuseiPresenter.h"

namespace velumen::Ikusei {

/// The common screen, and a bubble over the commands that advises a lesson or a rest.
class MagicalHouseGardenPresenter : public IkuseiPresenter {
 protected:
  void InitializeSpecialCommandViews() override;
  void OnChangeBottomArea(BottomAreaType type) override;
  virtual bool OffersLesson() { return true; }

 private:
  Ref<Object> hintBubble;
};

}  // namespace velumen::Ikusei
