/*
 * Answers which edition is running by reading ServerListEnv anew at each call, and derives version
 * names, folders and store addresses from that. Nothing is cached here, so a change of settings or
 * language shows at the next call. InitializeUtil applies the stored preferences and needs the
 * language to be known, because the cache folder is named after it.
 */
#include "game/core/start/Environment.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/draw/Screen.h"
#include "engine/storage/Folders.h"
#include "engine/touch/Input.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/language/LocalizeManager.h"

namespace velumen::Util {
namespace {

constexpr const char* kVersion = "1.0.0";
constexpr int kVersionCode = 1;

using Flavour = ServerListEnv::Flavour;
using Target = ServerListEnv::AndroidTarget;

const ServerListEnv& Settings() { return Service<ServerListEnv>(); }

}  // namespace

void InitializeUtil() {
  SetEnv();
  // Only a stored 1 halves the frame rate; any other value means 60.
  SetFrameRate(LoadInt(PPKeys::ENERGY_SAVE_MODE) == 1);
  Service<Input>().SetMultiTouch(false);
  TutorialUtil::CheckOldForceKey();
  TutorialUtil::CheckOldKobetsuKey();
}

void SetEnv() {
  // Makes the folder for the language in force at this moment only. A failure is logged and the
  // start goes on.
  if (!MakeFolder(CACHE_PATH())) log::Error("cannot make the folder " + CACHE_PATH());
}

bool IsDebug() { return !IsProduct(); }
bool IsTest() { return Settings().flavour == Flavour::Test; }
bool IsProduct() { return Settings().flavour == Flavour::Product; }
std::string GetEnvironment() { return IsProduct() ? "Product" : IsTest() ? "Test" : "Dev"; }

std::string Version() { return kVersion; }
int GetVersionCode() { return kVersionCode; }
std::string VersionCode() { return std::to_string(GetVersionCode()); }
// Gives "1.0.0", "1.0.0_test" or "1.0.0_qa". The server list is searched for exactly this text or
// "default", so a changed suffix would miss its entry.
std::string GetServerVersion() { return Version() + (IsProduct() ? "" : IsTest() ? "_test" : "_qa"); }

bool isAndroid() { return Settings().system == ServerListEnv::System::Android; }
bool isIOS() { return Settings().system == ServerListEnv::System::IOS; }
bool IsQooApp() { return Settings().androidTarget == Target::QooApp; }
bool IsTopup() { return Settings().androidTarget == Target::TopupApp; }
std::string Platform() { return isIOS() ? "IOS" : isAndroid() ? "Android" : "Windows"; }

bool IsIphoneX() { return Service<Screen>().IsTall(); }

std::string ApiLanguageCode() { return LocalizeManager::Instance()->ApiLanguageCode(); }
std::string CACHE_PATH() { return DataPath("/cache/" + ApiLanguageCode() + "/"); }

std::string GetMasterDataFileName() {
  // The flavour is asked first, so a leftover debug preference has no effect outside the test
  // flavour.
  return IsTest() && LoadInt(PPKeys::DEBUG_TEST_2_SERVER) != 0 ? "QxMasterData_test2" : "QxMasterData";
}

std::string StoreURL() {
  // Everything that is not Android ends here, Windows included.
  if (!isAndroid()) return Settings().STORE_IOS_URL;
  if (IsQooApp()) return Settings().STORE_QOO_URL;
  return IsTopup() ? Settings().STORE_TOPUP_URL : Settings().STORE_ANDROID_URL;
}

void SetFrameRate(bool is_half) {
  Service<Device>().frame_rate = is_half ? 30 : 60;
  Service<Device>().vertical_sync = !is_half;
}

}  // namespace velumen::Util
