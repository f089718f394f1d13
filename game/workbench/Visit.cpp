/*
 * Drives the game as a player would, by taps, keys and typed text, on an engine that it owns. Time
 * passes through Pause, which plays frames, throws the first logged error and looks for windows
 * over a notice. WaitUntil repeats Pause until a test holds, and WaitFor, Tap and Choose rest on
 * it, so a missing button ends in a picture and an exception. StartEngine must come before
 * SetUpDevice, whose settings live in the engine's services; Restart runs both again with the same
 * folder and server.
 */
#include "game/workbench/Visit.h"

#include <fmt/format.h>

#include <iostream>
#include <set>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/storage/Files.h"
#include "engine/text/Keyboard.h"
#include "engine/time/Patience.h"
#include "engine/touch/Hits.h"
#include "engine/values/Random.h"
#include "game/core/start/GameInitializer.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/ErrorWindow.h"
#include "game/ui/dialogs/OverScene.h"
#include "game/ui/notices/RewardWindows.h"
#include "game/ui/tutorials/SlideWinController.h"
#include "game/workbench/SampleGame.h"
#include "sample/SampleBuiltIn.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// Filled before `main`, and only read from then on.
auto& Guides() {
  static std::vector<std::function<bool(Visit&)>> guides;
  return guides;
}

/// His finger trembles: it comes down on a button twice where one tap is meant, and whatever that opens must
/// not take the second.
void TapTwice(const std::string& object) {
  constexpr double kBetween[] = {0.1, 0.14, 0.18};
  // Point and control are taken before the first tap, which may remove the button. Only a control
  // with a QxButton gets the second touch, after a gap picked by the frame number: frame 100 gives
  // 100 % 3 = 1, so 0.14 seconds. A replay has the same gaps.
  const Vec2 point = player::PointOf(player::Find(object));
  const Ref<Object> control = NearestWith<PressHandler>(TopHitAt(point));
  const bool rests = control && control->Find<QxButton>();
  player::Tap(object);
  if (!rests) return;
  Engine& engine = Engine::Get();
  engine.Play(kBetween[engine.time.frame % std::size(kBetween)]);
  player::TapAt(point);
}

/// A notice that is up.
Ref<Object> OpenNotice() {
  for (const Ref<Object>& canvas :
       {CanvasOver(OverScene::Notices), Engine::Get().scenes.Current()->Child("NoticeCanvas")}) {
    if (canvas && canvas->ChildCount() > 0) return canvas->Child(0);
  }
  return nullptr;
}

}  // namespace

std::string ButtonsInReach() {
  std::set<std::string> names;
  const std::function<void(const Ref<Object>&)> search = [&](const Ref<Object>& object) {
    // An inactive object hides its whole branch. The set sorts the names and drops repeats.
    if (!object->IsActive()) return;
    if (object->Find<QxButton>() && player::CanTouch(object->name)) names.insert(object->name);
    for (const Ref<Object>& child : object->Children()) search(child);
  };
  search(&Engine::Get().Top());
  return fmt::format(" {}", fmt::join(names, " "));
}

Visit::Guide::Guide(std::function<bool(Visit&)> act) { Guides().push_back(std::move(act)); }

Visit::Visit(std::string name, Options options) : name(std::move(name)), options(std::move(options)) {
  // The order matters: the new engine supplies the SampleGame whose server is taken, and
  // SetUpDevice needs that server's address. Sharing the server lets it outlive this engine when
  // Restart replaces it.
  StartEngine();
  log::OnEntry().Add(this, [this](const LogEntry& entry) {
    if (entry.kind >= LogKind::Error && minds_errors && first_error.empty())
      first_error = entry.text + " (" + entry.origin + ")";
  });
  server = Service<SampleGame>().SharedServer();
  server->SeedDice(this->options.seed);
  SetUpDevice();
}

Visit::~Visit() { EndLife(); }

void Visit::StartEngine() {
  // Without this, the new engine would be built while the old one still lived.
  engine.reset();
  engine = std::make_unique<Engine>();
  Service<Patience>().is_endless = true;
  // Another launch is another day: it must not bring the same luck again.
  const std::uint64_t seed = std::uint64_t{0x10001} * options.seed + launches++;
  // Seed 2 with a launch count of 1 gives 131075, so neighbouring seeds share no number within
  // 65537 launches.
  Service<Dice>().Seed(seed);
  Service<Random>().Seed(seed);
}

void Visit::SetUpDevice() {
  Service<Screen>().SetTall(options.tall);
  Service<Folders>().Use(device.Path());
  Service<Device>().language = options.simplified_chinese ? "zh_CN" : "zh_TW";
  Service<ServerListEnv>().SERVER_LIST_URL = server->ServerListUrl();
  Service<ServerListEnv>().is_sample_world = true;
  sample::FillBuiltIn();
#ifndef NDEBUG  // the slow build is spared the pictures that nobody looks at; the quick one draws them all
  if (options.pictures.empty()) {
    server->SendStandIns();
    sample::LeavePicturesClear();
  }
#endif
}

// ---- Deeds ----

void Visit::Pause(double seconds) {
  constexpr double kLongFrame = 1.0 / 20;
  engine->Play(seconds, kLongFrame);
  // The hook only stores an error. It is thrown here, between frames, once the entries of other
  // threads have come in.
  log::DeliverFromThreads();
  if (!first_error.empty()) throw std::runtime_error("the game logged an error: " + first_error);
  LookForCoveredNotice();
}

/// Nothing may open over a notice that is still to be read, but what has gone wrong is told at once.
void Visit::LookForCoveredNotice() {
  constexpr double kOneIsClosing = 0.4;
  const Ref<Object> notice = OpenNotice();
  const bool is_covered = notice && (!ErrorWindow::All().empty() || DataManager::HasOpenSlides());
  if (!is_covered || !minds_errors) {
    // The last moment at which no notice was covered, or at which errors were not minded. A window
    // that comes while a notice is closing is so passed over for 0.4 seconds.
    free_until = engine->time.game;
  } else if (engine->time.game - free_until > kOneIsClosing) {
    See("covered");
    throw std::runtime_error("a window has opened over the notice " + notice->name);
  }
}

void Visit::WaitUntil(const std::string& what, const std::function<bool()>& is_there) {
  constexpr double kPatience = 900;  // a new player's whole way home is one wait
  constexpr double kUntilHeLooksUp = 10, kBetweenWords = 30;
  double next_word = kBetweenWords;
  // The test runs before the first pause, so what is already there costs no time, and then once
  // per pause; Choose and GoOnToHome also act inside it. The limits count the game's time, not the
  // clock's.
  for (const double start = engine->time.game; !is_there(); Pause()) {
    const double waited = engine->time.game - start;
    if (waited > next_word) {  // so ./check hears that he gets on
      std::cout << fmt::format("{}: {:.0f} s on the way to {}", name, waited, what) << std::endl;
      next_word += kBetweenWords;
    }
    // A title can come with any answer, as the dice of a run fall.
    if (waited > kUntilHeLooksUp && player::CanTouch("okButton") &&
        player::Find("okButton")->FindAbove<ShougouGettingWindow>())
      player::Tap("okButton");
    if (waited < kPatience) continue;
    See("stuck");
    throw std::runtime_error("waited in vain for " + what + " in the scene " +
                             SceneManager::Instance()->actualScene + "; within reach:" + ButtonsInReach());
  }
}

void Visit::WaitFor(const std::string& object) {
  WaitUntil("'" + object + "'", [&] { return player::CanTouch(object); });
  Pause();
}

void Visit::Tap(const std::string& object) {
  WaitFor(object);
  TapTwice(object);
  Pause();
}

bool Visit::TapAny(std::initializer_list<const char*> objects) {
  // The order of the names decides when several are in reach. The tap's effect is not waited for,
  // so the caller has to pause.
  const auto offered = std::ranges::find_if(objects, player::CanTouch);
  if (offered == objects.end()) return false;
  if (!options.pictures.empty()) See(player::Find(*offered)->name);
  TapTwice(*offered);
  return true;
}

void Visit::Back() {
  player::PressKey(Key::Back);
  Pause();
}

void Visit::Type(const std::string& field, std::string_view text) {
  Tap(field);
  Service<Keyboard>().Type(text);
}

/// A list of numbers opens at today's: the wheel turns it to its top, and then down to the wanted one.
void Visit::Choose(const std::string& dropdown, int number) {
  constexpr float kAllTheWay = 40;
  Tap(dropdown);
  const Vec2 list = player::PointOf(player::Find(dropdown + " (open)")->Child(1));
  const std::string line = "content/" + std::to_string(number);
  float turn = kAllTheWay;
  WaitUntil("'" + line + "'", [&] {
    if (player::CanTouch(line)) return true;
    // Gives 40 on the first round and -1 on each later one, with a pause between, so the list
    // moves on in small turns until the line can be touched.
    Service<Input>().Wheel(list, std::exchange(turn, -1));
    return false;
  });
  Tap(line);
}

void Visit::See(std::string_view station) {
  const Picture picture = Service<Renderer>().TakePicture();
  std::cout << fmt::format("{}: {}", name, station) << std::endl;
  Pause(0);
  if (options.pictures.empty()) return;
  // For pictures in "shots" and the name "options", the first station "menu" becomes
  // shots/options-01-menu.png. Stations are counted only when pictures are kept.
  const std::string file = fmt::format("{}/{}-{:02}-{}.png", options.pictures, name, ++stations, station);
  if (!MakeFolder(options.pictures) || !WriteFileNow(file, ToPng(picture), Durable::AgainstKill))
    throw std::runtime_error("'" + file + "' could not be written");
}

void Visit::Expect(bool holds, const std::string& what) {
  if (holds) return;
  See("unexpected");
  throw std::runtime_error("it is not so that " + what);
}

bool Visit::IsIn(std::string_view scene) { return SceneManager::Instance()->actualScene == scene; }

// ---- Longer ways ----

void Visit::Launch() { GameInitializer::LoadSplash(); }

void Visit::Restart() {
  StartEngine();
  SetUpDevice();
  Launch();
}

void Visit::Register() {
  Tap("startButton");
  See("terms");
  Tap("accept");
  Type("seiInput", "白");
  Type("meiInput", "小滿");
  Type("nicknameInput", "小滿");
  Choose("month", 3);
  Choose("day", 14);
  See("names");
  Tap("next");
  Tap("man");
  See("gender");
  Tap("next");
  See("confirm");
  Tap("confirm");
}

void Visit::EnterWithSampleAccount(bool skip_first_visits) {
  Service<SampleGame>().LogIn();
  if (skip_first_visits) Service<SampleGame>().SkipFirstVisits();
  SceneManager::Instance()->LoadScene("Home");
  GoOnToHome();
}

void Visit::GoOnToHome() {
  constexpr int kPausesAtRest = 6;
  int at_rest = 0;
  WaitUntil("a home at rest", [&] {
    // Six looks in a row must find home free. A look that does not sets the count back to 0 and
    // does one thing that is offered, so a window that comes late is dealt with too.
    const bool is_free = TutorialUtil::TutorialEnd() && IsIn("Home") && player::CanTouch("screenButton0");
    if (!is_free) DoWhatIsOffered();
    at_rest = is_free ? at_rest + 1 : 0;
    return at_rest == kPausesAtRest;
  });
  See("home");
}

bool Visit::FollowGuide() {
  // Stops at the first guide that returns true, so those after it are not asked in this call.
  return std::ranges::any_of(Guides(), [this](const auto& act) { return act(*this); });
}

void Visit::DoWhatIsOffered() {
  // A screen's own guide is tried before the general buttons, and a bare tap is left for when none
  // of those is in reach.
  if (FollowGuide()) return;
  if (!TapAny({"button2", "button1", "okButton", "titleButton", "next", "closeButton", "startButton",
               "trainingButton", "taskButton"})) {
    player::TapAt({});
  }
}

}  // namespace velumen
