#pragma once

#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/objects/Callback.h"
#include "engine/values/Format.h"

/// What training tells developers. Players see none of it.
namespace velumen::Ikusei::IkuseiUtil {

bool IsDebugOrEditor();

/// A line for the program's log.
template <class... Values>
void Trace(std::string_view pattern, const Values&... values) {
  if (IsDebugOrEditor()) log::Message(Format(pattern, values...));
}

inline constexpr float kToastSeconds = 5;
/// A toast for so many seconds. The callback of `SetAddLog` hears it too.
void DisplayLogIfDebugOrEditor(const std::string& text, float time);
void SetAddLog(Callback<const std::string&> addLog);

}  // namespace velumen::Ikusei::IkuseiUtil
