#pragma once

#include "game/minichara/data/MissionParty.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class MiniSkillShousai;
class QxTabButton;

/// The skills that a party brings: a tab for the leader's, and one for each position.
class MiniSkillCheckWin : public QxWindow {
 public:
  void Init(const MissionParty::Slots& party);

 private:
  void ClickTab(int tab_num);

  Links<QxTabButton> tabs{this, "skillTab"};
  Links<MiniSkillShousai> skil_shousai{this, "entry"};
  Link<Object> NoKyaraText{this, "nobody"};
  Operation click_tab{this, "ClickTab", &MiniSkillCheckWin::ClickTab};

  MissionParty::Slots row_ids{};
};

}  // namespace velumen
