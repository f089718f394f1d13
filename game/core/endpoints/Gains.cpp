/*
 * Spreads what an answer gives over the player's records: items, parameters, cards, collectables
 * and presents. Parts that may be missing are looked up with `Find` and passed over, while
 * `TakeUser` reads "user" and its "params" directly and so is meant for answers that have them.
 * `TellOverflow` is put together from the smaller steps: it checks, stores the presents and opens
 * its dialog last.
 */
#include "game/core/endpoints/Gains.h"

#include "game/core/requests/ErrorManager.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/daily/PresentInfo.h"
#include "game/data/player/home/BackgroundInfo.h"
#include "game/data/player/home/BgmInfo.h"
#include "game/data/player/home/ShougouInfo.h"
#include "game/data/player/home/SpecialIllustInfo.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {

using namespace DataManager;

void Gains::TakeItems(const Json& answer) { my_item().UpdateItemInfo(answer); }

void Gains::TakeUser(const Json& answer) {
  main_info().UpdateParamData(answer["user"]["params"]);
  TakeItems(answer["user"]);
}

void Gains::TakeUserParams(const Json& answer) {
  if (const Json* params = answer.Find("user_params")) main_info().UpdateParamData(*params);
}

bool Gains::TakeCards(const Json& answer) {
  const Json* cards = answer.Find("character_cards");
  // An empty list counts like a missing one, so true means that cards were handed to `my_card`.
  if (!cards || cards->Size() == 0) return false;
  my_card().AddCard(*cards);
  return true;
}

std::vector<RewardInfo> Gains::ReadRewards(std::span<const Json> received_items) {
  std::vector<RewardInfo> rewards;
  for (const Json& item : received_items) rewards.push_back(ParseRewardInfo(item));
  return rewards;
}

void Gains::TakeCollectables(std::span<const RewardInfo> rewards) {
  for (const RewardInfo& reward : rewards) {
    // `reward.id` is a bare number whose meaning depends on the type, so it is turned into a typed
    // id only once the type is known.
    if (reward.type == RewardType::background) background_info().AddBackground(BackgroundId(reward.id));
    if (reward.type == RewardType::title) shougou_info().AddTitle(ShougouId(reward.id));
    if (reward.type == RewardType::bgm) bgm_info().AddBgm(BgmId(reward.id));
    if (reward.type == RewardType::special_illust)
      special_illust_info().AddSpecialIllust(SpecialIllustId(reward.id));
  }
}

bool Gains::HasOverflow(const Json& answer) { return !OptionalItems(answer, "item_max_presents").empty(); }

bool Gains::TakePresents(const Json& answer, std::initializer_list<const char*> keys) {
  const Json* deleted = answer.Find("deleted_present_ids");
  bool is_new = false;
  for (const char* key : keys) {
    if (const Json* presents = answer.Find(key))
      is_new |= present_info().UpdatePresent(*presents, deleted ? *deleted : Json());
  }
  return is_new;
}

bool Gains::TakeOverflow(const Json& answer) { return TakePresents(answer, {"item_max_presents"}); }

void Gains::TellOverflow(const Json& answer, std::string_view text_key) {
  if (!HasOverflow(answer)) return;
  // Stored before the window is made, so the present box is already up to date when the player
  // reads about it.
  TakeOverflow(answer);
  ErrorManager::Instance()->InstanceWindow({.Button1Text = "OK",
                                            .Button1Color = WinButtonColor::pink,
                                            .wintext = Localized(text_key),
                                            .titleText = LocalizeTextDic::CONFIRM_TITLE()});
}

}  // namespace velumen
