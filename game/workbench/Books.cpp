/*
 * Writes down what the client holds and what the server holds as two maps of the same shape, then
 * compares them by name. Both sides go through EnterItem, CardEntry and MiniEntry, so equal
 * holdings give equal text. A name that one side lacks leaves an empty entry there, which is
 * reported as "none".
 */
#include "game/workbench/Books.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <map>

#include "engine/values/Strings.h"
#include "game/core/start/Identity.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyMini.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// What is held, by name: "item 1" → "500".
using Book = std::map<std::string, std::string>;

// A default `end_time` means that the item does not expire. Zero counts and expired items are left
// out, so a side that keeps an item at 0 agrees with one that has no such item.
void EnterItem(Book& book, int id, int count, DateTime end_time) {
  const bool has_expired = end_time != DateTime() && end_time <= DataManager::GetAcutalServerTime();
  if (count != 0 && !has_expired) book[fmt::format("item {}", id)] = std::to_string(count);
}

std::string CardEntry(int card_id, int exp, int level, int breaks) {
  return fmt::format("(card {}, exp {}, level {}, breaks {})", card_id, exp, level, breaks);
}

std::string MiniEntry(const MiniCopy& mini) {
  return fmt::format("(mini {}, params {}, skills {} and {}, {} traits)", ToInt(mini.card_id),
                     mini.commu_bonus, mini.leader_skill_lv, mini.normal_skill_lv, mini.tokusei.size());
}

// Copies are added to their line, so that a row which is held twice shows.

Book ClientsBook() {
  Book book;
  for (const ItemInfo& item : DataManager::my_item().GetAllItems())
    EnterItem(book, ToInt(item.id), item.count, item.end_time);
  for (const auto& card : DataManager::my_card().GetAll()) {
    book[fmt::format("card row {}", card->row_id)] +=
        CardEntry(ToInt(card->card_id), card->exp, card->level, card->limit_break_count);
  }
  for (const auto& mini : DataManager::my_mini().GetAll())
    book[fmt::format("mini row {}", mini->row_id)] += MiniEntry(*mini);
  return book;
}

Book ServersBook(const Json& user) {
  Book book;
  // End times stand in an object of their own under the same ids; an id without one gets the
  // default, which does not expire.
  for (const auto& [id, count] : user["items"].Members())
    EnterItem(book, ParseInt(id), count.As<int>(), user["items_end_time"].Get(id, DateTime()));
  for (const Json& card : user["character_cards"]["cards"].Items()) {
    book["card row " + card["row_id"].ToText()] +=
        CardEntry(card.Get<int>("card_id"), card.Get<int>("exp"), card.Get<int>("level"),
                  card.Get<int>("limit_break_count"));
  }
  // Read by the client's own parser, so that both sides reach MiniEntry in the same form.
  for (const Json& mini : user["mission_characters"].Items())
    book["mini row " + mini["row_id"].ToText()] += MiniEntry(*MyMini::GetInfoByJson(mini));
  return book;
}

}  // namespace

std::string BooksDisagree(const sample::Server& server) {
  // Sorted as text, and so are the lines of the answer: "item 10" comes before "item 2".
  std::map<std::string, std::pair<std::string, std::string>> both;
  for (const auto& [name, entry] : ClientsBook()) both[name].first = entry;
  for (const auto& [name, entry] : ServersBook(server.UserOf(Util::Uid()))) both[name].second = entry;

  std::string lines;
  const auto or_none = [](const std::string& entry) { return entry.empty() ? "none" : entry; };
  for (const auto& [name, entries] : both) {
    const auto& [clients, servers] = entries;
    if (clients != servers)
      lines +=
          fmt::format("{}: the client has {}, the server {}\n", name, or_none(clients), or_none(servers));
  }
  return lines;
}

}  // namespace velumen
