#pragma once

#include <string>
#include <string_view>

namespace velumen {

/// What a publisher sets for its edition of the game: `Service<ServerListEnv>()`. The program takes them from
/// `./play --settings FILE`, a JSON object whose members are named like these fields; a test sets the fields
/// before the game boots. The addresses below lead nowhere.
struct ServerListEnv {
  enum class AndroidTarget { Not, GooglePlay, TopupApp, QooApp };
  /// The last two are for developers: they show debug tools and look for servers of their own.
  enum class Flavour { Product, Debug, Test };
  enum class System { Other, Android, IOS };

  /// Members that it does not have keep their values. Throws if one is of the wrong kind.
  void Read(std::string_view json);

  AndroidTarget androidTarget = AndroidTarget::Not;
  Flavour flavour = Flavour::Product;  ///< "product", "debug" or "test"
  System system = System::Other;       ///< "android", "ios" or "other"

  std::string SERVER_LIST_URL;  ///< of "gameServerListQoo.json"; empty: the sample world's
  /// The program sets it when it runs a sample server: only that one takes the paper store's receipts.
  bool is_sample_world = false;
  std::string STORE_IOS_URL = "https://store.velumen.example/";
  std::string STORE_ANDROID_URL = "https://store.velumen.example/details?id=com.quorsel.qfn";
  std::string STORE_QOO_URL = "https://store.velumen.example/qoo";
  std::string STORE_TOPUP_URL = "https://topup.velumen.example/";
  /// {0} friend code, {1} nickname, {2} total of purchases
  std::string CUSTOMER_URL = "https://support.velumen.example/index/qfn/{0}/{1}/{2}/";
  /// The inquiry forms lie below it.
  std::string INQUIRY_URL = "https://support.velumen.example/";
  std::string SUPPORT_MAIL = "support@velumen.example";
  /// What marks an address of the sign-in provider's mail relay: an at-sign and its domain.
  std::string APPLE_PRIVATE_EMAIL = "@relay.velumen.example";
  std::string SOCIAL_URL = "https://social.velumen.example/";
  std::string COMMUNITY_URL = "https://community.velumen.example/";
  std::string MYCARD_TOPUP_URL =
      "https://topup.velumen.example/web/ingame_login/?friendcode={0}&timestamp={1}&hash={2}";
  std::string MYCARD_TOPUP_TEST_URL =
      "https://topup-test.velumen.example/web/ingame_login/?friendcode={0}&timestamp={1}&hash={2}";
  /// Signs the top-up address. It is a secret and never stands in the source; without it that page is off.
  std::string topup_key;
  /// Of the saved part result, in hexadecimal: 32 and 16 bytes. app/settings.json has the usual ones.
  std::string part_result_key, part_result_iv;
};

}  // namespace velumen
