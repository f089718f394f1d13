#pragma once

// What the list of the running tower's stories asks and tells.

#include <string>

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// How a locked story opens.
struct RovoraStoryCondition {
  std::string body;
  std::string time;  ///< only the prologue and the epilogue have one

  static RovoraStoryCondition OfStory(EventId eventId, int scenarioId);
  static RovoraStoryCondition OfMiniConversation(EventId eventId, int talkId);
};

class RovoraStoryGenericOpenConditionPurposeWindow : public QxWindow {
 public:
  void OpenWindow(const RovoraStoryCondition& condition);

 private:
  Link<Label> bodyText{this, "bodyText"}, openTimeText{this, "openTimeText"};
};

/// Names a story of the tower, and offers to go to it.
void OpenRovoraStoryConfirmWindow(const Ref<Object>& parent, EventId eventId, int scenarioId,
                                  Callback<> goToAction);

}  // namespace velumen
