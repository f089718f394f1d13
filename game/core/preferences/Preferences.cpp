/*
 * Thin free functions over the engine's `Preferences` service, which is looked up anew at each
 * call, so nothing is cached here.
 */
#include "game/core/preferences/Preferences.h"

#include "engine/Engine.h"
#include "engine/storage/Preferences.h"
#include "game/core/start/Environment.h"

namespace velumen::Util {
namespace {

Preferences& Store() { return Service<Preferences>(); }

// Built at each call, so after a change of language FileVer and SetFileVer use another entry. Off
// the test server, the code "cht" gives "fileVer_cht"; an entry not yet written reads as 0.
std::string FileVerKey() {
  return std::string(IsTest() ? PPKeys::FILE_VER_TEST : PPKeys::FILE_VER) + "_" + ApiLanguageCode();
}

}  // namespace

int LoadInt(std::string_view key, int default_value) { return Store().GetInt(key, default_value); }
void SaveInt(std::string_view key, int value) { Store().SetInt(key, value); }
float LoadFloat(std::string_view key, float default_value) { return Store().GetFloat(key, default_value); }
void SaveFloat(std::string_view key, float value) { Store().SetFloat(key, value); }
std::string LoadString(std::string_view key, std::string_view default_value) {
  return Store().GetText(key, default_value);
}
void SaveString(std::string_view key, std::string_view value) { Store().SetText(key, value); }

bool HasKey(std::string_view key) { return Store().Has(key); }
void Delete(std::string_view key) { Store().Delete(key); }
void Save() { Store().Save(); }

// Any text under the key counts as an account, not just "success".
bool IsNewUser() { return LoadString(PPKeys::USER_CREATE).empty(); }

int FileVer() { return LoadInt(FileVerKey()); }
void SetFileVer(int version) { SaveInt(FileVerKey(), version); }

}  // namespace velumen::Util
