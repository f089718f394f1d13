/*
 * Brings a test to the home scene against a local server, with as little to load as possible. The
 * constructor serves empty bundles for the sheets; `Prepare` logs in and keeps the home answer;
 * `LoadHome` serves that answer back, perhaps changed by the test, and loads the scene;
 * `WaitUntilReady` plays on until it can be used. Whatever a test wants different, whether the
 * answer, the partner or a template, has to be set before the scene loads.
 */
#include "game/home/testing/HomeFixture.h"

#include "engine/assets/Bundle.h"
#include "engine/storage/Compression.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Templates.h"
#include "engine/testing/Player.h"
#include "engine/text/Label.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/preferences/Preferences.h"
#include "game/home/HomeGameWindow.h"
#include "game/home/HomeSheets.h"
#include "game/home/main/HomePartner.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/loading/LoadingCurtain.h"

namespace velumen {

class EmptyHomeScreen : public HomeGameScreen {};
class EmptyHomeWindow : public HomeGameWindow {};

// Stands in for the partner and does nothing. `IsLoaded` is true from the start, so that code
// which asks before going on is not held up by a partner who never comes.
class NoHomePartner : public HomePartner {
  void Open() override {}
  bool IsLoaded() const override { return true; }
  void Close() override {}
  void DestroyLive2D() override {}
  void ResetScreen() override {}
  void SetHomeUiActive(bool) override {}
  void SetCanShowSerifu(bool) override {}
  void TapCharaSerifu() override {}
  void AddVoiceType(VoiceType) override {}
  void PlayLoginVoice() override {}
  void OpenChangeHomeKyara() override {}
  void ExpandHomeKyara() override {}
  void ResizeSlider() override {}
};

namespace {

// The templates defined below name these classes in their text, which is why they are registered.
const Registered<EmptyHomeScreen, EmptyHomeWindow, NoHomePartner> registered;

struct KeptHomeApi : HomeApi {
  explicit KeptHomeApi(Json& kept) : kept(&kept) {}
  // Keeps a copy for the test and still lets the base class apply the answer. `kept` points into
  // the fixture, which therefore has to outlive the request.
  void SetResponse(const Json& answer) override { HomeApi::SetResponse(*kept = answer); }
  Json* kept;
};

// Depth first, and the object itself before its children: of two objects with one name, the
// earlier in the tree is found.
Ref<Object> Search(const Ref<Object>& object, std::string_view name) {
  if (object->name == name) return object;
  for (const Ref<Object>& child : object->Children()) {
    if (Ref<Object> found = Search(child, name)) return found;
  }
  return nullptr;
}

}  // namespace

HomeFixture::HomeFixture() {
  UseEmptyScenes({"Title", "Movie"});
  const Bytes empty = PackLzma(BundleWriter().Finish());
  for (const std::string& sheet : HomeSheetNames()) server.Serve("/" + sheet, empty);
  for (const char* of_the_menu : {"/home_bg_icon", "/special_illust_icon_small"})
    server.Serve(of_the_menu, empty);
}

void HomeFixture::Prepare() {
  // This makes a second call harmless. A test can call `Prepare`, change `answer` and then enter:
  // `LoadHome` calls it again, and the changed answer is not fetched anew.
  if (!Util::IsNewUser()) return;
  LogIn();
  game.SkipFirstVisits();
  PostAndWait(KeptHomeApi(answer));  // the second of a day, without what is told once
}

void HomeFixture::LoadHome() {
  Prepare();
  if (!answer.IsNull()) server.Serve("game/home", answer.Dump());
  // Has to come before the scene is loaded, as the template is replaced by name for whatever is
  // built from it afterwards.
  if (!with_partner) Service<Templates>().Define(HomePartner::kTemplate, "<NoHomePartner/>");
  SceneManager::Instance()->LoadScene("Home");
  SceneAfterChange();
}

void HomeFixture::EnterHome() {
  LoadHome();
  WaitUntilReady();
}

void HomeFixture::WaitUntilReady() {
  const auto is_ready = [] {
    // The controller is tested first because there may be none while the scene loads. The curtain
    // counts as well: a screen can be ready while it is still covered.
    return Home() && Home()->State() == HomeSceneController::ScreenState::Ready &&
           !SceneManager::Instance()->GetCurtain()->Node().IsActive();
  };
  // Throwing ends the test here, where a mere failed expectation would let it go on tapping at a
  // scene that isn't there.
  if (!PlayUntil(is_ready, 10)) throw std::runtime_error("home did not get ready");
}

void HomeFixture::GoTo(const std::string& screen) {
  Home()->ChangeScreen(screen);
  WaitUntilReady();
}

void HomeFixture::Tap(std::string_view name) {
  player::Tap(name);
  Play(0.7);
}

void HomeFixture::AddEmptyScreen(const std::string& template_name) {
  Service<Templates>().Define(template_name, R"(<EmptyHomeScreen with="CanvasGroup" size="fill"/>)");
}

void HomeFixture::AddEmptyWindow(const std::string& template_name) {
  Service<Templates>().Define(template_name, "<WindowFrame name='" + template_name +
                                                 "' with='QxWindow EmptyHomeWindow' onClose='CloseWindow'/>");
}

Ref<Object> HomeFixture::Part(std::string_view name) {
  // Before the home controller exists, the search starts from the current scene instead.
  return Search(Home() ? &Home()->Node() : Engine::Get().scenes.Current(), name);
}

bool HomeFixture::IsShown(std::string_view name) {
  const Ref<Object> part = Part(name);
  return part && part->IsActive();
}

std::string HomeFixture::TextOf(const Ref<Object>& label) { return label->Find<Label>()->Text(); }

}  // namespace velumen
