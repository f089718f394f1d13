#pragma once

#include <array>
#include <span>
#include <string_view>
#include <vector>

#include "engine/draw/Material.h"
#include "engine/objects/Object.h"
#include "engine/time/Tween.h"
#include "game/data/CharaId.h"
#include "game/training/model/Definitions.h"

namespace velumen {

class CanvasGroup;
class Graphic;
class Label;
class QxButton;

/// What the screens of training share. No rule includes this.
namespace Ikusei::IkuseiUtil {

// In seconds.
inline constexpr float BottomViewFadeTime = 0.2f;
inline constexpr float ClickWaitTimeInAuto = 0.5f;
inline constexpr float MessageWaitTime = 1;
/// The pause of auto play in place of a touch. The tutorial's presenters lengthen it while they run.
float& TextWaitTimeInAuto();

inline constexpr float specialCommandCutInSlideWidth = 740;
/// Round the diagrams.
inline constexpr std::array<ParamType, IkuseiDefine::ParamTypeNum> DiagramOrder = {
    ParamType::Passion, ParamType::Happy, ParamType::Cool, ParamType::Pride, ParamType::Relax};

/// The scale that gives a thing of the world its own size below the main canvas.
Vec2 MainCanvasScaleReciprocal();

// Names of pictures. What no table knows gives an empty one.
std::string GetFaceIcon(CharaId charaId, bool hasCold, bool isAdult);
/// "gauge_" and `Relax` give "gauge_herb".
std::string LessonPicture(std::string_view prefix, ParamType type);

/// A rank and the one above it.
void SetRankText(ParamRankType leftRank, Label& left, Label& right);

// For `Graphic::SetMaterial`, which takes a copy.
Material GetGrayscaleMaterial();
Material GetFillOnGrayscaleTextureMaterial(Color color, float strength);
void SetEnabledGrayscaleButton(QxButton& button, bool isEnabled);

/// Hidden, and ready to be shown.
void InitializeCanvasGroup(const Ref<CanvasGroup>& group);
/// The trap: on a group that is shown already, or hidden already, the callback never comes.
void ShowCanvasGroup(const Ref<CanvasGroup>& group, Callback<> callback = {});
void HideCanvasGroup(const Ref<CanvasGroup>& group, Callback<> callback = {});

/// The mask slides in from the right at the size of the picture, stays, and closes.
void AnimateSpecialCommandCutIn(const Ref<Object>& mask, const Ref<Object>& baseImage,
                                Callback<> onFinish = {});
/// The plate drops to where it rests, stays, and fades. Kill the tween to end it early.
Tween AnimateCutInPlate(const Ref<CanvasGroup>& cutInPlate, Vec2 originalPos);

}  // namespace Ikusei::IkuseiUtil

}  // namespace velumen
