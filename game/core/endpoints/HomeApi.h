#pragma once

#include <vector>

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/core/tutorial/TutorialUtil.h"

namespace velumen {

/// Brings all that the player has, and tells the server which tutorials are done.
class HomeApi : public Endpoint, public dont_show_popup_api {
 public:
  HomeApi() : Endpoint("game/home") {}

  std::string GetDataToSend() override;
  void SetResponse(const Json& answer) override;

 private:
  std::vector<KobetsuType> reported;
};

}  // namespace velumen
