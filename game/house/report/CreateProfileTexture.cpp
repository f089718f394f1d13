/*
 * Turns the player's report into a picture and shares it. Run requests the report, has SetReport
 * load the sprites and fill the page, lets ShareScreenshot photograph what profileCamera draws,
 * and then closes. The data isn't handed from step to step: the methods that fill the texts read
 * it from DataManager, so the reply has to be in before they run. Sprites are fetched directly,
 * which needs their files and sheets loaded first.
 */
#include "game/house/report/CreateProfileTexture.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/values/Strings.h"
#include "game/cards/cells/CardIllustration.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Environment.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/house/SageReportInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/missions/MissionStageTables.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/house/report/SageReportProfile.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/ui/share/SharePicture.h"

namespace velumen {
namespace {

const Registered<CreateProfileTexture> registered;

constexpr CharaId kTheSage{22};
constexpr char kNoData[] = "？";

/// A text that brings its own line breaks gets no others.
void WriteLines(const Ref<Label>& label, std::string text) {
  label->SetWrap(!Contains(text, "\n"));
  label->SetText(std::move(text));
}

void WriteBond(const Ref<Label>& stars, const Ref<Label>& text, SageReportProfile::StarAndComment bond) {
  // Three stars give "★★★"; zero gives an empty text.
  stars->SetText(Join(std::vector<std::string>(bond.stars, "★"), ""));
  WriteLines(text, std::move(bond.comment));
}

}  // namespace

Task CreateProfileTexture::Run() {
  // Either step may fail; the report goes in any case.
  if (co_await Posted(SageReportInfoAPI()) && co_await SetReport()) co_await ShareScreenshot();
  Close();
}

Task CreateProfileTexture::SetReport() {
  using enum ResourceManager::FileType;
  // This is a copy, so the ids and file names below stay the same across the waits for loading.
  const SageReportInfo report = DataManager::sageReportInfo();
  const auto home_card = DataManager::my_card().GetCardInfo(DataManager::user_training_data().home_card_id);
  // Spot 0 stands for no training yet. It still has a ground and an illustration of its own,
  // "report_bg_0" and "report_spot_illust_0".
  const int spot = ToInt(report.training_info.max_play_count_resin_id);
  const int chara = ToInt(report.home_character_info.character_id);
  const MissionCharaId mini = report.home_character_info.mission_char_id;
  const std::string ground = Format("report_bg_{0}", spot), illust = Format("report_spot_illust_{0}", spot);

  std::vector<ResourceManager::Entry> files{{ground, Sprite}, {illust, Sprite}};
  // The home card and the small figure may be missing. Each is loaded only if it exists, and the
  // same conditions guard their display further down.
  if (home_card) files.push_back({Format("card_illust_{0}", ToInt(home_card->card_id)), Sprite});
  if (ToInt(mini) != 0) files.push_back({Format("mission_chara_{0}", ToInt(mini)), Object});
  const auto resources = ResourceManager::Instance();
  co_await Called([&](Callback<> loaded) { resources->LoadMultipleByList(files, loaded); });
  // The sheets are loaded one after another, each wait ending before the next begins.
  for (const char* sheet : {"ikusei_junbi_e_spot", "card_illust_fr_name", "rarity", "report_frame"})
    co_await Called([&](Callback<> loaded) { resources->GetSpriteFromSpriteAtlas(sheet, loaded); });

  background->SetSprite(resources->GetSpriteDirect(ground));
  pageFrame->SetSprite(resources->GetSpriteDirect(Format("report_frame_1_{0}", chara)));
  spotFrame->SetSprite(resources->GetSpriteDirect(Format("report_frame_2_{0}", chara)));
  spotIllust->SetSprite(resources->GetSpriteDirect(illust));
  // Without a spot the icon is a special one at full size; spot 5 would show "spot_icon_b_5" at
  // 0.8.
  spotIcon->SetSprite(
      resources->GetSpriteDirect(spot == 0 ? "spot_icon_b_noreport" : Format("spot_icon_b_{0}", spot)));
  spotIcon->Node().place.SetScale(spot == 0 ? 1 : 0.8f);
  SetUserInfo();
  SetMainGameReport();
  SetRightPageComment();
  if (home_card) card->Show(home_card->card_id);
  SetMissionChara(mini);

  const Place& lens = profileCamera->Node().place;
  // Half the height is measured in the world from 360 units of the camera's own space, so the view
  // spans 720 of them whatever the scale of its parents. If 360 units come to 3.6 in the world,
  // the half height is 3.6.
  profileCamera->SetHalfHeight(std::abs(lens.ToWorld({0, 360}).y - lens.World().y));
  // The preview shows the same target that the picture is taken from, so the player sees what is
  // going to be shared.
  preview->SetTexture(profileCamera->Target());
}

Task CreateProfileTexture::ShareScreenshot() {
  // The picture is read from the camera's target, so the page that was just filled needs time to
  // be drawn there.
  co_await RealSeconds(0.8);
  const std::string text =
      Localized("SAGE_REPORT_SHARE") + " " + Localized("SAGE_REPORT_TAGS") + "\n" + Util::StoreURL();
  // The wait ends when the share calls back, which keeps Run from closing the report before that.
  co_await Called([&](Callback<> told) {
    SharePicture(Service<Renderer>().TakePicture(profileCamera->Target()), text, {this, [told] { told(); }});
  });
}

void CreateProfileTexture::SetUserInfo() {
  const SageReportInfo::UserInfo& user = DataManager::sageReportInfo().user_info;
  userName->SetText(user.user_name);
  loginDays->SetText(Localized("SAGE_REPORT_DAY_COUNT", user.user_login_day));
  rank->SetText(std::to_string(user.user_rank));
  created->SetText(user.created_time);
}

void CreateProfileTexture::SetMainGameReport() {
  const auto& training = DataManager::sageReportInfo().training_info;
  spotName->SetText(training.isHaveData
                        ? DataManager::resin_table().GetInfo(training.max_play_count_resin_id).name
                        : kNoData);
  visits->SetText(training.isHaveData ? Localized("SAGE_REPORT_VISITS", training.max_play_count)
                                      : Localized("SAGE_REPORT_NO_VISITS"));

  const auto& missions = DataManager::sageReportInfo().mission_info;
  stage->SetText(missions.isHaveData
                     ? DataManager::mission_stage_table().GetInfo(missions.max_play_count_stage_id).name
                     : kNoData);
  winRate->SetText(missions.isHaveData ? Localized("SAGE_REPORT_WIN_RATE", missions.win_rate)
                                       : Localized("SAGE_REPORT_NO_MISSIONS"));
  // There is one entry for each slice, starting at 0, so a country without plays gets no share.
  std::vector<int> plays(countryPie.size());
  for (const auto& [id, times] : missions.play_counts) {
    // Ids count from 1, so id 3 goes to index 2. An id without a slice is dropped rather than
    // written past the end.
    if (ToInt(id) >= 1 && ToInt(id) <= std::ssize(plays)) plays[ToInt(id) - 1] = times;
  }
  CreatePieChart(countryPie, plays);

  const auto& disasters = DataManager::sageReportInfo().disaster_info;
  // The pie is drawn before the check for data, so that slices are set even when the texts fall
  // back to the mark for no data.
  CreatePieChart(disasterPie, disasters.win_counts);
  // A highest count of 0 is treated like no data, since there would be no event worth naming.
  if (!disasters.isHaveData || disasters.max_win_count <= 0) {
    disasterCount->SetText(kNoData);
    return disasterEvent->SetText(Localized("SAGE_REPORT_NO_DISASTERS"));
  }
  const std::string& event = DataManager::event_table().GetEventName(disasters.max_win_count_event_id);
  disasterCount->SetText(Localized("SAGE_REPORT_DISASTER_COUNT", disasters.total_win_count));
  disasterEvent->SetText(Localized("SAGE_REPORT_DISASTER_EVENT",
                                   SageReportProfile::GetEventNameIn13Words(event), disasters.max_win_count));
}

void CreateProfileTexture::CreatePieChart(const std::vector<Ref<Image>>& slices, std::vector<int> values) {
  // Missing values become 0 and surplus ones are cut off, so values and slices match one to one.
  // That is why the vector is taken by value.
  values.resize(slices.size());
  const std::vector<float> fills = SageReportProfile::PieFills(values);
  // An empty result means there is nothing to divide, and every slice is then emptied.
  for (std::size_t i = 0; i < slices.size(); ++i) slices[i]->SetFillAmount(fills.empty() ? 0 : fills[i]);
}

void CreateProfileTexture::SetRightPageComment() {
  using enum SageReportProfile::ReportCommentType;
  using SageReportProfile::GetStarAndComment;
  const auto& chara = DataManager::sageReportInfo().home_character_info;
  // A name is looked up only for the sage and the main characters. For others the mark for no data
  // stands in, also inside the sentences built from the name.
  const bool is_known = chara.character_id == kTheSage || CharacterInfoTable::IsMainChara(chara.character_id);
  const std::string name =
      is_known ? DataManager::chara_info_table().GetCharaInfo(chara.character_id).chara_name : kNoData;
  charaTitle->SetText(Localized("SAGE_REPORT_TOGETHER", name));
  WriteLines(comment, GetStarAndComment(Character, ToInt(chara.character_id)).comment);

  if (chara.character_id == kTheSage) {
    int line = 0;
    for (const Ref<Label>& label :
         std::initializer_list<Ref<Label>>{count, miniName, affection, understanding})
      WriteLines(label, LocalizedGroup("SAGE_REPORT_OWN_{0}", line++));
    // The sage has no bond with himself or herself to report, so the counts and stars below are
    // passed over.
    return;
  }
  const bool has_trained = chara.training_count >= 1;
  WriteLines(count, has_trained ? Localized("SAGE_REPORT_TOGETHER_COUNT", chara.training_count)
                                : Localized("SAGE_REPORT_NOT_TOGETHER", name));
  // The name may be empty, and the mark for no data is then written, just as when there was no
  // training together.
  const std::string& mini = DataManager::mission_character_table().GetInfo(chara.mission_char_id).name;
  WriteLines(miniName,
             has_trained && !mini.empty() ? SageReportProfile::GetMissionCharaNameIn2Line(mini) : kNoData);
  WriteBond(affectionStars, affection, GetStarAndComment(Affection, chara.affection));
  WriteBond(understandingStars, understanding, GetStarAndComment(Understanding, chara.understanding_count));
}

void CreateProfileTexture::SetMissionChara(MissionCharaId mini) {
  // The icon and the figure exclude each other: id 0 shows the icon and builds nothing.
  sageIcon->SetActive(ToInt(mini) == 0);
  if (ToInt(mini) == 0) return;
  // The figure can be null, hence the check. Speed 0 holds it in one pose for the picture.
  if (const auto figure = InstantiateMiniKyaraDirect(mini, miniParent, 11)) figure->SetAnimatorSpeed(0);
}

}  // namespace velumen
