/*
 * Feeds arbitrary bytes to the reader and aborts if a list it accepts changes when written and
 * read again.
 */
#include <array>
#include <cstdlib>
#include <map>
#include <vector>

#include "engine/values/MessagePack.h"

namespace {

using namespace velumen;

struct Entry {
  int number = 0;
  std::optional<DateTime> date;
  std::string text;
  float fraction = 0;
  std::array<bool, 3> ticks{};
  std::map<int, std::vector<std::string>> lists;
  auto Fields() { return std::tie(number, date, kNoField, text, fraction, ticks, lists); }
};

}  // namespace

/// Whatever can be read can be written, and reads the same again.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
  const auto entries = Unpack<std::vector<Entry>>({data, size});
  if (!entries) return 0;
  const Bytes written = Pack(*entries);
  // Compares bytes, as a NaN would not equal itself. If reading fails, the empty optional packs as
  // nil, which differs from any list.
  if (Pack(Unpack<std::vector<Entry>>(written)) != written) std::abort();
  return 0;
}
