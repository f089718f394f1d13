/*
 * Drives a training run to its last part with a fixed policy in place of a player. Play hands over
 * the save callback, resumes the flow and repeats Step, which acts at a choice, records a part's
 * result, enters the next part or lets the flow go on. What a step displays goes through Show,
 * which drains the waiting notices and plays the episodes that fall due between them. Places add a
 * policy of their own through a registry that is looked up once, at the start of Play.
 */
#include "game/training/model/testing/HeadlessRun.h"

#include <algorithm>
#include <map>

#include "game/data/tables/Search.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/story/StoryCommands.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

namespace {

using enum ComebackTimingType;

/// The sample world numbers a part: this × its number + the place.
constexpr int kPartIdStep = 1100;
/// Careless enough to fail and get hurt now and then.
constexpr int kRestsAtMissChance = 40;
constexpr int kTurnsBetweenItems = 5;

/// The weakest parameter, unless partners make another lesson worth more.
ParamType BestLesson(const IkuseiDataManager& run) {
  constexpr int kWorthOfPartner = 40;
  return std::ranges::max(IkuseiUtil::ParamTypeList, {}, [&](ParamType type) {
    const auto joined =
        std::ranges::count_if(run.GetPartnerCharacterCommuJoinInfoDic(type).values_container(),
                              [](const auto& entry) { return entry.second.isJoin; });
    // One joined partner makes up for 40 points: 100 points with two partners count -20 and beat
    // 50 points with none, which count -50. On a tie the first in the list wins.
    return joined * kWorthOfPartner - run.GetCurrentParam(type);
  });
}

/// One item every few turns, and a stamina item only when it is taken.
std::optional<int> ItemToUse(const IkuseiDataManager& run) {
  if (run.Stamina() >= IkuseiDataManager::MaxStamina) return std::nullopt;
  for (const auto& [key, item] : run.State().itemInfoDic) {
    const bool usable =
        item.State() == ItemStateType::UnUsed && item.data.type == ItemType::ikusei && !item.effects.empty();
    // The key sets the earliest turn: key 1 may go from turn 5, key 3 from turn 15.
    if (usable && run.GetCurrentTurnSerialNumber() >= key * kTurnsBetweenItems) return key;
  }
  return std::nullopt;
}

// The remainder by 4 picks the kind, the quotient the parameter: 305 gives kind 1, Stamina, and
// with five parameters 76 % 5 + 1 = 2. The number must not be negative, or the index could leave
// `kKinds`.
IkuGetCommandType::Status RewardOf(int number) {
  const std::string code = std::to_string(number / 4 % IkuseiDefine::ParamTypeNum + 1);
  constexpr std::string_view kKinds[] = {IkuGetCommandType::Parameter, IkuGetCommandType::Stamina,
                                         IkuGetCommandType::Condition, IkuGetCommandType::Characteristic};
  return {std::string(kKinds[number % 4]), code, "8"};
}

/// Filled before `main`, and only read from then on.
std::map<SpecialCommandId, PlacePlayer>& Players() {
  // Built at the first call, so registering objects can use it whatever order their constructors
  // run in.
  static std::map<SpecialCommandId, PlacePlayer> players;
  return players;
}

}  // namespace

void detail::AddPlacePlayer(SpecialCommandId id, PlacePlayer player) {
  // The first player registered for a place stays; `emplace` drops a later one.
  Players().emplace(id, std::move(player));
}

IkuseiDataInitialValue SampleStart(SpecialCommandId place) {
  IkuseiDataInitialValue start{
      .resinId = FirstWhere(DataManager::resin_table().GetAllResinData(),
                            Is(&ResinTable::Info::special_command_id, place))
                     .id,
      .startPartId = IkuPartId{kPartIdStep + ToInt(place)},
      .cardId = CardId{14},
      .cardLevel = 52,
      .params = {42, 66, 42, 42, 42},
      .commuLevels = {1, 2, 1, 1, 1},
  };
  for (const int card : {94, 164, 184, 24, 54}) {
    ParamValue bonus{5, 5, 5, 5, 5};
    // The size is read before the push, so the first partner gets its 22 in parameter 1 and the
    // fifth in parameter 5.
    bonus.SetVal(ParamType{static_cast<int>(start.partners.size()) + 1}, 22);
    start.partners.push_back({CardId{card}, 50, bonus});
  }
  for (const ItemTable::Info& item : DataManager::item_table().GetItemsbyType(ItemType::ikusei))
    start.itemId.push_back(item.id);
  return start;
}

// The callback is copied here, not in the constructor, so `save` has to be set before this call.
// Without a registered player both its functions stay empty, which is why they are tested before
// use.
void HeadlessRun::Play() {
  run.save_sink = save;
  if (const auto found = Players().find(run.GetSpecialCommandId()); found != Players().end())
    player = found->second;
  flow.Resume();
  PlayEpisodes();
  Show({});
  while (Step()) {}
}

bool HeadlessRun::Step() {
  switch (flow.Next()) {
    case OnTheWayActionSelect:
      Show(Act());
      return true;
    case ShowPartResult:
    case CallPartResultAPIAndEndFinish:
      run.UpdateCurrentMedalIdList();
      results.push_back(run.GetPartResultInfo());
      // Both cases record a result, but only the second ends the run: false stops the loop in
      // `Play`.
      if (flow.Next() != ShowPartResult) return false;
      flow.NotePartEndTaken();
      return true;
    case ShowPartSelect:
      // The parts of a place lie one step apart: 1122 leads to 2222.
      flow.EnterNextPart(IkuPartId{ToInt(run.CurrentPartID()) + kPartIdStep});
      return true;
    default:
      if (player.before_step && flow.IsBeforeStep()) player.before_step(run, flow.Next());
      Show(flow.Step());
      return true;
  }
}

// Tries an item, then the place's own command, then a lesson or rest; a command that gives nothing
// falls through to the lesson.
Display HeadlessRun::Act() {
  if (const std::optional<int> key = ItemToUse(run); key && !run.IsShowingTerminalArea)
    return flow.UseItem(*key);
  if (player.command && flow.Allows(CommandType::Special)) {
    if (std::optional<Display> own = player.command(run)) {
      ++own_commands;
      return *own;
    }
  }
  const ParamType lesson = BestLesson(run);
  return run.GetDisplayCommuMissProb(lesson) >= kRestsAtMissChance ? flow.Rest() : flow.Lesson(lesson);
}

void HeadlessRun::Show(const Display& display) {
  cut_ins += std::ssize(display.cut_ins);
  if (const auto [type, count] = display.drop; type != DropItemType::None)
    shown.push_back(NoticeInfo::Of(NoticeType::ItemDrop, type, count));
  while (const std::optional<NoticeInfo> notice = flow.TakeNotice()) {
    shown.push_back(*notice);
    // Episodes play before the next notice is taken and before the save, so `shown` keeps the
    // order of play.
    PlayEpisodes();
    flow.Save();
  }
  PlayEpisodes();
}

void HeadlessRun::PlayEpisodes() {
  while (const std::optional<IkuEpiId> id = flow.DueEpisode()) {
    // A resumed run can already stand inside this episode; its recorded commands then stay, and
    // play goes on from the last.
    if (run.CurrentEpisodeId() != *id) {
      run.SetCurrentEpisodeId(*id);
      run.AddCurrentEpisodeCommandIdList(0);
    }
    // The next command is recorded before the save: after question 0 the run holds 1, so one
    // resumed there goes on with the reward and does not ask again.
    for (int command = run.GetCurrentEpisodeLastCommandId(); PlayEpisodeCommand(*id, command); flow.Save())
      run.AddCurrentEpisodeCommandIdList(++command);
    for (const NoticeInfo& notice : flow.EndEpisode()) shown.push_back(notice);
    run.ClearCurrentEpisodeState();
  }
}

/// Every episode is played as the same script: a question, then a reward. False at its end.
bool HeadlessRun::PlayEpisodeCommand(IkuEpiId id, int command) {
  // Takes the place of a dice draw; `abs` keeps a negative id from giving `RewardOf` a negative
  // number. Episode 301 at turn 4 gives 305, which is odd and so picks selection 2.
  const int number = std::abs(ToInt(id)) + run.GetCurrentTurnSerialNumber();
  if (command == 0) {
    run.AddEpisodeSelection(1, number % 2 + 1);
    run.AddCurrentEpisodeSelectionTextList(number % 2 ? "右邊" : "左邊");
  } else if (command == 1) {
    shown.push_back(run.AddEpisodeIkuGet(RewardOf(number)));
    run.AddCurrentEpisodeIkuGetNoticeList(shown.back());
  }
  return command == 0 || command == 1;
}

}  // namespace velumen::Ikusei
