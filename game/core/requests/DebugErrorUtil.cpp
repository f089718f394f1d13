/*
 * Turns a fault number and a message into one text, logs it, and shows developers the same text in
 * a window.
 */
#include "game/core/requests/DebugErrorUtil.h"

#include "engine/values/Format.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen::DebugErrorUtil {
namespace {

// `APIManager_3` has no case because it equals `NullReference`, and a repeated label would not
// compile; 1113 is thus named `NullReference`.
const char* NameOf(ErrorNumber number) {
  switch (number) {
#define NAME(name)        \
  case ErrorNumber::name: \
    return #name;
    // clang-format off
    NAME(StoryLoadError) NAME(ResourceError) NAME(AssetFileError) NAME(MasterData) NAME(RankError)
    NAME(CharacterInfoError) NAME(PayError) NAME(APIManager_1) NAME(NotEnoughMemory) NAME(APIManager_2)
    NAME(NullReference) NAME(GetStruct) NAME(NotFoundPrefab) NAME(OutOfRange) NAME(OufOfRangeScenario)
    NAME(APIError) NAME(LoginBonusAssets) NAME(NullIKUSEI) NAME(APIManager_4) NAME(AccountCreateError)
    NAME(ErrorWindowError)
    // clang-format on
#undef NAME
  }
  // Reached only by a number cast from outside the enum.
  return "";
}

}  // namespace

void OpenErrorWindow(ErrorNumber number, std::string_view message, Callback<> closeFunc) {
  const bool debug = Util::IsDebug();
  const std::string text =
      Format("Error:{0:D5} {1}\n{2}\n\n", number, debug ? message : "", debug ? NameOf(number) : "");
  log::Error(text);
  // The log entry is already written, whoever plays. On this way out `closeFunc` is dropped
  // uncalled, so no caller may depend on it.
  if (!debug || !Engine::IsRunning()) return;

  ErrorWinInfo info = ErrorWinInfo::Standard();
  info.titleText = "DebugError";
  info.wintext = text;
  info.Button1Text = "<color=#2f3549>閉じる</color>";
  info.Button1Color = WinButtonColor::white;
  info.func1 = std::move(closeFunc);
  info.closeFuncNo = 1;
  ErrorManager::Instance()->InstanceWindow(info);
}

}  // namespace velumen::DebugErrorUtil
