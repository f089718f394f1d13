// From text to `Json` and back.

#include <charconv>
#include <cmath>
#include <utility>

#include "engine/values/Format.h"
#include "engine/values/Json.h"

// The library's stack adds to a null pointer before it first allocates, and never uses the result.
#pragma clang attribute push(__attribute__((no_sanitize("pointer-overflow"))), apply_to = function)
#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>
#pragma clang attribute pop

namespace velumen {
namespace {

/// Reading, copying and freeing all go down by recursion, so a hostile answer must not be able to go deep.
constexpr int kDeepest = 100;

/// Collects what the parser finds on two stacks, so that each array and object is made once, at its full
/// size.
struct Collector : rapidjson::BaseReaderHandler<rapidjson::UTF8<>, Collector> {
  bool Null() { return Take(nullptr); }
  bool Bool(bool flag) { return Take(flag); }
  bool Int(int number) { return Take(number); }
  bool Uint(unsigned number) { return Take(number); }
  bool Int64(std::int64_t number) { return Take(number); }
  bool Uint64(std::uint64_t number) {
    return std::in_range<std::int64_t>(number) ? Take(number) : Take(static_cast<double>(number));
  }
  bool Double(double number) { return Take(number); }
  bool String(const char* text, unsigned length, bool) { return Take(std::string(text, length)); }
  bool Key(const char* text, unsigned length, bool) {
    keys.emplace_back(text, length);
    return true;
  }
  bool StartArray() { return ++depth <= kDeepest; }
  bool StartObject() { return ++depth <= kDeepest; }

  bool EndArray(unsigned count) {
    Json::ItemList items(std::move_iterator(values.end() - count), std::move_iterator(values.end()));
    return Close(count, std::move(items));
  }

  bool EndObject(unsigned count) {
    Json object = Json::Object();
    Json::MemberList& members = object.Members();
    members.reserve(count);
    for (unsigned back = count; back > 0; --back) {
      members.push_back({std::move(*(keys.end() - back)), std::move(*(values.end() - back))});
    }
    keys.resize(keys.size() - count);
    return Close(count, std::move(object));
  }

  bool Close(unsigned count, Json made) {
    --depth;
    values.resize(values.size() - count);
    return Take(std::move(made));
  }

  template <class T>
  bool Take(T&& value) {
    values.emplace_back(std::forward<T>(value));
    return true;
  }

  std::vector<Json> values;
  std::vector<std::string> keys;
  int depth = 0;
};

enum class Half { None, First, Second };

/// Whether an escape of one half of a character beyond U+FFFF begins here.
Half HalfAt(std::string_view text, std::size_t at) {
  if (at + 6 > text.size() || text.substr(at, 2) != "\\u") return Half::None;
  unsigned unit = 0;
  std::from_chars(text.data() + at + 2, text.data() + at + 6, unit, 16);
  return unit < 0xD800 || unit > 0xDFFF ? Half::None : unit < 0xDC00 ? Half::First : Half::Second;
}

/// A server that cuts a player's text to its limit may halve an emoji. None if the text has no such half.
std::optional<std::string> WithoutLoneHalves(std::string_view text) {
  std::optional<std::string> mended;
  for (std::size_t at = text.find('\\'); at != text.npos; at = text.find('\\', at + 2)) {
    const Half half = HalfAt(text, at);
    if (half == Half::First && HalfAt(text, at + 6) == Half::Second) {
      at += 6;
    } else if (half != Half::None) {
      (mended ? *mended : mended.emplace(text)).replace(at + 2, 4, "FFFD");
    }
  }
  return mended;
}

void Write(const Json& json, rapidjson::Writer<rapidjson::StringBuffer>& out) {
  if (json.IsObject()) {
    out.StartObject();
    for (const auto& [key, value] : json.Members()) {
      out.Key(key.data(), static_cast<unsigned>(key.size()));
      Write(value, out);
    }
    out.EndObject();
  } else if (json.IsArray()) {
    out.StartArray();
    for (const Json& item : json.Items()) Write(item, out);
    out.EndArray();
  } else if (json.IsText()) {
    const auto text = json.As<std::string>();
    out.String(text.data(), static_cast<unsigned>(text.size()));
  } else if (json.IsInt()) {
    out.Int64(json.As<std::int64_t>());
  } else if (json.IsNumber() && std::isfinite(json.As<double>())) {
    out.Double(json.As<double>());
  } else if (json.IsBool()) {
    out.Bool(json.As<bool>());
  } else {
    out.Null();
  }
}

}  // namespace

Json Json::Parse(std::string_view text) {
  constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
  if (text.starts_with(kByteOrderMark)) text.remove_prefix(kByteOrderMark.size());
  const std::optional<std::string> mended = WithoutLoneHalves(text);
  if (mended) text = *mended;
  rapidjson::MemoryStream in(text.data(), text.size());
  Collector collector;
  const rapidjson::ParseResult result = rapidjson::Reader().Parse(in, collector);
  if (!result) {
    throw JsonError(Format("no JSON at byte {0}: {1}", result.Offset(), GetParseError_En(result.Code())));
  }
  return std::move(collector.values.back());
}

std::optional<Json> Json::TryParse(std::string_view text) {
  try {
    return Parse(text);
  } catch (const JsonError&) { return std::nullopt; }
}

std::string Json::Dump() const {
  rapidjson::StringBuffer text;
  rapidjson::Writer<rapidjson::StringBuffer> out(text);
  Write(*this, out);
  return {text.GetString(), text.GetSize()};
}

}  // namespace velumen
