/*
 * Runs one thread that does all the talking to OpenAL. Play leaves wishes in a list under the
 * mutex; the thread collects them, makes a Stream of each and feeds the streams round after round
 * until they are stopped or played out. Gain, pause and stop arrive through the atomics of the
 * shared wish and take effect at the next round. While no device is connected, loops wait for the
 * next search and other sounds are dropped.
 */
#include "engine/sound/Speaker.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <chrono>
#include <list>
#include <optional>

#include "engine/base/Log.h"
#include "engine/sound/SoundDecoder.h"

namespace velumen {
namespace {

using namespace std::chrono_literals;
using WishRef = std::shared_ptr<Speaker::Wish>;

constexpr int kBuffers = 6;
// A twentieth of a second: 48000 * 2 / 20 = 4800 values, or 2400 pairs. Six such buffers keep
// about 0.3 s in hand, against a feeding round about every 10 ms.
constexpr std::size_t kBufferSamples = SoundDecoder::kRate * SoundDecoder::kChannels / 20;
constexpr auto kFeedingPause = 10ms;
constexpr auto kIdlePause = 1s;
constexpr auto kSearchPause = 10s;

class Device {
 public:
  Device() : device(alcOpenDevice(nullptr)), context(device ? alcCreateContext(device, nullptr) : nullptr) {
    if (context) alcMakeContextCurrent(context);
  }
  Device(const Device&) = delete;
  ~Device() {
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
  }

  bool IsConnected() const {
    ALCint connected = context != nullptr;
    if (context) alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
    return connected;
  }

 private:
  ALCdevice* device;
  ALCcontext* context;
};

/// One sound on the device: a few short buffers that are filled again as they are played.
class Stream {
 public:
  // `wish` is declared before `decoder`, so it is set first and destroyed last, and holds the clip
  // for as long as the decoder reads it.
  explicit Stream(WishRef wish) : wish(std::move(wish)), decoder(this->wish->clip->file) {
    alGenSources(1, &source);
    alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);  // as it was mixed, not placed in a room
    alGenBuffers(kBuffers, buffers);
    empty.assign(buffers, buffers + kBuffers);
  }
  Stream(const Stream&) = delete;
  ~Stream() {
    alDeleteSources(1, &source);
    alDeleteBuffers(kBuffers, buffers);
  }

  /// Gives whether it goes on.
  bool Feed() {
    if (wish->stopped || !alIsSource(source)) return false;
    alSourcef(source, AL_GAIN, wish->gain);
    // Asked first: a source that runs dry after this is started in the next round, with nothing played twice.
    const bool playing = Ask(AL_SOURCE_STATE) == AL_PLAYING;
    for (int played = Ask(AL_BUFFERS_PROCESSED); played > 0; --played) {
      alSourceUnqueueBuffers(source, 1, &empty.emplace_back());
    }
    while (!empty.empty() && Fill(empty.back())) {
      alSourceQueueBuffers(source, 1, &empty.back());
      empty.pop_back();
    }
    // A buffer leaves `empty` only once it is filled and queued. So all six are here only when the
    // last has been played and no samples are left, and the tail of a sound is not cut off.
    if (empty.size() == kBuffers) return false;
    if (playing && wish->paused) alSourcePause(source);
    if (!playing && !wish->paused) alSourcePlay(source);
    return true;
  }

  const WishRef wish;

 private:
  ALint Ask(ALenum what) const {
    ALint answer = 0;
    alGetSourcei(source, what, &answer);
    return answer;
  }

  bool Fill(ALuint buffer) {
    samples.clear();
    while (samples.size() < kBufferSamples && ReadOn()) {}
    if (samples.empty()) return false;
    alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(),
                 static_cast<ALsizei>(samples.size() * sizeof(samples[0])), SoundDecoder::kRate);
    return true;
  }

  /// A loop goes on with its first sample, so it has no seam.
  bool ReadOn() {
    if (decoder->Read(samples)) return true;
    if (!wish->loop) return false;
    // Read may succeed without adding a sample, as the resampler can hold some back, so this reads
    // until one arrives. A clip that yields none gives false here instead of starting over for
    // ever.
    const std::size_t before = samples.size();
    decoder.emplace(wish->clip->file);
    while (samples.size() == before && decoder->Read(samples)) {}
    return samples.size() > before;
  }

  std::optional<SoundDecoder> decoder;
  SoundDecoder::Samples samples;
  ALuint source = 0;
  ALuint buffers[kBuffers] = {};
  std::vector<ALuint> empty;
};

}  // namespace

Speaker::Speaker() : thread(&Speaker::Run, this) {}

Speaker::~Speaker() {
  {
    std::lock_guard lock(mutex);
    closing = true;
  }
  changed.notify_all();
  thread.join();
}

void Speaker::Play(WishRef wish) {
  std::lock_guard lock(mutex);
  wishes.push_back(std::move(wish));
  changed.notify_all();
}

bool Speaker::TakeWishes(std::vector<WishRef>& into, bool in_a_hurry) {
  std::unique_lock lock(mutex);
  changed.wait_for(lock, in_a_hurry ? kFeedingPause : kIdlePause,
                   [this] { return closing || !wishes.empty(); });
  into.insert(into.end(), wishes.begin(), wishes.end());
  wishes.clear();
  return !closing;
}

void Speaker::Run() {
  std::optional<Device> device(std::in_place);
  if (!device->IsConnected()) log::Warning("there is no sound device");
  // Declared after the device, so that at the end the streams go first and delete their sources
  // while its context is still there. A list, since a Stream can be neither copied nor moved.
  std::list<Stream> streams;
  std::vector<WishRef> waiting;
  auto next_search = std::chrono::steady_clock::now() + kSearchPause;
  while (TakeWishes(waiting, !streams.empty())) {
    if (device->IsConnected()) {
      for (WishRef& wish : std::exchange(waiting, {})) streams.emplace_back(std::move(wish));
      streams.remove_if([](Stream& stream) { return !stream.Feed(); });
      continue;
    }
    for (const Stream& stream : streams) waiting.push_back(stream.wish);
    streams.clear();
    // A sound that plays once runs out on the mixer's clock meanwhile, so only loops are kept for
    // the next device.
    std::erase_if(waiting, [](const WishRef& wish) { return !wish->loop || wish->stopped; });
    if (std::chrono::steady_clock::now() < next_search) continue;
    // The old device is destroyed before the new one is made, so its destructor cannot unset the
    // new context.
    device.emplace();
    next_search = std::chrono::steady_clock::now() + kSearchPause;
  }
}

}  // namespace velumen
