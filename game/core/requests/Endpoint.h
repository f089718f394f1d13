#pragma once

#include <string>

#include "engine/values/Json.h"
#include "game/core/requests/IAPI.h"

namespace velumen {

/// An endpoint record whose path and body are known when it is made, which is nearly all:
///
///     struct RenameApi : Endpoint {
///       explicit RenameApi(std::string name) : Endpoint("game/rename", {{"player_name", name}}) {}
///       void SetResponse(const Json& answer) override;  // unless the answer changes nothing
///     };
class Endpoint : public IAPI {
 public:
  std::string ApiName() const final { return path; }
  /// Override it for a body that tells how things stand at the moment of sending.
  std::string GetDataToSend() override { return senddata.Dump(); }
  void SetResponse(const Json&) override {}

 protected:
  explicit Endpoint(std::string path, std::initializer_list<Json::Member> body = {})
      : senddata(Json::Object(body)), path(std::move(path)) {}

  /// A constructor may `Set` further members.
  Json senddata;

 private:
  std::string path;
};

}  // namespace velumen
