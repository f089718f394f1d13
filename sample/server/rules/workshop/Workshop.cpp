/*
 * Answers the workshop's requests: it steps the guide, sells tools for coins and runs pots that
 * turn five tools into one of higher rarity. A pot goes from Empty to Busy to Done and back; that
 * state is kept in the user's synthesis_data, while the best rarity and the last result sit in the
 * pot's notes. No timer runs here: a Busy pot turns Done when a later request calls LetTimePass.
 * Payments and gifts are gathered in call.ledger, whose Write has to come after them.
 */
#include <algorithm>

#include "engine/values/Strings.h"
#include "game/data/ItemType.h"
#include "sample/server/Questions.h"
#include "sample/server/Refusal.h"
#include "sample/server/Rules.h"
#include "sample/server/books/Rows.h"

namespace velumen::sample {

// The workshop: its guide, its three pots, and selling for coins.

namespace {

constexpr int kPots = 3, kMaterials = 5;
constexpr int kCoinItem = 1, kFreeStoneItem = 2, kPaidStoneItem = 3;
constexpr int kBestMaterialRarity = 2;
constexpr int kGuideStep = 10, kGuideOver = 30;
constexpr char kGuideKey[] = "practice_ground_tutorial_status";

enum class PotStatus { Empty = 0, Busy = 10, Done = 20 };

// An account with no stored step starts at 0, but a sample account counts as having finished at
// 30.
int GuideOf(const Call& call) { return call.User().Get(kGuideKey, IsSampleAccount(call) ? kGuideOver : 0); }

/// A step that is told twice counts once.
void AdvanceGuide(Call& call) {
  // With 10 stored, a told 10 stores and answers 20, while a told 0 changes nothing and answers
  // 10. At 30 the cap holds.
  int guide = GuideOf(call);
  if (call.body.Get<int>("current_tutorial_status") == guide)
    guide = std::min(guide + kGuideStep, kGuideOver);
  call.User().Set(kGuideKey, guide);
  call.answer.Set("tutorial_status", guide);
}

// The type synthesis_time_shortering is not among these, so such an item can be neither sold nor
// used as a material, nor does it come out of a pot.
bool IsTool(const Row& item) {
  const ItemType type{item.Int("type")};
  return type == ItemType::ikusei || type == ItemType::mission ||
         type == ItemType::super_class_yakusai_appear_up;
}

void Sell(Call& call) {
  for (const auto& [id, count] : call.body["trade_items"].Members()) {
    // The keys of trade_items are item ids as text; one that is no number is looked up as 0.
    const Row& item = RowOf("ItemTable", TryParseInt(id).value_or(0));
    RefuseUnless(IsTool(item));
    call.ledger.Pay(item.Id(), count.As<int>());
    call.ledger.GiveItem(kCoinItem, item.Int("trade_en") * count.As<int>());
  }
  call.ledger.Write(call.answer);
}

// ---- Pots ----

Json EmptyPot(int slot) {
  return Json::Object(
      {{"slot_id", slot}, {"status", PotStatus::Empty}, {"start_time", nullptr}, {"finish_time", nullptr}});
}

void LetTimePass(Call& call) {
  for (Json& pot : call.User()["synthesis_data"].Items()) {
    if (pot.Get<PotStatus>("status") == PotStatus::Busy && pot.Get<DateTime>("finish_time") <= call.now)
      pot.Set("status", PotStatus::Done);
  }
}

int SlotAsked(const Call& call) {
  const int slot = call.body.Get<int>("synthesis_slot_id");
  RefuseUnless(slot >= 1 && slot <= kPots);
  return slot;
}

// Time passes first, so callers see Done and not a stale Busy. Missing pots are added up to three,
// and slot 1 lies at index 0. The reference leads into the user's data, so setting it changes the
// stored pot.
Json& PotAsked(Call& call) {
  LetTimePass(call);
  Json& pots = call.User()["synthesis_data"];
  while (pots.Size() < kPots) pots.Add(EmptyPot(static_cast<int>(pots.Size()) + 1));
  return pots.Items()[SlotAsked(call) - 1];
}

/// "best": the rarity of its best material; "result": what came out last.
Json& NotesOfPot(const Call& call) { return call.Player().Kept("pot " + std::to_string(SlotAsked(call))); }

void PayForHurry(Call& call) {
  const Row& item = RowOf("ItemTable", call.body.Get<int>("time_short_item"));
  RefuseUnless(item.Id() == kFreeStoneItem || item.Id() == kPaidStoneItem ||
               ItemType{item.Int("type")} == ItemType::synthesis_time_shortering);
  call.ledger.Pay(item.Id(), 1);
}

void WritePot(Call& call) {
  call.answer.Set("synthesis_slot_data", PotAsked(call));
  call.ledger.Write(call.answer);
}

void EmptyOut(Call& call) {
  // Materials of the rarities 1, 1, 2, 1, 1 leave a best of 2, so a tool of rarity 3 comes out,
  // and one of rarity 2 as a bonus if the dice give 0.
  const int best = NotesOfPot(call).Get("best", 1);
  Json result = Json::Array();
  const auto give = [&](int rarity, bool is_bonus) {
    std::vector<const Row*> pool = RowsOf("ItemTable").Where("rarity", rarity);
    std::erase_if(pool, [](const Row* item) { return !IsTool(*item); });
    const int id = call.dice.Pick(pool)->Id();
    call.ledger.GiveItem(id, 1);
    result.Add(Json::Object({{"item_id", id}, {"item_count", 1}, {"bonus_flag", is_bonus}}));
  };
  give(best + 1, false);
  if (call.dice.Range(0, 4) == 0) give(best, true);

  // The result goes into the notes as the pot is emptied, because a repeated request finds it
  // Empty and is answered from there.
  PotAsked(call) = EmptyPot(SlotAsked(call));
  NotesOfPot(call).Set("result", result);
  call.answer.Set("synthesis_result", result);
  WritePot(call);
}

/// For a request that comes again because its answer was lost.
void TellResultAgain(Call& call) {
  const Json result = NotesOfPot(call)["result"];
  call.answer.Set("synthesis_result", result);
  WritePot(call);
  call.answer.Set("items", call.User()["items"]);
}

void StartPot(Call& call) {
  RefuseUnless(PotAsked(call).Get<PotStatus>("status") == PotStatus::Empty);
  const auto materials = call.body.Get<std::vector<int>>("synthesis_items");
  RefuseUnless(materials.size() == kMaterials);
  int best = 1;
  for (const int id : materials) {
    const Row& item = RowOf("ItemTable", id);
    RefuseUnless(IsTool(item) && item.Int("rarity") <= kBestMaterialRarity);
    best = std::max(best, item.Int("rarity"));
    call.ledger.Pay(id, 1);
  }
  call.ledger.Pay(kCoinItem, Global("Item_Synthesis_En_Count"));
  // EmptyOut reads this, at once after a hurried start or else in a later request, so it is noted
  // before the two ways part.
  NotesOfPot(call).Set("best", best);
  if (call.body.Find("time_short_item")) {
    PayForHurry(call);
    return EmptyOut(call);
  }
  Json& pot = PotAsked(call);
  pot.Set("status", PotStatus::Busy);
  pot.Set("start_time", call.now.ToString());
  pot.Set("finish_time", call.now.AddMinutes(Global("Item_Synthesis_Time")).ToString());
  WritePot(call);
}

void EndPot(Call& call) {
  const PotStatus status = PotAsked(call).Get<PotStatus>("status");
  RefuseUnless(status != PotStatus::Busy);
  status == PotStatus::Done ? EmptyOut(call) : TellResultAgain(call);
}

/// One that has just got done by itself costs nothing.
void HurryPot(Call& call) {
  const PotStatus status = PotAsked(call).Get<PotStatus>("status");
  if (status == PotStatus::Empty) return TellResultAgain(call);
  if (status == PotStatus::Busy) PayForHurry(call);
  EmptyOut(call);
}

/// A pot wants five kinds, which a newcomer would take weeks to find.
void SendFirstPotful(Call& call) {
  // The guide is asked first, so FirstTime is not called until the guide has reached its end.
  if (GuideOf(call) != kGuideOver || !call.Player().FirstTime("first potful")) return;
  for (const int item : {101, 102, 107, 108, 109})
    call.ledger.SendPresent({RewardType::item, item, 1}, "工坊的見面禮", "湊齊五樣，就能開爐。");
}

// SendFirstPotful looks for the step that AdvanceGuide stores, so it hangs after that request.
const Rules registered{
    After("game/updateTutorialStatus", SendFirstPotful),
    {"game/updateTutorialStatus", AdvanceGuide},
    {"debug/finishPracticeGroundTutorial", [](Call& call) { call.User().Set(kGuideKey, kGuideOver); }},
    After("game/wizardsHouseInfo", [](Call& call) { call.answer.Set(kGuideKey, GuideOf(call)); }),
    {"game/itemTrade", Sell, Rule::kOwnAnswer},
    {"game/itemSynthesisStart", StartPot, Rule::kOwnAnswer},
    {"game/itemSynthesisEnd", EndPot, Rule::kOwnAnswer},
    {"game/itemSynthesisTimeShort", HurryPot, Rule::kOwnAnswer},
    Before("game/home", LetTimePass),
};

}  // namespace

}  // namespace velumen::sample
