/*
 * Steps shared by account tests: preparing the device's account, opening the account window, and
 * getting back to a title that can be tapped.
 */
#include "game/title/account/testing/AccountFixture.h"

#include "game/title/account/AccountBindingWindow.h"

namespace velumen {

void AccountFixture::OpenTitleWithOwnAccount() {
  SignUp();
  OpenTitle();
}

void AccountFixture::OpenAccountWindow() {
  Instantiate<AccountBindingWindow>(scene)->SetUp();
  Play(0.2);
}

void AccountFixture::BackToTitle() {
  // Closing one dialog can uncover another, so the ways out are tried in rounds. After ten, the
  // assertion below fails instead of the loop running on.
  for (int deeds = 0; deeds < 10 && !player::CanTouch("menuButton"); ++deeds) {
    for (const char* way_out : {"button1", "titleButton", "cancel", "closeButton"}) {
      if (player::CanTouch(way_out)) Tap(way_out);
    }
    engine.Play(0.5, 0.1);
  }
  TakeErrors();  // of the fatal dialogs
  ASSERT_TRUE(player::CanTouch("menuButton"));
}

}  // namespace velumen
