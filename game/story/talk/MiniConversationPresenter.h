#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

struct MiniConversationDataPack {
  Callback<> OnFinishPlayAction;  ///< once, when the screen is gone
};

/// A short talk in bubbles, over whatever screen opens it. Leaving it, also early, reports it as read.
///
///     DataManager::story_to_read() = StoryToReadInfo(StoryType::MiniConversation, id, script, true);
///     const auto talk = Instantiate<MiniConversationPresenter>(canvas);
///     talk->InjectDataPack({{this, &Screen::TalkIsOver}});
///     talk->Initialize();
class MiniConversationPresenter : public Component {
 public:
  void InjectDataPack(MiniConversationDataPack pack) { DataPack = std::move(pack); }
  void Initialize() { Start(AfterBind()); }

 private:
  Task AfterBind();
  void End();
  Task SendReadFinishApisAndClose();

  Operation end{this, "End", &MiniConversationPresenter::End};
  MiniConversationDataPack DataPack;
  Running closing;
  bool has_failed = false;
};

}  // namespace velumen
