/*
 * Stages a battle whose result is already known. Battle stores the data, connects the buttons and
 * starts Setup, which loads the files, fills the views, opens the curtain and hands over to
 * PlayAnimation. From there timed cues run the entrance, skills, duel and ending, while
 * SkipToResult jumps straight to the ending. All stages read the shared member `data`, so it has
 * to be filled before Setup starts.
 */
#include "game/rovora/superior/RovoraSuperiorDisasterBattle.h"

#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "game/battle/cutins/MissionMemberSkillCutInView.h"
#include "game/battle/disaster/MissionDisasterStartCutIn.h"
#include "game/battle/duel/MissionLeaderBattleView.h"
#include "game/battle/rig/BattleFiles.h"
#include "game/battle/rig/CloseUps.h"
#include "game/battle/rig/ReplayButtons.h"
#include "game/battle/rig/Timeline.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/superior/RovoraSuperiorDisasterBattleEnd.h"

namespace velumen {
namespace {

const Registered<RovoraSuperiorDisasterBattle> registered;

}  // namespace

void RovoraSuperiorDisasterBattle::Battle(const BattleInfo& battleInfo, const BattleResult& result,
                                          const std::vector<int>& party_row_ids, Callback<> onComplete) {
  data = SuperiorBattleData(battleInfo, result, party_row_ids);
  buttons->MoveDown();
  buttons->OnSkip.Add(this, &RovoraSuperiorDisasterBattle::SkipToResult);
  // The closing callback is tied to this object and delayed by 0.3 s after the touch.
  buttons->OnTouch.Add(this, [this, onComplete] { After(0.3f, {this, [onComplete] { onComplete(); }}); });
  Start(Setup());
}

Routine RovoraSuperiorDisasterBattle::Setup() {
  BattleFiles files;
  for (const MissionCharacterInfo& member : data.charaInfoList) {
    files.AddFigure(member);
    files.AddSkill(member);
  }
  files.AddDisaster(data.disaster);
  // If this does not succeed, the routine ends with the curtain still closed and no animation
  // started.
  if (!co_await Called([&](Callback<> loaded) { files.Load(loaded); })) co_return;
  // Comes between the two loads because the second one is put together from the Disaster after
  // this call.
  data.disaster.SetDisasterCutInData();
  if (!co_await Called([&](Callback<> loaded) { BattleFiles::MagicOf(data.disaster).Load(loaded); }))
    co_return;

  // Skills were loaded for the whole party, but only members still standing get a cut-in.
  for (const MissionCharacterInfo& member : data.AliveMembers()) {
    skillCutins.emplace_back(Instantiate<MissionMemberSkillCutInView>(memberSkillCutInParent))
        ->Initialize({&member, 1});
  }
  ShowBackdropOf(data.disaster, *skillCutinBg);
  disasterCutin->Initialize(data.disaster);
  co_await NextFrame();
  // With an empty party there is no leader to ask for, so a default one is passed instead.
  leaderBattle->Initialize(data.charaInfoList.empty() ? MissionCharacterInfo{} : GetLeaderInfo(),
                           data.charaInfoList);
  leaderBattle->SetDisaster(data.disaster);
  end->Setup(data);
  MissionUtil::FetchPictures(Node());
  co_await NextFrame();
  co_await Seconds(1);

  SceneManager::Instance()->FadeCurtainOut();
  AudioManager::Instance()->PlayBgm(CommonBGM::yakusai);
  PlayAnimation();
}

void RovoraSuperiorDisasterBattle::PlayAnimation() {
  // Seconds added to the ending, picked by the value of DisappearCutin: 0 brings it 3.8 s forward,
  // 1 brings it 0.8 s forward, and 2 delays it by 0.9 s. A further kind of disappearance needs an
  // entry here, or the index runs past the array.
  constexpr float kByDisappearance[] = {-3.8f, -0.8f, 0.9f};
  const float ending = 451_f + kByDisappearance[static_cast<int>(data.disaster.DisappearCutin())];
  buttons->Show(true, true);
  skillCutinBg->Node().SetActive(true);
  // The backdrop stays until the duel hides it, so that the band does not stand on nothing.
  leaderBattle->OnCovers.Add(this, [this] { skillCutinBg->Node().SetActive(false); });
  leaderBattle->OnWhitedOut.Add(this, &RovoraSuperiorDisasterBattle::ShowDungeon);
  PlayCues(this, {
                     {0, [this] { disasterCutin->PlayAnimation(); }},
                     {92_f,
                      [this] {
                        for (const auto& band : skillCutins) band->PlayAnimation(BattlePhaseType::First);
                      }},
                     {182_f, [this] { leaderBattle->PlayAnimation(); }},
                     {ending,
                      [this] {
                        end->PlayAnimation(false);
                        buttons->HideSpeedAndSkipButton();
                      }},
                     {ending + 7, [this] { buttons->AwaitTouch(); }},
                 });
}

void RovoraSuperiorDisasterBattle::ShowDungeon() { backgroundImage->Node().SetActive(true); }

// Shows the dungeon itself, because the duel that would otherwise do so at its white-out is hidden
// with the rest of the show.
void RovoraSuperiorDisasterBattle::SkipToResult() {
  show->SetActive(false);
  ShowDungeon();
  end->PlayAnimation(true);
}

}  // namespace velumen
