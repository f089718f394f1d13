/*
 * Shows the partners on a board, each with face, love bar and a sign of how likely he is to join.
 * `Initialize` makes them in slot order, and the other methods reach them by slot, so it comes
 * first.
 */
#include "game/training/lessons/PartnerCharacterView.h"

#include "engine/draw/Fades.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<PartnerCharacterView, PartnerCharacterInfo, LoveGauge> registered;

constexpr float kPartnerWidth = 112;

}  // namespace

void LoveGauge::SetLoveGauge(int love) {
  struct Band {
    int first, last;
    float from, to;
  };
  // Each band has its own picture and its own stretch of the bar, so the fill falls back where a
  // new one begins: 50 fills it wholly, 51 only to 0.695. Within a band it rises evenly; 35 gives
  // about 0.75.
  constexpr Band kBands[] = {
      {0, 20, 0, 0.5f}, {21, 50, 0.524f, 1}, {51, 80, 0.695f, 1}, {81, 100, 0.795f, 1}};
  const int index = love <= 20 ? 0 : love <= 50 ? 1 : love <= 80 ? 2 : 3;
  const Band& band = kBands[index];
  fill->SetSprite(bars.at(index));
  fill->SetFillAmount(band.from + (love - band.first) * (band.to - band.from) / (band.last - band.first));
}

void PartnerCharacterInfo::SetCondition(PartnerConditionType type) {
  const bool cold = type == PartnerConditionType::Cold;
  icon->SetSprite(IkuseiUtil::GetFaceIcon(face.charaId, cold, face.isAdult));
  oyasumi->SetActive(cold);
}

void PartnerCharacterInfo::SetJoinProb(int percent) {
  seq.Kill();
  // All arrows go dark, not just those used next, or the third would stay lit when the chance
  // drops from high to middle.
  for (const Ref<Image>& arrow : arrowImages) arrow->SetAlpha(0);
  background->Node().SetActive(percent >= 50);
  if (percent < 50) return;

  const bool high = percent >= 75;
  background->SetSprite(high ? "rosette_lit" : "rosette_green");
  const Sequence loop(this);
  // The arrows light up one after another at 0.4, 0.9 and 1.4 s and go out together at 2.8 s,
  // before the loop starts over.
  for (int k = 0; k < (high ? 3 : 2); ++k) {
    arrowImages[k]->SetSprite(high ? "partner_arrow_high" : "partner_arrow_middle");
    loop.Insert(0.4f + 0.5f * k, FadeTo(arrowImages[k], 1, 0.1f))
        .Insert(2.8f, FadeTo(arrowImages[k], 0, 0.1f));
  }
  seq = loop.Looping(-1);
}

void PartnerCharacterView::Initialize(const std::vector<PartnerFace>& faces) {
  Object& board = baseImage->Node();
  board.place.SetWidth(kPartnerWidth * faces.size() + 32);
  for (const PartnerFace& face : faces) {
    const auto partner = charaInfoPrefab.Make<PartnerCharacterInfo>(&board);
    // `partners.size()` is still the index of the new one, so adding it to the list must come
    // after. Five partners stand from -224 to 224.
    partner->Node().place.SetAnchoredX(kPartnerWidth * (partners.size() - (faces.size() - 1) / 2.0f));
    partner->face = face;
    partners.push_back(partner);
  }
}

void PartnerCharacterView::Show(const ShowInfo& partnerShowInfoDic) {
  if (partners.empty()) return;
  TurnPanel::Show();
  for (const auto& [slot, info] : partnerShowInfoDic) {
    Partner(slot).SetJoinProb(info.first.joinProb);
    Partner(slot).SetCondition(info.second);
    Partner(slot).icon->SetColor({});
  }
}

void PartnerCharacterView::SetLoveValue(const OrderedMap<PartnerType, int>& loveValueDic) {
  for (const auto& [slot, love] : loveValueDic) {
    // The values may name more slots than there are partners; those are passed over, as `Partner`
    // would throw for them.
    if (ToInt(slot) <= std::ssize(partners)) Partner(slot).love->SetLoveGauge(love);
  }
}

}  // namespace velumen::Ikusei
