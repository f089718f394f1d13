/*
 * Plays the party's bow after the battle. Setup must come first: it creates the figures, puts them
 * out to the left and picks who speaks. PlayAnimation then runs them in, shows win or defeat and
 * lets them react, sooner if the battle was skipped.
 */
#include "game/rovora/superior/RovoraSuperiorDisasterBattleEnd.h"

#include "engine/Engine.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/values/Random.h"
#include "game/battle/camp/BattleOutcome.h"
#include "game/battle/rig/Cameraman.h"
#include "game/battle/rig/MissionUtil.h"
#include "game/battle/rig/Timeline.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/rovora/superior/SuperiorBattleData.h"

namespace velumen {
namespace {

const Registered<RovoraSuperiorDisasterBattleEnd> registered;

constexpr float kRunInWidth = 800;

}  // namespace

void RovoraSuperiorDisasterBattleEnd::Setup(const SuperiorBattleData& data) {
  constexpr int kMemberOfSlot[] = {1, 0, 2};  // the leader stands in the middle
  isWin = data.isWin;
  for (int slot = 0; slot < std::min<int>(data.MemberNum(), std::size(kMemberOfSlot)); ++slot) {
    const Ref<Object> stand = miniCharaParentList[slot];
    // The remainder keeps small parties in range: a single member gives 1 % 1 = 0, the leader; two
    // members give 1 and 0; three give 1, 0 and 2.
    const MissionCharaId id = data.charaInfoList[kMemberOfSlot[slot] % data.MemberNum()].missionCharaId;
    const Ref<QxMiniKyara> mini = InstantiateMiniKyaraDirect(id, stand, Cameraman::kUnit * 0.15f);
    // Without a figure the stand is neither moved nor shown, and the later cues pass over it.
    if (!mini) continue;
    minis.push_back(mini);
    // RunIn adds the same width again, so the figure ends where the stand was laid out. A second
    // Setup would shift it once more.
    stand->place.SetLocalX(stand->place.Local().x - kRunInWidth);
    stand->SetActive(true);
  }
  // After a win only those still standing may speak, after a defeat anyone. With nobody to pick
  // from, the speaker stays unset.
  const std::vector<MissionCharacterInfo> speakers = isWin ? data.AliveMembers() : data.charaInfoList;
  if (!speakers.empty()) speaker = Service<Random>().Pick(speakers).charaId;
}

void RovoraSuperiorDisasterBattleEnd::PlayAnimation(bool isSkip) {
  // A skip brings all cues 3 s forward: the run begins at 0.5 s instead of 3.5 s, and the reaction
  // comes at 3 s instead of 6 s.
  const float shift = isSkip ? -3 : 0;
  Node().SetActive(true);
  PlayCues(this, {
                     {shift + 3.5f, [this] { RunIn(); }},
                     {shift + 4, [this] { PlayOutcome(); }},
                     {shift + 4.5f,
                      [this] {
                        for (const Ref<QxMiniKyara>& mini : minis)
                          mini->StopAnimation(MiniKyaraAnimation::run);
                      }},
                     {shift + 6,
                      [this] {
                        for (const Ref<QxMiniKyara>& mini : minis) mini->PlayOutcome(isWin);
                      }},
                 });
}

void RovoraSuperiorDisasterBattleEnd::RunIn() {
  for (const Ref<QxMiniKyara>& mini : minis) {
    mini->PlayAnimation(MiniKyaraAnimation::run);
    // The move takes one second, which is why the running animation is stopped exactly one second
    // after this cue.
    MoveLocalToX(mini->Node().Parent(), kRunInWidth, 1).Relative();
  }
}

void RovoraSuperiorDisasterBattleEnd::PlayOutcome() {
  isWin ? outcome->PlayWin() : outcome->PlayLose();
  // The two conditions exclude each other, so one voice is due, at the time that belongs to its
  // outcome.
  PlayCues(this,
           {{BattleOutcome::kWinVoice, isWin, [this] { MissionUtil::PlayVoice("dungeon_win_{0}", speaker); }},
            {BattleOutcome::kLoseVoice, !isWin,
             [this] { MissionUtil::PlayVoice(MissionUtil::VoiceNameKunrenLose, speaker); }}});
}

}  // namespace velumen
