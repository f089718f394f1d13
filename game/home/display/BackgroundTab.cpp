/*
 * Lists the backgrounds and applies the chosen one. SetBackgroundData builds the rows and hands
 * them to the base class with the click callback, then ShowChosen passes the current choice to the
 * label, the home scene and the OnChosen listeners. A click stores the new id in main_info and
 * goes through ShowChosen again, so both ways read the choice from one place.
 */
#include "game/home/display/BackgroundTab.h"

#include "engine/text/Label.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/words/Dates.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/home/BackgroundInfo.h"
#include "game/data/tables/home/BackgroundTable.h"
#include "game/home/HomeSceneController.h"
#include "game/home/HomeSheets.h"

namespace velumen {
namespace {

const Registered<BackgroundTab> registered;

constexpr int kAlwaysOffered = 1, kOfferedOnceOwned = 2;

/// `wanted` is asked with the row's display status, and whether the player owns it.
std::vector<Choice> Backgrounds(bool (*wanted)(int status, bool owned)) {
  std::vector<Choice> choices;
  for (const BackgroundId id : DataManager::background_table().GetList()) {
    const BackgroundTable::Info& row = DataManager::background_table().GetInfo(id);
    const bool owned = DataManager::background_info().HasBackground(id);
    if (!wanted(row.display_status, owned)) continue;
    choices.push_back({ToInt(id), row.background_name, Util::Named(Util::bg_icon, id), row.description,
                       row.sort_no, owned});
  }
  return choices;
}

// Status 1 is offered to everybody, status 2 to owners, another value to nobody: an owned row with
// status 0 goes to OwnedButNotOffered, an unowned one to neither list.
bool IsOffered(int status, bool owned) {
  return status == kAlwaysOffered || (status == kOfferedOnceOwned && owned);
}

const BackgroundTable::Info& Chosen() {
  return DataManager::background_table().GetInfo(DataManager::main_info().background_id);
}

}  // namespace

void BackgroundTab::SetBackgroundData() {
  ShowCollection(Backgrounds(&IsOffered), ToInt(DataManager::main_info().background_id),
                 PPKeys::BackgroundSortType, {this, &BackgroundTab::BackgroundClick});
  // This fires OnChosen, so a listener that wants the first name must be added before
  // SetBackgroundData runs.
  ShowChosen();
}

std::vector<Choice> BackgroundTab::OwnedButNotOffered() const {
  return Backgrounds([](int status, bool owned) { return owned && !IsOffered(status, owned); });
}

std::string BackgroundTab::PictureName() { return Chosen().image_name + Util::GetBGTimeString(); }

void BackgroundTab::BackgroundClick(const Choice& choice) {
  if (choice.id == list->Selected()) return;
  list->Select(choice.id);
  // Stored before ShowChosen, since Chosen looks the id up in main_info.
  DataManager::main_info().background_id = BackgroundId{choice.id};
  ShowChosen();
}

void BackgroundTab::ShowChosen() {
  bgNameText->SetText(Chosen().background_name);
  if (const auto home = HomeSceneController::Instance()) home->SetBackGround(HomeBackgroundName());
  OnChosen.Fire(HomeBackgroundName());
}

}  // namespace velumen
