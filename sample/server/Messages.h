#pragma once

#include <map>
#include <string>

#include "engine/base/Bytes.h"

namespace velumen::sample {

struct Request {
  std::string method;
  std::string path;                            ///< without slashes at its front and without a query
  std::map<std::string, std::string> headers;  ///< their names in small letters
  Bytes body;

  /// Empty if it was not sent.
  std::string Header(const std::string& name) const { return headers.contains(name) ? headers.at(name) : ""; }
};

struct Response {
  int code = 200;
  Bytes body;
  std::string type = "application/octet-stream";
  std::map<std::string, std::string> headers;
};

}  // namespace velumen::sample
