#pragma once

#include <vector>

#include "engine/objects/Object.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {

/// Lights one tab of a group, counted from 0; none if there is no such tab.
inline void ChooseTab(const std::vector<Ref<QxTabButton>>& tabs, int chosen) {
  for (int i = 0; i < std::ssize(tabs); ++i) tabs[i]->SetTab(i == chosen);
}

/// The same where each tab has a page, of which only the chosen one is seen.
inline void ChooseTab(const std::vector<Ref<QxTabButton>>& tabs, const std::vector<Ref<Object>>& pages,
                      int chosen) {
  for (int i = 0; i < std::ssize(tabs); ++i) {
    tabs[i]->SetTab(i == chosen);
    pages[i]->SetActive(i == chosen);
  }
}

}  // namespace velumen
