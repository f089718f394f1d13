#include "engine/base/Allocator.h"

#include <malloc.h>

namespace velumen {
namespace {

// Pictures and the software rasteriser take and free megabytes at a time. Left alone, the allocator gives
// them back to the system each time, and two fifths of all drawing is spent in the kernel.
[[gnu::constructor]] void KeepFreedMemory() {
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  mallopt(M_TOP_PAD, 64 << 20);
}

}  // namespace

void GiveBackFreedMemory() { malloc_trim(0); }

}  // namespace velumen
