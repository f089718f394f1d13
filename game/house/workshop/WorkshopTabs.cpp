/*
 * Hands the choice of a tab to the shared tab buttons and keeps each badge's number and visibility
 * in step with its count.
 */
#include "game/house/workshop/WorkshopTabs.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/ui/buttons/Tabs.h"

namespace velumen {
namespace {

const Registered<WorkshopTabs> registered;

}  // namespace

void WorkshopTabs::Select(int tab) { ChooseTab(tabButtons, tab); }

void WorkshopTabs::SetBadge(int tab, int count) {
  badges.at(tab)->SetActive(count > 0);
  badges.at(tab)->FindBelow<Label>()->SetText(std::to_string(count));
}

}  // namespace velumen
