#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>

#include "game/data/player/shops/GachaInfo.h"
#include "game/data/tables/shops/GachaTables.h"

namespace velumen {

// What a draw costs, and how its buttons stand. No screen.

/// What one press takes: one of the priority item while the player has it, else the button's price.
struct DrawCost {
  ItemID item = ItemID::none;
  int count = 0;
  bool is_priority = false;

  static DrawCost Of(const GachaInfo::Info& button);
  /// For free stones the paid ones count too.
  int Held() const;
  bool CanPay() const { return Held() >= count; }
};

/// The word behind a count of this item.
std::string UnitOfItem(ItemID id);
/// Of an item that comes on top of a draw: all premium stones share one picture.
std::string BonusIconName(ItemID id);

/// A button that the server offers, with its row of the table.
struct DrawButton {
  GachaButtonTable::Info row;
  GachaInfo::Info entry;
  static DrawButton Of(GachaId gacha_id, GachaButtonId id);
};
/// The first three buttons of a draw by their places: the one for paid stones goes in front of the others.
std::array<std::optional<DrawButton>, 4> ButtonSlots(GachaId gacha_id);

/// The draws of the top screen, in its order.
std::vector<GachaId> ShownGachas();

}  // namespace velumen
