#include <gtest/gtest.h>
#include <sys/resource.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <filesystem>
#include <semaphore>
#include <thread>

#include "sample/Cache.h"
#include "sample/Workers.h"

namespace velumen::sample {
namespace {

class SampleCache : public testing::Test {
 protected:
  ~SampleCache() override { std::filesystem::remove_all(folder); }

  Bytes Get(std::uintmax_t leaves_free = 0) {
    return Cache(folder, leaves_free).Get("key", [&] {
      ++made;
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      return Bytes(100, 'x');
    });
  }

  const std::string folder = testing::TempDir() + "velumen-cache-" + std::to_string(getpid());
  std::atomic<int> made = 0;
};

TEST_F(SampleCache, ManyWhoAskAtOnceMakeItOnce) {
  SideBySide(8, [&](std::size_t) { EXPECT_EQ(Get(), Bytes(100, 'x')); });
  EXPECT_EQ(made, 1);
}

TEST_F(SampleCache, NobodyWaitsForAThreadThatGivesWay) {
  std::binary_semaphore begun(0), served(0);
  std::jthread ahead([&] {
    setpriority(PRIO_PROCESS, gettid(), 19);
    Cache(folder).Get("key", [&] {
      begun.release();
      EXPECT_TRUE(served.try_acquire_for(std::chrono::seconds(20)));
      return Bytes(100, 'x');
    });
  });
  begun.acquire();
  Get();
  served.release();
  ahead.join();
  EXPECT_EQ(Get(), Bytes(100, 'x'));
  EXPECT_EQ(made, 1);
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
}

TEST_F(SampleCache, WhatWasHalfWrittenOrFailedIsMadeAgain) {
  EXPECT_THROW(Cache(folder).Get("key", []() -> Bytes { throw std::runtime_error("no"); }),
               std::runtime_error);
  Get();
  std::filesystem::resize_file(*std::filesystem::directory_iterator(folder), 50);
  EXPECT_EQ(Get(), Bytes(100, 'x'));
  EXPECT_EQ(made, 2);
}

TEST_F(SampleCache, AFullDiskKeepsNothingButWhoAsksAgainNeedNotWaitAgain) {
  Get(UINTMAX_MAX);
  EXPECT_FALSE(Cache(folder).Has("key"));

  // Here a file ends in its middle, as on a disk that gets full while it is written.
  const auto handler = signal(SIGXFSZ, SIG_IGN);
  rlimit before;
  getrlimit(RLIMIT_FSIZE, &before);
  const rlimit small{50, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &small);
  EXPECT_EQ(Get(), Bytes(100, 'x'));
  setrlimit(RLIMIT_FSIZE, &before);
  signal(SIGXFSZ, handler);
  EXPECT_FALSE(Cache(folder).Has("key"));

  Get();
  EXPECT_TRUE(Cache(folder).Has("key"));
  EXPECT_EQ(made, 1);
}

TEST_F(SampleCache, WorksWhereNothingCanBeWritten) {
  EXPECT_EQ(Cache("/dev/null/cache").Get("key", [] { return "made"; }), "made");
}

}  // namespace
}  // namespace velumen::sample
