/*
 * Holds one JSON value of seven possible kinds in a variant and gives checked access to it. Typed
 * reads run from As through the Read overloads to Held, which throws a JsonError when the kind is
 * wrong. Lookups by key share FindAny, and its callers differ in how they treat a missing or null
 * member. Set and Add first turn a null value into an object or array. Non-const accessors build
 * on the const ones.
 */
#include "engine/values/Json.h"

#include <utility>

#include "engine/values/Format.h"

namespace velumen {

Json::Json() = default;
Json::Json(std::nullptr_t) {}
Json::Json(std::int64_t number) : value(number) {}
// By way of its digits: else 0.1f would be written as 0.10000000149011612.
Json::Json(float number) : value(std::stod(velumen::ToText(number))) {}
Json::Json(double number) : value(number) {}
Json::Json(std::string text) : value(std::move(text)) {}
Json::Json(std::string_view text) : value(std::string(text)) {}
// The pointer must not be null, since a std::string is built from it.
Json::Json(const char* text) : value(std::string(text)) {}
Json::Json(ItemList items) : value(std::move(items)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json::~Json() = default;

// The other may be a part of this one, so it is taken out before this one's parts are let go.
Json& Json::operator=(const Json& other) { return *this = Json(other); }
Json& Json::operator=(Json&& other) noexcept {
  auto taken = std::move(other.value);
  value = std::move(taken);
  return *this;
}

Json Json::Boolean(bool flag) {
  Json made;
  made.value = flag;
  return made;
}

Json Json::Array(std::initializer_list<Json> items) { return ItemList(items); }
Json Json::Object() { return Object({}); }
Json Json::Object(std::initializer_list<Member> members) {
  Json made;
  // Equal keys are all kept here; lookups then find the last.
  made.value = MemberList(members);
  return made;
}

bool Json::IsNull() const { return holds_alternative<std::monostate>(value); }
bool Json::IsBool() const { return holds_alternative<bool>(value); }
bool Json::IsInt() const { return holds_alternative<std::int64_t>(value); }
bool Json::IsNumber() const { return IsInt() || holds_alternative<double>(value); }
bool Json::IsText() const { return holds_alternative<std::string>(value); }
bool Json::IsArray() const { return holds_alternative<ItemList>(value); }
bool Json::IsObject() const { return holds_alternative<MemberList>(value); }

template <class T>
const T& Json::Held(const char* wanted) const {
  if (const T* held = std::get_if<T>(&value)) return *held;
  // It names the kind only: the value may be a secret, and errors are logged.
  static constexpr const char* kKinds[] = {"null",   "a flag",   "a whole number", "a fraction",
                                           "a text", "an array", "an object"};
  // The index picks the name, so kKinds must keep the order of the variant's kinds.
  throw JsonError(Format("{0} stands where {1} is wanted", kKinds[value.index()], wanted));
}

void Json::Read(bool& into) const { into = Held<bool>("a flag"); }
void Json::Read(std::int64_t& into) const { into = Held<std::int64_t>("a whole number"); }
void Json::Read(float& into) const { into = static_cast<float>(As<double>()); }
void Json::Read(std::string& into) const { into = Held<std::string>("a text"); }

void Json::Read(int& into) const {
  const auto number = As<std::int64_t>();
  // Enums are read this way too, so they share this limit.
  if (!std::in_range<int>(number)) throw JsonError("a number is too large");
  into = static_cast<int>(number);
}

void Json::Read(double& into) const {
  into = IsInt() ? static_cast<double>(As<std::int64_t>()) : Held<double>("a number");
}

void Json::Read(DateTime& into) const {
  // A zone in the text is dropped, not applied: "2024-03-09T04:00:00+09:00" gives 04:00.
  const auto date = DateTime::TryParse(Held<std::string>("a date"));
  if (!date) throw JsonError("a text is no date");
  into = *date;
}

// Puts the key in front, since Held knows only the kinds: a "rank" that holds a text gives
// `"rank": a text stands where a whole number is wanted`.
void Json::ThrowAbout(std::string_view key, const JsonError& error) {
  throw JsonError(Format("\"{0}\": {1}", key, error.what()));
}

std::string Json::ToText() const { return IsText() ? As<std::string>() : Dump(); }

std::size_t Json::Size() const { return IsArray() ? Items().size() : IsObject() ? Members().size() : 0; }
const Json::ItemList& Json::Items() const { return Held<ItemList>("an array"); }
// Casting const away is allowed, since this overload runs on a non-const object.
Json::ItemList& Json::Items() { return const_cast<ItemList&>(std::as_const(*this).Items()); }

// Servers write an empty map as `[]`.
const Json::MemberList& Json::Members() const {
  static const MemberList none;
  // The shared empty list stands in, as a const value cannot be changed. An array with items still
  // throws.
  return IsArray() && Items().empty() ? none : Held<MemberList>("an object");
}

Json::MemberList& Json::Members() {
  // Here the empty array really becomes an object, so that members can be added to it.
  if (IsArray() && Items().empty()) value = MemberList();
  return const_cast<MemberList&>(std::as_const(*this).Members());
}

const Json* Json::FindAny(std::string_view key) const {
  // Other kinds do not throw, so Has and Find can be asked of anything.
  if (!IsObject()) return nullptr;
  // From the back: of two members with one name the last counts.
  const MemberList& members = Members();
  for (std::size_t i = members.size(); i-- > 0;) {
    if (members[i].key == key) return &members[i].value;
  }
  return nullptr;
}

const Json& Json::operator[](std::string_view key) const {
  if (const Json* member = FindAny(key)) return *member;
  // Also thrown when this is no object at all.
  throw JsonError(Format("\"{0}\" is missing", key));
}

const Json& Json::operator[](std::size_t index) const {
  if (index >= Items().size()) throw JsonError(Format("an array has no item {0}", index));
  return Items()[index];
}

Json& Json::operator[](std::string_view key) { return const_cast<Json&>(std::as_const(*this)[key]); }
Json& Json::operator[](std::size_t index) { return const_cast<Json&>(std::as_const(*this)[index]); }

bool Json::Has(std::string_view key) const { return FindAny(key); }

const Json* Json::Find(std::string_view key) const {
  const Json* member = FindAny(key);
  return member && !member->IsNull() ? member : nullptr;
}

Json* Json::Find(std::string_view key) { return const_cast<Json*>(std::as_const(*this).Find(key)); }

Json& Json::Set(std::string_view key, Json to) {
  if (IsNull()) value = MemberList();
  // Among equal keys the last is replaced, the one that lookups see.
  if (Has(key)) return (*this)[key] = std::move(to);
  // Members() throws for anything but an object or an empty array. The reference given back holds
  // only until the next member is added, which may move the list.
  Members().push_back({std::string(key), std::move(to)});
  return Members().back().value;
}

void Json::Remove(std::string_view key) {
  // All of that name go; if only the last went, an earlier one would come to light.
  std::erase_if(Members(), [key](const Member& member) { return member.key == key; });
}

Json& Json::Add(Json item) {
  if (IsNull()) value = ItemList();
  return Items().emplace_back(std::move(item));
}

// Kinds must match, so 1 and 1.0 differ, and objects are equal only with their members in the same
// order.
bool operator==(const Json& a, const Json& b) { return a.value == b.value; }

}  // namespace velumen
