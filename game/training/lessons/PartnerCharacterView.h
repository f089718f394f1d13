#pragma once

#include "engine/base/Color.h"
#include "engine/values/OrderedMap.h"
#include "game/training/model/Records.h"
#include "game/training/turn/TurnPanel.h"

namespace velumen {
class Image;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

/// Whose face to show.
struct PartnerFace {
  CharaId charaId{};
  bool isAdult = false;
};

/// A partner's love, in a bar that changes its colour at 21, 51 and 81.
class LoveGauge : public Component {
 public:
  void SetLoveGauge(int love);

 private:
  Link<Image> fill{this, "fill"};
  PictureList bars{this, "bars"};
};

/// One partner beside the lessons: his face, his love, and how likely he is to join.
class PartnerCharacterInfo : public Component {
 public:
  Link<Image> icon{this, "icon"};
  Link<LoveGauge> love{this, "love"};
  PartnerFace face;

  void SetCondition(PartnerConditionType type);
  void SetJoinProb(int percent);
  void OnDisable() override { seq.Kill(); }

 private:
  Link<Image> background{this, "background"};
  Links<Image> arrowImages{this, "arrow"};
  Link<Object> oyasumi{this, "oyasumi"};
  Tween seq;
};

/// The board of partners over the lessons.
class PartnerCharacterView : public TurnPanel {
 public:
  using ShowInfo = OrderedMap<PartnerType, std::pair<PartnerCommuJoinInfo, PartnerConditionType>>;
  Link<QxButton> baseImage{this, "partnerBoard"};

  void Initialize(const std::vector<PartnerFace>& faces);
  void Show(const ShowInfo& partnerShowInfoDic);
  void SetLoveValue(const OrderedMap<PartnerType, int>& loveValueDic);
  /// Places put their marks below its object, 112 across, and tint its `icon`; `Show` takes the tint away.
  PartnerCharacterInfo& Partner(PartnerType partner) const { return *partners.at(ToInt(partner) - 1); }

 private:
  TemplateLink charaInfoPrefab{this, "charaInfoPrefab"};
  std::vector<Ref<PartnerCharacterInfo>> partners;
};

}  // namespace velumen::Ikusei
