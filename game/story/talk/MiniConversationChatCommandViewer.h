#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Scope.h"
#include "engine/time/Tween.h"

namespace velumen {

class CellList;

struct MiniConversationMessageInfo {
  std::string CharaName, Serif, IconFileName;
  /// From 0 to 1. It belongs to the line, since cells are handed from line to line.
  float revealed = 0;
};

/// The bubbles of a mini conversation, the newest at the bottom.
class MiniConversationChatCommandViewer : public Component {
 public:
  void Build() override;

  /// Scrolls to the bottom, then lets the bubble slide in.
  Tween ShowMessage(MiniConversationMessageInfo message);
  void ShowMessageImmediately(MiniConversationMessageInfo message);
  /// All that is on its way is there at once.
  void CompleteReveals() { reveals.CompleteTweens(); }

 private:
  using Line = std::shared_ptr<MiniConversationMessageInfo>;
  static void Draw(Object& cell, const Line& line);

  Link<CellList> list{this, "list"};
  std::vector<Line> _messageInfoList;
  Scope reveals;
};

}  // namespace velumen
