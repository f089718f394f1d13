/*
 * Draws a gauge from the player's record and adds points to that record as the server's clock
 * passes the recovery times. Values gathers the numbers for the gauge's kind, Refresh draws them
 * and Recover counts. Restart stops the old count first, so only one runs at a time.
 */
#include "game/home/bars/StaminaGauge.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/words/Countdowns.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/GlobalInfo.h"

namespace velumen {
namespace {

const Registered<StaminaGauge> registered;

// A whole of 0 gives 0, so a cap of 0 draws an empty bar.
float Share(int part, int whole) {
  return whole > 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0;
}

}  // namespace

// The two references lead into the player's record, so Recover changes the record itself.
struct StaminaGauge::Stamina {
  int& value;
  DateTime& next_point;
  int cap;
  int top;  ///< of the second bar
  int minutes_a_point;
  const char* over_color;
};

StaminaGauge::Stamina StaminaGauge::Values() const {
  PlayerMainInfo& player = DataManager::main_info();
  const GlobalInfo& game = DataManager::global_info();
  if (kind == Kind::MP) {
    return {player.mp,   player.mp_next_recover_time, game.Default_MP,
            game.MAX_MP, game.recovery_time_mp,       "#ff9920"};
  }
  return {
      player.tp, player.tp_next_recover_time, player.tp_max_val, 2 * player.tp_max_val, game.recovery_time_tp,
      "#bdff20"};
}

void StaminaGauge::ReadTemplate(Attributes& attributes) { attributes.ReadChoice("kind", kind, {"tp", "mp"}); }

bool StaminaGauge::IsFull() const {
  const Stamina stamina = Values();
  return stamina.value >= stamina.cap;
}

const std::string& StaminaGauge::TimeText() const { return time_text->Text(); }

void StaminaGauge::Restart() {
  recovering.Stop();
  Refresh();
  recovering = Start(Recover());
}

void StaminaGauge::Refresh() {
  const Stamina now = Values();
  bar1->SetFillAmount(Share(now.value, now.cap));
  // TP of 150 with a cap of 100 has its top at 200, so this is 50 / 100, half a bar. Below the cap
  // the share is negative.
  bar2->SetFillAmount(Share(now.value - now.cap, now.top - now.cap));
  bar2->Node().SetActive(IsFull());
  time_text->Node().SetActive(!IsFull());
  actual_text->SetText(now.value > now.cap
                           ? Format("<color={0}>{1}</color> / {2}", now.over_color, now.value, now.cap)
                           : Format("{0} / {1}", now.value, now.cap));
}

// A task, because the bars are switched off while a login bonus or a preview covers them.
Task StaminaGauge::Recover() {
  while (!IsFull()) {
    // Taken anew on each pass, so no reference is used after the wait, during which an answer may
    // replace the record.
    const Stamina stamina = Values();
    const TimeSpan left = DataManager::GetTimeDifference(stamina.next_point);
    if (left > TimeSpan{}) {
      time_text->SetText(countdown::WithinHour(left));
      co_await Seconds(1);
      continue;
    }
    ++stamina.value;
    // Counts from the time that was due, not from now, so a part of an interval already gone is
    // kept.
    if (!IsFull()) stamina.next_point = stamina.next_point.AddMinutes(stamina.minutes_a_point);
    Refresh();
  }
}

}  // namespace velumen
