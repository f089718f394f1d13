/*
 * Runs the ghost hunt's screens as a loop: stage, character, hunt, result, and back to the stages.
 * InitController loads the sounds first, and InitViews then ties the views' events to the methods
 * that close one screen and open the next. The stage, the character and the outcome are kept in
 * the controller, as the result sheet and the report need them after the hunt. The report goes out
 * when the player leaves the sheet, before the next screen.
 */
#include "game/aprilfool/ghosts/Af2022MiniGameController.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/requests/Posted.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<Af2022MiniGameController> registered;

constexpr const char* kQuietMusic = "event_bgm_55";
constexpr AfCharaChooser::Layout kLayout{
    .four = {{{-255, 37}, {-84, 37}, {84, 37}, {255, 37}}},
    .five = {{{-270, 60}, {-143.5f, 14.5f}, {0, 46}, {143.5f, 14.5f}, {270, 60}}},
    .four_scale = 0.9f,
    .five_scale = 0.8f};

std::vector<std::string> HuntSounds() {
  std::vector<std::string> names = AfForEachWizard("minigame_skill_af_3rd_");
  names.insert(names.end(), {kQuietMusic, "event_bgm_55-2"});
  for (const char* what : {"start_count", "start", "damage", "minichara_attack", "boostattack",
                           "minichara_item", "enemy_defeat", "boss_defeat", "win", "lose"})
    names.push_back(Format("af_minigame_3rd_{0}_se", what));
  return names;
}

void OpenHuntRules() {
  Util::OpenHelpWindow(Util::HelpType::Aprilfool2022, {}, true, CommonSE::af2022_cancel_se,
                       CommonSE::af2022_enter_se);
}

}  // namespace

void Af2022MiniGameController::InitController() {
  // InitViews is the callback of the loading, so events are tied and the first screen opens only
  // afterwards.
  ResourceManager::Instance()->LoadObjectbyList(HuntSounds(), {this, &Af2022MiniGameController::InitViews});
}

void Af2022MiniGameController::InitViews() {
  ChangeTapEffectEnabled(false);
  stageSelectView->OnShown.Add(this, &Af2022MiniGameController::ShowStage);
  stageSelectView->OnChosen.Add(this, &Af2022MiniGameController::OpenCharaSelect);
  stageSelectView->OnBack.Add(this, [this] { Close(); });
  stageSelectView->OnRule.Add(this, OpenHuntRules);
  characterSelectView->SetLayout(kLayout);
  characterSelectView->OnChosen.Add(this, &Af2022MiniGameController::OpenMiniGameWindow);
  characterSelectView->OnBack.Add(this, [this] {
    // Kept so that the character is chosen already when this view opens again for another stage.
    charaId = characterSelectView->Chosen();
    OpenSetageSelect();
  });
  characterSelectView->OnRule.Add(this, OpenHuntRules);
  mainGameView->OnGiveUp.Add(this, &Af2022MiniGameController::OpenSetageSelect);
  mainGameView->OnEnd.Add(this, &Af2022MiniGameController::OpenResult);
  resultView->OnTitle.Add(this, [this] { Start(ReportAndLeave(false)); });
  resultView->OnRetry.Add(this, [this] { Start(ReportAndLeave(true)); });
  Reveal(PPKeys::AF2022_PLAYED);
  OpenSetageSelect();
}

// Reached from the start, from the character view, from a hunt given up and from the result, so it
// closes whichever of them may be open.
void Af2022MiniGameController::OpenSetageSelect() {
  characterSelectView->Close();
  mainGameView->Node().SetActive(false);
  resultView->Close();
  AfPlayBgm(kQuietMusic);
  stageSelectView->Open();
}

// Showing a stage is also choosing it: the hunt starts with the last one shown here.
void Af2022MiniGameController::ShowStage(AfStage shown) {
  stage = shown;
  stairs->SetSprite(Format("haunt_stairs_{0}", ToInt(stage)));
  ghost->SetSprite(Format("haunt_ghost_{0}", ToInt(stage)));
  brolly->SetSprite(Format("haunt_brolly_{0}", ToInt(stage)));
  chosen_stage->SetText(AfStageName(stage));
  played_stage->SetText(AfStageName(stage));
}

void Af2022MiniGameController::OpenCharaSelect() {
  stageSelectView->Close();
  characterSelectView->Open(charaId);
}

void Af2022MiniGameController::OpenMiniGameWindow(CharaId chosen) {
  charaId = chosen;
  characterSelectView->Close();
  // Silent until the hunt starts its own tune after the countdown.
  AudioManager::Instance()->StopBgm();
  mainGameView->GameStart(charaId, stage);
}

void Af2022MiniGameController::OpenResult(bool cleared) {
  isGameClear = cleared;
  mainGameView->Node().SetActive(false);
  // A won hunt keeps its tune; for a lost one the view has stopped it already, so the quiet one
  // starts.
  if (!cleared) AfPlayBgm(kQuietMusic);
  boss->SetSprite(Format(cleared ? "haunt_boss_hurt_{0}" : "haunt_boss_{0}", ToInt(stage)));
  resultBanner->SetSprite(cleared ? "word_win" : "word_lose");
  resultView->Open({.chara = charaId,
                    .line = Table<AF2022ResultMessage>().GetMessage(charaId, stage, cleared),
                    .motion = cleared ? "WIN" : "LOSE",
                    .share_text = LocalizedGroup("APRIL_2022_SHARE_{0}", ToInt(stage))});
}

/// A server that refuses the report every time must not hold the player here: he goes on either way.
Task Af2022MiniGameController::ReportAndLeave(bool again) {
  // Off first, so that a second tap cannot send the report again while the first is under way.
  resultView->SetInteractable(false);
  co_await Posted(AF2022ResultAPI(charaId, stage, isGameClear));
  // Retry leads to the stages and not straight into a new hunt.
  again ? OpenSetageSelect() : Close();
}

}  // namespace velumen
