/*
 * Writes bundles and pictures in memory and reads them back, whole, damaged or with measures that
 * do not fit their pixels. Most tests start from the same small picture or bundle and change one
 * thing, so a refusal can come only from that change.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/assets/Bundle.h"

namespace velumen {
namespace {

// 2 * 3 * 4 = 24 bytes of pixels, as many as the letters.
Picture Stripes() {
  return {.width = 2, .height = 3, .pixels = "abcdefghabcdefghijklmnop", .slice = {1, 2, 0, 1}, .air = 20};
}

// Two assets share a name and differ in kind; the third has neither name nor data, so lengths of 0
// are read too.
Bytes SmallBundle() {
  return BundleWriter()
      .Add("tap", AssetKind::Sound, "OggS")
      .Add("tap", Stripes())
      .Add("", AssetKind::Text, "")
      .Finish();
}

TEST(Bundle, GivesBackWhatWasWritten) {
  const auto bundle = Bundle::Open(SmallBundle());
  ASSERT_TRUE(bundle);
  ASSERT_EQ(bundle->Assets().size(), 3u);
  EXPECT_EQ(bundle->Assets()[0].data, "OggS");
  EXPECT_FALSE(bundle->Find("tap", AssetKind::Film));

  const auto picture = bundle->GetPicture("tap");
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->width, 2);
  EXPECT_EQ(picture->pixels, Stripes().pixels);
  EXPECT_EQ(picture->slice, Stripes().slice);
  EXPECT_EQ(picture->air, 20);
}

TEST(Bundle, RefusesEveryCutAndEveryChangedByte) {
  const Bytes whole = SmallBundle();
  for (std::size_t at = 0; at < whole.size(); ++at) {
    Bytes changed = whole;
    // Flips a single bit, which a CRC-32 always notices.
    changed[at] ^= 0x10;
    EXPECT_FALSE(Bundle::Open(changed)) << at;
    EXPECT_FALSE(Bundle::Open(whole.substr(0, at))) << at;
  }
}

TEST(Bundle, LeavesOutKindsOfLaterTimes) {
  const auto bundle =
      Bundle::Open(BundleWriter().Add("new", AssetKind{77}, "?").Add("old", AssetKind::Text, "!").Finish());
  ASSERT_TRUE(bundle);
  ASSERT_EQ(bundle->Assets().size(), 1u);
  EXPECT_EQ(bundle->Assets()[0].name, "old");
}

TEST(Bundle, RefusesPicturesWhoseMeasuresLie) {
  // Height 4 wants 32 bytes where 24 come out, and height 2 has room for only 16. Width -2 turns
  // into a huge unsigned number, 8000 by 8000 asks too much of so small a block, and NaN is within
  // no range.
  for (auto lie : {+[](Picture& p) { p.height = 4; }, +[](Picture& p) { p.height = 2; },
                   +[](Picture& p) { p.width = -2; }, +[](Picture& p) { p.width = p.height = 8000; },
                   +[](Picture& p) { p.air = NAN; }}) {
    Picture picture = Stripes();
    lie(picture);
    EXPECT_FALSE(UnpackPicture(PackPicture(picture)));
  }
}

TEST(Bundle, AClearPictureIsOnlyItsMeasures) {
  Picture clear = Stripes();
  clear.pixels = {};
  const auto picture = UnpackPicture(PackPicture(clear));
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->height, 3);
  EXPECT_EQ(picture->air, 20);
  EXPECT_TRUE(picture->pixels.empty());
}

TEST(Bundle, UnpacksAPictureThatPacksVeryWell) {
  // Zeros pack close to the best ratio LZ4 has, so a stricter limit would refuse this honest
  // picture.
  EXPECT_TRUE(UnpackPicture(PackPicture({.width = 2000, .height = 2000, .pixels = Bytes(16'000'000, 0)})));
}

}  // namespace
}  // namespace velumen
