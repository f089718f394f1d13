/*
 * Fills the widgets of the cat place from a run that they only read. The panel hands each partner
 * to a row of its own and each slot to a basket, and the single cat widget is used wherever a cat
 * is drawn. Each Show may be called again on the same widgets, so it sets both the visible and the
 * hidden state. The looping fade of a partner at the cap is the one thing that goes on after the
 * call.
 */
#include "game/training/places/osasoi/OsasoiViews.h"

#include "engine/draw/Fades.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {
const Registered<OsasoiCat, OsasoiCats, OsasoiTerminalPartner, OsasoiTerminal, OsasoiBonusResult> registered;
}

void OsasoiCat::Show(CatType cat) {
  // None hides the whole object, so the ordinary picture that the next line gives it is not seen.
  Node().SetActive(cat != CatType::None);
  Node().Find<Image>()->SetSprite(cat == CatType::R ? "invite_cat_1" : "invite_cat_0");
}

void OsasoiCats::Show(std::array<CatType, OsasoiDataManager::MaxHaveCatCount> slots) {
  for (std::size_t i = 0; i < slots.size(); ++i) cats.at(i)->Show(slots[i]);
}

void OsasoiTerminalPartner::SetPartnerInfo(const OsasoiDataManager& run, PartnerType partner) {
  partnerIcon->SetSprite(IkuseiUtil::GetFaceIcon(run.GetPartnerCharacterCharaId(partner),
                                                 run.HasPartnerCold(partner),
                                                 run.GetPartnerCharacterIsAdult(partner)));
  paramIcon->SetSprite(IkuseiUtil::LessonPicture("lesson_", run.GetPartnerParamType(partner)));
  paramSame->Show(run.SameCatParam(partner));
  const bool is_max = run.IsAtMaxBonus(partner);
  partnerExpText->SetColor(StyleColor(run.IsFriend(partner) ? "creamSoft" : is_max ? "amber" : "cream"));
  // A rate of 0 leaves the text blank instead of showing 0%.
  const std::string rate = run.BonusOf(partner) > 0 ? Localized("OSASOI_RATE", run.BonusOf(partner)) : "";
  partnerExpText->SetText(run.IsFriend(partner) ? Localized("OSASOI_FRIEND") : rate);
  // The rows are filled anew with each Show, and a loop from the time before would go on fading
  // both labels, even for a partner who is not at the cap.
  alternating.Kill();
  maxExpText->SetAlpha(0);
  if (!is_max || run.IsFriend(partner)) return;
  constexpr float kStays = 2.4f, kFade = 0.3f;
  // One round lasts 2 × 2.4 + 4 × 0.3 = 6.0. It ends as it began, with the rate visible and the
  // word hidden, so it repeats without a jump.
  alternating = Sequence(this)
                    .Wait(kStays)
                    .Append(FadeTo(partnerExpText, 0, kFade))
                    .Append(FadeTo(maxExpText, 1, kFade))
                    .Wait(kStays)
                    .Append(FadeTo(maxExpText, 0, kFade))
                    .Append(FadeTo(partnerExpText, 1, kFade))
                    .Looping(-1);
}

void OsasoiTerminal::Show(const OsasoiDataManager& run) {
  const int party = std::ssize(run.GetPartnerTypeList());
  for (int i = 0; i < std::ssize(partners); ++i) {
    partners[i]->Node().SetActive(i < party);
    // Row 0 shows partner 1, row 1 partner 2 and so on. This needs a party that is numbered from 1
    // without gaps; rows beyond its size are hidden.
    if (i < party) partners[i]->SetPartnerInfo(run, PartnerType{i + 1});
  }
  int held = 0;
  for (int i = 0; const auto& [cat, param] : run.HaveCats()) {
    const Ref<Object> basket = baskets.at(i++);
    const bool has_cat = cat != CatType::None;
    held += has_cat;
    basket->Find<Image>()->SetSprite(has_cat ? "tearoom_plate_chosen" : "tearoom_plate_rest");
    basket->Child("cat")->Find<OsasoiCat>()->Show(cat);
    // An empty slot has no attribute, so its picture is hidden and not looked up.
    basket->Child("param")->SetActive(has_cat);
    if (has_cat)
      basket->Child("param")->Find<Image>()->SetSprite(IkuseiUtil::LessonPicture("lesson_", param));
  }
  hint->SetText(Localized(run.HasCat() ? "OSASOI_HINT" : "OSASOI_HINT_NO_CAT"));
  const auto panel = Node().Find<PlacePanel>();
  panel->SetGauge(held, OsasoiDataManager::MaxHaveCatCount);
  SetAvailable(*panel->mainButton, run.HasCat());
}

void OsasoiBonusResult::Show(const OsasoiDataManager& run, std::vector<int> granted) {
  // Pads a short list with zeros, so the lookup by partner number below stays in range: a list of
  // one amount still gives 0 for the second partner. The list is a copy, so the caller's stays as
  // it was.
  granted.resize(IkuseiDefine::PartnerCharacterTypeNum);
  bool has_bonus = false;
  for (const PartnerType partner : run.GetPartnerTypeList()) {
    const int rate = run.BonusOf(partner);
    has_bonus |= rate > 0;
    if (run.IsFriend(partner)) continue;
    // A partner without a bonus still gets a line, only an empty one, so the lines after it keep
    // their places. A friend gets none.
    line.Make<Label>(cardExpParent)
        ->SetText(rate > 0 ? Format("+{0:#,0}%({1:#,0})", rate, granted[ToInt(partner) - 1]) : "");
  }
  Node().SetActive(has_bonus);
}

}  // namespace velumen::Ikusei
