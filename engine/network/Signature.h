#pragma once

#include <string>
#include <string_view>

#include "engine/network/HttpMessages.h"
#include "engine/values/DateTime.h"

namespace velumen {

struct StorageCredentials {
  std::string access_key, secret_key, session_token;
};

/// The headers that sign a GET of `address` for an S3 storage (Signature Version 4), but for "Host", which
/// every request has. None if it is no address.
HttpHeaders SignStorageRequest(std::string_view address, const StorageCredentials& credentials,
                               const std::string& region, DateTime utc_now);

}  // namespace velumen
