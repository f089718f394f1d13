#pragma once

#include <string>
#include <vector>

#include "game/home/library/ZukanShiboriWin.h"
#include "game/ui/lists/ContentLoop.h"

namespace velumen {

class Image;
class Label;
class QxTabButton;

/// One page of the library: all that is released of one kind, grey where the player has not got it. Its rows
/// are ids.
class KyaraAlbum : public ContentLoopVertical<int> {
 public:
  /// Its windows open below `windows`.
  void Init(const Ref<Object>& windows);

 protected:
  /// What a cell and its tap need to know.
  struct Entry {
    std::string name;
    std::string icon;           ///< of a mini character
    bool obtained = false;      ///< it counts
    bool isPossession = false;  ///< and it is bright, and has details
  };
  struct Kind {
    ZukanType type;
    const char* sort_label;  ///< the beginning of four keys
    const char* not_have_title;
  };

  explicit KyaraAlbum(Kind kind);

  virtual std::vector<int> SortedIds(const ZukanShibori& filter) const = 0;
  virtual int ReleasedCount() const = 0;
  virtual Entry EntryOf(int id) const = 0;
  virtual void AskForDetails(int id) const = 0;

  Ref<Object> shousaiParent;

 private:
  void ContentSetInfo(Cell& cell, const int& id) override;
  void CalculateShiborikomiAndSort();
  void DisplayCardCount();
  void ClickSortJun();
  void OpenShiboriWin(int tab_id);
  void ShowShousai(int id);

  Link<Label> card_count_text{this, "count"};
  Link<Object> no_shibori_card_text{this, "nothing"};
  Link<Label> sort_text{this, "sortButton/label"};
  Link<Image> sort_jum_img{this, "direction"};
  /// Descending, ascending.
  PictureList sort_jun_spr{this, "directions"};
  Link<QxTabButton> ShiborikomiTab{this, "filterButton"};
  Operation flip{this, "ClickSortJun", &KyaraAlbum::ClickSortJun};
  Operation open_filter{this, "OpenShiboriWin", &KyaraAlbum::OpenShiboriWin};
  const Kind kind;
};

}  // namespace velumen
