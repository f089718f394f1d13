/*
 * Prints log entries to stderr and passes them on to whoever listens to OnEntry. An entry from the
 * main thread is told at once; one from another thread waits in a locked list until
 * DeliverFromThreads is called. Exceptions take the same way, once ReportException has made text
 * of them.
 */
#include "engine/base/Log.h"

#include <cxxabi.h>

#include <atomic>
#include <cstdio>
#include <exception>
#include <mutex>
#include <thread>
#include <typeinfo>
#include <vector>

#include "engine/base/Guard.h"
#include "engine/base/Terminal.h"
#include "engine/base/TypeName.h"

namespace velumen {
namespace {

std::string Describe(const std::source_location& from) {
  return std::string(from.file_name()) + ":" + std::to_string(from.line());
}

// Whichever thread initialises the statics, which is the main one when this is loaded at the
// program's start.
const std::thread::id main_thread = std::this_thread::get_id();

std::atomic<bool> prints_messages = true;

std::mutex from_threads_mutex;
std::vector<LogEntry>& FromThreads() {
  static auto* entries = new std::vector<LogEntry>;  // never freed: threads may log until the very end
  return *entries;
}

void Tell(const LogEntry& entry) {
  // A listener may log something itself. That entry is printed but not told, or the listener would
  // be called again without end.
  static bool telling = false;
  if (telling) return;
  telling = true;
  log::OnEntry().Fire(entry);
  telling = false;
}

/// Names that a server has sent are logged, too, and control characters would be commands to the terminal.
/// Those from U+0080 on are two bytes each.
std::string ForTerminal(std::string text) {
  for (std::size_t i = 0; i < text.size(); ++i) {
    const auto code = static_cast<unsigned char>(text[i]);
    // U+009B, for one, is C2 9B and becomes two question marks, while the bytes of other letters,
    // such as C3 A9, stay.
    const bool is_second = i > 0 && text[i - 1] == '\xC2' && code < 0xA0;
    if (is_second) text[i - 1] = '?';
    if (is_second || (code < ' ' && code != '\n') || code == 0x7F) text[i] = '?';
  }
  return text;
}

void Write(LogEntry entry) {
  // Picked by the number of the kind, so the order must be that of LogKind.
  static constexpr const char* kMarks[] = {"", "warning: ", "error: ", "exception: "};
  const char* mark = kMarks[static_cast<int>(entry.kind)];
  // Switching messages off only keeps them from stderr; listeners still get them.
  if (entry.kind != LogKind::Message || prints_messages)
    std::fprintf(stderr, "%s%s  (%s)\n", mark, ForTerminal(entry.text).c_str(), entry.origin.c_str());
  if (std::this_thread::get_id() == main_thread) {
    Tell(entry);
  } else {
    std::lock_guard lock(from_threads_mutex);
    FromThreads().push_back(std::move(entry));
  }
}

}  // namespace

std::string TypeName(const std::type_info& type) {
  int status = 0;
  // The name comes from malloc and is ours to free. If it cannot be made readable we get null,
  // which free accepts, and the raw name serves.
  char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string name = readable ? readable : type.name();
  std::free(readable);
  constexpr std::string_view kOurs = "velumen::";
  if (name.starts_with(kOurs)) name.erase(0, kOurs.size());
  return name;
}

void ReportException(std::string_view origin) {
  std::string text = "something that is no std::exception was thrown";
  try {
    // Throws the handled exception again to learn its type. With none at hand this would end the
    // program.
    throw;
  } catch (const std::exception& error) {
    text = TypeName(typeid(error)) + ": " + error.what();
  } catch (...) {}
  Write({LogKind::Exception, std::move(text), std::string(origin)});
}

void ReportException(const std::source_location& from) { ReportException(Describe(from)); }

namespace log {

void Message(std::string_view text, std::source_location from) {
  Write({LogKind::Message, std::string(text), Describe(from)});
}
void Warning(std::string_view text, std::source_location from) {
  Write({LogKind::Warning, std::string(text), Describe(from)});
}
void Error(std::string_view text, std::source_location from) {
  Write({LogKind::Error, std::string(text), Describe(from)});
}

void PrintMessages(bool on) { prints_messages = on; }

Event<const LogEntry&>& OnEntry() {
  static auto* event =
      new Event<const LogEntry&>;  // never freed: logging goes on while statics are torn down
  return *event;
}

// Takes the whole list in one swap and tells it after the lock is released, so other threads can
// log while listeners run. What they add meanwhile waits for the next call.
void DeliverFromThreads() {
  std::vector<LogEntry> entries;
  {
    std::lock_guard lock(from_threads_mutex);
    entries.swap(FromThreads());
  }
  for (const LogEntry& entry : entries) Tell(entry);
}

}  // namespace log
}  // namespace velumen
