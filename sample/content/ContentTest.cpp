/*
 * Asks the content server for files by path, through the fixture's server, and checks what comes
 * back. Some tests unpack a bundle and look into it; others first gather names from the asset list
 * or from the game's answers and then ask for them, so that nothing is named that cannot be
 * fetched.
 */
#include <set>

#include "engine/assets/Bundle.h"
#include "engine/storage/Compression.h"
#include "engine/values/Strings.h"
#include "game/resources/content/FileAssetList.h"
#include "sample/painter/Asked.h"
#include "sample/painter/Catalogue.h"
#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

class SampleContent : public ServerFixture {
 protected:
  Bundle Fetch(const std::string& name) {
    return Bundle::Open(UnpackLzma(Get("Files/Windows/cht/" + name).body).value()).value();
  }
  FileAssetList List() { return ReadAssetList(Get("Tables/cht/QxFileAssetList.qxbrel").body).value(); }
};

TEST_F(SampleContent, HasAllThatItsListNames) {
  const FileAssetList list = List();
  EXPECT_TRUE(list.GetFileInfo("QxMasterData"));
  for (const auto& file : list.Files) {
    using enum FileAssetList::AssetType;
    // Content::Answer parts the folders the same way. The platform is Android here and Windows in
    // Fetch, and it makes no difference to what is sent.
    const std::string folder = file.type == Table    ? "Tables"
                               : file.type == Script ? "Scripts"
                                                     : "Files/Android";
    EXPECT_EQ(Get(folder + "/chs/" + file.filename).code, 200) << file.filename;
  }
}

TEST_F(SampleContent, ABundleBeginsWithWhatWasAskedFor) {
  for (const auto& [name, kind] : {std::pair{"card_icon_14", AssetKind::Picture},
                                   {"mission_chara_14", AssetKind::Figure},
                                   {"tap_se", AssetKind::Sound},
                                   {"voice_3_dl", AssetKind::Sound},
                                   {"creaking_door_se", AssetKind::Sound}}) {
    const Bundle bundle = Fetch(name);
    // The position counts, not just the presence: the asset asked for has to be the first in its
    // bundle.
    EXPECT_EQ(bundle.Assets().at(0).name, name);
    EXPECT_EQ(bundle.Assets().at(0).kind, kind) << name;
  }
}

TEST_F(SampleContent, ASheetHoldsItsPicturesUnderTheirWholeNames) {
  EXPECT_TRUE(Fetch("news_banner_spr").GetPicture("news_banner-home_2"));
  EXPECT_TRUE(Fetch("dungeon_effect_icon").GetPicture("buff_power"));
  EXPECT_TRUE(Fetch("card_icon_second").Assets().empty());
}

TEST_F(SampleContent, AnswersEveryAskedPicture) {
  // Without a lower bound, an empty list would pass the loop below.
  EXPECT_GT(AskedPictures().size(), 3500u);
  for (const std::string& name : AskedPictures()) EXPECT_TRUE(HasPicture(name)) << name;
}

TEST_F(SampleContent, HasThePagesAndBannersThatItsAnswersName) {
  std::set<std::string> pages{"help/help",      "oshirase/privacy_policy", "outside/support",
                              "outside/troupe", "outside/players",         "inquiry/trouble"},
      banners;
  // The tower and the winter's draw, then others.
  for (const DateTime now :
       {DateTime(2026, 12, 26, 12), DateTime(2027, 5, 11, 12), DateTime(2027, 7, 20, 12)}) {
    // Other dates bring other events and draws, hence other news and banners; the sets keep a name
    // once however often it is found.
    server->SetNow(now);
    const Json home = Ask("game/home");
    for (const Json& news : home["news"].Items()) {
      pages.insert("oshirase/news_content_" + news["id"].ToText());
      if (news.Find("thumbnail")) banners.insert(news["thumbnail"].ToText());
    }
    for (const Json& banner : home["home_banners"].Items())
      banners.insert("news_banner-home_" + banner["id"].ToText());
    for (const Json& banner : home["news_banners"].Items())
      banners.insert("news_banner-ban_" + banner["id"].ToText());
  }
  device = "new phone";
  pages.insert("oshirase/" + Ask("game/title")["service_term"].Get<std::string>("html_name"));

  for (const std::string& name : pages) {
    const Response page = Get("HTML/zh-cmn-Hans/" + name + ".html?from=menu");
    EXPECT_EQ(page.code, 200) << name;
    // A mark that is still there was not filled in by PutInSlides or by the page's maker.
    EXPECT_TRUE(Contains(page.body, "纸灯夜话") && !Contains(page.body, "{slides") &&
                !Contains(page.body, "{name"))
        << name;
  }
  const Bundle sheet = Fetch("news_banner_spr");
  for (const std::string& name : banners) EXPECT_TRUE(sheet.Find(name, AssetKind::Picture)) << name;
  EXPECT_TRUE(Get("HTML/zh-cmn-Hant/pictures/line_between.png").body.starts_with("\x89PNG"));
}

TEST_F(SampleContent, HasNothingElse) {
  // The paths fail at different points: too few pieces, an unknown bundle, the language "jp", a
  // still asked for as a film, a name that is not plain, the story file that FindStories leaves
  // out, an empty name, and a folder ".." that has no page.
  for (const char* path :
       {"", "Files", "Files/Windows/cht/nothing", "Files/Windows/jp/tap_se",
        "Files/Windows/cht/card_icon_1.mp4", "Files/Windows/cht/..%2F..%2Fanswers%2Fhome.json",
        "Scripts/cht/about.qxscript", "Tables/cht/", "HTML/zh-cmn-Hant/../Cache.h"}) {
    EXPECT_EQ(Get(path).code, 404) << path;
  }
}

TEST_F(SampleContent, SendsOlderDevicesToTheDownload) {
  // Watching gives the list a version from the sources instead of the fixed 1, and the new server
  // has to learn the account again.
  server.emplace(Server::Options{.watch_content = true});
  server->BindSampleAccount(device);
  const FileAssetList list = List();
  ASSERT_TRUE(list.GetFileInfo("card_icon"));
  EXPECT_EQ(list.GetFileInfo("card_icon")->actionType, FileAssetList::ActionType::Replace);

  // A device one version behind is sent away with status 90002; raised by one, it matches the list
  // and gets 0.
  content_version = list.Files[0].ver - 1;
  EXPECT_EQ(Ask("game/home").Get<int>("status"), 90002);
  ++content_version;
  EXPECT_EQ(Ask("game/home").Get<int>("status"), 0);
}

}  // namespace
}  // namespace velumen::sample
