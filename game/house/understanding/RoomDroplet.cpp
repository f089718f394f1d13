/*
 * Runs the room's droplet drawer and the tea scene. The tab's button slides the drawer through
 * `MoveTab`; the droplet's button opens `DropletConfirmWindow`, whose callback starts
 * `PlayDropletAnim`. That routine changes the room behind a curtain, plays `DropletTea` and leaves
 * the chat open. A tap on the chat starts `BackToRoom`, which puts mode, size, face, teapot and
 * tap area back.
 */
#include "game/house/understanding/RoomDroplet.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/house/character/MagicalHouseLive2DController.h"
#include "game/house/room/RoomController.h"
#include "game/house/understanding/DropletConfirmWindow.h"
#include "game/house/understanding/DropletTea.h"
#include "game/house/understanding/RoomUnderstanding.h"
#include "game/house/wardrobe/RoomRewards.h"
#include "game/resources/characters/CharacterZoom.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/TouchBlock.h"

namespace velumen {
namespace {

const Registered<RoomDroplet> registered;

constexpr float kTabClosedX = 15, kTabOpenX = -220, kModelFade = 0.3f;

// For two wizards the height depends on age, 80 grown up and -100 otherwise; five others get 80 at
// either age, and the rest 0.
float GetDropletAnimPosY(CharaId chara, bool adult) {
  using enum CharaId;
  if (chara == nora || chara == noen) return adult ? 80 : -100;
  return chara == isetin || chara == sera || chara == sifrin || chara == violet || chara == milaho ? 80 : 0;
}

void FadeModel(float alpha) {
  // There may be no model at the moment; then nothing fades.
  if (const auto model = RoomController::Instance()->live2DController->Live2D())
    model->Fade(alpha, kModelFade);
}

}  // namespace

// The drawer stands among the room's controls, with which it fades.
void RoomDroplet::Build() {
  dropletTabButton->Node().Find<QxButton>()->OnClick.Add(this, &RoomDroplet::OnDropletTabButton);
  dropletButton->Find<QxButton>()->OnClick.Add(this, &RoomDroplet::OnDroplet);
}

void RoomDroplet::Show() {
  const CharaId chara = RoomController::Instance()->Chara();
  chatText->SetText(
      Localized("WIZARD_ROOM_DROPLET_TEXT", DataManager::chara_info_table().GetCharaInfo(chara).chara_name));
  dropletCountText->SetText(
      Localized("WIZARD_ROOM_DROPLET_COUNT_TEXT", DataManager::my_item().GetitemCount(Util::droplet_item)));
}

// The tab goes between x = 15 and x = -220 and takes no touches on the way. The droplet's button
// is on during the slide in both directions and goes off at the end of a closing one, so it can be
// seen sliding away.
void RoomDroplet::MoveTab(bool open, float seconds) {
  is_tab_open = open;
  dropletTabButton->SetTakesTouches(false);
  dropletCursorImage->SetSprite(open ? "ui_next" : "ui_back");
  dropletButton->SetActive(true);
  // An earlier slide must not go on: it would pull the tab the other way.
  KillTweens(dropletTabButtonRect);
  MoveLocalToX(dropletTabButtonRect, open ? kTabOpenX : kTabClosedX, seconds)
      .Then({this, [=, this] {
               dropletTabButton->SetTakesTouches(true);
               dropletButton->SetActive(open);
             }});
}

void RoomDroplet::OnDroplet() {
  const auto room = RoomController::Instance();
  Instantiate<DropletConfirmWindow>(room->windowParent)->Init(room->Chara(), {this, [this] {
                                                                                Start(PlayDropletAnim());
                                                                              }});
}

Routine RoomDroplet::PlayDropletAnim() {
  // A local of the routine, so it stands across the waits until the routine ends.
  const TouchBlock block;
  const auto room = RoomController::Instance();
  const Ref<MagicalHouseLive2DController> display = room->live2DController;
  display->SetKyaraSource({});
  room->SetMode(RoomController::Mode::Droplet, 0.25f);
  // Reads the number held again, now that a droplet has been spent.
  Show();

  // `BackToRoom` ends 0.3 s into a curtain fade that can take 0.6 s. If that fade ran on, its end
  // would switch off the curtain that is wanted here.
  KillTweens(curtain);
  curtain->Node().SetActive(true);
  FadeTo(curtain, 1, 0.3f);
  room->live2DTapArea->Node().SetActive(false);
  FadeModel(0);
  // The model's fade takes 0.3 s, so it is gone when its size and face change below.
  co_await Seconds(0.5f);

  room->SetKakusyukuSize(RoomController::defaultLive2DSize);
  FadeModel(1);
  display->StopAnimation();
  display->PlayExpression(kDefaultFace);
  co_await Seconds(0.5f);

  teapot->SetActive(false);  // it pours
  const auto tea = Instantiate<DropletTea>(&Node());
  tea->Node().place.SetLocal({0, GetDropletAnimPosY(room->Chara(), room->IsAdult())});
  tea->Node().SetSiblingIndex(0);
  FadeTo(curtain, 0, 0.1f).Then({this, [this] { curtain->Node().SetActive(false); }});
  co_await tea->Brew();
  tea->Node().Destroy();

  chatObj->SetActive(true);
  display->PlayVoiceAndAnimationByDroplet(
      Format("voice_droplet_{0}{1}", room->Chara(), room->IsAdult() ? "_adult" : ""));
}

void RoomDroplet::OnChatBgButton() { Start(BackToRoom()); }

// The way back from the tea. The curtain is at full strength at once, and the gauge, the mode and
// the model are changed behind it.
Routine RoomDroplet::BackToRoom() {
  const TouchBlock block;
  const auto room = RoomController::Instance();
  curtain->Node().SetActive(true);
  curtain->SetAlpha(1);
  FadeModel(0);
  chatObj->SetActive(false);
  teapot->SetActive(true);
  co_await RealSeconds(0.5);

  // The tea was posted as a raise of understanding, so the gauge is filled anew before it comes
  // back.
  room->understanding->Show();
  room->SetMode(RoomController::Mode::Usual, 0.25f);
  FadeModel(1);
  // The room's own size again, in place of the default that the tea scene used.
  room->SetKakusyukuSize(room->GetKakusyukuSize());
  room->live2DController->StopAnimation();
  room->live2DController->PlayExpression(GetFaceName(room->Chara()));
  const bool has_news = RoomRewards::ShowRewardReleaseWindow(room->Chara());
  // With a reward window to show, the curtain goes at once; otherwise it takes 0.6 s.
  FadeTo(curtain, 0, has_news ? 0 : 0.6f).Then({this, [this] { curtain->Node().SetActive(false); }});
  co_await Seconds(kModelFade);
  // Last, when the model has had its 0.3 s to fade in.
  room->live2DTapArea->Node().SetActive(true);
}

}  // namespace velumen
