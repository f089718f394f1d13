/*
 * Presents the coming Disaster with its name and hit points in a panel that unfolds, and leads on
 * to battle or closes again. ShowWindow drives the cameraman that films the figure and starts the
 * unfolding. The flag `isOnButton` is shared by opening, closing and the battle button: while it
 * is true, taps are refused.
 */
#include "game/rovora/encounter/EnemyConfirmWindow.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/battle/rig/MissionUtil.h"
#include "game/resources/content/ShowPicture.h"
#include "game/rovora/continuous/RovoraBattleInfo.h"
#include "game/rovora/encounter/EnemyCameraman.h"
#include "game/rovora/fight/RovoraBattleUtil.h"

namespace velumen {
namespace {

const Registered<EnemyConfirmWindow> registered;

constexpr float kUnfoldTime = 1 / 3.0f;

}  // namespace

void EnemyConfirmWindow::Init(Callback<> toBattleAction, Callback<> closeAction) {
  on_battle = std::move(toBattleAction);
  on_close = std::move(closeAction);
  ShowPicture(bgImage, RovoraBattleUtil::battleBgName());
  Node().SetActive(false);
}

void EnemyConfirmWindow::ShowWindow(const Ref<EnemyCameraman>& battleEnemyModel,
                                    const std::string& disasterName, int currentHp, int maxHp) {
  UpdateIsOnButton(true);
  Node().SetActive(true);
  // One unit of the picture is one of the screen.
  battleEnemyModel->SetCameraTexture(disasterRawImage, disasterRawImage->place.Size().y * 5 / 1280);
  // The order of these calls matters. The transform reaches only figures that exist already, and
  // InstantiateDisaster leaves the cameraman hidden until the confirm cut-in switches it on.
  battleEnemyModel->InstantiateDisaster(
      RovoraBattleUtil::DisasterModelFileName(DataManager::continuousBattleInfo().ModelNo,
                                              DisasterFormType::First),
      "");
  battleEnemyModel->SetDisasterTransform({18.7f, -222.8f}, 26.775f);
  battleEnemyModel->PlayBattleConfirmDisasterCutIn();
  disasterNameText->SetText(disasterName);
  hpText->SetText(Format("{0}/{1}", currentHp, maxHp));
  hpBar->SetFillAmount(ShareOf(currentHp, maxHp));

  cutInParent->place.SetAnchored({0, 166.5f});
  cutInParent->place.SetSize({720, 0});
  cutIn->SetAlpha(0);
  FadeTo(cutIn, 1, 0.2f);
  MissionUtil::PlaySE(RovoraBattleUtil::DisasterCutInSe1);
  // The panel starts with height 0, waits 1 s and grows to 644 in a third of a second. Only then
  // is the lock released, so taps count from about 1.33 s on.
  Sequence(this)
      .Wait(1)
      .Call({this, [] { MissionUtil::PlaySE(RovoraBattleUtil::DisasterCutInSe2); }})
      .Append(ResizeTo(cutInParent, {720, 644}, kUnfoldTime))
      .Then({this, [this] { UpdateIsOnButton(false); }});
}

void EnemyConfirmWindow::OnClickToBattleButton() {
  // The exchange tests and locks in one step, so a second tap, or a Close after it, does nothing
  // until the flag is cleared.
  if (!std::exchange(isOnButton, true)) on_battle();
}

void EnemyConfirmWindow::Close(Callback<> closeCallback) {
  if (std::exchange(isOnButton, true)) return;
  MoveToY(cutInParent, 89.1f, kUnfoldTime);
  // Both tweens take the same time, and this one alone carries the ending. The window is hidden
  // before the callback runs.
  ResizeTo(cutInParent, {725.4f, 0}, kUnfoldTime).Then({this, [this, closeCallback] {
                                                          Node().SetActive(false);
                                                          closeCallback();
                                                        }});
}

}  // namespace velumen
