#pragma once

#include <optional>
#include <string_view>

#include "engine/objects/Callback.h"
#include "engine/templates/Link.h"
#include "game/cards/cells/CardFace.h"

namespace velumen {

/// A held card in a party's place or in the card picker, marked as its owner says. A long press shows its
/// details. For the lists that `PartyIkuseiDataManager` fills there is `IkuseiCardContent`.
class PartyPartnerCard : public Component {
 public:
  /// `doing`: the key of the word across the card, or empty. A card without an id is an empty place.
  void Init(const CardCopy& info, bool _is_untouchable, KyaraViewMode viewMode, bool _is_selecting,
            std::string_view doing = {});
  void SetIkuseiUntouchable(std::string_view doing, bool _is_untouchable);
  void Clear();

  void SetTokkouMask(bool active);
  /// Dims it because no more may be picked.
  void SetLimitSelection(bool on);
  void RemoveBannedCardLimitation();
  void WakareSelect(std::optional<int> wakare_num) { face->SetNumber(wakare_num); }
  void LongClick();

  /// Both get the row id. A banned or dimmed card still tells its tap.
  Callback<int> normal_click;
  Callback<int> update_func;  ///< its details have closed

  int row_id = -1;
  float tokkou_value = 0;

 private:
  void NormalClick();
  void RefreshUntochableMask();

  Link<CardFace> face{this, "face"};
  Operation click{this, "NormalClick", &PartyPartnerCard::NormalClick};
  Operation long_click{this, "LongClick", &PartyPartnerCard::LongClick};

  CardBadges badges;
  bool is_untouchable = false, is_banned = false, limit_selection = false;
};

}  // namespace velumen
