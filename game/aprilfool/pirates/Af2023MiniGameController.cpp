/*
 * Leads the player from the choice of a character to the level, the battle and the result. Prepare
 * asks the server, loads the sounds and ties the views' events to the methods here, then opens the
 * first view. `charaId` and `stageId` are set on the way and read again for the result, so the
 * steps depend on their order. Each battle gets a new main view, which ResultWindow destroys after
 * a win and which destroys itself when the player leaves.
 */
#include "game/aprilfool/pirates/Af2023MiniGameController.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/aprilfool/pirates/Af2023MiniGameRecordWindow.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Dates.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<Af2023MiniGameController> registered;

// Four faces stand 152 apart; five stand 128 apart and are a little smaller.
constexpr AfCharaChooser::Layout kLayout{.four = {{{-228, 0}, {-76, 0}, {76, 0}, {228, 0}}},
                                         .five = {{{-256, 0}, {-128, 0}, {0, 0}, {128, 0}, {256, 0}}},
                                         .five_scale = 0.92f};

// Every grade but SS and S gets the low voice, also None, so there is a line to show for any
// result.
VoiceType VoiceOf(AfGrade grade) {
  return grade == AfGrade::SS  ? VoiceType::minigame_result_high_4th
         : grade == AfGrade::S ? VoiceType::minigame_result_middle_4th
                               : VoiceType::minigame_result_low_4th;
}

std::string GetResultVoice(CharaId id, AfGrade grade) {
  return Format("voice_{0}_{1}_1", ToInt(id), ToInt(VoiceOf(grade)));
}

// Covers every main character, as loading comes before the choice. A sound played under a new name
// in the battle or the result belongs in this list too.
std::vector<std::string> GetGameLoadResourceFiles() {
  std::vector<std::string> names;
  for (int id = 1; id <= kMainCharaCount; ++id) {
    names.push_back(Format("minigame_skill_af_4th_{0}", id));
    for (const AfGrade grade : {AfGrade::A, AfGrade::S, AfGrade::SS})
      names.push_back(GetResultVoice(CharaId{id}, grade));
    names.push_back(Format("minigame_start_af_4th_{0}", id));
  }
  names.push_back("event_bgm_76");
  for (const char* what :
       {"enter", "start_count", "start", "cannon_damage", "fire_damage", "minichara_cannon",
        "minichara_strong_attack", "power_up", "open_treasure_box", "enemy_damage", "enemy_cannon",
        "enemy_fire", "vanish_fiire", "vanish", "win", "finish"})
    names.push_back(Format("af_minigame_4th_{0}_se", what));
  return names;
}

void OpenSeaRules() {
  Util::OpenHelpWindow(Util::HelpType::AprilFool2023, {}, true, CommonSE::af2023_tap_se,
                       CommonSE::af2023_cancel_se);
}

}  // namespace

Task Af2023MiniGameController::Prepare() {
  // Either failure gives up before any event is tied or any view opened.
  if (!co_await Posted(AF2023InfoAPI())) co_return Abandon();
  const bool loaded = co_await Called([](Callback<> done) {
    ResourceManager::Instance()->LoadObjectbyList(GetGameLoadResourceFiles(), done);
  });
  if (!loaded) co_return Abandon();

  topView->SetLayout(kLayout);
  topView->OnChosen.Add(this, &Af2023MiniGameController::OpenStageSelectWindow);
  topView->OnBack.Add(this, [this] { Close(); });
  topView->OnRule.Add(this, OpenSeaRules);
  stageSelectView->OnShown.Add(this, &Af2023MiniGameController::ShowStage);
  stageSelectView->OnChosen.Add(this, [this](AfStage stage) { Start(ToMiniGameWindow(stage)); });
  stageSelectView->OnBack.Add(this, &Af2023MiniGameController::OpenTitleWindow);
  stageSelectView->OnRule.Add(this, OpenSeaRules);
  // Makes the same Close call as going back from the first view; only a retry returns to the
  // choice of a character.
  resultWindow->OnTitle.Add(this, [this] { Close(); });
  resultWindow->OnRetry.Add(this, [this] { Start(ToRetryGame()); });

  ChangeTapEffectEnabled(false);
  if (Reveal(PPKeys::AF2023_PLAYED)) OpenSeaRules();
  OpenTitleWindow();
}

// Reached at the start, from the level view, from a battle that was left and from a retry. It
// therefore closes both other views and brings back the scenery that the battle had hidden,
// whichever of them applies.
void Af2023MiniGameController::OpenTitleWindow() {
  stageSelectView->Close();
  resultWindow->Close();
  scenery->SetActive(true);
  AfPlayBgm("event_bgm_76");
  topView->Open(charaId);
}

void Af2023MiniGameController::OpenStageSelectWindow(CharaId chosen) {
  charaId = chosen;
  captain->SetSprite(Format("face_{0}_smile", ToInt(charaId)));
  topView->Close();
  // Opening fires OnShown, which brings ShowStage to set the sky, the isles and the hint.
  stageSelectView->Open();
}

void Af2023MiniGameController::ShowStage(AfStage stage) {
  sky->SetSprite(Format("pirate_sky_{0}", ToInt(stage)));
  isles->SetSprite(Format("pirate_isles_{0}", ToInt(stage)));
  // The hint names the time for grade A: a limit of 90000 ms gives 1 minute 30, one of 45000 ms
  // uses the text with seconds alone.
  const auto aim =
      Util::ConvertMsToMinutes(Table<Af2023ResultTable>().GetStageRankInfo(stage, AfGrade::A).Time);
  hint->SetText(aim.minutes > 0 ? Localized("APRIL_2023_AIM_MINUTES", aim.minutes, aim.seconds)
                                : Localized("APRIL_2023_AIM_SECONDS", aim.seconds));
}

Task Af2023MiniGameController::ToMiniGameWindow(AfStage stage) {
  // Locked through the request and the wait, so that a second tap cannot start another battle.
  // After a failure it is unlocked here, otherwise by the next Open.
  stageSelectView->SetEnableButton(false);
  if (!co_await Posted(AF2023InfoAPI())) co_return stageSelectView->SetEnableButton(true);
  co_await Seconds(1);
  OpenMiniGameWindow(stage);
}

void Af2023MiniGameController::OpenMiniGameWindow(AfStage stage) {
  stageId = stage;
  stageSelectView->Close();
  scenery->SetActive(false);
  AfPlayBgm("event_bgm_76-2");
  mainView = Instantiate<Af2023MainView>(&Node());
  mainView->InitOpen(charaId, stage, {this, [this](int time) { Start(ShowMiniGameClear(time)); }},
                     {this, &Af2023MiniGameController::OpenTitleWindow});
}

// Sends the time while the ship flees and goes on when both are done, so a slow answer holds the
// result back but not the animation. The main view must live until then.
Task Af2023MiniGameController::ShowMiniGameClear(int clear_time) {
  // Without an answer there is a result all the same, but no record.
  DataManager::af2023_user_info().NewRecordFlag = false;
  co_await AllOf(Posted(AF2023ResultAPI(charaId, stageId, clear_time)),
                 mainView->Start(mainView->ShowClear()));
  Af2023UserInfo& records = DataManager::af2023_user_info();
  // The flag was cleared above, so if it is set now, it came with this answer. The record window
  // then has the new time without asking again.
  if (records.NewRecordFlag) records.BestRecord(stageId) = clear_time;
  ResultWindow(clear_time);
}

// Needs `mainView` and the `stageId` of the battle just won. The bubble's line and the spoken
// voice both come from VoiceOf, so they fit together.
void Af2023MiniGameController::ResultWindow(int clear_time) {
  mainView->Node().Destroy();
  scenery->SetActive(true);
  const AfGrade grade = Table<Af2023ResultTable>().GradeOf(stageId, clear_time);
  const std::string time = AfStopwatchText(clear_time);
  AfShowGrade(*grade_image, grade);
  wreck->SetSprite(Format("pirate_wreck_{0}", ToInt(stageId)));
  played_stage->SetText(Localized("APRIL_2023_CLEAR_TIME", AfStageName(stageId)));
  clear_digits->Show(time);
  resultWindow->Open(
      {.chara = charaId,
       .line = DataManager::character_voice_table().GetInfo(charaId, VoiceOf(grade), false).text,
       .motion = grade == AfGrade::SS ? "WIN" : "",
       .repeat = 2.5f,
       .share_text = Format(LocalizedGroup("APRIL_2023_SHARE_{0}", ToInt(stageId)), time)});
  // Has to follow Open, which switches the mark off.
  resultWindow->ShowNewRecord(DataManager::af2023_user_info().NewRecordFlag);
  AfPlaySe("af_minigame_4th_win_se");
  // Below S the line is only shown, not spoken.
  if (grade < AfGrade::S) return;
  After(1, {this, [voice = GetResultVoice(charaId, grade)] { AudioManager::Instance()->PlayVoice(voice); }});
}

Task Af2023MiniGameController::ToRetryGame() {
  resultWindow->SetInteractable(false);
  // Waits for the request and at least 1.5 s, then opens the first view whatever the answer. The
  // lock on the sheet lasts until its next Open.
  co_await AllOf(Posted(AF2023InfoAPI()), Seconds(1.5));
  OpenTitleWindow();
}

void Af2023MiniGameController::OpenRecords() { Instantiate<Af2023MiniGameRecordWindow>(&Node())->Present(); }

}  // namespace velumen
