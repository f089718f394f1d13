/*
 * Runs whole downloads against a test server that can drop, spoil or stall its answers, and checks
 * the files, the version and the number of requests afterwards. Most tests serve a list, load it
 * and let a `BulkDownload` work in chains while frames are played. Others cover the journal, timed
 * releases, languages, clearing the cache and damaged lists. The last starts this program again as
 * a second process and kills it in the middle of its work.
 */
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>

#include <filesystem>
#include <random>
#include <thread>

#include "engine/network/Http.h"
#include "engine/storage/Compression.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/start/Environment.h"
#include "game/core/start/ServerList.h"
#include "game/data/ServerClock.h"
#include "game/resources/content/BulkDownload.h"
#include "game/resources/content/CacheFolder.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/resources/testing/ContentFixture.h"

namespace velumen {
namespace {

using enum FileAssetList::AssetType;
using enum FileAssetList::ActionType;

constexpr int kChains = 5;
constexpr int kFiles = 500;
constexpr const char* kJournal = "notend_download.sasa";

std::string NameOf(int number) { return "set_" + std::to_string(number); }
// Name, length and filling depend on the number, so a mixed-up or shortened file is noticed. For 3
// it is "set_3" and 20003 bytes, 20008 in all.
Bytes ContentOf(int number) { return NameOf(number) + Bytes(20000 + number, static_cast<char>(number)); }

class BulkDownloadTest : public ContentFixture {
 protected:
  // 500 files of size 0.5 make the 250 that `LoadFileList` gives for the whole set.
  void ServeSet() {
    std::vector<Info> list;
    for (int i = 0; i < kFiles; ++i) {
      ServeBundle(NameOf(i), ContentOf(i));
      list.push_back({.filename = NameOf(i), .ver = 7, .size = 0.5f});
    }
    ServeList(std::move(list));
  }

  /// What the download prompt and its scene do. Gives whether it came to its end without a dialog.
  bool DownloadAll() {
    // A size of 0, with nothing to fetch, counts as false too.
    if (!LoadFileList()) return false;
    BulkDownload download;
    download.AddChains(kChains);
    // Copied out each frame, because `download` is local while a test may want to follow it from
    // outside.
    engine.At(Engine::Step::Input).Add(&download, [&] { progress = download.TotalProgress(); });
    if (!PlayUntil([&] { return download.IsFinished() || DialogCount() > 0; }, 600)) return false;
    // Only a finished download may install its version; otherwise the missing files would pass as
    // present.
    if (download.IsFinished()) ContentUpdate::Instance()->Install(download.Version());
    return download.IsFinished();
  }

  bool ClearCache() {
    const Running clearing = resources->Start(ContentUpdate::Instance()->ClearCache());
    // Clearing is a running task and needs frames to come to its end.
    return PlayUntil([&] { return clearing.IsOver(); });
  }

  /// Of the set. One that is there but not whole fails the test.
  int CountFilesIn(const std::string& folder) {
    int count = 0;
    for (int i = 0; i < kFiles; ++i) {
      const std::optional<Bytes> file = ReadFileNow(folder + NameOf(i));
      // A missing file is no failure here and is just not counted; one with other content is.
      EXPECT_TRUE(!file || *file == ContentOf(i)) << NameOf(i);
      count += file.has_value();
    }
    return count;
  }

  float progress = 0;  // of `DownloadAll`
};

TEST_F(BulkDownloadTest, TheSetArrivesWholeThoughEveryThirdAnswerIsBroken) {
  ServeSet();
  const Failure::How breaks[] = {Failure::Drop, Failure::BreakOff, Failure::Truncate, Failure::Nonsense,
                                 Failure::Http};
  int struck = 0;
  // One kind after the other: each takes over when the one before has struck its share.
  const auto next_kind = [&] {
    // With five kinds, the first starts at once and the next ones at a progress of 0.2, 0.4, 0.6
    // and 0.8. After the fifth, `struck` is 5 and nothing more is changed.
    if (struck == std::ssize(breaks) || progress * std::ssize(breaks) < struck) return;
    server.StopFailing();
    server.Fail(
        {.how = breaks[struck++], .path = "/set_", .code = 503, .times = Failure::kAlways, .every = 3});
  };
  engine.At(Engine::Step::Input).Add(this, next_kind);
  EXPECT_TRUE(DownloadAll());
  EXPECT_EQ(CountFilesIn(Util::CACHE_PATH()), kFiles);
  // If a third of the answers fail, 500 files take about 750 requests. More than 700 proves that
  // the failures did strike, with some room for chance.
  EXPECT_GT(Asked("set_"), kFiles * 7 / 5);
  EXPECT_EQ(Util::FileVer(), 7);
  // Nothing is left to fetch once the version is installed.
  EXPECT_EQ(LoadFileList(), 0);
}

TEST_F(BulkDownloadTest, FilesThatStallHoldUpOnlyTheirOwnChains) {
  ServeSet();
  ASSERT_EQ(LoadFileList(), 250);
  // Four of the five chains get stuck, and the fifth must bring the other 496 files alone.
  server.Fail({.how = Failure::Stall, .path = "/set_", .times = kChains - 1});
  BulkDownload download;
  download.AddChains(kChains);
  // 496 of 500, which is 0.992. It is reckoned in the same way as in `TotalProgress`, so the two
  // can be compared exactly below.
  const float all_but_the_stalled = static_cast<float>(kFiles - (kChains - 1)) / kFiles;
  for (int glance = 0; glance < 20000 && download.TotalProgress() < all_but_the_stalled; ++glance) {
    engine.news.WaitForNews(0.005);
    // A frame of no length: answers are handled while the game's clock stands still. The count of
    // glances keeps the loop from running forever.
    engine.Frame(0);
  }
  EXPECT_EQ(download.TotalProgress(), all_but_the_stalled);
  // Ends the stalled requests. The server's failures are used up by then, so the files arrive when
  // they are asked for again.
  Service<Http>().StopWaiting();
  EXPECT_TRUE(PlayUntil([&] { return download.IsFinished(); }));
  EXPECT_EQ(CountFilesIn(Util::CACHE_PATH()), kFiles);
}

TEST_F(BulkDownloadTest, WithoutAServerItPausesAndAsksAfterFiveTries) {
  ServeList({{"lost", 1}});
  server.Fail({.how = Failure::Http, .path = "/lost", .code = 500, .times = Failure::kAlways});
  EXPECT_FALSE(DownloadAll());
  EXPECT_EQ(Dialog().errorNum, "01007");
  EXPECT_EQ(Asked("lost"), 5);
  // The tries do not follow each other at once; the pauses between them add up to more than five
  // seconds.
  EXPECT_GT(engine.time.real, 5);
  // The download never finished, so nothing was installed.
  EXPECT_EQ(Util::FileVer(), 0);
}

TEST_F(BulkDownloadTest, AFullDiskHoldsItUpOnlyUntilThereIsRoom) {
  ServeList({{"lamp", 1, Script}});
  server.Serve("/lamp", "light");
  const std::string in_the_way = Util::CACHE_PATH() + "lamp";
  // A folder with something in it stands where the file belongs, so the file can be neither
  // removed nor written. That acts as the full disk.
  std::filesystem::create_directories(in_the_way + "/full");
  ASSERT_TRUE(LoadFileList());
  BulkDownload download;
  download.AddChains(1);
  ASSERT_EQ(WaitForDialog(), "9873");
  TakeErrors();
  EXPECT_FALSE(download.IsFinished());
  // Room must be made before the dialog is answered, or the new try would fail like the first.
  std::filesystem::remove_all(in_the_way);
  PressDialog(2);
  EXPECT_TRUE(PlayUntil([&] { return download.IsFinished(); }));
  EXPECT_EQ(CacheFolder::Read("lamp"), "light");
}

TEST_F(BulkDownloadTest, EntriesDeleteReplaceOrLeadNowhere) {
  // With version 1 installed, the entries of version 2 below are all new.
  Util::SetFileVer(1);
  for (const char* held : {"stale", "old"}) ASSERT_TRUE(CacheFolder::WriteAllBytes(held, "before"));
  ASSERT_TRUE(WriteFileNow(Util::CACHE_PATH() + "../outside", "mine"));
  for (const char* served : {"/old", "/never_had", "/outside"}) server.Serve(served, "after");
  // In turn: a held file to remove, a held one to replace, one to replace that was never held, one
  // that the server lacks, and one whose name leads out of the cache folder. None of them may keep
  // the download from finishing.
  ServeList({{"stale", 2, Script, Delete},
             {"old", 2, Script, Replace},
             {"never_had", 2, Script, Replace},
             {"not_on_the_server", 2},
             {"../outside", 2, Script}});
  EXPECT_TRUE(DownloadAll());
  EXPECT_FALSE(CacheFolder::CheckFile("stale"));
  EXPECT_EQ(CacheFolder::Read("old"), "after");
  // A replacement for a file that was not there is not requested, nor is a name that leads
  // outside, although the server would have answered both.
  EXPECT_EQ(Asked("never_had") + Asked("outside"), 0);
  EXPECT_EQ(ReadFileNow(Util::CACHE_PATH() + "../outside"), "mine");
}

TEST_F(BulkDownloadTest, TheJournalCountsOnlyWholeNamesOfTheSameVersion) {
  ServeList({{.filename = "a", .ver = 3, .size = 1}, {.filename = "b", .ver = 3, .size = 2}});
  // Journal before, size still to fetch, journal after. The files have sizes 1 and 2, so 3 means
  // that none counts and 2 that "a" is done. In "3#a#b" the last name lacks its closing mark and
  // is dropped; "2#" and "33#" belong to other versions, so their names are forgotten.
  const std::tuple<const char*, float, const char*> cases[] = {
      {"3#a#", 2, "3#a#"}, {"3#a#b", 2, "3#a#"}, {"2#a#b#", 3, "3#"}, {"33#a#", 3, "3#"}, {"", 3, "3#"}};
  for (const auto& [before, size, after] : cases) {
    ASSERT_TRUE(CacheFolder::WriteAllText(kJournal, before));
    EXPECT_EQ(LoadFileList(), size) << before;
    EXPECT_EQ(CacheFolder::Read(kJournal), after);
  }
}

TEST_F(BulkDownloadTest, ATimedReleaseWaitsForItsHourAndComesAgainAfterTheCacheIsCleared) {
  const DateTime hour(2027, 1, 1, 15);
  DataManager::SetServerTime(hour.AddDays(-1));
  // The same name twice: version 1 at once, and version 2 from the given hour on.
  ServeList({{"tale.txt", 1, Script}, {"tale.txt", 2, Script, Normal, 1, hour}});
  server.Serve("/tale.txt", "old");
  // The server's name for a timed file carries its hour before the extension: 1 January 2027,
  // 15:00 becomes 202701011500.
  server.Serve("/tale_brelreservation202701011500.txt", "new");
  ASSERT_TRUE(DownloadAll());
  EXPECT_EQ(CacheFolder::Read("tale.txt"), "old");
  // A day too early, the release is not yet due.
  EXPECT_FALSE(resources->CheckNextReservationDate());

  DataManager::SetServerTime(hour);
  // The second round starts from an emptied cache and must find the release due once more.
  for (int round = 0; round < 2; ++round) {
    EXPECT_TRUE(resources->CheckNextReservationDate());
    ASSERT_TRUE(DownloadAll());
    EXPECT_EQ(CacheFolder::Read("tale.txt"), "new");
    EXPECT_FALSE(resources->CheckNextReservationDate());
    EXPECT_EQ(LoadFileList(), 0);

    ASSERT_TRUE(ClearCache());
    EXPECT_TRUE(std::filesystem::is_empty(Util::CACHE_PATH()));
    EXPECT_EQ(Util::FileVer(), -1) << "else the set is not offered again";
  }
}

TEST_F(BulkDownloadTest, WhatWasFetchedInOneLanguageDoesNotCountInTheOtherAndIsNotClearedWithIt) {
  // The release date is long past, so the timed file is fetched at once.
  ServeList({{"tale", 2, Script, Normal, 1, DateTime(2020, 1, 1)}});
  server.Serve("/tale_brelreservation202001010000", "new");
  ASSERT_TRUE(DownloadAll());
  LocalizeManager::Instance()->ChangeLanguage(Language::SimplifiedChinese);
  // A change of language drops the plan, which was made for the other one's files.
  EXPECT_FALSE(ContentUpdate::Instance()->Plan());
  // The file is due again, with its size of 1, although the other language has it.
  EXPECT_EQ(LoadFileList(), 1);

  ASSERT_TRUE(ClearCache());
  LocalizeManager::Instance()->ChangeLanguage(Language::TraditionalChinese);
  // Clearing struck only the language that was current, so the first still has its file and
  // nothing to fetch.
  EXPECT_TRUE(CacheFolder::CheckFile("tale"));
  EXPECT_EQ(LoadFileList(), 0);
}

TEST_F(BulkDownloadTest, ClearingALinkedFolderLeavesWhatLiesBesideItsTarget) {
  // The cache path ends in a slash; `parent_path` takes it off and gives the folder itself.
  const std::filesystem::path link = std::filesystem::path(Util::CACHE_PATH()).parent_path();
  const std::filesystem::path disk = link.parent_path().parent_path() / "disk";
  ASSERT_TRUE(std::filesystem::create_directories(disk / "content"));
  // `remove` takes only an empty folder, so the cache must hold nothing yet. The link then takes
  // its place.
  std::filesystem::remove(link);
  std::filesystem::create_directory_symlink(disk / "content", link);
  ASSERT_TRUE(CacheFolder::WriteAllBytes("tale", "new") && WriteFileNow(disk / "letter", "mine"));
  ASSERT_TRUE(ClearCache());
  EXPECT_FALSE(CacheFolder::CheckFile("tale"));
  // The letter lies next to the link's target, not in it, and must outlive the clearing.
  EXPECT_EQ(ReadFileNow(disk / "letter"), "mine");
}

TEST_F(BulkDownloadTest, ADamagedListIsFetchedAnewAndAWrongOneIsToldAndNotKept) {
  const auto init = [&] {
    // Forgets the list in memory, so each call has to read the kept file or fetch a new one.
    ContentUpdate::Instance()->ClearFileAssetList();
    const Running running = resources->InitFileList();
    EXPECT_TRUE(PlayUntil([&] { return running.IsOver(); }));
    return running.HasFinished();
  };
  ServeList({{"a", 1}});
  ASSERT_TRUE(CacheFolder::WriteAllBytes(FileAssetList::kFileName, "torn"));
  EXPECT_TRUE(init());
  EXPECT_TRUE(init());
  // The first call finds the torn file and fetches the list; the second is content with the kept
  // one. Hence a single request.
  EXPECT_EQ(Asked(FileAssetList::kFileName), 1);

  CacheFolder::DeleteFile(FileAssetList::kFileName);
  // One list names a file twice; the other unpacks properly but holds no list. Each has its own
  // error code.
  const std::pair<Bytes, const char*> wrong[] = {{WriteAssetList({{"a", 1}, {"a", 2}}), "00198"},
                                                 {Deflate("nonsense"), "00023"}};
  for (const auto& [list, code] : wrong) {
    server.Serve(FileAssetList::kFileName, list);
    EXPECT_FALSE(init());
    EXPECT_EQ(Dialog().errorNum, code);
    // Had a wrong list been kept, the next start would stumble over it again.
    EXPECT_FALSE(CacheFolder::CheckFile(FileAssetList::kFileName));
    TakeErrors();
  }

  ServeList({{"a", 1}});
  server.Fail({.how = Failure::Http, .path = FileAssetList::kFileName, .code = 404});
  EXPECT_FALSE(init());
  TakeErrors();
  EXPECT_TRUE(init()) << "it was away only while a new one was put in place";
}

// ---- A kill at any moment: another process downloads from this one's server ----

using DownloadingProcess = EngineFixture;

// Disabled so that an ordinary run passes over it; the kill test starts it by name in a process of
// its own. It gets its folder and server from the environment.
TEST_F(DownloadingProcess, DISABLED_StartedByTheKillTest) {
  Service<Folders>().Use(getenv("DOWNLOAD_INTO"));
  Util::SetEnvUrl({getenv("DOWNLOAD_FROM"), getenv("DOWNLOAD_FROM")});
  Util::SetEnv();
  // Made only when the list has come, because the constructor takes its files from the plan of
  // that moment.
  std::optional<BulkDownload> download;
  ContentUpdate::Instance()->LoadFileList({this, [&] { download.emplace().AddChains(kChains); }});
  ASSERT_TRUE(PlayUntil([&] { return download && download->IsFinished(); }));
  ContentUpdate::Instance()->Install(download->Version());
}

// Gives the process number without waiting; the caller has to wait for it.
pid_t StartDownloadingProcess(const std::string& url, const std::string& folder) {
  setenv("DOWNLOAD_FROM", url.c_str(), 1);
  setenv("DOWNLOAD_INTO", folder.c_str(), 1);
  // Linux's link to the running program, so the child is this same test binary.
  const std::string program = std::filesystem::read_symlink("/proc/self/exe");
  // `env -u` takes away the sharding variables. With them, GoogleTest could assign the one test to
  // another shard and the child would end without downloading.
  const char* words[] = {"env",
                         "-u",
                         "GTEST_TOTAL_SHARDS",
                         "-u",
                         "GTEST_SHARD_INDEX",
                         program.c_str(),
                         "--gtest_brief=1",
                         "--gtest_also_run_disabled_tests",
                         "--gtest_filter=DownloadingProcess.*",
                         nullptr};
  pid_t process = 0;
  if (posix_spawnp(&process, words[0], nullptr, nullptr, const_cast<char**>(words), environ) != 0) {
    throw std::runtime_error("cannot start another process");
  }
  return process;
}

TEST_F(BulkDownloadTest, AKillLeavesNoHalfFileAndTheNextStartGoesOnWhereItWas) {
  constexpr int kKills = 6;
  ServeSet();
  const TemporaryFolder device;
  // The child chooses its own cache folder, so it is found by the asset list in it. If the kill
  // came before the list was stored, the made-up name leads to no files and the count is 0.
  const auto cache_folder = [&] {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(device.Path())) {
      if (entry.path().filename() == FileAssetList::kFileName)
        return entry.path().parent_path().string() + "/";
    }
    return std::string("nowhere");
  };
  std::mt19937 random(std::random_device{}());
  int status = 0;
  for (int kill_number = 0; kill_number < kKills; ++kill_number) {
    // Each round lets 1 to 40 more requests through. Six rounds make about 240 at most, well below
    // 500, so no round can complete the set.
    const int last_request = Asked("set_") + 1 + static_cast<int>(random() % 40);
    const pid_t process = StartDownloadingProcess(server.Url(), device.Path());
    while (Asked("set_") < last_request) {
      // With `WNOHANG`, 0 means that the child still runs. This also ends the loop if the child
      // fails and asks for nothing more.
      ASSERT_EQ(waitpid(process, &status, WNOHANG), 0) << "it ended by itself";
      // A random pause makes the kill fall at different moments of a file's way.
      std::this_thread::sleep_for(std::chrono::microseconds(random() % 3000));
    }
    kill(process, SIGKILL);
    // Waits until the child is really gone, so nothing writes to the folder while the files are
    // counted.
    waitpid(process, &status, 0);
    EXPECT_LT(CountFilesIn(cache_folder()), kFiles);
  }
  // The last process is left alone and must finish the set; status 0 means that its test passed.
  waitpid(StartDownloadingProcess(server.Url(), device.Path()), &status, 0);
  EXPECT_EQ(status, 0);
  EXPECT_EQ(CountFilesIn(cache_folder()), kFiles);
  // Each kill may cost the five files in hand, one for each chain: 500 + 6 * 5 = 530 requests at
  // most.
  EXPECT_LE(Asked("set_"), kFiles + kKills * kChains) << "only the files in hand may come twice";
}

}  // namespace
}  // namespace velumen
