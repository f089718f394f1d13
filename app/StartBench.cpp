#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>

#include <chrono>
#include <filesystem>

#include "engine/storage/Folders.h"

namespace velumen {
namespace {

/// How long the program beside this one runs with this option, in seconds. It draws to no display.
double TimeOf(const char* option, const std::string& data_folder) {
  const std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("velumen");
  const std::string data = "XDG_DATA_HOME=" + data_folder;
  const char* words[] = {"env", "SDL_VIDEODRIVER=offscreen", data.c_str(), program.c_str(), option, nullptr};
  posix_spawn_file_actions_t quiet;
  posix_spawn_file_actions_init(&quiet);
  posix_spawn_file_actions_addopen(&quiet, STDERR_FILENO, "/dev/null", O_WRONLY, 0);

  const auto start = std::chrono::steady_clock::now();
  pid_t child = 0;
  int status = -1;
  if (posix_spawnp(&child, "env", &quiet, nullptr, const_cast<char**>(words), environ) == 0)
    waitpid(child, &status, 0);
  posix_spawn_file_actions_destroy(&quiet);
  if (status != 0) throw std::runtime_error(program + " " + option + " failed");
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

/// From the program's start to the first drawn frame of the splash. It may take 80 ms more than an empty
/// window with the same libraries.
void Start(benchmark::State& state) {
  const TemporaryFolder data;
  TimeOf("--first-frame", data.Path());  // warms the files
  double game = 0, empty = 0;
  for (auto _ : state) {
    const double took = TimeOf("--first-frame", data.Path());
    state.SetIterationTime(took);
    game += took;
    empty += TimeOf("--empty-frame", data.Path());
  }
  state.counters["empty_window_ms"] = {empty * 1000, benchmark::Counter::kAvgIterations};
  state.counters["more_ms"] = {(game - empty) * 1000, benchmark::Counter::kAvgIterations};
}
BENCHMARK(Start)->UseManualTime()->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velumen
