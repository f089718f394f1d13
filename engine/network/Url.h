#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace velumen {

/// The parts of an address.
struct Url {
  std::string scheme, host;       ///< in lower case
  std::string port, path, query;  ///< as they are written; the port is empty where none is

  /// None if it is no whole address. It is read by the same rules as when it is fetched.
  static std::optional<Url> Parse(std::string_view text);

  bool IsWeb() const { return scheme == "http" || scheme == "https"; }
  bool IsThisMachine() const;
  /// HTTPS anywhere; plain HTTP on this machine only.
  bool IsSafeToFetch() const { return scheme == "https" || (scheme == "http" && IsThisMachine()); }
};

}  // namespace velumen
