#include "engine/sound/Mixer.h"

#include <cmath>
#include <cstdlib>

#include "engine/Engine.h"
#include "engine/base/Root.h"
#include "engine/sound/Playback.h"
#include "engine/sound/Speaker.h"

namespace velumen {

Mixer::Mixer() : advanced_to(Engine::Get().time.real) {
  Engine::Get().At(Engine::Step::Animation).Add(this, &Mixer::Advance);
}

Mixer::~Mixer() = default;

void Mixer::OpenDevice() {
  // Without ours the library binds the sound to the output that it began with.
  setenv("ALSOFT_CONF", FromRoot("engine/sound/alsoft.conf").c_str(), false);
  if (!speaker) speaker = std::make_unique<Speaker>();
}

std::vector<std::string> Mixer::Playing() const {
  std::vector<std::string> names;
  for (const auto& playback : playbacks) {
    if (!playback->over) names.push_back(playback->wish->clip->name);
  }
  return names;
}

void Mixer::Add(std::shared_ptr<Playback> playback) {
  Advance();  // the time that this frame took was over before the new sound began
  playback->wish->gain = GainOf(*playback);
  if (speaker) speaker->Play(playback->wish);
  playbacks.push_back(std::move(playback));
}

void Mixer::Advance() {
  const double now = Engine::Get().time.real;
  const double passed = now - std::exchange(advanced_to, now);
  for (const auto& playback : playbacks) {
    Speaker::Wish& wish = *playback->wish;
    wish.gain = GainOf(*playback);
    if (!wish.paused) playback->position += passed;
    if (playback->position < wish.clip->length - kHair) continue;
    // The device is a little behind the clock, so it is not told to stop: it plays the last samples out.
    if (!wish.loop) playback->over = true;
    playback->position = wish.loop ? std::fmod(playback->position, wish.clip->length) : wish.clip->length;
  }
  std::erase_if(playbacks, [](const auto& playback) { return playback->over; });
}

float Mixer::GainOf(const Playback& playback) const {
  const float group = GroupDecibels(playback.group);
  return group <= kSilentDecibels ? 0 : playback.volume * std::pow(10.0f, group / 20);
}

}  // namespace velumen
