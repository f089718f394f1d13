/*
 * Builds a scrolling wall of rooms and ladders from a climb's map and moves a small figure up it.
 * Init creates every room before anything else looks one up, because rooms are found by their
 * index in the map. After that the climb stays the source of truth: Refresh copies its states to
 * the rooms and ladders, while MoveMiniChara and ShowNowPhasePos animate the walk and the scroll.
 * The row kept in `current` decides which ladders count as behind the party, how late rooms light
 * up and where the view rests.
 */
#include "game/rovora/map/DungeonMapController.h"

#include <cmath>
#include <numbers>

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/rovora/dungeon/DungeonSounds.h"
#include "game/rovora/map/RoomContent.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<DungeonMapController> registered;

constexpr float kFirstRoomX = 28 - 360, kSpaceX = 66;
// The wall's picture spans two rounds of one large and two small steps: 2 * (79 + 228) = 614.
constexpr float kStepToLargeRow = 79, kStepToSmallRow = 114,
                kWallHeight = 2 * (kStepToLargeRow + 2 * kStepToSmallRow);
/// With this much to scroll, the walker's row stays at one height until the top comes into view.
constexpr float kScrollRange = 2025, kTopRowInView = 466;
constexpr float kFeetBelowRoom = 40, kWalkerScale = 9, kRailLength = 300;
constexpr float kMoveDuration = 0.6f, kWalkSeWait = 0.2f, kRowAfterRow = 0.08f;

}  // namespace

// Heights add up from phase 1, which lies at 0. The step to a phase is the shorter one when the
// phase before it is a multiple of MovablePhaseCount, except for the top. If that count were 3,
// phase 4 would lie at 114 + 114 + 79 = 307.
Vec2 DungeonMapController::PositionOf(RoomPlace place) const {
  float y = 0;
  for (int phase = 2; phase <= place.phase; ++phase) {
    const bool is_ledge =
        (phase - 1) % DungeonMap::MovablePhaseCount == 0 && phase != climb->Map().TopPhase();
    y += is_ledge ? kStepToLargeRow : kStepToSmallRow;
  }
  return {kFirstRoomX + kSpaceX * static_cast<float>(place.room), y};
}

Ref<RoomContent> DungeonMapController::GetRoomContent(RoomPlace place) const {
  // The room's offset in the map's array is also its index in `rooms`, as CreateRoom appends in
  // that order. The place must have a room.
  return rooms.at(climb->Map().GetRoom(place) - climb->Map().Rooms().data());
}

void DungeonMapController::Init(const Climb& shown) {
  // Only the address is kept, so the climb must outlive this component.
  climb = &shown;
  current = climb->Position();
  CreateWall();
  for (const DungeonRoom& room : climb->Map().Rooms()) CreateRoom(room);
  GetRoomContent(current)->SetOccupied(true);
  walker->place.SetAnchored(PositionOf(current) - Vec2{0, kFeetBelowRoom});
  UpdateMapChara();
  Refresh();
  // A new climb is first shown its top.
  scrollRect->SetVerticalPosition(climb->IsResumed() ? GetScrollValueByPhase() : 1);
}

void DungeonMapController::CreateWall() {
  const float top = PositionOf({climb->Map().TopPhase(), 0}).y;
  scrollRect->Content().place.SetHeight(scrollRect->ViewSize().y +
                                        std::max(kScrollRange, top - kTopRowInView));
  // Pieces start half a height below the first row and run past the top, so no gap shows at either
  // end. With the top at 2000 they lie at -307, 307 and so on up to 2763, six in all.
  for (float y = -kWallHeight / 2; y < top + 1.5f * kWallHeight; y += kWallHeight)
    wallPiece.Make(wall)->place.SetAnchoredY(y);
}

void DungeonMapController::CreateRoom(const DungeonRoom& room) {
  const RoomPlace place = room.Place();
  const Ref<RoomContent> content = rooms.emplace_back(Instantiate<RoomContent>(roomParent));
  content->Node().name = Format("room{0}-{1}", place.phase, place.room);
  content->Node().place.SetAnchored(PositionOf(place));
  content->Init(room);
  // Small rooms answer only to a long press.
  if (room.IsMiddleSize) content->Button()->OnClick.Add(this, [this, place] { OnClickRoom.Fire(place); });
  content->Button()->OnLongClick.Add(this, [this, place] { OnLongClickRoom.Fire(place); });

  // Ladders are made from their upper end, to the rooms one place to the left and right in the row
  // below. Each is thus made once, and a missing neighbour is skipped.
  for (const int aside : {-1, 1}) {
    const RoomPlace below{place.phase - 1, place.room + aside};
    if (!climb->Map().GetRoom(below)) continue;
    const Vec2 from = PositionOf(below), way = PositionOf(place) - from;
    const Ref<Image> image = ladderPiece.Make<Image>(ladderParent);
    image->Node().place.SetAnchored(from + way * 0.5f);
    // The picture lies at the middle of the way and is turned along it: over a small step, (66,
    // 114) gives about 60 degrees.
    image->Node().place.SetAngle(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    ladders.push_back({below, place, image});
  }
}

void DungeonMapController::OnAnimated() {
  // Without a climb there is no top to measure against, so nothing moves before Init.
  if (!climb) return;
  const float way =
      (walker->place.Anchored().y + kFeetBelowRoom) / PositionOf({climb->Map().TopPhase(), 0}).y;
  // Maps the way from 0 to 1 onto a rail centred on 0, from -150 to 150.
  progressDot->place.SetAnchoredY(kRailLength * (way - 0.5f));
}

void DungeonMapController::Refresh() {
  hint->SetActive(false);
  for (const DungeonRoom& room : climb->Map().Rooms()) {
    // Rows light up one after another: the row just above the party at once, the next 0.08 seconds
    // later. Rows at or below the party are clamped to no delay.
    const int rows_above =
        std::clamp(room.info.phase_id - current.phase - 1, 0, DungeonMap::MovablePhaseCount);
    GetRoomContent(room.Place())->SetAnimation(room.state, kRowAfterRow * static_cast<float>(rows_above));
    if (!room.IsSelecting() || !room.IsMiddleSize) continue;
    hint->place.SetAnchored(PositionOf(room.Place()));
    hint->SetActive(true);
  }
  for (const Ladder& ladder : ladders) ShowLadder(ladder);
}

void DungeonMapController::ShowLadder(const Ladder& ladder) const {
  using enum RoomState;
  const RoomState from = climb->Map().GetRoom(ladder.from)->state,
                  to = climb->Map().GetRoom(ladder.to)->state;
  const auto is_chosen = [](RoomState state) { return state == previewed || state == decided; };
  ladder.image->Node().SetActive(from != disabled && to != disabled);
  // Later tests win over earlier ones, so a ladder up to the party's row or lower is a thread
  // whatever its rooms' states.
  const char* sprite = to == normal ? "tower_ladder_far" : "tower_ladder_open";
  if (is_chosen(to) && (is_chosen(from) || from == done)) sprite = "tower_ladder_chosen";
  if (ladder.to.phase <= current.phase) sprite = "tower_thread";
  ladder.image->SetSprite(sprite);
  ladder.image->SetNativeSize();
}

void DungeonMapController::UpdateMapChara() {
  // The figure stays while its member has HP, even if an earlier member is revived. With nobody
  // alive, the first member is shown.
  if (mapChara && climb->Hp(showingMapCharaIndex) > 0) return;
  const std::vector<int> alive = climb->AliveCharaNoList();
  showingMapCharaIndex = alive.empty() ? 0 : alive.front();
  if (mapChara) mapChara->Node().Destroy();
  mapChara = InstantiateMiniKyaraDirect(climb->Setting().members[showingMapCharaIndex].card_id, walker,
                                        kWalkerScale);
}

Task DungeonMapController::MoveMiniChara(RoomPlace to) {
  selectLine->SetActive(false);
  for (const float step : {0.0f, 1.0f, 2.0f})
    After(step * kWalkSeWait, {this, [] { PlaySe(DungeonSeType::MapMove); }});
  // `current` must change before ShowLadder runs, so that the ladder being climbed is already
  // drawn as passed. It then fills at the same even pace as the walk.
  const RoomPlace from = std::exchange(current, to);
  GetRoomContent(from)->SetOccupied(false);
  for (const Ladder& ladder : ladders) {
    if (ladder.from != from || ladder.to != to) continue;
    ShowLadder(ladder);
    ladder.image->SetFillAmount(0);
    FillTo(ladder.image, 1, kMoveDuration).With(Ease::Linear);
  }
  if (mapChara) mapChara->PlayAnimation(MiniKyaraAnimation::walk);
  co_await MoveTo(walker, PositionOf(to) - Vec2{0, kFeetBelowRoom}, kMoveDuration).With(Ease::Linear);
  if (mapChara) mapChara->StopAnimation(MiniKyaraAnimation::walk);
  GetRoomContent(to)->SetOccupied(true);
}

float DungeonMapController::GetScrollValueByPhase() const {
  // Phase 1 gives 0 and phase 20 gives 0.96; from phase 21 on the clamp holds it at 1.
  return std::clamp(static_cast<float>(current.phase - 1) / 19 * 0.96f, 0.0f, 1.0f);
}

Task DungeonMapController::ShowNowPhasePos(bool isFirst) {
  // A new climb starts with the view at the top, so its first scroll down waits longer and runs
  // slower.
  const bool is_far = isFirst && !climb->IsResumed();
  co_await Seconds(is_far ? 0.5 : 0.1);
  // Ends any leftover movement, which would otherwise pull against the scroll.
  scrollRect->StopMovement();
  co_await ScrollTo(scrollRect, GetScrollValueByPhase(), is_far ? 1.8f : 0.5f).With(Ease::InOutCubic);
  const int goals = std::min(current.phase + DungeonMap::MovablePhaseCount, climb->Map().TopPhase());
  selectLine->place.SetAnchoredY(PositionOf({goals, 0}).y);
  selectLine->SetActive(true);
}

Ref<Object> DungeonMapController::MakeAtMapChara(const Template& effect, float above) const {
  // Made below `effects` and not below the walker, so it stays in place when the walker goes on.
  const Ref<Object> made = effect.Make(effects);
  made->place.SetAnchored(walker->place.Anchored() + Vec2{0, above});
  return made;
}

}  // namespace velumen
