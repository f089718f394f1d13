/*
 * Runs the downloader against a scripted server and checks what reaches the caller and the cache
 * folder. Each test sets up the server first, orders a file, and then plays frames until a
 * callback has come.
 */
#include "game/resources/content/CacheFolder.h"
#include "game/resources/content/Downloader.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using DownloaderTest = GameFixture;

TEST_F(DownloaderTest, InTheDownloadSceneAFileBesideTheSetIsTriedAgainWithoutAWord) {
  UseEmptyScenes();
  SceneManager::Instance()->LoadScene("Download");
  ASSERT_EQ(SceneAfterChange(), "Download");
  server.Serve("/jingle", "notes");
  // Seven refusals and then the file: the eighth request is the first that can succeed.
  server.Fail({.how = Failure::Http, .path = "jingle", .code = 500, .times = 7});
  std::optional<Bytes> arrived;
  Downloader::Instance()->Download(
      {.name = "jingle", .type = Downloader::kPlainFile, .delivered = {this, [&](std::optional<Bytes> bytes) {
                                                                         arrived = bytes;
                                                                       }}});
  // A dialog ends the wait too, and `arrived` is then still none, so the next line fails.
  ASSERT_TRUE(PlayUntil([&] { return arrived || DialogCount() > 0; }));
  EXPECT_EQ(arrived, "notes");
}

TEST_F(DownloaderTest, AnEmptyFileIsAFile) {
  server.Serve("/nothing", "");
  bool delivered = false;
  Downloader::Instance()->Download({.name = "nothing",
                                    .type = Downloader::kPlainFile,
                                    .persistent = true,
                                    .delivered = {this, [&] { delivered = true; }}});
  ASSERT_TRUE(PlayUntil([&] { return delivered; }));
  EXPECT_EQ(server.Requests("nothing").size(), 1u);
  // A file that was not saved would read as none, which is not equal to an empty text.
  EXPECT_EQ(CacheFolder::Read("nothing"), "");
}

}  // namespace
}  // namespace velumen
