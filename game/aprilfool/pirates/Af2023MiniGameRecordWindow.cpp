/*
 * Fills one row for each level with the best time and the grade worked out from it, and holds the
 * grade display that the result screen shares.
 */
#include "game/aprilfool/pirates/Af2023MiniGameRecordWindow.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "game/aprilfool/pirates/Af2023MainView.h"

namespace velumen {
namespace {

const Registered<Af2023MiniGameRecordWindow> registered;

}  // namespace

void Af2023MiniGameRecordWindow::Build() {
  for (const AfStage stage : {AfStage::Easy, AfStage::Normal, AfStage::Hard}) {
    const Object& row = *rows[ToInt(stage) - 1];
    const int time = DataManager::af2023_user_info().BestRecord(stage);
    // A time of 0 stands for no record and is shown as dashes.
    row.Child("time")->Find<AfDigits>()->Show(time > 0 ? AfStopwatchText(time) : "--:--:--");
    AfShowGrade(*row.Child("grade")->Find<Image>(), Table<Af2023ResultTable>().GradeOf(stage, time));
  }
}

void AfShowGrade(Image& image, AfGrade grade) {
  constexpr const char* kSprites[] = {"grade_A", "grade_S", "grade_SS"};
  image.Node().SetActive(grade >= AfGrade::A && grade <= AfGrade::SS);
  // The sprites start at A, whose value is 1; the range check above keeps other values from
  // reaching the array.
  if (image.Node().IsSwitchedOn()) image.SetSprite(kSprites[ToInt(grade) - 1]);
}

}  // namespace velumen
