/*
 * Checks how pictures, objects and plain files travel from the server to the cache folder and the
 * shelves, and what is left after failures. The server's count of requests tells whether an answer
 * came from the network or from the device. Tests set up served files and failures first, then
 * ask, and let frames pass with `Play` or wait for a dialog. Where no frames pass before a check,
 * the answer has to come inside the call.
 */
#include <filesystem>

#include "engine/device/Device.h"
#include "engine/draw/Image.h"
#include "engine/network/Http.h"
#include "engine/storage/Compression.h"
#include "engine/storage/Files.h"
#include "game/core/start/Environment.h"
#include "game/resources/content/CacheFolder.h"
#include "game/resources/content/LoadWindow.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/testing/ContentFixture.h"

namespace velumen {
namespace {

using testing::ElementsAre;

// Notes in `got` the name of each sprite that arrives, in order of arrival, so one comparison
// checks both the answers and their number.
class ResourceManagerTest : public ContentFixture {
 protected:
  void Ask(const std::string& name, bool permanent = false) {
    resources->GetSprite(name, {this, [this](Sprite sprite) { got.push_back(sprite.Name()); }}, permanent);
  }
  void AskAndWait(const std::string& name) {
    Ask(name);
    Play(0.1);
  }

  std::vector<std::string> got;  // "" for none
};

TEST_F(ResourceManagerTest, ASheetIsFetchedOnceForAllWhoAskAndThenComesFromTheDisk) {
  ServePictures("toy_spr", {"toy-1", "toy-2"});
  // All three ask before a frame has passed and so share one download. "toy-9" belongs to the same
  // sheet but is not in it.
  Ask("toy-1"), Ask("toy-2"), AskAndWait("toy-9");
  EXPECT_THAT(got, ElementsAre("toy-1", "toy-2", ""));

  const Sprite shown = resources->GetSpriteDirect("toy-1");
  resources->UnloadSceneResources();
  EXPECT_FALSE(resources->CheckSpriteIsLoad("toy-1"));
  // The caller's own sprite still works after the shelf has forgotten it.
  EXPECT_EQ(shown.Size().x, 2);
  // No frames pass before the check: the sheet comes from the disk inside the call, and the
  // server's count stays at one.
  Ask("toy-1");
  EXPECT_EQ(got.back(), "toy-1");
  EXPECT_EQ(Asked("toy_spr"), 1);

  // Asking for one picture as permanent keeps its whole sheet, so "toy-1" outlives the unloading
  // below.
  Ask("toy-2", /*permanent=*/true);
  resources->UnloadSceneResources();
  EXPECT_TRUE(resources->GetSpriteDirect("toy-1"));
}

TEST_F(ResourceManagerTest, WhatTheServerLacksIsAskedForOnce) {
  AskAndWait("no_such_thing");
  // Clears the mark on the shelf, so the second request gets as far as the downloader, which
  // remembers the miss itself. `Initialize` further down clears both.
  resources->UnloadSceneResources();
  AskAndWait("no_such_thing");
  EXPECT_THAT(got, ElementsAre("", ""));
  EXPECT_EQ(Asked("no_such_thing"), 1);
  resources->Initialize();
  AskAndWait("no_such_thing");
  EXPECT_EQ(Asked("no_such_thing"), 2);
}

TEST_F(ResourceManagerTest, DamageIsNeverKept) {
  ServePictures("toy", {"toy"});
  server.Fail({.how = Failure::Truncate, .path = "/toy"});
  AskAndWait("toy");
  EXPECT_FALSE(ResourceManager::CheckFile("toy"));

  // The failed request left "toy" marked on the shelf; without this the torn file would not even
  // be opened.
  resources->UnloadSceneResources();
  ASSERT_TRUE(CacheFolder::WriteAllBytes("toy", "torn"));
  AskAndWait("toy");
  // The first answer is none for the cut download. The second is the picture, fetched anew after
  // the torn copy was found out.
  EXPECT_THAT(got, ElementsAre("", "toy"));
}

TEST_F(ResourceManagerTest, ABundleComesWithAllThatIsInIt) {
  ServeBundle(
      "doll",
      BundleWriter().Add("body", AssetKind::Figure, "{}").Add("hat", AssetKind::Text, "red").Finish());
  ResourceRef doll;
  resources->GetObject("doll", {this, [&](ResourceRef loaded) { doll = loaded; }});
  Play(0.1);
  // No asset is called "doll", so the name stands for the first one, "body".
  EXPECT_EQ(resources->GetObjectDirect("doll"), doll);
  EXPECT_EQ(resources->GetObjectDirect("hat")->data, "red");
  resources->Initialize();
  // The shelves are empty now, but the held resource still has its data and its whole bundle.
  EXPECT_EQ(doll->data, "{}");
  EXPECT_EQ(doll->bundle.Assets().size(), 2u);
}

TEST_F(ResourceManagerTest, PlainFilesComeFromTheirFoldersAndAreKeptOnlyIfAsked) {
  server.Serve("Tables/cht/notes", Deflate("words"));
  server.Serve("Scripts/cht/tale", "once");
  std::string heard;
  const Callback<std::optional<Bytes>> hear(this,
                                            [&](std::optional<Bytes> bytes) { heard += bytes.value(); });
  resources->GetText("notes", {this, [&](std::string text) { heard += text; }}, {.save = false});
  Play(0.1);
  resources->GetScript("tale", hear);
  Play(0.1);
  server.Serve("Scripts/cht/tale", "anew");
  resources->GetScript("tale", hear);
  resources->GetScript("tale", hear, /*save=*/true, /*force=*/true);
  Play(0.1);
  // "words" is the table, the first "once" is fetched, the second comes from the cache although
  // the server has changed, and "anew" is the forced request.
  EXPECT_EQ(heard, "wordsonceonceanew");
  EXPECT_FALSE(ResourceManager::CheckFile("notes"));
}

TEST_F(ResourceManagerTest, TheLoadWindowStaysUntilTheLastBatchHasEnded) {
  std::vector<std::string> names;
  for (int i = 0; i < 7; ++i) names.push_back("toy" + std::to_string(i));
  for (const std::string& name : names) ServePictures(name, {name});
  int ends = 0;
  const Callback<> ended(this, [&] { ++ends; });
  resources->LoadSpritesbyList(names, ended);
  // An empty name needs no loading, so this batch ends inside the call while the seven downloads
  // of the other still hold the window.
  resources->LoadSpritesbyList({""}, ended);
  EXPECT_EQ(ends, 1);
  EXPECT_TRUE(LoadWindow::IsUp());
  Play(0.3);
  EXPECT_EQ(ends, 2);
  for (const std::string& name : names) EXPECT_TRUE(resources->GetSpriteDirect(name)) << name;

  // Every entry is on the shelf and calls back inside `Load`. The chain has to loop here: a nested
  // call for each of 20,000 entries could exhaust the stack.
  resources->LoadSpritesbyList(std::vector<std::string>(20000, "toy1"), ended);
  EXPECT_EQ(ends, 3);
  EXPECT_FALSE(LoadWindow::IsUp());
}

TEST_F(ResourceManagerTest, AFailedDownloadIsRetriedOrGivenUpWithNothingLeftHanging) {
  ServePictures("toy", {"toy"});
  // One failure for the first request and one for the retry. Button 2 tries again, button 1 gives
  // up, and the third request, made after the title, succeeds.
  server.Fail({.how = Failure::Http, .path = "/toy", .code = 500, .times = 2});
  resources->LoadSpritesbyList({"toy"}, {this, [this] { got.push_back("batch"); }});
  ASSERT_EQ(WaitForDialog(), "01007");
  PressDialog(2);
  ASSERT_EQ(WaitForDialog(), "01007");
  PressDialog(1);
  EXPECT_FALSE(LoadWindow::IsUp());
  EXPECT_EQ(SceneAfterChange(), "Title");
  AskAndWait("toy");
  // "batch" is absent: a batch that was given up does not call `loaded`.
  EXPECT_THAT(got, ElementsAre("toy"));
}

TEST_F(ResourceManagerTest, ADownloadWhoseDialogTheTitleSweepsAwayIsGivenUpToo) {
  server.Fail({.how = Failure::Drop, .path = "/toy", .times = Failure::kAlways});
  resources->LoadSpritesbyList({"toy"}, {});
  ASSERT_EQ(WaitForDialog(), "01007");
  SceneManager::Instance()->LoadScene("Title");
  // No frames pass after the scene change is asked for, so the window has to go within that call.
  EXPECT_FALSE(LoadWindow::IsUp());
}

TEST_F(ResourceManagerTest, AStalledDownloadIsTriedSixTimesButOnceWithoutANetwork) {
  ServePictures("toy", {"toy"});
  server.Fail({.how = Failure::Silence, .path = "/toy", .times = Failure::kAlways});
  int seen = 0;
  // Ends the wait once for every new request that reaches the server, so the test need not sit
  // through real timeouts.
  engine.At(Engine::Step::Input).Add(this, [&] {
    if (Asked("toy") > seen) ++seen, Service<Http>().StopWaiting();
  });
  Ask("toy");
  ASSERT_EQ(WaitForDialog(), "02318");
  EXPECT_EQ(Asked("toy"), 6);
  Service<Device>().is_online = [] { return false; };
  PressDialog(2);
  ASSERT_EQ(WaitForDialog(), "02318");
  // Without a network the retry makes a single request before the dialog: 6 + 1 = 7.
  EXPECT_EQ(Asked("toy"), 7);
}

TEST_F(ResourceManagerTest, AFullDiskIsToldAndTheCallerGetsHisPictureAllTheSame) {
  ServePictures("toy", {"toy"});
  const std::string in_the_way = Util::CACHE_PATH() + "toy";
  // A folder that is not empty stands where the file should go, so saving fails while the download
  // itself succeeds.
  std::filesystem::create_directories(in_the_way + "/full");
  AskAndWait("toy");
  EXPECT_THAT(got, ElementsAre("toy"));
  ASSERT_EQ(WaitForDialog(), "9873");
  TakeErrors();
  std::filesystem::remove_all(in_the_way);
  PressDialog(2);
  // With the folder out of the way, button 2 has the file written after all.
  EXPECT_TRUE(ResourceManager::CheckFile("toy"));
}

TEST_F(ResourceManagerTest, NoNameLeavesTheCacheFolder) {
  const std::string outside = Util::CACHE_PATH() + "../secret";
  ASSERT_TRUE(WriteFileNow(outside, "mine"));
  server.Serve("secret", "theirs");
  // Steps up with either slash, a full path, a bare "..", and steps hidden behind "#" or a zero
  // byte. The length 12 keeps the zero and what follows it in the string.
  for (const std::string& name :
       {std::string("../secret"), outside, std::string("..\\secret"), std::string(".."),
        std::string("x#../secret"), std::string("a\0/../secret", 12)}) {
    bool refused = false;
    // `force` passes over the cache, so it is the downloader that has to refuse, and it does so
    // inside the call.
    resources->GetScript(name, {this, [&](std::optional<Bytes> bytes) { refused = !bytes; }}, true, true);
    EXPECT_TRUE(refused) << name;
    EXPECT_FALSE(ResourceManager::GetBytesDirect(name));
    EXPECT_FALSE(ResourceManager::DeleteFile(name));
    EXPECT_FALSE(CacheFolder::WriteAllBytes(name, "theirs"));
    CacheFolder::AppendFileNeedToBEDeleted(name);
  }
  // Carries out the deletions noted in the loop; the file outside must still be there afterwards.
  CacheFolder::DeleteTemporaryFiles();
  EXPECT_EQ(ReadFileNow(outside), "mine");
}

TEST_F(ResourceManagerTest, AnImageShowsThePictureThatWasAskedForLast) {
  ServePictures("near", {"near"}), ServePictures("far", {"far"});
  // "near" is loaded beforehand, so below it comes at once, while "far", asked for earlier,
  // arrives later and must not replace it.
  AskAndWait("near");
  const Ref<Image> image = scene->AddChild("cell")->Add<Image>(),
                   doomed = scene->AddChild("gone")->Add<Image>();
  ShowPicture(image, "far");
  ShowPicture(doomed, "far");
  // Its picture is still on the way, so the answer finds the image gone.
  doomed->Node().Destroy();
  ShowPicture(image, "near");
  Play(0.1);
  EXPECT_EQ(image->GetSprite().Name(), "near");

  // "far" is now only on the disk and has to come from there inside the call. `Native` gives the
  // node the picture's size, here 2 wide.
  resources->UnloadResource("far");
  ShowPicture(image, "far", PictureSize::Native);
  EXPECT_EQ(image->GetSprite().Name(), "far");
  EXPECT_EQ(image->Node().place.Size().x, 2);
}

}  // namespace
}  // namespace velumen
