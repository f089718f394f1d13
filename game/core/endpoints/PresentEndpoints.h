#pragma once

#include "engine/objects/Callback.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/RewardInfo.h"

namespace velumen {

enum class PresentId : int;

// The present box, and the rewards of tasks.

/// Asks for a home answer, and takes nothing from it but the box.
struct PresentApi : Endpoint, dont_show_popup_api {
  PresentApi() : Endpoint("game/home") {}
  std::string GetDataToSend() override;
  void SetResponse(const Json& answer) override;
};

class PresentReceiveApi : public Endpoint, public dont_retry_api {
 public:
  /// What was received, and what had to stay in the box.
  using Receipt = Callback<const std::vector<RewardInfo>&, const std::vector<RewardInfo>&>;

  /// All of them.
  explicit PresentReceiveApi(Receipt receipt = {})
      : Endpoint("game/presentReceive"), receipt(std::move(receipt)) {}
  explicit PresentReceiveApi(PresentId id, Receipt receipt = {}) : PresentReceiveApi(std::move(receipt)) {
    senddata.Set("present_id", id);
  }
  void SetResponse(const Json& answer) override;

 private:
  Receipt receipt;
};

class TaskPresentReceive : public Endpoint, public dont_retry_api {
 public:
  /// What was received, and whether some of it went to the present box. No dialog has said so.
  using Receipt = Callback<const std::vector<RewardInfo>&, bool>;

  /// Of the task "12#3"; with an empty id, of all that are complete.
  explicit TaskPresentReceive(std::string_view unique_id, Receipt receipt = {});
  void SetResponse(const Json& answer) override;

 private:
  Receipt receipt;
};

struct TaskPresentReceiveHistory : Endpoint {
  TaskPresentReceiveHistory() : Endpoint("game/taskPresentReceivedHistory") {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
