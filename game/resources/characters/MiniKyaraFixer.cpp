/*
 * Loads the mini character that a template names and keeps a reference to it once made.
 */
#include "game/resources/characters/MiniKyaraFixer.h"

#include "game/resources/characters/QxMiniKyara.h"

namespace velumen {
namespace {

const Registered<MiniKyaraFixer> registered;

}  // namespace

void MiniKyaraFixer::OnStart() {
  LoadMiniKyara(figure, &Node(), 1, {}, {this, [this](Ref<QxMiniKyara> made) { kyara = made; }});
}

}  // namespace velumen
