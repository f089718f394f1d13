/*
 * Computes the headers for a signed storage GET. The address is split and brought into one
 * canonical spelling, from which a request text is built and hashed. A key derived step by step
 * from the secret then signs that hash together with the time and the scope. The time, the body
 * hash and the token go into both the signed text and the returned headers, and must be the same
 * in both.
 */
#include "engine/network/Signature.h"

#include <algorithm>

#include "engine/network/Url.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

// Decoding first keeps "%20" from becoming "%2520" and makes "%62" and "b" equal. Text that cannot
// be decoded is encoded as it stands.
std::string EncodedOnce(std::string_view text) {
  return PercentEncode(PercentDecode(text).value_or(Bytes(text)));
}

// The encoding also turns the separators into "%2F", so they are put back.
std::string CanonicalPath(std::string_view path) { return ReplaceAll(EncodedOnce(path), "%2F", "/"); }

// Sorts the encoded fields: "b=x/y&a=1" becomes "a=1&b=x%2Fy". A field without "=" gets an empty
// value, so "a" becomes "a=".
std::string CanonicalQuery(std::string_view query) {
  std::vector<std::pair<std::string, std::string>> fields;
  while (!query.empty()) {
    const std::string_view field = query.substr(0, query.find('&'));
    // The last field has no "&" behind it; without the minimum, one character too many would be
    // removed.
    query.remove_prefix(std::min(field.size() + 1, query.size()));
    const std::string_view name = field.substr(0, field.find('='));
    fields.emplace_back(EncodedOnce(name),
                        EncodedOnce(field.substr(std::min(name.size() + 1, field.size()))));
  }
  std::ranges::sort(fields);
  std::string canonical;
  for (const auto& [name, value] : fields) canonical += (canonical.empty() ? "" : "&") + name + "=" + value;
  return canonical;
}

}  // namespace

HttpHeaders SignStorageRequest(std::string_view address, const StorageCredentials& credentials,
                               const std::string& region, DateTime utc_now) {
  const std::optional<Url> url = Url::Parse(address);
  if (!url) return {};
  const std::string day = utc_now.ToString("yyyyMMdd"), moment = day + "T" + utc_now.ToString("HHmmss") + "Z";
  const std::string empty_body = ToHex(Sha256(""));
  // Names the headers in the same order as their lines in the request text below.
  constexpr std::string_view kSigned = "host;x-amz-content-sha256;x-amz-date;x-amz-security-token";
  const std::string request = fmt::format(
      "GET\n{}\n{}\nhost:{}\nx-amz-content-sha256:{}\nx-amz-date:{}\nx-amz-security-token:{}\n\n{}\n{}",
      CanonicalPath(url->path), CanonicalQuery(url->query),
      url->port.empty() ? url->host : url->host + ":" + url->port, empty_body, moment,
      credentials.session_token, kSigned, empty_body);

  // Each HMAC result is the key for the next step, which ties the final key to this day, region
  // and service.
  Bytes key = "AWS4" + credentials.secret_key;
  for (const BytesView step : std::initializer_list<BytesView>{day, region, "s3", "aws4_request"})
    key = HmacSha256(key, step);
  const std::string scope = fmt::format("{}/{}/s3/aws4_request", day, region);
  const std::string signature = ToHex(
      HmacSha256(key, fmt::format("AWS4-HMAC-SHA256\n{}\n{}\n{}", moment, scope, ToHex(Sha256(request)))));
  return {{"X-Amz-Content-SHA256", empty_body},
          {"X-Amz-Date", moment},
          {"x-amz-security-token", credentials.session_token},
          {"Authorization", fmt::format("AWS4-HMAC-SHA256 Credential={}/{}, SignedHeaders={}, Signature={}",
                                        credentials.access_key, scope, kSigned, signature)}};
}

}  // namespace velumen
