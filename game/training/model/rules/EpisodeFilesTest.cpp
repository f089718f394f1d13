/*
 * Runs episode loading against the test server, waiting for each callback with PlayUntil. One test
 * feeds scripts that cannot be parsed or found, the other checks who owns a loaded resource.
 */
#include "game/resources/content/ResourceManager.h"
#include "game/testing/GameFixture.h"
#include "game/training/model/Places.h"
#include "game/training/model/testing/HeadlessRun.h"

namespace velumen::Ikusei {

namespace {

class EpisodeFiles : public GameFixture {
 protected:
  EpisodeFiles() {
    LogIn();
    run = StartRun(SampleStart(SpecialCommandId::MagicalHouseGarden), dice);
  }

  std::optional<StoryInfo> Load(IkuEpiId id) {
    // The outer optional tells whether the callback has run, the inner one whether it brought a
    // story. A callback with no story therefore still ends the wait.
    std::optional<std::optional<StoryInfo>> heard;
    run->GetStoryInfo(id, {this, [&](std::optional<StoryInfo> story) { heard = story; }});
    EXPECT_TRUE(PlayUntil([&] { return heard.has_value(); }));
    return heard.value_or(std::nullopt);
  }

  Dice dice;
  RunPointer run;
};

TEST_F(EpisodeFiles, AScriptThatIsEmptyDamagedOrMissingStillAnswers) {
  EXPECT_NE(Load(IkuEpiId{100108}).value().MainTitle, "");
  EXPECT_TRUE(Load(run->GetIkuKegadeyasumiEpisodeId()));
  server.Serve("iku_epi_1.qxscript", "");
  server.Serve("iku_epi_2.qxscript", "<html>");
  // Ids 1 and 2 get an empty and a damaged file, while 3 is served nothing here.
  for (const int id : {1, 2, 3}) {
    EXPECT_FALSE(Load(IkuEpiId{id}));
    EXPECT_THAT(TakeErrors(), testing::HasSubstr("episode id not found : " + std::to_string(id)));
    EXPECT_FALSE(ResourceManager::CheckFile("iku_epi_" + std::to_string(id) + ".qxscript"))
        << "it is asked for again";
  }
}

TEST_F(EpisodeFiles, AnEpisodeLetsGoOnlyOfWhatItLoaded) {
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  int loaded = 0;
  // tap_se is loaded before the episode asks for it, so the episode must list just enter_se as its
  // own and leave tap_se in place when it unloads.
  resources->LoadObjectbyList({"tap_se"}, {this, [&] { ++loaded; }});
  ASSERT_TRUE(PlayUntil([&] { return loaded == 1; }));
  run->LoadEpisodeResource({.ResourceDict = {{ParamResourceType::BGM, {"tap_se", "enter_se"}}}},
                           {this, [&] { ++loaded; }});
  ASSERT_TRUE(PlayUntil([&] { return loaded == 2; }));
  EXPECT_TRUE(resources->CheckObjectIsLoad("enter_se"));
  run->UnLoadEpisodeResource();
  EXPECT_FALSE(resources->CheckObjectIsLoad("enter_se"));
  EXPECT_TRUE(resources->CheckObjectIsLoad("tap_se"));
}

}  // namespace

}  // namespace velumen::Ikusei
