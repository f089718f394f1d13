#include "sample/Sources.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <utility>

#include "engine/base/Root.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Files.h"

namespace velumen::sample {
namespace {

/// By their ids.
std::map<std::string, std::string> ReadShopNames() {
  std::map<std::string, std::string> names;
  const Bytes banners = FindSource("look/widgets/shops.csv").value();
  for (const std::string_view line : LinesOf(banners)) {
    const std::vector<std::string> cells = CellsOf(line, ',');
    names[cells.at(0)] = cells.at(1);
  }
  return names;
}

void PutInShopNames(Bytes& text) {
  constexpr std::string_view kMark = "<shop ";
  static const std::map<std::string, std::string> names = ReadShopNames();
  for (auto at = text.find(kMark); at != text.npos; at = text.find(kMark, at)) {
    const std::size_t id = at + kMark.size(), end = text.find('>', id);
    text.replace(at, end + 1 - at, names.at(text.substr(id, end - id)));
  }
}

}  // namespace

std::optional<Bytes> FindSource(std::string_view path) {
  return ReadFileNow(FromRoot("sample/" + std::string(path)));
}

Bytes ReadSource(std::string_view path) {
  auto bytes = FindSource(path);
  if (!bytes) throw std::runtime_error("The sample world has no file " + std::string(path));
  PutInShopNames(*bytes);
  return std::move(*bytes);
}

std::vector<std::string> ListSources(std::string_view folder) {
  std::vector<std::string> names;
  for (const auto& entry : std::filesystem::directory_iterator(FromRoot("sample/" + std::string(folder)))) {
    names.push_back(entry.path().filename());
  }
  std::sort(names.begin(), names.end());
  return names;
}

Bytes DigestOfSources(std::initializer_list<const char*> folders) {
  Bytes digests;
  for (const std::string folder : folders) {
    for (const std::string& name : ListSources(folder)) {
      const std::string path = folder + "/" + name;
      const bool is_folder = std::filesystem::is_directory(FromRoot("sample/" + path));
      digests += name + (is_folder ? DigestOfSources({path.c_str()}) : Sha256(ReadSource(path)));
    }
  }
  return Sha256(digests);
}

std::vector<std::string_view> LinesOf(std::string_view text) {
  std::vector<std::string_view> lines;
  while (!text.empty()) {
    std::string_view line = text.substr(0, text.find('\n'));
    text.remove_prefix(std::min(line.size() + 1, text.size()));
    if (line.ends_with('\r')) line.remove_suffix(1);
    if (!line.empty() && line[0] != '#') lines.push_back(line);
  }
  return lines;
}

std::vector<std::string> CellsOf(std::string_view line, char separator) {
  std::vector<std::string> cells;
  for (std::size_t from = 0; from <= line.size();) {
    std::string_view cell = line.substr(from, line.find(separator, from) - from);
    from += cell.size() + 1;
    while (cell.starts_with(' ')) cell.remove_prefix(1);
    while (cell.ends_with(' ')) cell.remove_suffix(1);
    cells.emplace_back(cell);
  }
  return cells;
}

std::vector<std::string> WordsOf(std::string_view text) {
  std::vector<std::string> words;
  bool quoted = false, in_word = false;
  for (char c : text) {
    const bool was_in_word = std::exchange(in_word, quoted || c != ' ');
    if (in_word && !was_in_word) words.emplace_back();
    if (c == '"') {
      quoted = !quoted;
    } else if (in_word) {
      words.back() += c;
    }
  }
  return words;
}

bool IsPlainName(std::string_view name) {
  constexpr std::size_t longest = 100;
  const auto plain = [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '-' || c == '.'; };
  return !name.empty() && name.size() <= longest && name[0] != '.' &&
         std::all_of(name.begin(), name.end(), plain);
}

}  // namespace velumen::sample
