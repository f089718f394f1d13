#include "engine/sound/MediaStream.h"

#include <cstring>
#include <mutex>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

namespace velumen {
namespace {

// Other formats are play lists, which would open files and addresses that the bytes name.
constexpr const char* kFormats = "ogg,wav,mp3,flac,mov,matroska";
constexpr int kReadSize = 4096;
constexpr double kLongest = 3600;
constexpr int kMostPixels = 4096 * 4096;

int ReadBytes(void* opaque, std::uint8_t* into, int most) {
  MediaStream::Cursor& cursor = *static_cast<MediaStream::Cursor*>(opaque);
  const BytesView piece = cursor.file.substr(cursor.at, most);
  if (piece.empty()) return AVERROR_EOF;
  std::memcpy(into, piece.data(), piece.size());
  cursor.at += piece.size();
  return static_cast<int>(piece.size());
}

std::int64_t SeekBytes(void* opaque, std::int64_t to, int whence) {
  MediaStream::Cursor& cursor = *static_cast<MediaStream::Cursor*>(opaque);
  if (whence == AVSEEK_SIZE) return std::ssize(cursor.file);
  if (whence != SEEK_SET || to < 0 || to > std::ssize(cursor.file)) return AVERROR(EINVAL);
  cursor.at = to;
  return to;
}

}  // namespace

MediaStream::MediaStream(BytesView file)
    : cursor{file},
      input(avio_alloc_context(static_cast<std::uint8_t*>(av_malloc(kReadSize)), kReadSize, 0, &cursor,
                               ReadBytes, nullptr, SeekBytes)),
      packet(av_packet_alloc()),
      frame(av_frame_alloc()) {
  static std::once_flag silenced;
  std::call_once(silenced, av_log_set_level, AV_LOG_QUIET);
}

MediaStream::~MediaStream() {
  av_frame_free(&frame);
  av_packet_free(&packet);
  avcodec_free_context(&codec);
  avformat_close_input(&format);
  av_freep(&input->buffer);
  avio_context_free(&input);
}

bool MediaStream::Open(Kind kind) {
  format = avformat_alloc_context();
  format->pb = input;
  format->format_whitelist = av_strdup(kFormats);
  // Or the first 32 packets of each WAV file are searched for other formats, which costs more than playing
  // it.
  format->max_probe_packets = 1;
  if (avformat_open_input(&format, nullptr, nullptr, nullptr) < 0) return false;
  // Most files tell all in their head; only for the others it is worth reading ahead.
  if (!FindStream(kind) && (avformat_find_stream_info(format, nullptr) < 0 || !FindStream(kind)))
    return false;
  const AVCodec* decoder = avcodec_find_decoder(stream->codecpar->codec_id);
  if (!decoder) return false;
  codec = avcodec_alloc_context3(decoder);
  codec->pkt_timebase = stream->time_base;
  codec->max_pixels = kMostPixels;
  return avcodec_parameters_to_context(codec, stream->codecpar) >= 0 &&
         avcodec_open2(codec, decoder, nullptr) >= 0;
}

bool MediaStream::FindStream(Kind kind) {
  const AVMediaType type = kind == Kind::Sound ? AVMEDIA_TYPE_AUDIO : AVMEDIA_TYPE_VIDEO;
  const int index = av_find_best_stream(format, type, -1, -1, nullptr, 0);
  if (index < 0) return false;
  stream = format->streams[index];
  length = stream->duration > 0 ? static_cast<double>(stream->duration) * av_q2d(stream->time_base)
                                : static_cast<double>(format->duration) / AV_TIME_BASE;
  return length > 0 && length <= kLongest;
}

AVFrame* MediaStream::NextFrame() {
  int result;
  while ((result = avcodec_receive_frame(codec, frame)) == AVERROR(EAGAIN)) {
    if (av_read_frame(format, packet) < 0) {
      if (avcodec_send_packet(codec, nullptr) < 0) return nullptr;
      continue;
    }
    // A packet that does not decode is a short gap; the next one may be whole again.
    if (packet->stream_index == stream->index) avcodec_send_packet(codec, packet);
    av_packet_unref(packet);
  }
  return result >= 0 ? frame : nullptr;
}

double MediaStream::TimeOf(const AVFrame& of) const {
  return static_cast<double>(of.best_effort_timestamp) * av_q2d(stream->time_base);
}

}  // namespace velumen
