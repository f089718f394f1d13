#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

enum class ManaShopTabType : int { NotChange = -1, Normal, Passes, Pack, Special };

/// Windows that any screen may ask for though a feature owns them. The screen fires the event,
///
///     DataManager::shared_windows().ShowCardShosai.Fire({.row_id = row_id, .updated = {this,
///     &List::Refresh}});
///
/// and the feature, which listens from the start of the program, opens the window:
///
///     const SharedWindows::Listener listener([](SharedWindows& all) { all.ShowCardShosai.Add(&all, Open);
///     });
struct SharedWindows : Living {
  struct Listener {
    explicit Listener(void (*listen)(SharedWindows&));
  };
  SharedWindows();

  /// The details (shosai) of a partner card: a held copy by its row, or any card by its values.
  struct CardRequest {
    int row_id = -1;
    Callback<> updated;
    bool show_story = false;

    CardId card_id = CardId::none;
    int exp = 0;
    int limit_break_count = 0;
    bool is_default = false;
    bool is_own = false;
    bool from_title = false;
  };
  /// The details of a mini character. The album's is asked for by `id`, the others by their row.
  struct MiniRequest {
    enum class Kind { Held, RovoraDungeon, TrainingResult, Album };
    Kind kind = Kind::Held;
    int row_id = 0;
    MissionCharaId id = MissionCharaId::none;
    Ref<Object> parent;
    Callback<> updated;
    Callback<> closed;
    Callback<> show_best_three;
  };

  /// Opens at the top of the scene.
  Event<const CardRequest&> ShowCardShosai;
  Event<const MiniRequest&> ShowMiniShousai;
  /// The banner of a task, and how many of its group are still to come, itself included. It opens in the
  /// `Overlay`, and calls `IraiInfo::ShowNextTaskNotice` when it goes.
  Event<const std::string&, int> ShowTaskNotice;
  /// The shop of mana stones (ishi), in the `Overlay`. While a pack is on offer it opens at the packs instead
  /// of the tab asked for, unless the flag says to ignore them.
  Event<ManaShopTabType, bool> OpenManaIshiShop;
};

namespace DataManager {
inline SharedWindows& shared_windows() { return Record<SharedWindows>(); }
}  // namespace DataManager

}  // namespace velumen
