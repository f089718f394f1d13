/*
 * Plays the entrance of a Disaster: a band fades in, then unfolds into a window while the blurred
 * picture behind it sharpens, and `Hide` folds it up again. `Show` puts the parts in their
 * starting state and loads the figure and the background, and `OpenWindow` runs only once these
 * are there. `showings` ties a load to its `Show`, so that a later `Show` or `Hide` makes its
 * callback do nothing. `moving` holds the current sequence, and `countdown` refreshes the time
 * left until it runs out.
 */
#include "game/training/windows/DisasterAppearView.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/words/Countdowns.h"
#include "game/data/MissionCharaPosition.h"
#include "game/resources/characters/DisasterFigure.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen::Ikusei {
namespace {

const Registered<DisasterAppearView> registered;

constexpr int kHighestRank = 4;
constexpr float kBandHeight = 203.36f, kBandY = 89.1f, kWindowHeight = 644, kWindowY = 166.5f,
                kUnfolding = 1 / 3.0f;
constexpr char kBlur[] = "_Blur", kBlurShader[] = "disaster blur";

}  // namespace

// The square root in the shader spreads the twelve samples evenly over the disc instead of
// crowding them at its centre. At a `_Blur` of 30 the outermost lies nearly 15 pixels out.
void DisasterAppearView::Build() {
  // Samples on a spiral, whose radius in pixels is half of `_Blur`.
  Service<Shaders>().Add(kBlurShader, R"(
    uniform float _Blur;
    vec4 Shade(vec2 uv) {
      vec2 reach = 0.5 * _Blur / vec2(720.0, 626.0);
      vec4 sum = vec4(0.0);
      for (float i = 0.5; i < 12.0; ++i)
        sum += texture(_MainTex, uv + reach * sqrt(i / 12.0) * vec2(cos(i * 2.4), sin(i * 2.4)));
      return sum / 12.0;
    })");
  // The camera takes in half its target's height on either side of the centre, at the screen's
  // scale: a target 600 high gives 300 times the world unit.
  cam->SetHalfHeight(cam->Target()->Size().y / 2 * Service<Screen>().WorldUnit());
  rawImage->SetTexture(cam->Target());
}

void DisasterAppearView::Blur(float amount) {
  // The material is set each time because `OpenWindow` removes it once the picture is sharp, and
  // the amount belongs to the material.
  rawImage->SetMaterial(Material(kBlurShader));
  rawImage->GetMaterial().Set(kBlur, amount);
}

void DisasterAppearView::Initialize(Handlers given) { handlers = std::move(given); }

void DisasterAppearView::Show(const MissionSelectInfo::YakusaiInfo& shown, Callback<> hidden, bool canTap,
                              Callback<> showFinish) {
  // This returns before anything is changed, so a window already open stays as it is, and
  // `showFinish` is not called.
  if (!shown.Exist()) return hidden();
  moving.Kill();
  info = shown;
  onHide = std::move(hidden);
  Node().SetActive(true);
  SetCanTap(canTap);
  cutIn->SetAlpha(0);
  // An earlier `Hide` leaves the height at 0, so the band needs its size and place back before it
  // fades in.
  cutIn->Node().place.SetHeight(kBandHeight);
  cutIn->Node().place.SetLocalY(kBandY);
  band->SetColor(StyleColor(info.rank == kHighestRank ? "coral" : "wine"));
  bandTitle->SetAlpha(1);
  scenery->SetActive(false);
  cameraman->SetActive(true);
  Blur(30);
  canvasObject->SetActive(false);

  classText->SetText(LocalizedGroup("MISSION_DATA_RANK_TEXT_{0}", info.rank));
  nameAndLevelText->SetText(Format("{0}   Lv.{1}", info.name, info.level));
  // Positions outside this range have no sprite. The check also keeps the index below, which is
  // the position's number less one, within the three pictures.
  const bool has_position = info.pos >= MissionCharaPosition::sky && info.pos <= MissionCharaPosition::marine;
  positionImage->Node().SetActive(has_position);
  if (has_position) positionImage->SetSprite(positionSprite[ToInt(info.pos) - 1]);
  // The old loop is stopped first, or two of them would write to the same label.
  countdown.Stop();
  countdown = Start(SetLimitTimeCo());

  using enum ResourceManager::FileType;
  const std::string model = DisasterFigureFile(info.yakusai_model_id);
  ResourceManager::Instance()->LoadMultipleByList({{model, Object}, {info.butai_info.GetBGName(), Sprite}},
                                                  {this, [=, this, showing = ++showings] {
                                                     // If `showings` went from 4 to 5 in this `Show`, the
                                                     // callback holds 5. A `Hide` in the meantime makes
                                                     // it 6, and the late result is dropped.
                                                     if (showing != showings) return;
                                                     // The figure of an earlier `Show` is still there if
                                                     // no `Hide` came between.
                                                     if (disaster) disaster->Node().Destroy();
                                                     disaster = InstantiateMiniKyaraDirect(
                                                         model, disasterParent, 26.775f);
                                                     baseImage->SetSprite(info.butai_info.GetBGName());
                                                     OpenWindow(showFinish);
                                                   }});
}

void DisasterAppearView::OpenWindow(Callback<> showFinish) {
  using namespace IkuseiSoundManager;
  const Ref<Object> frame = &cutIn->Node();
  PlaySE(info.rank == kHighestRank ? SENameDisasterSuperCutIn : SENameDisasterCutIn1);
  // The fade takes 0.2 seconds, the band stands for 1, the unfolding takes a third and the open
  // window waits 1 more, so `showFinish` comes after about 2.5. Height, place and blur are joined
  // to move as one, while the title is gone halfway through.
  moving = Sequence(this)
               .Append(FadeTo(cutIn, 1, 0.2f))
               .Wait(1)
               .Call({this,
                      [this] {
                        scenery->SetActive(true);
                        PlaySE(SENameDisasterCutIn2);
                      }})
               .Append(ResizeToHeight(frame, kWindowHeight, kUnfolding))
               .Join(MoveLocalToY(frame, kWindowY, kUnfolding))
               .Join(ShadeTo(rawImage, kBlur, 0.0f, kUnfolding))
               .Join(FadeTo(bandTitle, 0, kUnfolding / 2))
               .Call({this,
                      [this] {
                        rawImage->RemoveMaterial();  // a sharp picture needs no twelve samples
                        canvasObject->SetActive(true);
                      }})
               .Wait(1)
               .Call(std::move(showFinish));
}

void DisasterAppearView::SetCanTap(bool canTap) { unTapCurtain->SetActive(!canTap); }

void DisasterAppearView::Hide(bool isDiscontinue, Callback<> onFinish) {
  const Ref<Object> frame = &cutIn->Node();
  ++showings;
  moving.Kill();
  canvasObject->SetActive(false);
  // The shading below needs a material to work on, and an open window has none. An amount of 0
  // keeps the picture sharp at the start, from where it blurs to 100 if the Disaster is let go.
  Blur(0);
  moving = Sequence(this)
               .Append(ResizeToHeight(frame, 0, kUnfolding))
               .Join(MoveLocalToY(frame, kBandY, kUnfolding))
               .Join(ShadeTo(rawImage, kBlur, isDiscontinue ? 100.0f : 0.0f, kUnfolding))
               .Then({this, [this, onFinish] {
                        Node().SetActive(false);
                        if (disaster) disaster->Node().Destroy();
                        // The image lets go of the background before its resource is unloaded.
                        baseImage->SetSprite(Sprite());
                        ResourceManager::Instance()->UnloadResource(info.butai_info.GetBGName());
                        // `onHide` is taken out before either callback runs. A `Show` called from
                        // `onFinish` can then store its own, while the old one still runs once.
                        const Callback<> hidden = std::exchange(onHide, {});
                        onFinish();
                        hidden();
                      }});
}

Routine DisasterAppearView::SetLimitTimeCo() {
  for (;;) {
    // `GetEndTime` is used as the time left. Raising it to at least zero keeps negative times off
    // the label and lets the test for exactly 0 end the loop, after the fight button has been
    // greyed.
    const TimeSpan left = std::max(TimeSpan(), info.GetEndTime());
    limitTimeText->SetText(countdown::AllHours(left));
    IkuseiUtil::SetEnabledGrayscaleButton(*subjugationButton, left.ticks > 0);
    if (left.ticks == 0) co_return;
    co_await Seconds(1);
  }
}

void DisasterAppearView::ShowRefusalWindow() {
  AskOkCancel(Localized("IKUSEI_VIEW_DISASTER_APPEAR_VIEW_REFUSE_TEXT"), handlers.onClickDiscontinue, {},
              Localized("IKUSEI_VIEW_DISASTER_APPEAR_VIEW_REFUSE_TITLE"));
}

}  // namespace velumen::Ikusei
