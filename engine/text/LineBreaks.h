#pragma once

#include <vector>

#include "engine/text/RichText.h"

struct UBreakIterator;

namespace velumen {

/// Unicode's rules for where a line may end: between words and between ideographs, but not before "。" or
/// after "「". Setting them up is slow, so there is one: `Service<LineBreaks>()`.
class LineBreaks {
 public:
  LineBreaks();
  LineBreaks(const LineBreaks&) = delete;
  ~LineBreaks();

  /// For each character: may a new line begin with it?
  std::vector<bool> Find(const RichText& text);

 private:
  UBreakIterator* rules;
};

}  // namespace velumen
