#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"

namespace velumen {

/// How much money the player may still spend this month. It depends on their age.
struct PurchaseAllowance {
  static constexpr int kUnlimited = 999999;

  int remaining_money = 20000;

  void UpdateCredit(const Json& answer) {
    const int credit = answer.Get<int>("credit");
    remaining_money = credit == -1 ? kUnlimited : credit;
  }
};

namespace DataManager {
inline PurchaseAllowance& purchase_allowance() { return Record<PurchaseAllowance>(); }
}  // namespace DataManager

}  // namespace velumen
