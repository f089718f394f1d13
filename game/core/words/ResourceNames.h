/*
 * Holds the naming patterns for downloadable resources and the one function that puts an id behind
 * a prefix. The constants come in three shapes: prefixes, which end in "_" or "-"; patterns with
 * numbered slots; and whole names used as they are. The shape decides how a constant may be used,
 * since Named neither adds a separator nor fills slots: Named(event_bg_dungeon, 3) would give
 * "event_bg_dungeon_{0}3". When changing a string, keep its ending, or every name built from it
 * changes.
 */
#pragma once

#include <string>

/// How downloadable things are named. Most are prefixes that take an id, `Util::Named(Util::card_icon, id)`;
/// those with "{0}" go through `Format`. A sprite inside a sheet is called "sheet-sprite".
namespace velumen::Util {

// Items and rewards
inline constexpr char item_icon[] = "item_icon-";
// Same sheet as the prefix above: id 5 is "item_icon-5" there and "item_icon-small_5" here.
inline constexpr char item_icon_s[] = "item_icon-small_";
// Has an underscore where its neighbours have a hyphen, so "item_icon_outline_5" does not name a
// sprite of the "item_icon" sheet.
inline constexpr char item_icon_outline[] = "item_icon_outline_";
inline constexpr char item_frame[] = "item_icon-frame_";
inline constexpr char item_set_icon[] = "item_shop_set_icon_";
// A whole name; the prefix below differs from it only by the final underscore, so mixing them up
// gives "archive_shop_banner7" for "archive_shop_banner_7".
inline constexpr char archive_shop_banner_sheet[] = "archive_shop_banner";
inline constexpr char archive_shop_banner_icon[] = "archive_shop_banner_";
inline constexpr char item_shop_voice_icon[] = "item_shop_voice_icon_";
// Begins like item_frame, but a number behind item_frame cannot produce the "count_" part, so
// "item_icon-frame_3" and "item_icon-frame_count_3" stay apart.
inline constexpr char item_frame_count[] = "item_icon-frame_count_";
inline constexpr char characteristic_icon[] = "tokusei_icon_";
inline constexpr char characteristic_icon_sheet[] = "tokusei_icon_spr";
inline constexpr char bg_icon[] = "home_bg_icon_";
// Extends the prefix above by "s_": id 4 gives "home_bg_icon_s_4" beside "home_bg_icon_4".
inline constexpr char bg_icon_small[] = "home_bg_icon_s_";
inline constexpr char exp_icon[] = "item_icon_exp";
inline constexpr char stamina_limit_icon[] = "item_icon_tplimitup";

// News and login bonuses
inline constexpr char news_banner[] = "news_banner-ban_";
// This, the banner and the home banner are sprites of one sheet, "news_banner"; only the part
// behind the hyphen tells them apart.
inline constexpr char news_thumbnail[] = "news_banner-thumb_";
inline constexpr char home_banner[] = "news_banner-home_";
inline constexpr char login_event_bg[] = "login_event_bg_";
inline constexpr char oyairai_banner[] = "oyairai_banner_";
inline constexpr char atlas_voice_loginbonus[] = "voice_loginbonus";
// Needs Format, which turns 3 into "voice_loginbonus_3"; the atlas name above is the same stem
// without a number.
inline constexpr char voice_loginbonus[] = "voice_loginbonus_{0}";

// Stories
inline constexpr char chara_scenario_bg[] = "mini_chara_room_";
inline constexpr char log_icon_sheet[] = "log_charaicon";
inline constexpr char log_icon[] = "log_icon_";
inline constexpr char chara_manga_icon[] = "chara_manga_icon_";
inline constexpr char manga_illust[] = "manga_illust_";
inline constexpr char event_scenario_icon[] = "scenario_event_icon_";
inline constexpr char event_campaign_scenario_icon[] = "scenario_campaign_icon_";
inline constexpr char special_event_scenario_icon[] = "story_select_epi_";
inline constexpr char event_scenario_bg[] = "event_bg_";
inline constexpr char event_scenario_logo[] = "scenario_event_logo_";
inline constexpr char chara_story_card_icon[] = "story_select_card_";
inline constexpr char login_story_script[] = "scenario_login_";
// Takes two values: 12 and 2 give "scenario_card_12-2". The hyphen here stands between the two
// values, not between a sheet and a sprite.
inline constexpr char card_story_script_name[] = "scenario_card_{0}-{1}";
inline constexpr char event_story_script_name[] = "scenario_event_{0}-{1}";
inline constexpr char love_story_script_name[] = "scenario_love_{0}-{1}";
// Takes one value, unlike the script patterns around it, which take two.
inline constexpr char ikusei_story_script_name[] = "iku_epi_{0}";
inline constexpr char rovora_story_script_name[] = "scenario_rovora_{0}-{1}";
inline constexpr char rovora_mini_talk_script_name[] = "scenario_minitalk_{0}-{1}";
inline constexpr char miniTalk_icon_sheet[] = "minitalk_icon_sheet";
inline constexpr char miniTalk_icon[] = "minitalk_icon_";

// Missions; "yakusai" is a Disaster, "butai" a stage
inline constexpr char mission_stage_icon[] = "mission_stage_icon_";
// Several names below start with this prefix too. With a number behind it, "mission_stage_5"
// cannot be confused with "mission_stage_banner_5" or "mission_stage_mini_icon_5".
inline constexpr char mission_stage[] = "mission_stage_";
inline constexpr char mission_stage_banner[] = "mission_stage_banner_";
inline constexpr char mission_chara_prefab[] = "mission_chara_";
inline constexpr char medal_effect[] = "medal_effect_";
inline constexpr char medal_effect_rival[] = "medal_effect_rival_";
inline constexpr char mission_medal_sprite[] = "medal_icon_";
inline constexpr char mission_yakusai_prefab[] = "mission_yakusai_";
inline constexpr char mission_stage_mini_icon[] = "mission_stage_mini_icon_";
inline constexpr char mission_hint_talk_stage_icon[] = "mission_hint_talk_stage_icon_";
inline constexpr char mission_story_title_butai[] = "mission_story_title_butai_";
inline constexpr char mission_start_butai[] = "mission_start_butai_";
// A whole name among prefixes; it takes no id.
inline constexpr char mission_stage_batch[] = "mission_stage_name";
inline constexpr char yakusai_banner[] = "yakusai_banner_";
inline constexpr char yakusai_event_banner[] = "yakusai_event_banner_";

// Gacha
inline constexpr char gacha_banner[] = "gacha_banner_";
inline constexpr char gacha_text[] = "gacha_text_";
inline constexpr char gacha_multiple_text[] = "gacha_text_multiple_";
inline constexpr char gacha_step_icon[] = "gacha_step_";
// The three step prefixes share a stem: step 2 is "gacha_step_2", "gacha_step_big_2" or
// "gacha_step_desc_2".
inline constexpr char gacha_step_icon_big[] = "gacha_step_big_";
inline constexpr char gacha_step_desc[] = "gacha_step_desc_";
inline constexpr char gacha_mini_banner[] = "gacha_mini_banner_";

// Cards and illustrations
inline constexpr char card_illust[] = "card_illust_";
inline constexpr char card_illust_frame[] = "card_illust_fr_";
inline constexpr char card_illust_name[] = "card_illust_fr_name_";
// The extension belongs to the pattern, so 12 gives "card_movie_12.mp4" and callers must not add
// it again. The effect pattern below has none.
inline constexpr char CARD_MOVIE_NAME[] = "card_movie_{0}.mp4";
inline constexpr char CARD_EFFECT_NAME[] = "card_eff_{0}";
inline constexpr char special_illust_icon[] = "special_illust_icon_";
inline constexpr char special_illust_icon_small[] = "special_illust_icon_small_";
inline constexpr char special_illust[] = "special_illust_";
// Nothing separates the two slots: 12 and "b" give "12b", while 1 and 12 would read the same as 11
// and 2.
inline constexpr char SPECIAL_ILLUST_MOVIE_NAME[] = "special_illust_movie_{0}{1}.mp4";
inline constexpr char SPECIAL_ILLUST_EFFECT_NAME[] = "special_illust_eff_{0}{1}";
// Not the "item_icon" sheet that the item prefixes use; the two names differ by "_spr".
inline constexpr char bgm_icon_sheet[] = "item_icon_spr";
inline constexpr char card_icon_sheet[] = "card_icon";
inline constexpr char card_icon[] = "card_icon_";
inline constexpr char mission_chara_icon[] = "kakusei_chara_icon_";
inline constexpr char card_banner[] = "card_banner_";

// Training ("ikusei"); a "resin" is a spot
inline constexpr char resin_highlight_icon[] = "spot_icon_";
// The longer prefix is the plain icon and the shorter one the highlight: id 3 is "spot_icon_b_3"
// here and "spot_icon_3" there.
inline constexpr char resin_icon[] = "spot_icon_b_";
inline constexpr char resin_square_icon[] = "spot_list_thumb_";
inline constexpr char country_select_effect[] = "glo_stage_";
inline constexpr char iku_part_banner[] = "ikusei_part_";
inline constexpr char recommend_spot_chara_icon[] = "recommend_";
inline constexpr char ikusei_junbi_e_spot[] = "ikusei_junbi_e_spot";

// Titles ("shougou") and shops
inline constexpr char shougou_icon[] = "syougou_icon_";
// Spelled "shougou" where the prefix above has "syougou"; a search for one does not find the
// other.
inline constexpr char shougou_item_icon[] = "shougou_item_icon";
inline constexpr char mana_shop_illust[] = "manashop_illust_";
inline constexpr char mana_shop_banner[] = "manashop_banner_";
inline constexpr char mana_shop_passes[] = "manashop_pass_{0}";
// Holds a slash, so the value filled in lands under "manashop/".
inline constexpr char mana_shop_passes_detail_url_file[] = "manashop/{0}";
inline constexpr char rank_pack_banner[] = "rank_pack_banner";
inline constexpr char archive_pack_banner[] = "archive_pack_banner";
inline constexpr char pack_base_icon[] = "pack_base_icon_";
inline constexpr char pack_notification_banner[] = "pack_notification_banner_";
inline constexpr char pack_home_banner[] = "pack_home_banner";
inline constexpr char archive_home_banner[] = "archive_home_banner";
inline constexpr char mana_shop_special_banner[] = "manashop_special_";

// Voices
inline constexpr char card_voice_name[] = "card_voice_{0}_{1}_{2}";
inline constexpr char item_icon_rewardvoice[] = "reward_voice_icon";

// Events; "jinei" is a team
inline constexpr char event_main_bg[] = "event_main_bg_";
inline constexpr char event_campaign_main_bg[] = "campaign_main_bg_";
inline constexpr char special_event_main_bg[] = "event_spot_bg_";
inline constexpr char event_logo[] = "event_logo_";
inline constexpr char event_campaign_logo[] = "campaign_logo_";
inline constexpr char event_scenario_reward[] = "item_icon_event";
// Extends the name above by "_all"; both are whole names and take no id.
inline constexpr char event_scenario_all_reward[] = "item_icon_event_all";
inline constexpr char event_home_button[] = "home_event_top_";
inline constexpr char event_banner[] = "event_banner_";
inline constexpr char event_jinei_team[] = "event_jinei_team_{0}_{1}";
inline constexpr char event_bg_dungeon[] = "event_bg_dungeon_{0}";
inline constexpr char event_bg_tower[] = "bg_tower";
inline constexpr char rovora_beast_prefab[] = "beast_{0}_idle";

// Cooking
inline constexpr char cooking_bg[] = "cooking_bg_{0}{1}";
// Without slots, unlike cooking_bg above, whose two slots touch: 2 and 1 give "cooking_bg_21".
inline constexpr char cooking_top_bg[] = "cooking_bg";
inline constexpr char cooking_resin_icon[] = "cooking_resin_icon_";
inline constexpr char cooking_training_icon[] = "cooking_training_icon_";
inline constexpr char cooking_yakusai_icon[] = "cooking_yakusai_icon_";
inline constexpr char cooking_food_icon[] = "cooking_food_";
inline constexpr char cooking_mark[] = "cooking_mark_";
inline constexpr char love_story_reward[] = "item_icon_lovestory";
inline constexpr char love_voice_reward[] = "item_icon_lovevoice";
inline constexpr char kitchen_bg[] = "kitchen_bg";

// Backgrounds and speech bubbles ("fukidashi")
inline constexpr char stamp_rally_bg[] = "myroom_bg";
inline constexpr char chara_fukidashi_sheet[] = "chara_fukidashi_spr";
inline constexpr char chara_fukidashi[] = "chara_fukidashi_{0}";
inline constexpr char mission_basic_effect[] = "mission_basic_effect";
inline constexpr char ikusei_junbi_haikei[] = "ikusei_junbi_haikei";
// The digit is part of the name, so these three are separate constants and not a prefix with an
// id.
inline constexpr char mission_bg1[] = "mission_bg1";
inline constexpr char mission_bg2[] = "mission_bg2";
inline constexpr char mission_bg3[] = "mission_bg3";

// The sage report
inline constexpr char report_bg[] = "report_bg_";
inline constexpr char report_spot_illust[] = "report_spot_illust_";
inline constexpr char report_frame[] = "report_frame";
// The 1 or 2 is fixed and the id follows it: id 4 gives "report_frame_1_4". The plain
// "report_frame" above takes none.
inline constexpr char report_frame_1[] = "report_frame_1_";
inline constexpr char report_frame_2[] = "report_frame_2_";

/// "card_icon_12". The id may be a number or a typed id.
template <class Id>
std::string Named(const char* prefix, Id id) {
  // The cast lets enum ids through, which std::to_string would not accept if scoped, and drops any
  // fraction. A negative id is not caught: -1 gives "card_icon_-1".
  return prefix + std::to_string(static_cast<long long>(id));
}

}  // namespace velumen::Util
