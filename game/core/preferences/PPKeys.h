#pragma once

#include <string_view>

/// The keys of the preferences, by what removes them. Players' files hold these texts: never mend a spelling.
namespace velumen::PPKeys {

using Key = std::string_view;

// clang-format off

// ---- The account. `Util::DeleteUser` removes them.

inline constexpr Key UID = "uid";  ///< text: user id
inline constexpr Key DID = "did";  ///< text: device id
inline constexpr Key USER_CREATE = "user_create";  ///< text: "success" once the account exists

// ---- The player's progress. `Util::DeleteUserData` removes them: a new one goes into `kUserKeys`, too.

inline constexpr Key TRANSFER_SETTING = "transfer_setting";  ///< int: account-transfer setting done
inline constexpr Key HOMENEWSREAD = "home_news";  ///< text: read news ids
inline constexpr Key BUYHISTORY = "buy_history";  ///< no longer written
inline constexpr Key HOME_LIVE2D_EXPAND = "home_live2d_expand";  ///< float: zoom of the home partner
inline constexpr Key LOGIN_STORY_READ = "login_story";  ///< text: login story read
inline constexpr Key HOME_NEWS_IMAGE = "home_news_image";  ///< text: home news images seen
inline constexpr Key IKUSEI_SETTING = "ikusei_setting";  ///< text: training settings as JSON
inline constexpr Key OTHER_NOTIFICATION = "other_notification";  ///< int: other local notifications
inline constexpr Key SHOUGOU_GETTING = "shougou_get";  ///< text: titles already announced
inline constexpr Key TUTORIAL = "kyousei_tutorial_ver2";  ///< int: forced-tutorial step 0 to 11
/// text: individual tutorials done, comma-separated numbers
inline constexpr Key KOBETSU_TUTORIAL = "kobetsu_tutorial_ver2";
/// text: individual tutorials reported to the server
inline constexpr Key KOBETSU_TUTORIAL_SENT = "kobetsu_tutorial_ver2_sent";
/// int: training recap window pending
inline constexpr Key NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED = "ikusei_osarai_unfinished";
inline constexpr Key MISSION_TEST_FLAG = "mission_testflag";  ///< int: missions unlocked
inline constexpr Key WIZARDS_HOUSE_TEST_FLAG = "cooking_testflag";  ///< int: wizards' house release shown
inline constexpr Key CARD_GROW_TEST_FLAG = "ikusei_grow_testflag";  ///< int: card-growth button released
inline constexpr Key HAS_CLICKED_IKUSEI_SKIP = "has_clicked_ikusei_skip";  ///< int: skip button used once
inline constexpr Key HAS_CLICKED_IKUSEI_AUTO = "has_clicked_ikusei_auto";  ///< int: auto button used once
inline constexpr Key IKUSEI_AUTO = "ikusei_auto";  ///< int: training auto mode
inline constexpr Key IKUSEI_SKIP = "ikusei_skip";  ///< int: training skip mode
inline constexpr Key LAST_MISSION_PARTY_NO = "mission_party_no";  ///< int: last mission party tab
inline constexpr Key LAST_IKUSEI_PARTY_NO = "ikusei_party_no";  ///< int: last training party
inline constexpr Key LAST_IKUSEI_RESIN = "last_ikusei_resin";  ///< int: last training spot played
/// text: older cooking tutorial flags, migrated at start
inline constexpr Key COOKING_COOKWARE_TUTORIAL = "cooking_cookware_tutorial";
/// text: cooking tutorial progress
inline constexpr Key COOKING_TUTORIAL_BEHAVE_DATA = "cooking_tutorial_behave_data";
inline constexpr Key COOKING_RECIPE_LIST_NEW = "cooking_recipe_list_new";  ///< text: new-recipe marks as JSON
inline constexpr Key WuzardMap_Floor = "WuzardMap_Floor";  ///< int: floor shown on the wizard-room map
/// int: costume age confirmation given
inline constexpr Key WizardRoom_adultCheckFlag = "wizardRoom_adultCheckFlag";
/// dict: zoom per character in the wizard room
inline constexpr Key WizardRoom_charaSizeDict = "wizardRoom_charaSizeDict";
/// dict: chosen facial expression per character
inline constexpr Key WizardRoom_choiceFaceDict = "WizardRoom_choiceFaceDict";
/// dict: newly released expressions per character
inline constexpr Key WizardRoom_releaseFaceList = "WizardRoom_releaseFaceList";
inline constexpr Key WizardRoom_isPimrothRoom = "WizardRoom_isPimrothRoom";  ///< int: room variant chosen
inline constexpr Key OpenReprintWindow = "OpenReprintWindow";  ///< text: replay-event confirmations shown
/// int: voice-player release popup pending
inline constexpr Key ShowPhonographReleasePopup = "ShowPhonographReleasePopup";
inline constexpr Key ShowMainStoryMovePopup = "ShowMainStoryMovePopup";  ///< int: main-story move popup shown
inline constexpr Key gachaIds = "gachaIds";  ///< list: gachas already seen
/// int: pick-up campaign notice shown
inline constexpr Key EventStoryPickUpCampaignNoticeWindow = "EventStoryPickUpCampaignNoticeWindow";
/// int: pick-up filter of event stories
inline constexpr Key EventStoryPickUpFilter = "EventStoryPickUpFilter";
inline constexpr Key SelectedDungeonId = "SelectedDungeonId";  ///< int: selected Rovora dungeon
inline constexpr Key ServiceTermHtml = "ServiceTermHtml";  ///< text: page name of the accepted terms
inline constexpr Key OpenPartyMode = "OpenPartyMode";  ///< int: party-cooking confirmation shown
inline constexpr Key BookmarkStoryType = "BookmarkStoryType";  ///< int: story bookmark: story type
inline constexpr Key BookmarkStoryID = "BookmarkStoryID";  ///< int: story bookmark: story id
/// int: item id of a preset, by item type, set 0-3, slot 0-2
inline constexpr Key ItemSelectSetData = "ItemSelectSetData_{0}_{1}_{2}";
/// int: special-illustration alert shown
inline constexpr Key OpenSpecialIllustAlertWindow = "SpecialIllustAlertWindow";
/// list: maps of the running Rovora dungeon
inline constexpr Key RovoraDungeonPlayingMapIds = "RovoraDungeonPlayingMapIds";
/// text: JSON save of the running Rovora dungeon
inline constexpr Key RovoraDungeonSaveData = "RovoraDungeonSaveData";
/// int: count of purchase status 200009
inline constexpr Key PURCHASER_ERROR_200009_COUNT = "PurchaseError200009Count";
inline constexpr Key PRESENT_EXPIRE = "present_expire_flag";  ///< int: expiring-present notice
inline constexpr Key HomeSettingTab = "HomeSettingTab";  ///< int: last tab of the home partner settings
inline constexpr Key BackgroundSortType = "BackgroundSortType";  ///< int: background sort order
inline constexpr Key BgmSortType = "BgmSortType";  ///< int: music sort order
/// int: farewell confirmation shown
inline constexpr Key RovoraEventCharaFarewellConfirm = "RovoraEventCharaFarewellConfirm";
inline constexpr Key ForcedHelpID = "ForcedHelpId";  ///< text: Rovora help pages already forced
inline constexpr Key RovoraEventFoodItemID = "RovoraEventFoodItemID";  ///< dict: chosen food per event
/// dict: released ordeal rooms per event
inline constexpr Key RovoraEventReleasedOrdealRoomId = "RovoraEventReleasedOrdealRoomId";
/// dict: unlocked key rates per event
inline constexpr Key RovoraEventOpendKeyRateId = "RovoraEventOpendKeyRateId";
/// dict: explorations seen; its keys name the next two
inline constexpr Key RovoraExplorationPreviousIDs = "RovoraExplorationPreviousIDs";
/// int: + exploration id
inline constexpr Key RovoraExplorationTimeIdSetting = "RovoraExplorationTimeIdSetting_";
/// int: + exploration id
inline constexpr Key RovoraExplorationBoostSetting = "RovoraExplorationBoostSetting_";

// ---- Settings of this device. `Util::DeleteLocalUserData` removes them: `kDeviceKeys`.

inline constexpr Key VOLUME_BGM = "volumeBGM";  ///< float: music volume, general profile
inline constexpr Key VOLUME_SE = "volumeSE";  ///< float: sound-effect volume, general profile
inline constexpr Key VOLUME_VOICE = "volumeVoice";  ///< float: voice volume, general profile
inline constexpr Key STORY_TEXT_SPEED = "textSpeed";  ///< int: text speed
inline constexpr Key STORY_TEXT_BG_CLEAR = "textBgClear";  ///< float: text-box transparency
inline constexpr Key STORY_AUTO_SELECT = "storyAutoSelect";  ///< int: automatic choice in stories
inline constexpr Key VOLUME_BGM_STORY = "volumeBGM_story";  ///< float: music volume, story profile
inline constexpr Key VOLUME_SE_STORY = "volumeSE_story";  ///< float: sound-effect volume, story profile
inline constexpr Key VOLUME_VOICE_STORY = "volumeVoice_story";  ///< float: voice volume, story profile
inline constexpr Key STORY_TEXT_SPEED_STORY = "textSpeed_story";  ///< int: text speed, story profile
/// float: text-box transparency, story profile
inline constexpr Key STORY_TEXT_BG_CLEAR_STORY = "textBgClear_story";
inline constexpr Key HOME_LAST_NEWS = "home_last_news";  ///< int: newest news id seen
inline constexpr Key MP_RECOVERY_NOTIFICATION = "mp_recovery_notification";  ///< int: notify when MP is full
inline constexpr Key TP_RECOVERY_NOTIFICATION = "tp_recovery_notification";  ///< int: notify when TP is full
inline constexpr Key EVENT_NOTIFICATION = "event_notification";  ///< int: event push topic on
inline constexpr Key CAMPAIGN_NOTIFICATION = "campaign_notification";  ///< no longer written
/// int: older form of the forced-tutorial step, migrated at start
inline constexpr Key TUTORIAL_OLD = "kyousei_tutorial";
inline constexpr Key KOBETSU_TUTORIAL_OLD = "kobetsu_tutorial";  ///< text: older form, migrated at start
inline constexpr Key TUTORIAL_STORY_VOICE = "tutorial_story_voice";  ///< int: voice on in the tutorial story
/// int: mission recap window pending
inline constexpr Key NEW_USER_AND_MISSION_OSARAI_UNFINISHED = "mission_osarai_unfinished";
/// int: vote interim result seen
inline constexpr Key EVENT_VOTE_INTERIM_CHECK = "event_vote_interim_check";
/// int: id of the last event whose top was entered
inline constexpr Key EVENT_TOP_ENTER = "event_top_enter";
/// int: box gacha auto reset
inline constexpr Key EVENT_BOXGACHA_AUTORESETFLAG = "event_boxgacha_autoresetflag";
inline constexpr Key COOKING_LAST_CHARA_ID = "cooking_last_chara_id";  ///< int: last character cooked for
inline constexpr Key RECOMMEND_SPOT = "recommend_spot";  ///< int: recommended-spot display
inline constexpr Key ENERGY_SAVE_MODE = "energy_save_mode";  ///< int: 1 = 30 frames per second
inline constexpr Key HOME_EFFECT = "home_effect";  ///< int: home screen effects on
inline constexpr Key AF2020_PLAYED = "af2020_played";  ///< int: April-fool game 2020 played
/// int: character chosen in the 2020 game
inline constexpr Key AF2020_SelectChara_id = "AF2020_SelectChara_id";
inline constexpr Key AF2021_PLAYED = "af2021_played";  ///< int: April-fool game 2021 played
inline constexpr Key AF2022_PLAYED = "af2022_played";  ///< int: April-fool game 2022 played
inline constexpr Key AF2023_PLAYED = "af2023_played";  ///< int: April-fool game 2023 played
/// int: character icons on the map
inline constexpr Key WuzardMap_CharaViewIcon = "WuzardMap_CharaViewIcon";
/// int: the same for the second costume kind
inline constexpr Key WizardRoom_adultCheckFlag_ellune = "WizardRoom_adultCheckFlag_ellune";
/// text: the same for multiple-replay events
inline constexpr Key MultipleOpenReprintWindow = "MultipleOpenReprintWindow";
/// text: card stories already confirmed
inline constexpr Key CharaCardStoryPlayConfirmWinfow = "CharaCardStoryPlayConfirmWinfow";
/// float: zoom of the voice-player character
inline constexpr Key PhonographCharaSizeDict = "PhonographCharaSizeDict";
/// list: new marks of the voice player
inline constexpr Key PhonographContentNewMark = "PhonographContentNewMark";
/// list: newly appeared voices
inline constexpr Key PhonographContentNewAppearanceMark = "PhonographContentNewAppearanceMark";
inline constexpr Key StoryVoiceData = "StoryVoiceData";  ///< int: story voice setting

// ---- No wipe removes these.

inline constexpr Key FILE_VER = "fileVer";  ///< int: version of the downloaded asset list; + "_" + language
inline constexpr Key FILE_VER_TEST = "fileVerTest";  ///< int: the same on a test server
/// text: debug access text, in the `ProtectedPreferences`
inline constexpr Key DEBUG_PASSWORD = "debug_password";
inline constexpr Key DEBUG_UI_HIDE = "debug_ui_hide";  ///< int: debug panel hidden
inline constexpr Key DEBUG_TEST_2_SERVER = "debug_test_2_server";  ///< int: second test server chosen
inline constexpr Key IsLocal = "IsLocal";  ///< int: unused
/// int: archive-shop notice shown
inline constexpr Key ArchiveShopExchangeNoticeWindow = "ArchiveShopExchangeNoticeWindow";
inline constexpr Key LocalizeLanguageCode = "LocalizeLanguageCode";  ///< int: chosen language
inline constexpr Key LoginPlatform = "LoginPlatform";  ///< int: bound sign-in platform
inline constexpr Key GoogleAuthId = "GoogleAuthId";  ///< text: bound Google account id
inline constexpr Key AppleAuthId = "AppleAuthId";  ///< text: bound Apple account id
inline constexpr Key GoogleEmail = "GoogleEmail";  ///< text: bound Google e-mail
inline constexpr Key AppleEmail = "AppleEmail";  ///< text: bound Apple e-mail
inline constexpr Key NickName = "NickName";  ///< text: for the support page
inline constexpr Key FriendId = "FriendId";  ///< text: friend code

/// Without the keys that are patterns, and the one that names them.
inline constexpr Key kUserKeys[] = {
    TRANSFER_SETTING, HOMENEWSREAD, BUYHISTORY, HOME_LIVE2D_EXPAND, LOGIN_STORY_READ, HOME_NEWS_IMAGE,
    IKUSEI_SETTING, OTHER_NOTIFICATION, SHOUGOU_GETTING, TUTORIAL, KOBETSU_TUTORIAL, KOBETSU_TUTORIAL_SENT,
    NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED, MISSION_TEST_FLAG, WIZARDS_HOUSE_TEST_FLAG,
    CARD_GROW_TEST_FLAG, HAS_CLICKED_IKUSEI_SKIP, HAS_CLICKED_IKUSEI_AUTO, IKUSEI_AUTO, IKUSEI_SKIP,
    LAST_MISSION_PARTY_NO, LAST_IKUSEI_PARTY_NO, LAST_IKUSEI_RESIN, COOKING_COOKWARE_TUTORIAL,
    COOKING_TUTORIAL_BEHAVE_DATA, COOKING_RECIPE_LIST_NEW, WuzardMap_Floor, WizardRoom_adultCheckFlag,
    WizardRoom_charaSizeDict, WizardRoom_choiceFaceDict, WizardRoom_releaseFaceList,
    WizardRoom_isPimrothRoom, OpenReprintWindow, ShowPhonographReleasePopup, ShowMainStoryMovePopup,
    gachaIds, EventStoryPickUpCampaignNoticeWindow, EventStoryPickUpFilter, SelectedDungeonId,
    ServiceTermHtml, OpenPartyMode, BookmarkStoryType, BookmarkStoryID, OpenSpecialIllustAlertWindow,
    RovoraDungeonPlayingMapIds, RovoraDungeonSaveData, PURCHASER_ERROR_200009_COUNT, PRESENT_EXPIRE,
    HomeSettingTab, BackgroundSortType, BgmSortType, RovoraEventCharaFarewellConfirm, ForcedHelpID,
    RovoraEventFoodItemID, RovoraEventReleasedOrdealRoomId, RovoraEventOpendKeyRateId};

inline constexpr Key kDeviceKeys[] = {
    VOLUME_BGM, VOLUME_SE, VOLUME_VOICE, STORY_TEXT_SPEED, STORY_TEXT_BG_CLEAR, STORY_AUTO_SELECT,
    VOLUME_BGM_STORY, VOLUME_SE_STORY, VOLUME_VOICE_STORY, STORY_TEXT_SPEED_STORY,
    STORY_TEXT_BG_CLEAR_STORY, HOME_LAST_NEWS, MP_RECOVERY_NOTIFICATION, TP_RECOVERY_NOTIFICATION,
    EVENT_NOTIFICATION, CAMPAIGN_NOTIFICATION, TUTORIAL_OLD, KOBETSU_TUTORIAL_OLD, TUTORIAL_STORY_VOICE,
    NEW_USER_AND_MISSION_OSARAI_UNFINISHED, EVENT_VOTE_INTERIM_CHECK, EVENT_TOP_ENTER,
    EVENT_BOXGACHA_AUTORESETFLAG, COOKING_LAST_CHARA_ID, RECOMMEND_SPOT, ENERGY_SAVE_MODE, HOME_EFFECT,
    AF2020_PLAYED, AF2020_SelectChara_id, AF2021_PLAYED, AF2022_PLAYED, AF2023_PLAYED,
    WuzardMap_CharaViewIcon, WizardRoom_adultCheckFlag_ellune, MultipleOpenReprintWindow,
    CharaCardStoryPlayConfirmWinfow, PhonographCharaSizeDict, PhonographContentNewMark,
    PhonographContentNewAppearanceMark, StoryVoiceData};

// clang-format on

}  // namespace velumen::PPKeys
