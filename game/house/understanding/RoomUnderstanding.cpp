/*
 * Raises the understanding of the room's wizard, shows it as a cup that fills, and gets used-up
 * raises back. `AddRikaido` starts `Raise`, which posts the touch and then lets `FillCup` move the
 * gauge. With the raises used up, a tap opens the window, whose answer posts a reset. The
 * countdown and the return from a pause both go through `APIUpdateRemainTime`. The numbers are
 * read from `DataManager` when needed, not kept here.
 */
#include "game/house/understanding/RoomUnderstanding.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/data/ServerClock.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/house/character/ShowGroup.h"
#include "game/house/room/RoomController.h"
#include "game/house/understanding/RikaidoWindow.h"
#include "game/house/wardrobe/RoomRewards.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<RoomUnderstanding> registered;

constexpr int kGaugeSteps = 5;
constexpr float kGaugeFade = 0.25f, kGlimpseTime = 1.8f;
constexpr Color kUnusedRaise{0.4f, 0.36f, 0.55f, 0.7f};

// Looked up at each call, so code that runs after a wait sees the data as they are then.
RoomCharaInfo::Info Visited() {
  return FindOr(DataManager::room_chara_info().dict, RoomController::Instance()->Chara());
}

// A degree of 3 gives 0.6; without the cast the whole-number division would give 0.
float Fill() { return static_cast<float>(Visited().understanding_degree) / kGaugeSteps; }

bool AreRaisesUsedUp() {
  return DataManager::room_chara_info().understanding_count_per_period >= RikaidoWindow2::remainUseCount;
}

}  // namespace

void RoomUnderstanding::Show() {
  // A `FillCup` or a tween still under way would move the gauge off the value set here.
  rikaidoSeq.Stop();
  KillTweens(rikaidoImage);
  rikaidoImage->SetFillAmount(Fill());
  ShowRaises();
}

void RoomUnderstanding::ShowRaises() {
  const RoomCharaInfo& rooms = DataManager::room_chara_info();
  // With a count of 2, the first two icons get the default colour and the rest `kUnusedRaise`.
  for (int i = 0; const Ref<Image>& icon : rikaidoMiniIcons)
    icon->SetColor(i++ < rooms.understanding_count_per_period ? Color{} : kUnusedRaise);
  countText->SetText(Localized("HOUSE_UNDERSTANDING", Visited().understanding_count));
  resetTimeText->SetText(
      rooms.understanding_next_reset_time.ToString(Localized("WIZARD_ROOM_RESET_TIME_TEXT")));
  resetChanceCountText->SetText(Localized("WIZARD_ROOM_RESET_CHANCE_COUNT_TEXT",
                                          DataManager::wizards_house_info().understanding_reset_count));
  rikaidoMaxIcon->SetActive(AreRaisesUsedUp());
  rikaidoIcon->SetActive(!AreRaisesUsedUp());
  // While raises are left there is nothing to get back, so an open window goes, except in the
  // guide, which shows it regardless.
  if (!AreRaisesUsedUp() && !rikaidoWindow->IsInTutorial()) rikaidoWindow->Node().SetActive(false);
}

void RoomUnderstanding::Stop() {
  for (const Running& running : {raising, rikaidoSeq, count_down, refreshing}) running.Stop();
  for (const Ref<Object>& hearts : std::exchange(nadeParList, {})) {
    // The list keeps references to hearts that may be gone by now.
    if (hearts) hearts->Destroy();
  }
}

// ---- Raising it ----

void RoomUnderstanding::AddRikaido() {
  // Touches made while an earlier raise is still running are dropped, not queued.
  if (!AreRaisesUsedUp() && raising.IsOver()) raising = Start(Raise());
}

// The hearts come before the server has answered. `OnTouchAnswered` fires after a refusal too, so
// whoever waits for it is not left hanging.
Task RoomUnderstanding::Raise() {
  const auto room = RoomController::Instance();
  nadeParList.push_back(rikaidoSlidePar.Make(&Node()));
  if (!co_await Posted(UpUnderstandingAPI(room->Chara()))) co_return OnTouchAnswered.Fire();

  // With the controls hidden, the gauge is shown for a glimpse of 0.25 + 1.8 = 2.05 s. A further
  // raise restarts that time, and if the room is back in `Usual` by its end, the gauge stays.
  if (room->GetMode() == RoomController::Mode::Hidden) {
    const Ref<CanvasGroup> group = Node().Find<CanvasGroup>();
    ShowGroup(group, true, kGaugeFade);
    glimpse.Kill();
    glimpse = After(kGaugeFade + kGlimpseTime, {this, [=] {
                                                  if (room->GetMode() != RoomController::Mode::Usual)
                                                    ShowGroup(group, false, kGaugeFade);
                                                }});
  }
  rikaidoSeq.Stop();
  rikaidoSeq = Start(FillCup());
  OnTouchAnswered.Fire();
  if (Visited().understanding_degree % kGaugeSteps == 0) RoomRewards::ShowRewardReleaseWindow(room->Chara());
}

// A cup that has become full runs over, and is empty again.
Task RoomUnderstanding::FillCup() {
  co_await Seconds(0.4f);
  AudioManager::Instance()->PlaySe("understanding_increase_se");
  // From degree 4 the gauge stands at 0.8. If the raise brings the degree to 0, it fills to 1 and
  // is then set to 0; a raise to 3 just fills to 0.6.
  co_await FillTo(rikaidoImage, Fill() == 0 ? 1 : Fill(), 0.25f);
  rikaidoImage->SetFillAmount(Fill());
  ShowRaises();
  if (AreRaisesUsedUp()) AudioManager::Instance()->PlaySe("understanding_max_se");
}

// ---- Getting raises back ----

void RoomUnderstanding::OnTapRikaido() {
  const auto room = RoomController::Instance();
  room->ResetIdle();
  if (room->GetMode() != RoomController::Mode::Usual) return;
  // The guide takes the tap first, whether or not raises are left, and its callback is used up by
  // it.
  if (OnTapInTutorial.OwnerLives()) return std::exchange(OnTapInTutorial, {})();
  if (!AreRaisesUsedUp()) return;
  rikaidoWindow->Ask({this, [=, this](int chances) {
                        Post(ResetUnderstandingAPI(room->Chara(), chances), {this, &RoomUnderstanding::Show});
                      }});
}

void RoomUnderstanding::StartCountDown() {
  count_down.Stop();
  count_down = Start(CountDownResetTime());
}

Task RoomUnderstanding::CountDownResetTime() {
  for (DateTime asked_for;; co_await RealSeconds(1)) {
    const DateTime end = DataManager::room_chara_info().understanding_next_reset_time;
    // Once for each end, also if the server refuses or names the same one again.
    if (DataManager::GetAcutalServerTime() > end && std::exchange(asked_for, end) != end)
      co_await APIUpdateRemainTime();
  }
}

void RoomUnderstanding::OnPause(bool paused) {
  // The reset time may have gone by during the pause. A refresh still under way is enough.
  if (!paused && refreshing.IsOver()) refreshing = Start(APIUpdateRemainTime());
}

Task RoomUnderstanding::APIUpdateRemainTime() {
  co_await Until([] { return !ApiManager::Instance()->IsAPIConnecting(); });
  // A copy, taken after other calls have ended and put back after this one, so that the answer
  // does not replace differences still to be announced. If the post fails, nothing is written or
  // redrawn.
  const auto unannounced = DataManager::room_chara_info().item_difference_dic;
  if (!co_await Posted(WizardRoomInfoAPI())) co_return;
  DataManager::room_chara_info().item_difference_dic = unannounced;
  Show();
}

}  // namespace velumen
