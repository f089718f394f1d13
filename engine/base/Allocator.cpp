#include "engine/base/Allocator.h"

#include <malloc.h>

namespace velumen {
namespace {

// Pictures and the software rasteriser take and free megabytes at a time. Left alone, the allocator gives
// them back to the system each time, and two fifths of all drawing is spent in the kernel.
//
// But it would also keep them apart for each thread, and the sample world draws on dozens: that came to
// gigabytes. Two heaps are enough, and the sheets that figures are cut from, larger than any frame's share,
// go back at once.
[[gnu::constructor]] void KeepFreedMemory() {
  mallopt(M_ARENA_MAX, 2);
  mallopt(M_MMAP_THRESHOLD, 8 << 20);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  mallopt(M_TOP_PAD, 64 << 20);
}

}  // namespace

void GiveBackFreedMemory() { malloc_trim(0); }

}  // namespace velumen
