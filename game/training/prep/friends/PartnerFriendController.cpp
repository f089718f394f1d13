/*
 * Lets the player borrow another player's card for a run. Init stores the callback, shows the
 * window and asks for the list, which arrives in Take; Take decides whether a choice is compulsory
 * and hands over to Arrange, which sorts a copy and fills the rows. A new sort kind, a new
 * direction and a successful refresh end in Arrange too. Each row shows one lender and can change
 * whether he is followed, while Choose passes an id on and closes the window.
 */
#include "game/training/prep/friends/PartnerFriendController.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/cards/cells/PartnerKyaraImg.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/player/training/TrainingFriendInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<PartnerFriendSet, PartnerFriendController> registered;

using Lender = std::shared_ptr<FriendInfo::Info>;

}  // namespace

void PartnerFriendSet::Show(const Lender& info) {
  self_info = info;
  Node().name = "friend" + info->uniqueId;
  kyaraImg->Init(info->card_id, info->exp, info->limit_break_count);
  friendName->SetText(info->name);
  description->SetText(info->description);
  last_login->SetText(info->date);
  // There is room for two titles; a place without one is hidden and gets no picture.
  const ShougouId titles[] = {info->shougo_id, info->shougo_id2};
  for (std::size_t i = 0; i < std::size(titles); ++i) {
    friendTitleImage[i]->Node().SetActive(titles[i] != ShougouId::none);
    if (titles[i] != ShougouId::none)
      ShowPictureFromSheet(friendTitleImage[i], "syougou_spr", Util::Named(Util::shougou_icon, titles[i]));
  }
  SetFollowed();
}

// Asks the follow list again instead of flipping the flag, so points, colour and button text match
// what is stored there. The row keeps its place until the next Arrange.
void PartnerFriendSet::SetFollowed() {
  self_info->is_follow = DataManager::friend_info().CheckIsMyFollow(self_info->uniqueId);
  friendPoint->SetText(self_info->is_follow ? "+20pt" : "+10pt");
  friendPoint->SetColor(StyleColor(self_info->is_follow ? "wine" : "inkSoft"));
  button_text->SetKey(self_info->is_follow ? "HOME_GAME_PARTY_PARTNER_FRIEND_SET_UNFOLLOW"
                                           : "HOME_GAME_PARTY_PARTNER_FRIEND_SET_FOLLOW");
}

void PartnerFriendSet::FollowButton() {
  if (self_info->is_follow) {
    DataManager::friend_info().RemoveFollow(self_info->uniqueId);
  } else {
    DataManager::friend_info().AddFollow(self_info);
  }
  SetFollowed();
}

void PartnerFriendController::Init(Callback<const std::string&> chosen, Callback<> closeFriendWin) {
  select_callback = std::move(chosen);
  Present(std::move(closeFriendWin));
  DataManager::training_friend_info().GetAllInfo({this, &PartnerFriendController::Take});
}

void PartnerFriendController::OnDestroy() {
  if (Engine::IsRunning()) DataManager::friend_info().UpdateFriendApi();
}

void PartnerFriendController::Take(const FriendInfo::List& offered) {
  players = offered;
  // An empty list makes nothing compulsory, or the player would be held in a window with no card
  // to tap.
  SetMustChoose(!players.empty() && TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei));
  Arrange();
}

void PartnerFriendController::SetMustChoose(bool must) {
  windowCurtain->SetEnabled(!must);
  Ikusei::IkuseiUtil::SetEnabledGrayscaleButton(*closeButton, !must);
  Ikusei::IkuseiUtil::SetEnabledGrayscaleButton(*myCardButton, !must);
}

void PartnerFriendController::Arrange() {
  const auto key = [this](const Lender& lender) -> double {
    const EventEffective& event = DataManager::eventEffective();
    if (CurrentSort == FollowSort::KyaraLevel) return lender->exp;
    if (CurrentSort == FollowSort::Rarity)
      return ToInt(DataManager::character_card_table().GetInfo(lender->card_id).rarity);
    return event.GetCardBonusEventStarted(lender->card_id, lender->limit_break_count, false);
  };
  // Sorting a copy leaves `players` in the order it came, so ties never depend on an earlier sort.
  FriendInfo::List shown = players;
  std::ranges::stable_sort(shown, {}, key);
  // Turning the list round also turns ties round: of two lenders with equal keys, the one offered
  // later now stands first.
  if (highest_first) std::ranges::reverse(shown);
  // This has to come after the sort, and being stable it keeps the sorted order within both
  // groups. With the highest first, a followed lender with 300 exp stands before an unfollowed one
  // with 900.
  std::ranges::stable_partition(shown, [](const Lender& lender) {
    return DataManager::friend_info().CheckIsMyFollow(lender->uniqueId);
  });
  rows->Show<PartnerFriendSet>(std::move(shown),
                               {this, [this](const Lender& lender) { Choose(lender->uniqueId); }});
}

void PartnerFriendController::Choose(const std::string& friend_id) {
  // A second tap while the window is already dismissed is dropped, so the callback runs once at
  // most.
  if (IsDismissed()) return;
  select_callback(friend_id);
  Dismiss();
}

void PartnerFriendController::ClickChangeSort() {
  // These stand in the order of FollowSort, whose value is the index. After GAIN_BONUS, (2 + 1) %
  // 3 leads back to LEVEL.
  constexpr const char* kNames[] = {"LEVEL", "RARITY", "GAIN_BONUS"};
  CurrentSort = FollowSort{(ToInt(CurrentSort) + 1) % static_cast<int>(std::size(kNames))};
  sort_text->SetKey(std::string("HOME_GAME_PARTY_PARTNER_FRIEND_CARD_SORT_TYPE_CHARA_") +
                    kNames[ToInt(CurrentSort)]);
  Arrange();
}

void PartnerFriendController::ClickChangeOrder() {
  highest_first = !highest_first;
  sort_jum_img->SetSprite(sort_jun_spr[!highest_first]);
  Arrange();
}

Routine PartnerFriendController::Refresh() {
  rows->Node().SetActive(false);
  // The button stays off until the end, so that a second refresh can't start during this one.
  user_update_button->SetEnabled(false);
  const Tween turning = SpinTo(&user_update_button->Node(), -720, 1.8f).Relative().With(Ease::Linear);
  // After a failure the old list comes back.
  if (co_await Posted(TrainingFriendListApi())) Take(DataManager::training_friend_info().List());
  // Waiting for the spin after the reply keeps the list hidden until both are over, even if the
  // reply is quick.
  co_await turning;
  rows->Node().SetActive(true);
  user_update_button->SetEnabled(true);
}

}  // namespace velumen
