#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Bytes.h"

namespace velumen {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
  std::string url;
  /// With a body it is a POST, without one a GET. No content type is sent but one among `headers`.
  std::optional<Bytes> body;
  /// Sent in this order, empty ones too.
  HttpHeaders headers;
  /// Seconds for all of it; 0: as long as it takes.
  double time_limit = 0;
  /// Seconds in which nothing arrives.
  double silence_limit = 30;
  std::size_t size_limit = std::size_t{512} << 20;
};

/// Why no whole answer came.
enum class NetworkError {
  None,
  NotAllowed,  ///< never sent: plain HTTP to another machine, no web address, a line break in a header
  Unreachable,
  Untrusted,  ///< the server's certificate does not hold
  BrokenOff,
  TimedOut,
  TooLong,
};

struct HttpAnswer {
  NetworkError error = NetworkError::None;
  /// 0 if none arrived. An answer that broke off has both: a status and an error.
  int status = 0;
  HttpHeaders headers;
  Bytes body;
  /// What went wrong, of either kind, for the log.
  std::string error_text;

  bool IsNetworkError() const { return error != NetworkError::None; }
  bool IsHttpError() const { return !IsNetworkError() && (status < 200 || status >= 300); }
  bool Succeeded() const { return !IsNetworkError() && !IsHttpError(); }
  /// In any case of letters; empty if there is none.
  std::string Header(std::string_view name) const;
};

}  // namespace velumen
