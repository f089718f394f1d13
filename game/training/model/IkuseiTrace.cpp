/*
 * Shows toasts through `ErrorManager` and hands their text to a single listener kept in a service,
 * but only while `Util::IsDebug` holds. `SetAddLog` replaces the listener that was there before.
 */
#include "game/training/model/IkuseiTrace.h"

#include "engine/Engine.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"

namespace velumen::Ikusei::IkuseiUtil {

namespace {
struct ToastListener {
  Callback<const std::string&> AddLog;
};
}  // namespace

bool IsDebugOrEditor() { return Util::IsDebug(); }

void DisplayLogIfDebugOrEditor(const std::string& text, float time) {
  if (!IsDebugOrEditor()) return;
  ErrorManager::Instance()->DisplayLog(text, time);
  Service<ToastListener>().AddLog(text);
}

void SetAddLog(Callback<const std::string&> addLog) { Service<ToastListener>().AddLog = std::move(addLog); }

}  // namespace velumen::Ikusei::IkuseiUtil
