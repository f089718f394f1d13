/*
 * Takes one chest from its closed picture to a reward that can be tapped. The rarity stored by
 * Initialize picks both the closed and the open picture, so it has to come before the animation.
 * The tween swaps the picture, fades the chest out and the reward in, and turns touches on last.
 * ShowItem jumps to the end picture without turning touches on.
 */
#include "game/training/results/ResultItem.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/ui/items/PresentItem.h"

namespace velumen::Ikusei {
namespace {

const Registered<ResultItem> registered;

}  // namespace

void ResultItem::Initialize(bool rare, const RewardInfo& reward) {
  isRare = rare;
  reward_item->Show(reward);
  treasure->SetSprite(closeBoxSprites[isRare]);
}

Tween ResultItem::StartAnimation(float delayTime, bool particlePlay) {
  // With delayTime 0.4 and particles, the chest opens at 0.6, begins to fade at 0.7, and the
  // reward begins to appear at 1.0.
  const float opens = delayTime + (particlePlay ? 0.2f : 0.1f);
  return Sequence(this)
      .CallAt(opens, {this, [this, particlePlay] { OpenChest(particlePlay); }})
      .Insert(opens, ShadeTo(treasure, standard::kFlash, 0.5f, 0.2f))
      .Insert(opens + 0.1f, FadeTo(treasure, 0, 0.2f))
      .Insert(opens + 0.4f, FadeTo(itemCanvasGroup, 1, 0.2f))
      .Then({this, &ResultItem::ActiveRaycast});
}

void ResultItem::OpenChest(bool particlePlay) {
  treasure->SetSprite(openBoxSprites[isRare]);
  if (!finishedInfoAnimation) IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameItemGet);
  particle->SetActive(particlePlay);
}

void ResultItem::ActiveRaycast() { itemCanvasGroup->SetTakesTouches(true); }

void ResultItem::MoveDownTreasureIconHalf() {
  Place& place = treasure->Node().place;
  place.SetLocalY(place.Local().y - place.Size().y / 2);
}

void ResultItem::ShowItem() {
  treasure->Node().SetActive(false);
  itemCanvasGroup->SetAlpha(1);
}

}  // namespace velumen::Ikusei
