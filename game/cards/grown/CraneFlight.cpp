/*
 * Lets a flock of paper cranes fly from the lower edge to the middle within a given time. `Fly`
 * only works out the starting times; from then on each crane is a routine of its own, which makes
 * its bird from the template, unfolds it, steers it and destroys it on arrival.
 */
#include "game/cards/grown/CraneFlight.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/values/Format.h"

namespace velumen {
namespace {

const Registered<CraneFlight> registered;

constexpr const char* kPapers[] = {"gold", "rose", "green"};
constexpr float kFoldTime = 0.15f, kFlightTime = 0.85f, kWingBeat = 0.12f;

}  // namespace

void CraneFlight::Fly(float seconds) {
  // A crane needs 0.15 + 0.85 = 1 second. With 1.8 seconds and nine cranes the last starts at 0.8,
  // the others 0.1 apart before it. The inner `max` keeps a single crane from dividing by zero.
  const float last_start = std::max(seconds - kFoldTime - kFlightTime, 0.0f);
  for (int i = 0; i < cranes; ++i) Start(FlyOne(i, last_start * i / std::max(cranes - 1, 1), kFlightTime));
}

Routine CraneFlight::FlyOne(int number, float delay, float seconds) {
  co_await Seconds(delay);
  const char* paper = kPapers[number % std::size(kPapers)];
  const float side = number % 2 == 0 ? -1 : 1;  // they swing out to the left and to the right in turn
  const Rect room = Node().place.Bounds();
  const Vec2 from{side * 40.0f * (number % 4), room.min.y};
  const Vec2 bend{side * room.max.x * (1.5f - 0.2f * (number % 3)),
                  room.min.y * (0.7f - 0.4f * (number % 4))};

  const Ref<Image> bird = crane.Make<Image>(&Node());
  Place& place = bird->Node().place;
  place.SetAnchored(from);
  place.SetScale(0);
  bird->SetSprite(Format("crane_{0}_fold", paper));
  co_await ScaleTo(&bird->Node(), {1, 1}, kFoldTime);

  const auto fly = [=](float way) {
    const bool wings_up = static_cast<int>(way * seconds / kWingBeat) % 2 == 0;
    bird->SetSprite(Format(wings_up ? "crane_{0}_up" : "crane_{0}_down", paper));
    Place& at = bird->Node().place;
    // A quadratic curve whose end point is the origin, so its third term drops out.
    const Vec2 to = from * ((1 - way) * (1 - way)) + bend * (2 * way * (1 - way));
    const float size = 1 - way * 2 / 3;
    // Compares with the place of the previous step, so it must come before `SetAnchored`.
    at.SetScale({to.x < at.Anchored().x ? -size : size, size});  // they are drawn facing right
    at.SetAnchored(to);
  };
  co_await Count(0, 1, seconds, {bird, fly}).With(Ease::InSine);
  bird->Node().Destroy();
}

}  // namespace velumen
