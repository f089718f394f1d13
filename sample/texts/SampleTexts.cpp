#include "sample/texts/SampleTexts.h"

#include <filesystem>
#include <fstream>
#include <opencc/SimpleConverter.hpp>
#include <set>

#include "engine/base/Root.h"
#include "engine/values/Strings.h"
#include "sample/Cache.h"

namespace velumen {
namespace {

Bytes JoinTextFiles() {
  std::set<std::filesystem::path> paths;
  for (const auto& entry : std::filesystem::directory_iterator(FromRoot("sample/texts"))) {
    if (entry.path().extension() == ".txt") paths.insert(entry.path());
  }
  Bytes table = "\"Key\",\"Value\"\n";
  for (const auto& path : paths) {
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
      if (!line.empty()) table.append(line).push_back('\n');
    }
  }
  return table;
}

const Bytes& TraditionalTable() {
  static const Bytes table = JoinTextFiles();
  return table;
}

const Bytes& SimplifiedTable() {
  static const Bytes table =  // converting all texts would hold up every start
      sample::Cache().Get("simplified texts 2 " + TraditionalTable(),
                          [] { return ToSimplified(TraditionalTable()); });
  return table;
}

}  // namespace

std::optional<Bytes> SampleTextFile(std::string_view name) {
  if (name == "LocalizeStringsTW") return TraditionalTable();
  if (name == "LocalizeStringsCN") return SimplifiedTable();
  return std::nullopt;
}

std::string ToSimplified(std::string_view traditional) {
  static const opencc::SimpleConverter converter("tw2sp.json");
  // Simplified Chinese has only one form of each of these, and the converter leaves the other standing.
  std::string text = converter.Convert(std::string(traditional));
  for (const auto& [from, to] : {std::pair{"妳", "你"}, {"牠", "它"}, {"暱", "昵"}, {"擡", "抬"}})
    text = ReplaceAll(text, from, to);
  return text;
}

}  // namespace velumen
