#pragma once

#include <concepts>
#include <functional>
#include <memory>

#include "engine/objects/SingletonComponent.h"
#include "engine/values/DateTime.h"
#include "game/core/requests/IAPI.h"

namespace velumen {

/// The only road to the game server. It sends endpoint records, applies their answers and turns every failure
/// into a dialog. There is no queue: requests may overtake each other. docs/requests.md tells the whole way.
class ApiManager : public ManagerComponent<ApiManager> {
 public:
  /// Use the free function `Post`, below.
  void Post(std::shared_ptr<IAPI> send_api, Callback<> callback = {}, Callback<> failed_callback = {},
            bool before_title = false, Callback<> retry_callback = {});

  /// Shows the loading window and keeps touches off the screen. One flag for all requests, not a count.
  void ShowConnecting(bool on);
  bool IsAPIConnecting() const;

  /// Whether the notices in an answer to this path are shown at once; else they wait in their queue.
  static bool CheckTaskShowApi(std::string_view api_name);
  /// The notice queue sees every answer here, after its record and before the caller. What it throws is the
  /// fatal error 1113, which an `Event` could not tell.
  std::function<void(const Json& answer, bool show_now)> take_notices;

  /// The developers' time machine: a running clock that the server is asked to go by. `DateTime::Min()`: off.
  DateTime dev_set_time() const;
  void set_dev_set_time(DateTime time);
  bool dev_ignore_date_change_window = false;

 private:
  class Request;
  Routine FinishWithAssetList(std::shared_ptr<Request> request);

  DateTime dev_time;
  double dev_time_set_at = 0;
};

/// A `Callback<>` that may also look at the record, which the answer has filled by then.
template <class Api>
class Answered {
 public:
  Answered() = default;
  Answered(Callback<> plain) : plain(std::move(plain)) {}
  template <class Owner, class Deed>
  Answered(const Owner& owner, Deed deed, std::source_location from = std::source_location::current())
      : reading(owner, std::move(deed), from) {}

  void operator()(const Api& api) const {
    plain();
    reading(api);
  }

 private:
  Callback<> plain;
  Callback<const Api&> reading;
};

/// Sends a request. `callback` comes when the answer has been applied, `failed_callback` when it will not be;
/// the player is told why without the caller's help. Neither comes when a new day or a due download stops the
/// request before it leaves: whoever has to let go of something afterwards uses `Posted` (Posted.h).
///
///     Post(HomeApi(), {this, &Title::Next});
///     Post(TransferCheckApi(id, pw), {this, [this](const TransferCheckApi& api) { Show(api.resBody); }});
///
/// `before_title`: the title must come up whatever happens, so refusals and a dead network count as success.
/// `retry_callback`: what "retry" does for the terms of service, whose caller repeats its own step.
template <std::derived_from<IAPI> Api>
void Post(Api send_api, std::type_identity_t<Answered<Api>> callback = {}, Callback<> failed_callback = {},
          bool before_title = false, Callback<> retry_callback = {}) {
  const Ref<ApiManager> manager = ApiManager::Instance();
  if (!manager) return;  // a window's last hook, while the program closes
  const auto record = std::make_shared<Api>(std::move(send_api));
  manager->Post(record, {manager, [record, callback = std::move(callback)] { callback(*record); }},
                std::move(failed_callback), before_title, std::move(retry_callback));
}

}  // namespace velumen
