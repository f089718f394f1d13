#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/values/DateTime.h"

namespace velumen {

/// What the command line asks for.
struct Options {
  static constexpr std::string_view kUsage =
      "./play [--date 2027-04-01] [--server URL] [--settings FILE] [--debug] [--tall]\n"
      "./play --walk [FOLDER] [--only NAME]... [--list] [--seed N] [--tall] [--cn]\n"
      "./play --random RUNS [--seed FIRST] [--from SHOWING]...\n"
      "./look NAME [OUT.png] [--tall] [--at SECONDS] [--cn]\n"
      "./look NAME... FOLDER [--tall] [--at SECONDS] [--cn]     a NAME may hold * and ?\n";

  /// Throws `std::invalid_argument` for what it does not understand.
  static Options Parse(std::span<char* const> arguments);

  std::string server;    ///< the address of a server list; empty: the sample world's
  std::string settings;  ///< a file of the publisher's settings: ServerListEnv.h
  bool debug = false;    ///< with the developers' tools
  bool tall = false;
  bool help = false;

  /// The day on which the sample server's clock starts, with a player's folder of its own.
  std::optional<DateTime> date;
  bool walk = false;    ///< play by itself, without a window: Walk.h
  bool list = false;    ///< only name the stretches of the walk
  int random_runs = 0;  ///< of the random player: Random.h
  int seed = 1;         ///< of the first
  /// For timing the start: end after the first frame of the game, or of an empty window.
  enum class FirstFrame { No, OfTheGame, OfAnEmptyWindow } first_frame = FirstFrame::No;

  bool look = false;  ///< open templates or showings in place of the game: Look.h
  /// Of showings and templates, or of stretches.
  std::vector<std::string> names;
  /// The same, with each pattern replaced by those of `known` that fit it. Throws if none does.
  std::vector<std::string> NamesAmong(const std::vector<std::string>& known) const;

  std::string picture;  ///< the file to draw the one showing to
  std::string folder;   ///< for the pictures of many showings, or of a walk
  double seconds = 1;   ///< how long it has been open by then
  bool simplified_chinese = false;
};

}  // namespace velumen
