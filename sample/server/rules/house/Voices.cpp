// The voice player: which voices the player has, and which of them he likes best.

#include "sample/server/Calendar.h"
#include "sample/server/Questions.h"
#include "sample/server/rules/house/Rooms.h"

namespace velumen::sample {
namespace {

constexpr int kVoiceTicket = 21, kOnlyInPack = 2;

Json& OwnedVoices(Call& call) {
  Json& voices = call.ledger.Collection(RewardType::phonograph_voice);
  if (IsSampleAccount(call) && call.Player().FirstTime("first voices")) {
    const Json sample = *SampleAnswer("wizardRoomInfo", call.now);
    for (const Json& voice : sample["voices"].Items()) AddOnce(voices, voice["id"]);
  }
  return voices;
}

/// Whoever has all voices of a ware finds it sold out, wherever they came from.
void TakeOwnedOffTheShelves(Call& call) {
  const Json& owned = OwnedVoices(call);
  const auto is_owned = [&](const Reward& prize) {
    return prize.type == RewardType::phonograph_voice && Lists(owned, prize.id);
  };
  for (Json& sale : call.User()["item_shop"].Items()) {
    const Row* ware = RowsOf("ItemShopTable").Find(sale.Get<int>("shop_item_id"));
    if (!ware || sale.Get("limit", 0) == 0) continue;
    if (std::ranges::all_of(RewardsOf(ware->Int("reward_groupId")), is_owned)) sale.Set("limit", 0);
  }
}

void WriteVoices(Call& call, const std::vector<int>& ids) {
  Json voices = Json::Array();
  for (const int id : ids)
    voices.Add(Json::Object({{"id", id}, {"favorite", Lists(HouseOf(call)["favorite_voices"], id)}}));
  call.answer.Set("voices", std::move(voices));
}

void UnlockVoice(Call& call) {
  const Row& voice = RowOf("PhonographVoiceTable", call.body.Get<int>("voice_id"));
  RefuseUnless(voice.Int("sell_type") != kOnlyInPack && voice.Int("ticket_count") > 0 &&
               voice.Date("start_time") <= call.now);
  const bool is_new = AddOnce(OwnedVoices(call), voice.Id());
  call.ledger.Pay(kVoiceTicket, is_new ? voice.Int("ticket_count") : 0);
  call.ledger.Write(call.answer);
  // Also if the voice was paid before, and that answer was lost.
  call.answer["items"].Set(std::to_string(kVoiceTicket), call.ledger.Held(kVoiceTicket));
  WriteVoices(call, {voice.Id()});
}

void MarkFavorites(Call& call) {
  std::vector<int> changed;
  for (const bool adds : {true, false}) {
    for (const int id : call.body.Get(adds ? "voices_to_add" : "voices_to_delete", std::vector<int>())) {
      RefuseUnless(Lists(OwnedVoices(call), id));
      Json& favorites = HouseOf(call)["favorite_voices"];
      std::erase(favorites.Items(), Json(id));
      if (adds) favorites.Add(id);
      changed.push_back(id);
    }
  }
  WriteVoices(call, changed);
}

const Rules registered{
    Before("game/home", TakeOwnedOffTheShelves),
    After("game/wizardRoomInfo",
          [](Call& call) { WriteVoices(call, OwnedVoices(call).As<std::vector<int>>()); }),
    {"game/phonographUnlockVoice", UnlockVoice, Rule::kOwnAnswer},
    {"game/phonographFavorites", MarkFavorites, Rule::kOwnAnswer},
};

}  // namespace
}  // namespace velumen::sample
