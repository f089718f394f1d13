#include "sample/Workers.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <fstream>
#include <future>
#include <thread>
#include <vector>

namespace velumen::sample {

void SideBySide(std::size_t count, const std::function<void(std::size_t)>& work, std::size_t most_threads) {
  std::atomic<std::size_t> next = 0;
  const auto take_turns = [&] {
    try {
      for (std::size_t i = next++; i < count; i = next++) work(i);
    } catch (...) {
      next = count;
      throw;
    }
  };
  std::vector<std::future<void>> helpers;
  const std::size_t threads =
      std::min<std::size_t>({count, most_threads, std::thread::hardware_concurrency()});
  for (std::size_t i = 1; i < threads; ++i) helpers.push_back(std::async(std::launch::async, take_turns));
  take_turns();
  for (auto& helper : helpers) helper.get();
}

void WaitForAFreeCore(const std::stop_token& stop) {
  constexpr auto kPause = std::chrono::milliseconds(500);
  const auto is_busy = [] {
    double load = 0;
    unsigned running = 0;  // or ready to
    std::ifstream("/proc/loadavg") >> load >> load >> load >> running;
    return running > std::thread::hardware_concurrency();
  };
  while (!stop.stop_requested() && is_busy()) std::this_thread::sleep_for(kPause);
}

}  // namespace velumen::sample
