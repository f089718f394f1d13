/*
 * Collects the "new" marks of each character from the server's answer, from the mark file and from
 * rewards gained during play. Each change to the marks rewrites the whole file from the
 * dictionary, so the dictionary has to hold the file's marks before anything is saved.
 */
#include "game/data/player/house/RoomNewRewardInfo.h"

#include <algorithm>

#include "engine/values/Format.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/MarkFile.h"

namespace velumen {
namespace {

/// A line a character: "3#12,15,#7," are its id, costumes and faces.
constexpr char kFile[] = "/room_new_reward.sh";

void AddOnce(std::vector<int>& list, const std::vector<int>& ids) {
  for (const int id : ids) {
    if (std::ranges::count(list, id) == 0) list.push_back(id);
  }
}

std::string EachWithComma(const std::vector<int>& ids) {
  std::string text;
  for (const int id : ids) text += Format("{0},", id);
  return text;
}

}  // namespace

RoomNewRewardInfo::RoomNewRewardInfo(const Json& data) {
  const Json::ItemList& entries = DataManager::OptionalItems(data, "new_room_reward_info");
  for (const Json& entry : entries) {
    // Starts the character's marks afresh, so the file must be read after this loop and not before
    // it.
    Info& marks = dict[entry.Get<CharaId>("char_id")] = {};
    AddOnce(marks.facial_expression_ids, entry.Get("facial_expression_ids", std::vector<int>()));
    AddOnce(marks.costume_ids, entry.Get("costume_ids", std::vector<int>()));
  }
  Load();
  // Saving before `Load` would lose the marks that only the file knows. If the answer brought
  // nothing, the file already holds everything.
  if (!entries.empty()) Save();
}

void RoomNewRewardInfo::AddDictInfo(CharaId chara_id, const std::vector<int>& costumes,
                                    const std::vector<int>& faces) {
  if (costumes.empty() && faces.empty()) return;
  Info& marks = dict[chara_id];
  AddOnce(marks.costume_ids, costumes);
  AddOnce(marks.facial_expression_ids, faces);
  Save();
}

// A character left without marks keeps an empty entry, which `Save` skips.
void RoomNewRewardInfo::RemoveDictInfo(CharaId chara_id, std::span<const int> ids) {
  Info* marks = FindOrNull(dict, chara_id);
  if (!marks) return;
  bool changed = false;
  for (const int id : ids) {
    // The second `erase` runs only if the first found nothing. With 12 in both lists, one call
    // removes the costume and leaves the face.
    changed |= std::erase(marks->costume_ids, id) > 0 || std::erase(marks->facial_expression_ids, id) > 0;
  }
  if (changed) Save();
}

// Both have to go: marks left in the dictionary would return to the file with the next `Save`, and
// a file left behind would be read again by the constructor.
void RoomNewRewardInfo::DeleteRewardData() {
  RemoveMarkFile(kFile);
  dict.clear();
}

void RoomNewRewardInfo::Load() {
  for (const MarkLine& line : ReadMarkFile(kFile).value_or(std::vector<MarkLine>())) {
    Info& marks = dict[CharaId(line.id)];
    // The first list of a line is the costumes' and any after it are the faces', so a line needs
    // at least one list.
    AddOnce(marks.costume_ids, line.lists[0]);
    for (const std::vector<int>& faces : std::span(line.lists).subspan(1))
      AddOnce(marks.facial_expression_ids, faces);
  }
}

void RoomNewRewardInfo::Save() const {
  std::string text;
  for (const auto& [id, marks] : dict) {
    if (marks.costume_ids.empty() && marks.facial_expression_ids.empty()) continue;
    // The first separator stands even without costumes: character 3 with only face 7 gives
    // "3##7,", so 7 is not read back as a costume.
    text += Format("{0}#{1}#{2}\n", id, EachWithComma(marks.costume_ids),
                   EachWithComma(marks.facial_expression_ids));
  }
  WriteMarkFile(kFile, std::move(text));
}

}  // namespace velumen
