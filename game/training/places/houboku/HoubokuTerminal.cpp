/*
 * Fills the pasture views from the run and changes nothing in it. HoubokuTerminal shows the
 * current pasture and the flock, then gives each held pasture a slot through HoubokuPasture, which
 * skips the parts that its template lacks. Slots follow the order of the run's list, so a slot's
 * number can serve as an index into that list.
 */
#include "game/training/places/houboku/HoubokuTerminal.h"

#include "engine/draw/Image.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {
const Registered<HoubokuPasture, HoubokuTerminal, HoubokuSheepCountView> registered;
}

std::string PictureOf(SheepType sheep) {
  // Whatever is neither None nor White gets the black picture.
  return sheep == SheepType::None ? "" : sheep == SheepType::White ? "sheep_white" : "sheep_black";
}

std::string NameOf(WhiteSheepHyouka grade) { return LocalizedGroup("PLACE_FLOCK_GRADE_{0}", ToInt(grade)); }

void HoubokuPasture::Show(const BokusoutiInfo& info) {
  placeName->SetText(info.placeName);
  // None has an empty picture name, so the icon is hidden and its sprite left alone.
  sheepIcon->Node().SetActive(info.mainSheep != SheepType::None);
  if (info.mainSheep != SheepType::None) sheepIcon->SetSprite(PictureOf(info.mainSheep));
  if (placeIcon) placeIcon->SetSprite(Format("pasture_thumb_{0}", ToInt(info.houbokuPlace)));
  if (placeImage) placeImage->SetSprite(Format("pasture_stage_{0}", ToInt(info.houbokuPlace)));
  if (description) description->SetText(info.description);
  if (consumeFeedByTurn) consumeFeedByTurn->SetText(Localized("PLACE_FLOCK_EATEN", info.consumeFeedByTurn));
}

void HoubokuTerminal::Show(const HoubokuDataManager& run) {
  constexpr char kCount[] = "IKUSEI_SPECIAL_COMMAND_HOUBOKU_TERMINAL_SHEEP_COUNT";
  current->Show(run.GetBokusoutiInfoById(run.CurrentBokusouti()));
  whiteSheepCount->SetText(Localized(kCount, run.SheepCount(SheepType::White)));
  blackSheepCount->SetText(Localized(kCount, run.SheepCount(SheepType::Black)));
  whiteSheepHyouka->SetText(NameOf(run.CurrentWhiteHyouka()));
  blackSheepHyouka->SetText(Localized("PLACE_FLOCK_POINTS", run.CurrentBlackHyouka()));

  const std::vector<HoubokuPlace>& held = run.HaveBokusoutiList();
  for (std::size_t i = 0; i < slots.size(); ++i) {
    // Spare slots are hidden rather than removed, as the number of held pastures can change
    // between two openings. Held pastures beyond the last slot are not shown.
    slots[i]->Node().SetActive(i < held.size());
    if (i < held.size()) slots[i]->Node().Find<HoubokuPasture>()->Show(run.GetBokusoutiInfoById(held[i]));
  }
  notHaveKouhoti->SetActive(held.empty());
  pickHint->SetActive(!held.empty());
  // No slot has the number -1, so this puts each card back to rest, including one chosen at an
  // earlier opening.
  SelectMiniIcon(-1);
}

void HoubokuTerminal::SelectMiniIcon(int idx) {
  for (int i = 0; i < std::ssize(slots); ++i) {
    const Object& slot = slots[i]->Node();
    slot.Child("card")->Find<Image>()->SetSprite(i == idx ? "pasture_card_chosen" : "pasture_card_rest");
    slot.Child("placeName")->Find<Label>()->SetColor(StyleColor(i == idx ? "inkOnAmber" : "cream"));
  }
}

void HoubokuSheepCountView::Show(const HoubokuDataManager& run) {
  constexpr char kCount[] = "IKUSEI_SPECIAL_COMMAND_HOUBOKU_SHEEP_COUNT";
  whiteSheepCount->SetText(Localized(kCount, run.SheepCount(SheepType::White)));
  blackSheepCount->SetText(Localized(kCount, run.SheepCount(SheepType::Black)));
  weatherBadge->SetActive(run.NextChangeWeather());
}

}  // namespace velumen::Ikusei
