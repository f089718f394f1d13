/*
 * Declares a list row that is filled through Show and then handles taps on its own, with
 * FriendInfo holding the follow state.
 */
#pragma once

#include "engine/templates/Link.h"
#include "game/data/player/daily/FriendInfo.h"

namespace velumen {

class Image;
class Label;
class PartnerKyaraImg;

/// The row of another player, with the button that follows or unfollows them.
class FriendSet : public Component {
 public:
  // The info must not be null, as its fields are read at once.
  void Show(const std::shared_ptr<FriendInfo::Info>& info);

 private:
  void FollowButton();
  void ShowButton();

  Link<PartnerKyaraImg> partner_kyara_img{this, "card"};
  Link<Label> name{this, "playerName"};
  Link<Label> rank{this, "rank"};
  Link<Label> date{this, "lastLogin"};
  Link<Label> comment{this, "comment"};
  Links<Image> titles{this, "shougou"};
  Link<Object> follow_button{this, "followButton"};
  Link<Object> unfollow_button{this, "unfollowButton"};
  Operation follow{this, "FollowButton", &FriendSet::FollowButton};
  // Null until the first Show. It is shared because FollowButton hands the same object to
  // FriendInfo.
  std::shared_ptr<FriendInfo::Info> thisInfo;
};

}  // namespace velumen
