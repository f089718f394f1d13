#pragma once

#include "engine/objects/Event.h"
#include "game/data/tables/events/EventTables.h"
#include "game/home/HomeGameWindow.h"

namespace velumen {

class CellList;
class Label;
class QxTabButton;

/// The old events, of which the player chooses one to play again (reprint).
class ReprintEventWindow : public HomeGameWindow {
 public:
  /// The server has taken the choice, and home is on its way to the event.
  Event<> OnChosen;

 private:
  void InnerOpen() override;
  void Fill();
  void RefreshContent();
  void OnEventTypeTabButton(ReprintEventTabStatus tab);
  void OnEventStoryTabButton();
  void OnHelpButton();
  void OnContentClick(MultipleReplayEventId id);

  Link<CellList> contentLoop{this, "contentLoop"};
  Links<QxTabButton> eventTypeTabButton{this, "typeTab"};
  Link<QxTabButton> eventStoryTabButton{this, "storyTab"};
  Link<Label> eventTimeText{this, "eventTimeText"}, reprintEventCountText{this, "reprintEventCountText"};
  Link<Object> reprintEventCountObj{this, "reprintEventCount"};
  Operation on_type{this, "OnEventTypeTabButton", &ReprintEventWindow::OnEventTypeTabButton};
  Operation on_story{this, "OnEventStoryTabButton", &ReprintEventWindow::OnEventStoryTabButton};
  Operation on_help{this, "OnHelpButton", &ReprintEventWindow::OnHelpButton};

  ReprintEventTabStatus tabStatus = ReprintEventTabStatus::constancy;
  bool isEventStory = false;  // only those with a story that is still to be opened
};

}  // namespace velumen
