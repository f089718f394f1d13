/*
 * Turns syllables into samples in stages. `ShapesOf` lays out the mouth over time, one `Shape` for
 * every 96 samples; `Tone` and `Breath` both read that list and so return buffers of the same
 * length, which `Sing` mixes index by index. It adds the buzz of the sheet, then the room, and
 * levels last, so that the echoes count in the loudness.
 */
#include "sample/voices/Singer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <random>
#include <string_view>

namespace velumen::sample {
namespace {

using Samples = std::vector<float>;
using Formants = std::array<double, 3>;

constexpr double kTurn = 2 * std::numbers::pi;
constexpr int kStep = 96;  // the mouth moves slowly: its shape is set once in so many samples
constexpr double kStepSeconds = double{kStep} / kVoiceRate;
constexpr double kTail = 0.4, kHighest = 8500;
constexpr int kMostHarmonics = 106;

struct Shape {
  double pitch = 0;  // Hz
  double tone = 0, air = 0;
  Formants formants{};
};

Formants OfVowel(char vowel) {
  constexpr Formants kVowels[] = {{780, 1180, 2500}, {520, 860, 2450},  {330, 800, 2300},  {290, 2250, 3000},
                                  {500, 1820, 2550}, {310, 1650, 2250}, {610, 1400, 2500}, {250, 1050, 2150}};
  // The place of the letter picks the row: 'i' is at 3 and gets 290, 2250, 3000. An unknown letter
  // gives `npos`, whose remainder by 8 is 7, the row of 'm'.
  return kVowels[std::string_view("aouieywm").find(vowel) % std::size(kVowels)];
}

bool IsOneOf(char letter, std::string_view letters) { return letters.find(letter) != letters.npos; }

/// Where the mouth comes from: m, n, l, w and y each begin at a vowel of their own.
Formants OfOnset(const Syllable& syllable) {
  const auto at = std::string_view("mnlwy").find(syllable.onset);
  return OfVowel(at == std::string_view::npos ? syllable.vowel : "meiui"[at]);
}

double Hertz(int pitch) { return 440 * std::exp2((pitch - 69) / 12.0); }

// Writes the shapes from the syllable's start to its end. Pitch and formants are overwritten, so
// where two syllables overlap the later one has the mouth, while tone and air keep the louder
// value. Hence syllables must be added in order of time.
void AddSyllable(std::vector<Shape>& shapes, const Syllable& syllable, double pitch_before, double soft) {
  const double pitch = Hertz(syllable.pitch), gain = std::pow(10, syllable.loudness / 20);
  const Formants from = OfOnset(syllable), to = OfVowel(syllable.vowel);
  const auto first = static_cast<std::size_t>(std::ceil(syllable.start / kStepSeconds));
  for (std::size_t i = first; i < shapes.size(); ++i) {
    const double time = std::max(0.0, i * kStepSeconds - syllable.start), share = time / syllable.length;
    Shape& shape = shapes[i];
    shape.pitch = pitch * std::pow(pitch_before / pitch, std::exp(-time / 0.035));
    const double left = std::exp(-time / (syllable.onset == ' ' ? 0.02 : 0.045));
    for (int k = 0; k < 3; ++k) shape.formants[k] = std::lerp(to[k], from[k], left);
    if (share >= 1) return;

    const double rise = std::min(1.0, time / (0.03 + 0.02 * soft));
    // A quarter sine in, a slow sinking, and a fall over the last 30%. At a share of 0.85 the last
    // two factors are about 0.66 and 0.79, together 0.52.
    double body =
        std::sin(rise * kTurn / 4) * std::pow(std::min(1.0, (1 - share) / 0.3), 0.6) * (1 - 0.25 * share);
    if (IsOneOf(syllable.onset, "mnl")) body *= 1 - 0.55 * std::exp(-time / 0.03);
    shape.tone = std::max(shape.tone, gain * body);
    const double puff =
        std::exp(-std::pow((time - 0.015) / 0.022, 2)) * (IsOneOf(syllable.onset, "htgsb") ? 1.3 : 0.35);
    shape.air = std::max(shape.air, gain * puff);
  }
}

std::vector<Shape> ShapesOf(const std::vector<Syllable>& syllables, double soft) {
  const double end = syllables.back().start + syllables.back().length + kTail;
  std::vector<Shape> shapes(static_cast<std::size_t>(end / kStepSeconds));
  const Syllable* before = nullptr;
  for (const Syllable& syllable : syllables) {
    // A gap under 60 ms counts as joined, and the voice slides from the former pitch. After a
    // longer one it starts at 0.94 of its own pitch, about a half tone below.
    const bool glides = before && before->start + before->length > syllable.start - 0.06;
    AddSyllable(shapes, syllable, glides ? Hertz(before->pitch) : Hertz(syllable.pitch) * 0.94, soft);
    before = &syllable;
  }
  return shapes;
}

/// How much of this frequency the mouth lets through.
double Mouth(const Shape& shape, double size, double frequency) {
  const double middles[] = {shape.formants[0], shape.formants[1], shape.formants[2], 3500, 4300};
  constexpr double kWidths[] = {75, 95, 150, 220, 300}, kGains[] = {1, 0.75, 0.42, 0.22, 0.12};
  double sum = 0.012;
  for (int k = 0; k < 5; ++k) {
    // One width away from its middle a resonance has half its gain left. The small start of `sum`
    // keeps frequencies far from all five from vanishing.
    const double off = (frequency - middles[k] * size) / kWidths[k];
    sum += kGains[k] / (1 + off * off);
  }
  return sum;
}

// A second-order filter that passes its middle, the geometric mean of the bounds, at full
// strength. `held1` and `held2` carry the past from call to call, so each stream needs a filter of
// its own and its samples in order.
class BandPass {
 public:
  BandPass(double low, double high) {
    const double middle = std::sqrt(low * high), angle = kTurn * middle / kVoiceRate;
    const double alpha = std::sin(angle) * (high - low) / (2 * middle);
    gain = alpha / (1 + alpha);
    feed1 = -2 * std::cos(angle) / (1 + alpha);
    feed2 = (1 - alpha) / (1 + alpha);
  }

  double operator()(double in) {
    const double out = gain * in + held1;
    held1 = held2 - feed1 * out;
    held2 = -gain * in - feed2 * out;
    return out;
  }

 private:
  double gain, feed1, feed2, held1 = 0, held2 = 0;
};

float Peak(const Samples& samples) {
  float peak = 1e-9f;
  for (float sample : samples) peak = std::max(peak, std::abs(sample));
  return peak;
}

/// The harmonics of the pitch, each as loud as the mouth lets it be.
Samples Tone(const std::vector<Shape>& shapes, const Throat& throat) {
  Samples samples(shapes.size() * kStep);
  double levels[kMostHarmonics] = {}, slopes[kMostHarmonics];
  double phase = 0, pitch = 200;
  const double swing = std::exp2(throat.tremble / 1200) - 1;
  for (std::size_t i = 0; i < shapes.size(); ++i) {
    const Shape& shape = shapes[i];
    // A shape that no syllable has touched has pitch 0; the former pitch goes on there, so that
    // fading harmonics do not jump.
    if (shape.pitch > 0) pitch = shape.pitch;
    int count = 0;
    for (int k = 0; k < kMostHarmonics; ++k) {
      const double frequency = (k + 1) * pitch;
      const bool sounds = frequency < kHighest && shape.tone > 0;
      const double wanted = sounds ? Mouth(shape, throat.size, frequency) *
                                         std::pow(k + 1, -0.75 - 0.35 * throat.soft) * shape.tone
                                   : 0;
      // Levels move to their goal in a straight line over the 96 samples, since a jump would
      // click. `count` still includes harmonics that are fading out and leaves off the silent ones
      // above.
      slopes[k] = (wanted - levels[k]) / kStep;
      if (std::abs(slopes[k]) > 1e-12 || sounds) count = k + 1;
    }
    const double trembling =
        1 + swing * std::sin(kTurn * 5.3 * i * kStepSeconds) * std::min(1.0, shape.tone * 1.2);
    for (int n = 0; n < kStep; ++n) {
      // The phase is summed up instead of computed from the time, so a change of pitch bends the
      // wave without a break.
      phase += kTurn * pitch * trembling / kVoiceRate;
      // sin((k + 1)x) = 2 cos(x) sin(kx) - sin((k - 1)x)
      const double twice_cosine = 2 * std::cos(phase);
      double sine = std::sin(phase), lower = 0, sum = 0;
      for (int k = 0; k < count; ++k) {
        sum += sine * (levels[k] += slopes[k]);
        const double higher = twice_cosine * sine - lower;
        lower = sine;
        sine = higher;
      }
      samples[i * kStep + n] = static_cast<float>(sum);
    }
  }
  return samples;
}

/// Noise, shaped by the same mouth.
Samples Breath(const std::vector<Shape>& shapes, const Throat& throat) {
  Samples samples(shapes.size() * kStep);
  // The default seed gives the same noise at each call. One generator runs through all bands, so
  // they do not repeat each other.
  std::minstd_rand random;
  constexpr double kEdges[] = {300, 700, 1300, 2300, 3800, 7000};
  for (int band = 0; band < 5; ++band) {
    const double low = kEdges[band], high = kEdges[band + 1];
    BandPass filter(low, high);
    // Noise from -1 to 1 has a variance of 1/3, and a narrow band lets less of it through. This
    // factor evens that out: about 7.6 for 300 to 700 Hz, 2.7 for 3800 to 7000.
    const double evenly = std::sqrt(3.0 * kVoiceRate / (std::numbers::pi * (high - low)));
    for (std::size_t i = 0; i < shapes.size(); ++i) {
      const Shape& shape = shapes[i];
      const double flow = 0.66 * shape.tone * throat.breath + shape.air * (0.12 + 0.5 * throat.breath);
      const double level = 0.5 * evenly * flow * Mouth(shape, throat.size, std::sqrt(low * high));
      for (int n = 0; n < kStep; ++n)
        samples[i * kStep + n] += filter(level * (2.0 * random() / random.max() - 1));
    }
  }
  return samples;
}

/// Echoes that die within half a second.
void AddRoom(Samples& samples) {
  const Samples dry = samples;
  for (const int delay : {557, 743, 887, 1021}) {
    // Each round loses so much that half a second makes 60 dB: for 557 samples the factor is about
    // 0.73, and 12000 / 557 rounds bring it to 0.001.
    const float fading = std::pow(10.0f, -3.0f * delay / (0.5f * kVoiceRate));
    Samples echo(dry.size());
    for (std::size_t n = delay; n < dry.size(); ++n) {
      echo[n] = (dry[n - delay] + echo[n - delay]) * fading;
      samples[n] += 0.08f * echo[n];
    }
  }
}

void Level(Samples& samples) {
  constexpr double kWanted = 0.1, kMost = 0.8;  // -20 dB, and peaks at -2
  double energy = 1e-9;
  for (float sample : samples) energy += sample * sample;
  const double sounding = samples.size() - kTail * kVoiceRate / 2;
  // The smaller gain wins. At an RMS of 0.05 and a peak of 0.5 the first asks for 2 and the second
  // for 1.6, so the peaks stay at 0.8.
  const double gain = std::min(kWanted / std::sqrt(energy / sounding), kMost / Peak(samples));
  for (float& sample : samples) sample *= gain;
}

}  // namespace

std::vector<float> Sing(const std::vector<Syllable>& syllables, const Throat& throat) {
  if (syllables.empty()) return {};
  const std::vector<Shape> shapes = ShapesOf(syllables, throat.soft);
  Samples samples = Tone(shapes, throat);
  const Samples breath = Breath(shapes, throat);
  const float peak = Peak(samples);
  BandPass sheet(700, 4200);
  for (std::size_t n = 0; n < samples.size(); ++n) {
    // Divided by the peak, the tone drives `tanh` equally hard in a soft and a loud mood.
    const float tone = samples[n] / peak;
    samples[n] = 0.8 * tone + throat.buzz * sheet(std::tanh(3.5f * std::max(0.0f, tone))) + 0.55 * breath[n];
  }
  AddRoom(samples);
  Level(samples);
  return samples;
}

}  // namespace velumen::sample
