#pragma once

#include "engine/time/Routine.h"
#include "game/data/player/daily/FriendInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class Image;
class Label;
class PartnerKyaraImg;
class QxButton;

/// A player and the card that he lends.
class PartnerFriendSet : public Component {
 public:
  void Show(const std::shared_ptr<FriendInfo::Info>& info);

 private:
  void FollowButton();
  void SetFollowed();

  Link<PartnerKyaraImg> kyaraImg{this, "kyaraImg"};
  Link<Label> friendName{this, "friendName"}, description{this, "description"};
  Link<Label> last_login{this, "last_login"}, friendPoint{this, "friendPoint"};
  Links<Image> friendTitleImage{this, "friendTitleImage"};
  Link<Label> button_text{this, "followButton/label"};
  Operation follow{this, "Follow", &PartnerFriendSet::FollowButton};
  std::shared_ptr<FriendInfo::Info> self_info;
};

/// The cards that can be borrowed for a run; those of followed players come first. Follows that were changed
/// here go to the server when it is gone.
class PartnerFriendController : public QxWindow {
 public:
  /// Opens it. `chosen` gets a friend's id, or an empty one if the player wants a card of his own.
  void Init(Callback<const std::string&> chosen, Callback<> closeFriendWin);

  void OnDestroy() override;

 private:
  enum class FollowSort { KyaraLevel, Rarity, Tokkou };

  void Take(const FriendInfo::List& offered);
  void Arrange();
  /// The first free run is to be made with a friend's card, if there is any.
  void SetMustChoose(bool must);
  void Choose(const std::string& friend_id);
  void UseOwnCard() { Choose({}); }
  void ClickChangeSort();
  void ClickChangeOrder();
  void ClickRefresh() { Start(Refresh()); }
  Routine Refresh();

  Link<CellList> rows{this, "rows"};
  Link<QxButton> closeButton{this, "friendCloseButton"}, windowCurtain{this, "curtain"},
      myCardButton{this, "myCardButton"};
  Link<QxButton> user_update_button{this, "user_update_button"};
  Link<Label> sort_text{this, "sortButton/label"};
  Link<Image> sort_jum_img{this, "orderButton"};
  PictureList sort_jun_spr{this, "orderSprites"};
  Operation own_card{this, "UseOwnCard", &PartnerFriendController::UseOwnCard};
  Operation change_sort{this, "ChangeSort", &PartnerFriendController::ClickChangeSort};
  Operation change_order{this, "ChangeOrder", &PartnerFriendController::ClickChangeOrder};
  Operation refresh{this, "Refresh", &PartnerFriendController::ClickRefresh};

  Callback<const std::string&> select_callback;
  FriendInfo::List players;
  FollowSort CurrentSort = FollowSort::KyaraLevel;
  bool highest_first = true;
};

}  // namespace velumen
