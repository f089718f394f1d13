#pragma once

#include <array>
#include <vector>

#include "game/data/tables/cards/CardGrownListTable.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class QxTabButton;
class ScrollView;
struct CardCopy;

/// What a card gains as it grows (seicho): traits, bonuses and skills, each with its level.
class PartnerKyaraSeichoWin : public QxWindow {
 public:
  /// All steps. Those that the player has not seen are marked, and count as seen when it closes; `seen` comes
  /// then.
  static void OpenFor(const CardCopy& card, const Ref<Object>& parent, Callback<> seen = {});

  /// Opens it. The steps above `bef_card_level` that the card has reached are new.
  void Init(CardId card_id, int bef_card_level, int card_level);

 private:
  /// Gives the tab that it stands in.
  int AddRow(const CardGrownListTable::Info& step, bool is_unlock, bool is_new);
  void OpenTab(int tab_num);

  Links<QxTabButton> tab_imgs{this, "tab"};
  Links<Object> new_img{this, "news"};
  Links<Object> content_list{this, "steps"};
  Link<ScrollView> scroll_rect{this, "list"};
  Link<Object> no_steps{this, "noSteps"};
  TemplateLink shosai_prefab{this, "step"};
  Operation open_tab{this, "OpenTab", &PartnerKyaraSeichoWin::OpenTab};
};

}  // namespace velumen
