/*
 * Connects a list of mini characters to the screen around it: taps and holds on a cell lead to the
 * details, and the back button ends the list. The full list adds a button for more room, which
 * stays as long as the limit can still grow.
 */
#include "game/minichara/list/MiniCharaTab.h"

#include "game/cards/list/CardExpandWin.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/minichara/cells/MiniCharaContent.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/detail/MiniKyaraShousai.h"
#include "game/minichara/list/PartyMiniCharaBaseWindow.h"

namespace velumen {
namespace {

const Registered<MiniCharaListView> registered;

}  // namespace

void MiniCharaTab::Init(Callback<> callback) {
  close = std::move(callback);
  // `NormalClick` is virtual, so a derived list's own version is called through this pointer too.
  baseWindow->Init(&Node(), {this, &MiniCharaTab::NormalClick}, {this, &MiniCharaTab::LongClick});
}

void MiniCharaTab::LongClick(int rowid) {
  // An empty cell has no details, and none open while this tutorial is still due.
  if (rowid == kNoMini || TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission)) return;
  DataManager::ShowMiniShousai(rowid, {this, [=, this] { Inspected(rowid); }}, &Node());
}

void MiniCharaTab::Inspected(int) { baseWindow->contentLoop->RedrawCells(); }

void MiniCharaTab::Back() {
  // The view mode is reset first, so it is already `none` when the host's callback runs.
  MiniCharaData().SetViewMode(MissionViewMode::none);
  Dismiss();
  close();
}

void MiniCharaListView::ExpandButtonAction() {
  // More room changes both the count under the list and the question whether the button is still
  // needed.
  Instantiate<CardExpandWin>(&Node())->InitMiniExpand({this, [this] {
                                                         baseWindow->UpdateUI();
                                                         ShowExpandButton();
                                                       }});
}

void MiniCharaListView::ShowExpandButton() {
  expandButton->SetActive(DataManager::main_info().max_mission_characters <
                          DataManager::global_info().MAX_HasMissionChara);
}

}  // namespace velumen
