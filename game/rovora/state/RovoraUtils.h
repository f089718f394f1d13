#pragma once

#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/values/DateTime.h"
#include "game/data/RewardInfo.h"
#include "game/resources/characters/QxMiniKyaraPosition.h"

// Small things that the tower's screens share.
namespace velumen {

class PresentItem;
class QxMiniKyara;

namespace RovoraEventConstantParameter {
/// With no more than this left of the event, a climb is only begun or resumed after a question.
inline constexpr TimeSpan NearlyEventEndTimeSpan{30 * TimeSpan::kMinute};
}  // namespace RovoraEventConstantParameter

/// The help pages that open by themselves, once on a device.
namespace RovoraHelpUtil {
inline constexpr int kRoomSelect = 1, kDungeon = 2, kContact = 3, kExplore = 4, kKeyExchange = 5;

/// It is still to be shown.
bool IsForcedHelp(int id);
void SaveHelpId(int id);
std::string UnificateData(const std::vector<int>& ids);
/// Shows it if it is due, and notes that when it is closed. `end` comes in any case.
void ShowForcedHelp(int id, Callback<> end = {});
}  // namespace RovoraHelpUtil

/// Places a figure by one of its bones. One without bones is logged and stays where it is.
namespace RovoraEventMiniKyaraUtil {
using Bone = QxMiniKyaraPosition::Bone;

/// The bone comes to stand where the feet were.
void SetPositionWithCenterBone(const Ref<QxMiniKyara>& miniKyara, Bone bone);
void SetPositionXWithCenterBone(const Ref<QxMiniKyara>& miniKyara, Bone bone);
float GetDiffPosXWithCenterBone(const Ref<QxMiniKyara>& miniKyara, Bone bone);
float GetHeadToBodyOffset(const Ref<QxMiniKyara>& miniKyara);
}  // namespace RovoraEventMiniKyaraUtil

/// The talks that a climb's trust has opened. They are played when the doors are seen next.
namespace RovoraEventReleasedMiniTalkManager {
void SetReleasedMiniTalkId(int beforeLevel, int currentLevel);
const std::vector<int>& GetCacheReleasedMiniTalkId();
void ClearCacheReleasedMiniTalkId();
}  // namespace RovoraEventReleasedMiniTalkManager

namespace RovoraItemIconUtil {
/// Only an item has frames, and only an item can be tapped. The cell may be filled again.
void SetRewardIconSprites(const RewardInfo& rewardInfo, const Ref<PresentItem>& presentItem);
/// The sign of a story.
void SetScenarioRewardIconSprites(const Ref<PresentItem>& presentItem);
}  // namespace RovoraItemIconUtil

}  // namespace velumen
