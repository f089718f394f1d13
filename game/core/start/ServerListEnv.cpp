/*
 * Turns the text of a JSON settings object into the fields of `ServerListEnv`. The two enums go by
 * name through `ReadChoice`; the other members go through `read`, which offers the current value
 * as the fallback. Fields are assigned one by one, so a throw leaves those before it already
 * changed.
 */
#include "game/core/start/ServerListEnv.h"

#include "engine/values/Json.h"

namespace velumen {
namespace {

/// `names` stand in the order of the enum.
template <class Enum>
void ReadChoice(const Json& settings, const char* key, std::initializer_list<std::string_view> names,
                Enum& into) {
  if (!settings.Find(key)) return;
  const std::string chosen = settings.Get<std::string>(key);
  for (const std::string_view& name : names) {
    // The distance from the start of the list is the enum value: "debug" is at 1, so
    // `Flavour::Debug`. The loop must bind by reference, as a copy's address would not lie in the
    // list.
    if (name == chosen) return void(into = static_cast<Enum>(&name - names.begin()));
  }
  // The match is exact, so "Debug" ends here too.
  throw JsonError(std::string("there is no ") + key + " '" + chosen + "'");
}

}  // namespace

void ServerListEnv::Read(std::string_view json) {
  const Json settings = Json::Parse(json);
  ReadChoice(settings, "flavour", {"product", "debug", "test"}, flavour);
  ReadChoice(settings, "system", {"other", "android", "ios"}, system);
  const auto read = [&](const char* key, auto& field) { field = settings.Get(key, field); };
  read("androidTarget", androidTarget);
  read("SERVER_LIST_URL", SERVER_LIST_URL);
  read("STORE_IOS_URL", STORE_IOS_URL);
  read("STORE_ANDROID_URL", STORE_ANDROID_URL);
  read("STORE_QOO_URL", STORE_QOO_URL);
  read("STORE_TOPUP_URL", STORE_TOPUP_URL);
  read("CUSTOMER_URL", CUSTOMER_URL);
  read("INQUIRY_URL", INQUIRY_URL);
  read("SUPPORT_MAIL", SUPPORT_MAIL);
  read("APPLE_PRIVATE_EMAIL", APPLE_PRIVATE_EMAIL);
  read("SOCIAL_URL", SOCIAL_URL);
  read("COMMUNITY_URL", COMMUNITY_URL);
  read("MYCARD_TOPUP_URL", MYCARD_TOPUP_URL);
  read("MYCARD_TOPUP_TEST_URL", MYCARD_TOPUP_TEST_URL);
  read("topup_key", topup_key);
  read("part_result_key", part_result_key);
  read("part_result_iv", part_result_iv);
}

}  // namespace velumen
