#pragma once

#include "game/core/endpoints/LoginEndpoints.h"
#include "game/core/start/Identity.h"
#include "game/title/testing/TitleFixture.h"

namespace velumen {

/// A player who looks after an account, on the title or in the menu's account window.
class AccountFixture : public TitleFixture {
 protected:
  static constexpr char kSampleId[] = "318204771", kSamplePassword[] = "velumen27";

  struct Trouble {
    const char* name;
    Failure::How how;
    int code;
  };
  /// With each of them the server does not carry the request out.
  static constexpr Trouble kTroubles[] = {{"refused", Failure::Status, 12345},
                                          {"maintenance", Failure::Status, 90000},
                                          {"sign-in error", Failure::Status, 200019},
                                          {"HTTP 500", Failure::Http, 500},
                                          {"dropped", Failure::Drop, 0}};

  void TapAll(std::initializer_list<std::string_view> buttons) {
    for (const std::string_view button : buttons) Tap(button);
  }
  /// The title, on a device that has another account than the sample one.
  void OpenTitleWithOwnAccount();
  /// The menu's account window over an empty scene, for the account of the last home answer.
  void OpenAccountWindow();
  /// Gives up in whatever dialogs are open, and cancels windows until the title can be tapped.
  void BackToTitle();

  static std::string Ids() { return Util::Uid() + " " + Util::Did(); }
  bool CanLogIn() { return PostAndWait(LogInApi()) == Outcome::Succeeded; }
};

}  // namespace velumen
