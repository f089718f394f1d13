/*
 * Declares the component that slides the droplet drawer and stages the tea. Its two routines are a
 * pair: what `PlayDropletAnim` changes in the room, `BackToRoom` puts back.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class Image;
class Label;

/// The room's drawer with the droplets, and the tea that is made of one.
class RoomDroplet : public Component {
 public:
  // Connects the buttons of the tab and the droplet; the chat's comes through `chat`.
  void Build() override;
  void Show();
  /// At once.
  void CloseTab() { MoveTab(false, 0); }

 private:
  void OnDropletTabButton() { MoveTab(!is_tab_open, 0.5f); }
  void MoveTab(bool open, float seconds);
  void OnDroplet();
  Routine PlayDropletAnim();
  void OnChatBgButton();
  Routine BackToRoom();

  Link<Object> dropletTabButtonRect{this, "dropletTab"}, dropletButton{this, "dropletButton"};
  Link<Image> dropletTabButton{this, "dropletTabButton"}, dropletCursorImage{this, "dropletCursor"};
  Link<Label> dropletCountText{this, "dropletCount"}, chatText{this, "dropletText"};
  Link<Object> chatObj{this, "dropletChat"}, teapot{this, "teapot"};
  Link<Image> curtain{this, "dropletCurtain"};
  Operation chat{this, "OnChatBgButton", &RoomDroplet::OnChatBgButton};

  // Where the tab is heading: `MoveTab` sets it before the slide begins.
  bool is_tab_open = false;
};

}  // namespace velumen
