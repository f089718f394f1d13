/*
 * Keeps typed values by key in memory and the whole set in one text file. The constructor reads
 * the file line by line through `ReadLine` and `Set`; saving writes all values anew through
 * `Files`. `changed` tells whether memory holds something that no save has taken up yet, and
 * `Save` does nothing without it. Keys and texts are percent-encoded, so blanks and line breaks in
 * them cannot be mistaken for those of the layout.
 */
#include "engine/storage/Preferences.h"

#include <charconv>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/storage/Encodings.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

// The file has one line a value: "i volume 3", "f zoom 1.5", "t name Ann%20Lee". So damage costs the lines
// that it touches, and not the account.

namespace velumen {
namespace {

template <class T>
std::optional<T> ReadNumber(std::string_view text) {
  T number;
  const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
  // The number must fill the text: "1x" gives none, as does one too large for its type.
  return error == std::errc() && end == text.end() ? std::optional(number) : std::nullopt;
}

std::string Written(const std::string& text) { return PercentEncode(text); }

template <class T>
std::string Written(T number) {
  char digits[32];
  // Without a format, `to_chars` writes the shortest digits that read back as the same number, so
  // 0.1f becomes "0.1".
  return {digits, std::to_chars(digits, std::end(digits), number).ptr};
}

}  // namespace

Preferences::Preferences(std::string_view file_name) : files(Service<Files>()), path(DataPath(file_name)) {
  const Bytes file = files.Read(path).value_or("");
  bool whole = file.empty() || file.ends_with('\n');
  // Only lines with a line break are read. A last one without it may have been cut, and "12" could
  // have been "123".
  for (std::size_t from = 0, end; (end = file.find('\n', from)) != Bytes::npos; from = end + 1) {
    whole &= ReadLine(BytesView(file).substr(from, end - from));
  }
  if (!whole) log::Warning(path + " is damaged; what cannot be read counts as absent");
  // `Set` has marked the values just read as changes.
  changed = false;
}

// For "t name Ann%20Lee" the blank is found at 6, so the key is "name" and the rest is the text. A
// line too short for this has no such blank, which is checked before `line[1]` is touched. An
// empty text is valid; a key that comes twice keeps its later value.
bool Preferences::ReadLine(std::string_view line) {
  const std::size_t blank = line.find(' ', 2);
  if (blank == line.npos || line[1] != ' ') return false;
  const std::optional<std::string> key = PercentDecode(line.substr(2, blank - 2));
  const std::string_view text = line.substr(blank + 1);
  const auto take = [&](auto value) {
    if (key && value) Set(*key, *std::move(value));
    return key && value;
  };
  switch (line[0]) {
    case 'i':
      return take(ReadNumber<int>(text));
    case 'f':
      return take(ReadNumber<float>(text));
    case 't':
      return take(PercentDecode(text));
    default:
      return false;
  }
}

// Null if the key is absent or its value is of another kind, so the getters give `otherwise` for
// both.
template <class T>
const T* Preferences::Find(std::string_view key) const {
  const auto found = values.find(key);
  return found == values.end() ? nullptr : std::get_if<T>(&found->second);
}

int Preferences::GetInt(std::string_view key, int otherwise) const {
  const int* value = Find<int>(key);
  return value ? *value : otherwise;
}

float Preferences::GetFloat(std::string_view key, float otherwise) const {
  const float* value = Find<float>(key);
  return value ? *value : otherwise;
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) const {
  const std::string* value = Find<std::string>(key);
  return value ? *value : std::string(otherwise);
}

void Preferences::Set(std::string_view key, Value value) {
  const auto found = values.find(key);
  // Setting the same value again causes no write.
  if (found != values.end() && found->second == value) return;
  values.insert_or_assign(std::string(key), std::move(value));
  changed = true;
}

void Preferences::Delete(std::string_view key) { changed |= values.erase(std::string(key)) > 0; }

void Preferences::Save() {
  if (changed) SaveAndTell({});
}

void Preferences::SaveAndTell(Callback<bool> done) {
  // Cleared before the write and not after it: a `Set` that comes while the file is on its way
  // must still count for the next save. A failed write sets it again.
  changed = false;
  Bytes file;
  for (const auto& [key, value] : values) {
    // The letter follows the place of the type in the variant, so the order int, float, text has
    // to match both this string and `ReadLine`.
    file += "ift"[value.index()];
    file +=
        ' ' + PercentEncode(key) + ' ' + std::visit([](const auto& it) { return Written(it); }, value) + '\n';
  }
  files.Write(path, std::move(file), {this, [this, done](bool written) {
                                        changed |= !written;
                                        done(written);
                                      }});
}

}  // namespace velumen
