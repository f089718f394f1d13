#pragma once

#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// The lid comes off, and a card for each item rises from the pot.
class SynthesisFinishAnimationController : public Component {
 public:
  /// Without an effect that fits (none, more than three, or an item without rarity) `finished` comes at once.
  void Init(std::vector<ItemID> items, Callback<> finished);

 private:
  Routine StartAnimation(std::vector<ItemID> items, Callback<> finished);
  void Schedule(const std::vector<ItemID>& items, std::size_t index);
  void ShowCard(ItemID item, Vec2 at);

  Link<Object> effect{this, "effect"}, cards{this, "cards"};
  TemplateLink rareGlitter{this, "glitter"};
  TemplateLink cardN{this, "cardN"}, cardR{this, "cardR"}, cardSR{this, "cardSR"}, cardSSR{this, "cardSSR"};
};

/// Lists the last `SynthesisResultItemInfo`.
class ItemSynthesisResultWindow : public QxWindow {
 public:
  /// `closed` comes after the notice of a full bag or of expired items, if there is one.
  void Init(Callback<> closed);

 private:
  void OnOKButton();

  Link<Object> sheet{this, "windowObject"}, rows{this, "rows"};
  TemplateLink row{this, "row"};
  Operation ok{this, "OnOKButton", &ItemSynthesisResultWindow::OnOKButton};
  Callback<> closeCallback;
};

}  // namespace velumen
