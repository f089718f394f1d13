#include "game/training/model/IkuseiScreenUtil.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei::IkuseiUtil {

namespace {

constexpr float kGroupFade = 0.1f;

/// Each template is called by the place's name and one of these endings.
struct PlaceViews {
  SpecialCommandId id;
  std::string_view endings;
};
using enum SpecialCommandId;
constexpr PlaceViews kPlaceViews[] = {
    {Talk, "ActionButton Terminal CutIn"},
    {Dance, "ActionButton Terminal CutIn"},
    {Prophecy, "ActionButton Terminal ScenarioResult"},
    {Dreaming, "ActionButton CutIn"},
    {Sagasu, "ActionButton CutIn PartnerCharacter"},
    {Garden, "ActionButton Terminal HarvestBonus"},
    {Hirameki, "ActionButton CutIn"},
    {Hunt, "ActionButton Terminal CutIn"},
    {Report, "ActionButton Terminal Info CutIn"},
    {Potion, "ActionButton CutIn"},
    {Chousa, "ActionButton Terminal CutIn PartnerCharacter"},
    {Adventure, "ActionButton Terminal EffectTurn CutIn"},
    {InstructBook, "ActionButton Terminal CutIn CommuButton ScenarioResult"},
    {Ship, "ActionButton CutIn Terminal"},
    {Memories, "ActionButton CutIn"},
    {Osasoi, "ActionButton Terminal CommuButton CutIn ItemView PartnerCharacter ScenarioResult"},
    {Assembly, "ActionButton Terminal InOperationTurn CutIn"},
    {Omotenashi, "ActionButton Terminal Gauge CommuNum CutIn"},
    {Teaparty, "ActionButton Terminal CutIn EffectView"},
    {Fishing, "ActionButton Terminal CutIn CommuButton"},
    {Houboku, "ActionButton CommuButton CutIn ResultWin SheepCounter Terminal"},
    {MagicalHouseGarden, "HintBubble"},
    {LimitedSpot, "SpriteManager ActionButton CutIn Terminal RandomAreaTurn PartnerCharacter"},
};

Template TemplateOrNone(const std::string& name) {
  try {
    return Template::Named(name);
  } catch (const std::exception& error) {
    log::Warning(error.what());
    return {};
  }
}

}  // namespace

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

std::vector<Template> GetSpecialCommandPrefabList(SpecialCommandId id) {
  const auto* place = std::ranges::find(kPlaceViews, id, &PlaceViews::id);
  if (place == std::end(kPlaceViews)) return {};
  const std::string name = id == InstructBook ? "Instruct" : NameOf(id);
  std::vector<Template> templates;
  for (const std::string_view ending : Words(place->endings))
    templates.push_back(TemplateOrNone(name + std::string(ending)));
  return templates;
}

Template GetResultBonusPrefab() { return TemplateOrNone("ResultBonus"); }

void SetRankText(ParamRankType leftRank, Label& left, Label& right) {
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
  if (const Ref<Image> image = button.TargetImage())
    image->GetMaterial().Set(standard::kGrey, isEnabled ? 0.0f : 1.0f);
}

void InitializeCanvasGroup(const Ref<CanvasGroup>& group) {
  group->SetAlpha(0);
  group->SetInteractable(false);
  group->Node().SetActive(false);
}

void ShowCanvasGroup(const Ref<CanvasGroup>& group, Callback<> callback) {
  CompleteTweens(group);
  if (group->Node().IsActive()) return;
  group->Node().SetActive(true);
  FadeTo(group, 1, kGroupFade).Then({group, [group, callback] {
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
  mask->place.SetSize(baseImage->place.Size());
  mask->place.SetLocalX(specialCommandCutInSlideWidth);
  mask->SetActive(true);
  MoveLocalToX(mask, 0, kMove);
  ResizeToHeight(mask, 0, kMove).Delayed(kClosesAt).Then({mask, [mask, onFinish] {
                                                            mask->SetActive(false);
                                                            onFinish();
                                                          }});
}

Tween AnimateCutInPlate(const Ref<CanvasGroup>& cutInPlate, Vec2 originalPos) {
  constexpr float kMove = 0.3f, kDropsAt = 1, kFadesAt = kDropsAt + 3;
  const float height = Service<Screen>().IsTall() ? 520 : 380;
  const Ref<Object> plate = &cutInPlate->Node();
  plate->SetActive(true);
  cutInPlate->SetAlpha(1);
  plate->place.SetLocal(originalPos + Vec2{0, height});
  return Sequence(plate)
      .Insert(kDropsAt, MoveLocalToY(plate, originalPos.y, kMove))
      .Insert(kFadesAt, FadeTo(cutInPlate, 0, kMove))
      .Then({plate, [plate] { plate->SetActive(false); }});
}

}  // namespace velumen::Ikusei::IkuseiUtil
