#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/climb/Climb.h"

namespace velumen {

class Image;
class QxMiniKyara;
class RoomContent;
class ScrollView;

/// The wall of the tower with a climb's rooms, the ladders between them and the one who walks. It only shows
/// the climb's map; what a tap means is the scene's business.
class DungeonMapController : public Component {
 public:
  /// The members' figures must be loaded.
  void Init(const Climb& shown);
  void OnAnimated() override;

  Event<RoomPlace> OnClickRoom;  ///< only for the large ones
  Event<RoomPlace> OnLongClickRoom;

  /// Shows the rooms' states as they are now.
  void Refresh();
  /// The first member who stands does the walking.
  void UpdateMapChara();
  Task MoveMiniChara(RoomPlace to);
  /// Scrolls to the walker's phase, and marks the row of the next goals.
  Task ShowNowPhasePos(bool isFirst);
  void SetActiveMapBlock(bool on) { touchBlock->SetActive(on); }

  CharaId MapCharaId() const { return climb->Setting().members[showingMapCharaIndex].chara_id; }
  /// Makes an effect so far above the walker's feet.
  Ref<Object> MakeAtMapChara(const Template& effect, float above) const;

 private:
  struct Ladder {
    RoomPlace from, to;
    Ref<Image> image;
  };

  Vec2 PositionOf(RoomPlace place) const;
  Ref<RoomContent> GetRoomContent(RoomPlace place) const;
  void CreateWall();
  void CreateRoom(const DungeonRoom& room);
  void ShowLadder(const Ladder& ladder) const;
  float GetScrollValueByPhase() const;

  Link<ScrollView> scrollRect{this, "scrollRect"};
  Link<Object> wall{this, "wall"}, ladderParent{this, "ladders"}, roomParent{this, "rooms"},
      effects{this, "effects"};
  Link<Object> walker{this, "walker"}, selectLine{this, "selectLine"}, hint{this, "hint"};
  Link<Object> progressDot{this, "progressDot"}, touchBlock{this, "touchBlock"};
  TemplateLink wallPiece{this, "wallPiece"}, ladderPiece{this, "ladderPiece"};

  const Climb* climb = nullptr;
  std::vector<Ref<RoomContent>> rooms;  // as in the map
  std::vector<Ladder> ladders;
  RoomPlace current;
  int showingMapCharaIndex = 0;
  Ref<QxMiniKyara> mapChara;
};

}  // namespace velumen
