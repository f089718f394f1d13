/*
 * Compares the medals held before a turn with those held now and, if one is new, pins the current
 * ones to their slots and plays sounds while a curtain darkens and clears. `Show` begins with
 * `Clear`, so the medals and the sequence of an earlier call never mix with the new ones.
 */
#include "game/training/results/diagrams/ParamPartResultEffect.h"

#include <algorithm>

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "game/core/words/ResourceNames.h"
#include "game/resources/content/ShowPicture.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {
namespace {

const Registered<ParamPartResultEffect> registered;

}  // namespace

void ParamPartResultEffect::Show(const std::vector<MedalId>& beforeTurnMedalIds,
                                 const std::vector<MedalId>& currentMedalIds) {
  Clear();
  const auto is_old = [&](MedalId id) { return std::ranges::count(beforeTurnMedalIds, id) > 0; };
  // An empty list also ends here. One new medal is enough to pin the old ones again too: {1, 2}
  // before and {1, 2, 4} now pins three.
  if (std::ranges::all_of(currentMedalIds, is_old)) return;

  // This counts the entries of the list, including those the check below skips.
  const bool has_all = currentMedalIds.size() >= slots.size();
  for (const MedalId id : currentMedalIds) {
    // Ids that fail the check get no medal. Those that pass choose their slot counting from 1, so
    // id 3 goes to `slots[2]`.
    if (!IkuseiUtil::CheckConditionParamCode(ToInt(id))) continue;
    const Ref<Object> made = medal.Make(slots[ToInt(id) - 1]);
    ShowPictureFromSheet(made->Child("pin/icon")->Find<Image>(), "medal_icon",
                         Util::Named(Util::mission_medal_sprite, id));
    made->Child("pin/rays")->SetActive(currentMedalIds.size() > 1);
    made->Child("confetti")->SetActive(has_all);
  }

  // Makes a callback and plays nothing yet; the extra parentheses below run it at once, while the
  // sequence keeps it for later. Only the pointer to the name is captured, which is enough for
  // string literals.
  const auto play = [this](const char* name) {
    return Callback<>(this, [name] { IkuseiSoundManager::PlaySE(name); });
  };
  // Twice, for it is too soft alone.
  play("logbo2nd_dressup_se")();
  play("logbo2nd_dressup_se")();
  // The medal sound comes after 1 second, the curtain is half dark at 1.5, begins to clear at 2.5,
  // and the last sound comes at 3.
  playing = Sequence(this)
                .Wait(1)
                .Call(play(has_all ? "get_5_medal_se" : "get_medal_se"))
                .Append(FadeTo(curtainImage, 0.5f, 0.5f))
                .Wait(1)
                .Append(FadeTo(curtainImage, 0, 0.5f))
                .Call(play("logbo2nd_open_se"));
}

void ParamPartResultEffect::Clear() {
  playing.Kill();
  // A sequence killed midway would otherwise leave the curtain partly dark.
  curtainImage->SetAlpha(0);
  for (const Ref<Object>& slot : slots) {
    for (const Ref<Object>& shown : slot->Children()) shown->Destroy();
  }
}

}  // namespace velumen::Ikusei
