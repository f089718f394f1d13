#include <malloc.h>

#include "engine/Engine.h"

int main() {
  // Without it the software rasteriser's memory goes back to the system every frame.
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  velumen::Engine engine;
}
