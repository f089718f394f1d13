#pragma once

#include <span>
#include <string>
#include <string_view>

namespace velumen {

/// What the command line asks for.
struct Options {
  static constexpr std::string_view kUsage =
      "./play [--server URL] [--settings FILE] [--debug] [--tall]\n"
      "./look NAME [OUT.png] [--tall] [--at SECONDS] [--cn]\n";

  /// Throws `std::invalid_argument` for what it does not understand.
  static Options Parse(std::span<char* const> arguments);

  std::string server;    ///< the address of a server list; empty: the sample world's
  std::string settings;  ///< a file of the publisher's settings: ServerListEnv.h
  bool debug = false;    ///< with the developers' tools
  bool tall = false;

  std::string look_at;  ///< a template or showing to open in place of the game
  std::string picture;  ///< the file to draw it to; empty: show it in a window
  double seconds = 1;   ///< how long it has been open by then
  bool simplified_chinese = false;
};

}  // namespace velumen
