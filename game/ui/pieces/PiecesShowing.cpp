/*
 * Registers three showings that put the small pieces of the interface on a stage with sample data.
 * `OpenPieces` builds the window with the dropdown and gives that dropdown back, so the second
 * showing can open it on top of what the first one shows. The third logs the sample game in before
 * it builds its window, then fills the pieces in it.
 */
#include "engine/Engine.h"
#include "engine/controls/Dropdown.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/items/RewardLight.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/widgets/CountChooser.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

Ref<Dropdown> OpenPieces(Object& stage) {
  const Ref<QxWindow> window = Instantiate<QxWindow>("PiecesShowing", &stage);
  std::vector<std::string> years;
  for (int year = 1950; year <= 2026; ++year) years.push_back(std::to_string(year));
  const Ref<Dropdown> dropdown = window->Node().FindBelow<Dropdown>();
  dropdown->SetOptions(std::move(years));
  // The value is a position in the options, counted from 0: 50 stands for the year 2000.
  dropdown->SetValue(50);
  return dropdown;
}

const Showing pieces("Pieces", OpenPieces);
const Showing dropped("OpenDropdown", [](Object& stage) { OpenPieces(stage)->Open(); });

const Showing screen_pieces("ScreenPieces", [](Object& stage) {
  Service<SampleGame>().LogIn();
  const Ref<Object> window = Instantiate("ScreenPiecesShowing", &stage);
  std::vector<RewardInfo> items;
  for (int id = 1; id <= 9; ++id) items.push_back(RewardInfo(RewardType::item, id, id * 400));
  // The third item, with id 3 and a count of 1200.
  window->FindBelow<RewardLight>()->Show(items[2]);
  window->FindBelow<CountChooser>()->SetRange(1, 99);
  window->FindBelow<CellList>()->Show<PresentItem>(items);
  // A second list gets no rows, so that its empty state can be seen too.
  player::Find("none")->Find<CellList>()->Show<PresentItem>(std::vector<RewardInfo>());
});

}  // namespace
}  // namespace velumen
