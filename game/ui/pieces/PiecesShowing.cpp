#include "engine/controls/Dropdown.h"
#include "engine/templates/Showing.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

Ref<Dropdown> OpenPieces(Object& stage) {
  const Ref<QxWindow> window = Instantiate<QxWindow>("PiecesShowing", &stage);
  std::vector<std::string> years;
  for (int year = 1950; year <= 2026; ++year) years.push_back(std::to_string(year));
  const Ref<Dropdown> dropdown = window->Node().FindBelow<Dropdown>();
  dropdown->SetOptions(std::move(years));
  dropdown->SetValue(50);
  return dropdown;
}

const Showing pieces("Pieces", OpenPieces);
const Showing dropped("OpenDropdown", [](Object& stage) { OpenPieces(stage)->Open(); });

}  // namespace
}  // namespace velumen
