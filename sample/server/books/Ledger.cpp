#include "sample/server/books/Ledger.h"

#include <algorithm>
#include <limits>

#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"
#include "sample/server/books/Tasks.h"

namespace velumen::sample {
namespace {

constexpr int kPresentDays = 30;
constexpr int kEmptyPlace = -1;
constexpr std::string_view kOverflowTitle = "放不下的東西";

struct CollectionKind {
  RewardType type;
  const char* key;
  const char* table;
};
constexpr CollectionKind kCollections[] = {
    {RewardType::background, "background_ids", "BackgroundTable"},
    {RewardType::title, "titles", "ShouguoTable"},
    {RewardType::bgm, "bgm_ids", "BgmTable"},
    {RewardType::special_illust, "special_illust_ids", "SpecialIllustTable"},
    {RewardType::phonograph_voice, "voice_ids", "PhonographVoiceTable"},
};

const CollectionKind& KindOfCollection(RewardType type) {
  const auto kind = std::ranges::find(kCollections, type, &CollectionKind::type);
  RefuseUnless(kind != std::end(kCollections));
  return *kind;
}

/// TP or MP in a user's "params": a point comes back every so many minutes, up to `full`.
struct Gauge {
  const char *points, *next_time;
  int minutes, full, most;

  static Gauge Tp(const Json& params) {
    return {"stamina_tp", "tp_next_recover_time", Global("recovery_time_tp"),
            params.Get<int>("stamina_tp_recover_max"), Global("MAX_TP")};
  }
  static Gauge Mp() {
    return {"stamina_mp", "mp_next_recover_time", Global("recovery_time_mp"), Global("Default_MP"),
            Global("MAX_MP")};
  }

  void Recover(Json& params, DateTime now) const {
    int held = params.Get<int>(points);
    // Never further ahead than one takes, also after the clock was set back.
    const DateTime latest = now.AddMinutes(minutes);
    DateTime next = std::min(params.Get(next_time, latest), latest);
    for (; held < full && next <= now; next = next.AddMinutes(minutes)) ++held;
    params.Set(points, held);
    params.Set(next_time, held < full ? Json(next.ToString()) : Json());
  }
};

/// Ids are never given twice, also when the row that had the last one is gone.
int NextId(const Account& account, const char* counter, const Json& rows, const char* id) {
  int last = account.Kept("last_ids").Get(counter, 0);
  for (const Json& row : rows.Items()) last = std::max(last, row.Get<int>(id));
  account.Kept("last_ids").Set(counter, last + 1);
  return last + 1;
}

/// More of an item of which the player holds all that he can. Cards and mini characters are not so plentiful.
bool IsSurplus(const Json& present) {
  const Json* item = present.Find("item");
  return present["title"] == Json(kOverflowTitle) && item && Reward::FromJson(*item).type == RewardType::item;
}

/// What a full box loses: the oldest that was received, else the oldest surplus, else the oldest.
Json::ItemList::iterator LeastWanted(Json::ItemList& presents) {
  for (const auto& is_unwanted : {+[](const Json& held) { return held.Get<bool>("received"); }, +IsSurplus}) {
    const auto oldest = std::find_if(presents.rbegin(), presents.rend(), is_unwanted);
    if (oldest != presents.rend()) return std::prev(oldest.base());
  }
  return std::prev(presents.end());
}

Json& HeldCopy(Json& copies, int row_id) {
  const auto found =
      std::ranges::find(copies.Items(), row_id, [](const Json& copy) { return copy.Get<int>("row_id"); });
  RefuseUnless(found != copies.Items().end());
  return *found;
}

void RemoveCopy(const Account& account, const char* counter, Json& copies, int row_id) {
  RefuseUnless(!HeldCopy(copies, row_id).Get<bool>("lock"));
  Json& last_ids = account.Kept("last_ids");
  last_ids.Set(counter, std::max(last_ids.Get(counter, 0), row_id));
  std::erase_if(copies.Items(), [&](const Json& copy) { return copy.Get<int>("row_id") == row_id; });
}

}  // namespace

bool ComesOnce(RewardType type) { return std::ranges::count(kCollections, type, &CollectionKind::type) > 0; }

bool AddOnce(Json& list, const Json& item) {
  if (!list.IsNull() && std::ranges::count(list.Items(), item) > 0) return false;
  list.Add(item);
  return true;
}

// ---- Giving ----

void Ledger::Give(const Reward& reward) {
  RefuseUnless(reward.count >= 0);
  if (reward.count == 0) return;
  const int fitting = std::min(reward.count, RoomFor(reward));
  switch (reward.type) {
    case RewardType::item:
      SetHeld(reward.id, Held(reward.id) + fitting);
      break;
    case RewardType::partnerKyara:
      RowOf("CharacterCardTable", reward.id);
      for (int i = 0; i < fitting; ++i) given_cards.Add(AddCard(reward.id));
      break;
    case RewardType::missionKyara:
      RowOf("MissionCharacterTable", reward.id);
      for (int i = 0; i < fitting; ++i) AddMini(reward.id);
      break;
    case RewardType::exp:
      AddRankExp(reward.count);
      break;
    case RewardType::stamina_limit_up:
      Params().Set("stamina_tp_recover_max", Params().Get<int>("stamina_tp_recover_max") + reward.count);
      AddTp(reward.count);
      break;
    default:
      AddOnce(Collection(reward.type), RowOf(KindOfCollection(reward.type).table, reward.id).Id());
  }
  received.push_back(reward);
  if (fitting < reward.count) {
    overflow.Add(SendPresent({reward.type, reward.id, reward.count - fitting}, kOverflowTitle,
                             "行囊滿了，先放在這裡。"));
  }
}

std::vector<Reward> Ledger::GiveGroup(int reward_group_id, int times) {
  const std::vector<Reward> rewards = RewardsOf(reward_group_id, times);
  for (const Reward& reward : rewards) Give(reward);
  return rewards;
}

int Ledger::RoomFor(const Reward& reward) const {
  const Json& user = call.User();
  const auto places = [&](const char* limit, const Json& copies) {
    return std::max(0, user["params"].Get<int>(limit) - static_cast<int>(copies.Size()));
  };
  switch (reward.type) {
    case RewardType::item:
      return std::max(0, RowOf("ItemTable", reward.id).Int("max_num") - Held(reward.id));
    case RewardType::partnerKyara:
      return places("max_character_cards", user["character_cards"]["cards"]);
    case RewardType::missionKyara:
      return places("max_mission_characters", user["mission_characters"]);
    default:
      return std::numeric_limits<int>::max();
  }
}

Json Ledger::SendPresent(const Reward& reward, std::string_view title, std::string_view body) {
  Json& box = call.User()["present_box"];
  const Json present = Json::Object(
      {{"id", NextId(call.Player(), "present", box, "id")},
       {"post_time", call.now.ToString()},
       {"title", title},
       {"body", body},
       {"received", false},
       {"end_time", (ComesOnce(reward.type) ? DateTime::Max() : call.now.AddDays(kPresentDays)).ToString()},
       {"item", reward.ToJson()}});
  // The latest is first. It stays in any case: the player is told of it.
  Json::ItemList& presents = box.Items();
  presents.insert(presents.begin(), present);
  while (std::ssize(presents) > Global("Keep_Present")) {
    const auto lost = LeastWanted(presents);
    if (lost == presents.begin()) break;
    if (!lost->Get<bool>("received")) call.User().Set("present_expire_flag", true);
    deleted_presents.Add((*lost)["id"]);
    if (!overflow.IsNull()) std::erase(overflow.Items(), *lost);  // the client would show it again
    presents.erase(lost);
  }
  return present;
}

Json Ledger::SendGroup(int reward_group_id, std::string_view title, std::string_view body) {
  Json presents = Json::Array();
  for (const Reward& reward : RewardsOf(reward_group_id)) presents.Add(SendPresent(reward, title, body));
  return presents;
}

// ---- Paying ----

int Ledger::Held(int item_id) const { return call.User()["items"].Get(std::to_string(item_id), 0); }

void Ledger::SetHeld(int item_id, int count) {
  call.User()["items"].Set(std::to_string(item_id), count);
  changed_items.push_back(item_id);
}

void Ledger::Pay(int item_id, std::int64_t count) {
  RefuseUnless(count >= 0);
  const int taken = static_cast<int>(std::min<std::int64_t>(count, Held(item_id)));
  RefuseUnless(taken == count || item_id == kFreeStones);
  if (taken > 0) SetHeld(item_id, Held(item_id) - taken);
  has_paid |= taken > 0;
  if (taken < count) Pay(kPaidStones, count - taken);
}

void Ledger::Exchange(int item_id, int into, int each) {
  const int held = Held(item_id);
  if (held == 0) return;
  const Reward gain{RewardType::item, into, held * each};
  Json& user = call.User();
  Json& told = user.Has("exchange_item_info") ? user["exchange_item_info"]
                                              : user.Set("exchange_item_info", Json::Array());
  told.Add(Json::Object({{"before_item_id", item_id},
                         {"before_item_count", held},
                         {"after_item_id", gain.id},
                         {"after_item_count", gain.count},
                         {"send_to_present_box", RoomFor(gain) < gain.count}}));
  Pay(item_id, held);
  Give(gain);
}

// ---- Rank and gauges ----

Json& Ledger::Params() {
  Json& params = call.User()["params"];
  tells_params = true;
  Gauge::Tp(params).Recover(params, call.now);
  Gauge::Mp().Recover(params, call.now);
  return params;
}

void Ledger::AddRankExp(int exp) {
  RefuseUnless(exp >= 0);
  Json& params = Params();
  const Rows& ranks = RowsOf("RankTable");
  const std::int64_t total =
      std::min<std::int64_t>(params.Get<std::int64_t>("rank_exp") + exp, ranks.back().Int("sum_exp"));
  params.Set("rank_exp", total);

  const int old_rank = params.Get<int>("rank");
  int rank = old_rank, highest = 0;
  for (const Row& row : ranks) {
    if (row.Date("start_date") > call.now) break;
    highest = row.Int("rank");
    if (row.Int("sum_exp") <= total) rank = std::max(rank, highest);
  }
  rank = std::min(rank, highest);  // some were given ranks that have not begun
  if (rank == old_rank) return;
  params.Set("rank", rank);
  params.Set("previous_rank", rank);  // one that differs would say that the highest rank was raised
  const int full_tp = params.Get<int>("stamina_tp_recover_max") + rank / 2 - old_rank / 2;
  params.Set("stamina_tp_recover_max", full_tp);
  AddTp(full_tp);
  AddMp(Global("Default_MP"));
  Count({IraiType::user_rank, rank, 0});  // for those who listen; the tasks look at the rank itself
}

void Ledger::ChangeGauge(bool is_tp, int by) {
  Json& params = Params();
  const Gauge gauge = is_tp ? Gauge::Tp(params) : Gauge::Mp();
  const std::int64_t points = params.Get<std::int64_t>(gauge.points) + by;
  RefuseUnless(points >= 0);
  params.Set(gauge.points, std::min<std::int64_t>(points, gauge.most));
  gauge.Recover(params, call.now);
}

void Ledger::PayTp(int points) {
  RefuseUnless(points >= 0);
  has_paid |= points > 0;
  ChangeGauge(true, -points);
}

void Ledger::PayMp(int points) {
  RefuseUnless(points >= 0);
  has_paid |= points > 0;
  ChangeGauge(false, -points);
}

void Ledger::AddTp(int points) { ChangeGauge(true, points); }

void Ledger::AddMp(int points) { ChangeGauge(false, points); }

// ---- Cards and mini characters ----

Json& Ledger::AddCard(int card_id) {
  const Row& row = RowOf("CharacterCardTable", card_id);
  Json& user = call.User();
  Json& album = user["character_card_album"];
  const bool is_new = std::ranges::none_of(
      album.Items(), [&](const Json& page) { return page.Get<int>("card_id") == card_id; });
  if (is_new) album.Add(Json::Object({{"card_id", card_id}, {"created_time", call.now.ToString()}}));
  std::erase(user["removed_character_card_ids"].Items(), Json(card_id));
  const Json& options = user["data"];
  const bool locks = options.Get("card_auto_lock", false) &&
                     row.Int("rarity") >= options.Get<int>("card_auto_lock_rarity") &&
                     (is_new || !options.Get("card_auto_lock_new", false));

  Json& cards = user["character_cards"]["cards"];
  return cards.Add(Json::Object({{"row_id", NextId(call.Player(), "card", cards, "row_id")},
                                 {"card_id", card_id},
                                 {"exp", 0},
                                 {"level", 1},
                                 {"max_level", row.Int("max_level")},
                                 {"limit_break_count", 0},
                                 {"commu_bonus_rates", row.Ints("bonus_rate")},
                                 {"lock", locks},
                                 {"favorite", false},
                                 {"get_time", call.now.ToString()}}));
}

Json& Ledger::AddMini(int mission_char_id, const Json& traits) {
  const std::string id = std::to_string(RowOf("MissionCharacterTable", mission_char_id).Id());
  Count({IraiType::mini_chara_get, mission_char_id});
  Json& album = call.User()["mission_characters_album"];
  if (!album.Has(id))
    album.Set(id, Json::Object({{"kakusei_count", 0}, {"created_time", call.now.ToString()}}));
  album[id].Set("kakusei_count", album[id].Get<int>("kakusei_count") + 1);

  Json mini = SampleAnswer("tutorialTrainingEnd", call.now).value()["mission_character"];
  if (traits.IsObject()) {
    for (const auto& [key, value] : traits.Members()) {
      if (mini.Has(key) && !value.IsNull()) mini.Set(key, value);
    }
  }
  Json& minis = call.User()["mission_characters"];
  mini.Set("row_id", NextId(call.Player(), "mini", minis, "row_id"));
  mini.Set("mission_char_id", mission_char_id);
  mini.Set("get_time", call.now.ToString());
  return minis.Add(std::move(mini));
}

Json& Ledger::Card(int row_id) const { return HeldCopy(call.User()["character_cards"]["cards"], row_id); }

Json& Ledger::Mini(int row_id) const { return HeldCopy(call.User()["mission_characters"], row_id); }

void Ledger::RemoveCard(int row_id) {
  Json& user = call.User();
  Json& cards = user["character_cards"]["cards"];
  const Json card_id = Card(row_id)["card_id"];
  RemoveCopy(call.Player(), "card", cards, row_id);
  has_paid = true;
  for (Json& party : user["training_parties"].Items())
    std::ranges::replace(party["cards"].Items(), Json(row_id), Json(kEmptyPlace));
  if (std::ranges::none_of(cards.Items(), [&](const Json& card) { return card["card_id"] == card_id; }))
    AddOnce(user["removed_character_card_ids"], card_id);
}

void Ledger::RemoveMini(int row_id) {
  Json& user = call.User();
  RemoveCopy(call.Player(), "mini", user["mission_characters"], row_id);
  has_paid = true;
  for (Json& party : user["mission_parties"].Items()) {
    if (party["leader_char_id"] == Json(row_id)) party.Set("leader_char_id", kEmptyPlace);
    for (const char* place : {"sky", "land", "marine"})
      std::ranges::replace(party[place].Items(), Json(row_id), Json(kEmptyPlace));
  }
}

Json& Ledger::Collection(RewardType type) const {
  // No answer lists the voices below "user": the rooms tell them, by character.
  Json& holder = type == RewardType::phonograph_voice ? call.Player().Kept("voices") : call.User();
  const char* key = KindOfCollection(type).key;
  return holder.Find(key) ? holder[key] : holder.Set(key, Json::Array());
}

// ---- Tasks ----

void Ledger::Count(const Deed& deed) {
  Tasks(call.User(), call.now, moved_tasks).Count(deed);
  for (const Rule& rule : FindRules(Rule::When::Deed)) rule.hear(call, deed);
}

void Ledger::Close() {
  if (!call.caller || !call.caller->Has("home")) return;
  Tasks(call.User(), call.now, moved_tasks).LookAtStates();
  if (moved_tasks.IsNull()) return;
  if (Json* user = call.answer.Find("user"); user && user->Has("tasks"))
    user->Set("tasks", call.User()["tasks"]);
  if (!call.answer.Find("!task")) call.answer.Set("!task", Json::Array());
  for (const Json& task : moved_tasks.Items()) AddOnce(call.answer["!task"], task);
}

// ---- The answer ----

Json Ledger::ChangedItems() const {
  Json items = Json::Object();
  for (const int id : changed_items) items.Set(std::to_string(id), Held(id));
  return items;
}

void Ledger::WriteOverflow(Json& answer) const {
  answer.Set("item_max_presents", overflow);
  answer.Set("deleted_present_ids", deleted_presents);
}

void Ledger::Write(Json& answer) const {
  answer.Set("items", ChangedItems());
  answer.Set("received_items", ToJson(received));
  WriteOverflow(answer);
  answer.Remove("character_cards");
  answer.Remove("user_params");
  if (!given_cards.IsNull()) answer.Set("character_cards", Json::Object({{"cards", given_cards}}));
  if (tells_params) answer.Set("user_params", call.User()["params"]);
}

void Ledger::WriteUser(Json& answer) {
  if (!answer.Find("user")) answer.Set("user", Json::Object());
  answer["user"].Set("params", Params());
  answer["user"].Set("items", ChangedItems());
  WriteOverflow(answer);
}

}  // namespace velumen::sample
