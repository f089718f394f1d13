#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Callback.h"

/// Where the servers are. Nothing can be posted or downloaded before the server list has been read.
namespace velumen::Util {

/// The entry of the server list that serves this version.
struct VersionServer {
  /// The first entry that is for `version` or for "default". Throws if there is none that can be used.
  static VersionServer Choose(std::string_view server_list, std::string_view version);

  std::string apiUrl;
  std::string fileUrl;
};

/// `done` hears whether the addresses are known now; if not, the reason is in the log.
void RequestServerList(Callback<bool> done);
void SetEnvUrl(VersionServer server);

/// All end with a slash, follow the language, and are empty while the server list has not been read.
std::string API_URL();
std::string SERVER_URL();
std::string FILES_URL();
std::string TABLES_URL();
std::string SCRIPTS_URL();

/// The address of one of the game's web pages, such as "help/help".
std::string GetURLFromHTMLName(std::string_view html_name);
/// Fills "{friend_id}" and "{lang}" in an address that came from the server.
std::string ReplaceUrlInfo(std::string_view url);

}  // namespace velumen::Util
