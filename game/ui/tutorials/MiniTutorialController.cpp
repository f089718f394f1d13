/*
 * Plays a list of steps one at a time. `Pass` sets each up in a fixed order: the old bubble goes,
 * the guide walks and speaks, the arrow and the lifted controls appear, and only then is the step
 * open to taps. Hooks run between these stages and may add steps, and `Pass` stops when `RunHook`
 * returns false. Closing lets the guide run off and then destroys the whole object.
 */
#include "game/ui/tutorials/MiniTutorialController.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "game/ui/tutorials/TutorialBubble.h"

namespace velumen {
namespace {

const Registered<MiniTutorialController> registered;

constexpr float kCurtainAlpha = 0.5f;
constexpr float kLateCurtainAlpha = 0.4f;
constexpr float kAnimationWait = 0.6f;
constexpr float kGlideTime = 0.95f;
constexpr float kTimeToRunOff = 2;

// At 0 the arrow points up, and positive angles turn it to the left, so `topLeft` is 45 and
// `right` is -90. `none` counts as up; a value outside the enum is logged and gives 0 too.
float AngleOf(PosRef direction) {
  switch (direction) {
    case PosRef::up:
    case PosRef::none:
      return 0;
    case PosRef::down:
      return 180;
    case PosRef::topRight:
      return -45;
    case PosRef::right:
      return -90;
    case PosRef::lowRight:
      return -135;
    case PosRef::topLeft:
      return 45;
    case PosRef::left:
      return 90;
    case PosRef::lowLeft:
      return 135;
  }
  log::Error("異常な値です。" + std::to_string(ToInt(direction)));
  return 0;
}

}  // namespace

void MiniTutorialController::Init(MissionCharaId chara_id, std::vector<Info> steps) {
  if (steps.empty()) return InstantClose();
  info = std::move(steps);
  kyara.Load(chara_id, {this, [this] { StartTutorial(); }});
}

// Does nothing while the list is empty, so steps added before `Init` are lost.
void MiniTutorialController::AddInfo(const std::vector<Info>& steps) {
  if (!info.empty()) info.insert(info.end(), steps.begin(), steps.end());
}

void MiniTutorialController::AddFinalInfo(const std::vector<Info>& steps) {
  final_info.insert(final_info.end(), steps.begin(), steps.end());
}

// Moves the final steps over once the list has run out. With two steps, `index` 2 and one final
// step, the list grows to three and the answer is true; at `index` 3 `final_info` is empty and it
// is false.
bool MiniTutorialController::HasPass() {
  if (index >= std::ssize(info)) AddInfo(std::exchange(final_info, {}));
  return index < std::ssize(info);
}

Task MiniTutorialController::Pass() {
  const Info step = info[index];  // a copy: hooks may add steps
  Arrow->SetActive(false);
  cant_touch_obj->SetActive(true);
  bubble->FinishTyping();
  // Kept in members because `CloseWin` doesn't know the step. They are set before the first hook,
  // so a hook that closes the tutorial gets the callbacks of this step.
  close_callback = step.close_callback;
  destroy_callback = step.destroy_callback;
  if (!RunHook(step.pass_start_callback)) co_return;

  // Releasing goes before `Highlight`, so a control that is in both lists ends up lifted.
  Release(step.return_images);
  if (step.return_all_images) ReleaseAllHighlight();
  if (SetCurtain(step.show_curtain, kCurtainAlpha)) co_await Seconds(kCurtainWait);
  if (bubble->IsShown() && !step.leave_last_serifu) {
    bubble->Hide();
    co_await Seconds(TutorialBubble::kFadeTime);
  }

  if (IsSet(step.mini_pos)) co_await WalkTo(step.mini_pos);
  if (!RunHook(step.mini_chara_move_callback)) co_return;
  if (!step.serifu.empty()) {
    Say(step);
    co_await Seconds(TutorialBubble::kFadeTime);
  }

  ShowArrow(step);
  Highlight(step.highlight_images);
  if (!RunHook(step.click_callback)) co_return;
  if (step.show_curtain_late && !IsCurtainUp()) FadeCurtain(kLateCurtainAlpha, kCurtainRise);
  if (step.animation != MiniKyaraAnimation::none) {
    kyara.Play(step.animation);
    co_await Seconds(kAnimationWait);
  }

  cant_touch_obj->SetActive(!step.restrict_tap_highlight);
  // `status` is not set to `Ready` here, and `end_auto_next_pass` has no effect on such a step.
  if (step.restrict_tap_highlight) co_return;
  status = Status::Ready;
  if (step.end_auto_next_pass) SkipToNextPass();
}

Task MiniTutorialController::WalkTo(Vec2 place) {
  co_await NextFrame();
  kyara.Enter(highlight_parent, place.y);
  if (!kyara || kyara.Position() == place) co_return;
  co_await kyara.WalkTo(place);
}

void MiniTutorialController::Say(const Info& step) {
  // Other directions leave the side as it was: after a `down`, a step with `none` or `left` still
  // speaks below the guide.
  if (step.serifu_pos_ref == PosRef::up || step.serifu_pos_ref == PosRef::down)
    last_serifu_pos = step.serifu_pos_ref;
  if (kyara) bubble->StandBy(kyara.Position(), last_serifu_pos == PosRef::up);
  bubble->Say(step.serifu);
}

void MiniTutorialController::ShowArrow(const Info& step) {
  const auto [from, to] = step.arrow_pos_move;
  if (!IsSet(step.arrow_pos) && !IsSet(from) && !IsSet(to)) return;
  // A glide loops without end, so one left from an earlier step would go on moving the arrow.
  KillTweens(Arrow);
  Arrow->SetActive(true);
  if (step.arrow_setpos_after) return;
  if (IsSet(step.arrow_pos)) return SetArrowAfter(step.arrow_pos, step.arrow_pos_ref);
  Arrow->place.SetAnchored(from);
  Arrow->place.SetAngle(AngleOf(step.arrow_pos_ref));
  MoveTo(Arrow, to, kGlideTime).With(Ease::InOutSine).Looping(-1, Loop::ThereAndBack);
}

void MiniTutorialController::SetArrowAfter(Vec2 pos, PosRef direction) {
  BobArrow(pos);
  Arrow->place.SetAngle(AngleOf(direction));
  Arrow->SetActive(true);
}

void MiniTutorialController::SetLayerName(Layer layer) {
  Node().Find<Canvas>()->SetLayer(layer);
  kyara.TakeOrder();
}

void MiniTutorialController::CloseWin() {
  if (!BeginClosing()) return;
  ReleaseAllHighlight();
  cant_touch_obj->SetActive(false);  // it would cover the controls of a tutorial that follows
  Arrow->SetActive(false);
  bubble->Hide();

  // The end belongs to the object: `DestroyTutorialController` takes this component away before it comes.
  const Ref<Object> root = &Node();
  // Holds its own copy of `destroy_callback`, since the member goes with the component.
  const Callback<> finish{root, [root, destroyed = destroy_callback] {
                            root->Destroy();
                            destroyed();
                          }};
  // Read before the fade starts. It helps to pick the end to wait for: the guide's run, the
  // curtain's fade, or none.
  const bool curtain_shows = black_cur->GetColor().a > 0;
  const Tween curtain_gone = FadeCurtain(0, kClosingFade);
  if (kyara) {
    kyara.RunOff().Then(finish);
  } else if (curtain_shows) {
    curtain_gone.Then(finish);
  } else {
    finish();
  }
  close_callback();
}

void MiniTutorialController::Finish() {
  TutorialOverlay::Finish();
  destroy_callback();
}

void DataManager::InitTutorialController(MissionCharaId guide,
                                         std::vector<MiniTutorialController::Info> steps,
                                         const Ref<Object>& parent) {
  DestroyTutorialController();
  if (const auto tutorial = Instantiate<MiniTutorialController>(parent))
    tutorial->Init(guide, std::move(steps));
}

void DataManager::DestroyTutorialController() {
  const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
  if (tutorial) tutorial->CloseWin();
  if (!tutorial) return;  // with nothing to fade it has gone at once
  // The object stays behind for the guide's run, for two seconds at the most; taking away the
  // component frees `Instance` now.
  tutorial->Node().Destroy(kTimeToRunOff);
  tutorial->Destroy();
}

}  // namespace velumen
