/*
 * Builds a climb without playing it on the screen, and opens the real scene on it. The constructor
 * begins it on the server, WalkTo and Ahead change only the data held here, and Open saves that
 * data on the device before the scene is loaded. WalkTo and Ahead read the current position, so
 * Ahead belongs after WalkTo and both before Open. The free functions play frames until a
 * condition holds, which is also how requests are waited for.
 */
#include "game/rovora/climbing/StagedClimb.h"

#include <stdexcept>

#include "engine/Engine.h"
#include "engine/testing/Player.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/core/requests/ApiManager.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/rovora/dungeon/RovoraSceneController.h"
#include "game/rovora/requests/DungeonEndpoints.h"
#include "game/rovora/requests/RovoraDungeonInfo.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/ui/loading/LoadingCurtain.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

// Makes a request look synchronous by playing frames until its callback has run; if it never does,
// PlayClimbUntil throws.
template <class Api>
void PostAndPlay(Api api) {
  bool is_done = false;
  Post(std::move(api), {&Service<SampleGame>(), [&] { is_done = true; }});
  PlayClimbUntil([&] { return is_done; });
}

/// The one nearest to the middle.
RoomRoute RouteFrom(const DungeonMap& map, RoomPlace from) {
  // Room 5 is the middle of 1 to 9, and the order moves outwards from it, the higher number first.
  // If rooms 3 and 6 can both be reached, 6 is taken.
  for (const int room : {5, 6, 4, 7, 3, 8, 2, 9, 1}) {
    const RoomRoute route = map.GetRoomAndPath(from, {from.phase + DungeonMap::MovablePhaseCount, room});
    if (!route.empty()) return route;
  }
  throw std::logic_error("the map has a dead end");
}

}  // namespace

void PlayClimbUntil(const std::function<bool()>& condition) {
  constexpr double kStep = 0.05, kPatience = 60;
  // The condition is checked before each step, so one that already holds plays no frame.
  for (double played = 0; !condition(); played += kStep) {
    if (played > kPatience) throw std::runtime_error("the climb does not get there");
    Engine::Get().Play(kStep, kStep);
  }
}

void PlayClimbUntilTouchable(const std::string& object) {
  PlayClimbUntil([&] { return player::CanTouch(object); });
}

void OpenClimbScene(int floor) {
  PostAndPlay(RovoraInfoApi());
  DataManager::rovora_info().SetPlayDungeonId(DungeonId{floor});
  const Ref<RovoraSceneController> before = RovoraSceneController::Instance();
  SceneManager::Instance()->LoadScene("RovoraDungeon");
  // If a climb was already open, its controller must be gone first; otherwise the old one would be
  // taken for the new.
  PlayClimbUntil([&] { return !before && RovoraSceneController::Instance(); });
}

std::string FirstGoalOnTheMap() {
  const Climb& climb = RovoraSceneController::Instance()->GetClimb().value();
  const RoomPlace goal = RouteFrom(climb.Map(), climb.Position()).back();
  return Format("room{0}-{1}", goal.phase, goal.room);
}

StagedClimb::StagedClimb(int floor) {
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  RovoraHelpUtil::SaveHelpId(RovoraHelpUtil::kDungeon);
  // A fixed seed, set before the climb is begun, gives the same map and rolls each time.
  Service<Dice>().Seed(1);
  PostAndPlay(RovoraInfoApi());
  PostAndPlay(RovoraDungeonStart(DungeonId{floor}, 1));
  data = Climb::Begin(CurrentClimbSetting(), DungeonId{floor}, DataManager::rovoraDungeonInfo().map_ids.at(0),
                      1, Service<Dice>())
             ->Data();
}

RoomRoute StagedClimb::NextRoute() const {
  return RouteFrom(DungeonMap(data.mapInfos), {data.actualPhaseid, data.actualRoomId});
}

StagedClimb& StagedClimb::WalkTo(int phase) {
  while (data.actualPhaseid < phase) {
    Climb climb = Climb::Resume(CurrentClimbSetting(), {data, true}, Service<Dice>());
    for (const RoomPlace place : climb.Decide(NextRoute().back())) {
      // Stops between two goals if the phase asked for lies there: with 7 wanted, a route through
      // 6, 7 and 8 is left after 7. The loop ends then, as actualPhaseid has reached the phase.
      if (place.phase > phase) break;
      if (climb.Enter(place).info.quest_type == RoomType::battle) {
        // The spoils are taken without a fight being played, which gives the room its record and
        // costs the party nothing.
        climb.BeginBattle();
        climb.TakeSpoils();
      }
      climb.LeaveRoom();
    }
    if (climb.Map().GetRoom(climb.Position())->IsMiddleSize) climb.Arrive();
    data = climb.Data();
  }
  return *this;
}

StagedClimb& StagedClimb::Ahead(const std::vector<RoomType>& kinds) {
  const RoomRoute route = NextRoute();
  for (RovoraDungeonMap::Info& room : data.mapInfos) {
    const std::size_t step =
        std::ranges::find(route, RoomPlace{room.phase_id, room.space_no}) - route.begin();
    // Rooms off the route and the boss's keep their kind. With one kind given, step 0 gets it and
    // the later steps become rests.
    if (step == route.size() || room.boss_flag) continue;
    room.quest_type = step < kinds.size() ? kinds[step] : RoomType::little_break;
    // A room that wasn't a battle may have no rank, and needs one if it is turned into a battle.
    if (room.selected_disaster_rank == 0) room.selected_disaster_rank = 3;
  }
  // Storing the goal makes the saved climb one that has already set out, so the scene goes on
  // along this route without a choice on the map.
  data.nextPhaseId = route.back().phase;
  data.nextRoomId = route.back().room;
  return *this;
}

void StagedClimb::Open() {
  RovoraDungeonSaveController{data}.Save();
  OpenClimbScene(ToInt(data.playDungeonId));
  PlayClimbUntil([] { return !SceneManager::Instance()->GetCurtain()->Node().IsActive(); });
}

}  // namespace velumen
