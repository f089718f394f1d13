#pragma once

#include <span>
#include <string>
#include <string_view>

namespace velumen {

/// What the command line asks for.
struct Options {
  static constexpr std::string_view kUsage =
      "./play [--server URL] [--settings FILE] [--debug] [--tall]\n"
      "./play --walk [FOLDER] [--tall] [--cn]\n"
      "./look NAME [OUT.png] [--tall] [--at SECONDS] [--cn]\n";

  /// Throws `std::invalid_argument` for what it does not understand.
  static Options Parse(std::span<char* const> arguments);

  std::string server;    ///< the address of a server list; empty: the sample world's
  std::string settings;  ///< a file of the publisher's settings: ServerListEnv.h
  bool debug = false;    ///< with the developers' tools
  bool tall = false;

  bool walk = false;  ///< play by itself, without a window: Walk.h
  /// For timing the start: end after the first frame of the game, or of an empty window.
  enum class FirstFrame { No, OfTheGame, OfAnEmptyWindow } first_frame = FirstFrame::No;

  std::string look_at;  ///< a template or showing to open in place of the game
  std::string picture;  ///< the file to draw it to; empty: show it in a window. For a walk, a folder
  double seconds = 1;   ///< how long it has been open by then
  bool simplified_chinese = false;
};

}  // namespace velumen
