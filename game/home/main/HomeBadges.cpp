/*
 * Keeps the marks on the main screen and the lower bar in step with the player's records. Register
 * hands the marks and refresh callbacks to the records and then refreshes once by itself. The home
 * button's mark is derived from the three marks of tasks, presents and news, so it has to be
 * worked out again after one of them changes. The gacha button carries one of two marks, a
 * blinking one for a free draw or a plain one for something unseen.
 */
#include "game/home/main/HomeBadges.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/daily/NewsInfo.h"
#include "game/data/player/daily/PresentInfo.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/bars/HomeScreenButton.h"

namespace velumen {
namespace {

const Registered<HomeBadges> registered;

constexpr float kBlinkFade = 0.7f;
constexpr float kBlinkRest = 1;

bool HasFreeDraw(const GachaInfo& gachas) {
  return std::ranges::any_of(gachas.GetGachaIdList(), [&](GachaId id) {
    // A draw is free if its button costs 0; one such button in one gacha is enough.
    return std::ranges::count(gachas.GetGachaButton(id), 0, &GachaInfo::Info::cost_count) > 0;
  });
}

bool HasUnseenGacha(const GachaInfo& gachas) {
  // The ids already seen are kept on the device, so this mark can differ between two devices of
  // the same player.
  const std::vector<GachaId> seen = Util::LoadList<GachaId>(PPKeys::gachaIds);
  return std::ranges::any_of(gachas.GetSaveGachaIdList(),
                             [&](GachaId id) { return std::ranges::count(seen, id) == 0; });
}

Ref<HomeBars> Bars() { return HomeSceneController::Instance()->bars; }

}  // namespace

void HomeBadges::Init() {
  Register();
  Service<PlayerEvents>().OnHomeAnswer.Add(this, &HomeBadges::Register);  // it replaces the records
}

void HomeBadges::Register() {
  const Callback<> refresh(this, &HomeBadges::RefreshHomeBikkuri);
  DataManager::irai_info().SetBikkuriObject(irai_bikkuri, refresh);
  DataManager::present_info().SetBikkuriObject(present_bikkuri, refresh);
  DataManager::news_info().SetBikkuriObject(news_bikkuri, refresh);
  DataManager::gacha_info().SetBatchAction({this, &HomeBadges::RefreshGachaBikkuri});
  RefreshGachaBikkuri();
  RefreshHomeBikkuri();
}

void HomeBadges::RefreshHomeBikkuri() {
  // By their own switches: on the other screens none of them is active.
  const bool any =
      irai_bikkuri->IsSwitchedOn() || present_bikkuri->IsSwitchedOn() || news_bikkuri->IsSwitchedOn();
  // With only a present waiting, the home button is marked; it goes dark when all three marks are
  // off.
  Bars()->Button(BarButton::Home)->bikkuri->SetActive(any);
}

void HomeBadges::SetIraiBikkuri(bool isActivate) {
  irai_bikkuri->SetActive(isActivate);
  RefreshHomeBikkuri();
}

void HomeBadges::RefreshGachaBikkuri() {
  const GachaInfo& gachas = DataManager::gacha_info();
  // Before the tutorial has ended both gacha marks stay off, whatever the records say.
  const bool may_draw = TutorialUtil::TutorialEnd();
  const bool is_free = may_draw && HasFreeDraw(gachas);
  // The free mark wins: the plain one shows only if no draw is free, so the two are never on
  // together.
  Bars()->Button(BarButton::Gacha)->bikkuri->SetActive(may_draw && !is_free && HasUnseenGacha(gachas));

  const Ref<CanvasGroup> free_mark = Bars()->free_gacha_bikkuri;
  free_mark->Node().SetActive(is_free);
  // A blink that is cut short may leave the mark half faded, so each refresh starts from full
  // opacity.
  free_mark->SetAlpha(1);
  // Must come before the early return, or the old blink would run on with the mark hidden.
  gachaSeq.Kill();
  if (!is_free) return;
  // One round takes 0.7 + 1 + 0.7 + 1 = 3.4, and -1 repeats it without end.
  gachaSeq = Sequence(this)
                 .Append(FadeTo(free_mark, 0, kBlinkFade))
                 .Wait(kBlinkRest)
                 .Append(FadeTo(free_mark, 1, kBlinkFade))
                 .Wait(kBlinkRest)
                 .Looping(-1);
}

void HomeBadges::RefreshIkuseiChuuIcon() {
  ikusei_chuu_obj->SetActive(DataManager::user_training_data().IsIkusei());
}

}  // namespace velumen
