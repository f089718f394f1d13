/*
 * Helpers that the training screens share: picture names, rank texts, grey materials, and the
 * fades and slides of groups, cut-ins and plates. The animations set their starting state
 * themselves and switch the object off at the end, so the same object can be used again. For
 * canvas groups the active flag tells shown from hidden, and both directions finish a running fade
 * before they read it.
 */
#include "game/training/model/IkuseiScreenUtil.h"

#include "engine/Engine.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei::IkuseiUtil {

namespace {

constexpr float kGroupFade = 0.1f;

}  // namespace

// Returns a reference to one shared value, so an assignment changes the pause for every later
// reader.
float& TextWaitTimeInAuto() {
  struct AutoPause {
    float seconds = 0.1f;
  };
  return Service<AutoPause>().seconds;
}

Vec2 MainCanvasScaleReciprocal() {
  const float scale = 1 / Service<Screen>().WorldUnit();
  return {scale, scale};
}

std::string GetFaceIcon(CharaId charaId, bool hasCold, bool isAdult) {
  // Two characters have a grown-up form, with faces behind those of the cast.
  constexpr int kCast = 27, kFirstAdult = 5, kLastAdult = 6;
  int face = ToInt(charaId);
  if (face < 1 || face > kCast) return {};
  // Moves the two behind the cast: 5 becomes 5 + 28 - 5 = 28, and 6 becomes 29. Others keep their
  // number even when a grown-up is asked for.
  if (isAdult && face >= kFirstAdult && face <= kLastAdult) face += kCast + 1 - kFirstAdult;
  return Format("face_{0}_{1}", face, hasCold ? "cold" : "normal");
}

std::string LessonPicture(std::string_view prefix, ParamType type) {
  constexpr const char* kWords[] = {"spell", "sky", "herb", "flight", "rite"};
  // The check comes first, as the type's number minus one is the index into the words.
  return CheckConditionParamCode(ToInt(type)) ? std::string(prefix) + kWords[ToInt(type) - 1] : "";
}

void SetRankText(ParamRankType leftRank, Label& left, Label& right) {
  // Outside C to SPlus both labels keep the text they had.
  if (leftRank < ParamRankType::C || leftRank > ParamRankType::SPlus) return;
  left.SetText(GetParamRankText(leftRank));
  right.SetText(GetNextRankText(leftRank));
}

Material GetGrayscaleMaterial() {
  Material grey;
  grey.Set(standard::kGrey, 1.0f);
  return grey;
}

Material GetFillOnGrayscaleTextureMaterial(Color color, float strength) {
  Material filled = GetGrayscaleMaterial();
  filled.Set(standard::kFill, color.WithAlpha(strength));
  return filled;
}

void SetEnabledGrayscaleButton(QxButton& button, bool isEnabled) {
  button.SetEnabled(isEnabled);
  // Changes the material of the button's own picture; a button without one is still enabled or
  // disabled.
  if (const Ref<Image> image = button.TargetImage())
    image->GetMaterial().Set(standard::kGrey, isEnabled ? 0.0f : 1.0f);
}

void InitializeCanvasGroup(const Ref<CanvasGroup>& group) {
  group->SetAlpha(0);
  group->SetInteractable(false);
  group->Node().SetActive(false);
}

void ShowCanvasGroup(const Ref<CanvasGroup>& group, Callback<> callback) {
  // A group that is fading out stays active until the end. Without finishing that fade first, the
  // next line would take it for shown and drop the call.
  CompleteTweens(group);
  if (group->Node().IsActive()) return;
  group->Node().SetActive(true);
  FadeTo(group, 1, kGroupFade).Then({group, [group, callback] {
                                       // Touches count only once the group is fully visible;
                                       // hiding blocks them from its first moment.
                                       group->SetInteractable(true);
                                       callback();
                                     }});
}

void HideCanvasGroup(const Ref<CanvasGroup>& group, Callback<> callback) {
  CompleteTweens(group);
  if (!group->Node().IsActive()) return;
  group->SetInteractable(false);
  FadeTo(group, 0, kGroupFade).Then({group, [group, callback] {
                                       group->Node().SetActive(false);
                                       callback();
                                     }});
}

void AnimateSpecialCommandCutIn(const Ref<Object>& mask, const Ref<Object>& baseImage, Callback<> onFinish) {
  constexpr float kMove = 16 / 60.0f, kClosesAt = 140 / 60.0f;
  // Restores the full size, since the closing move of an earlier cut-in left the height at 0.
  mask->place.SetSize(baseImage->place.Size());
  mask->place.SetLocalX(specialCommandCutInSlideWidth);
  mask->SetActive(true);
  MoveLocalToX(mask, 0, kMove);
  // Closing starts after 140/60, about 2.33 seconds, and takes 16/60 more, so the callback comes
  // after about 2.6 seconds.
  ResizeToHeight(mask, 0, kMove).Delayed(kClosesAt).Then({mask, [mask, onFinish] {
                                                            mask->SetActive(false);
                                                            onFinish();
                                                          }});
}

// The plate waits above its resting place for 1 second, drops until 1.3, rests until 4 and is gone
// at 4.3.
Tween AnimateCutInPlate(const Ref<CanvasGroup>& cutInPlate, Vec2 originalPos) {
  constexpr float kMove = 0.3f, kDropsAt = 1, kFadesAt = kDropsAt + 3;
  const float height = Service<Screen>().IsTall() ? 520 : 380;
  const Ref<Object> plate = &cutInPlate->Node();
  plate->SetActive(true);
  // An earlier run faded it to 0, so it must be made visible again.
  cutInPlate->SetAlpha(1);
  plate->place.SetLocal(originalPos + Vec2{0, height});
  return Sequence(plate)
      .Insert(kDropsAt, MoveLocalToY(plate, originalPos.y, kMove))
      .Insert(kFadesAt, FadeTo(cutInPlate, 0, kMove))
      .Then({plate, [plate] { plate->SetActive(false); }});
}

}  // namespace velumen::Ikusei::IkuseiUtil
