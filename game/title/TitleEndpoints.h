#pragma once

#include <optional>

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/player/home/TitleInfo.h"

namespace velumen {

/// Refused if this version is too old to be shown the new terms.
struct CheckAppVersionAPI : Endpoint {
  CheckAppVersionAPI() : Endpoint("game/checkAppVersion") {}
};

struct AcceptServiceTermAPI : Endpoint, dont_check_api {
  explicit AcceptServiceTermAPI(std::optional<int> service_term_id)
      : Endpoint("game/acceptServiceTerm",
                 {{"service_term_id", service_term_id ? Json(*service_term_id) : Json()}}) {}
  void SetResponse(const Json&) override { DataManager::title_info().ResetServiceTerm(); }
};

}  // namespace velumen
