#pragma once

#include "sample/server/Messages.h"

namespace velumen::sample {

/// What lies under "HTML/" of the content server. "zh-cmn-Hant/help/help.html" is the file help/help.html of
/// this folder, set into frame.html; "zh-cmn-Hant/pictures/NAME.png" is any picture of the world. What lies in
/// `outside` the player sees in his own browser. All inquiry forms, "zh-cmn-Hant/inquiry/…", are one.
Response Page(std::string_view script, const std::string& folder, const std::string& name);

}  // namespace velumen::sample
