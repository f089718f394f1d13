#pragma once

#include "game/training/places/instruct/InstructDataManager.h"
#include "game/training/places/kit/FormPages.h"

// The two pages of the book: that of the forms until a target is chosen, then its own.

namespace velumen::Ikusei {

/// How near one parameter is to the target's range.
class InstructGauge : public Component {
 public:
  void SetGauge(int hyouka);

 private:
  Link<Image> fill{this, "fill"};
};

/// A form with its rarity.
class InstructForm : public FormCell {
 public:
  void Show(MissionCharaId id) override;

 private:
  Link<Image> stars{this, "stars"};
};

/// A trait of the target's terms. One that the run has never had shows only its rank.
class InstructCharacteristicButton : public Component {
 public:
  void Show(const InstructDataManager& run, CharacteristicId id);

 private:
  Link<Image> characteristicImage{this, "characteristicImage"};
  Link<Label> rankText{this, "rankText"};
};

/// The target, how near the run has come to it, and the ink.
class InstructRightPage : public Component {
 public:
  void Show(const InstructDataManager& run);

 private:
  void ShowTraits(const InstructDataManager& run, const InstructDataManager::Traits& ids,
                  const Ref<Object>& row);

  Link<InstructForm> target{this, "target"};
  Link<Label> hyoukaRankText{this, "hyoukaRankText"};
  Links<Image> rankMarks{this, "rankMark"};
  Links<InstructGauge> paramGauges{this, "paramGauge"};
  Links<Object> inks{this, "ink"};
  Link<Object> needed{this, "needed"};
  Link<Object> refused{this, "refused"};
  TemplateLink trait{this, "trait"};
};

}  // namespace velumen::Ikusei
