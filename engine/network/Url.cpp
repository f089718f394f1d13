/*
 * Splits addresses with libcurl's URL parser and copies the parts out, a missing one as an empty
 * string. The host is judged by its text alone, without a name lookup.
 */
#include "engine/network/Url.h"

#include <arpa/inet.h>
#include <curl/curl.h>

#include <memory>

namespace velumen {
namespace {

std::string PartOf(CURLU* url, CURLUPart which) {
  char* part = nullptr;
  if (curl_url_get(url, which, &part, 0) != CURLUE_OK) return {};
  std::string text = part;
  curl_free(part);
  return text;
}

std::string LowerPart(CURLU* url, CURLUPart which) {
  std::string text = PartOf(url, which);
  for (char& c : text) {
    if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
  }
  return text;
}

}  // namespace

std::optional<Url> Url::Parse(std::string_view text) {
  // `c_str()` would end at the zero byte, and the rest would be dropped unnoticed.
  if (text.find('\0') != text.npos) return std::nullopt;
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
  // The flag lets unknown schemes through; `IsWeb` and `IsSafeToFetch` judge them later.
  if (curl_url_set(url.get(), CURLUPART_URL, std::string(text).c_str(), CURLU_NON_SUPPORT_SCHEME) !=
      CURLUE_OK) {
    return std::nullopt;
  }
  return Url{LowerPart(url.get(), CURLUPART_SCHEME), LowerPart(url.get(), CURLUPART_HOST),
             PartOf(url.get(), CURLUPART_PORT), PartOf(url.get(), CURLUPART_PATH),
             PartOf(url.get(), CURLUPART_QUERY)};
}

bool Url::IsThisMachine() const {
  in_addr address;
  // Accepts all of 127.x.x.x by its first byte. "127.0.0.1.plain.example" is no IPv4 address and
  // falls through to the names.
  if (inet_pton(AF_INET, host.c_str(), &address) == 1) return ntohl(address.s_addr) >> 24 == IN_LOOPBACKNET;
  return host == "localhost" || host == "[::1]";
}

}  // namespace velumen
