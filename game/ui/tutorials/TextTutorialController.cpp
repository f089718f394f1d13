/*
 * Plays steps made of texts, pointers, an arrow and lifted controls over a curtain. `Pass` fades
 * the old texts out, rebuilds them from the templates while they are invisible and fades the new
 * ones in. It then closes the tutorial, becomes `Ready`, or leaves it to the feature to go on.
 */
#include "game/ui/tutorials/TextTutorialController.h"

#include "engine/draw/Fades.h"
#include "engine/text/Label.h"

namespace velumen {
namespace {

const Registered<TextTutorialController> registered;

constexpr float kTextCurtainAlpha = 0.65f;
constexpr float kTextFade = 0.2f;
// A little longer than `kTextFade`, so the old texts are gone before they are replaced.
constexpr float kTextsGone = 0.21f;

// Lets the lists of a step be shorter than its texts or points: a missing position is (0, 0), a
// missing rotation 0.
template <class T>
T AtOrZero(const std::vector<T>& list, std::size_t at) {
  return at < list.size() ? list[at] : T{};
}

}  // namespace

void TextTutorialController::Init(std::vector<Info> steps) {
  if (steps.empty()) return InstantClose();
  info = std::move(steps);
  StartTutorial();
}

// Steps added before `Init` are dropped, as the list is still empty.
void TextTutorialController::AddInfo(const std::vector<Info>& steps) {
  if (!info.empty()) info.insert(info.end(), steps.begin(), steps.end());
}

Task TextTutorialController::Pass() {
  const Info step = info[index];  // a copy: hooks may add steps
  Arrow->SetActive(false);
  // A second tap on the control that led here would skip this step unseen.
  cant_touch_obj->SetActive(true);
  if (!RunHook(step.start_callback)) co_return;
  if (step.return_all_images) ReleaseAllHighlight();
  if (SetCurtain(step.show_curtain, kTextCurtainAlpha)) co_await Seconds(kCurtainWait);

  FadeTexts(0, kTextFade);
  co_await Seconds(kTextsGone);
  Highlight(step.highlight_images);
  WriteTexts(step);
  // Without texts the group stays at alpha 0, and with it the points that were just made.
  if (!step.text.empty()) {
    FadeTexts(1, kTextFade);
    co_await Seconds(kTextFade);
  }

  cant_touch_obj->SetActive(!step.restrict_tap_highlight);
  if (IsSet(step.arrow_pos)) {
    BobArrow(step.arrow_pos);
    Arrow->place.SetScaleY(step.arrow_pos_ref == PosRef::up ? 1 : -1);
    Arrow->SetActive(true);
  }
  if (!RunHook(step.click_callback)) co_return;
  // Comes after `click_callback`, so the hook still runs on the step that closes.
  if (step.close_end) {
    CloseWin();
  } else if (!step.restrict_tap_highlight) {
    status = Status::Ready;
  }
}

Tween TextTutorialController::FadeTexts(float alpha, float seconds) {
  KillTweens(text_parent_group);
  return FadeTo(text_parent_group, alpha, seconds);
}

void TextTutorialController::WriteTexts(const Info& step) {
  const Ref<Object> texts = &text_parent_group->Node();
  for (const Ref<Object>& old : texts->Children()) old->Destroy();
  for (std::size_t i = 0; i < step.point_pos.size(); ++i) {
    const Ref<Object> point = point_prefab.Make(texts);
    point->place.SetAnchored(step.point_pos[i]);
    point->place.SetAngle(AtOrZero(step.point_rotation, i));
  }
  for (std::size_t i = 0; i < step.text.size(); ++i) {
    // An empty text keeps its number: in {"a", "", "b"} the last still takes the third position.
    if (step.text[i].empty()) continue;
    const Ref<Object> hint = text_prefab.Make(texts);
    hint->FindBelow<Label>()->SetText(step.text[i]);
    hint->place.SetAnchored(AtOrZero(step.text_pos, i));
  }
}

void TextTutorialController::CloseWin() {
  if (!BeginClosing()) return;
  FadeCurtain(0, kClosingFade).Then({this, [this] { Finish(); }});
  FadeTexts(0, kClosingFade);
}

void DataManager::InitTutorialController(std::vector<TextTutorialController::Info> steps,
                                         const Ref<Object>& parent) {
  const auto last = TextTutorialController::Instance();
  // One that is only fading out is finished at once to free `Instance`; otherwise the new one
  // would be refused until the fade ends.
  if (last && last->GetStatus() == TutorialOverlay::Status::Closing) last->InstantClose();
  if (const auto tutorial = Instantiate<TextTutorialController>(parent)) tutorial->Init(std::move(steps));
}

}  // namespace velumen
