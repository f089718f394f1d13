/*
 * Gathers the paths of posts that may be offered for a retry, and keeps from the server's list of
 * double payments those that are among them.
 */
#include "game/workbench/RetryCheck.h"

#include "game/core/requests/ApiManager.h"
#include "sample/server/Server.h"

namespace velumen {

void RetryCheck::Listen() {
  Service<PostEvents>().OnPost.Add(this, [this](const IAPI& api) {
    if (api.Has(IAPI::dont_retry_api) || api.InPlaceOfRetry()) return;
    const std::string path = api.ApiName();
    // The bool serves as the start index: "/a/b" becomes "a/b", and "a/b" stays whole.
    offered_again.insert(path.substr(path.starts_with('/')));
  });
}

std::string RetryCheck::PaidTwice(const sample::Server& server) const {
  std::string paths;
  for (const std::string& path : server.PaidTwice()) {
    if (offered_again.contains(path)) paths += path + " ";
  }
  return paths;
}

}  // namespace velumen
