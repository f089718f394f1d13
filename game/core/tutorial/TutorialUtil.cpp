/*
 * Keeps the tutorial progress in preferences: one number for the forced step, and two lists of
 * `KobetsuType` numbers, for what is done and what the server has been told. The lists grow
 * through `AddTo`, and `ClearTutorialData` empties them. Answers of the server and data under old
 * keys are translated into the same step and lists. What the server last said stays in `Status`,
 * in memory only, and is 0 until an answer comes. The questions about individual tutorials mostly
 * join the done list with `TutorialEnd`.
 */
#include "game/core/tutorial/TutorialUtil.h"

#include <algorithm>
#include <iterator>

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "engine/values/Json.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/Ids.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/cards/MyMini.h"

namespace velumen::TutorialUtil {
namespace {

using enum KobetsuType;
using Kinds = std::vector<KobetsuType>;

constexpr int kFirstThird = 30, kSecondThird = 60, kAllDone = 100;  // of the server's statuses
constexpr int kMinisForAMission = 10;

bool Holds(const Kinds& kinds, KobetsuType kind) { return std::ranges::find(kinds, kind) != kinds.end(); }

/// Of a text like "11#12#33". A piece that is no number counts as 0.
std::vector<int> StoredNumbers(std::string_view key) {
  // The early return makes an empty text mean no numbers, so that it can't yield a 0 for an empty
  // piece.
  const std::string text = Util::LoadString(key);
  std::vector<int> numbers;
  if (text.empty()) return numbers;
  for (const std::string_view piece : Split(text, '#')) numbers.push_back(TryParseInt(piece).value_or(0));
  return numbers;
}

// Keeps the stored order and drops repeats: "11#12#11" gives 11 and 12. `HasUnsentKobetsuFlag`
// compares sizes and relies on this.
Kinds Stored(std::string_view key) {
  Kinds kinds;
  for (const int number : StoredNumbers(key)) {
    if (!Holds(kinds, KobetsuType(number))) kinds.push_back(KobetsuType(number));
  }
  return kinds;
}

Kinds Done() { return Stored(PPKeys::KOBETSU_TUTORIAL); }
Kinds Sent() { return Stored(PPKeys::KOBETSU_TUTORIAL_SENT); }

// Forms the union and never removes: "11#31" with 31 and 73 becomes "11#31#73". `more` may hold
// repeats.
void AddTo(std::string_view key, const Kinds& more) {
  Kinds kinds = Stored(key);
  const std::size_t before = kinds.size();
  for (const KobetsuType kind : more) {
    if (!Holds(kinds, kind)) kinds.push_back(kind);
  }
  // Kinds are only appended, so an equal size means that nothing is new and the write can be
  // spared.
  if (kinds.size() == before) return;
  std::vector<int> numbers;
  for (const KobetsuType kind : kinds) numbers.push_back(ToInt(kind));
  Util::SaveString(key, Join(numbers, "#"));
  Util::Save();
}

void StoreStep(int step) {
  Util::SaveInt(PPKeys::TUTORIAL, step);
  Util::Save();
}

// The mark is that the key exists; callers ask `HasKey` and not for the value.
void NoteOnce(std::string_view key) {
  if (Util::HasKey(key)) return;
  Util::SaveInt(key, 1);
  Util::Save();
}

// Not the opposite of `NeedKobetsuTutorial`: while the forced tutorial runs, both are false.
bool IsDone(KobetsuType type) { return TutorialEnd() && !NeedKobetsuTutorial(type); }

// Each level includes the lower ones: 45 gives only `PreCardSeichou`, 60 adds `CardSeichou`, and
// 100 adds the spot and the run.
Kinds DoneByIkuseiStatus(int server_status) {
  if (server_status >= kAllDone) return {PreCardSeichou, CardSeichou, IkuseiSpot, Ikusei};
  if (server_status >= kSecondThird) return {PreCardSeichou, CardSeichou};
  if (server_status >= kFirstThird) return {PreCardSeichou};
  return {};
}

/// Older versions stored a 0 or 1 for each of these.
Kinds DoneByOldFlags() {
  // The place in the old text decides the tutorial, so this order must stay. "1#0#1" gives
  // `PreMission` and `PartySelectorCard`.
  constexpr KobetsuType kInOldOrder[] = {PreMission,  Mission,    PartySelectorCard, PartySelectorMini,
                                         CardSeichou, CardWakare, MiniParty,         MiniKyouka,
                                         MiniWakare,  Story,      Present,           Friend};
  const std::vector<int> flags = StoredNumbers(PPKeys::KOBETSU_TUTORIAL_OLD);
  Kinds kinds = status().ServerIkuseiTutorialStatus >= kAllDone ? DoneByIkuseiStatus(kAllDone) : Kinds();
  // Stops at the shorter of the two, so a text with fewer or more flags than the table is no
  // problem.
  for (std::size_t i = 0; i < std::min(flags.size(), std::size(kInOldOrder)); ++i) {
    if (flags[i] == 1) kinds.push_back(kInOldOrder[i]);
  }
  return kinds;
}

/// Older versions stored the numbers of the cookware that had been explained.
Kinds DoneByOldCookware() {
  Kinds kinds;
  for (const int tool : StoredNumbers(PPKeys::COOKING_COOKWARE_TUTORIAL)) {
    const KobetsuType kind = ConvertCooktoolServerFlag(static_cast<Cooktool>(tool));
    // 0 stands for cookware without a tutorial and must not get into the list: "3#7" gives only
    // `CookingOven`.
    if (kind != KobetsuType{}) kinds.push_back(kind);
  }
  return kinds;
}

}  // namespace

int TutorialValue() { return Util::LoadInt(PPKeys::TUTORIAL); }

// Sets any step, also an earlier one; only `CheckLocalForceStatus` refuses to go back.
void SetForceTutorialValue(int value) {
  log::Message(Format("ForceTutorialValue Change {0} => {1}", TutorialValue(), value));
  StoreStep(value);
}

bool TutorialEnd() { return TutorialValue() >= tutorial_end_value; }

// True for the steps 0 to 5, those before `flag_movie`.
bool SkipMovie() { return TutorialValue() < flag_movie; }

bool NeedKobetsuTutorial(KobetsuType type) { return TutorialEnd() && !Holds(Done(), type); }

// Also records during the forced tutorial; the entry counts once that is over.
void EndKobetsuTutorial(KobetsuType type) { AddTo(PPKeys::KOBETSU_TUTORIAL, {type}); }

Status& status() { return Service<Status>(); }

// Ten minis open missions even if `PreMission` was never finished.
bool CanMission() {
  return IsDone(PreMission) || (TutorialEnd() && DataManager::my_mini().GetCardCount() >= kMinisForAMission);
}

KobetsuType ConvertCooktoolServerFlag(Cooktool tool) {
  // The cookware's number is the index: 0 is `CookingAll`, 3 is `CookingOven`.
  constexpr KobetsuType kByCookware[] = {CookingAll, CookingFryingPan, CookingPan, CookingOven};
  const int number = static_cast<int>(tool);
  return number >= 0 && number < std::ssize(kByCookware) ? kByCookware[number] : KobetsuType{};
}

bool CanWizardsHouse() { return CanCook() && DataManager::wizards_house_open_flag(); }

bool CanCook() { return IsDone(Mission) && IsDone(Ikusei); }

// Also true after the forced tutorial while no status has come from the server, as 0 is below 30.
bool IsEndCardGrowTutorial() { return TutorialEnd() && status().ServerIkuseiTutorialStatus <= kFirstThird; }

bool IsEndMissionBattle() { return status().ServerMissionTutorialStatus > kSecondThird; }

void CheckOldForceKey() {
  if (!Util::HasKey(PPKeys::TUTORIAL_OLD)) return;
  // The index is the old step. The old order had the draw before the third story, so 3 becomes
  // `flag_gacha` and 4 `flag_story3`; the numbers can't be copied over.
  constexpr Step kByOldStep[] = {flag_story1,      flag_download, flag_story2, flag_gacha,
                                 flag_story3,      flag_movie,    flag_home1,  flag_ikusei_spot,
                                 flag_ikusei_spot, flag_ikusei,   flag_home1};
  const int old = Util::LoadInt(PPKeys::TUTORIAL_OLD);
  Util::Delete(PPKeys::TUTORIAL_OLD);
  // A number outside the table counts as a finished tutorial. The save in `StoreStep` also covers
  // the deletion above.
  StoreStep(old >= 0 && old < std::ssize(kByOldStep) ? kByOldStep[old] : tutorial_end_value);
}

void CheckOldKobetsuKey() {
  status().DoingCardSeichouKobetsuTutorial = status().ClickKobetsuTutorialIkuseiButton = false;
  const auto migrate = [](std::string_view old_key, Kinds (*done)()) {
    if (!Util::HasKey(old_key)) return;
    // Must run before the deletion, because `done` reads the old key. `AddTo` may save nothing,
    // hence the `Save` after it.
    AddTo(PPKeys::KOBETSU_TUTORIAL, done());
    Util::Delete(old_key);
    Util::Save();
  };
  migrate(PPKeys::KOBETSU_TUTORIAL_OLD, DoneByOldFlags);
  migrate(PPKeys::COOKING_COOKWARE_TUTORIAL, DoneByOldCookware);
  // These come after the migration, since they judge by the done list that it fills.
  ProcessMissionOsaraiWindow();
  ProcessIkuseiOsaraiWindow();
}

// Leaves the saving to the caller.
void ClearTutorialData() {
  Util::Delete(PPKeys::TUTORIAL);
  Util::Delete(PPKeys::KOBETSU_TUTORIAL);
  Util::Delete(PPKeys::KOBETSU_TUTORIAL_SENT);
  status() = {};
}

// If the mission is still to come, a review is noted as owed. If it was done before any such note,
// the review is marked as done and won't be asked for. During the forced tutorial neither branch
// applies.
void ProcessMissionOsaraiWindow() {
  if (NeedKobetsuTutorial(Mission)) {
    NoteOnce(PPKeys::NEW_USER_AND_MISSION_OSARAI_UNFINISHED);
  } else if (IsDone(Mission) && !Util::HasKey(PPKeys::NEW_USER_AND_MISSION_OSARAI_UNFINISHED)) {
    EndKobetsuTutorial(MissionOsaraiWindow);
  }
}

void ProcessIkuseiOsaraiWindow() {
  // Unlike the mission's note, this one is also made while the forced tutorial runs.
  if (!IsDone(Ikusei)) NoteOnce(PPKeys::NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED);
}

void CheckLocalForceStatus(const Json& data) {
  if (!data.Find("force_tutorial_status")) return;
  const int server = status().ServerForceTutorialStatus = data.Get<int>("force_tutorial_status");
  // Only these exact values count: 30 asks for at least step 5, 60 for 9 and 100 for 11. Any
  // other, such as 50, gives step 0 and so corrects nothing.
  const int least = server == kAllDone       ? tutorial_end_value
                    : server == kSecondThird ? flag_ikusei
                    : server == kFirstThird  ? flag_gacha_result
                                             : flag_story1;
  if (TutorialValue() >= least) return;
  log::Error(Format("ForceTutorial Error server:{0}, local:{1}=> fix:{2}", server, TutorialValue(), least));
  StoreStep(least);
}

void SetServerKobetsuTutorialStatus(const Json& data) {
  if (const Json* ikusei = data.Find("ikusei_tutorial_status")) {
    status().ServerIkuseiTutorialStatus = ikusei->As<int>();
    // Before the review note, which must already see `Ikusei` as done when the status is 100.
    AddTo(PPKeys::KOBETSU_TUTORIAL, DoneByIkuseiStatus(ikusei->As<int>()));
    ProcessIkuseiOsaraiWindow();
  }
  if (const Json* mission = data.Find("mission_tutorial_status")) {
    // Only remembered: unlike `SaveTransferExecApiData`, this marks no mission tutorial as done.
    status().ServerMissionTutorialStatus = mission->As<int>();
  }
}

void SaveTransferExecApiData(const Json& data) {
  Kinds kinds;
  if (const Json* ikusei = data.Find("ikusei_tutorial_status")) {
    kinds = DoneByIkuseiStatus(status().ServerIkuseiTutorialStatus = ikusei->As<int>());
  }
  if (const Json* mission = data.Find("mission_tutorial_status")) {
    const int server = status().ServerMissionTutorialStatus = mission->As<int>();
    // 60 itself isn't enough: 61 to 99 give `PreMission`, and 100 gives `Mission` too.
    if (server > kSecondThird) {
      kinds.push_back(PreMission);
      NoteOnce(PPKeys::MISSION_TEST_FLAG);
    }
    if (server >= kAllDone) kinds.push_back(Mission);
  }
  std::ranges::copy(data.Get("individual_tutorials", Kinds()), std::back_inserter(kinds));
  AddTo(PPKeys::KOBETSU_TUTORIAL, kinds);
  // The server named these itself, so they needn't be told to it again.
  AddTo(PPKeys::KOBETSU_TUTORIAL_SENT, kinds);
}

bool HasUnsentKobetsuFlag() {
  constexpr std::size_t kFewestWorthTelling = 3;
  const std::size_t done = Done().size();
  // Comparing sizes is enough as long as the sent list holds nothing that isn't done. Two finished
  // ones wait for a third: 2 done and 0 sent is false, 3 and 0 is true.
  return Sent().size() < done && done >= kFewestWorthTelling;
}

// Leaves out five kinds but not what was already sent, so it can repeat kinds;
// `GetUnsentKobetsuFlagNo` does the reverse.
std::vector<KobetsuType> GetSendIndividualTutorialFlag() {
  const Kinds known_to_the_server = {PreMission, Mission, PreCardSeichou, IkuseiSpot, Ikusei};
  Kinds kinds = Done();
  std::erase_if(kinds, [&](KobetsuType kind) { return Holds(known_to_the_server, kind); });
  return kinds;
}

std::vector<KobetsuType> GetUnsentKobetsuFlagNo() {
  Kinds kinds = Done();
  std::erase_if(kinds, [sent = Sent()](KobetsuType kind) { return Holds(sent, kind); });
  return kinds;
}

void UpdateUnsentKobetsuFlag(const std::vector<KobetsuType>& sent) {
  AddTo(PPKeys::KOBETSU_TUTORIAL_SENT, sent);
}

}  // namespace velumen::TutorialUtil
