#pragma once

#include <vector>

#include "engine/templates/Link.h"
#include "game/storyselect/EpisodeRow.h"

namespace velumen {

class CellList;

/// The episodes of any list, with their hearts and the mark that more lie below.
class EpisodeList : public Component {
 public:
  /// From the top.
  void Show(std::vector<EpisodeRow> rows, Callback<const EpisodeRow&> tapped);
  /// The same list after an unlock or a reading; it keeps its place.
  void Change(std::vector<EpisodeRow> rows);
  /// To where it was when the player set out for the story that he comes back from.
  void RestoreScroll();

  void Build() override;

 private:
  void ShowTriangle();

  Link<CellList> list{this, "rows"};
  Link<Object> triangle{this, "triangle"};
};

}  // namespace velumen
