#pragma once

#include <string>
#include <string_view>

/// Which edition of the game this is, and on what it runs. The settings behind it: `ServerListEnv.h`. Where
/// the servers are: `ServerList.h`.
namespace velumen::Util {

/// Once, when the game boots.
void InitializeUtil();
/// Makes the cache folder of the current language.
void SetEnv();

/// Debug tools are on: in the debug and the test flavour.
bool IsDebug();
bool IsTest();
bool IsProduct();
/// "Product", "Dev" or "Test"
std::string GetEnvironment();

std::string Version();
int GetVersionCode();
std::string VersionCode();
/// What this version is called in the server list.
std::string GetServerVersion();

bool isAndroid();
bool isIOS();
bool IsQooApp();
bool IsTopup();
/// The platform's folder on the content server.
std::string Platform();
/// The screen is 720 × 1560, not 720 × 1280.
bool IsIphoneX();

/// "cht" or "chs"
std::string ApiLanguageCode();
/// Where the downloaded content of the current language lies; ends with a slash.
std::string CACHE_PATH();
std::string GetMasterDataFileName();
/// The store page that has the update.
std::string StoreURL();

/// 30 frames a second instead of 60, to save energy.
void SetFrameRate(bool is_half);

}  // namespace velumen::Util
