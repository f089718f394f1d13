// The wizards' rooms: understanding, and the costumes and faces that it brings.

#include "sample/server/rules/house/Rooms.h"

#include <algorithm>

#include "sample/server/Calendar.h"
#include "sample/server/Questions.h"

namespace velumen::sample {
namespace {

constexpr int kWizards = 21;
constexpr int kStepsOfGauge = 5, kRaisesInPeriod = 3, kRaiseHours = 4;
constexpr int kDropletType = 24, kManyChances = 99;
enum RoomReward { kFace = 1, kCostume = 2 };

Json NewHouse(Call& call) {
  const bool has_history = IsSampleAccount(call);
  const Json sample = *SampleAnswer("wizardRoomInfo", call.now);
  Json rooms = Json::Array();
  for (const Json& from : sample["room_char_info"].Items()) {
    Json& room = rooms.Add(Json::Object({{"char_id", from["char_id"]}}));
    for (const char* key :
         {"wearing_card_id", "wearing_costume_id", "understanding_degree", "understanding_count"})
      room.Set(key, has_history ? from.Get<int>(key) : 0);
    room.Set("told_count", room.Get<int>("understanding_count"));
  }
  Json favorites = Json::Array();
  if (has_history) {
    for (const Json& voice : sample["voices"].Items())
      if (voice.Get<bool>("favorite")) favorites.Add(voice["id"]);
  }
  return Json::Object({{"rooms", rooms},
                       {"favorite_voices", favorites},
                       {"chances", has_history ? sample.Get<int>("understanding_reset_count") : 0},
                       {"raises", has_history ? sample.Get<int>("understanding_count_per_period") : 0},
                       {"raises_until", EndOfPeriod(call.now, kRaiseHours).ToString()}});
}

/// Those that a count above `from` and up to `to` brings.
std::vector<int> RoomRewards(const Json& room, RoomReward kind, int from, int to) {
  std::vector<int> ids;
  for (const Row* row : RowsOf("RoomRewardTable").Where("chara_id", room.Get<int>("char_id"))) {
    if (row->Int("reward_type") == kind && row->Int("value") > from && row->Int("value") <= to)
      ids.push_back(row->Int("reward_value"));
  }
  return ids;
}

Json AsTold(const Json& room) {
  Json told = room;
  const int count = room.Get<int>("understanding_count");
  told.Remove("told_count");
  told.Set("costume_ids", RoomRewards(room, kCostume, -1, count));
  told.Set("facial_expression_ids", RoomRewards(room, kFace, -1, count));
  return told;
}

void WriteRaises(Call& call) {
  const Json& house = HouseOf(call);
  call.answer.Set("understanding_reset_count", house["chances"]);
  call.answer.Set("understanding_count_per_period", house["raises"]);
  call.answer.Set("understanding_next_reset_time", house["raises_until"]);
}

/// The answer names the rewards that it brings, so they are no news at the next visit.
void GrowCloser(Json& room) {
  const int count = room.Get<int>("understanding_count");
  room.Set("understanding_count", count + 1);
  if (room.Get<int>("told_count") == count) room.Set("told_count", count + 1);
}

/// The gauge is one wizard's at a time: it runs empty when the player turns to another.
Json& TurnTo(Call& call, int chara_id) {
  for (Json& other : HouseOf(call)["rooms"].Items()) {
    if (other.Get<int>("char_id") != chara_id) other.Set("understanding_degree", 0);
  }
  return RoomOf(call, chara_id);
}

void ListRooms(Call& call) {
  Json rooms = Json::Array(), news = Json::Array();
  for (Json& room : HouseOf(call)["rooms"].Items()) {
    rooms.Add(AsTold(room));
    const int told = room.Get<int>("told_count"), count = room.Get<int>("understanding_count");
    const std::vector faces = RoomRewards(room, kFace, told, count),
                      costumes = RoomRewards(room, kCostume, told, count);
    room.Set("told_count", count);
    if (faces.empty() && costumes.empty()) continue;
    news.Add(Json::Object(
        {{"char_id", room["char_id"]}, {"facial_expression_ids", faces}, {"costume_ids", costumes}}));
  }
  call.answer.Set("room_char_info", std::move(rooms));
  call.answer.Set("new_room_reward_info", std::move(news));
  WriteRaises(call);
}

/// A touch beyond the period's three changes nothing.
void Touch(Call& call) {
  Json& room = TurnTo(call, call.body.Get<int>("char_id"));
  if (const int raises = HouseOf(call).Get<int>("raises"); raises < kRaisesInPeriod) {
    HouseOf(call).Set("raises", raises + 1);
    const int degree = (room.Get<int>("understanding_degree") + 1) % kStepsOfGauge;
    room.Set("understanding_degree", degree);
    if (degree == 0) GrowCloser(room);
  }
  call.answer.Set("room_char_info", AsTold(room));
  WriteRaises(call);
  if (call.User().Get(kHouseGuideKey, HouseGuide::Begun) == HouseGuide::Begun)
    call.User().Set(kHouseGuideKey, HouseGuide::Stroked);
  call.answer.Set("tutorial_status", call.User()[kHouseGuideKey]);
}

void UseChances(Call& call) {
  Json& house = HouseOf(call);
  const int used = call.body.Get<int>("reset_item_count");
  // The period may have ended while the player chose: he pays only for what he gets back.
  const int needed = std::min(used, house.Get<int>("raises"));
  RefuseUnless(used >= 1 && used <= kRaisesInPeriod && needed <= house.Get<int>("chances"));
  house.Set("chances", house.Get<int>("chances") - needed);
  house.Set("raises", house.Get<int>("raises") - needed);
  WriteRaises(call);
}

void UseDroplet(Call& call) {
  const int item = call.body.Get<int>("item_id");
  RefuseUnless(RowOf("ItemTable", item).Int("type") == kDropletType);
  call.ledger.Pay(item, 1);
  Json& room = RoomOf(call, call.body.Get<int>("char_id"));
  GrowCloser(room);
  call.answer.Set("room_char_info", AsTold(room));
  call.ledger.Write(call.answer);
}

void ChangeCostume(Call& call) {
  const int chara = call.body.Get<int>("char_id");
  const int card = call.body.Get("card_id", 0), costume = card ? 0 : call.body.Get<int>("costume_id");
  if (card != 0) {
    const auto is_copy = [=](const Json& held) { return held.Get<int>("card_id") == card; };
    RefuseUnless(RowOf("CharacterCardTable", card).Int("chara_id") == chara &&
                 std::ranges::any_of(call.User()["character_cards"]["cards"].Items(), is_copy));
  }
  Json& room = TurnTo(call, chara);
  RefuseUnless(
      costume == 0 ||
      std::ranges::count(RoomRewards(room, kCostume, -1, room.Get<int>("understanding_count")), costume));
  room.Set("wearing_card_id", card);
  room.Set("wearing_costume_id", costume);
  call.answer.Set("room_char_info", AsTold(room));
}

const Rules registered{
    {"game/wizardRoomInfo", ListRooms, Rule::kOwnAnswer},
    {"game/upUnderstanding", Touch, Rule::kOwnAnswer},
    {"game/resetUnderstanding", UseChances, Rule::kOwnAnswer},
    {"game/upUnderstandingWithItem", UseDroplet, Rule::kOwnAnswer},
    {"game/changeCostume", ChangeCostume, Rule::kOwnAnswer},
    {"debug/changeUnderstandingCount",
     [](Call& call) {
       RoomOf(call, call.body.Get<int>("char_id"))
           .Set("understanding_count", std::max(0, call.body.Get<int>("count")));
     }},
    {"debug/maximizeUnderstandingReset", [](Call& call) { HouseOf(call).Set("chances", kManyChances); }},
};

}  // namespace

DateTime EndOfPeriod(DateTime now, int hours) {
  return now.Date().AddHours((now.Hour() / hours + 1) * hours);
}

Json& HouseOf(Call& call) {
  call.ledger.Collection(RewardType::phonograph_voice);  // its first use would move the house
  if (!call.Player().Kept("house").Has("rooms")) {
    Json house = NewHouse(call);
    call.Player().Kept("house") = std::move(house);
  }
  Json& house = call.Player().Kept("house");
  const DateTime end = EndOfPeriod(call.now, kRaiseHours), until = house.Get<DateTime>("raises_until");
  if (until <= call.now) house.Set("raises", 0);
  if (until != end) house.Set("raises_until", end.ToString());  // also after the clock was set back
  return house;
}

Json& RoomOf(Call& call, int chara_id) {
  RefuseUnless(chara_id >= 1 && chara_id <= kWizards);
  return HouseOf(call)["rooms"][static_cast<std::size_t>(chara_id - 1)];
}

}  // namespace velumen::sample
