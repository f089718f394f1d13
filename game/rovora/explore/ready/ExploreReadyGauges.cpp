/*
 * Draws the TP and MP gauges of the preparation screen. A loop begun on enabling redraws each
 * gauge once a second, while TpGageController and OnUseMpButton redraw at once when the planned
 * cost changes. Both Refresh methods read the player's points afresh, set the part to be spent
 * apart from what remains, and end in ShowAmount for the text.
 */
#include "game/rovora/explore/ready/ExploreReadyGauges.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"

namespace velumen {
namespace {

/// Fades its picture out and in, for good.
class CostBlinker : public Component {
 public:
  void Build() override { FadeTo(Node().Find<Image>(), 0, 1).Looping(-1, Loop::ThereAndBack); }
};

const Registered<CostBlinker> blinker;
const Registered<ExploreReadyTpBarController> tp_bar;
const Registered<ExplpreReadyMpBarController> mp_bar;

constexpr const char *TP_OVER_COLOR = "#bdff20", *MP_OVER_COLOR = "#f09428";

}  // namespace

// Refreshes before the first wait, so a gauge is right as soon as it is enabled.
Routine ExploreReadyGauge::Follow() {
  for (;;) {
    Refresh();
    co_await Seconds(1);
  }
}

void ExploreReadyGauge::ShowAmount(int now, int most, const char* over_color, const std::string& countdown) {
  // Being exactly full counts as MAX but not as over: 100 of 100 is plain, and only from 101 is
  // the number coloured.
  amount->SetText(now > most ? Format("<color={2}>{0}</color>/{1}", now, most, over_color)
                             : Format("{0}/{1}", now, most));
  recover_time->SetText(now >= most ? "MAX" : countdown);
}

void ExploreReadyTpBarController::TpGageController(int use_tp) {
  UseTp = use_tp;
  Refresh();
}

void ExploreReadyTpBarController::Refresh() {
  const int tp = DataManager::main_info().tp, most = DataManager::main_info().tp_max_val;
  // A maximum of zero gives an empty bar instead of a division by zero.
  const auto share = [most](int points) {
    return most > 0 ? static_cast<float>(points) / static_cast<float>(most) : 0;
  };
  tpBar->SetFillAmount(share(tp - UseTp));
  tpBarAdditive->SetFillAmount(share(tp));
  // With tp 130, most 100 and UseTp 20 the two bars beyond the maximum get 0.1 and 0.3; the 0.2
  // between them is the cost.
  tpOverBar->SetFillAmount(share(tp - UseTp - most));
  tpOverBarAdditive->SetFillAmount(share(tp - most));
  const auto home = HomeSceneController::Instance();
  ShowAmount(tp, most, TP_OVER_COLOR, home ? home->bars->GetTpTimeText() : "");
}

void ExplpreReadyMpBarController::OnUseMpButton(int mp) {
  DataManager::homeScreenDisplayInfo().save_use_mp = useMp = mp;
  Refresh();
}

void ExplpreReadyMpBarController::Refresh() {
  const int mp = DataManager::main_info().mp, most = DataManager::global_info().Default_MP;
  // Bar number `point` stands for one point and is visible below `beyond`; its child is on for the
  // last useMp points. With mp 7, most 5 and useMp 3 the bars 0 to 4 and 5 to 6 show, and 4, 5 and
  // 6 blink.
  const auto draw = [&](const std::vector<Ref<Object>>& bars, int point, int beyond) {
    for (const Ref<Object>& bar : bars) {
      bar->SetActive(point < beyond);
      bar->Child(0)->SetActive(point >= mp - useMp);
      ++point;
    }
  };
  draw(mpBars, 0, std::min(mp, most));
  draw(mpOverBars, most, mp);
  const auto home = HomeSceneController::Instance();
  ShowAmount(mp, most, MP_OVER_COLOR, home ? home->bars->GetMpTimeText() : "");
}

}  // namespace velumen
