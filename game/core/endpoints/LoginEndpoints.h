#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"

namespace velumen {

/// What the title scene is to show, into `DataManager::title_info`. Post it with `before_title`.
struct TitleAPI : Endpoint, dont_check_api, dont_show_popup_api {
  TitleAPI() : Endpoint("game/title") {}
  void SetResponse(const Json& answer) override;
};

/// Makes an account. Making the record stores `did` as the device id.
struct SignUpApi : Endpoint, dont_check_api {
  SignUpApi(int birth_month, int birth_day, int gender_id, const std::string& first_name,
            const std::string& last_name, const std::string& player_name, const std::string& did);
  void SetResponse(const Json& answer) override;
};

/// The ids in the headers are the whole login. The answer tells what has to happen before the home scene.
struct LogInApi : Endpoint, dont_check_api, dont_show_popup_api {
  LogInApi() : Endpoint("game/login") {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
