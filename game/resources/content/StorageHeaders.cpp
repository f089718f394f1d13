/*
 * Signs storage requests with three stored AWS values and the current UTC time, and appends the
 * resulting headers to the request.
 */
#include "game/resources/content/StorageHeaders.h"

#include "engine/Engine.h"
#include "engine/network/Signature.h"
#include "engine/storage/Preferences.h"

namespace velumen {

HttpHeaders GetS3SecurityHeader(std::string_view address) {
  const ProtectedPreferences& store = Service<ProtectedPreferences>();
  return SignStorageRequest(
      address,
      {store.GetText("AWSAccessKey"), store.GetText("AWSSecretKey"), store.GetText("AWSSessionToken")},
      "ap-northeast-1", DateTime::UtcNow());
}

void AddS3SecurityHeader(HttpRequest& request) {
  // The signature is made from request.url as it stands now, so the address must be set first.
  for (auto& header : GetS3SecurityHeader(request.url)) request.headers.push_back(std::move(header));
}

}  // namespace velumen
