/*
 * Tests the saving of files, the check of outside names, and the preferences that rest on both
 * kinds of reading and writing. The first tests run in one engine; those of preferences start a
 * new one for each run, so that values must come back from the disk. The last test kills a saving
 * process 200 times and looks at the folder after each kill. There the round number and the text
 * must belong together, which shows up any mixture of two saves.
 */
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <random>

#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"
#include "engine/testing/EngineFixture.h"

namespace velumen {
namespace {

namespace fs = std::filesystem;
using Storage = EngineFixture;

TEST_F(Storage, ReadsSeeWhatIsStillOnItsWayAndTheDiskEndsUpTheSame) {
  Files& files = Service<Files>();
  const std::string kept = DataPath("/deep/down/kept"), gone = DataPath("gone");
  for (int i = 0; i < 50; ++i) {
    files.Write(kept, std::to_string(i));
    files.Write(gone, "x");
    files.Remove(gone);
    ASSERT_EQ(files.Read(kept), std::to_string(i));
    ASSERT_FALSE(files.Exists(gone) || files.Read(gone));
  }
  std::optional<Bytes> on_disk;
  // `on_disk` is read inside the callback, so it shows what the disk holds at the moment when all
  // is said to be written.
  files.WhenWritten({this, [&] { on_disk = ReadFileNow(kept); }});
  Play(0.1);
  EXPECT_EQ(on_disk, "49");
  EXPECT_FALSE(fs::exists(gone));
  EXPECT_EQ(fs::status(kept).permissions(), fs::perms::owner_read | fs::perms::owner_write);
}

TEST_F(Storage, TheLatestWriteTakesThePlaceOfAWaitingOneButNeverOvertakesARemoval) {
  Files& files = Service<Files>();
  const std::string path = DataPath("/often");
  for (int round = 0; round < 20; ++round) {
    for (int save = 0; save < 20; ++save) files.WriteLatest(path, std::to_string(save));
    // In odd rounds a removal stands between the writes. If the last write took the place of one
    // before the removal, the file would be gone after the flush.
    if (round % 2 == 1) files.Remove(path);
    files.WriteLatest(path, "last of " + std::to_string(round));
    files.Flush();
    EXPECT_EQ(ReadFileNow(path), "last of " + std::to_string(round));
  }
}

TEST_F(Storage, AFailedWriteIsReported) {
  // Starts as true, so only the callback can make the test pass.
  bool written = true;
  Service<Files>().Write(DataPath("file"), "x");
  // "file" is a regular file, so nothing can be made below it.
  Service<Files>().Write(DataPath("file/below"), "x", {this, [&](bool well) { written = well; }});
  Play(0.1);
  EXPECT_FALSE(written);
  EXPECT_NE(TakeErrors().find("file/below"), std::string::npos);
}

TEST(PathInside, RefusesNamesThatLeadElsewhere) {
  EXPECT_EQ(PathInside("/cache", "cards/..a.b"), "/cache/cards/..a.b");
  using std::string;
  // The zero byte needs the explicit length 3, or the string would end at it. The 300 letters are
  // beyond the longest name allowed, and "a/" and "a//b" have an empty part.
  for (const string& name :
       {string(), string("."), string("../a"), string("a/../../b"), string("/etc/x"), string("a/"),
        string("a//b"), string("..\\a"), string("a\0b", 3), string(300, 'a')}) {
    EXPECT_FALSE(PathInside("/cache", name)) << name;
  }
}

/// One run of the program.
void WithPreferences(const TemporaryFolder& folder, auto deed) {
  // The engine ends with this function, and its files are written by then. The next call starts
  // with nothing in memory.
  Engine engine;
  Service<Folders>().Use(folder.Path());
  deed(Service<Preferences>());
}

TEST(Preferences, AreWrittenAtExitAndDamageCostsOnlyItsLine) {
  const TemporaryFolder folder;
  WithPreferences(folder, [](Preferences& preferences) {
    preferences.SetInt("a count", -7);
    preferences.SetFloat("zoom", 0.1f);
    preferences.SetText("name", "two\nlines 100%");
    preferences.SetText("empty", "");
  });
  const std::string path = folder.Path() + "/data/preferences";
  // Damage on both sides of the good lines: an empty line, stray bytes, a number with a letter
  // behind it, and a last line without its line break. That 12 might be the start of a longer
  // number, so it must not count.
  ASSERT_TRUE(WriteFileNow(path, "\n\xff\xfe\ni bad 1x\n" + ReadFileNow(path).value() + "i cut 12"));

  WithPreferences(folder, [](Preferences& preferences) {
    EXPECT_EQ(preferences.GetInt("a count"), -7);
    EXPECT_EQ(preferences.GetFloat("zoom"), 0.1f);
    EXPECT_EQ(preferences.GetText("name"), "two\nlines 100%");
    EXPECT_EQ(preferences.GetText("empty", "absent"), "");
    EXPECT_EQ(preferences.GetInt("zoom", 5), 5) << "another kind";
    EXPECT_FALSE(preferences.Has("bad") || preferences.Has("cut"));
  });
}

// ---- Killed while saving ----

constexpr int kKills = 200;
constexpr std::size_t kBallast = 5000;

// Carries on from the round that the last process left. Even rounds wait for the disk and odd ones
// do not, so a kill can meet both. The first flush closes the pipe, which tells the parent that
// this process has got at least one new round onto the disk.
[[noreturn]] void SaveForEver(const TemporaryFolder& folder, int first_saved) {
  Engine engine;
  Service<Folders>().Use(folder.Path());
  Preferences& preferences = Service<Preferences>();
  for (int round = preferences.GetInt("round") + 1;; ++round) {
    preferences.SetInt("round", round);
    preferences.SetText("text", std::string(kBallast, 'a' + round % 26));
    preferences.Save();
    if (round % 2 == 0) Service<Files>().Flush();
    if (round % 2 == 0 && first_saved >= 0) close(std::exchange(first_saved, -1));
  }
}

void KillAgainAndAgain() {
  // Without a disk to wait for, more of the kills hit the middle of a write.
  if (access("/dev/shm", W_OK) == 0) setenv("TMPDIR", "/dev/shm", true);
  const TemporaryFolder folder;
  std::minstd_rand random(1);
  int last_round = 0;
  for (int kill_count = 0; kill_count < kKills; ++kill_count) {
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const pid_t child = fork();
    ASSERT_GE(child, 0);
    if (child == 0) SaveForEver(folder, ends[1]);
    // The parent's copy has to go first: while any writing end is open, the read below would not
    // return. Nothing is ever sent, so it ends with 0 once the child closes its end.
    close(ends[1]);
    char nothing;
    EXPECT_EQ(read(ends[0], &nothing, 1), 0);
    close(ends[0]);
    usleep(random() % 1500);
    kill(child, SIGKILL);
    // Only when the child is gone can nothing more change in the folder.
    waitpid(child, nullptr, 0);

    WithPreferences(folder, [&](const Preferences& preferences) {
      const int round = preferences.GetInt("round");
      // Compares with the round after the previous kill and stores this one in the same step. The
      // round must grow each time, since the child had flushed a new one before it was killed.
      EXPECT_GT(round, std::exchange(last_round, round));
      EXPECT_TRUE(preferences.GetText("text") == std::string(kBallast, 'a' + round % 26));
    });
  }
  // The preferences and at most one file that was being written, as its name is the same each
  // time.
  EXPECT_LE(std::distance(fs::directory_iterator(folder.Path() + "/data"), {}), 2) << "halves are left about";
}

TEST(KilledWhileSaving, TheNextStartFindsTheOldStateOrTheNew) {
  // A process with threads must not fork, and those of earlier tests may linger: this style starts a fresh
  // one.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  // Failures in the child process reach this one only through its exit code, 0 if there were none.
  EXPECT_EXIT((KillAgainAndAgain(), _exit(testing::Test::HasFailure())), testing::ExitedWithCode(0), "");
}

}  // namespace
}  // namespace velumen
