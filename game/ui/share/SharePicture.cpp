/*
 * Saves a picture as a PNG and tells the player how it went. `SharePicture` encodes in a job, then
 * picks a free path and writes the file; both ways, failed or saved, end in `TellShared`, which
 * shows the notice and calls back when it is closed. `PicturesFolder` decides where the file goes
 * and uses its own data folder until `UseTheUsers` has found a better one.
 */
#include "game/ui/share/SharePicture.h"

#include <cstdlib>

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "engine/device/Platform.h"
#include "engine/draw/Png.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/time/Jobs.h"
#include "engine/values/Strings.h"
#include "game/data/ServerClock.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

std::string UnusedPath(const std::string& folder) {
  const std::string stem = "velumen-" + DataManager::GetAcutalServerTime().ToString("yyyyMMdd-HHmmss");
  std::string path = folder + "/" + stem + ".png";
  // The name holds the time to the second, so two pictures within one second would clash. The
  // second then ends in `-2.png`, the third in `-3.png`.
  for (int copy = 2; Service<Files>().Exists(path); ++copy)
    path = Format("{0}/{1}-{2}.png", folder, stem, copy);
  return path;
}

// The clipboard is touched and `OnShare` fired only after a successful save, so a failure leaves
// the player's clipboard as it was.
void TellShared(bool saved, const std::string& path, const std::string& text, const Callback<bool>& told) {
  if (saved) {
    if (!text.empty()) Service<Device>().CopyToClipboard(text);
    Service<Sharing>().OnShare.Fire(text, path);
  }
  // After a failed encoding the path is empty. `rfind` then gives `npos`, which wraps to 0 with
  // the 1 added, and the name is empty too.
  const std::string name = path.substr(path.rfind('/') + 1);
  ShowNotice(!saved         ? Localized("SHARE_FAILED")
             : text.empty() ? Localized("SHARE_SAVED", name)
                            : Localized("SHARE_SAVED_AND_COPIED", name),
             {SceneManager::Instance(), [told, saved] { told(saved); }}, Localized("SHARE_TITLE"));
}

}  // namespace

void SharePicture(Picture picture, std::string text, Callback<bool> told) {
  const auto save = [text = std::move(text), told = std::move(told)](std::optional<Bytes> png) {
    if (!png) return TellShared(false, {}, text, told);
    const std::string path = UnusedPath(Service<PicturesFolder>().Path());
    // The inner callback copies path, text and `told`, since this call may be over when the write
    // answers.
    Service<Files>().Write(path, std::move(*png), {SceneManager::Instance(), [=](bool saved) {
                                                     TellShared(saved, path, text, told);
                                                   }});
  };
  RunJob([picture = std::move(picture)] { return ToPng(picture); }, {SceneManager::Instance(), save});
}

void PicturesFolder::UseTheUsers() {
  const char* home = std::getenv("HOME");
  // Without an absolute home folder `users` stays empty, and `Path` goes on giving the data
  // folder.
  if (!home || home[0] != '/') return;
  users = std::string(home) + "/Pictures";
  // The desktop names that folder in the user's language.
  const char* config = std::getenv("XDG_CONFIG_HOME");
  // If the file is missing there are no lines to read, and `Pictures` in the home folder stands.
  const Bytes file =
      ReadFileNow((config ? config : std::string(home) + "/.config") + "/user-dirs.dirs").value_or(Bytes());
  const std::string lines(file.begin(), file.end());
  for (const std::string_view line : Split(lines, '\n')) {
    const std::vector<std::string_view> parts = Split(line, '"');
    // A line such as `XDG_PICTURES_DIR="$HOME/Bilder"` splits at its quotes into the key with its
    // equals sign, the folder and an empty rest, three parts. Comments and other folders fail the
    // comparison. A path that is still relative after `$HOME` is filled in is passed over.
    if (parts.size() != 3 || parts[0] != "XDG_PICTURES_DIR=") continue;
    const std::string named = ReplaceAll(parts[1], "$HOME", home);
    if (named.starts_with('/')) users = named;
  }
}

std::string PicturesFolder::Path() const { return users.empty() ? DataPath("pictures") : users; }

}  // namespace velumen
