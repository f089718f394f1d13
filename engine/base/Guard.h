#pragma once

#include <source_location>
#include <string_view>
#include <utility>

namespace velumen {

/// Logs the exception that is being handled. Call it inside a catch block only.
void ReportException(std::string_view origin);
void ReportException(const std::source_location& from);

/// Runs `deed`; what it throws is logged and ends here. Gives whether it ran to its end.
template <class Origin, class Deed>
bool Guarded(const Origin& origin, Deed&& deed) {
  try {
    std::forward<Deed>(deed)();
    return true;
  } catch (...) {
    ReportException(origin);
    return false;
  }
}

/// Runs its deed at the end of the block, however the block ends: also when a routine is stopped at a wait.
template <class Deed>
class Finally {
 public:
  explicit Finally(Deed deed, std::source_location from = std::source_location::current())
      : deed(std::move(deed)), from(from) {}
  Finally(const Finally&) = delete;
  Finally& operator=(const Finally&) = delete;
  ~Finally() { Guarded(from, deed); }

 private:
  Deed deed;
  std::source_location from;
};

}  // namespace velumen
