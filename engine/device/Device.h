#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/objects/Event.h"

namespace velumen {

/// The machine that the program runs on. As it is made it is the same everywhere and touches nothing outside
/// the process, which is what tests want; the program's `main` calls `UseThisMachine`. A test that needs
/// another device sets the fields.
struct Device : Living {
  /// Reads the facts, and connects browser, clipboard and screen saver.
  void UseThisMachine();

  std::string operating_system = "Linux";
  std::string model = "PC";
  /// The same at every start, and of no use to any other program.
  std::string unique_id = "unknown";
  /// Such as "zh_TW" or "en_US"; empty if the system does not say.
  std::string language;
  int memory_mb = 4096;
  bool has_astc_textures = false;
  bool has_etc2_textures = true;  ///< every OpenGL ES 3 has
  /// Whether any network is up; a server may be out of reach all the same.
  std::function<bool()> is_online = [] { return true; };

  /// What the game asks for. The window reads them every frame.
  int frame_rate = 60;
  bool vertical_sync = true;
  bool wants_to_quit = false;

  /// Only http and https go to the system's browser; gives false for anything else.
  bool OpenInBrowser(std::string_view url);
  Event<const std::string&> OnOpenInBrowser;
  /// The same for "mailto:" and the mail program.
  bool OpenInMailProgram(std::string_view url);
  Event<const std::string&> OnOpenInMailProgram;
  /// The machine has turned out to have no program for this address.
  Event<const std::string&> OnNothingOpens;

  void CopyToClipboard(std::string text);
  std::function<std::string()> clipboard = [this] { return copied; };
  Event<const std::string&> OnCopy;

  void KeepAwake(bool awake);
  bool IsKeptAwake() const { return kept_awake; }
  Event<bool> OnKeepAwake;

  /// No desktop does; a platform that can listens here.
  Event<> OnVibrate;

 private:
  std::string copied;
  bool kept_awake = false;
};

}  // namespace velumen
