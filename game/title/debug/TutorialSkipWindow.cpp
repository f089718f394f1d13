/*
 * Each click runs one coroutine, which takes the account forward by sending requests one after
 * another and by ending individual tutorials locally. SkipKyouseiTutorial is the base: the
 * training, mission and task skips run it first, and the house, cooking and workshop skips reach
 * it through SkipWizardsHouse. The methods check the account's state before they send, so a stage
 * already passed is left out. Send holds the coroutine until its answer has come, which keeps the
 * requests in order.
 */
#include "game/title/debug/TutorialSkipWindow.h"

#include "engine/text/Label.h"
#include "engine/time/Routine.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/endpoints/DebugEndpoints.h"
#include "game/core/endpoints/GachaEndpoints.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/endpoints/PartEndEndpoints.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/player/shops/GachaInfo.h"

namespace velumen {
namespace {

const Registered<TutorialSkipWindow> registered;

using namespace TutorialUtil;
using enum KobetsuType;

constexpr ResinId kFirstSpot{16};
constexpr int kCookingLearnt = 2;

constexpr KobetsuType kGrow[] = {PreCardSeichou, CardSeichou};
// Holds the two entries of kGrow as well, so ending this list covers the smaller skip.
constexpr KobetsuType kIkusei[] = {PreCardSeichou, CardSeichou, IkuseiSpot, KobetsuType::Ikusei};
constexpr KobetsuType kMission[] = {PreMission, Mission, MissionOsaraiWindow};
// Contains the entries of the three lists above. Individual therefore ends them even when
// SkipWizardsHouse returns early and its own End calls are passed over.
constexpr KobetsuType kAll[] = {PreMission,
                                Mission,
                                MissionOsaraiWindow,
                                Story,
                                PartySelectorCard,
                                CardSeichou,
                                CardWakare,
                                MiniParty,
                                PartySelectorMini,
                                MiniKyouka,
                                MiniWakare,
                                Present,
                                Friend,
                                CookingFryingPan,
                                CookingPan,
                                CookingOven,
                                CookingAll,
                                SageBook,
                                phonograph,
                                PreCardSeichou,
                                IkuseiSpot,
                                KobetsuType::Ikusei};

void End(std::span<const KobetsuType> tutorials) { std::ranges::for_each(tutorials, EndKobetsuTutorial); }

// GachaInfo is shared through DataManager, so what a draw left there would outlast the skip. Runs
// even when no draw was rolled on this pass.
void ForgetDraw() {
  GachaInfo& draw = DataManager::gacha_info();
  draw.result.clear();
  draw.has_present = false;
  draw.result_gacha_itemId = ItemID::none;
}

}  // namespace

void TutorialSkipWindow::Click(Skip skip) {
  // Stopping the old skip first keeps two of them from sending their requests in between each
  // other.
  skipping.Stop();
  skipping = Start(Run(skip));
}

/// After a failure it waits in vain, and all that called it with it, until the next click stops them.
template <class Api>
Task TutorialSkipWindow::Send(Api api) {
  // Starts as false. The callback shares ownership of the flag, so an answer that arrives after a
  // click has stopped this coroutine still writes to living memory.
  const auto answered = std::make_shared<bool>();
  Post(std::move(api), {this, [answered] { *answered = true; }});
  co_await Until([answered] { return *answered; });
}

Task TutorialSkipWindow::Run(Skip skip) {
  switch (skip) {
    case Skip::ToGacha:
    case Skip::ToTraining:
    case Skip::Forced:
      // The skip itself is handed on as the stage at which to stop.
      co_await SkipKyouseiTutorial(skip);
      break;
    case Skip::Grow:
      co_await SkipKyouseiTutorial(Skip::Forced);
      End(kGrow);
      break;
    case Skip::Ikusei:
      co_await SkipKyouseiTutorial(Skip::Forced);
      End(kIkusei);
      break;
    case Skip::Mission:
      co_await SkipKyouseiTutorial(Skip::Forced);
      End(kMission);
      break;
    case Skip::House:
      co_await SkipWizardsHouse();
      break;
    case Skip::Cooking:
      co_await SkipCooking();
      break;
    case Skip::Workshop:
      co_await SkipWorkshop();
      break;
    case Skip::Individual:
      // Both steps pass through SkipWizardsHouse, whose own check decides on the second pass
      // whether anything is left to do there.
      co_await SkipCooking();
      co_await SkipWorkshop();
      End(kAll);
      break;
    case Skip::Tasks:
      co_await ClearNewComerTasks();
      break;
  }
}

// Climbs through the stages and leaves out those the tutorial value has passed. With Forced and a
// value between flag_movie and flag_ikusei, for instance, the draw is not rolled again, but the
// three training requests are sent.
Task TutorialSkipWindow::SkipKyouseiTutorial(Skip how_far) {
  if (TutorialEnd()) co_return;
  // Needs no request: only the value is set.
  if (how_far == Skip::ToGacha) co_return SetForceTutorialValue(flag_gacha);

  // The value is compared with the stages below only after home has answered.
  co_await Send(HomeApi());
  if (TutorialValue() < flag_movie) {
    co_await Send(TutorialGachaRollApi({}, {}, /*return_result=*/false));
    co_await Send(TutorialGachaReflect());
  }
  ForgetDraw();
  if (how_far == Skip::ToTraining) co_return SetForceTutorialValue(flag_ikusei_spot);

  if (TutorialValue() < flag_ikusei) {
    // The order matters: the party is set before the run starts with it, and the run is started
    // before it can be ended.
    co_await Send(
        TrainingPartyUpdateApi(MyCardParties(), /*user_scenario_id=*/1, {}, /*scenario_changed=*/true));
    co_await Send(TrainingStartApi(kFirstSpot, /*party_num=*/1, /*is_friend=*/false, /*self_card_id=*/-1, "",
                                   {}, ItemID::none));
    // A default PartResultInfo ends the run straight after its start, with no lesson played.
    co_await Send(TutorialTrainingEnd(PartResultInfo()));
  }
  // Reached only when the requests before it were answered. After a failure the value is not moved
  // to the end, and a new click compares the stages again.
  SetForceTutorialValue(tutorial_end_value);
}

Task TutorialSkipWindow::SkipWizardsHouse() {
  if (!DataManager::wizards_house_info().GetIsTutorial()) co_return;
  co_await SkipKyouseiTutorial(Skip::Forced);
  End(kIkusei);
  End(kMission);
  co_await Send(FinishWizardsHouseTutorialAPI());
}

Task TutorialSkipWindow::SkipCooking() {
  // A status of 2 or more returns before the house is looked at, so nothing is sent.
  if (DataManager::wizards_house_info().cooking_tutorial_status >= kCookingLearnt) co_return;
  co_await SkipWizardsHouse();
  co_await Send(FinishCookingTutorialAPI());
}

Task TutorialSkipWindow::SkipWorkshop() {
  if (!DataManager::wizards_house_info().NeedIndoorTrainingTutorial()) co_return;
  co_await SkipWizardsHouse();
  co_await Send(HomeApi());
  co_await Send(WizardsHouseInfoAPI());
  co_await Send(FinishPracticeGroundTutorial());
}

Task TutorialSkipWindow::ClearNewComerTasks() {
  // If a request fails, the coroutine does not get past it, and this text stays up in place of the
  // closing one.
  newcomer_tasks_result_text->SetText("処理中...時間がかかる場合があります。");
  co_await SkipKyouseiTutorial(Skip::Forced);
  co_await Send(HomeApi());
  co_await Send(FinishNewComerTasks());
  newcomer_tasks_result_text->SetText("解放完了しました。");
}

}  // namespace velumen
