/*
 * Shows, moves, tints and closes the still pictures of a story's stage. PlayCommand hands a
 * command to its Play overload; showing files a picture in dict under the script's name, and later
 * commands for that picture look it up there. An unknown name is logged by Change and Close and
 * passed over by the others. Times go through ParseFadeTime, so play_speed stretches them.
 */
#include "game/story/stage/QxImageController.h"

#include "engine/base/Log.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "game/story/StoryCommands.h"
#include "game/story/StoryInfo.h"

namespace velumen {
namespace {

const Registered<QxImageController> registered;

constexpr Vec2 kBottomMiddle{0.5f, 0};

}  // namespace

void QxImageController::PlayCommand(const StoryCommand& command) {
  namespace C = ImageCommandType;
  command
      .HandTo<C::Show, C::Move, C::Shadow, C::Scale, C::Change, C::Layer, C::Close, C::StillOn, C::StillOff>(
          [this](const auto& known) { Play(known); });
}

void QxImageController::Play(const ImageCommandType::Show& show) {
  const auto picture = Instantiate<StoryImage>(&Node());
  // A picture that is not loaded gets no order, but is still filed under its name below, so a
  // later Change can fill it.
  if (picture->ShowPicture(show.filename)) picture->canvas()->SetOrderNumber(show.layer);
  if (const auto wipe = StoryImage::GetMaterialByFadeType(show.fadeType)) {
    picture->img()->SetMaterial(*wipe);
    ShadeTo(picture->img(), StoryImage::kWipe, 1, ParseFadeTime(show.time));
  } else {
    picture->img()->SetAlpha(0);
    FadeTo(picture->img(), 1, ParseFadeTime(show.time));
  }
  Place& place = picture->Node().place;
  if (show.anchoredPos == ImageCommandType::kBottom) {
    place.SetPivot(kBottomMiddle);
    place.SetAnchors(kBottomMiddle, kBottomMiddle);
  }
  // Set after the pivot and anchors, from which the position is measured.
  place.SetAnchored(StoryInfo::GetPosbyInputVector(show.pos));
  dict.Put(show.systemName, picture);
}

void QxImageController::Play(const ImageCommandType::Move& move) {
  if (const auto picture = dict.Find(move.systemName))
    MoveTo(&picture->Node(), StoryInfo::GetPosbyInputVector(move.pos), ParseFadeTime(move.time))
        .With(Ease::Linear);
}

void QxImageController::Play(const ImageCommandType::Shadow& shadow) {
  const auto picture = dict.Find(shadow.systemName);
  if (!picture) return;
  // A wipe's material would go on hiding part of the picture. With it gone the tint decides the
  // look: a value of 0.4 ends as a grey of 0.4 at full alpha.
  picture->img()->RemoveMaterial();
  TintTo(picture->img(), {shadow.value, shadow.value, shadow.value, 1}, ParseFadeTime(shadow.time));
}

void QxImageController::Play(const ImageCommandType::Scale& scale) {
  if (const auto picture = dict.Find(scale.systemName))
    ScaleTo(&picture->Node(), {scale.size, scale.size}, ParseFadeTime(scale.time));
}

void QxImageController::Play(const ImageCommandType::Change& change) {
  const auto picture = dict.Find(change.systemName);
  if (!picture)
    return log::Error("Story Error : The dictionary key is not present(Image).change.systemName:" +
                      change.systemName);
  picture->ShowPicture(change.filename);
  picture->canvas()->SetOrderNumber(change.layer);
}

void QxImageController::Play(const ImageCommandType::Layer& layer) {
  if (const auto picture = dict.Find(layer.systemName)) picture->canvas()->SetOrderNumber(layer.layer);
}

void QxImageController::Play(const ImageCommandType::Close& close) {
  // Take frees the name at once, so a new picture can use it while this one waits and fades. Were
  // the name still filed, Put would destroy this picture in mid-fade.
  const auto picture = dict.Take(close.systemName);
  if (!picture)
    return log::Error("Story Error : The dictionary key is not present(Image).close.systemName" +
                      close.systemName);
  const Ref<Image> image = picture->img();
  const float time = ParseFadeTime(close.time);
  std::optional<Material> wipe = StoryImage::GetMaterialByFadeType(close.fadeType);
  // The material comes with no progress set, and this wipe has to run from shown (1) to hidden
  // (0).
  if (wipe) wipe->Set(StoryImage::kWipe, 1.0f);
  wipe ? image->SetMaterial(*wipe) : image->RemoveMaterial();
  (wipe ? ShadeTo(image, StoryImage::kWipe, 0, time) : FadeTo(image, 0, time))
      .Delayed(ParseFadeTime(close.delayTime))
      .Then({picture, [picture] { picture->Node().Destroy(); }});
}

}  // namespace velumen
