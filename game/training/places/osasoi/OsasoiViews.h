#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/training/places/osasoi/OsasoiDataManager.h"

namespace velumen {
class Image;
class Label;
}  // namespace velumen

namespace velumen::Ikusei {

/// A cat; hidden for none.
class OsasoiCat : public Component {
 public:
  void Show(CatType cat);
};

/// Those of the three slots, in a row.
class OsasoiCats : public Component {
 public:
  void Show(std::array<CatType, OsasoiDataManager::MaxHaveCatCount> slots);

 private:
  Links<OsasoiCat> cats{this, "cat"};
};

/// A partner, the cat in hand that suits him, and the bonus that he has earned.
class OsasoiTerminalPartner : public Component {
 public:
  void SetPartnerInfo(const OsasoiDataManager& run, PartnerType partner);
  void OnDisable() override { alternating.Kill(); }

 private:
  Link<Image> partnerIcon{this, "partnerIcon"};
  Link<Image> paramIcon{this, "paramIcon"};
  Link<OsasoiCat> paramSame{this, "paramSame"};
  Link<Label> partnerExpText{this, "partnerExpText"};
  Link<Label> maxExpText{this, "maxExpText"};
  Tween alternating;
};

/// The stage of the invitation's panel: the partners, and the cats in hand.
class OsasoiTerminal : public Component {
 public:
  void Show(const OsasoiDataManager& run);

 private:
  Links<OsasoiTerminalPartner> partners{this, "osasoiPartner"};
  Links<Object> baskets{this, "basket"};
  Link<Label> hint{this, "hint"};
};

/// What the invitations have added to each partner's experience.
class OsasoiBonusResult : public Component {
 public:
  /// `granted`: by the server, which may list fewer than there are partners.
  void Show(const OsasoiDataManager& run, std::vector<int> granted);

 private:
  Link<Object> cardExpParent{this, "cardExpParent"};
  TemplateLink line{this, "line"};
};

}  // namespace velumen::Ikusei
