#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>

namespace velumen::sample {

/// Does `work(0)` to `work(count - 1)` on all cores and waits for the end. After an exception no more is
/// begun, and it is thrown here.
void SideBySide(std::size_t count, const std::function<void(std::size_t)>& work,
                std::size_t most_threads = SIZE_MAX);

}  // namespace velumen::sample
