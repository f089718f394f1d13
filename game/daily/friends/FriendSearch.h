#pragma once

#include "engine/templates/Link.h"
#include "game/data/player/daily/FriendInfo.h"

namespace velumen {

class CellList;
class InputField;
class Label;

/// The page on which other players are found: by their code, by their name, or as the server suggests them.
class FriendSearch : public Component {
 public:
  void Build() override;
  /// Each time that the page comes up.
  void TabChangeSearch();

  Link<CellList> RecommendMask{this, "suggestions"};

 private:
  void MyIdCopyButton();
  void UserIDSearchButton();
  void NickNameSearchButton();
  void SearchResultOpen(const FriendInfo::List& users);
  void RecommendUpdateButton();
  void SuggetUserCreate(const FriendInfo::List& users);
  void EmptyFields();

  Link<Label> myIdText{this, "myId"};
  Link<InputField> IDInputField{this, "idField"};
  Link<InputField> NickNameInputField{this, "nameField"};
  Link<Object> recommendButtonRect{this, "refreshButton"};
  Link<Object> SearchBG{this, "searchPanel"};
  Link<CellList> SearchResult{this, "results"};
  Operation copy{this, "MyIdCopyButton", &FriendSearch::MyIdCopyButton};
  Operation search_id{this, "UserIDSearchButton", &FriendSearch::UserIDSearchButton};
  Operation search_name{this, "NickNameSearchButton", &FriendSearch::NickNameSearchButton};
  Operation refresh{this, "RecommendUpdateButton", &FriendSearch::RecommendUpdateButton};
  bool is_refreshing = false;
};

}  // namespace velumen
