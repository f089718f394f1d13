/*
 * Writes the needed amount with grouped digits into its label, then presents the window.
 */
#include "game/cards/growth/NeedEnCountWin.h"

#include "engine/text/Label.h"
#include "game/core/words/Texts.h"

namespace velumen {
namespace {

const Registered<NeedEnCountWin> registered;

}  // namespace

void NeedEnCountWin::Init(int en_count) {
  item_count->SetText(Util::Get3DigitSring(en_count));
  Present();
}

}  // namespace velumen
