#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/CharaId.h"
#include "game/data/Ids.h"

namespace velumen {

// The wizards' house: its hall, the rooms, the voice player (phonograph) and the sage book.

struct WizardsHouseInfoAPI : Endpoint {
  /// A status other than 0 also tells how far the house's tutorial has come.
  explicit WizardsHouseInfoAPI(int tutorial_status = 0);
  void SetResponse(const Json& answer) override;
};

/// Picks up something that lies in the hall.
struct TapItemMarkAPI : Endpoint {
  explicit TapItemMarkAPI(int mark_no) : Endpoint("game/tapItemMark", {{"mark_no", mark_no}}) {}
  void SetResponse(const Json& answer) override;
};

// ---- The rooms ----

struct WizardRoomInfoAPI : Endpoint {
  WizardRoomInfoAPI() : Endpoint("game/wizardRoomInfo") {}
  void SetResponse(const Json& answer) override;
};

/// Touches in a room: a retry asks how it stands.
struct AskRoomInPlaceOfRetry : ask_in_place_of_retry {
  std::shared_ptr<IAPI> Question() const final { return std::make_shared<WizardRoomInfoAPI>(); }
};

struct UpUnderstandingAPI : Endpoint, AskRoomInPlaceOfRetry {
  explicit UpUnderstandingAPI(CharaId chara_id) : Endpoint("game/upUnderstanding", {{"char_id", chara_id}}) {}
  void SetResponse(const Json& answer) override;
};

struct UpUnderstandingWithItemAPI : Endpoint, dont_retry_api {
  UpUnderstandingWithItemAPI(CharaId chara_id, ItemID item_id)
      : Endpoint("game/upUnderstandingWithItem", {{"char_id", chara_id}, {"item_id", item_id}}) {}
  void SetResponse(const Json& answer) override;
};

/// Lets the player raise understanding again before the time is over.
struct ResetUnderstandingAPI : Endpoint, AskRoomInPlaceOfRetry {
  ResetUnderstandingAPI(CharaId chara_id, int reset_item_count)
      : Endpoint("game/resetUnderstanding", {{"char_id", chara_id}, {"reset_item_count", reset_item_count}}) {
  }
  void SetResponse(const Json& answer) override;
};

/// Into the costume of that card; without a card, into that costume.
struct ChangeCostumeAPI : Endpoint {
  ChangeCostumeAPI(CharaId chara_id, CardId card_id, CostumeId costume_id);
  void SetResponse(const Json& answer) override;
};

// ---- The voice player ----

struct phonographUnlockVoice : Endpoint {
  explicit phonographUnlockVoice(PhonographId voice_id)
      : Endpoint("game/phonographUnlockVoice", {{"voice_id", voice_id}}) {}
  void SetResponse(const Json& answer) override;
};

struct phonographFavorites : Endpoint, dont_check_api {
  phonographFavorites(const std::vector<PhonographId>& to_add, const std::vector<PhonographId>& to_delete)
      : Endpoint("game/phonographFavorites", {{"voices_to_add", to_add}, {"voices_to_delete", to_delete}}) {}
  void SetResponse(const Json& answer) override;
};

// ---- The sage book ----

struct SageBookInfoAPI : Endpoint {
  SageBookInfoAPI() : Endpoint("game/sageBookInfo") {}
  void SetResponse(const Json& answer) override;
};

struct OpenSageBookTextApi : Endpoint {
  explicit OpenSageBookTextApi(BookTextId text_id)
      : Endpoint("game/openSageBookText", {{"text_id", text_id}}) {}
  void SetResponse(const Json& answer) override;
};

struct SageReportInfoAPI : Endpoint {
  SageReportInfoAPI() : Endpoint("game/sageReportInfo") {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
