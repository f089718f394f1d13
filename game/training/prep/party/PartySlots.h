#pragma once

#include "engine/templates/Link.h"
#include "game/cards/data/IkuseiCardInfo.h"

namespace velumen {

class CardFace;
class Image;
class LessonBonuses;
class QxButton;
struct CardCopy;

/// What the places of the party editor have in common. A place that is locked, as its card is on a run,
/// answers only a long press.
class PartySlot : public Component {
 protected:
  void Show(const CardCopy& card, PartnerNo no, bool is_locked, Callback<PartnerNo> onClick,
            Callback<int> onLongClick);

 private:
  Link<QxButton> button{this, "button"};
  Link<CardFace> face{this, "face"};
};

/// The place of the scenario card.
class ScenarioCardButton : public PartySlot {
 public:
  void Init(const CardCopy& card, Callback<PartnerNo> onClick, Callback<int> onLongClick);
};

/// The place of a partner or of the support card: a pennant in the colour of the card's country.
class PartyPartnerCardBanner : public PartySlot {
 public:
  void Init(const CardCopy& card, PartnerNo no, Callback<PartnerNo> onClick, Callback<int> onLongClick);

 private:
  Link<Image> pennant{this, "pennant"};
  PictureList pennants{this, "pennants"};  // the empty one, then by country
  Link<LessonBonuses> paramObj{this, "paramObj"};
  Link<Object> friendCardObj{this, "friendCardObj"};
  CardId shown = CardId::none;
};

}  // namespace velumen
