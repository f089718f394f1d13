#pragma once

#include "engine/time/Called.h"
#include "game/core/requests/ApiManager.h"

namespace velumen {

/// How a request ended: true if its answer was applied. `->` leads to the record, which the answer has
/// filled.
template <class Api>
struct Reply {
  explicit operator bool() const { return succeeded; }
  const Api* operator->() const { return record.get(); }
  const Api& operator*() const { return *record; }

  std::shared_ptr<Api> record;
  bool succeeded = false;
};

/// Sends a request for a routine to wait for. The wait ends on every way out: an answer, a refusal, a retry
/// that the player declines, and also a new day or a due download, for which `Post` calls nobody back. The
/// player is told why it failed without the caller's help.
///
///     Routine Shop::Buy(Ware ware) {
///       const TouchBlock block;
///       const auto reply = co_await Posted(ItemBuyApi(ware));
///       if (!reply) co_return;
///       co_await Celebrate(reply->rewards);
///     }
///
/// A request that has left is applied even if the routine has ended meanwhile.
template <std::derived_from<IAPI> Api>
class Posted : public Wait {
 public:
  explicit Posted(Api api)
      : record(std::make_shared<Api>(std::move(api))), end([this](Callback<> applied, Callback<> failed) {
          if (const Ref<ApiManager> manager = ApiManager::Instance())
            manager->Post(record, std::move(applied), std::move(failed));
        }) {}

  bool Begin(Run&) override { return IsOver(); }
  bool IsOver() override { return end.IsOver(); }
  Reply<Api> Result() const { return {record, end.Result()}; }

 private:
  std::shared_ptr<Api> record;
  Called end;
};

}  // namespace velumen
