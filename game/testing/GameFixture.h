#pragma once

#include <gmock/gmock.h>

#include "engine/testing/EngineFixture.h"
#include "engine/testing/Player.h"
#include "game/core/requests/ApiManager.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Server.h"

namespace velumen {

/// The game, booted on a new device, with a sample server of its own. `scene` has a canvas for windows.
///
///     TEST_F(ShopTest, ARefusedPurchaseCostsNothing) {
///       LogIn();
///       server.Fail({.how = Failure::Status, .path = "game/itemBuy", .code = 10015});
///       EXPECT_EQ(PostAndWait(ItemBuyApi(ware)), Outcome::Failed);
///       EXPECT_EQ(Dialog().errorNum, "10015");
///       PressDialog(1);
///       EXPECT_EQ(SceneAfterChange(), "Home");
///     }
///
/// A fatal dialog also logs an error, which the test has to take: `TakeErrors`.
class GameFixture : public EngineFixture {
 protected:
  using Failure = sample::Failure;
  GameFixture();

  /// The sample account, with the tables loaded and the home answer applied.
  void LogIn() { game.LogIn(); }
  /// The same for a player who has just signed up.
  void SignUp() { game.SignUp(); }
  /// Closes the program now, with all that is open. Then the records hold what the next start finds.
  void CloseProgram();

  // ---- Requests ----

  /// `Open`: neither callback has come, for instance while the retry dialog waits.
  enum class Outcome { Open, Succeeded, Failed };

  /// Plays until a callback has come or a new dialog is open. `outcome` goes on following the request.
  template <class Api>
  Outcome PostAndWait(Api api, bool before_title = false) {
    outcome = Outcome::Open;
    Post(std::move(api), {this, [this] { outcome = Outcome::Succeeded; }},
         {this, [this] { outcome = Outcome::Failed; }}, before_title);
    return WaitForOutcome();
  }
  Outcome WaitForOutcome();
  /// Has the server keep silent, and the test clock not wait for it: the 30 s pass at once.
  void Silence(std::string path, Failure::How how = Failure::Silence);

  // ---- Dialogs ----

  int DialogCount() const;
  /// Of the topmost one. Throws if none is open.
  const ErrorWinInfo& Dialog() const;
  /// Taps its button 1, 2 or 3 with a real finger, and plays until the button's action has run.
  void PressDialog(int button);
  void TapBesideDialog();

  // ---- Scenes ----

  /// Empty scenes take the place of these, for a test that only wants to know where the player is sent.
  void UseEmptyScenes(std::initializer_list<std::string> names = {"Title", "Home", "Download", "Movie"});
  /// Plays until a change that is under way is over; gives the name of the current scene.
  std::string SceneAfterChange();

  SampleGame& game = Service<SampleGame>();
  sample::Server& server = game.Server();
  Outcome outcome = Outcome::Open;

 private:
  void AnswerDialog(const std::function<void()>& tap);
};

}  // namespace velumen
