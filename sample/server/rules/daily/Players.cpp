// Other players: finding them, and following them.

#include "sample/server/rules/daily/Players.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "sample/Language.h"
#include "sample/Sources.h"
#include "sample/server/Questions.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

void AnswerWithPlayers(Call& call, const std::vector<const Row*>& players, std::size_t most) {
  Json& result = call.answer.Set("result", Json::Array());
  for (const Row* player : players) {
    if (result.Size() < most) result.Add(PlayerAsJson(*player));
  }
}

void UpdateFollows(Call& call) {
  Json& user = call.User();
  for (const char* flag : {"searchable_id", "searchable_nickname"})
    user["data"].Set(flag, call.body.Get<bool>(flag));

  Json& friends = user["friends"];
  for (const std::string& id : call.body.Get("remove", std::vector<std::string>()))
    std::erase_if(friends.Items(), [&](const Json& other) { return other.Get("friend_id", "") == id; });
  for (const std::string& id : call.body.Get("follow", std::vector<std::string>())) {
    if (Follows(user, id)) continue;
    const std::vector<const Row*> known = OtherPlayers().Where("friend_id", id);
    if (known.empty()) {
      call.answer["account_deleted_users"].Add(id);
    } else if (std::ssize(friends.Items()) >= Global("MAX_followee")) {
      call.answer["failed_users"].Add(id);
    } else {
      friends.Add(PlayerAsJson(*known[0]));
    }
  }
}

/// By the whole code, or by a piece of the name.
void SearchPlayers(Call& call) {
  constexpr std::size_t kMostFound = 20;
  const std::string id = call.body.Get("friend_id", ""), name = call.body.Get("player_name", "");
  std::vector<const Row*> found = OtherPlayers().Where("searchable", 1);
  std::erase_if(found, [&](const Row* player) {
    const auto simplified = [](const std::string& text) { return Translate(text, Language::Simplified); };
    return player->Text("friend_id") != id &&
           (name.empty() || !Contains(simplified(player->Text("player_name")), simplified(name)));
  });
  AnswerWithPlayers(call, found, kMostFound);
}

/// Some of those who are nearest in rank and not followed yet.
void SuggestPlayers(Call& call) {
  constexpr std::size_t kNearest = 10, kSuggested = 5;
  const int rank = call.User()["params"].Get<int>("rank");
  std::vector<const Row*> others = OtherPlayers().Where("searchable", 1);
  std::erase_if(others, [&](const Row* player) { return Follows(call.User(), player->Text("friend_id")); });
  std::ranges::stable_sort(others, {},
                           [&](const Row* player) { return std::abs(player->Int("rank") - rank); });
  others.resize(std::min(others.size(), kNearest));
  call.dice.Shuffle(others);
  AnswerWithPlayers(call, others, kSuggested);
}

const Rules registered{
    {"game/followUpdate", UpdateFollows},
    {"game/userSearch", SearchPlayers},
    {"game/userSuggest", SuggestPlayers},
};

}  // namespace

const Rows& OtherPlayers() {
  static const Rows& players = *new Rows("players.csv", ReadSource("server/rules/daily/players.csv"));
  return players;
}

Json PlayerAsJson(const Row& player) {
  Json written;
  for (const char* key : {"player_name", "friend_id", "comment"}) written.Set(key, player.Text(key));
  for (const char* key : {"rank", "lend_card_id", "lend_card_exp", "lend_card_limit_break", "last_login_day",
                          "title_id", "title_id2"})
    written.Set(key, player.Int(key));
  return written;
}

}  // namespace velumen::sample
