// The room's side of choosing a face and changing clothes.

#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/house/character/MagicalHouseLive2DController.h"
#include "game/house/room/RoomController.h"
#include "game/house/understanding/RoomUnderstanding.h"
#include "game/house/wardrobe/MagicalHouseWearSelectWin.h"
#include "game/house/wardrobe/RoomRewards.h"
#include "game/house/wardrobe/WizardRoomFaceChoicePanel.h"
#include "game/ui/buttons/TouchBlock.h"

namespace velumen {
namespace {

// Both in seconds.
constexpr float kFacePanelFade = 0.4f, kGestureTime = 3;

}  // namespace

void RoomController::OnTapHyoujouOpen() {
  faceChoicePanel->Init(charaId, isAdult, GetFaceName(charaId), RoomRewards::NewFaceIds(charaId),
                        {this, &RoomController::TryFace}, {this, &RoomController::KeepFace});
  SetMode(Mode::Faces, kFacePanelFade);
}

// Shows a face without saving it; KeepFace uses it too.
void RoomController::TryFace(const std::string& face, const std::string& body) {
  ResetIdle();
  live2DController->StopAnimation();
  live2DController->PlayExpression(face);
  live2DController->PlayAnimation(body);
  // Drops the return to idle that an earlier face has left waiting. With faces tried at 0 and 2
  // seconds, the old timer would end the second gesture at 3 and not at 5.
  bodyReturnSeq.Kill();
  bodyReturnSeq = After(kGestureTime, {this, [this] { live2DController->PlayAnimation(kIdleMotion); }});
}

void RoomController::KeepFace(const std::string& face, const std::string& body) {
  TryFace(face, body);
  SetMode(Mode::Usual, kFacePanelFade);
  Util::SaveDictValue(PPKeys::WizardRoom_choiceFaceDict, charaId, face);
  // The marks of new faces go only here, so merely trying one leaves them.
  RoomRewards::ClearNewFaceId(charaId);
  Util::Save();
}

void RoomController::OnTapKisekae() {
  SetGaze(false);
  Instantiate<MagicalHouseWearSelectWin>(windowParent)
      ->Init(charaId, {this, [this](CardId card, CostumeId costume) {
                         dressing = Start(SetLive2DWear(card, costume));
                       }});
}

Task RoomController::SetLive2DWear(CardId card, CostumeId costume) {
  const RoomCharaInfo::Info worn = FindOr(DataManager::room_chara_info().dict, charaId);
  // The clothes he already wears cost no request and no loading.
  if (ToInt(card) == worn.wearing_card_id && ToInt(costume) == worn.wearing_costume_id) co_return;
  // Lives until the coroutine ends, so touches stay blocked through the request and the loading.
  const TouchBlock block;
  ResetIdle();
  // Leaves before the model is touched, so after a refusal he stands there in his old clothes.
  if (!co_await Posted(ChangeCostumeAPI(charaId, card, costume))) co_return;
  understanding->Show();
  // The greeting has to wait for this, as it is played on the newly loaded model.
  co_await InitLive2D();
  live2DController->PlayVoiceAndAnimation(GreetingVoice(true), "", {}, Live2DType::Animation);
}

}  // namespace velumen
