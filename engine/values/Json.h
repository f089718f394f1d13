#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/values/DateTime.h"

namespace velumen {

/// A text is no JSON, a member is missing, or a value is of another kind than was asked for.
class JsonError : public std::runtime_error {
 public:
  using runtime_error::runtime_error;
};

/// A JSON value. Objects keep their order. Reads say what they want, and throw `JsonError` if it is not
/// there:
///
///     const int rank = answer["user"].Get<int>("rank");      // required
///     const int page = answer.Get("page", 1);                // missing or null: 1
///     if (const Json* news = answer.Find("news")) …
///     Json body = Json::Object({{"id", id}, {"rows", rows}});
///
/// Members are found by going through them. For an object of thousands, go through `Members` once.
class Json {
 public:
  struct Member;
  using ItemList = std::vector<Json>;
  using MemberList = std::vector<Member>;

  Json();
  Json(std::nullptr_t);
  template <class Whole>
    requires(std::integral<Whole> || std::is_enum_v<Whole>) && (!std::same_as<Whole, bool>)
  Json(Whole number) : Json(static_cast<std::int64_t>(number)) {}
  template <std::same_as<bool> Flag>
  Json(Flag flag) : Json(Boolean(flag)) {}
  Json(std::int64_t number);
  Json(float number);
  Json(double number);
  Json(std::string text);
  Json(std::string_view text);
  Json(const char* text);
  Json(ItemList items);
  template <class T>
    requires(!std::same_as<T, Json>)
  Json(const std::vector<T>& items) : Json(ItemList(items.begin(), items.end())) {}

  // Out of line, so that the hundreds of files that use this one do not each compile them.
  Json(const Json&);
  Json(Json&&) noexcept;
  Json& operator=(const Json&);
  Json& operator=(Json&&) noexcept;
  ~Json();

  static Json Array(std::initializer_list<Json> items = {});
  static Json Object();
  static Json Object(std::initializer_list<Member> members);

  static Json Parse(std::string_view text);
  static std::optional<Json> TryParse(std::string_view text);
  /// Without blanks; text outside ASCII stands as it is.
  std::string Dump() const;

  bool IsNull() const;
  bool IsBool() const;
  bool IsInt() const;
  bool IsNumber() const;
  bool IsText() const;
  bool IsArray() const;
  bool IsObject() const;

  /// As bool, int, std::int64_t, float, double, std::string, DateTime, an enum, or a std::vector of one of
  /// them. A whole number serves as a fraction, never the other way.
  template <class T>
  T As() const {
    T read{};
    Read(read);
    return read;
  }
  /// A text as it is, anything else as it is written: for values that the server sends as number or as text.
  std::string ToText() const;

  /// Of an array or object; 0 for all else.
  std::size_t Size() const;
  const ItemList& Items() const;
  ItemList& Items();
  const MemberList& Members() const;
  MemberList& Members();

  /// A member or item that must be there.
  const Json& operator[](std::string_view key) const;
  Json& operator[](std::string_view key);
  const Json& operator[](std::size_t index) const;
  Json& operator[](std::size_t index);

  /// Whether this is an object with that member, even if its value is null.
  bool Has(std::string_view key) const;
  /// Null if the member is missing or null, or this is no object.
  const Json* Find(std::string_view key) const;
  Json* Find(std::string_view key);

  template <class T>
  T Get(std::string_view key) const {
    return ReadMember<T>((*this)[key], key);
  }
  template <class T>
  T Get(std::string_view key, T otherwise) const {
    const Json* member = Find(key);
    return member ? ReadMember<T>(*member, key) : otherwise;
  }
  std::string Get(std::string_view key, const char* otherwise) const {
    return Get<std::string>(key, otherwise);
  }

  /// A member that is set again keeps its place. Null becomes an object by it. Gives the value in its place.
  Json& Set(std::string_view key, Json value);
  void Remove(std::string_view key);
  /// Null becomes an array by it.
  Json& Add(Json item);

  friend bool operator==(const Json& a, const Json& b);

 private:
  static Json Boolean(bool flag);
  template <class T>
  const T& Held(const char* wanted) const;
  const Json* FindAny(std::string_view key) const;

  void Read(bool& into) const;
  void Read(int& into) const;
  void Read(std::int64_t& into) const;
  void Read(float& into) const;
  void Read(double& into) const;
  void Read(std::string& into) const;
  void Read(DateTime& into) const;
  template <class Enum>
    requires std::is_enum_v<Enum>
  void Read(Enum& into) const {
    into = static_cast<Enum>(As<int>());
  }
  template <class T>
  void Read(std::vector<T>& into) const {
    for (const Json& item : Items()) into.push_back(item.As<T>());
  }

  template <class T>
  static T ReadMember(const Json& member, std::string_view key) {
    try {
      return member.As<T>();
    } catch (const JsonError& error) { ThrowAbout(key, error); }
  }
  [[noreturn]] static void ThrowAbout(std::string_view key, const JsonError& error);

  std::variant<std::monostate, bool, std::int64_t, double, std::string, ItemList, MemberList> value;
};

struct Json::Member {
  std::string key;
  Json value;

  friend bool operator==(const Member&, const Member&) = default;
};

}  // namespace velumen
