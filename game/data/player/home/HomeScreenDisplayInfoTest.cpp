/*
 * Checks how reading one pending link of the home screen's record affects the others: the links
 * are set together, then taken through the getters.
 */
#include <gtest/gtest.h>

#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MenuScreenStatus.h"
#include "game/data/player/home/PartyShowStatus.h"

namespace velumen {
namespace {

// Sets links of four kinds at once, so that a test can see which of them a single read clears.
HomeScreenDisplayInfo LinkedEverywhere() {
  HomeScreenDisplayInfo record;
  record.SetPartyScreen(PartyShowStatus::CardGrow, 7);
  record.SetScreenIkuseiScreen(KuniType::none, ResinId{3});
  record.SetScreenGacha(GachaId{12});
  record.SetMenuScreen(MenuScreenStatus::option);
  return record;
}

TEST(HomeScreenDisplayInfo, EachPartIsTakenOnceAndOnlyTheMenuLeavesItsLinksStanding) {
  HomeScreenDisplayInfo record = LinkedEverywhere();
  EXPECT_EQ(record.GetMenuStatus(), MenuScreenStatus::option);
  // The read above has already handed out `option`, so this one finds `none`.
  EXPECT_EQ(record.GetMenuStatus(), MenuScreenStatus::none);
  EXPECT_EQ(record.GetNextScreenName(), "Home");
  EXPECT_EQ(record.party_show_status, PartyShowStatus::CardGrow);
  EXPECT_EQ(record.iku_next_resin, ResinId{3});

  record = LinkedEverywhere();
  // Unlike the menu's read, this one also clears `party_show_status` and `iku_next_resin`.
  EXPECT_EQ(record.GetGachaScreenInfo(), GachaId{12});
  EXPECT_EQ(record.party_show_status, PartyShowStatus::None);
  EXPECT_EQ(record.iku_next_resin, ResinId::none);
}

}  // namespace
}  // namespace velumen
