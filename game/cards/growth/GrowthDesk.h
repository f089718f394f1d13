#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class CardGrowItem;
class GrowthPreview;
class Label;
class PartyIkuseiDataManager;
class QxTabButton;
class QxWindow;
enum class GrowItemTab : int;

/// All that growing a card needs round a list of material cards: the preview, the growth items, the two tabs,
/// and the way from the grow button through the confirmation to the result.
class GrowthDesk : public Component {
 public:
  /// `choice` has its target. `card_page` is shown on the first tab.
  void Init(std::shared_ptr<PartyIkuseiDataManager> choice, const Ref<Object>& card_page);
  /// Every change of the choice goes through this.
  void Change(const std::function<void()>& change);

  /// The window draws its cards again; with true, other ones.
  Event<bool> OnRedraw;
  /// The player has closed a result.
  Event<> OnFinished;

  /// Where the window puts the card that grows.
  Link<Object> targetPlace{this, "targetPlace"};

 private:
  friend class CardTutorialController;

  void MakeItemRows();
  void RedrawAllInfo(bool needRefresh);
  void OpenTab(GrowItemTab tab);
  void ClearSelectCard();
  void OpenGrowListWindow();
  void GrowCard();
  Routine GrowCharacter(bool great_success);
  void GrowAgain();
  Ref<Object> Window() const;

  Link<GrowthPreview> preview{this, "preview"};
  Links<QxTabButton> growItemTabs{this, "growTab"};
  Links<Object> countBadges{this, "badge"};
  Link<Object> itemPage{this, "itemPage"}, itemContentParent{this, "items"},
      noHaveGrowItemText{this, "noItems"};
  Link<Label> selectedCount{this, "chosenCount"};
  Link<Object> growButton{this, "growButton"};
  Operation open_tab{this, "OpenTab", &GrowthDesk::OpenTab};
  Operation clear{this, "ClearSelectCard", &GrowthDesk::ClearSelectCard};
  Operation steps{this, "OpenGrowListWindow", &GrowthDesk::OpenGrowListWindow};
  Operation grow{this, "GrowCard", &GrowthDesk::GrowCard};

  std::shared_ptr<PartyIkuseiDataManager> data;
  Ref<Object> cardPage;
  std::vector<Ref<CardGrowItem>> item_rows;
  Ref<QxWindow> checkWin;
};

}  // namespace velumen
