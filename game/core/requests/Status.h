#pragma once

/// The values of an answer's "status" that the client treats specially. All that only have a dialog stand in
/// the table of StatusDialogs.cpp.
namespace velumen::Status {

enum : int {
  Ok = 0,
  UnknownAccount = 10007,
  TrainingFriendGone = 10016,
  PaymentUnconfirmed = 10040,
  PurchaseFailed = 10041,
  EventEndsTooSoon = 10051,
  Maintenance = 90000,
  DownloadDue = 90002,
  Suspended = 90004,
  SendAgain = 90005,
  Banned = 90007,
  AlsoOk = 200008,
  BadReceipt = 200009,
  PurchaseDropped = 200014,
  FirstSignInError = 200019,
  LastSignInError = 200022,
};

}  // namespace velumen::Status
