/*
 * Draws one stage's notice from two shared sources: the battle in story_to_read gives the icon and
 * name, the picked stage in PartyMiniCharaDataManager gives the rest. Both must be set before Show
 * is called, as it takes no arguments and reads them once.
 */
#include "game/mission/hint/StageHintView.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/player/missions/StageNames.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/missions/MissionStageTables.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/party/StageBuffMarkView.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {
namespace {

const Registered<StageHintView> registered;

}  // namespace

void StageHintView::Show() {
  constexpr float kUnlit = 0.4f;
  const MissionStartInfo& mission = DataManager::story_to_read().miss_info;
  const MissionStagePickInfo& stage = PartyMiniCharaDataManager::Stage();
  const bool isDisaster = mission.mission_type == MissionStartType::yakusai;
  // Disasters share one icon, while another battle takes its own by stage id: stage 3 loads
  // "mission_hint_talk_stage_icon_3".
  ShowPicture(stageIcon, "mission_hint_talk_stage_icon_" +
                             (isDisaster ? "yakusai" : std::to_string(ToInt(mission.mission_stage_id))));
  stageNameText->Node().SetActive(!isDisaster);
  stageNameText->SetText(DataManager::mission_stage_table().GetInfo(mission.mission_stage_id).name + " |");

  const std::string place = PlaceNameOf(stage), weather = WeatherNameOf(stage);
  areaNameText->SetText(place);
  // An empty name means that there is no picture to load either; the weather below follows the
  // same rule.
  if (!place.empty()) ShowPicture(placeImage, Format("mission_story_title_butai_{0}", stage.place));
  weatherNameText->SetText(weather);
  if (!weather.empty()) weatherImage->SetSprite(Format("weather_{0}", stage.weather));

  for (std::size_t i = 0; i < parameterUpMarks.size(); ++i) {
    // One index serves the stage's magnification, the marks and the icons, so the three must keep
    // the same order. A parameter with no marks is dimmed to 0.4.
    const int marks = StageBuffMarkView::CountOf(stage.magnification, i);
    parameterUpMarks[i]->ShowMark(marks);
    parameterIcon[i]->SetAlpha(marks > 0 ? 1 : kUnlit);
  }
  const int trait = stage.GetHighScoreCharacteristic();
  if (trait > 0) ShowPicture(characteristic, Format("tokusei_icon_{0}", trait));
  traitName->SetText(trait > 0 ? DataManager::characteristic_table().GetInfo(CharacteristicId{trait}).name
                               : "—");
}

}  // namespace velumen
