/*
 * Turns bytes into Base64, hex and percent-escaped text and back. Base64 goes through OpenSSL's
 * block coder, with checks of its own before it. Hex and percent escapes share one writer and one
 * reader of a two-digit byte. A reader gives up at the first fault and never returns a part of the
 * result.
 */
#include "engine/storage/Encodings.h"

#include <openssl/evp.h>

#include <algorithm>
#include <charconv>

namespace velumen {
namespace {

bool IsLetterOrDigit(char c) {
  return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

// `byte` is unsigned so that the shift cannot give a negative index: 0xE9 gives digits 14 and 9.
void AppendHex(std::string& text, unsigned char byte, const char* digits) {
  text += digits[byte >> 4];
  text += digits[byte & 15];
}

std::optional<char> LeadingHexByte(std::string_view text) {
  unsigned char byte = 0;
  // Both characters must be used up: "4g" stops after the 4 and counts as none, as does a single
  // digit left at the end.
  if (text.size() < 2 || std::from_chars(text.data(), text.data() + 2, byte, 16).ptr != text.data() + 2)
    return std::nullopt;
  return byte;
}

unsigned char* Unsigned(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

}  // namespace

std::string ToBase64(BytesView bytes) {
  // Four characters for each started group of three bytes, and one for the zero that OpenSSL puts
  // behind them. Four bytes need 8 + 1, and the resize drops the last.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  text.resize(
      EVP_EncodeBlock(Unsigned(text), reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()));
  return text;
}

std::optional<Bytes> FromBase64(std::string_view text) {
  std::string packed(text);
  std::erase_if(packed, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
  const std::size_t padding = packed.ends_with("==") ? 2 : packed.ends_with('=');
  const auto is_digit = [](char c) { return IsLetterOrDigit(c) || c == '+' || c == '/'; };
  // OpenSSL reads '=' as a zero digit wherever it stands, so "A=BC" has to be refused here.
  if (packed.size() % 4 != 0 || !std::all_of(packed.begin(), packed.end() - padding, is_digit))
    return std::nullopt;
  Bytes bytes(packed.size() / 4 * 3, '\0');
  if (EVP_DecodeBlock(Unsigned(bytes), Unsigned(packed), packed.size()) < 0) return std::nullopt;
  // Padding was decoded as zero bytes: "TQ==" gives three, of which one is real.
  bytes.resize(bytes.size() - padding);
  return bytes;
}

std::string ToHex(BytesView bytes) {
  std::string text;
  for (const char byte : bytes) AppendHex(text, byte, "0123456789abcdef");
  return text;
}

std::optional<Bytes> FromHex(std::string_view text) {
  Bytes bytes;
  for (; !text.empty(); text.remove_prefix(2)) {
    const std::optional<char> byte = LeadingHexByte(text);
    if (!byte) return std::nullopt;
    bytes += *byte;
  }
  return bytes;
}

std::string PercentEncode(BytesView bytes) {
  std::string text;
  for (const char c : bytes) {
    if (IsLetterOrDigit(c) || c == '-' || c == '.' || c == '_' || c == '~') {
      text += c;
    } else {
      AppendHex(text += '%', c, "0123456789ABCDEF");
    }
  }
  return text;
}

std::optional<Bytes> PercentDecode(std::string_view text) {
  Bytes bytes;
  for (std::size_t at = 0; at < text.size(); ++at) {
    const std::optional<char> byte = text[at] == '%' ? LeadingHexByte(text.substr(at + 1)) : text[at];
    if (!byte) return std::nullopt;
    // Together with the loop's own step this passes all three characters of "%20".
    if (text[at] == '%') at += 2;
    bytes += *byte;
  }
  return bytes;
}

}  // namespace velumen
