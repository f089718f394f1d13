// The house's top: its guide, and what lies about.

#include <algorithm>

#include "sample/server/rules/house/Rooms.h"

namespace velumen::sample {
namespace {

constexpr int kMarkHours = 6;

struct Find {
  int item_id, count;
};
/// Beside one chance to raise understanding again, one of each list lies about.
const std::vector<Find> kSmallFinds{{3016, 2}, {10, 10}, {1, 500}};
const std::vector<Find> kRareFinds{{22, 1}, {21, 1}};

void ScatterMarks(Call& call) {
  const auto mark = [](int no, const Find& find) {
    return Json::Object({{"no", no},
                         {"understanding_reset_flag", false},
                         {"item_id", find.item_id},
                         {"item_count", find.count}});
  };
  Json& house = HouseOf(call);
  house.Set("marks", Json::Array({mark(1, call.dice.Pick(kSmallFinds)),
                                  Json::Object({{"no", 2}, {"understanding_reset_flag", true}}),
                                  mark(3, call.dice.Pick(kRareFinds))}));
  house.Set("marks_until", EndOfPeriod(call.now, kMarkHours).ToString());
}

Json& Marks(Call& call) {
  const DateTime until = HouseOf(call).Get("marks_until", DateTime()),
                 end = EndOfPeriod(call.now, kMarkHours);
  if (until <= call.now) ScatterMarks(call);
  if (until > end) HouseOf(call).Set("marks_until", end.ToString());  // the clock was set back
  return HouseOf(call)["marks"];
}

void WriteMarks(Call& call) {
  call.answer.Set("item_marks", Marks(call));
  call.answer.Set("item_next_reset_time", HouseOf(call)["marks_until"]);
  call.answer.Set("understanding_reset_count", HouseOf(call)["chances"]);
}

void EnterHouse(Call& call) {
  using enum HouseGuide;
  const HouseGuide told = call.body.Get("current_tutorial_status", Begun);
  HouseGuide guide = call.User().Get(kHouseGuideKey, Begun);
  if (told == guide && (guide == Stroked || guide == BackAtTop)) guide = guide == Stroked ? BackAtTop : Over;
  call.User().Set(kHouseGuideKey, guide);
  call.answer.Set("tutorial_status", guide);
  WriteMarks(call);
}

void PickUp(Call& call) {
  Json::ItemList& marks = Marks(call).Items();
  const auto found = std::ranges::find(marks, call.body.Get<int>("mark_no"),
                                       [](const Json& mark) { return mark.Get<int>("no"); });
  const bool is_repeated = found == marks.end();
  if (!is_repeated) {
    const Json mark = *found;
    marks.erase(found);
    if (mark.Get<bool>("understanding_reset_flag")) {
      HouseOf(call).Set("chances", HouseOf(call).Get<int>("chances") + 1);
    } else {
      call.ledger.GiveItem(mark.Get<int>("item_id"), mark.Get<int>("item_count"));
    }
  }
  WriteMarks(call);
  call.ledger.Write(call.answer);
  if (is_repeated) call.answer.Set("items", call.User()["items"]);  // the lost answer told of them
}

const Rules registered{
    {"game/wizardsHouseInfo", EnterHouse},
    {"game/tapItemMark", PickUp, Rule::kOwnAnswer},
    {"debug/resetItemMark",
     [](Call& call) {
       ScatterMarks(call);
       WriteMarks(call);
     }},
};

}  // namespace
}  // namespace velumen::sample
