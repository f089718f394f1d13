/*
 * Handles two testers' buttons that ask the server to change house data; outside a debug
 * environment both return at once.
 */
#include "game/house/top/HouseDebugTools.h"

#include "engine/templates/Registered.h"
#include "engine/text/InputField.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/DebugEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Environment.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<HouseDebugTools> registered;

}  // namespace

void HouseDebugTools::ClickCheatUnderstanding() {
  if (!Util::IsDebug()) return;
  // Both fields are read before they are cleared, so after a notice both numbers have to be typed
  // again.
  const std::optional chara = TryParseInt(charaIdField->Text());
  const std::optional count = TryParseInt(understandingCountField->Text());
  charaIdField->SetText("");
  understandingCountField->SetText("");
  if (chara && count) return Post(ChangeUnderstandingCountAPI(*chara, *count));
  ShowNotice("CharaIDと理解回数の両方を必ず入力してください", {}, "確認");
}

void HouseDebugTools::ClickCheatItemMark() {
  if (!Util::IsDebug()) return;
  // The event is passed to the notice as its callback, so the marks are laid out anew after the
  // tester has closed it.
  const Callback<> lay_out{this, [this] { OnMarksReset.Fire(); }};
  Post(CheatResetItemMark(), {this, [=] { ShowNotice("アイテムマークが更新されました", lay_out, "確認"); }});
}

}  // namespace velumen
