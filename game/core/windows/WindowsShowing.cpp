/*
 * Registers four callbacks, each under a window's name, that bring the window up with sample data.
 * Three of them hand a status to ErrorManager instead of building the window themselves; the toast
 * is created directly on the stage.
 */
#include "engine/templates/Showing.h"
#include "engine/values/Json.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Status.h"
#include "game/core/windows/ErrorLog.h"

namespace velumen {
namespace {

const Showing maintenance("MaintenanceWindow", [](Object&) {
  const Json answer = Json::Object({{"mainte", Json::Object({{"message1", "後台正在換布景。"},
                                                             {"message2", "12/26 14:00 ～ 17:00"},
                                                             {"message3", "結束時間可能提早或延後。"}})}});
  // The answer is passed by address, so it has to stay alive for the whole call.
  ErrorManager::Instance()->CheckApiStatusCode(Status::Maintenance, &answer);
});

const Showing violation("ViolationAccountWindow",
                        [](Object&) { ErrorManager::Instance()->CheckApiStatusCode(Status::Suspended); });

const Showing purchase("PurchaseErrorWindow",
                       [](Object&) { ErrorManager::Instance()->CheckApiStatusCode(Status::PurchaseFailed); });

const Showing toast("ErrorLog", [](Object& stage) {
  Instantiate<ErrorLog>(&stage)->SetWindow("no reward group 4102", 1);
});

}  // namespace
}  // namespace velumen
