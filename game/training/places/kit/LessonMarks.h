#pragma once

#include <array>

#include "engine/templates/Link.h"
#include "game/training/model/Definitions.h"

namespace velumen {
class Image;
}

namespace velumen::Ikusei {

class CommuButtonsView;

/// A small picture on top of a lesson's card or a button, perhaps with a number.
class LessonMark : public Component {
 public:
  /// Without a picture it is hidden.
  void Show(std::string_view sprite, std::string_view number = {});

 private:
  Link<Image> picture{this, "picture"};
  Link<Object> badge{this, "badge"};
};

/// One mark on each of the five cards.
class LessonMarks {
 public:
  /// Of a template whose root is a `LessonMark`.
  void Initialize(const CommuButtonsView& cards, std::string_view name = "LessonMark");
  LessonMark& operator[](ParamType lesson) const { return *marks.at(ToInt(lesson) - 1); }

 private:
  std::array<Ref<LessonMark>, IkuseiDefine::ParamTypeNum> marks;
};

}  // namespace velumen::Ikusei
