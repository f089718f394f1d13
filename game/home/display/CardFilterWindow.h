#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/data/filters/SortKinds.h"

namespace velumen {

/// The groups of a filter (shibori): rarity, skill, heart, country, attribute, trait.
enum class ShiboriType : int { rarithy = 1, skill, favorite, kuni, attribute, tokusei };

/// The window that edits `library_shibori_info`, as a list of cards sees it. It destroys itself.
class CardFilterWindow : public Component {
 public:
  static constexpr char kTemplate[] = "LibraryShiboriWin";
  enum class Tab { Refine, Sort };

  /// Opens it. `end` comes when the filter has been changed.
  virtual void Init(Callback<> end, Tab tab, std::vector<ShiboriType> refineType, std::vector<SortType> sortType,
                    bool isOtherChara) = 0;
};

}  // namespace velumen
