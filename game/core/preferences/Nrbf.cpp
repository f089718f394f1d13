/*
 * Writes and reads the binary messages by hand, record by record. A message is a header, the root
 * array, then the arrays that the root refers to, and an End record; Writer and Reader must agree
 * on that order. Writer gathers bytes and puts off nested lists until Finish. Reader eats a view
 * from the front and throws Damaged at the first mismatch, which Read turns into an empty
 * optional.
 */
#include "game/core/preferences/Nrbf.h"

#include <bit>
#include <cstdint>
#include <cstring>

namespace velumen::nrbf {
namespace {

// Numbers are copied just as they lie in memory, and the format wants them little-endian.
static_assert(std::endian::native == std::endian::little);

enum class Record : std::uint8_t {
  Header = 0,
  Text = 6,
  Primitive = 8,
  Reference = 9,
  End = 11,
  PrimitiveArray = 15,
  ObjectArray = 16,
};
enum class Primitive : std::uint8_t { Int = 8, Float = 11 };

constexpr int kRootId = 1;
constexpr int kMore = 0x80;  // in a byte of a text's length: another follows

class Writer {
 public:
  Writer() { Put(Record::Header, kRootId, /*no headers*/ -1, /*version*/ 1, 0); }

  // Appends the arguments' own bytes from left to right, so the type fixes the width: a Record
  // takes one byte, an int four.
  void Put(auto... plain) { (bytes.append(reinterpret_cast<const char*>(&plain), sizeof plain), ...); }

  void PutList(int id, const List& list) {
    Put(Record::PrimitiveArray, id, static_cast<int>(list.size()), Primitive::Int);
    for (const int number : list) Put(number);
  }

  void PutMember(int number) { Put(Record::Primitive, Primitive::Int, number); }
  void PutMember(float number) { Put(Record::Primitive, Primitive::Float, number); }
  void PutMember(const std::string& text) {
    Put(Record::Text, ++last_id);
    std::size_t length = text.size();
    // Seven bits go into each byte, lowest first: a length of 300 becomes 0xAC, 0x02.
    for (; length >= kMore; length /= kMore) Put(static_cast<std::uint8_t>(length | kMore));
    Put(static_cast<std::uint8_t>(length));
    bytes += text;
  }
  // Only a fresh id goes in here. The pointer is followed in Finish, so the list must stay alive
  // and in place until then.
  void PutMember(const List& list) {
    Put(Record::Reference, ++last_id);
    referred.emplace_back(last_id, &list);
  }

  Bytes Finish() {
    for (const auto& [id, list] : referred) PutList(id, *list);
    Put(Record::End);
    return std::move(bytes);
  }

 private:
  Bytes bytes;
  int last_id = kRootId;
  std::vector<std::pair<int, const List*>> referred;
};

struct Damaged {};

class Reader {
 public:
  explicit Reader(BytesView bytes) : rest(bytes) { Expect(Record::Header, kRootId, -1, 1, 0); }

  template <class T>
  T Take() {
    T plain;
    std::memcpy(&plain, TakeBytes(sizeof plain).data(), sizeof plain);
    return plain;
  }

  // Takes the values in the order of the arguments and stops at the first that differs.
  template <class... T>
  void Expect(T... wanted) {
    if (!((Take<T>() == wanted) && ...)) throw Damaged();
  }

  List TakeList(int id) {
    Expect(Record::PrimitiveArray, id);
    const auto count = Take<std::uint32_t>();
    Expect(Primitive::Int);
    // Grows with the numbers read instead of reserving `count`, so a count beyond the data ends in
    // Damaged, not in a huge allocation.
    List list;
    while (list.size() < count) list.push_back(Take<int>());
    return list;
  }

  Dictionary TakeDictionary() {
    Expect(Record::ObjectArray, kRootId);
    // Counts keys and values together: 4 means two pairs.
    const auto count = Take<std::uint32_t>();
    Dictionary dictionary;
    while (dictionary.size() < count / 2) {
      Expect(Record::Primitive, Primitive::Int);
      const int key = Take<int>();
      dictionary.emplace_back(key, TakeMember());
    }
    // The arrays follow in the order of their references, so a second pass swaps each placeholder
    // for the list with that id.
    for (auto& [key, value] : dictionary) {
      if (List* list = std::get_if<List>(&value)) *list = TakeList(list->front());
    }
    return dictionary;
  }

 private:
  BytesView TakeBytes(std::size_t count) {
    if (count > rest.size()) throw Damaged();
    return std::exchange(rest, rest.substr(count)).substr(0, count);
  }

  /// A list comes later in the message; until then it holds just its id.
  Value TakeMember() {
    const auto record = Take<Record>();
    if (record == Record::Reference) return List{Take<int>()};
    if (record == Record::Text) return TakeText();
    if (record != Record::Primitive) throw Damaged();
    const auto kind = Take<Primitive>();
    if (kind == Primitive::Int) return Take<int>();
    if (kind == Primitive::Float) return Take<float>();
    throw Damaged();
  }

  std::string TakeText() {
    Take<int>();  // its id
    std::size_t length = 0;
    // At most five bytes, with shifts 0 to 28; if the fifth still announces another, the text is
    // damaged.
    for (int shift = 0; shift < 32; shift += 7) {
      const std::size_t byte = Take<std::uint8_t>();
      length |= byte % kMore << shift;
      if (byte < kMore) return std::string(TakeBytes(length));
    }
    throw Damaged();
  }

  BytesView rest;
};

// `take` reads the root. The End record must come right after it; bytes behind End are not looked
// at.
template <class Root>
std::optional<Root> Read(BytesView bytes, auto take) {
  try {
    Reader reader(bytes);
    Root root = take(reader);
    reader.Expect(Record::End);
    return root;
  } catch (Damaged) { return std::nullopt; }
}

}  // namespace

Bytes Write(const List& list) {
  Writer writer;
  writer.PutList(kRootId, list);
  return writer.Finish();
}

Bytes Write(const Dictionary& dictionary) {
  Writer writer;
  writer.Put(Record::ObjectArray, kRootId, static_cast<int>(dictionary.size() * 2));
  for (const auto& [key, value] : dictionary) {
    writer.PutMember(key);
    std::visit([&](const auto& member) { writer.PutMember(member); }, value);
  }
  return writer.Finish();
}

std::optional<List> ReadList(BytesView bytes) {
  return Read<List>(bytes, [](Reader& reader) { return reader.TakeList(kRootId); });
}

std::optional<Dictionary> ReadDictionary(BytesView bytes) {
  return Read<Dictionary>(bytes, [](Reader& reader) { return reader.TakeDictionary(); });
}

}  // namespace velumen::nrbf
