#pragma once

#include <optional>

#include "engine/assets/Picture.h"
#include "engine/time/Routine.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class RewardLight;

/// Invites the player to share a part of the main story that is read through, for a reward.
class ChapterReadShareWindow : public QxWindow {
 public:
  /// Only one of the two callbacks comes.
  void Init(float partId, Callback<> shareCallback, Callback<> closeCallback);

 private:
  void OnShareButton();
  Routine Share();

  Link<Label> titleText{this, "title"}, messageText{this, "messageText"};
  Link<Image> image{this, "image"};
  Operation on_share_button{this, "OnShareButton", &ChapterReadShareWindow::OnShareButton};
  float part = 0;
  Callback<> shared, closed;
  std::optional<Picture> picture;
  Running sharing;
};

/// The reward for that.
class ChapterReadShareResultWindow : public QxWindow {
 public:
  void Init(float partId, Callback<> callback);

 private:
  Link<RewardLight> prize{this, "prize"};
  Link<Label> itemText{this, "itemText"};
};

}  // namespace velumen
