/*
 * Shows a `CatchRun` and passes the two buttons on to it. `Show` makes the run and starts `Play`,
 * which announces the start, waits for the end and fires `OnEnd`. `OnStep` advances the run,
 * reacts to each catch and redraws from the run's state, but only while `isPause` is off.
 */
#include "game/aprilfool/catching/Aprilfool2020Main.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "game/core/start/Environment.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<Aprilfool2020Main, Aprilfool2020MoveButton> registered;

using Direction = CatchRun::Direction;

// Indexed by the item's kind.
constexpr const char* kItemSprites[] = {"sheep_white", "catch_book",   "catch_credit",
                                        "catch_bread", "catch_eraser", "catch_test"};

}  // namespace

// The handlers use `run` at the time of the press, so `Show` must have made it by then.
void Aprilfool2020Main::Build() {
  for (const Direction way : {Direction::left, Direction::right}) {
    moves[ToInt(way)]->OnDown.Add(this, [this, way] {
      // A press that the run refuses gets neither sound nor lit arrow.
      if (!run->Press(way)) return;
      AfPlaySe("tap_se");
      ShowArrows(way);
    });
    // Letting go of either button stops the character and clears both arrows.
    moves[ToInt(way)]->OnUp.Add(this, [this] {
      run->Release();
      ShowArrows(Direction::nopush);
    });
  }
}

void Aprilfool2020Main::Show(CharaId id) {
  // What will fall is drawn for the whole game here, not as it goes on.
  run.emplace(Table<AF2020ItemMotionTable>().GetList(Service<Dice>()), Service<Dice>(), Util::IsIphoneX());
  isPause = true;
  Node().SetActive(true);
  puppet->Show(id);
  puppet->SetFlag("IDLE_BAG", true);
  ShowArrows(Direction::nopush);
  // `OnStep` draws nothing until the start call is over, so the first picture comes from here.
  Draw();
  Start(Play(id));
}

Routine Aprilfool2020Main::Play(CharaId id) {
  AfPlaySe("af_minigame_start_se");
  AudioManager::Instance()->PlayVoice(Format("voice_{0}_74_1", ToInt(id)));
  co_await banner->Say("april_start", 1);
  isPause = false;
  // Paused, the run gets no steps, so this simply waits on.
  co_await Until([this] { return run->IsOver(); });
  isPause = true;
  AfPlaySe("af_minigame_finish_se");
  co_await banner->Say("april_finish", 1);
  OnEnd.Fire(run->score);
}

void Aprilfool2020Main::OnStep() {
  if (isPause) return;
  for (const CatchRun::Kind kind : run->Step()) React(kind);
  Draw();
}

void Aprilfool2020Main::Draw() {
  for (const CatchRun::Item& item : run->items) {
    // Items whose time has not come are in the list already, but stay unseen.
    if (run->Seconds() <= item.start) continue;
    const bool is_good = item.kind != CatchRun::kEraser;
    if (is_good) items->Put("catch_halo", item.at, {});
    // The tilt follows the height, not a clock: at y = 90 it is 14 * sin(1), about 11.8 degrees.
    items->Put(
        kItemSprites[item.kind], item.at,
        {.scale = item.kind == CatchRun::kSheep ? 0.75f : 0.95f, .angle = 14 * std::sin(item.at.y / 90)});
  }
  items->Finish();
  catcher->place.SetAnchoredX(run->x);
  dizzy->SetActive(run->IsStunned());
  puppet->SetFlag("RUN", run->is_moving);
  time->ShowNumber(run->RemainingTime(), 2);
  score->ShowNumber(run->score.TotalScore, 4);
}

void Aprilfool2020Main::React(CatchRun::Kind kind) {
  const Vec2 at = basket->place.Anchored();
  if (kind == CatchRun::kEraser) {
    AfPop(catcher, "april_hit", at, 0.9f);
    puppet->Trigger("DAMAGE");
    return AfPlaySe("mission_hit_se");
  }
  AfSparks(catcher, at);
  // The basket is squashed at once and springs back in a quarter of a second, a little past its
  // shape because of `OutBack`.
  basket->place.SetScale({1.2f, 0.7f});
  ScaleTo(basket, {1, 1}, 0.25f).With(Ease::OutBack);
  puppet->Trigger("CATCH");
  AfPlaySe("item_get_se");
}

// `nopush` matches neither side, so both arrows go back to their plain look.
void Aprilfool2020Main::ShowArrows(Direction held) {
  arrows[0]->SetSprite(held == Direction::left ? "catch_left_down" : "catch_left");
  arrows[1]->SetSprite(held == Direction::right ? "catch_right_down" : "catch_right");
}

// Does nothing before the start call has ended or once the run is over. Going on clears the flag
// directly, without another countdown.
void Aprilfool2020Main::Pause() {
  if (isPause || run->IsOver()) return;
  isPause = true;
  AfAskWhilePaused({this, [this] { OnGiveUp.Fire(); }}, {this, [this] { isPause = false; }});
}

}  // namespace velumen
