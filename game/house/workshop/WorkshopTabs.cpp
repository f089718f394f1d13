#include "game/house/workshop/WorkshopTabs.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<WorkshopTabs> registered;

}  // namespace

void WorkshopTabs::Select(int tab) {
  for (int i = 0; i < std::ssize(tabButtons); ++i) tabButtons[i]->SetTab(i == tab);
}

void WorkshopTabs::SetBadge(int tab, int count) {
  badges.at(tab)->SetActive(count > 0);
  badges.at(tab)->FindBelow<Label>()->SetText(std::to_string(count));
}

}  // namespace velumen
