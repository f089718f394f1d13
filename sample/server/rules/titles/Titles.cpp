// Titles for deeds. The next home answer tells of a new one, so that it never breaks into a scene, and the
// gift of each new title goes to the present box.

#include <algorithm>
#include <set>

#include "game/data/TrainingKinds.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

/// The rows of "ShouguoTable".
enum class Title {
  // These numbers are row ids and are also saved with the player, in the lists of titles and as
  // keys of the counters, so their order is fixed: a name put in the middle would shift each one
  // behind it. EarlyRiser is 5, PartOneAndAHalf 15.
  Guest = 1,
  Traveller,
  Copyist,
  BroomPupil,
  EarlyRiser,
  TeaGuest,
  Watchman,
  StarCopyist,
  ForestRegular,
  Ferryman,
  CatFriend,
  Dancer,
  Postman,
  LuckyHand,
  PartOneAndAHalf,
  TenthClass,
  PartOne,
  PartTwo,
  FiveCountries,
  LastLamp,
};

// A title that is already held is passed over. Others wait in "earned" until AwardTitles hands
// them out, and AddOnce keeps a repeated deed from listing one twice.
void Earn(Call& call, Title title) {
  if (std::ranges::count(call.ledger.Collection(RewardType::title).Items(), Json(title)) > 0) return;
  Json& kept = call.Player().Kept("titles");
  if (!kept.Has("earned")) kept.Set("earned", Json::Array());
  AddOnce(kept["earned"], title);
}

// The count lies under the title's number as text, beside "earned" and "with_gift" in the same
// record. It goes on growing after the goal is reached, which changes nothing because Earn passes
// over a title already held.
void StepTowards(Call& call, Title title, int needed) {
  Json& kept = call.Player().Kept("titles");
  const std::string key = std::to_string(static_cast<int>(title));
  if (kept.Set(key, kept.Get(key, 0) + 1).As<int>() >= needed) Earn(call, title);
}

// ---- Deeds ----

void HearOfRunAt(Call& call, int spot_id) {
  constexpr struct {
    SpecialCommandId place;
    Title title;
    int runs;
  } kByPlace[] = {{SpecialCommandId::Teaparty, Title::TeaGuest, 1},
                  {SpecialCommandId::Prophecy, Title::StarCopyist, 10},
                  {SpecialCommandId::Ship, Title::Ferryman, 10},
                  {SpecialCommandId::Osasoi, Title::CatFriend, 10},
                  {SpecialCommandId::Dance, Title::Dancer, 10}};
  Earn(call, Title::Traveller);
  const Row* spot = RowsOf("ResinTable").Find(spot_id);
  for (const auto& [place, title, runs] : kByPlace) {
    if (spot && SpecialCommandId{spot->Int("special_command_id")} == place) StepTowards(call, title, runs);
  }
}

void HearOfLogin(Call& call) {
  const DateTime now = call.now;
  StepTowards(call, Title::Postman, 30);
  if (now.Hour() >= 4 && now.Hour() < 12) StepTowards(call, Title::EarlyRiser, 3);
  const bool is_longest_night = now.Month() == 12 && now.Day() == 22 && now.Hour() < 7;
  if (is_longest_night) Earn(call, Title::LastLamp);
}

// A part is read when each of its episodes is unlocked and none of them is still unread. part_id
// is compared as text, since "1.5" is not a whole number.
bool HasReadPart(const Call& call, std::string_view part) {
  const Json& stories = call.User()["scenario_status"]["main"];
  const auto lists = [&](const char* list, int id) {
    return std::ranges::count(stories[list].Items(), Json(id)) > 0;
  };
  return std::ranges::all_of(RowsOf("MainScenarioTable"), [&](const Row& episode) {
    return RowOf("MainScenarioChapterTable", episode.Int("chapterId")).Text("part_id") != part ||
           (lists("unlocked_ids", episode.Id()) && !lists("unread_ids", episode.Id()));
  });
}

void HearOfStory(Call& call) {
  Earn(call, Title::Copyist);
  if (HasReadPart(call, "1")) Earn(call, Title::PartOne);
  if (HasReadPart(call, "1.5")) Earn(call, Title::PartOneAndAHalf);
  if (HasReadPart(call, "2")) Earn(call, Title::PartTwo);
}

void HearOfSparring(Call& call) {
  constexpr int kForest = 2;
  const Json& kept = call.Player().Kept("mission");
  if (kept.Has("field") && kept["field"].Get<int>("place") == kForest)
    StepTowards(call, Title::ForestRegular, 10);
}

// What deed.about means depends on the kind: a spot's id for a run, the type of story for a story.
// So the kind has to be checked before it is used.
void HearForTitles(Call& call, const Deed& deed) {
  constexpr int kMainStory = 1;
  if (deed.kind == IraiType::ikusei) HearOfRunAt(call, deed.about);
  if (deed.kind == IraiType::login) HearOfLogin(call);
  if (deed.kind == IraiType::story && deed.about == kMainStory) HearOfStory(call);
  if (deed.kind == IraiType::mission_play) StepTowards(call, Title::Watchman, 10);
  if (deed.kind == IraiType::training_play) HearOfSparring(call);
}

void LookAtRunsEnd(Call& call) {
  constexpr int kFlying = 3;
  const Json* mini = call.answer.Find("mission_character");
  if (mini && (*mini)["basic_params"][kFlying].As<int>() >= 300) Earn(call, Title::BroomPupil);
}

/// Not while the player is being shown round.
void LookAtHouseDoor(Call& call) {
  constexpr int kTourIsOver = 30;
  if (call.User().Get("wizards_house_tutorial_status", 0) >= kTourIsOver) Earn(call, Title::Guest);
}

void LookAtBoxPrizes(Call& call) {
  for (const Json& prize : call.answer["current_rewards"].Items()) {
    if (prize.Get<bool>("special_flag")) Earn(call, Title::LuckyHand);
  }
}

// ---- States ----

int CountriesWithAnSsr(const Call& call) {
  constexpr int kSsr = 4, kCountries = 5;
  // A set counts a country once, however many such cards it has: SSR cards from countries 2, 2 and
  // 5 give 2. Countries outside 1 to 5 are left out, so the result cannot exceed 5.
  std::set<int> countries;
  for (const Json& page : call.User()["character_card_album"].Items()) {
    const Row* card = RowsOf("CharacterCardTable").Find(page.Get<int>("card_id"));
    if (!card || card->Int("rarity") != kSsr) continue;
    const int country = card->Int("kuni");
    if (country >= 1 && country <= kCountries) countries.insert(country);
  }
  return static_cast<int>(countries.size());
}

/// Whether the title was earned, bought or won.
void SendGifts(Call& call) {
  // Goes through all the titles held and not only the new ones, so AwardTitles must have put
  // "with_gift" in place before.
  Json& with_gift = call.Player().Kept("titles")["with_gift"];
  for (const int id : call.ledger.Collection(RewardType::title).As<std::vector<int>>()) {
    if (AddOnce(with_gift, id))
      call.ledger.SendGroup(RowOf("ShouguoTable", id).Int("reward_group_id"), "稱號的賀禮");
  }
}

void AwardTitles(Call& call) {
  Json& kept = call.Player().Kept("titles");
  // Those that an account has from before this was kept count as thanked for.
  if (!kept.Has("with_gift")) kept.Set("with_gift", call.ledger.Collection(RewardType::title));
  // Until the tutorial is over nothing is handed out, but what was earned stays in "earned" for a
  // later home request. The request that finishes the tutorial already counts as past it.
  const bool is_past_tutorial =
      call.body.Get("finish_forced_tutorial_flag", false) ||
      call.User().Get("force_tutorial_status", TutorialStatus::Begun) == TutorialStatus::End;
  if (!is_past_tutorial) return;
  if (call.User()["sage_league_status"].Get("current_sage_class", 0) >= 10) Earn(call, Title::TenthClass);
  if (CountriesWithAnSsr(call) == 5) Earn(call, Title::FiveCountries);

  // Taken out as a copy and cleared, so that each is handled once. One that reached the collection
  // in the meantime, say from a present, is skipped without being told.
  const auto earned = kept.Get("earned", std::vector<int>());
  kept.Remove("earned");
  for (const int id : earned) {
    if (!AddOnce(call.ledger.Collection(RewardType::title), id)) continue;
    Json& home = call.Player().Home();
    (home.Has("!title") ? home["!title"] : home.Set("!title", Json::Array())).Add(id);
  }
  // Last, so that titles added just now get their gift in this same call.
  SendGifts(call);
}

const Rules registered{
    OnDeed(HearForTitles),
    After("game/wizardsHouseInfo", LookAtHouseDoor),
    After("game/trainingPartEnd", LookAtRunsEnd),
    After("game/eventBoxGachaRoll", LookAtBoxPrizes),
    Before("game/home", AwardTitles),
};

}  // namespace
}  // namespace velumen::sample
