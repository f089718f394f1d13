/*
 * Runs the search page: a query by id or by name, and a list of suggested players. Both queries
 * end in SearchResultOpen, which puts the results in place of the search panel, and
 * TabChangeSearch brings the panel back. Suggestions from either source arrive through
 * SuggetUserCreate, which is also called with an empty list to clear the old ones.
 */
#include "game/daily/friends/FriendSearch.h"

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/InputField.h"
#include "engine/text/Label.h"
#include "game/daily/friends/FriendSet.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<FriendSearch> registered;

// The turn is two full rounds, at 400 degrees a second. The time is also the shortest gap between
// two refreshes.
constexpr float kRefreshTime = 1.8f, kRefreshTurn = -720;

}  // namespace

void FriendSearch::Build() { myIdText->SetText(DataManager::main_info().friend_id); }

void FriendSearch::TabChangeSearch() {
  SearchResult->Node().SetActive(false);
  SearchBG->SetActive(true);
  EmptyFields();
  SuggetUserCreate({});
  // Suggestions are asked for from the callback, so that the waiting follow changes are dealt with
  // first.
  DataManager::friend_info().UpdateFriendApi(
      {this,
       [this] { DataManager::friend_info().GetSuggestUserCache({this, &FriendSearch::SuggetUserCreate}); }});
}

void FriendSearch::EmptyFields() {
  IDInputField->SetText("");
  NickNameInputField->SetText("");
}

void FriendSearch::MyIdCopyButton() {
  Service<Device>().CopyToClipboard(DataManager::main_info().friend_id);
  ShowNotice(Localized("FRIEND_CODE_COPIED"));
}

// An empty field does nothing, and the player's own id gets a notice instead of a request.
void FriendSearch::UserIDSearchButton() {
  const std::string id = IDInputField->Text();
  if (id.empty()) return;
  if (id == DataManager::main_info().friend_id)
    return ShowNotice(Localized("HOME_GAME_FRIEND_SEARCH_SELF_MESSAGE"));
  DataManager::friend_info().GetSearchById(id, {this, &FriendSearch::SearchResultOpen});
}

void FriendSearch::NickNameSearchButton() {
  const std::string name = NickNameInputField->Text();
  if (!name.empty())
    DataManager::friend_info().GetSearchByName(name, {this, &FriendSearch::SearchResultOpen});
}

void FriendSearch::SearchResultOpen(const FriendInfo::List& users) {
  // With no match the panel and the typed text stay, so that the player can correct the entry.
  if (users.empty()) return ShowNotice(Localized("HOME_GAME_FRIEND_SEARCH_NOT_FOUND_MESSAGE"));
  SearchBG->SetActive(false);
  SearchResult->Node().SetActive(true);
  EmptyFields();
  SearchResult->Show<FriendSet>(users);
}

void FriendSearch::RecommendUpdateButton() {
  // The exchange sets the flag and returns its old value, so further taps are ignored until the
  // spin has ended.
  if (std::exchange(is_refreshing, true)) return;
  RecommendMask->Node().SetActive(false);
  // Emptied before the request, or the old players would show again if the spin ended before the
  // answer came. An early answer fills the list while it is still hidden.
  SuggetUserCreate({});
  DataManager::friend_info().GetSuggetUser({this, &FriendSearch::SuggetUserCreate});
  // Back to zero first, so that each spin starts from the same angle.
  recommendButtonRect->place.SetAngle(0);
  SpinTo(recommendButtonRect, kRefreshTurn, kRefreshTime).With(Ease::Linear).Then({this, [this] {
                                                                                     is_refreshing = false;
                                                                                     RecommendMask->Node()
                                                                                         .SetActive(true);
                                                                                   }});
}

void FriendSearch::SuggetUserCreate(const FriendInfo::List& users) { RecommendMask->Show<FriendSet>(users); }

}  // namespace velumen
