/*
 * Fills a row of percentage labels and highlights the largest.
 */
#include "game/training/prep/abilities/LessonBonuses.h"

#include <algorithm>

#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"

namespace velumen {
namespace {

const Registered<LessonBonuses> registered;

}  // namespace

void LessonBonuses::Show(std::span<const int> rates) {
  const int largest = rates.empty() ? 0 : std::ranges::max(rates);
  for (std::size_t i = 0; i < texts.size(); ++i) {
    // Labels without a rate show 0%.
    const int rate = i < rates.size() ? rates[i] : 0;
    texts[i]->SetText(Format("{0}%", rate));
    // Ties are all lit: 10, 20, 20 lights both 20s. If every rate is 0, none is lit.
    texts[i]->SetColor(StyleColor(rate > 0 && rate == largest ? "amber" : "creamSoft"));
  }
}

}  // namespace velumen
