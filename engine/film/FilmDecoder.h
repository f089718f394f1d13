#pragma once

#include <memory>
#include <optional>

#include "engine/assets/Picture.h"
#include "engine/base/Bytes.h"

struct SwsContext;

namespace velumen {

class MediaStream;

/// Turns a film file into pictures. A damaged file ends where it stops making sense. The bytes must outlive
/// the decoder.
class FilmDecoder {
 public:
  explicit FilmDecoder(BytesView file);
  ~FilmDecoder();

  /// In seconds; 0 if it is no film.
  double Length() const { return length; }

  /// Whether `PictureAt` would have another picture than the last one.
  bool HasNewPictureAt(double seconds) const { return seconds < asked || (!at_end && seconds > shown); }
  /// The first picture that is not past at this moment. None if that is the one given last, or there is none.
  std::optional<Picture> PictureAt(double seconds);

 private:
  void Rewind();

  BytesView file;
  std::unique_ptr<MediaStream> stream;
  SwsContext* scaler = nullptr;
  double length = 0;
  double asked = 0;
  double shown = -1;
  bool at_end = false;
};

}  // namespace velumen
