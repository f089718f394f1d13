#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <stop_token>

namespace velumen::sample {

/// Does `work(0)` to `work(count - 1)` on all cores and waits for the end. After an exception no more is
/// begun, and it is thrown here.
void SideBySide(std::size_t count, const std::function<void(std::size_t)>& work,
                std::size_t most_threads = SIZE_MAX);

/// For threads that give way to all others. Between two pictures they wait while the machine is busy: what
/// draws text holds locks of its libraries, and whoever needs them would wait for a thread that hardly runs.
void WaitForAFreeCore(const std::stop_token& stop);

}  // namespace velumen::sample
