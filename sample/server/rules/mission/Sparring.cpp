// Battles against rivals. Who wins two of the three positions wins.

#include <algorithm>

#include "sample/server/rules/daily/Players.h"
#include "sample/server/rules/mission/Missions.h"

namespace velumen::sample {
namespace {

/// It is free, and its rival is easy.
bool IsFirstFight(const Call& call) { return call.User()["params"].Get("mission_training_count", 0) == 0; }

// Gives the kept rivals, and makes six new ones only if there are none or the body forces it.
void ListRivals(Call& call) {
  constexpr int kPercentsOfStrength[] = {72, 84, 94, 102, 112, 126};
  // Called for its refusal alone: a stage that was not offered ends the request here.
  StageCost(call, call.body.Get<int>("stage_id"));
  const int strength = StrengthOf(PartyOfBody(call));
  if (!call.Player().Kept("mission").Has("rivals") || call.body.Get("force_update_flag", false)) {
    std::vector<const Row*> players;
    for (const Row& player : OtherPlayers()) players.push_back(&player);
    call.dice.Shuffle(players);
    Json rivals = Json::Array();
    // Numbers start at 1 and also index the shuffled players, so at least seven are needed, and
    // at() throws if there are fewer. For a party of 10000 the rivals have 7200 up to 12600;
    // before the first battle, rival 1 has 5000.
    for (int no = 1; const int percent : kPercentsOfStrength) {
      rivals.Add(MakeRival(call, no, *players.at(no),
                           strength * (IsFirstFight(call) && no == 1 ? 50 : percent) / 100));
      ++no;
    }
    call.Player().Kept("mission").Set("rivals", rivals);
  }
  call.answer.Set("rival_list", call.Player().Kept("mission")["rivals"]);
}

/// Writes the powers, verdicts and scores.
bool Judge(const Fight& fight, Json& answer) {
  std::vector<int> own, rival, verdicts, scores;
  int score = 0;
  for (int position = 1; position <= Fight::kPositions; ++position) {
    own.push_back(fight.Power(Fight::kOwn, position));
    rival.push_back(fight.Power(Fight::kRival, position));
    // A draw goes to the own side.
    verdicts.push_back(own.back() >= rival.back() ? 1 : 0);
    // A strong rival who is beaten counts most.
    scores.push_back((own.back() + verdicts.back() * 2 * rival.back()) / 40);
    score += scores.back();
  }
  const bool has_won = std::ranges::count(verdicts, 1) >= 2;
  answer.Set("self_params_total", own);
  answer.Set("rival_params_total", rival);
  answer.Set("position_judge_result", verdicts);
  answer.Set("position_scores", scores);
  answer.Set("final_judge_result", has_won ? 1 : 0);
  // The skills' per cent raise the sum only, not the scores by position: 800 with 50 per cent more
  // is 1200.
  answer.Set("final_score", static_cast<int>(static_cast<float>(score) * (1 + fight.score_percent / 100)));
  answer.Set("effect_log", fight.log);
  return has_won;
}

/// The rivals are gone after a battle. So a request that finds none is one that comes again, and gets the old
/// answer.
void Spar(Call& call) {
  constexpr float kChanceRate = 1.5f;
  const Json kept = call.Player().Kept("mission");
  if (!kept.Has("rivals")) {
    // Only the very body of the last battle gets the old answer. This returns before anything is
    // paid or counted again.
    RefuseUnless(kept.Has("last_body") && kept["last_body"] == call.body);
    call.answer = kept["last_answer"];
    return;
  }
  const int stage = call.body.Get<int>("stage_id"), no = call.body.Get<int>("rival_no"),
            cost = StageCost(call, stage);
  // The field comes from picking a stage, and the rival's number counts from 1.
  RefuseUnless(kept.Has("field") && no >= 1 && no <= std::ssize(kept["rivals"].Items()));
  // Must come before "mission_training_count" is raised below, which ends the free battle.
  if (!IsFirstFight(call)) call.ledger.PayMp(cost);

  Fight fight(PartyOfBody(call), kept["rivals"][no - 1]["mission_characters"].Items(), kept["field"]);
  // Judge reads powers and log, so field, items and skills have to be done by then.
  fight.WeighField();
  UseItemsAndSkills(call, fight);
  const bool has_won = Judge(fight, call.answer);

  // The stage kept when the field was picked decides; the present hour's counts only if none was
  // kept.
  const float rate = stage == kept.Get("chance_stage", ChanceStage(call)) ? kChanceRate : 1;
  if (rate != 1) call.answer.Set("bonus_exp_rate", rate);
  // A defeat is worth half. A cost of 2 on the stage that gives more is worth 3 for a win and 1.5
  // for a defeat.
  PayForFight(call, fight, static_cast<float>(cost) * rate * (has_won ? 1 : 0.5f),
              RowOf("MissionStageTableP", stage).Int("kuni"));
  // At a cost of 1, beating rival 1 brings 30 points and rival 6 brings 80, and any defeat 15.
  AddLeaguePoints(call, cost * (has_won ? 20 + 10 * no : 15), has_won);
  Json& params = call.ledger.Params();
  params.Set("mission_training_count", params.Get("mission_training_count", 0) + 1);
  call.ledger.Count({IraiType::mission_play, stage});
  call.ledger.Count({IraiType::training_play, stage});
  if (has_won) call.ledger.Count({IraiType::training_win, stage});
  call.ledger.WriteUser(call.answer);

  // Comes last, because the kept answer must be complete, with the user written into it. Removing
  // the rivals is what marks the battle as fought; the field stays until another is picked.
  Json& after = call.Player().Kept("mission");
  after.Remove("rivals");
  after.Set("last_body", call.body);
  after.Set("last_answer", call.answer);
}

const Rules registered{
    {"game/missionRivalList", ListRivals},
    {"game/missionTrainingStart", Spar, Rule::kOwnAnswer},
};

}  // namespace
}  // namespace velumen::sample
