/*
 * Shows what a pass has given in an item window that hangs below a node of its own. A listener
 * answers the daily notice: it looks the pass up by its index and hands over its name, its rewards
 * and the callback of the turn.
 */
#include "game/loginbonus/windows/PassDailyLoginBonus.h"

#include "engine/templates/Registered.h"
#include "game/data/player/daily/LoginBonusInfo.h"
#include "game/loginbonus/windows/ItemGetWindow.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/ui/notices/FeatureNotices.h"

namespace velumen {
namespace {

const Registered<PassDailyLoginBonus> registered;

const FeatureNotices::Listener pass_listener([](FeatureNotices& notices) {
  notices.ShowPassDailyBonus.Add(
      &notices, [](const FeatureNotices::Turn& turn, const std::string& name, int index) {
        const auto& passes = DataManager::login_bonus_info().pass_daily_login_bonus_info;
        if (index >= std::ssize(passes) || passes[index].reward_info.empty()) return;
        Instantiate<PassDailyLoginBonus>(turn.parent)->Init(name, passes[index].reward_info, turn.closed);
      });
});

}  // namespace

void PassDailyLoginBonus::Init(const std::string& productName, std::vector<RewardInfo> rewards,
                               Callback<> callback) {
  constexpr float kUntilGone = 0.3f;
  Instantiate<ItemGetWindow>(&Node())->Init(
      {std::move(rewards), LocalizeTextDic::CONFIRM_TITLE(),
       Localized("HOME_PASS_DAILY_LOGIN_BONUS_ITEM_GET_TEXT", productName)},
      {this, [this, callback] {
         // The node is told to go with a delay of 0.3, so the callback runs while it and the item
         // window below it still stand.
         Node().Destroy(kUntilGone);
         callback();
       }});
}

}  // namespace velumen
