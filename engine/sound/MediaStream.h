#pragma once

#include "engine/base/Bytes.h"

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVIOContext;
struct AVPacket;
struct AVStream;

namespace velumen {

/// The sound or the pictures of a file in memory, frame by frame, as FFmpeg gives them. The bytes must
/// outlive it. For the decoders of sound and film.
class MediaStream {
 public:
  enum class Kind { Sound, Pictures };

  explicit MediaStream(BytesView file);
  MediaStream(const MediaStream&) = delete;
  ~MediaStream();

  /// False if the file holds nothing of this kind.
  bool Open(Kind kind);
  /// In seconds, as the file says.
  double Length() const { return length; }

  /// Null at the end. The frame holds until the next call.
  AVFrame* NextFrame();
  /// When a frame is due, in seconds.
  double TimeOf(const AVFrame& frame) const;

  struct Cursor {
    BytesView file;
    std::size_t at = 0;
  };

 private:
  bool FindStream(Kind kind);

  Cursor cursor;
  AVIOContext* input;
  AVPacket* packet;
  AVFrame* frame;
  AVFormatContext* format = nullptr;
  AVStream* stream = nullptr;
  AVCodecContext* codec = nullptr;
  double length = 0;
};

}  // namespace velumen
