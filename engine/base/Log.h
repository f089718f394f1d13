#pragma once

#include <source_location>
#include <string>
#include <string_view>

#include "engine/objects/Event.h"

namespace velumen {

enum class LogKind { Message, Warning, Error, Exception };

struct LogEntry {
  LogKind kind;
  std::string text;
  std::string origin;  ///< where it came from, as far as that is known
};

/// The program's log. Any thread may write; handlers are called on the main thread: at once for what the main
/// thread writes, at the start of the next frame for the rest.
namespace log {

void Message(std::string_view text, std::source_location from = std::source_location::current());
void Warning(std::string_view text, std::source_location from = std::source_location::current());
void Error(std::string_view text, std::source_location from = std::source_location::current());

/// Listeners see every entry, except what is logged while listeners run: a window that reports errors and
/// fails while doing so must not call itself for ever.
Event<const LogEntry&>& OnEntry();

/// Hands over what other threads have written since the last call. The engine does this each frame.
void DeliverFromThreads();

}  // namespace log

}  // namespace velumen
