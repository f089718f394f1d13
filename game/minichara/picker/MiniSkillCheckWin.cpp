/*
 * Keeps a copy of the party's row ids and fills the entries anew for the tab that is clicked,
 * beginning with the leader's.
 */
#include "game/minichara/picker/MiniSkillCheckWin.h"

#include "game/minichara/detail/MiniSkillShousai.h"
#include "game/ui/buttons/Tabs.h"

namespace velumen {
namespace {

const Registered<MiniSkillCheckWin> registered;

}  // namespace

void MiniSkillCheckWin::Init(const MissionParty::Slots& party) {
  row_ids = party;
  ClickTab(0);
  Present();
}

void MiniSkillCheckWin::ClickTab(int tab_num) {
  ChooseTab(tabs, tab_num);
  const bool is_leader = tab_num == 0;
  // Other tabs are cast straight to the position of the same number, so their order has to follow
  // the enum.
  const auto show_ids = MissionParty::MembersOf(
      row_ids, is_leader ? MissionCharaPosition::leader : MissionCharaPosition{tab_num});
  for (std::size_t i = 0; i < show_ids.size(); ++i) {
    skil_shousai[i]->Node().SetActive(show_ids[i] != kNoMini);
    if (show_ids[i] != kNoMini)
      skil_shousai[i]->Init(*DataManager::my_mini().GetCardInfo(show_ids[i]), is_leader);
  }
  // Shown only when every place of the tab is empty.
  NoKyaraText->SetActive(std::ranges::count(show_ids, kNoMini) == std::ssize(show_ids));
}

}  // namespace velumen
