// Visits to a Disaster. The party's power comes off its life, so many times over as the MP say.

#include <algorithm>

#include "sample/server/rules/cooking/Pantry.h"
#include "sample/server/rules/event/Events.h"
#include "sample/server/rules/mission/Missions.h"

namespace velumen::sample {
namespace {

// By MP less one, so 2 MP count three times and 5 MP ten times. Its length is also the most MP
// that a visit accepts.
constexpr int kTimesByMp[] = {1, 3, 5, 7, 10};
constexpr int kFindsOfPass = 2;

/// A stronger one. Its id is its model's number.
Json NextDisaster(Call& call, const Json& fallen) {
  constexpr int kHighestRank = 4, kLevelsPerRank = 8, kMinutesOfStay = 90;
  std::vector<const Row*> kinds;
  // The model that has just fallen is left out, so the next one always looks different and has
  // another id.
  for (const Row& kind : RowsOf("RovoraDisasterTable")) {
    if (kind.Int("model_no") != fallen.Get<int>("model_no")) kinds.push_back(&kind);
  }
  const Row& kind = *call.dice.Pick(kinds);
  const int level = fallen.Get<int>("lv") + call.dice.Range(1, 5);
  // Eight levels make a rank, up to 4: level 15 is rank 2, level 16 rank 3, and from 24 on it
  // stays at 4.
  const int rank = std::min(level / kLevelsPerRank + 1, kHighestRank), hp = DisasterHp(call, rank);
  return Json::Object({{"id", kind.Int("model_no")},
                       {"name", kind.Text("name")},
                       {"model_no", kind.Int("model_no")},
                       {"rank", rank},
                       {"lv", level},
                       {"actual_hp", hp},
                       {"max_hp", hp},
                       {"limit_time", call.now.AddMinutes(kMinutesOfStay).ToString()},
                       {"position", call.dice.Range(0, Fight::kPositions)},
                       {"can_skip", true},
                       {"evaluation", RollField(call.dice)}});
}

/// Its life at first and after each visit.
Json NoteVisit(Call& call, const Json& disaster, int hp_left) {
  // The history goes on only if the time limit is the same and its last entry is the life that the
  // Disaster has now. Otherwise it begins anew with that life. So `disaster` must be as it was
  // before this visit's damage.
  Json& kept = call.Player().Kept("visits");
  if (!kept.Has("history") || kept["until"] != disaster["limit_time"] ||
      kept["history"].Items().back() != disaster["actual_hp"])
    kept =
        Json::Object({{"until", disaster["limit_time"]}, {"history", Json::Array({disaster["actual_hp"]})}});
  kept["history"].Add(hp_left);
  return kept["history"];
}

void PayForFall(Call& call, const Json& disaster, const Fight& fight) {
  const int rank = disaster.Get<int>("rank");
  // The division is between whole numbers: a life of 42000 gives 1400, and 50 per cent more from
  // skills makes it 2100.
  call.answer.Set("final_score", static_cast<int>(static_cast<float>(disaster.Get<int>("max_hp") / 30) *
                                                  (1 + fight.score_percent / 100)));
  PayForFight(call, fight, static_cast<float>(rank + 1), 0);
  const Reward ingredient{RewardType::item, call.dice.Pick(kIngredientsOfDisasters), rank};
  call.ledger.Give(ingredient);
  // Follows PayForFight, which writes its own finds into the answer; this one is added to them.
  call.answer["drop_items"].Add(ingredient.ToJson());
  // Counts as a win, so it lengthens the same streak as a won battle against a rival.
  AddLeaguePoints(call, 40 * rank, true);
  call.ledger.Count({IraiType::yakusai, rank});

  constexpr int kEarnedByDisasters = 3;
  const Json event = EventOnStage(call);
  // At rank 2 and level 10 these are 500 points. An event of another kind gives 0.
  const int points =
      event.Get("content_id", 0) == kEarnedByDisasters ? 200 * rank + 10 * disaster.Get<int>("lv") : 0;
  int percent = 0;
  // Only the party's highest bonus counts; they are not added up.
  for (const Json& mini : PartyOfBody(call)) percent = std::max(percent, EventBonusPercent(call, mini));
  const EventGain gain = GiveEventPoints(call, points + points * percent / 100);
  call.answer.Set("get_event_pt", gain.points);
  // What the gain has beyond the plain points, and 0 if it was less than those.
  call.answer.Set("special_bonus_event_pt", std::max(0, gain.points - points));
  call.answer.Set("is_last_reward_just_taken", gain.is_last_reward_just_taken);
  if (IsRerun(event)) call.ledger.Count({IraiType::reprint_event_yakusai});
}

// Checks and pays first, then fights without a rival, takes the damage off the life, and either
// keeps the hurt Disaster or pays for its fall.
void Visit(Call& call) {
  const Json disaster = call.Player().Home()["disaster"];
  const int mp = call.body.Get<int>("subtract_mp");
  // Comes before the payment, so a wrong id, a Disaster whose time is over or a wrong number of MP
  // costs nothing.
  RefuseUnless(disaster["id"] == call.body["disaster_id"] &&
               call.now < disaster.Get<DateTime>("limit_time") && mp >= 1 && mp <= std::ssize(kTimesByMp));
  call.ledger.PayMp(mp);

  const MissionCamp party = PartyOfBody(call);
  Fight fight(party, {}, disaster["evaluation"]);
  // Field, event bonus, then items and skills, the order that Fight asks for. The total is taken
  // only after all of them.
  fight.WeighField();
  for (int slot = 0; slot < Fight::kSlots; ++slot)
    fight.AddEventBonus(slot, static_cast<float>(EventStrengthPercent(call, party[slot])));
  UseItemsAndSkills(call, fight);
  // The MP multiply the finished total: a power of 3000 with 2 MP takes off 9000.
  const int damage = fight.TotalPower(Fight::kOwn) * kTimesByMp[mp - 1];
  const int hp_left = std::max(0, disaster.Get<int>("actual_hp") - damage);
  call.answer.Set("self_params_total", fight.TotalPower(Fight::kOwn));
  call.answer.Set("self_params_total_multiplied_by_mp", damage);
  call.answer.Set("final_judge_result", hp_left == 0 ? 1 : 0);
  call.answer.Set("disaster_hp_history", NoteVisit(call, disaster, hp_left));
  call.answer.Set("effect_log", fight.log);
  call.ledger.Count({IraiType::mission_play});

  if (hp_left > 0) {
    // The stored Disaster is changed, so the next visit starts from the life that is left.
    Json& hurt = call.Player().Home()["disaster"];
    hurt.Set("actual_hp", hp_left);
    hurt.Set("can_skip", true);  // its battle has been seen
    call.answer.Set("current_disaster", hurt);
  } else {
    // Removed before a next one may take its place under the same key.
    call.Player().Home().Remove("disaster");
    // Has to come before PayForFall, which hands the fight with its extra finds on to PayForFight.
    if (HoldsDisasterPass(call)) fight.extra_finds += kFindsOfPass;
    PayForFall(call, disaster, fight);
    // The dice are rolled first, with or without the pass, so holding it does not shift the rolls
    // that follow.
    if (call.dice.Range(0, 2) == 0 || HoldsPointPass(call)) {
      const Json next = NextDisaster(call, disaster);
      call.Player().Home().Set("disaster", call.answer.Set("next_disaster", next));
    }
  }
  // After all payments, so that the answer shows the user with them.
  call.ledger.WriteUser(call.answer);
}

const Rules registered{{"game/eventDisasterStart", Visit, Rule::kOwnAnswer}};

}  // namespace

int DisasterHp(const Call& call, int rank) {
  constexpr int kWeakestParty = 3000;
  // Works from the party's plain parameters and rounds down to hundreds. At rank 2 a strength of
  // 3456 gives 10368, so 10300; a party below 3000 counts as 3000.
  return std::max(BestStrength(call), kWeakestParty) * (rank + 1) / 100 * 100;
}

}  // namespace velumen::sample
