/*
 * Draws one stamp card and plays the effect of a stamp coming down on it. RedrawStampImage
 * rebuilds the slots as children of this node, and their order is what SlotOf relies on to find
 * the place of a stamp id. PlayStampEffect hangs its effect into such a slot, so the card has to
 * be drawn first, and the next redrawing removes the effect along with the slot.
 */
#include "game/event/stamps/StampRallyPageData.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/RewardGroups.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/event/pieces/EventPieces.h"
#include "game/event/stamps/StampRallyTables.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<StampRallyPageData> registered;

// A stamp not yet earned looks the same in every slot, the last included.
const char* StampSprite(bool isClear, bool last) {
  return !isClear ? "stamp_get" : last ? "fair_seal" : "day_seal";
}

std::string ChapterCaption(const std::vector<MainScenarioChapterId>& chapters) {
  if (chapters.empty()) return "";
  const auto& first = DataManager::main_scenario_chapter_table().GetSingleScenarioChapter(chapters.front());
  // Only the first chapter is named; the mark after it stands for the others.
  return ChapterName(first.title, first.part_id) + (chapters.size() > 1 ? "～" : "");
}

}  // namespace

Vec2 StampRallyPageData::GetPlusStampPos(bool last, bool isImage) const {
  // For an ordinary stamp the effect sits 0.8 lower than the still image; the last stamp has one
  // place for both.
  return last ? *lastStampOffset : Vec2{5.8f, isImage ? -2.8f : -3.6f};
}

Ref<Object> StampRallyPageData::SlotOf(int stamp_id) const {
  // With 11 as the first stamp, id 13 belongs to child 2. The stamp for the whole part and ids
  // outside the card give null, which callers must check.
  const int slot = stamp_id - IndexStampID;
  const bool is_of_whole_part =
      stamp_id == DataManager::stampRallyRewardTable().GetPartClearStampId(pageValue);
  return !is_of_whole_part && slot >= 0 && slot < static_cast<int>(Node().ChildCount()) ? Node().Child(slot)
                                                                                        : nullptr;
}

void StampRallyPageData::RedrawStampImage(int page_id) {
  // The old slots have to go first, or SlotOf would count from them and miss the new ones.
  DestroyChildrenOf(&Node());
  for (int i = 0; i < slotCount; ++i) Instantiate("StampRallyImageSet", &Node());
  for (const int id : DataManager::stampRallyCardTable().GetInfo(page_id).stamp_ids) {
    const Ref<Object> slot = SlotOf(id);
    if (!slot) continue;
    const StampRallyRewardTable::Info& row = DataManager::stampRallyRewardTable().GetInfo(id);
    const bool isClear = DataManager::stamp_rally_info().IsCleared(id);
    const Ref<PresentItem> reward = slot->FindBelow<PresentItem>();
    ShowRewardOrHide(reward, FirstRewardOf(row.reward_group_id));
    reward->DontTap();
    const Ref<Image> stamp = slot->Child("stampPlace/stamp")->Find<Image>();
    stamp->SetSprite(StampSprite(isClear, IsLast(id)));
    stamp->SetNativeSize();
    stamp->SetColor({1, 1, 1, isClear ? 1 : 0.16f});
    // Only an earned stamp is moved; a faint one stays where the template has it.
    if (isClear) stamp->Node().place.SetAnchored(GetPlusStampPos(IsLast(id), /*isImage=*/true));
    slot->Child("tag")->Find<Image>()->SetSprite(isClear ? "day_tag_reached" : "day_tag_plain");
    slot->Child("caption")->Find<Label>()->SetText(ChapterCaption(row.chapter_ids));
  }
}

void StampRallyPageData::PlayStampEffect(int stamp_id) {
  constexpr float fixSmallStampAnimationSize = 1.2903226f, fixLargeStampAnimationSize = 1.3986014f;
  const Ref<Object> slot = SlotOf(stamp_id);
  if (!slot) return;
  const bool last = IsLast(stamp_id);
  const Ref<Object> effect = Instantiate("StampEffect", slot->Child("stampPlace"));
  effect->Child("seal")->Find<Image>()->SetSprite(StampSprite(true, last));
  effect->place.SetAnchored(GetPlusStampPos(last, /*isImage=*/false));
  effect->place.SetScale(last ? fixLargeStampAnimationSize : fixSmallStampAnimationSize);
}

}  // namespace velumen
