#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class CardFace;
class QxButton;

/// The icon of a partner card in confirmations, results and other players' rows; 128 × 172. A tap shows the
/// card's details.
class PartnerKyaraImg : public Component {
 public:
  /// With `exp_set` the level is that of the experience that it has been told before.
  void Init(CardId _cardId, int level, bool _can_tap, bool exp_set, int limit_break_count, bool isFriend);
  /// A friend's card.
  void Init(CardId _cardId, int exp, int limit_break_count);
  void UpdateExp(int exp, int maxLevel);
  int Level() const { return lv; }

 private:
  void NormalClick();
  int RarityNumber() const;

  Link<CardFace> face{this, "face"};
  Link<QxButton> this_button{this, "button"};
  Operation click{this, "NormalClick", &PartnerKyaraImg::NormalClick};

  CardId cardId{};
  int lv = 1;
  int shown_exp = 0;
  int limit_breaks = 0;
  bool is_friend = true;
};

}  // namespace velumen
