/*
 * Fetches the server list, picks the entry for this version and keeps its two addresses in one
 * shared service, from which every address function here reads. Until a list has been adopted both
 * are empty, and so are the content folders. Platform and language are added at each call, not
 * stored.
 */
#include "game/core/start/ServerList.h"

#include "engine/network/Http.h"
#include "engine/network/Url.h"
#include "engine/values/Json.h"
#include "engine/values/Strings.h"
#include "game/core/start/Environment.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerListEnv.h"
#include "game/data/tables/home/WebViewTable.h"
#include "game/resources/language/LocalizeManager.h"

namespace velumen::Util {
namespace {

constexpr std::string_view kFileSource = "aws";
constexpr double kTimeLimit = 30;

struct Servers : Living {
  VersionServer chosen;
};

std::string GetFileUrl(const Json& file_urls) {
  for (const Json& server : file_urls.Items()) {
    // Position does not matter for the wanted source: it is taken even if others stand before it.
    // Only when it is absent does the first one serve.
    if (server.Get("source", "") == kFileSource) return server.Get("url", "");
  }
  log::Warning("The file source is not exist: \"aws\", system uses the first source in list.");
  return file_urls[0].Get("url", "");
}

std::string Usable(std::string url) {
  // Text that cannot be parsed is treated like an empty Url, so it ends in the same error as an
  // address that is refused.
  if (!Url::Parse(url).value_or(Url{}).IsSafeToFetch()) throw JsonError("'" + url + "' may not be used");
  return url;
}

std::string ContentFolder(const std::string& name) {
  // Without this check an unread list would yield a relative path such as "Files/Windows/chs/"
  // instead of nothing.
  return SERVER_URL().empty() ? "" : SERVER_URL() + name + "/" + ApiLanguageCode() + "/";
}

bool Adopt(const HttpAnswer& answer, const std::string& url) {
  std::string trouble = answer.error_text;
  try {
    // Choose throws before SetEnvUrl is reached, so a refused list leaves the previous addresses
    // untouched.
    if (answer.Succeeded()) SetEnvUrl(VersionServer::Choose(answer.body, GetServerVersion()));
  } catch (const JsonError& error) { trouble = error.what(); }
  if (!trouble.empty()) log::Warning("Get server list error: " + trouble + ".\nurl: " + url);
  return trouble.empty();
}

}  // namespace

VersionServer VersionServer::Choose(std::string_view server_list, std::string_view version) {
  const Json list = Json::Parse(server_list);
  for (const Json& entry : list["versionList"].Items()) {
    const std::string serves = entry.Get("version", "");
    // Only the version decides which entry is taken. If that entry's addresses are unusable,
    // Usable throws and later entries are not tried, so the order in the list matters.
    if (serves != version && serves != "default") continue;
    return {Usable(entry.Get("apiUrl", "")), Usable(GetFileUrl(entry["fileUrls"]))};
  }
  throw JsonError("no entry serves " + std::string(version));
}

void RequestServerList(Callback<bool> done) {
  const std::string url = Service<ServerListEnv>().SERVER_LIST_URL;
  // The callback is tied to the Servers service rather than to the caller; `url` is copied into it
  // for the log.
  Service<Http>().Send(
      {.url = url, .time_limit = kTimeLimit},
      {&Service<Servers>(), [url, done](const HttpAnswer& answer) { done(Adopt(answer, url)); }});
}

void SetEnvUrl(VersionServer server) { Service<Servers>().chosen = std::move(server); }

std::string API_URL() { return Service<Servers>().chosen.apiUrl; }
std::string SERVER_URL() { return Service<Servers>().chosen.fileUrl; }
std::string FILES_URL() { return ContentFolder("Files/" + Platform()); }
std::string TABLES_URL() { return ContentFolder("Tables"); }
std::string SCRIPTS_URL() { return ContentFolder("Scripts"); }

std::string GetURLFromHTMLName(std::string_view html_name) {
  // For "help/help" this is 5: "help/" stays as the folder and only the last part goes through the
  // table. Without a slash, npos + 1 wraps around to 0.
  const std::size_t page = html_name.rfind('/') + 1;  // 0 if it lies in no folder
  return SERVER_URL() + "HTML/" + LocalizeManager::Instance()->WebViewLanguageCode() + "/" +
         std::string(html_name.substr(0, page)) +
         DataManager::web_view_table().Remane(html_name.substr(page)) + ".html";
}

std::string ReplaceUrlInfo(std::string_view url) {
  // Before the friend id is known, "newuser" is filled in, the default of FriendId.
  return ReplaceAll(ReplaceAll(url, "{friend_id}", FriendId()), "{lang}", ApiLanguageCode());
}

}  // namespace velumen::Util
