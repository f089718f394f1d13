#pragma once

#include <atomic>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/sound/Clip.h"

namespace velumen {

/// The sound device, with the thread that decodes for it. It only follows: what plays and when it ends is
/// decided by the `Mixer` on the engine's clock. When the device goes away, or there is none, it tries again
/// now and then; loops start anew on the device that it finds.
class Speaker {
 public:
  /// What the main thread wants of one sound.
  struct Wish {
    ClipRef clip;
    bool loop = false;
    std::atomic<float> gain = 0;
    std::atomic<bool> paused = false;
    std::atomic<bool> stopped = false;
  };

  Speaker();
  ~Speaker();

  void Play(std::shared_ptr<Wish> wish);

 private:
  void Run();
  /// Waits a moment or until there is a new wish. False when the speaker closes.
  bool TakeWishes(std::vector<std::shared_ptr<Wish>>& into, bool in_a_hurry);

  std::mutex mutex;
  std::condition_variable changed;
  std::vector<std::shared_ptr<Wish>> wishes;
  bool closing = false;
  std::thread thread;
};

}  // namespace velumen
