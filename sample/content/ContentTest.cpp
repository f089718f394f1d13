#include "engine/assets/Bundle.h"
#include "engine/storage/Compression.h"
#include "game/resources/FileAssetList.h"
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
                                   {"creaking_door_se", AssetKind::Sound}}) {
    const Bundle bundle = Fetch(name);
    EXPECT_EQ(bundle.Assets().at(0).name, name);
    EXPECT_EQ(bundle.Assets().at(0).kind, kind) << name;
  }
}

TEST_F(SampleContent, ASheetHoldsItsPicturesUnderTheirWholeNames) {
  EXPECT_TRUE(Fetch("news_banner_spr").GetPicture("news_banner-home_2"));
  EXPECT_TRUE(Fetch("dungeon_effect_icon").GetPicture("buff_power"));
  EXPECT_TRUE(Fetch("card_icon_second").Assets().empty());
}

TEST_F(SampleContent, HasNothingElse) {
  for (const char* path :
       {"", "Files", "Files/Windows/cht/nothing", "Files/Windows/jp/tap_se",
        "Files/Windows/cht/card_icon_1.mp4", "Files/Windows/cht/..%2F..%2Fanswers%2Fhome.json",
        "Scripts/cht/about.qxscript", "Tables/cht/"}) {
    EXPECT_EQ(Get(path).code, 404) << path;
  }
}

TEST_F(SampleContent, SendsOlderDevicesToTheDownload) {
  server.emplace(Server::Options{.watch_content = true});
  server->BindSampleAccount(device);
  const FileAssetList list = List();
  ASSERT_TRUE(list.GetFileInfo("card_icon"));
  EXPECT_EQ(list.GetFileInfo("card_icon")->actionType, FileAssetList::ActionType::Replace);

  content_version = list.Files[0].ver - 1;
  EXPECT_EQ(Ask("game/home").Get<int>("status"), 90002);
  ++content_version;
  EXPECT_EQ(Ask("game/home").Get<int>("status"), 0);
}

}  // namespace
}  // namespace velumen::sample
