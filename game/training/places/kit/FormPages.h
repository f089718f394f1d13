#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/Ids.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
class QxButton;
}  // namespace velumen

/// The books that list the main character's forms.
namespace velumen::Ikusei {

/// The forms' pictures lie in two sheets; they are loaded before the run begins.
void LoadForms(Callback<> loaded);

/// One form. A book derives from it to show more.
class FormCell : public Component {
 public:
  Link<QxButton> button{this, "button"};

  /// One that the player has never woken shows through a starry veil; the rarest have one of their own.
  virtual void Show(MissionCharaId id);
  void SetChosen(bool chosen);

 private:
  Link<Image> charaImage{this, "charaImage"};
  Link<Label> nameText{this, "nameText"};
  Link<Object> chosenFrame{this, "chosenFrame"};
  /// What tilts when the form is chosen. At rest it stands in the middle of its parent.
  Link<Object> lifted{this, "lifted"};
};

/// The forms in pages, with a `FormPager` below them. A first tap chooses one, a second opens it.
class FormPages : public Component {
 public:
  Event<MissionCharaId> OnOpen;

  void Build() override;
  /// At its first page.
  void Show(std::vector<MissionCharaId> ids);
  void Choose(int cell);
  static constexpr int kNone = -1;

 protected:
  virtual void ShowForm(FormCell& cell, MissionCharaId id);
  /// `none` where the page has no form.
  MissionCharaId IdAt(int cell) const;

  Links<FormCell> cells{this, "form"};

 private:
  int MaxPage() const { return (std::ssize(idList) - 1) / std::ssize(cells) + 1; }
  void ShowPage();
  void TurnPage(int by);
  void OnClickForm(int cell);

  Link<CanvasGroup> entries{this, "entries"};
  Link<Label> pageNum{this, "pageNum"};
  Operation turn_page{this, "TurnPage", &FormPages::TurnPage};
  std::vector<MissionCharaId> idList;
  int currentPage = 0, chosen = kNone;
  Tween turning;
};

/// Makes the icons of a grid smaller until it has room for so many; `cell` is one's full size.
void FitIcons(Object& grid, float cell, int count);

}  // namespace velumen::Ikusei
