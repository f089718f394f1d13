#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/objects/Callback.h"

namespace velumen {

class Files;

/// Small values by key. They are held in memory and written by `Save` and at a normal exit. A key holds one
/// kind of value; asked for another kind it gives the default.
class Preferences : public Living {
 public:
  Preferences() : Preferences("preferences") {}
  ~Preferences() { Save(); }

  int GetInt(std::string_view key, int otherwise = 0) const;
  float GetFloat(std::string_view key, float otherwise = 0) const;
  std::string GetText(std::string_view key, std::string_view otherwise = {}) const;
  bool Has(std::string_view key) const { return values.contains(key); }

  void SetInt(std::string_view key, int value) { Set(key, value); }
  void SetFloat(std::string_view key, float value) { Set(key, value); }
  void SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
  void Delete(std::string_view key);

  /// Costs nothing when nothing has changed.
  void Save();
  /// Writes in any case, and says whether they are on the disk.
  void SaveAndTell(Callback<bool> done);

 protected:
  explicit Preferences(std::string_view file_name);

 private:
  using Value = std::variant<int, float, std::string>;
  void Set(std::string_view key, Value value);
  template <class T>
  const T* Find(std::string_view key) const;
  bool ReadLine(std::string_view line);

  Files& files;
  std::string path;
  std::map<std::string, Value, std::less<>> values;
  bool changed = false;
};

/// Credentials, in a file of their own. The ids with which the player logs in lie in the preferences all the
/// same, so neither file is to be handed to anybody.
class ProtectedPreferences : public Preferences {
 public:
  ProtectedPreferences() : Preferences("protected") {}
};

}  // namespace velumen
