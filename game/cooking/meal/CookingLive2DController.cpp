#include "game/cooking/meal/CookingLive2DController.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CostumeTable.h"
#include "game/data/tables/house/WizardsHouseCharaMotionTable.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<CookingLive2DController> registered;

struct BadMoodPose {
  const char* expression;
  const char* motion;
};

constexpr BadMoodPose kBadMoods[kMainCharaCount] = {
    {"exp_angry01", "ac_koutei01"},   {"exp_trouble01", "ac_jushin01"}, {"exp_trouble01", "ac_hitei01"},
    {"exp_angry01", "ac_hitei01"},    {"exp_trouble01", "ac_hitei01"},  {"exp_trouble01", "ac_hitei01"},
    {"exp_angry02", "ac_hitei01"},    {"exp_trouble01", "ac_hitei02"},  {"exp_angry01", "ac_jushin03"},
    {"exp_trouble01", "ac_koutei02"}, {"exp_angry01", "ac_jushin02"},   {"exp_trouble01", "ac_hitei01"},
    {"exp_trouble01", "ac_jushin01"}, {"exp_trouble01", "ac_hitei01"},  {"exp_cry01", "ac_jushin01"},
    {"exp_trouble01", "ac_jushin02"}, {"exp_cry01", "ac_jushin02"},     {"exp_surprise01", "ac_relax01"},
    {"exp_trouble02", "ac_jushin02"}, {"exp_cry01", "ac_koutei02"},     {"exp_trouble01", "ac_jushin01"}};

}  // namespace

std::string CookingLive2DController::ModelOf(CharaId chara) {
  const std::string usual = NameKey(chara) + "_main";
  const RoomCharaInfo::Info room = FindOr(DataManager::room_chara_info().dict, chara);
  if (room.wearing_card_id != 0) {
    const auto& card = DataManager::character_card_table().GetInfo(CardId{room.wearing_card_id});
    return card.adult_flag || card.live2d_name.empty() ? usual : card.live2d_name;
  }
  std::string known;
  for (const CostumeTable::Info& costume : DataManager::costume_table().GetInfoList(chara)) {
    if (ToInt(costume.costume_id) == room.wearing_costume_id) return costume.live2d_name;
    known += Format("\n{0} {1}", costume.costume_id, costume.live2d_name);
  }
  if (room.wearing_costume_id > 0)
    log::Warning(Format("API 指定のコスチュームID が CSVにない。API 指定の ID:{0}{1}",
                        room.wearing_costume_id, known));
  return usual;
}

void CookingLive2DController::InitLive2D(CharaId chara, const std::string& file) {
  saveCharaId = chara;
  live2d = Live2DManager::Instance()->GenerateLive2D(file, &Node(), {}, Live2DScene::cooking);
  if (!live2d) return;
  live2d->Fade(1, 0.3f);
  live2d->AddLookFunction({0, 0.35f});
}

void CookingLive2DController::LookOff() {
  if (live2d) live2d->RemoveLookFunction();
}

void CookingLive2DController::SetLookFunctionPos(Vec2 offset) {
  if (live2d) live2d->SetLookFunctionPlusVec(offset, Service<Screen>().Size());
}

Routine CookingLive2DController::BadMood() {
  co_await Seconds(Service<Random>().Range(10, 16));
  if (!live2d || ToInt(saveCharaId) > kMainCharaCount) co_return;
  const BadMoodPose& pose = kBadMoods[ToInt(saveCharaId) - 1];
  live2d->PlayAnimation(pose.motion);
  live2d->PlayExpression(pose.expression);
  live2d->PlayTere("");
}

Routine CookingLive2DController::PlayVoiceAndAnimation(std::string voice) {
  co_await Called([&](Callback<> loaded) { ResourceManager::Instance()->LoadObjectbyList({voice}, loaded); });
  PlayVoice(voice);
  const auto rows = DataManager::wizards_house_chara_motion_table().GetInfo(voice);
  float now = 0;
  for (const auto& pose : std::vector(rows.begin(), rows.end())) {
    if (!live2d || pose.start_time < now) co_return;
    co_await Seconds(pose.start_time - now);
    now = pose.start_time;
    live2d->PlayAnimation(pose.motion);
    live2d->PlayExpression(pose.face);
    live2d->PlayTere(pose.tere);
  }
}

void CookingLive2DController::PlayVoice(const std::string& voice) {
  audioSource.Stop();
  audioSource = live2d ? live2d->PlayVoice(voice) : AudioManager::Instance()->PlayVoice(voice);
}

}  // namespace velumen
