#pragma once

#include "game/ui/notices/ResultPanels.h"

namespace velumen {

/// A reward's window with its title and its line, and no rewards in it yet. It is not open.
Ref<EventScoreRewardWindow> MakeRewardPanel(const Ref<Object>& parent, const std::string& title,
                                            const std::string& text);

/// Opens a panel for once: its button destroys it, and then `closed` comes.
void PresentPanel(const Ref<ResultPanel>& panel, Callback<> closed);

}  // namespace velumen
