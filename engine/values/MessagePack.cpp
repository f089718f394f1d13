/*
 * Turns values into MessagePack bytes and back, with the highest byte of a number first. On the
 * way out, the size of a value decides its first byte, and `Tagged` and `Number` append that and
 * any number behind it to `bytes`. On the way in, `TakeHead` splits a value's beginning into a
 * kind and a number, from which the other methods decide what to accept and how much more to take.
 * The reader moves on by shortening `rest`, so calls must follow the order of the values, and an
 * error puts nothing back.
 */
#include "engine/values/MessagePack.h"

#include <bit>
#include <limits>

namespace velumen {
namespace {

// The first bytes of the format. Each family has its sizes one after another, the smallest first.
enum Tag : int {
  // Also where the one-byte numbers 0 to 127 end.
  kFixMap = 0x80,
  kFixArray = 0x90,
  kFixText = 0xa0,
  kNil = 0xc0,
  kFalse = 0xc2,
  kTrue = 0xc3,
  kBinary8 = 0xc4,
  kExtension8 = 0xc7,
  kFloat32 = 0xca,
  kFloat64 = 0xcb,
  kUnsigned8 = 0xcc,
  kSigned8 = 0xd0,
  kFixExtension1 = 0xd4,
  kFixExtension4 = 0xd6,
  kFixExtension8 = 0xd7,
  kText8 = 0xd9,
  kArray16 = 0xdc,
  kMap16 = 0xde,
  // From here to 0xff the byte is itself a number, -32 to -1.
  kFixNegative = 0xe0,
};

// The format's type -1, as the unsigned byte that `Number(1)` gives; a comparison with -1 would
// never match.
constexpr int kTimestampType = 0xff;
constexpr int kSecondsBits = 34;  // of the timestamp's middle form
constexpr std::int64_t kNanosecondsPerTick = 100;
constexpr std::uint64_t kNanosecondsPerSecond = 1'000'000'000;

/// 0 to 3, for a number that needs 1, 2, 4 or 8 bytes.
int SizeStep(std::uint64_t number) { return (number > 0xff) + (number > 0xffff) + (number > 0xffffffff); }

DateTime UnixEpoch() { return DateTime::FromUnixSeconds(0); }

}  // namespace

void MessagePackWriter::Nil() { Number(kNil, 1); }

void MessagePackWriter::Bool(bool value) { Number(value ? kTrue : kFalse, 1); }

void MessagePackWriter::Integer(std::int64_t value) {
  if (value >= -32 && value < kFixMap) return Number(value, 1);
  // A signed form needs one bit for the sign, hence the shift: -128 gives 127 and then 254, which
  // fits one byte, but -129 gives 128 and then 256, which takes two.
  const int step = SizeStep(value > 0 ? value : static_cast<std::uint64_t>(~value) << 1);
  Tagged((value > 0 ? kUnsigned8 : kSigned8) + step, value, 1 << step);
}

void MessagePackWriter::Float(float value) { Tagged(kFloat32, std::bit_cast<std::uint32_t>(value), 4); }

void MessagePackWriter::Text(std::string_view text) {
  const int step = SizeStep(text.size());
  // Up to 31 bytes the length fits into the tag: 3 gives a3, while 32 gives d9 20.
  text.size() < 32 ? Number(kFixText + text.size(), 1) : Tagged(kText8 + step, text.size(), 1 << step);
  bytes += text;
}

void MessagePackWriter::Date(DateTime date) {
  // Whole seconds are cut off before the epoch is subtracted, so the fraction still counts forward
  // before 1970: one tick earlier is second -1 and 999,999,900 nanoseconds.
  const std::int64_t seconds = date.Ticks() / TimeSpan::kSecond - UnixEpoch().Ticks() / TimeSpan::kSecond;
  const std::uint64_t nanoseconds = date.Ticks() % TimeSpan::kSecond * kNanosecondsPerTick;
  // The shift keeps the sign, so dates before 1970 take this form too, not just those from 2^34
  // seconds on.
  if (seconds >> kSecondsBits != 0) {
    Tagged(kExtension8, 12, 1);
    Tagged(kTimestampType, nanoseconds, 4);
    Number(seconds, 8);
    return;
  }
  // Nanoseconds stay below 2^30, so they fit above the 34 bits of the seconds.
  const std::uint64_t both = nanoseconds << kSecondsBits | seconds;
  // True just for whole seconds below 2^32, since any fraction sets higher bits.
  const bool is_short = both >> 32 == 0;
  Number(is_short ? kFixExtension4 : kFixExtension8, 1);
  Tagged(kTimestampType, both, is_short ? 4 : 8);
}

void MessagePackWriter::Array(std::size_t count) {
  if (count < 16) return Number(kFixArray + count, 1);
  count <= 0xffff ? Tagged(kArray16, count, 2) : Tagged(kArray16 + 1, count, 4);
}

void MessagePackWriter::Map(std::size_t count) {
  if (count < 16) return Number(kFixMap + count, 1);
  count <= 0xffff ? Tagged(kMap16, count, 2) : Tagged(kMap16 + 1, count, 4);
}

void MessagePackWriter::Tagged(int tag, std::uint64_t number, int length) {
  Number(tag, 1);
  Number(number, length);
}

// Bits beyond `length` bytes are dropped, which is how a negative number gets its short form: -33
// in one byte is df.
void MessagePackWriter::Number(std::uint64_t number, int length) {
  for (int at = length - 1; at >= 0; --at) bytes += static_cast<char>(number >> 8 * at);
}

// Takes nothing if another value or no byte comes next, so the caller can go on to read the value
// itself.
bool MessagePackReader::TakeNil() {
  if (!rest.starts_with(static_cast<char>(kNil))) return false;
  rest.remove_prefix(1);
  return true;
}

bool MessagePackReader::Bool() { return TakeHead(Kind::Bool) != 0; }

std::int64_t MessagePackReader::Integer() { return TakeHead(Kind::Integer); }

// Doubles and whole numbers are accepted too, at the precision of a float.
float MessagePackReader::Float() {
  const Head head = TakeHead();
  if (head.kind == Kind::Float32) return std::bit_cast<float>(static_cast<std::uint32_t>(head.number));
  if (head.kind == Kind::Float64) return static_cast<float>(std::bit_cast<double>(head.number));
  if (head.kind == Kind::Integer) return static_cast<float>(head.number);
  throw MessagePackError("a value is no number");
}

std::string_view MessagePackReader::Text() { return Take(TakeHead(Kind::Text)); }

BytesView MessagePackReader::Binary() { return Take(TakeHead(Kind::Binary)); }

BytesView MessagePackReader::Extension(int type) {
  const std::int64_t length = TakeHead(Kind::Extension);
  // The type byte follows the length and is not counted in it. It reads as 0 to 255, so a negative
  // `type` matches nothing.
  if (std::cmp_not_equal(Number(1), type)) throw MessagePackError("an extension is of another type");
  return Take(length);
}

DateTime MessagePackReader::Date() {
  const std::int64_t length = TakeHead(Kind::Extension);
  if (Number(1) != kTimestampType || (length != 4 && length != 8 && length != 12)) {
    throw MessagePackError("a value is no timestamp");
  }
  // The 12-byte form has its nanoseconds first, so this must be read before the seconds.
  std::uint64_t nanoseconds = length == 12 ? Number(4) : 0;
  std::int64_t seconds = Number(length == 4 ? 4 : 8);
  if (length == 8) {
    // Both parts came in as one number; the upper 30 bits must be saved before the mask clears
    // them.
    nanoseconds = static_cast<std::uint64_t>(seconds) >> kSecondsBits;
    seconds &= (std::int64_t{1} << kSecondsBits) - 1;
  }
  // Must come before the date is made. Even 30 bits can hold 1,073,741,823, more nanoseconds than
  // a second has.
  if (nanoseconds >= kNanosecondsPerSecond || seconds < DateTime::Min().UnixSeconds() ||
      seconds > DateTime::Max().UnixSeconds()) {
    throw MessagePackError("a timestamp is no date");
  }
  return DateTime::FromUnixSeconds(seconds) +
         TimeSpan{static_cast<std::int64_t>(nanoseconds) / kNanosecondsPerTick};
}

std::size_t MessagePackReader::Array() { return TakeHead(Kind::Array); }

std::size_t MessagePackReader::Map() { return TakeHead(Kind::Map); }

void MessagePackReader::Skip(std::size_t count) {
  // Counts instead of calling itself, so that no depth of nesting can exhaust the stack.
  for (; count > 0; --count) {
    const Head head = TakeHead();
    if (head.kind == Kind::Text || head.kind == Kind::Binary) Take(head.number);
    // One more for the type byte.
    if (head.kind == Kind::Extension) Take(head.number + 1);
    // What an array holds is added to what is still to be skipped: for 92 01 c0 the count goes
    // from 1 to 3, then down to 0 with the array and its two values.
    if (head.kind == Kind::Array) count += head.number;
    if (head.kind == Kind::Map) count += 2 * head.number;
  }
}

MessagePackReader::Head MessagePackReader::TakeHead() {
  const int tag = static_cast<int>(Number(1));
  const auto among = [tag](int first, int count) { return tag >= first && tag < first + count; };
  const auto sized = [&](Kind kind, int length) {
    return Head{kind, static_cast<std::int64_t>(Number(length))};
  };

  if (tag < kFixMap || tag >= kFixNegative) return {Kind::Integer, static_cast<std::int8_t>(tag)};
  if (among(kFixMap, 16)) return {Kind::Map, tag - kFixMap};
  if (among(kFixArray, 16)) return {Kind::Array, tag - kFixArray};
  if (among(kFixText, 32)) return {Kind::Text, tag - kFixText};
  if (tag == kNil) return {Kind::Nil, 0};
  if (among(kFalse, 2)) return {Kind::Bool, tag == kTrue};
  if (among(kBinary8, 3)) return sized(Kind::Binary, 1 << (tag - kBinary8));
  if (among(kExtension8, 3)) return sized(Kind::Extension, 1 << (tag - kExtension8));
  if (tag == kFloat32) return sized(Kind::Float32, 4);
  if (tag == kFloat64) return sized(Kind::Float64, 8);
  if (among(kUnsigned8, 4)) {
    const std::uint64_t largest = std::numeric_limits<std::int64_t>::max();
    const std::uint64_t number = Number(1 << (tag - kUnsigned8));
    // Larger numbers become the largest signed one, which `Read` still refuses for a narrower
    // field.
    return {Kind::Integer, static_cast<std::int64_t>(number < largest ? number : largest)};
  }
  if (among(kSigned8, 4)) {
    const int length = 1 << (tag - kSigned8);
    const int unused_bits = 64 - 8 * length;
    // Moving the sign bit to the top and back fills the bits above the number with it, so df
    // becomes -33 and not 223.
    return {Kind::Integer, static_cast<std::int64_t>(Number(length) << unused_bits) >> unused_bits};
  }
  if (among(kFixExtension1, 5)) return {Kind::Extension, 1 << (tag - kFixExtension1)};
  if (among(kText8, 3)) return sized(Kind::Text, 1 << (tag - kText8));
  if (among(kArray16, 2)) return sized(Kind::Array, 2 << (tag - kArray16));
  if (among(kMap16, 2)) return sized(Kind::Map, 2 << (tag - kMap16));
  throw MessagePackError("no value begins with this byte");
}

std::int64_t MessagePackReader::TakeHead(Kind wanted) {
  const Head head = TakeHead();
  if (head.kind != wanted) throw MessagePackError("a value is of another kind than its field");
  // Each value takes at least one byte, so a count above the bytes left cannot be true and fails
  // before the caller starts its loop. Lengths of texts and binaries are left to `Take`.
  const bool holds_values = wanted == Kind::Array || wanted == Kind::Map;
  if (holds_values && std::cmp_greater(head.number, rest.size()))
    throw MessagePackError("the bytes end early");
  return head.number;
}

// Gives a view, not a copy: the bytes given to the reader must outlive what `Text`, `Binary` and
// `Extension` return.
BytesView MessagePackReader::Take(std::uint64_t length) {
  if (length > rest.size()) throw MessagePackError("the bytes end early");
  const BytesView taken = rest.substr(0, length);
  rest.remove_prefix(length);
  return taken;
}

std::uint64_t MessagePackReader::Number(int length) {
  std::uint64_t number = 0;
  // With a signed `char`, a byte from 0x80 up would overwrite the higher bytes with ones.
  for (const unsigned char byte : Take(length)) number = number << 8 | byte;
  return number;
}

}  // namespace velumen
