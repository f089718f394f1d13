#include <gtest/gtest.h>

#include "engine/assets/BuiltIn.h"
#include "engine/storage/Folders.h"
#include "game/resources/content/ResourceManager.h"
#include "game/testing/GameFixture.h"
#include "sample/SampleBuiltIn.h"
#include "sample/painter/Asked.h"
#include "sample/painter/Painter.h"

namespace velumen::sample {
namespace {

class SampleBuiltInTest : public GameFixture {
 protected:
  ~SampleBuiltInTest() override { setenv(kCacheHome, former.c_str(), 1); }
  void UseEmptyCache() { setenv(kCacheHome, empty.Path().c_str(), 1); }

  static constexpr char kCacheHome[] = "XDG_CACHE_HOME";
  const std::string former = getenv(kCacheHome) ? getenv(kCacheHome) : "";
  const TemporaryFolder empty;
};

TEST_F(SampleBuiltInTest, TheServersPicturesMustBeLoadedAndTheProgramsOwnAreFoundWithoutIt) {
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  for (const char* name : {"card_icon_14", "card_icon_987654", "item_icon-1"}) {
    EXPECT_FALSE(Service<Sprites>().Find(name) || resources->GetSpriteDirect(name) ||
                 resources->CheckSpriteIsLoad(name))
        << name;
  }
  Sprite button;
  resources->GetSprite("button_main", {this, [&](Sprite loaded) { button = loaded; }});
  EXPECT_TRUE(button && resources->CheckSpriteIsLoad("button_main"));
  EXPECT_TRUE(server.Requests("Files/").empty());
}

TEST_F(SampleBuiltInTest, APictureThatWasNeverDrawnHasItsMeasuresAtOnceAndItsPixelsLater) {
  UseEmptyCache();
  PaintBesideTheFrames();
  const Sprite late = Service<Sprites>().Find("button_main");
  const auto revision = late.GetTexture()->Revision();
  const Vec2 size = late.Size();
  ASSERT_TRUE(PlayUntil([&] { return late.GetTexture()->Revision() > revision; }));

  EXPECT_FALSE(Service<BuiltIn>().slow_picture("button_main"));
  const Sprite real("real", Paint("button_main").value());
  EXPECT_EQ(std::pair(size, late.Slice().left), std::pair(real.Size(), real.Slice().left));
}

TEST_F(SampleBuiltInTest, WhatIsDrawnAheadComesInOrderAndIsFoundLater) {
  const std::vector<std::string> names = PicturesNearestFirst();
  const auto place = [&](const char* name) { return std::ranges::find(names, name) - names.begin(); };
  EXPECT_LT(place("button_main"), place("cooking_food_3"));
  EXPECT_LT(place("cooking_food_3"), place("card_illust_14"));
  EXPECT_LT(place("card_illust_14"), std::ssize(names));

  UseEmptyCache();
  const Recipe recipe = FindRecipe("item_icon-1").value();
  EXPECT_FALSE(IsPainted(recipe, Language::Traditional));
  PaintPacked(recipe, Language::Traditional);
  EXPECT_TRUE(IsPainted(recipe, Language::Traditional));
}

}  // namespace
}  // namespace velumen::sample
