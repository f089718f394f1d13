#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <tuple>
#include <type_traits>
#include <utility>

#include "engine/base/Bytes.h"
#include "engine/values/DateTime.h"

/// Records as MessagePack arrays by position. A record lists its positions once, for writing and reading:
///
///     struct Journal {
///       std::vector<std::string> files;
///       std::optional<DateTime> begun;
///       auto Fields() { return std::tie(files, kNoField, begun); }
///     };
///     Bytes bytes = Pack(journal);
///     std::optional<Journal> again = Unpack<Journal>(bytes);
///
/// A field is a bool, integer, enum, float, text, date, optional, list, map or another record. Positions that
/// a shorter array lacks keep their defaults and further ones are skipped, so files outlive versions; a
/// `std::array` is padded or cut likewise. Nil reads as an empty text, list, map or optional.
namespace velumen {

/// A position that has no field: written as nil, skipped when read.
inline constexpr struct NoField {
} kNoField;

class MessagePackError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

namespace packing {
template <class T>
concept Record = requires(T& record) { record.Fields(); };
template <class T>
concept Optional = requires(T& value) { value.has_value(); };
template <class T>
concept FixedList = requires(T& list) { list.fill({}); };
template <class T>
concept Map = requires { typename T::mapped_type; };
}  // namespace packing

/// Writes each value in its shortest form.
class MessagePackWriter {
 public:
  Bytes bytes;

  void Nil();
  void Bool(bool value);
  void Integer(std::int64_t value);
  void Float(float value);
  void Text(std::string_view text);
  void Date(DateTime date);
  /// So many values, or pairs of them, follow.
  void Array(std::size_t count);
  void Map(std::size_t count);

  template <class T>
  void Write(const T& value) {
    if constexpr (std::same_as<T, NoField>) {
      Nil();
    } else if constexpr (std::same_as<T, bool>) {
      Bool(value);
    } else if constexpr (std::integral<T> || std::is_enum_v<T>) {
      Integer(static_cast<std::int64_t>(value));
    } else if constexpr (std::same_as<T, float>) {
      Float(value);
    } else if constexpr (std::same_as<T, std::string>) {
      Text(value);
    } else if constexpr (std::same_as<T, DateTime>) {
      Date(value);
    } else if constexpr (packing::Record<T>) {
      const auto fields = const_cast<T&>(value).Fields();  // only read
      Array(std::tuple_size_v<decltype(fields)>);
      std::apply([&](const auto&... field) { (Write(field), ...); }, fields);
    } else if constexpr (packing::Optional<T>) {
      value ? Write(*value) : Nil();
    } else if constexpr (packing::Map<T>) {
      Map(value.size());
      for (const auto& [key, entry] : value) Write(key), Write(entry);
    } else {
      Array(value.size());
      for (const auto& entry : value) Write<typename T::value_type>(entry);
    }
  }

 private:
  void Tagged(int tag, std::uint64_t number, int length);
  void Number(std::uint64_t number, int length);
};

/// Reads values one after another. Whatever is cut short or of another kind throws `MessagePackError`; no
/// count in the bytes is believed beyond what the bytes can hold.
class MessagePackReader {
 public:
  explicit MessagePackReader(BytesView bytes) : rest(bytes) {}

  /// Takes a nil, if that comes next.
  bool TakeNil();
  bool Bool();
  std::int64_t Integer();
  float Float();
  std::string_view Text();
  DateTime Date();
  BytesView Binary();
  /// What an extension value of that type holds.
  BytesView Extension(int type);
  std::size_t Array();
  std::size_t Map();
  /// Steps over the next values, with all that they hold.
  void Skip(std::size_t count = 1);

  template <class T>
  void Read(T& value) {
    if constexpr (std::same_as<T, const NoField>) {
      Skip();
    } else if constexpr (std::same_as<T, bool>) {
      value = Bool();
    } else if constexpr (std::is_enum_v<T>) {
      value = static_cast<T>(Read<std::underlying_type_t<T>>());
    } else if constexpr (std::integral<T>) {
      const std::int64_t number = Integer();
      if (!std::in_range<T>(number)) throw MessagePackError("a number is too large for its field");
      value = static_cast<T>(number);
    } else if constexpr (std::same_as<T, float>) {
      value = Float();
    } else if constexpr (std::same_as<T, DateTime>) {
      value = Date();
    } else if constexpr (packing::Record<T>) {
      std::size_t left = Array();
      std::apply([&](auto&... field) { ((left > 0 ? (--left, Read(field)) : void()), ...); }, value.Fields());
      Skip(left);
    } else {
      value = T();
      if (!TakeNil()) ReadContents(value);
    }
  }

  template <class T>
  T Read() {
    T value{};
    Read(value);
    return value;
  }

 private:
  template <class T>
  void ReadContents(T& value) {
    if constexpr (std::same_as<T, std::string>) {
      value = Text();
    } else if constexpr (packing::Optional<T>) {
      Read(value.emplace());
    } else if constexpr (packing::Map<T>) {
      for (std::size_t left = Map(); left > 0; --left) {
        const auto key = Read<typename T::key_type>();
        value[key] = Read<typename T::mapped_type>();
      }
    } else if constexpr (packing::FixedList<T>) {
      std::size_t left = Array();
      for (std::size_t i = 0; i < value.size() && left > 0; ++i, --left) Read(value[i]);
      Skip(left);
    } else {
      for (std::size_t left = Array(); left > 0; --left) value.push_back(Read<typename T::value_type>());
    }
  }

  enum class Kind { Nil, Bool, Integer, Float32, Float64, Text, Binary, Extension, Array, Map };
  /// What a value begins with: its kind, and the value itself or its length.
  struct Head {
    Kind kind;
    std::int64_t number;
  };
  Head TakeHead();
  std::int64_t TakeHead(Kind wanted);
  BytesView Take(std::uint64_t length);
  std::uint64_t Number(int length);

  BytesView rest;
};

template <class T>
Bytes Pack(const T& value) {
  MessagePackWriter writer;
  writer.Write(value);
  return std::move(writer.bytes);
}

/// None for nil, and for bytes that are no such value.
template <class T>
std::optional<T> Unpack(BytesView bytes) {
  try {
    return MessagePackReader(bytes).Read<std::optional<T>>();
  } catch (const MessagePackError&) { return std::nullopt; }
}

}  // namespace velumen
