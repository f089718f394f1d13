/*
 * Goes through the stretches by name and either prints each name or plays it. Exceptions are
 * caught inside the loop, so one failure makes the result false without ending the run.
 */
#include "app/Walk.h"

#include <iostream>

#include "game/workbench/Stretch.h"

namespace velumen {

bool Walk(const Options& options) {
  std::vector<std::string> all;
  for (const auto& [name, stretch] : Stretch::All()) all.push_back(name);
  bool arrived = true;
  for (const std::string& name : options.names.empty() ? all : options.NamesAmong(all)) {
    if (options.list) {
      std::cout << name << "\n";
      continue;
    }
    try {
      // Asked beforehand for the sake of a plain message; `at` would throw one of its own.
      if (!Stretch::All().contains(name)) throw std::runtime_error("there is no such stretch");
      Stretch::All().at(name)->Walk({options.tall, options.simplified_chinese, options.folder, options.seed});
    } catch (const std::exception& error) {
      std::cerr << name << " FAILED: " << error.what() << "\n";
      arrived = false;
    }
  }
  return arrived;
}

}  // namespace velumen
