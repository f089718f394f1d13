#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "game/training/places/adventure/AdventureDataManager.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

/// The picture of a book.
std::string CoverOf(AdventureDataManager::BookType type);

/// A book with its pages; it rises when it is chosen.
class AdventureBook : public Component {
 public:
  void Show(AdventureDataManager::BookType type, int pages, int most);
  void SetSelected(bool on);

 private:
  Link<Image> cover{this, "cover"};
  Link<Object> selectingImage{this, "selectingImage"};
  Link<Image> pageImage{this, "pageImage"};
  Link<Label> pageText{this, "pageText"};
};

/// A line of what the chosen books give.
class AdventureBonuses : public Component {
 public:
  void Show(const AdventureDataManager::Bonuses& bonuses);

 private:
  Link<Object> row{this, "row"};
  Link<Object> none{this, "none"};
  TemplateLink bonus{this, "bonus"};
};

/// The stage of the books' panel.
class AdventureTerminal : public Component {
 public:
  Event<int> OnBook;

  void Build() override;
  /// With the gauge as it would be after completing the selection.
  void Show(const AdventureDataManager& run, const AdventureDataManager::Selection& selection);

 private:
  Links<AdventureBook> books{this, "book"};
  Link<Object> hundreds{this, "hundreds"};
  TemplateLink hundred{this, "hundred"};
  Link<Label> prompt{this, "prompt"};
  Link<AdventureBonuses> completeBonus{this, "completeBonus"};
  Link<AdventureBonuses> specialBonus{this, "specialBonus"};
  std::vector<Ref<Object>> segments;
};

/// Offers the two other sizes for an empty book.
class AdventureReplaceWindow : public QxWindow {
 public:
  void Show(const AdventureDataManager& run, int slot, Callback<AdventureDataManager::BookType> replace);

 private:
  void Choose(int index);

  Link<AdventureBook> oldBook{this, "oldBook"};
  Links<AdventureBook> newBooks{this, "newBook"};
  Link<QxButton> okButton{this, "replaceOKButton"};
  int chosen = -1;
};

}  // namespace velumen::Ikusei
