/*
 * Dresses the title for the day and takes the player from the first tap into the game. On the way
 * up, the server's answer leads to the pictures, then to the April resources if they are due, and
 * then to Show, which opens the curtain. A tap leads to registration, to new terms or straight to
 * the login; login and sign-up meet again in LoginAPICallback. From there come a possible warning,
 * a forced game, an anniversary or the next step of the tutorial, and login_success shuts out
 * further taps.
 */
#include "game/title/TitleSceneController.h"

#include "engine/device/Device.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/core/endpoints/LoginEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Analytics.h"
#include "game/core/start/Environment.h"
#include "game/core/start/Identity.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/title/NewUserManager.h"
#include "game/title/TitleEndpoints.h"
#include "game/title/TitleGuests.h"
#include "game/title/WarningUserWindow.h"
#include "game/title/account/InquiryWindow.h"
#include "game/title/account/signin/ThirdPartyLoginManager.h"
#include "game/title/debug/TitleDebugController.h"

namespace velumen {
namespace {

const Registered<TitleSceneController> registered;

constexpr float kDimmest = 0.15f, kBrightest = 0.9f, kBlinkTime = 1;
/// The server's places are for the normal screen.
constexpr Vec2 kLowerOnTall{0, -52};

/// Above the pictures, below the windows.
constexpr int kDebugPanelPlace = 3;

bool IsAprilFoolDay() { return DataManager::title_info().af_status == 1; }

/// Gives false, and leaves the image as it is, if there is no such picture.
bool Replace(Image& image, const std::string& name) {
  // An empty name is not looked up at all. The lookup is direct, so a picture must have been
  // loaded before.
  const Sprite sprite = name.empty() ? Sprite() : ResourceManager::Instance()->GetSpriteDirect(name);
  if (!sprite) return false;
  image.SetSprite(sprite);
  image.SetNativeSize();
  // The picture may differ in size from the one it replaces; with the pivot in its middle, the
  // place set afterwards is that of its centre.
  image.Node().place.SetPivot({0.5f, 0.5f});
  return true;
}

}  // namespace

void TitleSceneController::Build() {
  // Subscribed once here, and not at each opening of the windows, which would sign the player up
  // several times for one press.
  newUserManager->OnConfirmed.Add(this, &TitleSceneController::CreateNewUser);
  warningUserWindow->OnRead.Add(this, &TitleSceneController::WarningRead);
  ErrorManager::Instance()->open_inquiry = &InquiryWindow::OpenOver;
}

void TitleSceneController::OnStart() {
  TutorialUtil::CheckOldForceKey();
  TutorialUtil::CheckOldKobetsuKey();
  if (Util::IsDebug()) {
    debug_obj = Instantiate<TitleDebugController>(title_ui_rect->Parent());
    debug_obj->Node().SetSiblingIndex(kDebugPanelPlace);
  }
  // Without the request there is no news to dress the title with, so it appears in its built-in
  // look.
  if (!isPostTitleAPI) return Show();
  // An answer that cannot be read ends in a dialog, which must not stand before a closed curtain for ever.
  Post(TitleAPI(), {this, &TitleSceneController::Dress}, {this, &TitleSceneController::Show},
       /*before_title=*/true);
}

void TitleSceneController::Refresh(Callback<> done) {
  const auto dress = [this, done] {
    // The pictures come in later by themselves: done does not wait for them. Unlike Dress, this
    // leaves the music, the curtain and the voice alone, because the title is already showing.
    LoadAndSetImage({});
    ShowAprilDoor();
    done();
  };
  Post(TitleAPI(), {this, dress}, done, /*before_title=*/true);
}

// ---- How it looks today ----

void TitleSceneController::Dress() {
  // Each stage starts from the callback of the one before, so the curtain opens on a finished
  // title. A stage that did not call back would leave it closed.
  LoadAndSetImage({this, [this] {
                     const Ref<AprilFoolGuest> april_fool = AfTitleController();
                     if (!april_fool || !IsAprilFoolDay()) return Show();
                     april_fool->LoadAfResources({this, &TitleSceneController::Show});
                   }});
}

void TitleSceneController::LoadAndSetImage(Callback<> callback) {
  // Until the tutorial is over the title keeps its built-in look. The callback must still run, as
  // Show may be waiting behind it.
  if (!TutorialUtil::TutorialEnd()) return callback();
  const TitleInfo& info = DataManager::title_info();
  // The colour does not depend on the pictures. Text that cannot be read as a colour leaves the
  // logo and the version as they are.
  if (const std::optional<Color> color = Color::Parse(info.color_coord)) {
    live2d_logo->GetMaterial().Set(standard::kFill, *color);
    versionText->SetColor(*color);
  }
  std::vector<std::string> names{info.title_image_name, info.logo_name, info.tap_name};
  std::erase(names, "");
  // With nothing to load the callback is run directly; otherwise it follows once the pictures are
  // set.
  if (names.empty()) return callback();
  ResourceManager::Instance()->LoadSpritesbyList(names, {this, [this, callback] {
                                                           SetImages();
                                                           callback();
                                                         }});
}

void TitleSceneController::SetImages() {
  const TitleInfo& info = DataManager::title_info();
  const Vec2 shift = Util::IsIphoneX() ? kLowerOnTall : Vec2{};
  // The figures give way only to a picture that is really there. If it is missing, the usual title
  // stays whole.
  if (Replace(*title_image, info.title_image_name)) cast->SetActive(false);
  // On a tall screen a logo meant for (0, 100) goes to (0, 48). A logo that was not replaced keeps
  // its own place.
  if (Replace(*logo_image, info.logo_name)) logo_image->Node().place.SetLocal(info.logo_coord + shift);
  if (Replace(*tap_to_start, info.tap_name)) tap_to_start->Node().place.SetLocal(info.tap_coord + shift);
}

void TitleSceneController::Show() {
  AudioManager::Instance()->PlayBgm(CommonBGM::title);
  SceneManager::Instance()->FadeCurtainOut();
  StartTapToStart();
  versionText->SetText("Ver " + Util::VersionCode());
  ShowAprilDoor();
  PlayTitleVoice();
  ThirdPartyLoginManager::Instance()->CheckCredentialState();
}

void TitleSceneController::ShowAprilDoor() {
  if (const auto april_fool = AfTitleController()) april_fool->CheckShowAf(*root_canvas_rect, *title_ui_rect);
}

void TitleSceneController::StartTapToStart() {
  // The blinking runs from the present value to the brightest and back, so the starting value is
  // its lower end.
  tap_to_start->SetColor(Color().WithAlpha(kDimmest));
  FadeTo(tap_to_start, kBrightest, kBlinkTime).Looping(-1, Loop::ThereAndBack);
}

void TitleSceneController::PlayTitleVoice() {
  const Ref<AprilFoolGuest> april_fool = AfTitleController();
  // The last condition is the one that plays, so it must come after the others. If it gives false,
  // nothing has been said and the usual voice follows.
  if (april_fool && IsAprilFoolDay() && TutorialUtil::TutorialEnd() && april_fool->PlayRandomAfVoice())
    return;
  AudioManager::Instance()->PlayVoice(Service<Random>().Pick(*title_voice));
}

// ---- The way in ----

void TitleSceneController::OnWindowBtnTap() {
  // After a successful login the next scene is on its way; another tap must not log in twice.
  if (login_success) return;
  if (debug_obj) debug_obj->SetCheatInfo();
  Util::SendAppsflyerEvent(Util::AppsFlyerEventNameUx::af_login);
  AudioManager::Instance()->PlaySe("title_enter_se");
  // The order matters: someone without an account is asked to register, even when new terms are
  // out.
  if (Util::IsNewUser()) return newUserManager->Open(/*isCreateUser=*/true);
  // New terms stop the login until they are accepted. The answer to the acceptance clears them
  // from the title's data, so the next tap comes through here and logs in.
  if (!DataManager::title_info().service_term) return SendLoginAPI();
  Post(CheckAppVersionAPI(), {this, [this] { newUserManager->Open(/*isCreateUser=*/false); }});
}

void TitleSceneController::SendLoginAPI() {
  Post(LogInApi(), {this, &TitleSceneController::LoginAPICallback});
}

void TitleSceneController::CreateNewUser() {
  const NewUserManager& told = *newUserManager;
  // An existing did is used again; a new one is made only for a player who counts as new.
  const std::string did = Util::IsNewUser() ? Util::DIDGenerate() : Util::Did();
  Post(SignUpApi(told.Month(), told.Day(), told.GenderId(), told.FirstName(), told.LastName(),
                 told.Nickname(), did),
       {this, [this] {
          Util::SendAppsflyerEvent(Util::AppsFlyerEventNameUx::af_complete_registration);
          LoginAPICallback();
        }});
}

void TitleSceneController::LoginAPICallback() {
  DataManager::homeScreenDisplayInfo().ResetInfo();
  DataManager::homeScreenDisplayInfo().ResetStoryScreen();
  // Login and sign-up both arrive here. If there is a warning, the way stops and WarningRead takes
  // it up once the player has read it.
  if (!warningUserWindow->CheckWarningUserCode()) NextFuncLoginAPICallback();
}

void TitleSceneController::WarningRead() {
  // With something left to do on the title the usual way goes on; otherwise the player goes
  // straight home.
  IsGoTitle() ? NextFuncLoginAPICallback() : TutorialUtil::GoHomeFromLogin();
}

bool TitleSceneController::IsGoTitle() const {
  const LoginOffers& offers = DataManager::login_offers();
  // An unfinished tutorial counts as well, because its next step is chosen on the usual way and is
  // not always home.
  return !TutorialUtil::TutorialEnd() || IsForceAFMinigame() || offers.IsDueAtTitle() ||
         offers.IsOwnSceneDue();
}

void TitleSceneController::NextFuncLoginAPICallback() {
  // After the game the player taps again.
  if (IsForceAFMinigame()) return AfTitleController()->ShowMiniGame(*root_canvas_rect);
  if (Util::LoadInt(PPKeys::EventStoryPickUpFilter) == 1) Util::SaveInt(PPKeys::EventStoryPickUpFilter, 0);
  login_success = true;
  // The first condition keeps anniversaries out of the tutorial: while it runs, PresentAnniversary
  // is not even called.
  if (!TutorialUtil::TutorialEnd() || !PresentAnniversary()) TutorialUtil::LoadNextTutorial();
}

/// Of those that are due, the youngest.
bool TitleSceneController::PresentAnniversary() {
  const LoginOffers& offers = DataManager::login_offers();
  // Checked from the latest to the earliest, and the first hit ends the search, so no two are
  // presented one over the other.
  if (offers.IsOwnSceneDue()) {
    SceneManager::Instance()->LoadScene("AnniversaryLogbo");
    return true;
  }
  if (!offers.IsDueAtTitle()) return false;
  const Ref<AnniversaryGuest> guest = Node().FindBelow<AnniversaryGuest>();
  // The guest calls this when its presentation is over; until then the player stays on the title.
  const Callback<> ended{this, TutorialUtil::GoHomeFromLogin};
  offers.IsSecondDue() ? guest->StartSecond(*Node().Parent(), ended)
                       : guest->StartFirst(*root_canvas_rect, ended);
  return true;
}

Ref<AprilFoolGuest> TitleSceneController::AfTitleController() const {
  return Node().FindBelow<AprilFoolGuest>();
}

bool TitleSceneController::IsForceAFMinigame() const {
  // False when there is no guest, which is why the caller may use the guest without asking again
  // once this holds.
  return AfTitleController() && AfTitleController()->ForceAfMiniGame();
}

void TitleSceneController::SelectLanguage() { LocalizeManager::Instance()->OpenSelectWindow(); }

// Only leaves a wish with the device; nothing is shut down at this point.
void TitleSceneController::CloseApplication() { Service<Device>().wants_to_quit = true; }

}  // namespace velumen
