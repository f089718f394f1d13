/*
 * Draws the player's MP as two rows of bars, a number and a countdown, and adds recovered points
 * to `main_info` itself. Restart stops the running Recover before it starts another, so two loops
 * do not add points side by side. Recover and SetBlinking both go through RefreshMp, which sets
 * the bars anew from the stored MP.
 */
#include "game/mission/confirm/MpGauge.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/words/Countdowns.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<MpGauge> registered;

void StartAdditiveMpBar(const Ref<Image>& bar) {
  const Ref<Image> glow = Instantiate<Image>("MpBarGlow", &bar->Node());
  FadeTo(glow, 0, 1).Looping(-1, Loop::ThereAndBack);
}

}  // namespace

void MpGauge::Restart() {
  recovering.Stop();
  RefreshMp();
  recovering = Start(Recover());
}

void MpGauge::SetBlinking(int points) {
  blinking = points;
  RefreshMp();
}

void MpGauge::RefreshMp() {
  const int mp = DataManager::main_info().mp, most = DataManager::global_info().Default_MP;
  std::vector<Ref<Image>> lit;
  // With 7 MP and a usual most of 5, the first row gets 5 and the second 2. With 3 MP the second
  // gets -2, so it stays dark.
  for (const auto& [bars, points] :
       {std::pair(&mpBars, std::min(mp, most)), std::pair(&mpOverBars, mp - most)}) {
    for (int i = 0; const Ref<Image>& bar : *bars) {
      for (const Ref<Object>& glow : bar->Node().Children()) glow->Destroy();
      bar->Node().SetActive(i++ < points);
      if (bar->Node().IsSwitchedOn()) lit.push_back(bar);
    }
  }
  // Counts back from the last lit bar: with 5 lit and 3 blinking, indices 4, 3 and 2 glow. The cap
  // keeps the index from going below zero.
  for (int i = 1; i <= std::min<int>(blinking, lit.size()); ++i) StartAdditiveMpBar(lit[lit.size() - i]);
  mpText->SetText(Format(mp > most ? "<color=#f09428>{0}</color>/{1}" : "{0}/{1}", mp, most));
  if (mp >= most) mpRecoverTimeText->SetText("MAX");
}

Task MpGauge::Recover() {
  while (DataManager::main_info().mp < DataManager::global_info().Default_MP) {
    PlayerMainInfo& player = DataManager::main_info();
    const TimeSpan left = DataManager::GetTimeDifference(player.mp_next_recover_time);
    if (left > TimeSpan()) {
      mpRecoverTimeText->SetText(Localized(*time_key, countdown::WithinHour(left)));
      co_await Seconds(1);
      continue;
    }
    // The next time follows from the last due time, not from now, so several points that are
    // overdue are added in a row without a wait.
    if (++player.mp < DataManager::global_info().Default_MP)
      player.mp_next_recover_time =
          player.mp_next_recover_time.AddMinutes(DataManager::global_info().recovery_time_mp);
    RefreshMp();
  }
}

}  // namespace velumen
