#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Ref.h"
#include "engine/values/DateTime.h"
#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/RewardInfo.h"

namespace velumen {

class Object;

enum class PresentId : int {};

/// The present box: what waits to be received, and what has been. The latest is first.
class PresentInfo {
 public:
  struct Info {
    PresentId id{};
    DateTime post_time;
    std::string title;
    std::string body;
    bool received = false;
    RewardGroup rewardGroup;  ///< one reward, or none for a mere message
    DateTime end_day_count;   ///< the deadline for receiving it
    DateTime received_time;
  };
  /// Shared with the windows that show them.
  using List = std::vector<std::shared_ptr<Info>>;

  PresentInfo() = default;
  explicit PresentInfo(const Json& presents) { UpdatePresent(presents); }

  /// Drops the deleted ones, then adds or replaces these. Either list may be null; without presents nothing
  /// is deleted. Gives whether one was added.
  bool UpdatePresent(const Json& presents, const Json& deleted_ids = {});
  /// These have been received just now.
  void UpdatePresentInfo(std::span<const PresentId> opened);
  void ClearInfo() { info_list.clear(); }
  /// Notes in the preferences that presents have expired, until the box has said so.
  static void SetPresentExpireFlag(const Json& user);

  const List& GetList() const { return info_list; }
  /// Never null: one that is not in the box is empty.
  std::shared_ptr<Info> GetInfoById(PresentId id) const;

  /// The exclamation mark (bikkuri) that shows while `is_new`, and what to do after each update.
  void SetBikkuriObject(Ref<Object> mark, Callback<> updated = {});
  void UpdateIsNew();

  bool is_new = false;  ///< something waits to be received

 private:
  List info_list;
  Ref<Object> is_new_bikkuri;
  Callback<> update_bikkuri;
};

namespace DataManager {
inline PresentInfo& present_info() { return Record<PresentInfo>(); }
}  // namespace DataManager

}  // namespace velumen
