/*
 * Writes one amount for each country, in the order of the array: 1200 reads "+1,200", and zero is
 * either hidden or shown as "+0" in its own ink.
 */
#include "game/cards/farewell/SugarRow.h"

#include "engine/text/Label.h"
#include "engine/values/Format.h"

namespace velumen {
namespace {

const Registered<SugarRow> registered;

}  // namespace

void SugarRow::Show(const CardRules::Sugar& sugar) {
  for (std::size_t i = 0; i < sugar.size(); ++i) {
    const Ref<Label> amount = countries.at(i)->FindBelow<Label>();
    amount->SetText(Format("+{0:#,0}", sugar[i]));
    amount->SetColor(sugar[i] > 0 ? someInk : noneInk);
    countries[i]->SetActive(sugar[i] > 0 || !hidesNone);
  }
}

}  // namespace velumen
