#pragma once

#include <gtest/gtest.h>

#include <optional>

#include "engine/values/Json.h"
#include "sample/server/Server.h"

namespace velumen::sample {

/// A sample server and a plain client for it, without the game.
class ServerFixture : public testing::Test {
 protected:
  /// Code 0 if no whole answer came in time.
  Response Get(const std::string& path, double patience = 300) const;
  Response Post(const std::string& path, const Bytes& body) const;
  /// The answer of the game to `uid` on `device`.
  Json Ask(const std::string& path, const Json& body = Json::Object()) const;

  std::optional<Server> server{std::in_place};
  std::string device = "first phone";
  std::string uid = server->BindSampleAccount(device);
  std::string language = "cht";
  int content_version = 0;
};

}  // namespace velumen::sample
