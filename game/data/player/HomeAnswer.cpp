/*
 * Spreads one answer to "game/home" over the player's records, one group after another. The order
 * matters, since some groups go by what earlier ones have set. Many records are built anew and
 * assigned, while others take up the answer through a method of their own. At the end a slimmer
 * copy of the answer is kept and the listeners are called, when all the records are in place.
 */
#include "game/data/player/HomeAnswer.h"

#include <algorithm>

#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/cards/MiniZukanData.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/MyMiniParties.h"
#include "game/data/player/cards/RemovedCardInfo.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/player/daily/FriendInfo.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/daily/LoginBonusInfo.h"
#include "game/data/player/daily/NewsInfo.h"
#include "game/data/player/daily/PresentInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/data/player/home/BackgroundInfo.h"
#include "game/data/player/home/BannerInfo.h"
#include "game/data/player/home/BgmInfo.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/home/CampaignPageInfo.h"
#include "game/data/player/home/HomeNewsImageInfo.h"
#include "game/data/player/home/ShougouInfo.h"
#include "game/data/player/home/SpecialIllustInfo.h"
#include "game/data/player/house/SynthesisInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/missions/SageLeagueStatusInfo.h"
#include "game/data/player/shops/ArchiveShopInfo.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/shops/ItemShopInfo.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/player/shops/SelectiveGachaInfo.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/data/player/stories/MainScenarioCompensationInfo.h"
#include "game/data/player/stories/MainScenarioExp.h"
#include "game/data/player/stories/MainScenarioShareRewardReceiveInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/training/IkuseiSelectInfo.h"
#include "game/data/player/training/TrainingFriendInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/GlobalInfo.h"

namespace velumen::DataManager {
namespace {

// Only a tag, which tells this `Json` record from any other; it needs no definition.
struct LastHomeAnswer;

/// First of all, because the ranks of mini characters depend on one of them.
void ReadFlagsAndLimits(const Json& answer, const Json& user) {
  ReleaseFlags& flags = Record<ReleaseFlags>();
  // Each flag has its present value as the fallback, so an answer that leaves one out changes
  // nothing. Note that `new_sage_book_flag` is read from the user and not from the top of the
  // answer.
  flags.wizards_house_open_flag = answer.Get("wizards_house_open_flag", flags.wizards_house_open_flag);
  flags.reprint_event_flg = answer.Get("reprint_event_flg", flags.reprint_event_flg);
  flags.third_anniv_gacha_release_flag =
      answer.Get("third_anniv_gacha_release_flag", flags.third_anniv_gacha_release_flag);
  flags.new_sage_book_flag = user.Get("new_sage_book_flag", flags.new_sage_book_flag);
  if (const Json* epilogue = user.Find("rovora_epilogue_id")) flags.rovora_epilogue_id = epilogue->As<int>();
  if (const Json* global = answer.Find("global")) global_info().SetHasChara(*global);
}

void ReadProfile(const Json& user) {
  // The setting is only ever raised here: an answer without `transfer_pw` leaves it as it was.
  if (user["data"].Find("transfer_pw")) {
    Util::SaveInt(PPKeys::TRANSFER_SETTING, 1);
    Util::Save();
  }
  main_info().PlayerMainInfoSet(user);
  sage_league_info() = SageLeagueStatusInfo(user["sage_league_status"]);
  friend_info().Rebuild(user["friends"]);
  // Nothing in the answer fills this one. It is emptied so that its old content does not outlast
  // the new profile.
  training_friend_info() = {};
}

void ReadCards(const Json& user) {
  my_card().Rebuild(user["character_cards"]);
  my_card_parties() = MyCardParties(user);
  user_card_album() = UserCharacterCardAlbum(user);
  removeCardInfo() = RemovedCardInfo(user);
  user_training_data() = UserTrainingData(user["training_data"]);
  // Has to follow `Rebuild`, since it works on the card record that is filled there. The same
  // `training_data` also feeds the record above.
  my_card().UpdateHomeAndLend(user["training_data"]);
}

void ReadMiniCharacters(const Json& user) {
  my_mini().Rebuild(user);
  my_mini_parties() = MyMiniParties(user);
  mini_zukan_info() = MiniZukanData(user);
}

void ReadBelongings(const Json& user) {
  my_item() = MyItem(user);
  item_shop_info() = ItemShopInfo(user);
  user_archive_shop_info() = ArchiveShopInfo(user);
  background_info() = BackgroundInfo(user);
  special_illust_info() = SpecialIllustInfo(user);
  bgm_info() = BgmInfo(user);
  shougou_info() = ShougouInfo(user);
  synthesis_info() = SynthesisInfo(user);
  present_info() = PresentInfo(user["present_box"]);
  // Reads the user object itself and not the present box, hence the separate call.
  PresentInfo::SetPresentExpireFlag(user);
}

void ReadStories(const Json& user) {
  scenario_select_info() = ScenarioSelectInfo(user);
  // Updated in place: a fresh record would drop favourites that are not sent yet, which is how
  // `ForgetUnsentChanges` gets rid of them.
  scenario_favorites_info().UpdateInfo(user);
  main_scenario_exp() = MainScenarioExp(user);
  mainScenarioShareRewardReceiveInfo() = MainScenarioShareRewardReceiveInfo(user);
  // Without this key the former record stays, unlike the login bonus in `ReadToday`, which is then
  // emptied.
  if (const Json* compensation = user.Find("main_scenario_compensation")) {
    main_cenario_compensation_info() = MainScenarioCompensationInfo(*compensation);
  }
}

/// What the home scene shows and offers today. A further record of that kind is one more line here.
void ReadToday(const Json& answer, const Json& user) {
  const Json* bonus = answer.Find("login_bonus");
  // An answer without a bonus empties the record, so that one from an earlier answer does not
  // linger.
  login_bonus_info() = bonus ? LoginBonusInfo(*bonus) : LoginBonusInfo();
  irai_info() = IraiInfo(user);
  gacha_info().UpdateInfo(answer);
  selective_gacha_info().UpdateInfo(answer);
  home_news_image_info() = HomeNewsImageInfo(answer);
  home_banner_info() = HomeBannerInfo(answer);
  news_banner_info() = NewsBannerInfo(answer);
  // Either place is enough to set the flag. If both lack it, it becomes false and does not keep
  // its old value as the release flags do.
  stamp_rally_present_flag() =
      user.Get("stamp_rally_present_flag", false) || answer.Get("stamp_rally_present_flag", false);
  news_info() = NewsInfo(answer);
  event_info_list() = EventInfo(answer);
  tower_minis().ReadParties(answer);
  campaign_info() = CampaignInfo(answer);
  ikusei_select_info() = IkuseiSelectInfo(answer);
  campaign_page_info() = CampaignPageInfo(answer);
  mission_select_info() = MissionSelectInfo(answer);
}

void ReadStoneShop(const Json& answer, const Json& user) {
  // The shop and the packs are touched only if the answer has them, whereas the passes are rebuilt
  // each time.
  if (const Json* shop = user.Find("mana_shop")) ReadManaShop(*shop);
  if (const Json* packs = user.Find("first_time_purchasable_packs"))
    mana_shop_pack_info().CheckNotification(*packs);
  passPresentsInfo() = PassPresentsInfo(answer);
}

void ReadTutorials(const Json& user) {
  wizards_house_info().UpdateTutorialStatus(user);
  TutorialUtil::CheckLocalForceStatus(user);
  TutorialUtil::SetServerKobetsuTutorialStatus(user);
}

/// The collections are nearly all of a large answer, and have their records.
Json WithoutCollections(const Json& object) {
  // These names are matched at the top of the answer and again within "user". A collection that is
  // added to the answer stays in the kept copy until it is named here.
  constexpr std::string_view kCollections[] = {"character_cards",
                                               "character_card_album",
                                               "mission_characters",
                                               "mission_characters_highscores",
                                               "mission_characters_album",
                                               "items",
                                               "tasks",
                                               "scenario_status"};
  Json kept = Json::Object();
  for (const auto& [key, value] : object.Members()) {
    if (std::ranges::count(kCollections, key) > 0) continue;
    // Goes down into "user" alone, so the other members are copied whole, whatever names they hold
    // inside. `{"gachas": G, "user": {"items": I, "present_box": P}}` becomes `{"gachas": G,
    // "user": {"present_box": P}}`.
    kept.Members().push_back({key, key == "user" ? WithoutCollections(value) : value});
  }
  return kept;
}

}  // namespace

// The next answer overwrites this record, so do not hold on to references to its parts beyond
// that.
const Json& home_answer() { return Record<Json, LastHomeAnswer>(); }

// If one of the steps throws, the last two lines are skipped: `home_answer()` still gives the
// former answer and no listener is called, although some records are new by then.
void ApplyHomeAnswer(const Json& answer) {
  const Json& user = answer["user"];
  ReadFlagsAndLimits(answer, user);
  ReadProfile(user);  // stories and tasks go by the player's rank and status
  ReadCards(user);
  ReadMiniCharacters(user);
  ReadBelongings(user);
  ReadStories(user);
  ReadToday(answer, user);
  ReadStoneShop(answer, user);
  ReadTutorials(user);
  // Comes before the event, so that a listener which asks `home_answer()` gets this answer and not
  // the one before.
  Record<Json, LastHomeAnswer>() = WithoutCollections(answer);
  // Listeners receive the full answer. The collections that the kept copy lacks can be read from
  // this argument only.
  Service<PlayerEvents>().OnHomeAnswer.Fire(answer);
}

}  // namespace velumen::DataManager
