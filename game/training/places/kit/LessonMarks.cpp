/*
 * Puts small pictures, some with a number, on the lesson cards.
 */
#include "game/training/places/kit/LessonMarks.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/training/lessons/CommuButtonsView.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

namespace {
const Registered<LessonMark> registered;
}

void LessonMark::Show(std::string_view sprite, std::string_view number) {
  Node().SetActive(!sprite.empty());
  // A hidden mark keeps its old picture and number until the next Show.
  if (sprite.empty()) return;
  picture->SetSprite(sprite);
  badge->SetActive(!number.empty());
  badge->FindBelow<Label>()->SetText(number);
}

void LessonMarks::Initialize(const CommuButtonsView& cards, std::string_view name) {
  // ParamType counts from 1, the array from 0. Initialize must run before a mark is looked up.
  for (const ParamType lesson : IkuseiUtil::ParamTypeList)
    marks[ToInt(lesson) - 1] = Instantiate<LessonMark>(name, cards.GetCommuButtonTransform(lesson));
}

}  // namespace velumen::Ikusei
