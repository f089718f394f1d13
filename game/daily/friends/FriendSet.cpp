/*
 * Fills one player's row and switches between following and unfollowing. Which button shows is
 * read from FriendInfo and not kept in the row, so ShowButton has to run after each change.
 */
#include "game/daily/friends/FriendSet.h"

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/cards/cells/PartnerKyaraImg.h"
#include "game/data/player/training/TrainingFriendInfo.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {
namespace {

const Registered<FriendSet> registered;

}  // namespace

void FriendSet::Show(const std::shared_ptr<FriendInfo::Info>& info) {
  thisInfo = info;
  partner_kyara_img->Init(info->card_id, info->exp, info->limit_break_count);
  name->SetText(info->name);
  rank->SetText(Format("Rank {0}", info->rank));
  date->SetText(info->date);
  comment->SetText(info->description);
  // The index moves on even for an empty title, so the second title stays in the second place when
  // the first is none.
  for (int i = 0; const ShougouId id : {info->shougo_id, info->shougo_id2}) {
    const Ref<Image> title = titles[i++];
    title->Node().SetActive(id != ShougouId::none);
    if (id != ShougouId::none)
      ShowPictureFromSheet(title, "syougou_spr", Format("syougou_icon_{0}", ToInt(id)));
  }
  ShowButton();
}

void FriendSet::ShowButton() {
  const bool isFollowed = DataManager::friend_info().CheckIsMyFollow(thisInfo->uniqueId);
  follow_button->SetActive(!isFollowed);
  unfollow_button->SetActive(isFollowed);
}

void FriendSet::FollowButton() {
  // There is no player to act on until Show has run.
  if (!thisInfo) return;
  FriendInfo& friends = DataManager::friend_info();
  if (friends.CheckIsMyFollow(thisInfo->uniqueId)) {
    // Only the follow list loses the player. The row keeps thisInfo, so another tap can add the
    // same one again.
    friends.RemoveFollow(thisInfo->uniqueId);
  } else {
    friends.AddFollow(thisInfo);
  }
  ShowButton();
  DataManager::training_friend_info().ResetList();
}

}  // namespace velumen
