/*
 * Checks the rules for choosing lines and, at the end, the choice of the home effect.
 * Anniversaries and taps are tried with plain values; the rest needs a login and the game's
 * tables. Tests that depend on the date set the server's time themselves, so the real day does not
 * matter.
 */
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/HeroineBirthdayDateTable.h"
#include "game/home/partner/HomeEffectController.h"
#include "game/home/partner/HomeVoices.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using enum VoiceType;
using testing::HasSubstr;
using testing::StartsWith;

class HomeVoicesTest : public GameFixture {
 protected:
  HomeVoicesTest() { LogIn(); }

  HomeVoices voices;
  const HomeSpeaker speaker{CardId{14}, CharaId{1}};
};

TEST(HomeVoiceRulesTest, Anniversaries) {
  struct Case {
    DateTime today;
    int day, month, year;
    bool matches;
  };
  // The second case fails because the year is today's own, and the fourth because 2028 has a 29
  // February, which leaves 1 March an ordinary day. Year 0 stands for no particular year.
  for (const Case& one : {Case{{2026, 5, 4}, 4, 5, 0, true}, Case{{2026, 5, 4}, 4, 5, 2026, false},
                          Case{{2027, 3, 1}, 29, 2, 2024, true}, Case{{2028, 3, 1}, 29, 2, 2024, false},
                          Case{{2028, 2, 29}, 29, 2, 0, true}}) {
    EXPECT_EQ(HomeVoices::IsDayMatch(one.today, one.day, one.month, one.year), one.matches)
        << one.today.ToString();
  }
}

TEST(HomeVoiceRulesTest, QuickTapsBringComplaintsUntilAPause) {
  HomeVoices voices;
  for (int tap = 1; tap <= 12; ++tap) {
    // Half a second is quick enough to count, so the sixth tap is the fifth quick one and the
    // eleventh the tenth.
    const auto expected = tap <= 5 ? std::nullopt : std::optional(tap <= 10 ? touch_much : touch_too_much);
    EXPECT_EQ(voices.AddTap(tap * 0.5), expected) << tap;
  }
  // The loop ended at 6.0, and a pause of 0.7 seconds is just over the limit of 0.65.
  EXPECT_EQ(voices.AddTap(6.7), std::nullopt);
}

TEST_F(HomeVoicesTest, WhatIsSpecialComesFirstAndNothingTwiceUntilAllIsSaid) {
  DataManager::SetServerTime(DateTime(2019, 6, 10, 12));  // before any season
  // Month and day are those of the server's time set above, so today is the player's birthday.
  DataManager::main_info().birth_month = 6;
  DataManager::main_info().birth_day = 10;
  voices.AddVoiceType(home_login);

  // The added login line has priority 1 and the birthday 2, which fixes the order of the first
  // two.
  EXPECT_EQ(voices.GetVoiceType(speaker), home_login);
  EXPECT_EQ(voices.GetVoiceType(speaker), DataManager::heroine_birthday_date_table().GetCurrentVoiceType());
  std::set<VoiceType> rest;
  // Two types have been said by now, the login line and the birthday's.
  const std::size_t left = voices.GetPossibleVoiceList(speaker).size() - 2;
  for (std::size_t i = 0; i < left; ++i) rest.insert(voices.GetVoiceType(speaker));
  // A set keeps no duplicates, so the sizes agree only if no type came twice.
  EXPECT_EQ(rest.size(), left);

  voices.ForgetPlayed();
  // Forgetting what was said does not remove the added type, so it comes first again.
  EXPECT_EQ(voices.GetVoiceType(speaker), home_login);
}

TEST_F(HomeVoicesTest, AGrownFormSaysOnlyWhatItHasRecorded) {
  const CharacterCardTable& cards = DataManager::character_card_table();
  const std::vector<CardId> ids = cards.GetInfoList();
  const auto grown = std::ranges::find_if(ids, [&](CardId id) { return cards.GetInfo(id).adult_flag; });
  // Guards the dereference below in case the table holds no grown form.
  ASSERT_NE(grown, ids.end());
  HomeSpeaker twin{*grown, cards.GetInfo(*grown).chara_id};

  // A touch is not among the recordings of the grown form, so a line of the card takes its place.
  EXPECT_THAT(HomeVoices::Resolve(twin, touch_head).voice, StartsWith("card_voice_"));
  EXPECT_THAT(HomeVoices::Resolve(twin, Home).voice, HasSubstr("_adult"));
  twin.is_special_illust = true;
  // As a special illustration the same card counts as not grown: the ordinary recording is used,
  // and the pattern leaves no room for `_adult`.
  EXPECT_THAT(HomeVoices::Resolve(twin, touch_head).voice, testing::MatchesRegex("voice_._34_."));
}

TEST_F(HomeVoicesTest, TheEffectGoesByBackgroundAndHour) {
  struct Case {
    int background, hour;
    std::string effect;
  };
  // Background 2 appears at two hours to show that time matters, and hour 20 with two backgrounds
  // to show that the place does.
  for (const Case& one :
       {Case{2, 20, "aurora_ec"}, Case{2, 12, ""}, Case{1, 20, ""}, Case{5, 3, "snow_ec"}}) {
    DataManager::main_info().background_id = BackgroundId{one.background};
    DataManager::SetServerTime(DateTime(2026, 12, 26, one.hour));
    // The empty default makes no fitting row and a row without a file read alike, both as an empty
    // name.
    EXPECT_EQ(HomeEffectController::GetHomeEffectInfo().value_or(HomeEffectTable::Info{}).effect_file_name,
              one.effect);
  }
}

}  // namespace
}  // namespace velumen
