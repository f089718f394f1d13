#include <gtest/gtest.h>
#include <iconv.h>

#include <filesystem>
#include <set>

#include "engine/base/Root.h"
#include "engine/storage/Files.h"
#include "sample/texts/SampleTexts.h"

namespace velumen {
namespace {

/// GB 2312 holds the mainland's everyday characters and none of the Traditional script.
class EverydayCharacters {
 public:
  EverydayCharacters() : converter_(iconv_open("GB2312", "UTF-8")) {}
  ~EverydayCharacters() { iconv_close(converter_); }

  bool Has(std::string character) {
    char code[4], *from = character.data(), *to = code;
    std::size_t left = character.size(), room = sizeof code;
    return iconv(converter_, &from, &left, &to, &room) != static_cast<std::size_t>(-1);
  }

 private:
  iconv_t converter_;
};

TEST(SampleTexts, SimplifiedOnesHoldNoTraditionalCharacter) {
  EverydayCharacters everyday;
  std::set<std::string> known = {"菈", "焗", "啰"};  // newer than that list, and the same in both scripts
  for (const auto& entry : std::filesystem::recursive_directory_iterator(FromRoot("sample"))) {
    const std::string kind = entry.path().extension();
    if (kind != ".txt" && kind != ".csv" && kind != ".html") continue;
    const std::string text = ToSimplified(ReadFileNow(entry.path()).value());
    for (std::size_t at = 0; at < text.size(); ++at) {
      if (text[at] < '\xE4' || text[at] > '\xE9') continue;  // the first byte of a Chinese character
      const std::string character = text.substr(at, 3);
      if (known.insert(character).second)
        EXPECT_TRUE(everyday.Has(character)) << character << " in " << entry.path();
    }
  }
}

}  // namespace
}  // namespace velumen
