/*
 * Walks through one run for each registered place: it opens the run on the server, skips to a
 * choice, lets the place's own taps use the command, and stops the run. Places register themselves
 * through the constructor of PlaceTurn, and the stretch "places" goes through what they left in
 * the map. The functions at the end help showings to reach states that would take many turns.
 */
#include "game/training/workbench/PlaceTurn.h"

#include <algorithm>
#include <cstdlib>
#include <map>

#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Identity.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/workbench/SampleRun.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

namespace velumen::Ikusei {

namespace {

/// Filled before `main`, and only read from then on.
auto& PlaceTurns() {
  // Made on first use, so constructors of static objects in other files can add to it in whatever
  // order they run. The map sorts by place, so the walk does not depend on that order either.
  static std::map<SpecialCommandId, PlaceTurn::Deeds> turns;
  return turns;
}

template <class Request>
void PostAndWait(Visit& visit, Request request) {
  // The callback writes to this local variable, so the function has to stay here until the answer
  // has come.
  bool answered = false;
  Post(std::move(request), {&visit, [&] { answered = true; }});
  visit.WaitUntil("the server", [&] { return answered; });
}

void WalkPlace(Visit& visit, SpecialCommandId place, const PlaceTurn::Deeds& deeds) {
  const ResinId spot = FirstWhere(DataManager::resin_table().GetAllResinData(),
                                  Is(&ResinTable::Info::special_command_id, place))
                           .id;
  // Nobody has the strength for so many runs in a row.
  visit.Server().EditUser(Util::Uid(), [](Json& user) { user["params"].Set("stamina_tp", 100); });
  PostAndWait(visit, TrainingStartApi(spot, 1, false, -1, "", {}, {}));
  // Has to come before the scene is loaded, because the scene goes on from the run that is saved
  // here.
  SampleRun::SkipToChoice(4, deeds.prepare);
  SceneManager::Instance()->LoadScene("Ikusei");
  visit.WaitFor("commuButton");

  const Ref<IkuseiPresenter> presenter = IkuseiSceneController::Instance()->Presenter();
  deeds.taps(visit, presenter->Run());
  SampleRun::ReadOnUntil([&] { return presenter->IsChoosing(); });
  visit.Pause();
  visit.See("after " + NameOf(place));

  SceneManager::Instance()->LoadScene("Home");
  visit.WaitUntil("home", [] { return Visit::IsIn("Home"); });
  visit.GoOnToHome();
  // Ends the run on the server and removes its save from the device, so that the next place starts
  // without either.
  PostAndWait(visit, TrainingStopApi());
  IkuseiUtil::DeleteSaveFile();
}

const Stretch registered({.name = "places"}, [](Visit& visit) {
  const char* only = std::getenv("PLACE");
  const auto is_it = [&](const auto& turn) { return NameOf(turn.first) == only; };
  // `!only` stands first, so `is_it` never compares with null. A name that fits no place fails
  // here instead of walking nothing.
  visit.Expect(!only || std::ranges::any_of(PlaceTurns(), is_it), "PLACE names a place");
  for (const auto& [place, deeds] : PlaceTurns()) {
    if (!only || NameOf(place) == only) WalkPlace(visit, place, deeds);
  }
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
});

}  // namespace

// `emplace` keeps what is there: a second entry for the same place has no effect.
void PlaceTurn::Add(SpecialCommandId place, Deeds deeds) { PlaceTurns().emplace(place, std::move(deeds)); }

void LearnUntil(IkuseiDataManager& run, const std::function<bool()>& is_there) {
  constexpr int kMostLessons = 500;
  // The condition is tested before each lesson, so none is taken if it already holds. The
  // remainder goes through the parameters in turn and starts over after the last.
  for (int lessons = 0; !is_there(); ++lessons) {
    if (lessons == kMostLessons) throw std::runtime_error("the lessons do not get there");
    run.LotteryPartnerCharacterJoin();
    run.ExecCommu(IkuseiUtil::ParamTypeList[lessons % IkuseiDefine::ParamTypeNum]);
    run.CheckSkillCutin();  // or the next command would show them
    // Undoes what the lesson cost, so that a long series does not wear the run down.
    run.SetStamina(IkuseiDataManager::MaxStamina);
    run.SetCondition(ConditionType::Normal);
  }
}

void ShowEarnings(Object& stage, SpecialCommandId place,
                  const std::function<void(IkuseiDataManager&)>& prepare) {
  SampleRun::ShowChoice(stage, place, [&](IkuseiDataManager& run) {
    // `prepare` comes first and still sees the run at its early choice; part and turn are then set
    // over whatever it left there.
    prepare(run);
    run.SetDebugStartPartNo(run.MaxPartNo());
    run.SetTurnNo(run.GetTurnCount());
  });
  player::Tap("restButton");
  // The condition does work too: it presses the next button whenever that can be touched, between
  // the taps that ReadOnUntil makes.
  SampleRun::ReadOnUntil([] {
    if (player::CanTouch("nextButton")) player::Tap("nextButton");
    return player::CanTouch("infoPanel/okButton");
  });
  Engine::Get().Play(0.6);  // a press at once would be taken for the last one's echo
}

void TapInTurn(std::initializer_list<const char*> objects) {
  for (const char* object : objects) {
    player::Tap(object);
    Engine::Get().Play(0.5);
  }
}

}  // namespace velumen::Ikusei
