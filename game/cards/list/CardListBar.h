#pragma once

#include <optional>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "game/data/filters/SortKinds.h"

namespace velumen {

class Image;
class Label;
class QxTabButton;
enum class ShiboriType : int;

/// The bar under a list of cards: how many there are, more room, filter, sort and direction. It changes and
/// saves `DataManager::shibori_info`; its windows open over the window that it stands in.
class CardListBar : public Component {
 public:
  /// The list has to be made anew.
  Event<> OnFiltered;
  Event<> OnTurnedRound;

  /// From the filter and the player's records. Without a text there is no count.
  void Redraw(const std::string& count_text);

  /// It has a button for more room, as long as there is more to be bought.
  Setting<bool> sellsRoom{this, "sellsRoom"};
  /// What the filter window offers; unless they are set, all.
  std::optional<std::vector<ShiboriType>> show_shibori_Type;
  std::optional<std::vector<SortType>> show_sort_type;

 private:
  void OpenRefineAndSortWindow(int tab);
  void ChangeSortJun();
  void OpenCharacterExpandWin();
  Ref<Object> Window() const;

  Link<Label> characterCountText{this, "cardCount"};
  Link<Object> characterExpandButton{this, "expandButton"};
  Link<QxTabButton> refineButton{this, "refineButton"};
  Link<Label> sortButtonText{this, "sortButton/label"};
  Link<Image> sortDirectionIcon{this, "sortDirectionButton"};
  PictureList sortSprite{this, "sortSprite"};
  Operation open_filter{this, "OpenRefineAndSortWindow", &CardListBar::OpenRefineAndSortWindow};
  Operation turn_round{this, "ChangeSortJun", &CardListBar::ChangeSortJun};
  Operation expand{this, "OpenCharacterExpandWin", &CardListBar::OpenCharacterExpandWin};
};

}  // namespace velumen
