#include "app/Walk.h"

#include <fmt/format.h>

#include <iostream>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/testing/Player.h"
#include "engine/text/Keyboard.h"
#include "game/core/start/GameInitializer.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/resources/scenes/SceneManager.h"
#include "sample/SampleBuiltIn.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

constexpr const char* kNickname = "小滿";
/// Between two deeds, in seconds of game time. Buttons rest for less than that.
constexpr double kPause = 0.5;
constexpr double kPatience = 300;
constexpr double kFrame = 1.0 / 20;

/// One run of the program, with a player before it.
class Visit : public Living {
 public:
  Visit(const Options& options, const sample::Server& server, const std::string& device_folder,
        std::string name)
      : pictures(options.picture), name(std::move(name)) {
    log::OnEntry().Add(this, [this](const LogEntry& entry) {
      if (entry.kind >= LogKind::Error && first_error.empty())
        first_error = entry.text + " (" + entry.origin + ")";
    });
    Service<Screen>().SetTall(options.tall);
    Service<Folders>().Use(device_folder);
    Service<Device>().language = options.simplified_chinese ? "zh_CN" : "zh_TW";
    Service<ServerListEnv>().SERVER_LIST_URL = server.ServerListUrl();
    sample::FillBuiltIn();
    GameInitializer::LoadSplash();
  }
  ~Visit() { EndLife(); }

  bool minds_errors = true;

  void WatchSplash() {
    Pause();
    Pause();
    See("splash");
    WaitFor("startButton");
    See("title");
  }

  void Register() {
    Tap("startButton");
    See("terms");
    Tap("accept");
    Type("seiInput", "白");
    Type("meiInput", "小滿");
    Type("nicknameInput", kNickname);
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

  void Download() {
    WaitFor("button2");
    See("offer");
    Tap("button2");
    WaitUntil("the download", [] { return IsIn("Download"); });
    Pause();
    See("download");
  }

  /// Reads what is said and presses what is offered, until the tutorial is over and home is at rest.
  void GoOnToHome() {
    constexpr int kPausesAtRest = 6;
    int at_rest = 0;
    WaitUntil("a home at rest", [&] {
      const bool is_free = TutorialUtil::TutorialEnd() && IsIn("Home") && player::CanTouch(kHomeButton);
      if (!is_free) DoWhatIsOffered();
      at_rest = is_free ? at_rest + 1 : 0;
      return at_rest == kPausesAtRest;
    });
    See("home");
    const PlayerMainInfo& me = DataManager::main_info();
    if (me.NickName != kNickname || me.birth_month != 3 || me.birth_day != 14 ||
        me.gender_id == GenderId::women) {
      throw std::runtime_error("home does not know the player who registered");
    }
  }

 private:
  static constexpr const char* kHomeButton = "screenButton0";

  static bool IsIn(std::string_view scene) { return SceneManager::Instance()->actualScene == scene; }

  void DoWhatIsOffered() {
    for (const char* button : {"button2", "button1", "okButton", "titleButton", "next", "closeButton",
                               "startButton", "trainingButton", "taskButton"}) {
      if (!player::CanTouch(button)) continue;
      if (!pictures.empty()) See(button);
      return player::Tap(button);
    }
    player::TapAt({});
  }

  void Pause() {
    engine.Play(kPause, kFrame);
    log::DeliverFromThreads();
    if (minds_errors && !first_error.empty())
      throw std::runtime_error("the game logged an error: " + first_error);
  }

  void WaitUntil(const std::string& what, const std::function<bool()>& is_there) {
    for (const double end = engine.time.game + kPatience; !is_there(); Pause()) {
      if (engine.time.game < end) continue;
      See("stuck");
      throw std::runtime_error("waited in vain for " + what + " in the scene " +
                               SceneManager::Instance()->actualScene);
    }
  }

  void WaitFor(const std::string& object) {
    WaitUntil("'" + object + "'", [&] { return player::CanTouch(object); });
    Pause();
  }

  void Tap(const std::string& object) {
    WaitFor(object);
    player::Tap(object);
    Pause();
  }

  void Type(const std::string& field, std::string_view text) {
    Tap(field);
    Service<Keyboard>().Type(text);
  }

  /// A list of numbers opens at today's: the wheel turns it to its top, and then down to the wanted one.
  void Choose(const std::string& dropdown, int number) {
    constexpr float kAllTheWay = 40;
    Tap(dropdown);
    const Vec2 list = player::PointOf(player::Find(dropdown + " (open)")->Child(1));
    const std::string line = "content/" + std::to_string(number);
    float turn = kAllTheWay;
    WaitUntil("'" + line + "'", [&] {
      if (player::CanTouch(line)) return true;
      Service<Input>().Wheel(list, std::exchange(turn, -1));
      return false;
    });
    Tap(line);
  }

  /// Draws the screen, so that whatever only drawing can break is tried as well.
  void See(std::string_view station) {
    const Picture picture = Service<Renderer>().TakePicture();
    std::cout << fmt::format("{}: {}\n", name, station);
    if (pictures.empty()) return;
    const std::string file = fmt::format("{}/{}-{:02}-{}.png", pictures, name, ++stations, station);
    if (!MakeFolder(pictures) || !WriteFileNow(file, ToPng(picture))) {
      throw std::runtime_error("'" + file + "' could not be written");
    }
  }

  Engine engine;
  const std::string pictures;
  const std::string name;
  std::string first_error;
  int stations = 0;
};

}  // namespace

void Walk(const Options& options) {
  const sample::Server server;
  const TemporaryFolder device;
  {
    Visit visit(options, server, device.Path(), "new");
    visit.WatchSplash();
    visit.Register();
    visit.Download();
    visit.GoOnToHome();
  }
  Visit visit(options, server, device.Path(), "known");
  visit.WatchSplash();
  if (!TutorialUtil::TutorialEnd()) throw std::runtime_error("the device has forgotten the tutorial");
  visit.GoOnToHome();
  if (server.Requests("game/signup").size() != 1) throw std::runtime_error("the player had to sign up twice");
}

void WalkThroughTrouble(const sample::Server& server) {
  const TemporaryFolder device;
  Visit visit({}, server, device.Path(), "troubled");
  visit.minds_errors = false;
  visit.WatchSplash();
  visit.Register();
  visit.GoOnToHome();
}

}  // namespace velumen
