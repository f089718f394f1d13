#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class CardFace;

/// A card that was drawn (kyara: character), small. A tap shows its details.
class GachaGetKyara : public Component {
 public:
  void Init(CardId id, bool is_new);

 private:
  void GetKyaraDetail();

  Link<CardFace> face{this, "face"};
  Link<Object> newImage{this, "new"};
  Link<Object> m_ssrFrame{this, "light"};
  Operation detail{this, "GetKyaraDetail", &GachaGetKyara::GetKyaraDetail};
  CardId card_id{};
};

}  // namespace velumen
