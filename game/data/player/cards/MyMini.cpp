/*
 * Reads mini characters out of server answers and keeps the held list in step with them.
 * GetInfoByJson makes every record here; Rebuild puts a whole new list in place, AddMiniSingle
 * appends one, and UpdateCardFull swaps one by its row_id. Rebuild and UpdateCardFull pass the
 * fresh record through KeepUnsentFlags before it enters card_list, so the order of those calls
 * matters.
 */
#include "game/data/player/cards/MyMini.h"

#include <numeric>

#include "engine/device/DeviceTime.h"
#include "engine/values/Strings.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/tables/GlobalInfo.h"

namespace velumen {
namespace {

constexpr int kParameters = 5;

// The target's size decides how many elements are read, so a vector must be resized before the
// call, while an array takes as many as it has places.
template <class Values>
void Fill(Values& values, const Json& list) {
  for (std::size_t i = 0; i < values.size(); ++i) values[i] = list[i].As<typename Values::value_type>();
}

void ReadParameters(const Json& data, MiniCopy& mini) {
  mini.commu_bonus = data.Get<std::vector<int>>("basic_params");
  // Both limit lists get the length of commu_bonus, so one index fits all three. Without a raised
  // list, commu_limit_up stays at zeros.
  mini.commu_limit.resize(mini.commu_bonus.size());
  mini.commu_limit_up.resize(mini.commu_bonus.size());
  if (!mini.commu_bonus.empty()) {
    Fill(mini.commu_limit, data["basic_params_max"]);
    if (const Json& raised = data["basic_params_max_up"]; raised.Size() > 0)
      Fill(mini.commu_limit_up, raised);
  }
  // Summed in 64 bits, so that large parameters cannot overflow before the division. The average
  // drops its remainder: 101, 102, 103, 104 and 106 make 516, and 516 / 5 gives 103 for the rank
  // lookup.
  const auto sum = std::accumulate(mini.commu_bonus.begin(), mini.commu_bonus.end(), std::int64_t{0});
  mini.rank = DataManager::global_info().GetMissionKyaraRankByParam(static_cast<int>(sum / kParameters));
}

}  // namespace

std::shared_ptr<MyMini::Info> MyMini::GetInfoByJson(const Json& data) {
  auto made = std::make_shared<Info>();
  Info& mini = *made;
  mini.row_id = data.Get<int>("row_id");
  mini.card_id = data.Get<MissionCharaId>("mission_char_id");
  ReadParameters(data, mini);
  mini.leader_skill_lv = data.Get<int>("leader_skill_lv");
  mini.normal_skill_lv = data.Get<int>("mission_skill_lv");
  mini.skill_lv_max = data.Get<int>("skill_lv_max");
  Fill(mini.acquired_positions, data["acquired_positions"]);
  Fill(mini.position_grow_status, data["position_grow_status"]);
  mini.tokusei = data.Get<std::vector<CharacteristicId>>("acquired_characteristics");
  // The trait ids are the member names, hence text that has to be parsed; the values are their
  // statuses.
  for (const auto& [trait, status] : DataManager::OptionalMembers(data, "characteristics_grow_status")) {
    mini.to_unlock_tokusei.emplace_back(CharacteristicId(ParseInt(trait)), status.As<int>());
  }
  mini.lock_ = data.Get<bool>("lock");
  mini.favorite = data.Get<bool>("favorite");
  mini.get_time = data.Has("get_time") ? data.Get<DateTime>("get_time") : DeviceTime();
  mini.score = data.Get<int>("score");
  mini.mission_join_count = data.Get<int>("mission_join_count");
  if (const Json* bonus = data.Find("special_bonus")) mini.special_bonus = ParseFloat(bonus->ToText());
  mini.effective_event_id = data.Get("effective_event_id", EventId::none);
  mini.acquired_medal_ids = data.Get("acquired_medal_ids", std::vector<MedalId>());
  mini.set_medal_id = data.Get("set_medal_id", MedalId::none);
  return made;
}

void MyMini::Rebuild(const Json& user) {
  // Built aside and moved in at the end, so an exception while reading leaves the held cards as
  // they were.
  List minis;
  for (const Json& entry : user["mission_characters"].Items()) {
    KeepUnsentFlags(*minis.emplace_back(GetInfoByJson(entry)));
  }
  card_list = std::move(minis);
  isUpdateCardFull = false;
}

std::shared_ptr<MyMini::Info> MyMini::AddMiniSingle(const Json& data) {
  return card_list.emplace_back(GetInfoByJson(data));
}

void MyMini::UpdateCards(const Json& data) {
  for (const Json& flags : DataManager::OptionalItems(data, "char_flags")) UpdateFlags(flags);
}

void MyMini::UpdateCardFull(const Json& data) {
  // Raised before the entry is looked for, so it is set even if the answer brings none.
  isUpdateCardFull = true;
  const Json* entry = data.Find("mission_character");
  if (!entry) return;
  const std::shared_ptr<Info> grown = GetInfoByJson(*entry);
  KeepUnsentFlags(*grown);
  const auto held = std::ranges::find(card_list, grown->row_id, &Info::row_id);
  // Only the pointer in the list changes, so the card keeps its place. A row_id that is not held
  // is dropped, not appended.
  if (held != card_list.end()) *held = grown;
}

bool MyMini::CheckHasTokkouCard(MissionViewMode view) const {
  return std::ranges::any_of(card_list, [&](const auto& mini) {
    return DataManager::eventEffective().IsMissionCharaEventStarted(*mini, view);
  });
}

}  // namespace velumen
