/*
 * Slides a band with the lesson's pictures and title across the screen while the faces of those
 * who join, or a lantern when nobody does, hop up. `Initialize` has to run first, as `Animate`
 * picks the faces by slot from the puppets made there. One tween carries the whole show: `Animate`
 * waits for it and `Skip` completes it.
 */
#include "game/training/lessons/CommuPlayingView.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/training/model/IkuseiScreenUtil.h"

namespace velumen::Ikusei {

namespace {

const Registered<CommuPlayingView> registered;

constexpr float kBandAway = 920;

}  // namespace

void CommuPlayingView::Initialize(const std::vector<PartnerFace>& faces) {
  for (const PartnerFace& face : faces) {
    puppets.push_back(puppet.Make(puppetParent));
    puppets.back()->Child("face")->Find<Image>()->SetSprite(
        IkuseiUtil::GetFaceIcon(face.charaId, false, face.isAdult));
  }
}

Task CommuPlayingView::Animate(ParamType type, std::string titleText, std::vector<PartnerType> joinPartner) {
  // The last step of a slide hides the band, so an earlier one must be over before the band is set
  // up anew.
  Skip();
  baseImage->SetSprite(IkuseiUtil::LessonPicture("lesson_band_", type));
  frontImage->SetSprite(IkuseiUtil::LessonPicture("lesson_band_front_", type));
  lesson->SetSprite(IkuseiUtil::LessonPicture("lesson_", type));
  title->SetText(titleText);
  band->place.SetAnchoredX(-kBandAway);
  band->SetActive(true);

  // It rushes in, drifts through the middle, and rushes out.
  const Curve lingering{
      {{0, 0, 4, 4}, {0.18f, 0.48f, 0.06f, 0.06f}, {0.82f, 0.52f, 0.06f, 0.06f}, {1, 1, 4, 4}}};
  const Sequence slide = Sequence(this).Append(MoveToX(band, kBandAway, 2).With(lingering));
  // The hop is relative: 30 up from wherever the puppet stands. Its place must therefore be set
  // again for each lesson, or it would climb higher every time.
  const auto hop = [&slide](Ref<Object> puppet, float after) {
    slide.Insert(after, MoveToY(puppet, 30, 0.5f).Relative().With(Ease::OutBack));
  };
  for (const Ref<Object>& each : puppets) each->SetActive(false);
  const int count = std::ssize(joinPartner);
  const float scale = count > 3 ? 0.66f : 1;
  lantern->SetActive(count == 0);
  lantern->place.SetAnchored({0, 30});
  if (count == 0) hop(lantern, 0.5f);
  for (int k = 0; k < count; ++k) {
    const Ref<Object> face = GetPartnerInfoTransform(joinPartner[k]);
    face->SetActive(true);
    face->place.SetScale(scale);
    face->place.SetAngle(k % 2 ? -4 : 6);
    // The row is centred on 0. Two faces stand at -100 and 100; five, shrunk to 0.66, stand 132
    // apart from -264 to 264.
    face->place.SetAnchored({(k - (count - 1) / 2.0f) * 200 * scale, 30 * scale});
    hop(face, 0.4f + 0.1f * (k + 1));
  }
  slideTweener = slide.Then({this, [this] { band->SetActive(false); }});
  co_await slideTweener;
}

}  // namespace velumen::Ikusei
