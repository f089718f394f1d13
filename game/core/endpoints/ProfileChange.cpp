/*
 * Compares the profile with the copy in `before`, sends it if a value differs, and puts the old
 * values back if the request fails. Comparing and restoring share the list in `ForEachValue`, so a
 * field missing there is neither noticed nor restored.
 */
#include "game/core/endpoints/ProfileChange.h"

#include <tuple>

#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/requests/ApiManager.h"

namespace velumen {
namespace {

void ForEachValue(auto deed) {
  using Info = PlayerMainInfo;
  constexpr std::tuple kValues{
      &Info::FirstName, &Info::LastName,       &Info::NickName,           &Info::comment,
      &Info::title_id,  &Info::title_id2,      &Info::gender_id,          &Info::background_id,
      &Info::bgm_id,    &Info::card_auto_lock, &Info::card_auto_lock_new, &Info::card_auto_lock_rarity};
  std::apply([&](auto... value) { (deed(value), ...); }, kValues);
}

}  // namespace

bool ProfileChange::IsChanged() const {
  bool changed = false;
  ForEachValue([&](auto value) { changed |= DataManager::main_info().*value != before.*value; });
  return changed;
}

void ProfileChange::Send(Callback<> saved, Callback<> restored) const {
  if (!IsChanged()) return saved();
  if (!ApiManager::Instance()) return;  // a window's last hook, while the program closes

  // What has been changed again meanwhile belongs to a later request.
  const auto restore = [before = before, sent = DataManager::main_info(), restored] {
    PlayerMainInfo& now = DataManager::main_info();
    ForEachValue([&](auto value) {
      // With a name changed from A to B, sent, and then changed to C, `sent` holds B and `now`
      // holds C, so C stays.
      if (now.*value == sent.*value) now.*value = before.*value;
    });
    restored();
  };
  Post(ProfileUpdateApi(), std::move(saved), {ApiManager::Instance(), restore});
}

}  // namespace velumen
