#pragma once

#include "game/core/endpoints/BodyParts.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"

namespace velumen {

// The workshop of the wizards' house, where items are sold and made of others.

/// A step of its tutorial is over.
struct UpdateTutorialStatusAPI : Endpoint {
  UpdateTutorialStatusAPI(int tutorial_id, int current_status)
      : Endpoint("game/updateTutorialStatus",
                 {{"tutorial_id", tutorial_id}, {"current_tutorial_status", current_status}}) {}
  void SetResponse(const Json& answer) override;
};

struct ItemTradeAPI : Endpoint, dont_retry_api {
  explicit ItemTradeAPI(const Counts<ItemID>& trade_items)
      : Endpoint("game/itemTrade", {{"trade_items", CountsById(trade_items)}}) {}
  void SetResponse(const Json& answer) override;
};

/// Each answer about a pot tells how it stands, and what has come out of it.
struct SynthesisEndpoint : Endpoint {
  void SetResponse(const Json& answer) final;

 protected:
  using Endpoint::Endpoint;
};

/// An id of 0 among `use_items` is an empty place.
struct ItemSynthesisStartAPI : SynthesisEndpoint, dont_retry_api {
  ItemSynthesisStartAPI(int slot_id, std::vector<ItemID> use_items, ItemID time_short_item = ItemID::none);
};

struct ItemSyntyhesisEndAPI : SynthesisEndpoint {
  explicit ItemSyntyhesisEndAPI(int slot_id)
      : SynthesisEndpoint("game/itemSynthesisEnd", {{"synthesis_slot_id", slot_id}}) {}
};

struct ItemSynthesisTimeShortAPI : SynthesisEndpoint, dont_retry_api {
  ItemSynthesisTimeShortAPI(ItemID time_short_item, int slot_id)
      : SynthesisEndpoint("game/itemSynthesisTimeShort",
                          {{"time_short_item", time_short_item}, {"synthesis_slot_id", slot_id}}) {}
};

}  // namespace velumen
