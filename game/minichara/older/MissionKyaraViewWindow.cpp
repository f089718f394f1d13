/*
 * Offers the modes of the former list window by opening today's views below itself. The three list
 * modes prepare new shared data, set it up for their list, then create, initialise and open the
 * view. `IkkatsuViewOpen` leaves the data alone, since it works on the party being edited. The
 * window has no closing of its own: it destroys itself in the first frame that finds it without a
 * child.
 */
#include "game/minichara/older/MissionKyaraViewWindow.h"

#include "game/data/PartyScreenManager.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/farewell/MiniCharaLeaveView.h"
#include "game/minichara/growth/MiniCharaGrowthView.h"
#include "game/minichara/picker/SelectMiniCharaView.h"

namespace velumen {
namespace {

const Registered<MissionKyaraViewWindow> registered;

PartyMiniCharaDataManager& NewListData() {
  PartyScreenManager::Instance()->InitPartyKakuseiScreenData();
  return MiniCharaData();
}

template <class View, class... Arguments>
void OpenListBelow(Object& window, Arguments... arguments) {
  // Made as a child of the window, which is what keeps the window alive.
  const Ref<View> view = Instantiate<View>(&window);
  view->Init(arguments...);
  view->Open();
}

}  // namespace

void MissionKyaraViewWindow::InitIchiran(Callback<int> callback) {
  NewListData().InitMiniCharaList();
  OpenListBelow<MiniCharaListView>(Node(), WithoutChoice(callback));
}

void MissionKyaraViewWindow::InitKyoka(Callback<int> callback) {
  NewListData().InitGrowth();
  OpenListBelow<MiniCharaGrowthView>(Node(), WithoutChoice(callback));
}

void MissionKyaraViewWindow::InitWakare(int show_row_id, Callback<int> callback) {
  NewListData().InitLeave();
  OpenListBelow<MiniCharaLeaveView>(Node(), show_row_id, WithoutChoice(callback));
}

void MissionKyaraViewWindow::IkkatsuViewOpen(Callback<> callback, MissionCharaPosition pos,
                                             int select_pos_index, Callback<> tutorial) {
  const auto picker = Instantiate<SelectMiniCharaView>(&Node());
  picker->shows_sums = true;
  picker->Init(select_pos_index, pos, std::move(callback), std::move(tutorial));
}

void MissionKyaraViewWindow::OnFrame() {
  // A mode has to be opened before the first frame comes, or the window is gone.
  if (Node().ChildCount() == 0) Node().Destroy();
}

Callback<> MissionKyaraViewWindow::WithoutChoice(Callback<int> callback) {
  // The views call back without an argument when they are done; this turns that into a call with
  // `kNoMini` for callers that expect a row.
  return {this, [callback] { callback(kNoMini); }};
}

}  // namespace velumen
