#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/Engine.h"
#include "engine/storage/Folders.h"
#include "engine/testing/Player.h"
#include "engine/values/DateTime.h"

namespace velumen {

namespace sample {
class Server;
}

/// The program on a new device with a sample server of its own, and a patient player before it. It needs no
/// display. Each deed plays the frames that it takes; it throws if it can't be done, or if an error was
/// logged. `player::` has more deeds.
class Visit : public Living {
 public:
  struct Options {
    bool tall = false;
    bool simplified_chinese = false;
    std::string pictures;  ///< the folder for a picture of each station; empty: none
    /// Of every die, the server's included: the same deeds then have the same consequences.
    int seed = 1;
  };
  Visit(std::string name, Options options);
  ~Visit();

  sample::Server& Server() const { return *server; }
  /// Off while the server is told to fail.
  bool minds_errors = true;

  // ---- Deeds. Objects are named as for `player::Find`. ----

  /// Waits until a finger reaches it.
  void WaitFor(const std::string& object);
  void WaitUntil(const std::string& what, const std::function<bool()>& is_there);
  void Pause(double seconds = kPause);
  /// Waits for it, taps, and pauses.
  void Tap(const std::string& object);
  /// Taps the first of these that a finger reaches, if any. It does not wait.
  bool TapAny(std::initializer_list<const char*> objects);
  void Back();
  void Type(const std::string& field, std::string_view text);
  /// In a dropdown of numbers.
  void Choose(const std::string& dropdown, int number);

  /// A station: prints its name and draws the screen, so that whatever only drawing can break is tried as
  /// well.
  void See(std::string_view station);
  void Expect(bool holds, const std::string& what);
  static bool IsIn(std::string_view scene);

  // ---- Longer ways ----

  /// Starts the program at its splash.
  void Launch();
  /// Ends it, and launches it again on the same device.
  void Restart();
  /// From the splash or the title: 白 小滿, a man born on 14 March.
  void Register();
  /// Reads what is said and presses what is offered, until the tutorial is over and home is at rest.
  void GoOnToHome();
  /// One deed of that.
  void DoWhatIsOffered();
  /// In place of `Launch`.
  void EnterWithSampleAccount(bool skip_first_visits);

  /// Teaches `GoOnToHome`, and the random player on his way out, a screen that needs more than its usual
  /// buttons and a tap in the middle. It is asked at each pause, and says whether the screen was its own.
  ///
  ///     const Visit::Guide guide([](Visit& visit) { return Visit::IsIn("Story") && visit.TapAny({"skip"});
  ///     });
  struct Guide {
    explicit Guide(std::function<bool(Visit&)> act);
  };
  /// Whether one has acted.
  bool FollowGuide();

 private:
  /// Between two deeds, in seconds of game time. Buttons rest for less than that.
  static constexpr double kPause = 0.5;

  void StartEngine();
  void SetUpDevice();
  void LookForCoveredNotice();

  const std::string name;
  const Options options;
  const TemporaryFolder device;
  std::shared_ptr<sample::Server> server;
  std::unique_ptr<Engine> engine;
  std::string first_error;
  int stations = 0;
  int launches = 0;
  double free_until = 0;  ///< no notice was covered until then
};

/// The names of the buttons that a finger reaches, for the message of one who is stuck.
std::string ButtonsInReach();

}  // namespace velumen
