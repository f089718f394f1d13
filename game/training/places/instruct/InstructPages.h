#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/training/places/instruct/InstructDataManager.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
}  // namespace velumen

// The two pages of the book: the left one until a target is chosen, then the right one.

namespace velumen::Ikusei {

/// How near one parameter is to the target's range.
class InstructGauge : public Component {
 public:
  void SetGauge(int hyouka);

 private:
  Link<Image> fill{this, "fill"};
};

/// A form; veiled if the player has never woken it.
class InstructCharacterButton : public Component {
 public:
  void Show(MissionCharaId id);
  void SelectCharacter(bool selected);

 private:
  Link<Image> charaImage{this, "charaImage"};
  Link<Image> stars{this, "stars"};
  Link<Label> nameText{this, "nameText"};
  Link<Object> chosenFrame{this, "chosenFrame"};
};

/// The main character's forms, six to a page. A first tap chooses one, a second opens it.
class InstructLeftPage : public Component {
 public:
  Event<MissionCharaId> OnOpen;

  void Build() override;
  void Show(std::vector<MissionCharaId> ids);

 private:
  int MaxPage() const { return (std::ssize(idList) - 1) / std::ssize(characterButtons) + 1; }
  void TurnPage(int by);
  void ShowPage();
  void OnClickCharacter(int button);
  void Select(int button);

  Links<InstructCharacterButton> characterButtons{this, "form"};
  Link<CanvasGroup> entries{this, "entries"};
  Link<Label> pageNum{this, "pageNum"};
  Operation turn{this, "Turn", &InstructLeftPage::TurnPage};
  std::vector<MissionCharaId> idList;
  int page = 0, selected = -1;
  Tween turning;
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

  Link<InstructCharacterButton> target{this, "target"};
  Link<Label> hyoukaRankText{this, "hyoukaRankText"};
  Links<Image> rankMarks{this, "rankMark"};
  Links<InstructGauge> paramGauges{this, "paramGauge"};
  Links<Object> inks{this, "ink"};
  Link<Object> needed{this, "needed"};
  Link<Object> refused{this, "refused"};
  TemplateLink trait{this, "trait"};
};

}  // namespace velumen::Ikusei
