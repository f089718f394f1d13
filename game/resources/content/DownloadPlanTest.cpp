/*
 * Checks the planning rules on small lists, and with them the naming of releases and the reading
 * of packed lists. Planned runs Compare and AddDueReleases in the order the game does and boils
 * the plan down to one string, so that an expectation shows names, versions and order at once.
 * Time stands still at `kNow`, and "held" is the one file the device counts as cached.
 */
#include <gtest/gtest.h>

#include "engine/storage/Compression.h"
#include "game/resources/content/DownloadPlan.h"

namespace velumen {
namespace {

using namespace std::string_literals;
using Info = FileAssetList::Info;
using enum FileAssetList::ActionType;

const DateTime kNow(2024, 5, 1, 4), kEarlier(2024, 4, 1), kLater(2024, 6, 1);

bool IsCached(const std::string& name) { return name == "held"; }

/// "a5 b2": the names and versions to download; "refused" if there is no plan.
std::string Planned(std::vector<Info> files, int installed, std::vector<Info> fetched = {}) {
  std::optional<DownloadPlan> plan = DownloadPlan::Compare({std::move(files)}, installed, kNow, IsCached);
  if (!plan) return "refused";
  plan->AddDueReleases({std::move(fetched)}, IsCached);
  std::string text;
  for (const Info& entry : plan->GetDownloadFiles()) {
    text += (text.empty() ? "" : " ") + entry.filename + std::to_string(entry.ver);
  }
  return text;
}

Info Release(std::string name, int version, DateTime date, FileAssetList::ActionType action = Normal) {
  return {.filename = std::move(name), .ver = version, .actionType = action, .reservationDate = date};
}

TEST(DownloadPlanTest, TakesWhatIsNewerAndReplacesOnlyWhatTheDeviceHolds) {
  const std::vector<Info> list = {
      {"old", 1}, {"new", 2}, {"gone", 2, {}, Delete}, {"held", 2, {}, Replace}, {"other", 2, {}, Replace}};
  // At version 0 both replacements drop out, "held" too, since nothing is installed that could be
  // replaced.
  EXPECT_EQ(Planned(list, 0), "old1 new2 gone2");
  EXPECT_EQ(Planned(list, 1), "new2 gone2 held2");
  EXPECT_EQ(Planned(list, 2), "");
  EXPECT_EQ(Planned({{"twice", 2}, {"twice", 3}}, 1), "refused");
  // The entry of version 2 is skipped as installed before the check for doubles, so only one
  // "twice" is left.
  EXPECT_EQ(Planned({{"twice", 2}, {"twice", 3}}, 2), "twice3");
}

TEST(DownloadPlanTest, ATimedReleaseCountsWhenItIsDueAndTheNewest) {
  EXPECT_EQ(Planned({{"a", 4}, Release("a", 5, kNow)}, 0), "a5");
  EXPECT_EQ(Planned({{"a", 4}, Release("a", 5, kLater)}, 0), "a4");
  EXPECT_EQ(Planned({{"a", 6}, Release("a", 5, kNow)}, 0), "a6");
  // Nothing needs fetching, yet the plain version 6 is still remembered and keeps the older
  // release 5 out.
  EXPECT_EQ(Planned({{"a", 6}, Release("a", 5, kNow)}, 6), "");
  // Releases are not measured against the installed version: 9 is taken although 9 is installed,
  // because no record says it was fetched.
  EXPECT_EQ(Planned({Release("a", 9, kNow), Release("a", 7, kEarlier)}, 9), "a9");
  // The same release with a record of version 5 is not fetched twice.
  EXPECT_EQ(Planned({Release("a", 5, kNow)}, 0, {{"a", 5}}), "");
  EXPECT_EQ(Planned({Release("a", 5, kNow, Replace), Release("held", 5, kNow, Replace)}, 1), "held5");

  const DownloadPlan plan = *DownloadPlan::Compare({{Release("a", 7, kEarlier),
                                                     Release("a", 9, kNow),
                                                     Release("a", 11, kLater),
                                                     {"b", 6},
                                                     Release("b", 5, kNow)}},
                                                   0, kNow, IsCached);
  EXPECT_FALSE(plan.GetReservationDonwloadInfo("b", {}, kNow)) << "the plain file is newer";
  // 9 is due and beats the fetched 7, while 11 still lies ahead. With 9 fetched, nothing due is
  // newer.
  EXPECT_EQ(plan.GetReservationDonwloadInfo("a", {{{"a", 7}}}, kNow).value().ver, 9);
  EXPECT_FALSE(plan.GetReservationDonwloadInfo("a", {{{"a", 9}}}, kNow));
  EXPECT_EQ(plan.NextReleaseDate(), kLater);
  // The release of June counts towards the version although it is not fetched yet.
  EXPECT_EQ(plan.maxVer, 11);
}

TEST(DownloadPlanTest, TheNameOfATimedReleaseKeepsItsExtensionLast) {
  const auto name = FileAssetList::MakeReservationName;
  // The mark goes before the last dot only, and the date is written from year to minute: 1 May
  // 2024, 4:00 becomes 202405010400.
  EXPECT_EQ(name("a.b.c", kNow), "a.b_brelreservation202405010400.c");
  EXPECT_EQ(name("a", kNow), "a_brelreservation202405010400");
  // A name that already bears the mark comes back unchanged and does not get a second one.
  EXPECT_EQ(name("a_brelreservation1", kNow), "a_brelreservation1");
}

TEST(DownloadPlanTest, TheListIsReadByPositionAndDamageIsRefused) {
  // One entry: "a", version 3, a script, to delete, 0.5 MB, no date, and a field from the future.
  const Bytes packed = "\x91\x91\x97\xA1\x61\x03\x01\x02\xCA\x3F\x00\x00\x00\xC0\x07"s;
  const Info expected{"a", 3, FileAssetList::AssetType::Script, Delete, 0.5f};
  EXPECT_EQ(ReadAssetList(Deflate(packed)).value().Files, std::vector{expected});
  EXPECT_TRUE(ReadAssetList(Deflate("\xC0")).value().Files.empty());
  // Among the refused are no bytes at all, a list that was never deflated, deflated nothing, and a
  // list cut after nine bytes.
  for (const Bytes& damaged : {""s, packed, Deflate(""), Deflate("\x91\xC0"), Deflate(packed.substr(0, 9))}) {
    EXPECT_FALSE(ReadAssetList(damaged));
  }
}

}  // namespace
}  // namespace velumen
