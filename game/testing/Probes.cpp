/*
 * Gives tests short helpers that read a label's text by name, fetch what was last sent to the
 * sample server and make it refuse a request.
 */
#include "game/testing/Probes.h"

#include <stdexcept>

#include "engine/Engine.h"
#include "engine/testing/Player.h"
#include "engine/text/Label.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Server.h"

namespace velumen {

std::string TextOf(std::string_view label) { return player::Find(label)->FindBelow<Label>()->Text(); }

Json LastBody(std::string_view path) { return Json::Parse(LastBodyText(path)); }

std::string LastBodyText(std::string_view path) {
  const auto requests = Service<SampleGame>().Server().Requests(path);
  // Calling back() on an empty list would be undefined, so a missing request becomes an exception
  // that names the path.
  if (requests.empty()) throw std::runtime_error("nothing was sent to " + std::string(path));
  return requests.back().body;
}

void RefuseOnce(std::string path) {
  Service<SampleGame>().Server().Fail(
      {.how = sample::Failure::Status, .path = std::move(path), .code = 10036});
}

}  // namespace velumen
