#include "engine/sound/SoundDecoder.h"

#include <algorithm>
#include <cstring>
#include <mutex>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
}

namespace velumen {
namespace {

// Other formats are play lists, which would open files and addresses that the bytes name.
constexpr const char* kFormats = "ogg,wav,mp3,flac,mov,matroska";
constexpr int kReadSize = 4096;
constexpr int kLowestRate = 4000;
constexpr int kHighestRate = 192000;
constexpr double kLongestSound = 3600;

struct Cursor {
  BytesView file;
  std::size_t at = 0;
};

int ReadBytes(void* opaque, std::uint8_t* into, int most) {
  Cursor& cursor = *static_cast<Cursor*>(opaque);
  const BytesView piece = cursor.file.substr(cursor.at, most);
  if (piece.empty()) return AVERROR_EOF;
  std::memcpy(into, piece.data(), piece.size());
  cursor.at += piece.size();
  return static_cast<int>(piece.size());
}

std::int64_t SeekBytes(void* opaque, std::int64_t to, int whence) {
  Cursor& cursor = *static_cast<Cursor*>(opaque);
  if (whence == AVSEEK_SIZE) return std::ssize(cursor.file);
  if (whence != SEEK_SET || to < 0 || to > std::ssize(cursor.file)) return AVERROR(EINVAL);
  cursor.at = to;
  return to;
}

}  // namespace

struct SoundDecoder::Parts {
  explicit Parts(BytesView file) : cursor{file} {}
  ~Parts() {
    swr_free(&resampler);
    av_frame_free(&frame);
    av_packet_free(&packet);
    avcodec_free_context(&codec);
    avformat_close_input(&format);
    av_freep(&input->buffer);
    avio_context_free(&input);
  }

  bool Open() {
    format = avformat_alloc_context();
    format->pb = input;
    format->format_whitelist = av_strdup(kFormats);
    if (avformat_open_input(&format, nullptr, nullptr, nullptr) < 0) return false;
    if (!FindStream() && (avformat_find_stream_info(format, nullptr) < 0 || !FindStream())) return false;
    const AVCodec* kind = avcodec_find_decoder(stream->codecpar->codec_id);
    if (!kind) return false;
    codec = avcodec_alloc_context3(kind);
    codec->pkt_timebase = stream->time_base;
    return avcodec_parameters_to_context(codec, stream->codecpar) >= 0 &&
           avcodec_open2(codec, kind, nullptr) >= 0;
  }

  /// Most files tell all in their head; only for the others it is worth reading ahead.
  bool FindStream() {
    const int index = av_find_best_stream(format, AVMEDIA_TYPE_AUDIO, -1, -1, nullptr, 0);
    if (index < 0) return false;
    stream = format->streams[index];
    length = stream->duration > 0 ? static_cast<double>(stream->duration) * av_q2d(stream->time_base)
                                  : static_cast<double>(format->duration) / AV_TIME_BASE;
    return length > 0 && length <= kLongestSound;
  }

  bool NextFrame() {
    int result;
    while ((result = avcodec_receive_frame(codec, frame)) == AVERROR(EAGAIN)) {
      if (av_read_frame(format, packet) < 0) {
        if (avcodec_send_packet(codec, nullptr) < 0) return false;
        continue;
      }
      // A packet that does not decode is a short gap; the next one may be sound again.
      if (packet->stream_index == stream->index) avcodec_send_packet(codec, packet);
      av_packet_unref(packet);
    }
    return result >= 0;
  }

  /// Fails if the kind of samples changes within the file.
  bool Convert(Samples& into) {
    if (frame->sample_rate < kLowestRate || frame->sample_rate > kHighestRate) return false;
    if (frame->ch_layout.order == AV_CHANNEL_ORDER_UNSPEC) {
      av_channel_layout_default(&frame->ch_layout, frame->ch_layout.nb_channels);
    }
    AVFrame* converted = av_frame_alloc();
    av_channel_layout_default(&converted->ch_layout, kChannels);
    converted->format = AV_SAMPLE_FMT_S16;
    converted->sample_rate = kRate;
    const bool worked = swr_convert_frame(resampler, converted, frame) >= 0;
    if (worked) {
      const auto* samples = reinterpret_cast<const std::int16_t*>(converted->data[0]);
      into.insert(into.end(), samples, samples + converted->nb_samples * kChannels);
    }
    av_frame_free(&converted);
    return worked;
  }

  Cursor cursor;
  AVIOContext* input = avio_alloc_context(static_cast<std::uint8_t*>(av_malloc(kReadSize)), kReadSize, 0,
                                          &cursor, ReadBytes, nullptr, SeekBytes);
  AVFormatContext* format = nullptr;
  AVStream* stream = nullptr;
  AVCodecContext* codec = nullptr;
  AVPacket* packet = av_packet_alloc();
  AVFrame* frame = av_frame_alloc();
  SwrContext* resampler = swr_alloc();
  double length = 0;
};

SoundDecoder::SoundDecoder(BytesView file) : parts(std::make_unique<Parts>(file)) {
  static std::once_flag silenced;
  std::call_once(silenced, av_log_set_level, AV_LOG_QUIET);
  if (!parts->Open()) parts.reset();
}

SoundDecoder::~SoundDecoder() = default;

double SoundDecoder::Length() const { return parts ? parts->length : 0; }

bool SoundDecoder::Read(Samples& into) { return parts && parts->NextFrame() && parts->Convert(into); }

}  // namespace velumen
