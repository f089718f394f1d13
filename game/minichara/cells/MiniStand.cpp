/*
 * Stands a figure up with the sparks of its medal. Both are loaded, and the wish may change
 * meanwhile, so the stand keeps the latest one and an answer to an older wish changes nothing on
 * it.
 */
#include "game/minichara/cells/MiniStand.h"

#include "engine/particles/Particles.h"
#include "game/core/words/ResourceNames.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

const Registered<MiniStand> registered;

}  // namespace

void MiniStand::Show(MissionCharaId id, MedalId medal, Callback<> shown) {
  if (medal != wanted_medal) ShowMedal(medal);
  // Stores the new id and compares the old one. A repeated wish is answered at once, even while
  // its figure is still loading.
  if (std::exchange(wanted, id) == id) return shown();
  if (kyara) kyara->Node().Destroy();
  shadow->SetActive(id != MissionCharaId::none);
  if (id == MissionCharaId::none) return shown();
  const auto stand_up = [=, this] {
    // After asking for A, B and A again, two answers can fit; `!kyara` lets only the first make a
    // figure.
    if (id == wanted && !kyara) kyara = InstantiateMiniKyaraDirect(id, feet, figure_scale);
    shown();
  };
  ResourceManager::Instance()->LoadObjectbyList({MiniKyaraFile(id)}, {this, stand_up});
}

void MiniStand::ShowMedal(MedalId medal) {
  wanted_medal = medal;
  sparks->Node().SetActive(false);
  if (medal == MedalId::none) return;
  const auto sparkle = [=, this](const Sprite& spark) {
    if (medal != wanted_medal || !spark) return;
    sparks->SetSprite(spark);
    sparks->Node().SetActive(true);
  };
  ResourceManager::Instance()->GetSprite(
      Util::Named(rival ? Util::medal_effect_rival : Util::medal_effect, medal), {this, sparkle});
}

}  // namespace velumen
