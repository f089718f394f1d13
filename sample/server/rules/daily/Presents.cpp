// The present box.

#include <algorithm>

#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

bool HasRunOut(const Json& present, DateTime now) { return present.Get<DateTime>("end_time") <= now; }

/// Whole or not at all. Gives whether it was opened.
bool OpenPresent(Call& call, Json& present) {
  if (HasRunOut(present, call.now)) return false;
  if (const Json* item = present.Find("item")) {
    const Reward reward = Reward::FromJson(*item);
    if (call.ledger.RoomFor(reward) < reward.count) return false;
    call.ledger.Give(reward);
  }
  present.Set("received", true);
  present.Set("received_time", call.now.ToString());
  return true;
}

void ReceivePresents(Call& call) {
  const Json* one = call.body.Find("present_id");
  std::vector<Json> ids;
  for (const Json& present : call.User()["present_box"].Items()) {
    if (one ? present["id"] == *one : !present.Get<bool>("received")) ids.push_back(present["id"]);
  }
  RefuseUnless(!one || !ids.empty());

  Json opened = Json::Array(), unopened = Json::Array();
  for (Json& present : call.User()["present_box"].Items()) {
    if (std::ranges::count(ids, present["id"]) == 0) continue;
    // One that is asked for again, because the answer was lost, is open and gives nothing more.
    const bool is_open = present.Get<bool>("received") || OpenPresent(call, present);
    (is_open ? opened : unopened).Add(present["id"]);
  }
  call.ledger.Write(call.answer);
  call.answer.Set("opened_presents", opened);
  call.answer.Set("unopened_presents", unopened);
}

/// An old account began with some in whose place there are others now. Those that wait are exchanged.
void ExchangeFirstPresents(const Account& player) {
  const Json fresh = player.FreshHome();
  for (Json& present : player.User()["present_box"].Items()) {
    for (const Json& today : fresh["user"]["present_box"].Items()) {
      const bool is_other = present["id"] == today["id"] && present["body"] == today["body"] &&
                            present["title"] != today["title"];
      if (!is_other || present.Get<bool>("received")) continue;
      for (const char* key : {"title", "item"}) present.Set(key, today[key]);
    }
  }
}

/// The box may hold some from a time when they still ran out.
void KeepWhatComesOnce(Json& box) {
  for (Json& present : box.Items()) {
    const Json* item = present.Find("item");
    if (item && !present.Get<bool>("received") && ComesOnce(Reward::FromJson(*item).type))
      present.Set("end_time", DateTime::Max().ToString());
  }
}

void ClearOutPresents(Call& call) {
  Json& user = call.User();
  ExchangeFirstPresents(call.Player());
  KeepWhatComesOnce(user["present_box"]);
  bool has_lost_one = user.Get("present_expire_flag", false);
  std::erase_if(user["present_box"].Items(), [&](const Json& present) {
    has_lost_one |= HasRunOut(present, call.now) && !present.Get<bool>("received");
    return HasRunOut(present, call.now);
  });
  user.Set("present_expire_flag", has_lost_one);
}

const Rules registered{
    {"game/presentReceive", ReceivePresents, Rule::kOwnAnswer},
    EachDay(ClearOutPresents),
    After("game/home", [](Call& call) { call.User().Set("present_expire_flag", false); }),
};

}  // namespace
}  // namespace velumen::sample
