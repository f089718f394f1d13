/*
 * Fills a window with the name, description and sign of one kind of room, with the numbers in the
 * description read from the game's tables.
 */
#include "game/rovora/map/RoomDetailWindow.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/dungeon/DungeonSounds.h"
#include "game/rovora/map/RoomContent.h"

namespace velumen {
namespace {

const Registered<RoomDetailWindow> registered;

std::string GetDetailText(RoomType kind, DungeonId dungeon) {
  const RovoraGlobalTable& global = DataManager::rovora_global_table();
  const std::string text = LocalizedGroup("CLIMB_ROOM_ABOUT_{0}", ToInt(kind));
  if (IsSkillRoom(kind))
    return Format(text, DataManager::rovora_quest_skill().GetInfo(dungeon, SkillOf(kind)).value);
  if (kind == RoomType::heal) return Format(text, global.GetHealValue());
  // All remaining kinds come here and are handed both resurrection percentages, whether or not
  // their text has a place for them.
  return Format(text, global.GetResurrectionHealValuePercentage(),
                global.GetResurrectionAllHealValuePercentage());
}

}  // namespace

std::string RoomTypeName(RoomType kind) { return LocalizedGroup("CLIMB_ROOM_{0}", ToInt(kind)); }

void RoomDetailWindow::Init(const RovoraDungeonMap::Info& room, DungeonId dungeon) {
  // A kind without a sign is treated as none, which has its own name and text and leaves the icon
  // alone. The rank is left out here because only emptiness counts; the icon below needs it to
  // tell a boss from a battle.
  const RoomType kind = RoomSign(room.quest_type).empty() ? RoomType::none : room.quest_type;
  roomTypeName->SetText(RoomTypeName(kind));
  detailText->SetText(GetDetailText(kind, dungeon));
  if (kind != RoomType::none) iconImage->SetSprite(RoomSign(kind, room.selected_disaster_rank));
  if (kind == RoomType::battle) paper->SetSprite("tower_room_large_battle_lit");
  OnDismiss.Add(this, [] { PlaySe(DungeonSeType::CancelSe); });
}

}  // namespace velumen
