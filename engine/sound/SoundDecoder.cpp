/*
 * Pulls frames from a MediaStream and has libswresample turn each one into 16-bit pairs at one
 * rate, appended to the caller's samples. A file that holds no sound leaves no parts, so its
 * length is 0 and reading ends at once.
 */
#include "engine/sound/SoundDecoder.h"

#include "engine/sound/MediaStream.h"

extern "C" {
#include <libswresample/swresample.h>
}

namespace velumen {
namespace {

constexpr int kLowestRate = 4000;
constexpr int kHighestRate = 192000;

}  // namespace

struct SoundDecoder::Parts {
  explicit Parts(BytesView file) : stream(file) {}
  ~Parts() { swr_free(&resampler); }

  /// Fails if the kind of samples changes within the file.
  bool Convert(AVFrame* frame, Samples& into) {
    if (frame->sample_rate < kLowestRate || frame->sample_rate > kHighestRate) return false;
    if (frame->ch_layout.order == AV_CHANNEL_ORDER_UNSPEC) {
      av_channel_layout_default(&frame->ch_layout, frame->ch_layout.nb_channels);
    }
    AVFrame* converted = av_frame_alloc();
    av_channel_layout_default(&converted->ch_layout, kChannels);
    converted->format = AV_SAMPLE_FMT_S16;
    converted->sample_rate = kRate;
    // The first frame sets the resampler up for its rate, layout and format; a later one that
    // differs gives an error, which Read reports as the end. The call also allocates the samples
    // of `converted`, which has none yet.
    const bool worked = swr_convert_frame(resampler, converted, frame) >= 0;
    if (worked) {
      const auto* samples = reinterpret_cast<const std::int16_t*>(converted->data[0]);
      // nb_samples counts pairs, so 960 of them are 1920 values.
      into.insert(into.end(), samples, samples + converted->nb_samples * kChannels);
    }
    av_frame_free(&converted);
    return worked;
  }

  MediaStream stream;
  SwrContext* resampler = swr_alloc();
};

SoundDecoder::SoundDecoder(BytesView file) : parts(std::make_unique<Parts>(file)) {
  if (!parts->stream.Open(MediaStream::Kind::Sound)) parts.reset();
}

SoundDecoder::~SoundDecoder() = default;

double SoundDecoder::Length() const { return parts ? parts->stream.Length() : 0; }

bool SoundDecoder::Read(Samples& into) {
  AVFrame* frame = parts ? parts->stream.NextFrame() : nullptr;
  return frame && parts->Convert(frame, into);
}

}  // namespace velumen
