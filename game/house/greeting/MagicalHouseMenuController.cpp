/*
 * Runs the menu shown over the greeting: it opens and closes the entries, switches the automatic
 * mode, asks before a skip and opens the options and the backlog. The automatic mode and the skip
 * flag live in GreetingCommentController; the sprites here only mirror them. Skip, options and
 * backlog first go through DisableAuto, so the greeting doesn't run on by itself behind a window.
 */
#include "game/house/greeting/MagicalHouseMenuController.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "game/house/greeting/GreetingCommentController.h"
#include "game/house/greeting/MagicalHouseChatController.h"
#include "game/resources/language/Localized.h"
#include "game/story/chat/StoryLogWindow.h"
#include "game/story/options/GameOptionWin.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<MagicalHouseMenuController> registered;

Ref<GreetingCommentController> Greeting() { return GreetingCommentController::Instance(); }

}  // namespace

void MagicalHouseMenuController::Init() {
  const Ref<MagicalHouseChatController> chat = Greeting()->chatController;
  optionWin->Init(GameOptionWin::Use::House, {chat, &MagicalHouseChatController::SetTextSpeed},
                  {chat, &MagicalHouseChatController::SetPaperAlpha});
  logWindow->SetTitles("", Localized("HOUSE_TITLE"));
}

void MagicalHouseMenuController::ActiveMenu(bool open) {
  menuButtonGroup->SetActive(open);
  menuButton->SetSprite(open ? "button_close" : "button_menu");
}

void MagicalHouseMenuController::SetAuto(bool on) {
  // The greeting's flag is the only record of the mode; OnAutoButton reads it back to toggle.
  Greeting()->is_auto = on;
  autoObj->SetActive(on);
  autoButton->SetSprite(on ? "story_menu_lantern_lit" : "story_menu_lantern");
  autoIcon->SetSprite(on ? "ui_ink_auto" : "ui_auto");
  ActiveMenu(false);
}

void MagicalHouseMenuController::OnAutoButton() { SetAuto(!Greeting()->is_auto); }

void MagicalHouseMenuController::OnSkipButton() {
  DisableAuto();
  // The empty second callback means that cancelling does nothing more: the automatic mode stays
  // off.
  AskOkCancel(Localized("HOME_GAME_MAGIC_HOUSE_SKIP_STORY_CONFIRM_MESSAGE"),
              {this, &MagicalHouseMenuController::SkipOKButton}, {},
              Localized("HOME_GAME_MAGIC_HOUSE_SKIP_STORY_CONFIRM_TITLE"));
}

void MagicalHouseMenuController::SkipOKButton() {
  // The flag is set before the touch, so that whatever the touch sets going already finds it.
  Greeting()->skip_flag = true;
  Greeting()->TouchScreen();
}

void MagicalHouseMenuController::OpenGameOptionWin() {
  DisableAuto();
  optionWin->Open();
}

void MagicalHouseMenuController::OpenLogWindow() {
  DisableAuto();
  logWindow->OpenLog();
}

}  // namespace velumen
