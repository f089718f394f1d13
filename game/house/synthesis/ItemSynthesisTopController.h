#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"

namespace velumen {

class ItemSynthesisSelectController;
class ItemSynthesisSlot;

/// The furnace with its three pots (slots): from here they are filled, hurried and emptied.
class ItemSynthesisTopController : public Component {
 public:
  /// `closed` comes when the player has left it.
  void Init(Callback<> closed);
  /// Away at once, the selection too, and nobody is told.
  void Reset();
  void SwitchEffect(bool on);

 private:
  Routine ShowItemSynthesisTop();
  Routine ShowItemSynthesisSelect(int slot_id);
  Routine CloseItemSynthesis();
  void OnBackButton();
  void CheckSoonFinishAnimation(int slot_id);
  void ChangeSlot(int slot_id);
  Task StartSynthesisFinishEffect(int slot_id);
  void OpenResultWindow(int slot_id);
  void OpenTimeShorteringWindow(int slot_id);
  Routine ResetSlot(int slot_id, ItemID item);
  void OpenTutorial();

  Link<Object> slotParent{this, "slots"};
  Link<ItemSynthesisSelectController> selectController{this, "select"};
  TemplateLink slotTemplate{this, "pot"};

  std::vector<Ref<ItemSynthesisSlot>> slotArray;
  Callback<> closeCallback;
};

}  // namespace velumen
