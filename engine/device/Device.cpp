/*
 * Connects the game's requests to a Linux desktop. The public methods check or keep what they are
 * given and then fire an event; UseThisMachine puts SDL and the system's opener behind those
 * events and fills in the facts about the machine. Before that call, CopyToClipboard just keeps
 * the text in `copied`, where the default `clipboard` finds it.
 */
#include "engine/device/Device.h"

#include <SDL.h>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <fstream>
#include <thread>

#include "engine/base/Log.h"
#include "engine/device/DeviceTime.h"
#include "engine/network/Url.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"
#include "engine/time/Tween.h"

namespace velumen {
namespace {

// A file that can't be read or whose first line is empty gives `otherwise`.
std::string FirstLineOf(const char* path, std::string otherwise) {
  std::string line;
  std::getline(std::ifstream(path), line);
  return line.empty() ? otherwise : line;
}

std::string SystemLanguage() {
  // The first variable that is set and not empty decides. "en_US.UTF-8" gives "en_US", and a list
  // such as "zh_TW:en" gives its first entry, "zh_TW".
  for (const char* variable : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(variable);
    if (!value || !*value) continue;
    const std::string_view locale = value;
    return std::string(locale.substr(0, locale.find_first_of(".:@")));
  }
  return {};
}

std::string SystemClipboard() {
  char* text = SDL_GetClipboardText();
  const Finally free([text] { SDL_free(text); });
  return text ? text : "";
}

/// The address is one argument of the system's opener; no shell reads it. An opener that finds no program
/// ends at once, one that does may last as long as that program.
void OpenWithSystem(Device& device, std::string url) {
  constexpr float kTimeToGiveUp = 1.5f;
  std::string opener = "xdg-open";
  char* const arguments[] = {opener.data(), url.data(), nullptr};
  pid_t process;
  if (posix_spawnp(&process, opener.c_str(), nullptr, nullptr, arguments, environ) != 0)
    return device.OnNothingOpens.Fire(url);
  // Shared, because the thread may outlive this call and the device; it touches neither.
  const auto failed = std::make_shared<std::atomic<bool>>(false);
  // waitpid blocks until the opener ends, so it gets its own thread. It also reaps the child,
  // which would otherwise remain as a zombie.
  std::thread([process, failed] {
    int status = 0;
    *failed = waitpid(process, &status, 0) == process && status != 0;
  }).detach();
  // Looks once, after 1.5 seconds; a failure that comes later is not reported.
  After(kTimeToGiveUp, {&device, [&device, failed, url] {
                          if (*failed) device.OnNothingOpens.Fire(url);
                        }});
}

}  // namespace

void Device::UseThisMachine() {
  if (utsname system; uname(&system) == 0) {
    operating_system = std::string(system.sysname) + " " + system.release + " " + system.machine;
  }
  model = FirstLineOf("/sys/devices/virtual/dmi/id/product_name", model);
  // The machine's own id is not to be shown to anybody, so only a digest of it is.
  unique_id = ToHex(HmacSha256(FirstLineOf("/etc/machine-id", ""), "velumen")).substr(0, 32);
  language = SystemLanguage();
  Service<DeviceClock>().now = DateTime::Now;
  memory_mb = SDL_GetSystemRAM();

  // Replaces the default that returns `copied`, so that text from other programs is found too.
  clipboard = SystemClipboard;
  OnCopy.Add(this, [](const std::string& text) { SDL_SetClipboardText(text.c_str()); });
  OnKeepAwake.Add(this, [](bool awake) { awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); });
  const auto open = [this](const std::string& url) { OpenWithSystem(*this, url); };
  OnOpenInBrowser.Add(this, open);
  OnOpenInMailProgram.Add(this, open);
}

bool Device::OpenInBrowser(std::string_view url) {
  if (!Url::Parse(url).value_or(Url{}).IsWeb()) {
    log::Warning("refused to open something that is no web address");
    return false;
  }
  OnOpenInBrowser.Fire(std::string(url));
  return true;
}

bool Device::OpenInMailProgram(std::string_view url) {
  // Taken as unsigned, the bytes of UTF-8 letters lie above ' '; where char is signed they would
  // be negative and count as blanks.
  if (!url.starts_with("mailto:") || std::ranges::any_of(url, [](unsigned char c) { return c <= ' '; })) {
    log::Warning("refused to open something that is no mail address");
    return false;
  }
  OnOpenInMailProgram.Fire(std::string(url));
  return true;
}

void Device::CopyToClipboard(std::string text) {
  copied = std::move(text);
  OnCopy.Fire(copied);
}

void Device::KeepAwake(bool awake) {
  kept_awake = awake;
  OnKeepAwake.Fire(awake);
}

}  // namespace velumen
