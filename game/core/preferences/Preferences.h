#pragma once

#include <string>
#include <string_view>

#include "game/core/preferences/PPKeys.h"

/// The game's small local state. What is saved here is on the disk after `Save` or a normal exit. Lists and
/// dictionaries: `PreferenceLists.h`.
namespace velumen::Util {

int LoadInt(std::string_view key, int default_value = 0);
void SaveInt(std::string_view key, int value);
float LoadFloat(std::string_view key, float default_value = 0);
void SaveFloat(std::string_view key, float value);
std::string LoadString(std::string_view key, std::string_view default_value = {});
void SaveString(std::string_view key, std::string_view value);

bool HasKey(std::string_view key);
void Delete(std::string_view key);
void Save();

/// No account has been made on this device or brought to it.
bool IsNewUser();

/// The version of the downloaded asset list. Each language has its own.
int FileVer();
void SetFileVer(int version);

}  // namespace velumen::Util
