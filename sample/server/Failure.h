#pragma once

#include <limits>
#include <string>

namespace velumen::sample {

/// An order to the sample server to go wrong.
struct Failure {
  enum How {
    // The request is not carried out:
    Status,   ///< the game refuses with the status `code`
    Http,     ///< the HTTP status `code`
    Silence,  ///< no answer, until the client gives up
    Drop,     ///< the connection closes without a word
    // It is carried out, but its answer
    Slow,      ///< comes `seconds` late, by the real clock
    Stall,     ///< stops half way, until the client gives up
    BreakOff,  ///< stops half way, and the connection closes
    Truncate,  ///< is only its first half, and claims to be whole
    Nonsense,  ///< is replaced by `body`, or by noise
  };
  static constexpr int kAlways = std::numeric_limits<int>::max();

  How how = Drop;
  std::string path;  ///< strikes requests whose path holds this text; empty: all
  int code = 0;
  int times = 1;  ///< how often it strikes
  int every = 1;  ///< 3: the third, sixth … of the requests that fit
  double seconds = 0;
  std::string body;  ///< of `Status`, `Http` and `Nonsense`, in place of the plain one
};

}  // namespace velumen::sample
