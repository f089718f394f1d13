/*
 * Plays binding and take-over by an outside sign-in, with scripted providers that answer at once.
 * The fixture installs a Google provider, and the cases watch what the Manager has stored, how
 * often the provider was signed out and what the windows show. TakeOverTest runs its case twice,
 * once from each of two buttons in the title's menu.
 */
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "game/core/endpoints/AccountEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/UserData.h"
#include "game/data/player/PlayerEvents.h"
#include "game/resources/language/Localized.h"
#include "game/title/account/signin/ScriptedSignIn.h"
#include "game/title/account/signin/SignIn.h"
#include "game/title/account/signin/ThirdPartyLoginManager.h"
#include "game/title/account/testing/AccountFixture.h"

namespace velumen {
namespace {

using Manager = ThirdPartyLoginManager;

class SignInTest : public AccountFixture {
 protected:
  SignInTest() { Manager::Instance(); }

  /// The sample account is bound, and this device has another.
  void BindSampleAccountElsewhere() {
    // The order matters: the binding is posted as the sample account, and only then is the user
    // deleted and another signed up.
    game.UseSampleAccount();
    ASSERT_EQ(PostAndWait(ThirdPartyBindAPI(google.credential.authId, "", "google")), Outcome::Succeeded);
    Util::DeleteUser();
    SignUp();
  }

  ScriptedSignIn& google = ScriptedSignIn::Install(Platform::google);
};

TEST_F(SignInTest, ADeviceWithoutProvidersOffersNone) {
  // Takes away the provider that the fixture has installed, so Offer finds an empty map and
  // returns early.
  Service<SignInHandlers>().offered.clear();
  OpenTitle();
  Tap("menuButton");
  EXPECT_FALSE(player::CanTouch("signIn"));
  Tap("transfer");
  EXPECT_FALSE(player::CanTouch("googleButton"));
}

TEST_F(SignInTest, TheMenuBindsTheAccountAndKeepsTheIdWithTheCredentials) {
  LogIn();
  OpenAccountWindow();
  EXPECT_FALSE(player::CanTouch("appleButton"));
  server.Fail({.how = Failure::Drop, .path = "game/authBinding", .every = 2});  // the first is the check
  Tap("googleButton");
  // The check went through but the binding was dropped, so nothing may be stored before the second
  // try.
  EXPECT_EQ(Manager::LoginPlatform(), Platform::none);
  Tap("button2");
  EXPECT_EQ(
      TextOf("emailTitle") + " " + TextOf("email") + " " + TextOf("nickName") + " " + TextOf("friendId"),
      "Google xiaoman@mail.example 小滿 318204771");
  EXPECT_FALSE(Util::HasKey(PPKeys::GoogleAuthId));

  // With the local copy cleared, the login has to bring the binding back.
  Manager::ClearLoginInfo();
  LogIn();
  EXPECT_EQ(Manager::GetLoginInfo().authId, "outside-1");
  ErrorManager::Instance()->OnSignOut.Fire();
  EXPECT_EQ(google.sign_outs, 1);
  // Joining both texts lets one comparison show that the id and the name are empty.
  EXPECT_EQ(Manager::GetLoginInfo().authId + Manager::GetLoginInfo().nickName, "");
}

TEST_F(SignInTest, ASignInThatHoldsAnotherAccountIsNotBound) {
  BindSampleAccountElsewhere();
  OpenAccountWindow();
  // The server knows this sign-in's id as the sample account's, so the check finds an account and
  // no binding may follow.
  Tap("googleButton");
  EXPECT_EQ(Dialog().wintext, Localized("THIRD_PARTY_BINDING_HAVE_DATA_ERROR_DESC"));
  EXPECT_EQ(Manager::LoginPlatform(), Platform::none);
}

TEST_F(SignInTest, AHomeAnswerWithoutAReadableBindingClearsItAndKeepsTheNames) {
  // The rows are an answer without auth, one with "Google" where the other cases bind with
  // "google", and one whose auth is a number.
  for (const char* data : {"{}", R"({"auth": {"platform": "Google", "id": "1"}})", R"({"auth": 3})"}) {
    Manager::SaveLoginInfo({Platform::google, "1", "", "小滿", "2"});
    Service<PlayerEvents>().OnHomeAnswer.Fire(
        Json::Parse(std::string(R"({"user": {"data": )") + data + "}}"));
    EXPECT_EQ(Manager::LoginPlatform(), Platform::none) << data;
    EXPECT_EQ(Util::NickName(), "小滿");
  }
}

TEST_F(SignInTest, TheTitleBindsOnlyAnAccountThatHasFinishedTheTutorial) {
  OpenTitle();
  // No account is bound to the sign-in yet, so the transfer window and the sign-in window must
  // both end in the same notice.
  TapAll({"menuButton", "transfer", "googleButton"});
  EXPECT_EQ(Dialog().wintext, Localized("THIRD_PARTY_LOGIN_NO_DATA_DESC"));
  TapAll({"button1", "cancel", "menuButton", "signIn", "googleButton"});
  EXPECT_EQ(Dialog().wintext, Localized("THIRD_PARTY_LOGIN_NO_DATA_DESC"));

  game.UseSampleAccount();
  // With an address of this kind the window must show a fixed text in place of the address.
  google.credential.email = "x@relay.velumen.example";
  TapAll({"button1", "googleButton", "dismiss", "menuButton", "signIn"});
  EXPECT_EQ(TextOf("email"), Localized("EMAIL_NOT_VISIBLE_TEXT"));

  // The server has forgotten the binding.
  ASSERT_EQ(PostAndWait(ThirdPartyUnbindAPI()), Outcome::Succeeded);
  TapAll({"dismiss", "menuButton", "signIn"});
  EXPECT_TRUE(player::CanTouch("googleButton"));
  EXPECT_EQ(Manager::LoginPlatform(), Platform::none);
}

TEST_F(SignInTest, ARevokedAppleIdCanBeUnbound) {
  // The state is set before the title opens, because the scripted provider answers a check at once
  // with what the field holds then.
  ScriptedSignIn::Install(Platform::apple).state = ISignInHandler::CredentialState::Revoked;
  Manager::SaveLoginInfo({Platform::apple, "1"});
  OpenTitleAsKnownPlayer();
  Tap("button2");
  EXPECT_EQ(Sent("game/removeAppleAuthBinding"), 1);
  EXPECT_EQ(Manager::LoginPlatform(), Platform::none);
  Tap("button1");
  EXPECT_TRUE(player::CanTouch("startButton"));
}

TEST_F(SignInTest, SigningInToTheSameAccountKeepsItsFilters) {
  game.UseSampleAccount();
  ASSERT_EQ(PostAndWait(ThirdPartyBindAPI(google.credential.authId, "", "google")), Outcome::Succeeded);
  // The login brings the uid that the device has already, so ExecGameLogin must skip
  // ForgetFormerAccount and this file has to survive.
  Service<Files>().Write(DataPath("/ik_party.sh"), "a filter");
  bool signed_in = false;
  SignIn{Platform::google, google.credential}.ExecGameLogin({this, [&] { signed_in = true; }}, {});
  ASSERT_TRUE(PlayUntil([&] { return signed_in; }));
  EXPECT_TRUE(Service<Files>().Exists(DataPath("/ik_party.sh")));
}

/// By the button of the title's menu.
class TakeOverTest : public SignInTest, public testing::WithParamInterface<const char*> {};

TEST_P(TakeOverTest, KeepsTheOldAccountUntilTheServerAgreesAndThenNothingOfIt) {
  BindSampleAccountElsewhere();
  OpenTitle();
  const std::string ids = Ids();
  Service<Files>().Write(DataPath("/comeback"), "a run");
  for (int failures = 0; const Trouble& trouble : kTroubles) {
    SCOPED_TRACE(trouble.name);
    server.Fail({.how = trouble.how, .path = "game/authLogin", .code = trouble.code});
    TapAll({"menuButton", GetParam(), "googleButton", "takeOver"});
    BackToTitle();
    EXPECT_EQ(Ids(), ids);
    // Each failed login signs out of the provider once, so after the third trouble, for example,
    // the count is 3.
    EXPECT_EQ(google.sign_outs, ++failures);
  }
  EXPECT_TRUE(CanLogIn());

  TapAll({"menuButton", GetParam(), "googleButton", "takeOver"});
  // The transfer window ends with a notice, which button1 answers; where no dialog is open,
  // "dismiss" is tapped.
  Tap(DialogCount() > 0 ? "button1" : "dismiss");
  BackToTitle();
  // The scripted credential's token is "signed", and the login request has to carry it as the
  // proof.
  EXPECT_EQ(LastBody("game/authLogin").Get("id_token", ""), "signed");
  EXPECT_EQ(Util::Uid(), kSampleId);
  EXPECT_EQ(Manager::GetLoginInfo().friendId, kSampleId);
  // The uid has changed this time, so the run of the old account must be gone.
  EXPECT_FALSE(Service<Files>().Exists(DataPath("/comeback")));
  Tap("startButton");
  EXPECT_NE(SceneAfterChange(), "Title");
}

INSTANTIATE_TEST_SUITE_P(SignIn, TakeOverTest, testing::Values("transfer", "signIn"),
                         [](const auto& each) { return each.param; });

}  // namespace
}  // namespace velumen
