/*
 * Draws one cell of the map from the code that FloorPlan gives for its floor and place. Show picks
 * between a corridor, a room with a wizard's doll, and a room with a sign, and switches off the
 * parts that the cell doesn't use, so one cell can be shown again for another floor. TitleOf gives
 * the longer heading for the same codes.
 */
#include "game/house/map/MapRoom.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/house/map/FloorPlan.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<MapRoom> registered;

constexpr int kFloorOfSecondCorridor = 3;
constexpr float kBesideTheMiddle = 34;

std::string ResidentName(int code) {
  return DataManager::chara_info_table().GetCharaInfo(CharaId{code}).chara_name;
}

}  // namespace

std::string MapRoom::TitleOf(int code) {
  switch (code) {
    case FloorPlan::kVacant:
      return Localized("HOME_GAME_MAGIC_HOUSE_WIZARD_MAP_EMPTY_FLOOR_NAME");
    case FloorPlan::kPlayersRoom:
      return Localized("HOME_GAME_MAGIC_HOUSE_WIZARD_MAP_USER_FLOOR_NAME");
    case FloorPlan::kStoreRoom:
      return Localized("HOME_GAME_MAGIC_HOUSE_WIZARD_MAP_WAREHOUSE_FLOOR_NAME");
    default:
      return Localized("HOME_GAME_MAGIC_HOUSE_WIZARD_MAP_FLOOR_NAME", ResidentName(code));
  }
}

void MapRoom::Show(int floor, int place) {
  using namespace FloorPlan;
  const int code = CodeAt(floor, place);
  // The store room, the player's room and a vacant one are rooms without a wizard; they get the
  // sign in place of the doll.
  const bool is_room = code != kNoRoom, has_wizard = CharacterInfoTable::IsMainChara(CharaId{code});
  // Room pictures count places from 1: floor 2, place 0 is "floor_2_1".
  picture->SetSprite(is_room ? Format("floor_{0}_{1}", floor, place + 1)
                             : Format("rouka_{0}", floor == kFloorOfSecondCorridor ? 2 : 1));
  // A corridor takes no touches, and TitleOf has no case for its code.
  Node().Find<Image>()->SetTakesTouches(is_room);
  plate->SetActive(is_room);
  resident->Node().SetActive(has_wizard);
  sign->Node().SetActive(is_room && !has_wizard);
  if (!is_room) return;

  name->SetText(has_wizard             ? ResidentName(code)
                : code == kPlayersRoom ? Localized("HOUSE_MAP_PLAYER")
                                       : TitleOf(code));
  if (!has_wizard)
    return sign->SetSprite(code == kVacant        ? "kuusitu_icon"
                           : code == kPlayersRoom ? "myhouse"
                                                  : "thing_horn");
  resident->SetSprite(Format("doll_resident_{0}", code));
  // Dolls alternate between neighbours: floor 1, place 0 gives 1, which is odd, so -34; place 1
  // gives 2, so 34.
  resident->Node().place.SetAnchoredX((floor + place) % 2 ? -kBesideTheMiddle : kBesideTheMiddle);
}

void MapRoom::ShowIcon(bool shown) { icons->SetActive(shown); }

}  // namespace velumen
