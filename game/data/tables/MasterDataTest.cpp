/*
 * Loads the master tables through `MasterData` from a test server and a cache folder, and checks
 * which copy wins and what a failure leaves behind. `Tables` builds a file whose mark `Mark` reads
 * back, so a test can tell the server's copy from the cached one. `Start` begins a load, `Finish`
 * plays on until a callback or a dialog comes, and `Load` does both.
 */
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"
#include "game/data/tables/MasterData.h"
#include "game/data/tables/cards/CardLevelTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/home/WebViewTable.h"
#include "game/resources/content/CacheFolder.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using testing::HasSubstr;

/// The least that loads. Its one moved page tells which file the tables came from.
std::vector<CsvTable> Tables(std::string mark) {
  std::vector<CsvTable> tables(WebViewTable::kIndex + 1);
  for (const int constants : {0, 38}) tables[constants].assign(61, {"", "", "1"});
  tables[WebViewTable::kIndex] = {{"", "1", "mark", std::move(mark)}};
  return tables;
}

class MasterDataTest : public GameFixture {
 protected:
  MasterDataTest() {
    UseEmptyScenes();
    server.Serve(name, WriteMasterData(Tables("server")));
  }

  void Start() {
    data.LoadMasterData({this, [this] { ++loaded; }}, {this, [this] { ++failed; }});
  }
  void Finish() {
    // A dialog ends the wait too, so one left open by an earlier load would end it at once.
    const int before = loaded + failed;
    ASSERT_TRUE(PlayUntil([&] { return loaded + failed > before || DialogCount() > 0; }));
  }
  void Load() {
    Start();
    Finish();
  }
  static std::string Mark() { return DataManager::web_view_table().Remane("mark"); }

  const std::string name = Util::GetMasterDataFileName();
  MasterData& data = Service<MasterData>();
  int loaded = 0, failed = 0;
};

TEST_F(MasterDataTest, OneDownloadServesAllWhoWaitAndTheNextLoad) {
  Start();
  Load();
  // `Finish` returns at the first change of the count, so 2 means that both callers were answered
  // together.
  EXPECT_EQ(loaded, 2);
  EXPECT_TRUE(data.end_loadMasterData);
  EXPECT_EQ(Mark(), "server");
  Load();
  EXPECT_EQ(loaded, 3);
  EXPECT_EQ(server.Requests(name).size(), 1u);
}

TEST_F(MasterDataTest, ADamagedCopyOnTheDeviceIsReplacedWithoutAWord) {
  // Forty bytes are only the beginning of the packed file, so it cannot inflate.
  ASSERT_TRUE(CacheFolder::WriteAllBytes(name, WriteMasterData(Tables("cache")).substr(0, 40)));
  Load();
  EXPECT_EQ(loaded, 1);
  EXPECT_EQ(Mark(), "server");
  EXPECT_EQ(DialogCount(), 0);
  EXPECT_THAT(TakeErrors(), HasSubstr("does not inflate"));
}

TEST_F(MasterDataTest, ABadFileOnTheServerChangesNoTableAndIsNotKept) {
  Load();
  std::vector<CsvTable> bad_cell = Tables("bad");
  bad_cell[1] = {{"", "first", "50", "0"}};
  std::vector<CsvTable> too_few = Tables("bad");
  // Thirteen tables reach index 12, so table 38 and the web view table are gone.
  too_few.resize(13);
  for (const Bytes& bad : {WriteMasterData(bad_cell), WriteMasterData(too_few), Bytes("<html>")}) {
    // The same bad bytes lie on the device and on the server, so the download cannot mend the
    // cached copy.
    ASSERT_TRUE(CacheFolder::WriteAllBytes(name, bad));
    server.Serve(name, bad);
    // Without this the load would be content with the tables it already has.
    data.Expire();
    Load();
    EXPECT_EQ(Dialog().errorNum, "00199");
    EXPECT_NE(TakeErrors(), "");
    EXPECT_FALSE(data.end_loadMasterData);
    EXPECT_FALSE(CacheFolder::CheckFile(name));
    // The mark is still that of the first load: no table of a bad file was taken over.
    EXPECT_EQ(Mark(), "server");
    PressDialog(1);
    EXPECT_EQ(SceneAfterChange(), "Title");
  }
  EXPECT_EQ(failed, 3);
  server.Serve(name, WriteMasterData(Tables("mended")));
  Load();
  EXPECT_EQ(loaded, 2);
  EXPECT_EQ(Mark(), "mended");
}

TEST_F(MasterDataTest, ADownloadThatIsGivenUpDoesNotBlockTheNext) {
  server.Fail({.how = Failure::Drop, .path = name, .times = 100});
  Load();
  EXPECT_EQ(Dialog().errorNum, "01007");
  // Going to the title gives up the download, and the waiting caller is told that it failed.
  ErrorManager::Instance()->GoToTitle();
  EXPECT_EQ(SceneAfterChange(), "Title");
  EXPECT_EQ(failed, 1);
  TakeErrors();
  server.StopFailing();
  Load();
  EXPECT_EQ(loaded, 1);
}

TEST_F(MasterDataTest, AChangeOfLanguageDuringALoadStartsItOver) {
  ASSERT_TRUE(CacheFolder::WriteAllBytes(name, WriteMasterData(Tables("cache"))));
  Start();
  LocalizeManager::Instance()->ChangeLanguage(Language::SimplifiedChinese);
  Finish();
  // Had the load from before the change been kept, the mark would be `cache`.
  EXPECT_EQ(Mark(), "server");
  EXPECT_EQ(server.Requests("chs/" + name).size(), 1u);
}

TEST_F(MasterDataTest, TwoLookUpsAreFatalWhenTheyFindNothing) {
  EXPECT_EQ(DataManager::card_level_table().GetInfoByExp(-1, 1).level, 0);
  EXPECT_EQ(Dialog().errorNum, "00221");
  EXPECT_EQ(DataManager::chara_info_table().GetCharaInfo(CharaId::none).chara_name, "") << "nobody's card";
  // Still the one dialog of the card level, so `none` gives the empty row without an error.
  EXPECT_EQ(DialogCount(), 1);
  EXPECT_EQ(DataManager::chara_info_table().GetCharaInfo(CharaId{99}).chara_name, "");
  EXPECT_EQ(Dialog().errorNum, "00222");
  EXPECT_THAT(TakeErrors(), HasSubstr("not match"));
}

}  // namespace
}  // namespace velumen
