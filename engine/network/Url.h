#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace velumen {

/// The parts of an address that decide whether it may be used; both in lower case.
struct Url {
  std::string scheme;
  std::string host;

  /// None if it is no whole address. It is read by the same rules as when it is fetched.
  static std::optional<Url> Parse(std::string_view text);

  bool IsWeb() const { return scheme == "http" || scheme == "https"; }
  bool IsThisMachine() const;
  /// HTTPS anywhere; plain HTTP on this machine only.
  bool IsSafeToFetch() const { return scheme == "https" || (scheme == "http" && IsThisMachine()); }
};

}  // namespace velumen
