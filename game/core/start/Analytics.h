/*
 * Fixes the event names the game reports and declares the two functions that send them. The names
 * are plain text constants, so the compiler checks a caller's spelling, but not whether the
 * receiver knows the event.
 */
#pragma once

#include <string>

#include "engine/device/Platform.h"

/// Events for the service that tells the publisher which advertisement brought a player.
namespace velumen::Util {

namespace AppsflyerEventName {
inline constexpr const char* story = "story";
inline constexpr const char* story_main = "story_main";
inline constexpr const char* story_main_1 = "story_main_1";
// The dot stands only in the text, as an identifier cannot hold one.
inline constexpr const char* story_main_1_5 = "story_main_1.5";
inline constexpr const char* story_main_2 = "story_main_2";
inline constexpr const char* ikusei = "ikusei";
inline constexpr const char* kunren = "kunren";
inline constexpr const char* yakusai = "yakusai";
inline constexpr const char* manashop_open = "manashop_open";
inline constexpr const char* tutorial_kyousei = "tutorial_kyousei";
}  // namespace AppsflyerEventName

namespace AppsFlyerEventNameUx {
inline constexpr const char* watch_op_finish = "watch_op_finish";
inline constexpr const char* first_time_gacha_10draws = "first_time_gacha_10draws";
inline constexpr const char* first_time_ikusei = "first_time_ikusei";
// Differs from the next name only in its ending; they are two separate events and not
// interchangeable.
inline constexpr const char* af_tutorial_completion = "af_tutorial_completion";
inline constexpr const char* af_tutorial_complete = "af_tutorial_complete";
inline constexpr const char* af_login = "af_login";
inline constexpr const char* af_complete_registration = "af_complete_registration";
}  // namespace AppsFlyerEventNameUx

// Without `values` the event carries nothing but its name.
void SendAppsflyerEvent(const std::string& name, const Analytics::Values& values = {});
void SendAppsflyerPurchaseEvent(const std::string& shop_id, double price, const std::string& currency);

}  // namespace velumen::Util
