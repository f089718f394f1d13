/*
 * Sets up the login bonus screens one by one, each from a fixed piece of JSON and played to a
 * chosen moment. BonusAfter makes the opener: when called, it logs the sample game in, starts the
 * screen's Play without awaiting its end and runs the engine for the given seconds. LoginBonus
 * takes no part, so each entry must itself name the screen that fits its type. The pass window at
 * the end is opened directly instead.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/loginbonus/screens/BonusScreen.h"
#include "game/loginbonus/windows/PassDailyLoginBonus.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

/// That screen for this "login_bonus", so many seconds in.
Showing::Open BonusAfter(const char* name, LoginBonusType type, const char* bonus, double seconds) {
  // Captures by value, because the opener outlives this call. The two texts are held as bare
  // pointers, so callers must pass literals or static arrays.
  return [=](Object& stage) {
    Service<SampleGame>().LogIn();
    Service<SampleGame>().SkipFirstVisits();
    const Ref<BonusScreen> screen = Instantiate<BonusScreen>(name, &stage);
    screen->Start(screen->Play({LoginBonusInfo(Json::Parse(bonus)), type}));
    Engine::Get().Play(seconds);
  };
}

constexpr char kSeventhDay[] = R"({"daily": {"new_login_day": 7, "reward_group_ids": [1, 7, 11]}})";

// This and the next entry show the same seventh day at two moments, 1.5 and 3.2 seconds in.
const Showing bonus_day("LoginBonusDay",
                        BonusAfter("DailyLoginBonus", LoginBonusType::Dairy, kSeventhDay, 1.5));
const Showing bonus_item("LoginBonusItem",
                         BonusAfter("DailyLoginBonus", LoginBonusType::Dairy, kSeventhDay, 3.2));
// Day 3 of 7, with one reward group for each day.
const Showing bonus_card("LoginBonusCard",
                         BonusAfter("EventLoginBonus", LoginBonusType::Event, R"({"event": [{"type": 5,
    "login_bonus_id": 1, "max_day": 7, "reward_group_ids": [1, 11, 26, 7, 53, 47, 52], "event_login_day": 3}]})",
                                    0.1));
// Today is day 4, and the flags begin 1, 0, 1, 1, so day 2 is the one past day whose reward was
// not taken.
const Showing bonus_dated("LoginBonusDated",
                          BonusAfter("EventLoginBonus", LoginBonusType::Event, R"({"event": [{"type": 6,
    "login_bonus_id": 2, "max_day": 8, "reward_group_ids": [1, 11, 26, 7, 53, 47, 52, 2], "current_event_day": 4,
    "start_day": "2027-11-01", "get_reward_flags": [1, 0, 1, 1, 0, 0, 0, 0]}]})",
                                     0.1));
const Showing bonus_one_day("LoginBonusOneDay",
                            BonusAfter("EventLoginBonus", LoginBonusType::Event, R"({"event": [{"type": 6,
    "login_bonus_id": 3, "max_day": 1, "reward_group_ids": [52], "current_event_day": 1, "start_day": "2027-11-07"}]})",
                                       0.1));
// Comeback has a JSON part of its own but uses the event screen, as ScreenOf has it in LoginBonus.
const Showing bonus_comeback(
    "LoginBonusComeback",
    BonusAfter("EventLoginBonus", LoginBonusType::Comeback,
               R"({"comeback": {"login_day": 2, "reward_group_ids": [7, 11, 2, 53]}})", 0.1));
// The entry of type 16 stands in the "event" list, yet is shown as Select on a different screen.
const Showing bonus_chests(
    "LoginBonusChests",
    BonusAfter("SelectLoginBonus", LoginBonusType::Select,
               R"({"event": [{"type": 16, "login_bonus_id": 4, "max_day": 1, "reward_group_ids": [51]}]})",
               1));
const Showing bonus_welcome("LoginBonusWelcome", BonusAfter("WelcomeLoginBonus", LoginBonusType::Welcome,
                                                            R"({"welcome": {"reward_group_id": 52}})", 0.1));
const Showing bonus_birthday("LoginBonusBirthday",
                             BonusAfter("BirthdayLoginBonus", LoginBonusType::Birthday,
                                        R"({"birthday": {"reward_group_id": 8}})", 1.5));
// The special part comes together with a daily one here, at day 150.
const Showing bonus_special(
    "LoginBonusSpecial",
    BonusAfter(
        "SpecialLoginBonus", LoginBonusType::Special,
        R"({"daily": {"new_login_day": 150, "reward_group_ids": [1, 7, 11]}, "special": {"reward_group_id": 8}})",
        1.5));
const Showing bonus_voice("LoginBonusVoice",
                          BonusAfter("VoiceLoginBonus", LoginBonusType::Voice,
                                     R"({"voice": [[1, 1, 53, 13, "voice_1_51_1", 3]]})", 1.5));

// Looks up the rewards of group 52 in the table and plays no time after opening.
const Showing bonus_pass("LoginBonusPass", [](Object& stage) {
  Service<SampleGame>().LogIn();
  Instantiate<PassDailyLoginBonus>(&stage)->Init(
      "點燈月票", DataManager::reward_group_table().GetInfo(RewardGroupId{52}).info, {});
});

}  // namespace
}  // namespace velumen
