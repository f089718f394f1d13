/*
 * Keeps the present box in step with the server's answers and with what the player opens. Each
 * change to the entries through an update ends in UpdateIsNew, which derives `is_new` from the
 * list and passes it on to the mark and the callback. Entries are shared pointers, so it matters
 * whether a method alters an entry or puts another in its place.
 */
#include "game/data/player/daily/PresentInfo.h"

#include <algorithm>
#include <unordered_map>

#include "engine/device/DeviceTime.h"
#include "engine/objects/Object.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/AnswerReaders.h"
#include "game/data/ServerClock.h"

namespace velumen {
namespace {

// A present without a receiving time gets the device's current time. A null item leaves the reward
// group empty.
std::shared_ptr<PresentInfo::Info> ReadPresent(const Json& data) {
  PresentInfo::Info present{.id = data.Get<PresentId>("id"),
                            .post_time = data.Get<DateTime>("post_time"),
                            .title = data.Get<std::string>("title"),
                            .body = ReplaceAll(data.Get<std::string>("body"), "<br>", "\n"),
                            .received = data.Get<bool>("received"),
                            .end_day_count = data.Get<DateTime>("end_time"),
                            .received_time = data.Get("received_time", DeviceTime())};
  if (!data["item"].IsNull()) present.rewardGroup.info = {DataManager::ParseRewardInfo(data["item"])};
  return std::make_shared<PresentInfo::Info>(std::move(present));
}

}  // namespace

bool PresentInfo::UpdatePresent(const Json& presents, const Json& deleted_ids) {
  if (presents.IsNull()) return false;
  if (!deleted_ids.IsNull()) {
    for (const PresentId id : deleted_ids.As<std::vector<PresentId>>())
      std::erase_if(info_list, [&](const auto& present) { return present->id == id; });
  }

  // Counted after the deletion, so that deleted presents do not hide new ones: of 5 held, 2
  // deleted and 1 added make 4 > 3, which is true.
  const std::size_t held = info_list.size();
  std::unordered_map<PresentId, std::size_t> places;
  for (std::size_t place = 0; place < held; ++place) places.emplace(info_list[place]->id, place);
  for (const Json& entry : presents.Items()) {
    const std::shared_ptr<Info> present = ReadPresent(entry);
    // A new id is given the place at the end of the list. If the same id comes again in this
    // answer, it finds that place and replaces the entry instead of adding another.
    const auto [place, is_unknown] = places.emplace(present->id, info_list.size());
    if (is_unknown) info_list.emplace_back();
    // Replaces the pointer, not the contents: whoever still holds the old entry keeps it
    // unchanged.
    info_list[place->second] = present;
  }

  // The id decides between presents of the same time, since this sort does not keep the order of
  // equals. It must come after the loop, which relies on fixed places.
  std::ranges::sort(info_list, std::greater(),
                    [](const auto& present) { return std::pair(present->post_time, present->id); });
  const bool added = info_list.size() > held;
  UpdateIsNew();
  return added;
}

// Alters the shared entries themselves, so their other holders see it too. For an id that is not
// in the box, GetInfoById gives a fresh entry, and the change is lost with it.
void PresentInfo::UpdatePresentInfo(std::span<const PresentId> opened) {
  for (const PresentId id : opened) {
    const std::shared_ptr<Info> present = GetInfoById(id);
    present->received = true;
    present->received_time = DataManager::GetAcutalServerTime();
  }
  UpdateIsNew();
}

// Only ever sets the note; an answer without the flag leaves an earlier note standing.
void PresentInfo::SetPresentExpireFlag(const Json& user) {
  if (!user.Get("present_expire_flag", false)) return;
  Util::SaveInt(PPKeys::PRESENT_EXPIRE, 1);
  Util::Save();
}

std::shared_ptr<PresentInfo::Info> PresentInfo::GetInfoById(PresentId id) const {
  const auto held = std::ranges::find(info_list, id, &Info::id);
  return held == info_list.end() ? std::make_shared<Info>() : *held;
}

// Shows the mark by the last known `is_new`; it neither counts anew nor runs the callback.
void PresentInfo::SetBikkuriObject(Ref<Object> mark, Callback<> updated) {
  is_new_bikkuri = mark;
  update_bikkuri = std::move(updated);
  if (mark) mark->SetActive(is_new);
}

void PresentInfo::UpdateIsNew() {
  // An empty box has nothing unreceived, so this gives false for it.
  is_new = !std::ranges::all_of(info_list, &Info::received);
  if (is_new_bikkuri) is_new_bikkuri->SetActive(is_new);
  update_bikkuri();
}

}  // namespace velumen
