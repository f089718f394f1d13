/*
 * Scatters the item marks over the house's top and lets the player pick them up. `HouseDrops`
 * makes one drop for each place found, and gives it a mark and a callback. A tap on a drop either
 * posts the pick-up and plays it out, or, once the marks have expired, calls back to `HouseDrops`,
 * which fetches new ones and starts over.
 */
#include "game/house/top/HouseDrops.h"

#include <optional>

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Environment.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/ServerClock.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<HouseDrops, RandomDropItemController> registered;

// The areas are in the parent's coordinates. Both tables need an entry for each number that
// `DropPlaces` draws from, 0 to 2.
constexpr Rect defaultRandomItemPos[] = {
    {{1.4f, 264.7f}, {291.4f, 414.2f}}, {{-93, -37}, {56, 80}}, {{-329.4f, -455.5f}, {-39.4f, -306.9f}}};
constexpr Rect iphoneXRandomItemPos[] = {{{50.9f, 296.1f}, {305.8f, 478.4f}},
                                         {{-90.7f, 4.6f}, {38.5f, 138.7f}},
                                         {{-309.8f, -487.5f}, {-52.4f, -282.6f}}};
constexpr Vec2 kDropSize{96, 96};
constexpr float kCountRise = 0.825f;

// Moves a point inwards by half the size if the thing would touch or cross an edge. Between -93
// and 56 with half 48, -80 becomes -32, 30 becomes -18 and 0 stays. The centre stays inside as
// long as the area is at least one full size wide.
float PlaceBetween(float least, float most, float half, Random& random) {
  const float at = random.Between(least, most);
  return at - half <= least ? at + half : at + half >= most ? at - half : at;
}

bool AreMarksStale() {
  // At the very moment of the reset the marks still count as fresh.
  return DataManager::GetAcutalServerTime() > DataManager::wizards_house_info().item_next_reset_time;
}

}  // namespace

std::vector<Vec2> DropPlaces(int count, Vec2 size, bool tall, Random& random) {
  std::vector<int> free{0, 1, 2};
  std::vector<Vec2> places;
  // An area is drawn and then struck off, so no two things share one. A count of 5 ends after
  // three places, a count of 0 gives none.
  while (std::ssize(places) < count && !free.empty()) {
    const int number = random.Pick(free);
    std::erase(free, number);
    const Rect& area = (tall ? iphoneXRandomItemPos : defaultRandomItemPos)[number];
    places.push_back({PlaceBetween(area.min.x, area.max.x, size.x / 2, random),
                      PlaceBetween(area.min.y, area.max.y, size.y / 2, random)});
  }
  return places;
}

void HouseDrops::SetRandomItem() {
  if (is_placed) return;
  const std::vector<ItemMarkInfo>& marks = DataManager::wizards_house_info().GetItemMarks();
  for (int i = 0;
       const Vec2 place : DropPlaces(marks.size(), kDropSize, Util::IsIphoneX(), Service<Random>())) {
    const auto drop = itemController.Make<RandomDropItemController>(&Node());
    drop->Init(marks[i++], {this, &HouseDrops::CheckItemResetTime});
    drop->Node().place.SetAnchored(place);
    // Set inside the loop: without marks it stays false, and a later call tries again.
    is_placed = true;
  }
}

void HouseDrops::Clear() {
  for (const Ref<Object>& drop : Node().Children()) drop->Destroy();
  is_placed = false;
}

void HouseDrops::LayOutAnew() {
  Clear();
  SetRandomItem();
}

void HouseDrops::CheckItemResetTime() {
  ShowNotice(Localized("HOME_GAME_MAGIC_HOUSE_TOP_ITEM_RESET_MESSAGE"),
             {this, [this] { Post(WizardsHouseInfoAPI(), {this, &HouseDrops::LayOutAnew}); }});
}

void RandomDropItemController::Init(const ItemMarkInfo& mark, Callback<> too_late) {
  saveInfo = mark;
  endCallback = std::move(too_late);
  const bool is_chance = mark.understanding_degree_reset;
  iconImg->SetSprite(is_chance ? "house_refill" : Util::Named("wizards_house_item_icon_", mark.item_id));
  iconImg->SetNativeSize();
  // A chance to raise understanding again comes without a count.
  getCountText->SetText(Format("+{0}", is_chance ? std::max(mark.item_count, 1) : mark.item_count));
  // The number of the mark varies the time of one rise, 1.4, 1.6 or 1.8 seconds, so that
  // neighbours do not bob in step: mark 4 takes 1.6.
  MoveToY(&iconImg->Node(), 8, 1.4f + 0.2f * (mark.no % 3))
      .With(Ease::InOutSine)
      .Looping(-1, Loop::ThereAndBack);
}

void RandomDropItemController::TapIcon() {
  // A second tap during a pick-up would post the same mark again.
  if (!picking.IsOver()) return;
  if (AreMarksStale()) return endCallback();
  picking = Start(PickUp());
}

Task RandomDropItemController::PickUp() {
  // Nothing has changed on the screen yet, so after a failure the drop is still there and can be
  // tapped again.
  if (!co_await Posted(TapItemMarkAPI(saveInfo.no))) co_return;
  // Optional, so that touches can be given back after one second, while the drop itself lives on
  // for another half.
  std::optional<TouchBlock> block(std::in_place);
  Node().Find<Image>()->SetTakesTouches(false);
  sparks->SetActive(true);
  ScaleTo(&thing->Node(), {1.5f, 1.5f}, 0.35f).With(Ease::OutBack);
  FadeTo(thing, 0, 0.3f).Delayed(0.15f);
  getCountText->Node().SetActive(true);
  // The count rises and fades within 0.825 seconds, before the wait of one second is over.
  Sequence(this)
      .Append(FadeTo(getCountText, 0, kCountRise))
      .Join(MoveLocalToY(&getCountText->Node(), 100, kCountRise))
      .With(Ease::InCubic);
  co_await Seconds(1);
  block.reset();
  co_await Seconds(0.5f);
  Node().Destroy();
}

}  // namespace velumen
