/*
 * Makes the account tools and their windows available as showings that can be opened by name.
 * Tools are opened from their templates as the title's menu would open them, with or without
 * sign-in providers. Windows that come late in a tool are opened directly, and those that show a
 * player's data get sample values.
 */
#include "engine/templates/Showing.h"
#include "game/core/start/ServerList.h"
#include "game/title/account/AccountBindingWindow.h"
#include "game/title/account/BackupWindow.h"
#include "game/title/account/CacheDeleteManager.h"
#include "game/title/account/InquiryWindow.h"
#include "game/title/account/TakeOverQuestions.h"
#include "game/title/account/signin/ScriptedSignIn.h"
#include "game/title/account/signin/ThirdPartyLoginCompleteWindow.h"
#include "game/title/account/signin/ThirdPartyLoginManager.h"

namespace velumen {
namespace {

// Gives back a function that opens the tool later. It keeps the pointer and not the text, so
// `name` must outlive it, as a literal does. The empty callback means that nobody is told when the
// tool closes.
Showing::Open Tool(const char* name) {
  return [name](Object& stage) { Instantiate<TitleTool>(name, &stage)->Open({}); };
}

void OpenAccount(Object& stage) { Instantiate<AccountBindingWindow>(&stage)->SetUp(); }

Showing::Open WithProviders(Showing::Open open) {
  // `open` is copied into the new function, which runs after this one has returned. The providers
  // are installed before the window is made, since signing in is offered only where the device has
  // one.
  return [open](Object& stage) {
    for (const Platform platform : {Platform::google, Platform::apple}) ScriptedSignIn::Install(platform);
    open(stage);
  };
}

/// One of a tool's later windows.
Ref<Object> OpenStep(const char* tool_name, const char* window, Object& stage) {
  // The tool's own Open is passed over, so its first window stays closed and no close callback is
  // set. The tool is given back for callers that want to set more on it.
  const Ref<Object> tool = Instantiate(tool_name, &stage);
  tool->Child(window)->Find<QxWindow>()->Open();
  return tool;
}

const Showing transfer("TransferManager", Tool("TransferManager"));
// The same template as the line before; only the installed providers make the difference.
const Showing transfer_on_phone("TransferWithSignIn", WithProviders(Tool("TransferManager")));
const Showing cache("CacheDeleteManager", Tool("CacheDeleteManager"));
const Showing deletion("AccountDelete", Tool("AccountDelete"));
const Showing inquiries("InquiryManager", Tool("InquiryManager"));
const Showing sign_in("ThirdPartyLoginWindow", WithProviders(Tool("ThirdPartyLoginWindow")));
const Showing account("AccountBindingWindow", OpenAccount);
const Showing account_on_phone("AccountWithSignIn", WithProviders(OpenAccount));

// The bar stands still at 62%: Process is never started, so nothing is deleted.
const Showing clearing("CacheProgress", [](Object& stage) {
  OpenStep("CacheDeleteManager", "progressWin", stage)->Find<CacheDeleteManager>()->ShowProgress(0.62f);
});

const Showing last_question("AccountDeleteQuestion",
                            [](Object& stage) { OpenStep("AccountDelete", "deleteWindow", stage); });

const Showing form("InquiryWindow", [](Object& stage) {
  Instantiate<InquiryWindow>(&stage)->Open(Util::GetURLFromHTMLName("inquiry/trouble"));
});

const Showing whose("AccountLoginConfirmWindow", [](Object& stage) {
  Instantiate<AccountLoginConfirmWindow>(&stage)->Init("小滿", 27, 300, 3260);
});

const Showing whose_sign_in("ThirdPartyLoginConfirmWindow", [](Object& stage) {
  Instantiate<ThirdPartyLoginConfirmWindow>(&stage)->Init("xiaoman@mail.example", "小滿");
});

const Showing bound("ThirdPartyLoginCompleteWindow", [](Object& stage) {
  // Show takes no data, so the sign-in it tells of has to be saved beforehand.
  ThirdPartyLoginManager::SaveLoginInfo({Platform::apple, "1", "xiaoman@mail.example", "小滿", "318204771"});
  Instantiate<ThirdPartyLoginCompleteWindow>(&stage)->Show();
});

const Showing noted("BackupCompleteWindow", [](Object& stage) {
  Instantiate<BackupCompleteWindow>(&stage)->Show("318204771", "WickAndMoth0l1I2");
});

}  // namespace
}  // namespace velumen
