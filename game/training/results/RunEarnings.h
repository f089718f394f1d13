#pragma once

#include <memory>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/CharaId.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/training/PartResultInfo.h"
#include "game/training/model/Definitions.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
class PartnerKyaraImg;
class ScrollView;
}  // namespace velumen

namespace velumen::Ikusei {

class CardExpGauge;
class ResultItem;

/// The first half of the `ScenarioResultView`: the player's rank, the cards' levels, the money and the
/// chests.
class RunEarnings : public Component {
 public:
  /// Shows all as it was before the run. The tween fills the gauges one after another and opens the chests.
  /// `speaker` tells of a new rank.
  Tween Show(const PartResultInfo::FinalInfo& info, const std::vector<DropItemType>& drops, CharaId speaker);

 private:
  struct GrowingCard {
    CardCopy before;
    int gain = 0;
    Ref<PartnerKyaraImg> icon;
    Ref<CardExpGauge> gauge;

    void Begin() const;
    void Show(int gained) const;
  };

  void ShowRank(int exp);
  void ShowMainCard(int gained);
  void AddPartners(const PartResultInfo::FinalInfo& info);
  void AddBoxes(const PartResultInfo::FinalInfo& info, const std::vector<DropItemType>& drops);
  void AppendCount(const Sequence& sequence, Callback<float> step);
  void AppendBoxes(const Sequence& sequence);

  Link<Label> userRank{this, "userRank"};
  Link<Label> userRankExp{this, "userRankExp"};
  Link<Label> userRankExpRemaining{this, "userRankExpRemaining"};
  Link<Object> userRankGauge{this, "userRankGauge"};
  Link<CanvasGroup> userRankUp{this, "userRankUp"};
  Link<Object> userRankMax{this, "userRankMax"};
  Link<Label> expRateBonus{this, "expRateBonus"};
  Link<PartnerKyaraImg> mainCardIcon{this, "mainCardIcon"};
  Link<Label> mainCardName{this, "mainCardName"};
  Link<Label> mainCardGetExp{this, "mainCardGetExp"};
  Link<Label> mainCardExpRemaining{this, "mainCardExpRemaining"};
  Link<CardExpGauge> mainCardExpGauge{this, "mainCardExpGauge"};
  Link<Label> partnerCardGetExp{this, "partnerCardGetExp"};
  Link<Object> partnerParent{this, "partnerParent"};
  TemplateLink partner{this, "partner"};
  Link<Label> en{this, "en"};
  Link<ScrollView> itemScroll{this, "itemScroll"};
  Link<Object> noItemText{this, "noItemText"};

  GrowingCard mainCard;
  std::vector<GrowingCard> partnerCard;
  std::vector<Ref<ResultItem>> boxes;
  int shownRank = 0;
  CharaId rankUpSpeaker{};  // none once he has spoken
};

}  // namespace velumen::Ikusei
