/*
 * Small helpers for the bonus shows: waits for a click or for files, reward names and cells, and a
 * mini character with its shadow. A BonusActor is moved by its `feet`, under which shadow and
 * model both hang, so one tween carries them together.
 */
#include "game/loginbonus/Stagecraft.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "game/core/words/SharedIds.h"
#include "game/data/RewardInfo.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {

Called NextClick(const Ref<QxButton>& button) {
  return Called([&](Callback<> clicked) {
    // Drops whatever handler was there, also one left by an earlier wait that was given up.
    button->OnClick.Clear();
    button->OnClick.Add(std::move(clicked));
  });
}

Called FilesLoaded(std::vector<ResourceManager::Entry> files) {
  return Called([&](Callback<> loaded) {
    ResourceManager::Instance()->LoadMultipleByList(std::move(files), std::move(loaded));
  });
}

std::string NameWithPlainStones(const RewardInfo& reward) {
  const bool is_stone = reward.type == RewardType::item &&
                        (ItemID{reward.id} == Util::mana_ishi || ItemID{reward.id} == Util::mana_ishi_paid);
  return is_stone ? LocalizeTextDic::MANA_STONE() : reward.GetName();
}

void ShowAsPicture(const Ref<PresentItem>& cell, const RewardInfo& reward) {
  cell->Node().SetActive(reward.type != RewardType::none);
  if (reward.type != RewardType::none) cell->Show(reward);
  cell->DontTap();
}

void SetOff(const Ref<Object>& burst) {
  // Off first, since an object that is already on would not start anew.
  burst->SetActive(false);
  burst->SetActive(true);
}

BonusActor::BonusActor(MissionCharaId id, const Ref<Object>& parent, float scale, Vec2 position)
    : feet(parent->AddChild("actor")) {
  constexpr float kScaleOfShadow = 16;
  feet->place.SetAnchored(position);
  const Ref<Image> shadow = feet->AddChild("shadow")->Add<Image>();
  shadow->SetSprite("puppet_shadow");
  shadow->SetTakesTouches(false);
  // At scale 16 the shadow measures 128 by 32, at scale 8 it is 64 by 16.
  shadow->Node().place.SetSize(Vec2{128, 32} * (scale / kScaleOfShadow));
  mini = InstantiateMiniKyaraDirect(id, feet, scale);
  // Without a model the image itself is disabled, so a later SetShadow(true), which switches the
  // object, does not bring it back.
  shadow->SetEnabled(static_cast<bool>(mini));
}

void BonusActor::Play(MiniKyaraAnimation motion) const {
  if (mini) mini->PlayAnimation(motion);
}

void BonusActor::Stop(MiniKyaraAnimation motion) const {
  if (mini) mini->StopAnimation(motion);
}

Tween BonusActor::RunTo(Vec2 position, float seconds) const {
  Play(MiniKyaraAnimation::run);
  // The callback holds a copy of the actor, so the BonusActor may be gone before the run ends.
  // Without a model the feet still move, and the show keeps its timing.
  return MoveTo(feet, position, seconds).With(Ease::Linear).Then({feet, [actor = *this] {
                                                                    actor.Stop(MiniKyaraAnimation::run);
                                                                  }});
}

}  // namespace velumen
