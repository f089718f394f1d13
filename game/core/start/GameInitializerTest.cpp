/*
 * Drives the start of the game against a test server and checks what is on the screen, which scene
 * follows and which addresses are in force. The Boot tests play time forward in steps that depend
 * on the durations in GameInitializer.cpp, so a changed fade or hold has to be followed here. The
 * other tests need no scene: they feed server lists and settings in as text and look at the
 * result.
 */
#include "engine/draw/Image.h"
#include "game/core/start/Environment.h"
#include "game/core/start/GameInitializer.h"
#include "game/core/start/ServerList.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

class Boot : public GameFixture {
 protected:
  Boot() {
    UseEmptyScenes();
    // Clears the addresses, so that a test can tell that the start itself has found them.
    Util::SetEnvUrl({});
    GameInitializer::LoadSplash();
  }

  static float AlphaOf(std::string_view name) { return player::Find(name)->Find<Image>()->GetColor().a; }
};

// The steps end at 1, 3.5, 4.3 and 4.6 seconds. The first picture is full from 0.6 to 2.1, the
// second from 2.9 to 4.0, and the request leaves at about 4.4, between the last two steps.
TEST_F(Boot, ShowsBothPicturesFindsTheServersAndGoesToTheTitle) {
  Play(1);
  EXPECT_EQ(std::pair(AlphaOf("splash_img"), AlphaOf("quorsel_logo")), std::pair(1.0f, 0.0f));
  Play(2.5);
  EXPECT_EQ(std::pair(AlphaOf("splash_img"), AlphaOf("quorsel_logo")), std::pair(0.0f, 1.0f));
  Play(0.8);
  EXPECT_EQ(Util::FILES_URL(), "");
  Play(0.3);
  EXPECT_EQ(SceneAfterChange(), "Title");
  EXPECT_EQ(Util::API_URL(), server.Url());
  EXPECT_EQ(Util::GetURLFromHTMLName("help/help"), server.Url() + "HTML/zh-cmn-Hant/help/help.html");

  LocalizeManager::Instance()->ChangeLanguage(Language::SimplifiedChinese);
  // No second request is needed: the folder is put together at each call from the stored address
  // and the current language.
  EXPECT_EQ(Util::FILES_URL(), server.Url() + "Files/Windows/chs/");
}

TEST_F(Boot, WithoutAUsableServerListItAsksAgainAndNeverGoesOn) {
  TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_movie);
  // Three ways to fail, used up one per request: no answer, an HTTP error, and a readable list
  // without any entry.
  server.Fail({.how = Failure::Drop});
  server.Fail({.how = Failure::Http, .code = 503});
  server.Fail({.how = Failure::Nonsense, .body = R"({"versionList":[]})"});
  for (int i = 0; i < 3; ++i) {
    ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }));
    EXPECT_EQ(SceneAfterChange(), "Splash");
    // The third press sends a fourth request, for which no failure is left, so the game moves on.
    PressDialog(1);
  }
  Play(0.1);
  EXPECT_EQ(SceneAfterChange(), "Movie");
}

TEST(ServerList, TheFirstEntryThatFitsCountsIfItCanBeUsed) {
  const auto entry = [](std::string version, std::string files, std::string api = "https://api/") {
    return R"({"version":")" + version + R"(","apiUrl":")" + api + R"(","fileUrls":[)" + files + "]}";
  };
  const std::string s3 = R"({"source":"s3","url":"https://s3/"})",
                    aws = R"({"source":"aws","url":"https://aws/"})";
  // Each case pairs the entries with the expected file address for version "2.3.0". A "default" in
  // front beats an exact match behind it, "aws" beats an earlier source within one entry, and
  // "2.3.0_qa" does not count as "2.3.0".
  const std::pair<std::string, std::string> cases[] = {
      {entry("2.2.0", s3) + "," + entry("2.3.0", aws), "https://aws/"},
      {entry("default", s3) + "," + entry("2.3.0", aws), "https://s3/"},
      {entry("2.3.0", s3 + "," + aws), "https://aws/"},
      {entry("2.3.0_qa", aws), "refused"},
      {entry("2.3.0", ""), "refused"},
      {entry("2.3.0", aws, ""), "refused"},
      {entry("2.3.0", aws, "http://api/"), "refused"},
      {"7", "refused"},
  };
  for (const auto& [entries, file_url] : cases) {
    // Keeps this value if Choose throws, which lets refusals stand in the same table as addresses.
    std::string chosen = "refused";
    try {
      chosen = Util::VersionServer::Choose(R"({"versionList":[)" + entries + "]}", "2.3.0").fileUrl;
    } catch (const std::runtime_error&) {}
    EXPECT_EQ(chosen, file_url) << entries;
  }
}

using Settings = EngineFixture;

TEST_F(Settings, ChooseTheEditionAndRefuseWhatTheyDoNotKnow) {
  EXPECT_FALSE(Util::IsDebug());
  Service<ServerListEnv>().Read(
      R"({"flavour":"debug","system":"android","androidTarget":3,"STORE_QOO_URL":"q"})");
  // The debug flavour is neither product nor test, hence "_qa".
  EXPECT_EQ(Util::GetServerVersion(), Util::Version() + "_qa");
  EXPECT_EQ(Util::StoreURL(), "q");
  EXPECT_THROW(Service<ServerListEnv>().Read(R"({"flavour":"mint"})"), std::runtime_error);
}

}  // namespace
}  // namespace velumen
