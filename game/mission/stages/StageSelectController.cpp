/*
 * Builds one page of the rival stage choice, with a lantern for every stage in the span it is
 * given. SetStage makes the lanterns, and Show fills them from the stage table and the sprites.
 * The mark of the chance stage lights a moment later through the tween chance_to_come, which
 * HideChanceTexts stops. A tap on a lantern prepares the story to read and the return record,
 * posts the pick and then goes on to the scene "HintTalk".
 */
#include "game/mission/stages/StageSelectController.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Template.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/missions/MissionStageTables.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

const Registered<StageController> registered;

/// By how many there are. The fewer, the larger.
struct LanternPlaces {
  float scale;
  Vec2 at[5];
};
// Row n - 1 serves a page of n stages: one lantern hangs at (0, 60) with scale 1.7, while four or
// five have scale 1. Places that a row leaves out are zero and are not read, as SetStage stops at
// the number of stages.
constexpr LanternPlaces kLanternPlaces[] = {
    {1.7f, {{0, 60}}},
    {1.35f, {{-170, 130}, {170, -40}}},
    {1.15f, {{-200, 180}, {200, 160}, {0, -110}}},
    {1, {{-230, 190}, {90, 200}, {-80, -116}, {234, -120}}},
    {1, {{-234, 180}, {0, 204}, {234, 172}, {-124, -116}, {124, -130}}},
};

}  // namespace

// Needs one to five stages, because the count less one is the index into kLanternPlaces.
// CreatePages keeps to this by making pages of at most five and none for an empty list.
void StageSelectController::SetStage(std::span<const MissionSelectInfo::Stage> stages,
                                     MissionStageId chanceStageId) {
  constexpr float kChanceDelay = 0.4f;
  const LanternPlaces& places = kLanternPlaces[stages.size() - 1];
  for (std::size_t i = 0; i < stages.size(); ++i) {
    const auto stage = stageControllers.emplace_back(Instantiate<StageController>("StageLantern", &Node()));
    stage->Node().SetSiblingIndex(0);  // the threads of the lower ones run behind the upper ones
    stage->Show(stages[i].id, places.at[i], places.scale);
    if (stages[i].id == chanceStageId)
      chance_to_come = After(kChanceDelay, {stage, [stage] { stage->ShowChance(true); }}).InRealTime();
  }
}

void StageSelectController::HideChanceTexts() {
  // The kill comes first. If the chance ran out within the 0.4 seconds of the delay, the pending
  // call would light the mark again after it was hidden.
  chance_to_come.Kill();
  for (const auto& stage : stageControllers) stage->ShowChance(false);
}

bool StageSelectController::Has(MissionStageId stage) const {
  return std::ranges::any_of(stageControllers, [&](const auto& shown) { return shown->StageId() == stage; });
}

void StageController::Show(MissionStageId stage, Vec2 at, float scale) {
  constexpr int kPlainLetters = 5, kAsGoodAsForEver = 1000;
  constexpr float kLetterWidth = 26, kSwing = 2;
  // Set before the sprite is asked for, since the callback below reads stageId to name the
  // substitute icon.
  stageId = stage;
  Node().name = Format("stage{0}", ToInt(stage));
  Node().place.SetAnchored(at);
  Node().place.SetScale(scale);
  swinging->place.SetAngle(-kSwing);
  SpinTo(swinging, kSwing, Service<Random>().Between(2.2f, 2.8f))
      .With(Ease::InOutSine)
      .Looping(-1, Loop::ThereAndBack);

  const MissionStageTableP& table = DataManager::mission_stage_table();
  const MissionStageTableP::Info& row = table.GetInfo(stage);
  stageName->SetText(row.name);
  ResourceManager::Instance()->GetSprite(
      Format("mission_stage_{0}", ToInt(stage)),
      {this, [this](const Sprite& picture) {
         // Without a picture of its own the stage falls back to its icon, so stage 7 would then
         // show mission_stage_icon_7.
         picture ? stageImage->SetSprite(picture)
                 : ShowPicture(stageImage, Format("mission_stage_icon_{0}", ToInt(stageId)));
       }});
  ShowPicture(namePlate, "mission_stage_name");
  // A colour code that does not parse leaves the plate in the colour it has.
  if (const auto color = Color::Parse(row.colorCode)) namePlate->SetColor(*color);
  Place& plate = namePlate->Node().place;
  // The name must be set by now, as its characters are counted. Eight characters make the plate 3
  // × 26 = 78 wider, five or fewer leave it alone. The extra is added to the present width, so
  // Show belongs to a newly made lantern.
  plate.SetWidth(plate.Size().x +
                 static_cast<float>(std::max(0, stageName->CharacterCount() - kPlainLetters)) * kLetterWidth);
  // The time is for day-of-week stages that end in fewer than 1000 days. The text is fetched only
  // if the object has been switched on here.
  timeTextObj->SetActive(table.IsDayOfWeekSpecialStage(stage) &&
                         MissionStageTableP::GetRemainingTime(row).Days() < kAsGoodAsForEver);
  if (timeTextObj->IsSwitchedOn()) stageTime->SetText(MissionStageTableP::GetTimeText(row));
}

void StageController::ShowChance(bool on) {
  chanceMark->SetActive(on);
  chanceGlow->SetActive(on);
  lantern->SetSprite(on ? "battle_stage_lantern_chance" : "battle_stage_lantern");
}

void StageController::OnStageButton() {
  DataManager::story_to_read() = StoryToReadInfo(StoryType::MissionStory, 0, "", true,
                                                 {.mission_type = MissionStartType::rival,
                                                  .mission_stage_id = stageId,
                                                  .returnPlace = YakusaiStartPlace::mission_select});
  HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  // Screen name and tab stay as they are and the stage id is added. On the way back ClickTab takes
  // that id out of the record to find the page that holds the stage.
  record.SetMissionScreenName(record.mission_screen_name, record.mission_actual_tab, ToInt(stageId));
  Post(MissionStagePick(stageId), {this, [] { SceneManager::Instance()->LoadScene("HintTalk"); }});
}

}  // namespace velumen
