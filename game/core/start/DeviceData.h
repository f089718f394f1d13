#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace velumen {
class Json;
}

/// What servers and the publisher's pages are told about the device and the player.
namespace velumen::Util {

/// 1 iOS, 2 Android, 3 anything else and every debug flavour.
int GetOSNumber();
/// "3.2", "3.0" or "2.0". With `show_win` the last comes with a warning for the player.
std::string GetOpenGLVersion(bool show_win);
/// Adds "os", "os_version", "opengl_version" and "device" to the body of a request that brings an account to
/// this device.
void AddDeviceMembers(Json& body);

std::string GetEscapeDataString(std::string_view text);
std::string GetDeviceData();
/// The query of an inquiry form. 0 opinion, 1 mana stones, 2 transfer (it tells more), 3 trouble.
std::string GetInquryURLParam(int id);

/// The signed address of the top-up site. None if this edition has no key for it.
std::optional<std::string> GetMycardUrl();

}  // namespace velumen::Util
