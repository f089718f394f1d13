#pragma once

#include <string>
#include <vector>

#include "engine/objects/SingletonComponent.h"
#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"

namespace velumen {

class ErrorLog;
class Json;
struct ErrorWinInfo;

/// Opens the message boxes, for errors and for everything else: newer ones above older ones, and one box for
/// all failures that have the same code.
class ErrorManager : public ManagerComponent<ErrorManager> {
 public:
  static constexpr int errorWinOrderBase = 4000;

  void InstanceWindow(const ErrorWinInfo& info);

  /// Nothing can be done but to go back to the title, or with `home` to the home scene. An empty description
  /// stands for the general one.
  void FatalError(const std::string& errNum, const std::string& description = {}, bool home = false);
  /// Retry or cancel; cancelling also goes back to the title.
  void UnaspectedError(Callback<> retry_func, const std::string& errNum, const std::string& description,
                       const std::string& win_title = {}, Callback<> cancel_func = {});
  /// Tells the player why the server has refused. `answer` is the whole one, if there is any.
  void CheckApiStatusCode(int status, const Json* answer = nullptr);
  /// Finds out how much there is to download, and offers it.
  void OpenDownloadWin();
  void OfferDownload(float megabytes);
  /// What a screen shows is out of date: back to the home scene.
  void DataUpdateWin();

  void GoToTitle();
  /// What follows the failure of a request without which the scene can't go on. Most refusals lead somewhere
  /// by their own button; one that merely closes would leave the player behind the curtain.
  Callback<> OrBackToTitle();
  /// No button's action runs.
  void CloseAllErrorWin();
  /// At every scene change.
  void ResetErrorWinOrder() { errorWinOrder = 0; }

  /// A toast for developers. Players never see one.
  void DisplayLog(const std::string& description, float displayTime = 1);

  /// What some refusals ask of features, which listen here.
  Event<> OnSignOut;  ///< the account is reset: leave the outside sign-in
  Event<> OnRestorePurchases;
  Event<> OnDropPendingPurchase;
  /// Shows a support form for a window: in the system's browser, unless the game has a window for it.
  std::function<void(const std::string& url, Object& window)> open_inquiry = &OpenInquiryInBrowser;

 private:
  void Open(const ErrorWinInfo& info);
  static void OpenInquiryInBrowser(const std::string& url, Object&);
  Callback<> Loading(const char* scene);
  Routine LeaveAfterDialogs(Ref<Object> scene);

  int errorWinOrder = 0;
  std::vector<Ref<ErrorLog>> logList;
};

}  // namespace velumen
