/*
 * Lets the player pick a medal from a list or read about a single one. The selection window makes
 * a button for each id and remembers the last one tapped, but hands it to its callback when the
 * window is finished, not at the tap. A long press swaps the list for the detail window, whose
 * closing brings the list back.
 */
#include "game/minichara/detail/MedalWindows.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/tables/missions/MedalTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<MedalSelectWindow, MedalDetailWindow> registered;

}  // namespace

void ShowMedalIcon(const Ref<Image>& image, MedalId id) {
  ShowPictureFromSheet(image, "medal_icon", Util::Named(Util::mission_medal_sprite, id));
}

void MedalSelectWindow::Init(std::vector<MedalId> idList, MedalId currentMedalId, Callback<MedalId> chosen) {
  closeCallback = std::move(chosen);
  std::ranges::sort(idList);
  for (const MedalId id : idList) {
    const Ref<Object> cell = medalButtonPrefab.Make(medalParent);
    cell->name = Util::Named("medal", id);
    ShowMedalIcon(cell->Child("picture")->Find<Image>(), id);
    cell->FindBelow<Label>()->SetText(DataManager::medal_table().GetInfo(id).name);
    cell->Find<QxButton>()->OnClick.Add(this, [=, this] { Select(id, cell); });
    cell->Find<QxButton>()->OnLongClick.Add(this, [=, this] { ShowDetail(id); });
    // The medal worn now starts out selected, so confirming without a tap returns it.
    if (id == currentMedalId) Select(id, cell);
  }
  // Measured after the cells are made, as the sheet grows with them: medals 400 high give 672, and
  // from 728 on it stays at 1000.
  constexpr float kAroundMedals = 272, kTallestSheet = 1000;
  sheet->place.SetHeight(std::min(medalParent->place.Size().y + kAroundMedals, kTallestSheet));
  Present();
}

void MedalSelectWindow::Select(MedalId id, const Ref<Object>& button) {
  selectMedalId = id;
  selectIcon->SetParent(button, Object::Keep::LocalValues);
  selectIcon->SetActive(true);
}

void MedalSelectWindow::ShowDetail(MedalId id) {
  // Closed, not dismissed: the detail window's callback opens this same window again, with its
  // selection kept.
  Close();
  Instantiate<MedalDetailWindow>(Node().Parent())->Init(id, {this, [this] { Open(); }});
}

void MedalSelectWindow::Finish(bool confirmed) {
  closeCallback(confirmed ? selectMedalId : MedalId::none);
  Dismiss();
}

void MedalDetailWindow::Init(MedalId id, Callback<> closeCallback) {
  const MedalTable::Info& medal = DataManager::medal_table().GetInfo(id);
  ShowMedalIcon(medalIcon, id);
  medalNameText->SetText(medal.name);
  medalDetailText->SetText(medal.description);
  Present(std::move(closeCallback));
}

}  // namespace velumen
