// Who fights, and what they bring home.

#include <algorithm>
#include <cmath>

#include "sample/server/rules/cooking/Pantry.h"
#include "sample/server/rules/mission/Missions.h"

namespace velumen::sample {
namespace {

/// In the order of the slots; a gap is left out.
MissionCamp MembersOf(const Call& call, const Json& party) {
  // The leader comes first, then sky, land and marine, which gives each member its slot in the
  // fight.
  Json::ItemList rows{party["leader_char_id"]};
  for (const char* position : {"sky", "land", "marine"})
    std::ranges::copy(party[position].Items(), std::back_inserter(rows));
  MissionCamp camp;
  for (const Json& row : rows) {
    // Leaving out a gap moves the later members up. That does no harm to the callers: PartyOfBody
    // refuses a camp that is not full, and BestStrength only adds up.
    if (row.As<int>() > 0) camp.push_back(call.ledger.Mini(row.As<int>()));
  }
  return camp;
}

// Makes up one rival whose parameters add up to about the given strength. It starts from the first
// rival in the sample answer, so fields not set here keep the sample's values.
Json RivalMini(Call& call, int slot, int strength) {
  constexpr int kWizards = 21, kTraits = 5, kPlainTraits = 50, kMostSkill = 10, kParamsPerSkillLevel = 900;
  // Slots 1 to 3 take position 1, slots 4 to 6 position 2 and slots 7 to 9 position 3. Slot 0, the
  // leader, would come to 0 and is raised to 1.
  std::vector<const Row*> kinds =
      RowsOf("MissionCharacterTable").Where("position1", std::max(1, (slot + 2) / 3));
  // In the duel nobody is to meet his mirror image.
  const int left_out =
      slot > 0 ? 0
               : RowOf("MissionCharacterTable", PartyOfBody(call).front().Get<int>("mission_char_id"))
                     .Int("chara_id");
  std::erase_if(kinds, [&](const Row* kind) {
    return kind->Date("start_time") > call.now || kind->Int("chara_id") > kWizards ||
           kind->Int("chara_id") == left_out;
  });
  std::vector<int> params, traits;
  // Each of the five gets 70 to 130 parts of 500, on average a fifth. A strength of 1000 gives
  // values from 140 to 260, and none falls below 1.
  for (int i = 0; i < 5; ++i) params.push_back(std::max(1, strength * call.dice.Range(70, 131) / 500));
  // One trait from each block of ten, 1 to 10, 11 to 20 and so on up to 50, so none can come
  // twice.
  for (int i = 0; i < kTraits; ++i)
    traits.push_back(i * kPlainTraits / kTraits + call.dice.Range(1, kPlainTraits / kTraits + 1));
  // The level rises by one for each 900: 899 gives level 1, 900 gives level 2, and from 8100 on it
  // stays at 10.
  const int level = std::clamp(strength / kParamsPerSkillLevel + 1, 1, kMostSkill);
  // Only the leader can wear a medal. The roll goes from -3 to 5, so four results of nine mean
  // none.
  const int medal = slot == 0 ? std::max(0, call.dice.Range(-3, 6)) : 0;
  Json mini = call.answer["rival_list"][0]["mission_characters"][0];
  mini.Set("row_id", slot + 1);
  mini.Set("mission_char_id", call.dice.Pick(kinds)->Id());
  mini.Set("basic_params", params);
  mini.Set("basic_params_max", params);
  mini.Set("leader_skill_lv", level);
  mini.Set("mission_skill_lv", level);
  mini.Set("acquired_characteristics", traits);
  mini.Set("score", strength);
  mini.Set("acquired_medal_ids", medal ? Json::Array({medal}) : Json::Array());
  mini.Set("set_medal_id", medal);
  return mini;
}

// Half the finds are one piece from the list, where 301 stands twice and so comes twice as often
// as another. The rest are 2 to 5 pieces of item 10 to 14: land 3 gives item 12, and a number
// outside 1 to 5 draws one at random.
Reward RollFind(RandomSource& dice, int kuni) {
  constexpr int kFirstSugar = 10, kLands = 5;
  constexpr int kOthers[] = {201, 202, 203, 204, 301, 301, 302};
  if (dice.Range(0, 2) == 0) return {RewardType::item, kOthers[dice.Range(0, std::size(kOthers))], 1};
  return {RewardType::item, kFirstSugar + (kuni >= 1 && kuni <= kLands ? kuni - 1 : dice.Range(0, kLands)),
          dice.Range(2, 6)};
}

/// Three plain ones for each position, of wizards that he has none of.
void GiveFirstMembers(Call& call) {
  constexpr int kPlain = 1, kPerPosition = 3;
  const int held =
      RowOf("MissionCharacterTable", call.User()["mission_characters"][0].Get<int>("mission_char_id"))
          .Int("chara_id");
  for (int position = 1; position <= Fight::kPositions; ++position) {
    int given = 0;
    for (const Row* kind : RowsOf("MissionCharacterTable").Where("position1", position)) {
      // The counter stands last in the condition, so only kinds that fit use up one of the three.
      if (kind->Int("rarity") == kPlain && kind->Int("chara_id") != held && given++ < kPerPosition)
        call.ledger.AddMini(kind->Id());
    }
  }
}

/// The missions open only to a player with ten mini characters, the events and the house only after a
/// mission, and the guide only has the leader chosen. So nine members come with the first one, each in place.
void FillFirstParty(Call& call) {
  // FirstTime stands last, so it is asked only when the other conditions already let the party be
  // filled.
  if (call.User()["mission_characters"].Size() == 0 ||
      call.User()["params"].Get("mission_training_count", 0) > 0 || !call.Player().FirstTime("first party"))
    return;
  if (call.User()["mission_characters"].Size() < Fight::kSlots) GiveFirstMembers(call);
  // Read after the gifts, so that they are in it. The list below points into it, so no mini
  // character may be added from here on.
  const Json& minis = call.User()["mission_characters"];
  std::vector<const Json*> rest;
  for (std::size_t i = 1; i < minis.Size(); ++i) rest.push_back(&minis[i]);
  Json& party = call.User()["mission_parties"][0];
  party.Set("leader_char_id", minis[0]["row_id"]);
  for (int position = 1; const char* key : {"sky", "land", "marine"}) {
    // Brings those of this position to the front and leaves the others in order. The first three
    // are then taken and removed; if fewer fit, the next in line fill up. Three rounds need nine
    // in the list.
    std::ranges::stable_partition(rest, [&](const Json* mini) {
      return RowOf("MissionCharacterTable", mini->Get<int>("mission_char_id")).Int("position1") == position;
    });
    party.Set(key, Json::Array({(*rest[0])["row_id"], (*rest[1])["row_id"], (*rest[2])["row_id"]}));
    rest.erase(rest.begin(), rest.begin() + 3);
    ++position;
  }
}

// Runs before the home request, so that its answer can already show the filled party.
const Rules registered{Before("game/home", FillFirstParty)};

}  // namespace

// The leader is at the front. A number that no party has and a party with a gap are both refused,
// so callers can count on a full camp.
MissionCamp PartyOfBody(const Call& call) {
  for (const Json& party : call.User()["mission_parties"].Items()) {
    if (party["party_no"] != call.body["party_no"]) continue;
    const MissionCamp camp = MembersOf(call, party);
    RefuseUnless(camp.size() == Fight::kSlots);
    return camp;
  }
  throw Refusal{};
}

int StrengthOf(const MissionCamp& camp) {
  int strength = 0;
  for (const Json& mini : camp) {
    for (const Json& param : mini["basic_params"].Items()) strength += param.As<int>();
  }
  return strength;
}

// Parties with gaps count with the members they have; without any party the result is 0.
int BestStrength(const Call& call) {
  int best = 0;
  for (const Json& party : call.User()["mission_parties"].Items())
    best = std::max(best, StrengthOf(MembersOf(call, party)));
  return best;
}

Json MakeRival(Call& call, int no, const Row& player, int strength) {
  Json rival = call.answer["rival_list"][0];  // the sample's, for its form
  Json minis = Json::Array();
  // Each slot gets an equal share in whole numbers, and a remainder is dropped.
  for (int slot = 0; slot < Fight::kSlots; ++slot) minis.Add(RivalMini(call, slot, strength / Fight::kSlots));
  rival.Set("no", no);
  rival.Set("user", Json::Object({{"rank_exp", RowOf("RankTable", player.Int("rank")).Int("sum_exp")},
                                  {"player_name", player.Text("player_name")},
                                  {"title_id", player.Int("title_id")},
                                  {"medal_id", minis[0]["set_medal_id"]}}));
  rival.Set("mission_characters", minis);
  return rival;
}

void UseItemsAndSkills(Call& call, Fight& fight) {
  constexpr int kOfMissions = 4, kMostItems = 3;
  const auto items = call.body.Get<std::vector<int>>("items");
  RefuseUnless(items.size() <= kMostItems);
  for (const int item : items) {
    RefuseUnless(RowOf("ItemTable", item).Int("type") == kOfMissions);
    // An item that does nothing in this fight, such as one that only works against a rival when
    // there is none, is not paid for.
    if (fight.UseItem(item)) call.ledger.Pay(item, 1);
  }
  // Cast after the items, because skills take their percentages from the parameters as the items
  // left them, and shields must already stand.
  fight.CastSkills(call.dice);
  for (const Json& member : PartyOfBody(call)) {
    Json& mini = call.ledger.Mini(member.Get<int>("row_id"));
    mini.Set("mission_join_count", mini.Get("mission_join_count", 0) + 1);
  }
}

void PayForFight(Call& call, const Fight& fight, float worth, int kuni) {
  constexpr int kMissionPoints = 17;
  // Rounds to the nearest whole number: a worth of 1.5 makes 600 of 400 and 68 of 45.
  const auto scaled = [&](int amount) { return static_cast<int>(std::lround(amount * worth)); };
  std::vector<Reward> finds{{RewardType::item, kCoins, scaled(400)}}, more;
  // The number of finds grows with the worth, 3 at 1.5, but stops at 6.
  for (int i = 0; i < std::min(scaled(2), 6); ++i) {
    const Reward find = RollFind(call.dice, kuni);
    const auto same = std::ranges::find(finds, find.id, &Reward::id);
    // Finds of the same item are joined into one entry with their counts added. The cast gives
    // both branches the type void.
    same == finds.end() ? finds.push_back(find) : void(same->count += find.count);
  }
  // What skills have won beyond that is kept in a list of its own, because the answer tells it
  // apart.
  for (int i = 0; i < fight.extra_finds; ++i) more.push_back(RollFind(call.dice, kuni));
  if (kuni >= 1 && kuni <= 5) {
    const auto ingredients = IngredientsOfCountry(kuni);
    // At least one ingredient comes, however little the fight was worth.
    finds.push_back({RewardType::item, call.dice.Pick(ingredients), std::max(scaled(3), 1)});
  }
  for (const auto* list : {&finds, &more}) {
    for (const Reward& find : *list) call.ledger.Give(find);
  }
  call.ledger.GiveItem(kMissionPoints, scaled(45));
  call.ledger.AddRankExp(scaled(40));
  call.answer.Set("get_mp", scaled(45));
  call.answer.Set("drop_items", ToJson(finds));
  call.answer.Set("bonus_drop_items", ToJson(more));
}

}  // namespace velumen::sample
