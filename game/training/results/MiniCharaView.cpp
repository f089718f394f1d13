/*
 * Loads mini characters on demand, keeps one instance per id in miniCharaDic and has one at a time
 * active before the camera. Show notes the id in wanted and reaches ShowLoaded at once or when the
 * load ends. Instances are only hidden on a change and live until ClearMiniChara.
 */
#include "game/training/results/MiniCharaView.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "game/data/player/cards/MiniZukanData.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/resources/characters/MiniKyaraAnimation.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen::Ikusei {
namespace {

const Registered<MiniCharaView> registered;

constexpr float kMiniScale = 37;

}  // namespace

void MiniCharaView::Initialize(std::shared_ptr<Texture> renderTexture) {
  // Half the texture's height in world units: 675 pixels give 337.5 times the unit. It is read
  // before the next line moves the texture away.
  miniCharaCamera->SetHalfHeight(renderTexture->Size().y / 2 * Service<Screen>().WorldUnit());
  miniCharaCamera->SetTarget(std::move(renderTexture));
}

void MiniCharaView::Show(MissionCharaId id) {
  // Has to come before the id is noted, since it resets wanted to none.
  ShowNobody();
  wanted = id;
  Node().SetActive(true);
  if (miniCharaDic.contains(id)) return ShowLoaded(id);
  ResourceManager::Instance()->LoadObjectbyList({MiniKyaraFile(id)}, {this, [this, id] { ShowLoaded(id); }});
}

void MiniCharaView::ShowLoaded(MissionCharaId id) {
  // If B is asked for while A still loads, A's callback finds B in wanted and stops here.
  if (id != wanted) return;
  Ref<QxMiniKyara>& kept = miniCharaDic[id];
  // An entry that is still empty, new or left from a failed attempt, is filled now.
  if (!kept) kept = InstantiateMiniKyaraDirect(id, miniCharaParent, kMiniScale);
  displayChara = kept;
  if (displayChara) displayChara->Node().SetActive(true);
}

void MiniCharaView::ShowNobody() {
  if (displayChara) displayChara->Node().SetActive(false);
  displayChara = nullptr;
  wanted = MissionCharaId::none;
}

void MiniCharaView::Hide() {
  ShowNobody();
  Node().SetActive(false);
}

void MiniCharaView::ClearMiniChara() {
  // Lets go of the displayed character before it is destroyed, and makes a load that still runs
  // end without effect.
  ShowNobody();
  for (const Ref<Object>& mini : miniCharaParent->Children()) mini->Destroy();
  miniCharaDic.clear();
}

void MiniCharaView::PlayMotion(MissionCharaId id) {
  const auto found = miniCharaDic.find(id);
  // Works for a kept character even if another is on display; one not kept yet is passed over.
  if (found != miniCharaDic.end() && found->second) found->second->PlayAnimation(Util::GetMiniRandomMotion());
}

Routine MiniCharaView::AnimateKakusei() {
  co_await Seconds(kAppearsAt);
  // Read after the wait, so a character that finished loading in the meantime still gets its
  // motion.
  if (displayChara) displayChara->PlayAnimation(MiniKyaraAnimation::win);
}

void HideUnlessAwakened(MissionCharaId id, Image& image, Object& questionMark) {
  // One awakening is enough: the rarity then no longer matters and the fill becomes transparent.
  const bool is_known = DataManager::mini_zukan_info().GetKakuseiCount(id) != 0;
  const bool is_secret =
      !is_known && DataManager::mission_character_table().GetInfo(id).rarity >= Rarity::ssr;
  image.GetMaterial().Set(standard::kFill, StyleColor("nightDark")
                                               .WithAlpha(is_known    ? 0
                                                          : is_secret ? 1
                                                                      : 0.85f));
  questionMark.SetActive(is_secret);
}

}  // namespace velumen::Ikusei
