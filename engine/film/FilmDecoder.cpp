/*
 * Decodes a film forwards, on demand. PictureAt reads frames until one is due at or after the
 * asked time and turns it into RGBA; a time before the last one asked for reopens the file and
 * decodes from its first frame again.
 */
#include "engine/film/FilmDecoder.h"

#include "engine/sound/MediaStream.h"

extern "C" {
#include <libavutil/frame.h>
#include <libswscale/swscale.h>
}

namespace velumen {

FilmDecoder::FilmDecoder(BytesView file) : file(file) { Rewind(); }
FilmDecoder::~FilmDecoder() { sws_freeContext(scaler); }

void FilmDecoder::Rewind() {
  stream = std::make_unique<MediaStream>(file);
  at_end = !stream->Open(MediaStream::Kind::Pictures);
  length = at_end ? 0 : stream->Length();
  shown = -1;
}

std::optional<Picture> FilmDecoder::PictureAt(double seconds) {
  if (!HasNewPictureAt(seconds)) return std::nullopt;
  if (seconds < asked) Rewind();
  asked = seconds;
  const AVFrame* frame = nullptr;
  // With frames at 0, 0.04 and 0.08, asking a fresh stream for 0.05 passes over the first two and
  // stops at 0.08.
  while (!at_end && shown < seconds) {
    frame = stream->NextFrame();
    at_end = !frame;
    if (frame) shown = stream->TimeOf(*frame);
  }
  if (!frame) return std::nullopt;

  // Gives back the same scaler while size and format stay the same, and replaces it when they
  // change within a film.
  scaler = sws_getCachedContext(scaler, frame->width, frame->height,
                                static_cast<AVPixelFormat>(frame->format), frame->width, frame->height,
                                AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
  if (!scaler) return std::nullopt;
  Picture picture{frame->width, frame->height};
  const int strides[4] = {frame->width * 4};
  const std::size_t size = static_cast<std::size_t>(strides[0]) * frame->height;
  constexpr std::size_t kOverrun = 64;  // the scaler writes whole vectors, also at the end of the last row
  picture.pixels.resize(size + kOverrun);
  std::uint8_t* const planes[4] = {reinterpret_cast<std::uint8_t*>(picture.pixels.data())};
  sws_scale(scaler, frame->data, frame->linesize, 0, frame->height, planes, strides);
  picture.pixels.resize(size);
  return picture;
}

}  // namespace velumen
