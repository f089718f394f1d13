/*
 * Turns device properties and player data into three forms: members of a JSON body, a query string
 * for inquiry forms, and a hashed top-up address. The query is put together from "key=value&"
 * pieces, so the device part, which ends without "&", has to come last. Values in it are escaped
 * one by one, before they are joined.
 */
#include "game/core/start/DeviceData.h"

#include "engine/device/Device.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"
#include "engine/values/Json.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/words/LocalizeKey.h"
#include "game/core/words/PlayerWords.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/rewards/ShouguoTable.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen::Util {
namespace {

constexpr int kTransferInquiry = 2;

/// "key=value&"
std::string Field(std::string_view key, const FormatValue& value) {
  // Only the value is escaped, so keys must be plain. Field("title", "a&b") gives "title=a%26b&".
  return std::string(key) + "=" + GetEscapeDataString(ToText(value)) + "&";
}

}  // namespace

// The debug question comes first, so an Android phone with a test or debug flavour reports 3, not
// 2.
int GetOSNumber() { return IsDebug() ? 3 : isIOS() ? 1 : isAndroid() ? 2 : 3; }

std::string GetOpenGLVersion(bool show_win) {
  // The better format is asked for first: a device with both kinds of textures reports "3.2".
  if (Service<Device>().has_astc_textures) return "3.2";
  if (Service<Device>().has_etc2_textures) return "3.0";
  if (show_win) {
    ErrorManager::Instance()->InstanceWindow(
        {.Button1Text = "OK",
         .Button1Color = WinButtonColor::pink,
         .wintext = Localized(LocalizeKey::NOT_RECOMMEND_OPENGL_VERSION_TEXT),
         .titleText = Localized(LocalizeKey::NOT_RECOMMEND_OPENGL_VERSION_TITLE)});
  }
  return "2.0";
}

void AddDeviceMembers(Json& body) {
  body.Set("os", GetOSNumber());
  body.Set("os_version", Service<Device>().operating_system);
  // Passing true means that filling the body can also open the warning window, on a device with
  // neither kind of texture.
  body.Set("opengl_version", GetOpenGLVersion(true));
  body.Set("device", Service<Device>().model);
}

std::string GetEscapeDataString(std::string_view text) { return PercentEncode(text); }

std::string GetDeviceData() {
  const Device& device = Service<Device>();
  // The uid closes the query and therefore bypasses Field, which would leave a trailing "&".
  return Field("os", device.operating_system) + Field("device_model", device.model) +
         Field("device_code", device.unique_id) + "uid=" + GetEscapeDataString(Uid());
}

std::string GetInquryURLParam(int id) {
  const PlayerMainInfo& player = DataManager::main_info();
  // Without a nickname there is no player to describe yet, so the form gets the device data alone.
  if (player.NickName.empty()) return GetDeviceData();
  const bool tell_more = id == kTransferInquiry;
  const auto title = [](ShougouId title_id) { return DataManager::shougou_table().GetInfo(title_id).name; };

  std::string query = Field("name", player.NickName) + Field("last_name", player.LastName) +
                      Field("first_name", player.FirstName);
  if (tell_more) query += Field("gender", GetGenderString(player.gender_id));
  query += Field("birth_month", player.birth_month) + Field("birth_day", player.birth_day) +
           Field("play_start_day", player.play_start_day.ToString("yyyyMMddHHmmss"));
  if (tell_more) {
    query += Field("title", title(player.title_id));
    // The second title is optional; its key is left out altogether when none is set.
    if (player.title_id2 != ShougouId::none) query += Field("title_2", title(player.title_id2));
    query += Field("friend_id", player.friend_id) + Field("transfer_id", player.transfer_id);
  }
  return query + GetDeviceData();
}

std::optional<std::string> GetMycardUrl() {
  const ServerListEnv& settings = Service<ServerListEnv>();
  if (settings.topup_key.empty()) return std::nullopt;
  const std::string timestamp = std::to_string(DateTime::UtcNow().UnixSeconds());
  // The hash covers the unescaped friend id, the timestamp and the key, in this order, while the
  // address carries the first two beside it. The timestamp is taken once and reused, because a
  // second reading could differ from the hashed one.
  const std::string hash = ToHex(Sha256(FriendId() + timestamp + settings.topup_key));
  return Format(IsProduct() ? settings.MYCARD_TOPUP_URL : settings.MYCARD_TOPUP_TEST_URL,
                GetEscapeDataString(FriendId()), timestamp, hash);
}

}  // namespace velumen::Util
