/*
 * Plays the stage side of a contact: the guest and the beast are set up first, then a response is
 * shown, then a reward, and ShowSelectCommand clears the stage for the next command. The two text
 * boxes take turns, the reward's box replacing the response's. The present's tweens run in one
 * shared scope, reward_motion, so a skip or a new reward can finish them together. Tasks end when
 * the caller may go on, while plain methods return with their tweens still running.
 */
#include "game/rovora/contact/RovoraEventContactView.h"

#include "engine/base/Log.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "game/data/RewardDisplay.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/beast/BeastResponseAnimationView.h"
#include "game/rovora/tables/RovoraContactTables.h"
#include "game/ui/widgets/FadingPanel.h"

namespace velumen {
namespace {

const Registered<RovoraEventContactView> registered;

constexpr float RewardItemAnimTime = 0.2f;
constexpr Vec2 GainDropItemSize{0.6f, 0.6f};

}  // namespace

// The guest's file has to be loaded before the figure can be instantiated. If loading does not
// succeed, the task ends here: _miniChara is not set and the beast is not shown either.
Task RovoraEventContactView::SetMiniCharacters(MissionCharaId guest, BeastId beast) {
  if (!co_await Called([&](Callback<> loaded) {
        ResourceManager::Instance()->LoadObjectbyList({MiniKyaraFile(guest)}, loaded);
      }))
    co_return;
  _miniChara = InstantiateMiniKyaraDirect(guest, _miniCharaParent, guest_scale);
  co_await nest->Show(beast);
}

// The fixed two seconds decide when this is over, not the length of the animation. Without a guest
// it ends at once.
Task RovoraEventContactView::PlayMiniCharaAnimation() {
  if (!_miniChara) co_return;
  _miniChara->PlayAnimation(MiniKyaraAnimation::win);
  co_await Seconds(2);
}

// The text is set while the motion plays, but its box fades in only afterwards, so the line
// follows the reaction. An id without a row is logged and shown as dots, and the box still
// appears, so the caller's sequence goes on.
Task RovoraEventContactView::ShowResponse(int beast_response_id) {
  const RovoraBeastResponseTable& table = DataManager::rovoraBeastResponseTable();
  if (table.Has(beast_response_id)) {
    _textBoxText->SetText(table.GetText(beast_response_id));
    co_await nest->PlayResponseAnimation(table.GetMotionName(beast_response_id));
  } else {
    log::Error(Format("there is no response of a beast {0}", beast_response_id));
    _textBoxText->SetText("……");
  }
  co_await Called([&](Callback<> shown) { _textBox->FadeIn(shown); });
}

void RovoraEventContactView::ShowReward(const std::string& text, const RewardInfo* present) {
  _textBox->FadeOut();
  _gainTextBoxText->SetText(text);
  _gainTextBox->FadeIn();
  if (!present) return;

  // Finishes what an earlier reward or HideGainedItem left running before picture, alpha and
  // activity are set anew. Otherwise an old fade would work against the new present.
  reward_motion.CompleteTweens();
  ShowPicture(_gainItemImage, DataManager::GetItemSpriteFileName(ItemID{present->id}));
  _gainItemImage->SetAlpha(1);
  // The pattern groups thousands, so a count of 1200 reads "+1,200".
  _gainItemCountText->SetText(Format("+{0:#,0}", present->count));
  _gainItemEffect->Parent()->SetActive(true);
  ScaleTo(_gainItemEffect, {1, 1}, RewardItemAnimTime).In(reward_motion);
  ScaleTo(&_gainItemImage->Node(), GainDropItemSize, RewardItemAnimTime)
      .With(Ease::OutBack)
      .In(reward_motion);
  FadeTo(_gainItemCountText, 1, RewardItemAnimTime).In(reward_motion);
  AudioManager::Instance()->PlaySe("item_get_se");
}

void RovoraEventContactView::ShowSelectCommand() {
  // Started without waiting, so the beast's end animation runs alongside the fading of the present
  // and its box.
  Start(nest->PlayEndAnimation());
  HideGainedItem();
  _gainTextBox->FadeOut();
}

void RovoraEventContactView::HideGainedItem() {
  ScaleTo(_gainItemEffect, {}, RewardItemAnimTime).In(reward_motion);
  FadeTo(_gainItemCountText, 0, RewardItemAnimTime).In(reward_motion);
  // The icon fades at its full size, and only then is its scale set to 0, so that the next present
  // can grow from nothing again. Deactivating the light's parent also has to wait for this, or the
  // fade would be cut short.
  FadeTo(_gainItemImage, 0, RewardItemAnimTime)
      .In(reward_motion)
      .Then({this, [this] {
               _gainItemImage->Node().place.SetScale(0);
               _gainItemEffect->Parent()->SetActive(false);
             }});
}

Task RovoraEventContactView::SwitchDisplayUI(bool visible) {
  Tween fade;
  for (const Ref<CanvasGroup>& group : _uiOffCanvasGroups) {
    // Touches are refused from the start in both directions, so a half-faded control cannot be
    // pressed. They return after the fade, and only if the controls are now visible.
    group->SetTakesTouches(false);
    fade = FadeTo(group, visible ? 1 : 0, RewardItemAnimTime);
  }
  // Waiting for the last fade is enough, because all of them start together and take the same
  // time.
  co_await fade;
  for (const Ref<CanvasGroup>& group : _uiOffCanvasGroups) group->SetTakesTouches(visible);
}

}  // namespace velumen
