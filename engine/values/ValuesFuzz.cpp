/*
 * Runs arbitrary bytes through the JSON and date readers and uses them as a pattern too; JSON that
 * parses is dumped and read again.
 */
#include "engine/values/Format.h"
#include "engine/values/Json.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  using namespace velumen;
  const std::string_view text(reinterpret_cast<const char*>(data), size);
  if (const auto json = Json::TryParse(text)) Json::Parse(json->Dump());
  Format(text, -1234, 0.5f, 1e300, DateTime::TryParse(text).value_or(DateTime::Max()), text);
  return 0;
}
