/*
 * Runs the registered benchmarks with the program's own messages turned off, and ends with 1 on
 * arguments the library does not know.
 */
#include <benchmark/benchmark.h>

#include "engine/base/Terminal.h"

int main(int count, char** words) {
  velumen::log::PrintMessages(false);  // the table would drown in them
  benchmark::Initialize(&count, words);
  if (benchmark::ReportUnrecognizedArguments(count, words)) return 1;
  benchmark::RunSpecifiedBenchmarks();
  benchmark::Shutdown();
  return 0;
}
