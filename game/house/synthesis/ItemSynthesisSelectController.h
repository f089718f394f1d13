/*
 * Declares the material selection screen, which its owner opens with Init for one pot and can put
 * away at any moment with ResetScreen. The chosen materials are kept in the SynthesisItem places
 * and nowhere else, so Materials, GetShowItemCount and CanStart are computed on demand. The
 * operations bind the buttons to private handlers, which change the places and then refresh what
 * is derived from them.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"

namespace velumen {

class CellList;
class Image;
class Label;
class SynthesisItem;
class WorkshopTabs;

/// Five materials are chosen for an empty pot, and fly into it.
class ItemSynthesisSelectController : public Component {
 public:
  /// `closed` comes on either way out, after `started`.
  void Init(int slot_id, Callback<int> started, Callback<> closed);
  /// Hidden, and as it was before the first opening.
  void ResetScreen();

  void Build() override;

 private:
  Routine Open();
  Routine GoBack();
  Routine StartSynthesis();
  void PlayStart();
  void OnTabButton(int tab);
  void OnListItem(const ItemID& item);
  void OnSetItem(int index);
  void OnResetButton() { Fill({}); }
  void OnAutoSelectButton();
  void OnTimeShorteringButton();
  void OnSynthesisButton();
  void SwitchTimeShorteringButton(ItemID item);
  void Fill(const std::vector<ItemID>& materials);
  void Select(int index);
  void RefreshItemList();
  std::vector<ItemID> Materials() const;
  int GetShowItemCount(ItemID item) const;
  bool CanStart() const;
  void OpenTutorial1();
  void OpenTutorial2();

  // The order matters: saveIndex and material_places use the same indices.
  Links<SynthesisItem> setItems{this, "material"};
  Link<WorkshopTabs> tabs{this, "tabs"};
  Link<CellList> list{this, "list"};
  Link<Object> materialBlock{this, "materials"}, listFrame{this, "listFrame"},
      selectFrame{this, "selectFrame"};
  Link<Object> pot{this, "cauldron"}, particleParent{this, "particles"}, timeShortNote{this, "timeShortNote"};
  Link<Object> timeShortButton{this, "timeShortButton"}, synthesisButton{this, "synthesisButton"};
  Link<Object> synthesisButtonMask{this, "mask"};
  Link<Label> enText{this, "en"}, useEnText{this, "useEn"}, timeShortCount{this, "timeShortCount"};
  Link<Image> timeShortIcon{this, "timeShortIcon"};
  TemplateLink itemSetEffect{this, "itemSetEffect"}, afterSetEffect{this, "afterSetEffect"};
  Operation tab_button{this, "OnTabButton", &ItemSynthesisSelectController::OnTabButton};
  // OnSetItem and the button handlers below have no direct caller in the class; they are reached
  // through these bindings.
  Operation set_item{this, "OnSetItem", &ItemSynthesisSelectController::OnSetItem};
  Operation reset{this, "OnResetButton", &ItemSynthesisSelectController::OnResetButton};
  Operation auto_select{this, "OnAutoSelectButton", &ItemSynthesisSelectController::OnAutoSelectButton};
  Operation hurry{this, "OnTimeShorteringButton", &ItemSynthesisSelectController::OnTimeShorteringButton};
  Operation start{this, "OnSynthesisButton", &ItemSynthesisSelectController::OnSynthesisButton};

  // saveIndex counts places from 0, while saveSlotId counts pots from 1. A saveTabId of -1 matches
  // no tab and so forces the next tab choice to draw.
  int saveIndex = 0, saveSlotId = 0, saveTabId = -1;
  // Sent with the start request; ItemID::none means that no time is cut.
  ItemID useTimeShortItem = ItemID::none;
  Callback<int> saveSynthesisCallback;
  Callback<> saveCloseCallback;
  std::vector<Vec2> material_places;
  // Kept so that ResetScreen can stop a flight that is still running.
  Tween presentation;
};

}  // namespace velumen
