/*
 * Helpers for the tower's screens in four independent groups. Seen help pages are kept in the
 * preferences as ids joined by "#". Figures are placed by measuring a bone and moving the node
 * back by that offset. Newly opened talks wait in a shared list until someone clears it, and
 * reward cells get their pictures, frames and touch behaviour here.
 */
#include "game/rovora/state/RovoraUtils.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/draw/Image.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/events/EventInfo.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/rovora/tables/RovoraMiniTalkTable.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

constexpr char kStoryRewardIcon[] = "item_icon_event";

std::vector<int> SeenHelpIds() {
  return DataManager::DivideCSVDataSafe(Util::LoadString(PPKeys::ForcedHelpID));
}

// The tag type gives this plain list of numbers a record of its own, apart from other records of
// the same type.
std::vector<int>& ReleasedTalks() {
  return DataManager::Record<std::vector<int>, struct ReleasedMiniTalks>();
}

Ref<QxMiniKyaraPosition> BonesOf(const Ref<QxMiniKyara>& figure) {
  const Ref<QxMiniKyaraPosition> bones = figure->Node().FindBelow<QxMiniKyaraPosition>();
  if (!bones) log::Warning("a figure without bones: " + figure->Node().Path());
  return bones;
}

// The bone's position is multiplied by the figure's own scale to match the units of its place: a
// bone at (10, 40) in a figure scaled by 0.5 gives (5, 20). Without bones the offset is zero, so
// the figure does not move.
Vec2 BoneOffset(const Ref<QxMiniKyara>& figure, QxMiniKyaraPosition::Bone bone) {
  const Ref<QxMiniKyaraPosition> bones = BonesOf(figure);
  if (!bones) return {};
  const Vec2 at = bones->GetPositionOfBone(bone), scale = figure->Node().place.Scale();
  return {at.x * scale.x, at.y * scale.y};
}

void MoveFigureBack(const Ref<QxMiniKyara>& figure, Vec2 by) {
  Place& place = figure->Node().place;
  place.SetLocal(place.Local() - by);
}

}  // namespace

bool RovoraHelpUtil::IsForcedHelp(int id) { return std::ranges::count(SeenHelpIds(), id) == 0; }

void RovoraHelpUtil::SaveHelpId(int id) {
  // Nothing checks for an id that is already there. A repeated one only lengthens the text, as
  // IsForcedHelp merely asks whether the count is 0.
  std::vector<int> ids = SeenHelpIds();
  ids.push_back(id);
  Util::SaveString(PPKeys::ForcedHelpID, UnificateData(ids));
  Util::Save();
}

std::string RovoraHelpUtil::UnificateData(const std::vector<int>& ids) {
  std::string text;
  // The separator goes before each id but the first: 1 and 5 give "1#5", and an empty list gives
  // an empty text.
  for (const int id : ids) text += (text.empty() ? "" : "#") + std::to_string(id);
  return text;
}

void RovoraHelpUtil::ShowForcedHelp(int id, Callback<> end) {
  if (!IsForcedHelp(id)) return end();
  // Runs after this function has returned, hence the copies of `id` and `end`. The id is saved
  // first, so whatever `end` starts already finds the page seen.
  const Callback<> closed(ResourceManager::Instance(), [id, end] {
    SaveHelpId(id);
    end();
  });
  Util::OpenHelpWindow(HelpWindowId{id}, closed, true, CommonSE::tap, CommonSE::cancel, true);
}

void RovoraEventMiniKyaraUtil::SetPositionWithCenterBone(const Ref<QxMiniKyara>& miniKyara, Bone bone) {
  MoveFigureBack(miniKyara, BoneOffset(miniKyara, bone));
}

// Height is left alone; only the sideways offset is taken back.
void RovoraEventMiniKyaraUtil::SetPositionXWithCenterBone(const Ref<QxMiniKyara>& miniKyara, Bone bone) {
  MoveFigureBack(miniKyara, {BoneOffset(miniKyara, bone).x, 0});
}

float RovoraEventMiniKyaraUtil::GetDiffPosXWithCenterBone(const Ref<QxMiniKyara>& miniKyara, Bone bone) {
  return BoneOffset(miniKyara, bone).x;
}

float RovoraEventMiniKyaraUtil::GetHeadToBodyOffset(const Ref<QxMiniKyara>& miniKyara) {
  const Ref<QxMiniKyaraPosition> bones = BonesOf(miniKyara);
  return bones ? bones->GetDiffX(Bone::Head, Bone::CenterBody) * miniKyara->Node().place.Scale().x : 0;
}

// Appends to what is waiting, so several rises in trust add up until the list is cleared.
void RovoraEventReleasedMiniTalkManager::SetReleasedMiniTalkId(int beforeLevel, int currentLevel) {
  const EventId event = DataManager::event_info_list().GetEventId();
  for (const int id :
       DataManager::rovoraMiniTalkTable().GetIdsReleasedBetween(event, beforeLevel, currentLevel))
    ReleasedTalks().push_back(id);
}

// Refers to the live list, not to a copy: clearing the cache empties what the caller holds.
const std::vector<int>& RovoraEventReleasedMiniTalkManager::GetCacheReleasedMiniTalkId() {
  return ReleasedTalks();
}

void RovoraEventReleasedMiniTalkManager::ClearCacheReleasedMiniTalkId() { ReleasedTalks().clear(); }

void RovoraItemIconUtil::SetRewardIconSprites(const RewardInfo& rewardInfo,
                                              const Ref<PresentItem>& presentItem) {
  DataManager::RewardSpriteNames sprites = DataManager::GetRewardInfoSpriteNames(rewardInfo);
  const bool is_item = rewardInfo.type == RewardType::item;
  // An item without a picture of its own takes the other branch too, where it gets the story's
  // picture but keeps its frames.
  if (is_item && !sprites.icon.empty()) {
    presentItem->Show(rewardInfo);
  } else {
    if (sprites.icon.empty()) sprites.icon = kStoryRewardIcon;
    if (!is_item) sprites.frame = sprites.count_frame = "";
    presentItem->Init(sprites, rewardInfo.count);
  }
  // Set in both directions each time, so a cell that last showed something else becomes tappable
  // again for an item.
  presentItem->thisbutton->TargetImage()->SetTakesTouches(is_item);
}

void RovoraItemIconUtil::SetScenarioRewardIconSprites(const Ref<PresentItem>& presentItem) {
  presentItem->Init({.icon = kStoryRewardIcon}, -1);
  presentItem->DontTap();
}

}  // namespace velumen
