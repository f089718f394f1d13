/*
 * Lets the player pick a background, for the menu or, through PhonographInit, for the voice
 * player. Three ids carry the state: the one in use at opening, the last one saved and the one
 * selected. Select changes only the last and previews it; Save applies it, sends it and puts the
 * saved one back if the request fails. Leave reports the picture of the saved id, so an
 * unconfirmed choice has no effect.
 */
#include "game/house/voices/BackSelectWindow.h"

#include <algorithm>

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Dates.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/home/BackgroundInfo.h"
#include "game/data/tables/home/BackgroundTable.h"
#include "game/house/character/ShowGroup.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<BackSelectWindow, BackGroundPrefab> registered;

constexpr float kPreviewFade = 0.5f;

const BackgroundTable::Info& RowOf(BackgroundId id) { return DataManager::background_table().GetInfo(id); }

}  // namespace

void BackGroundPrefab::SetWindow(const std::string& icon, bool is_selected, bool is_in_use) {
  ShowPicture(back_img, icon);
  frame->SetActive(is_selected);
  setting_icon->SetActive(is_in_use);
}

std::string BackSelectWindow::PictureOf(BackgroundId id, const std::string& usual) {
  // Ids below 1 have no row to look up, so that test must come first. A row without a picture
  // falls back to the usual one as well.
  return ToInt(id) < 1 || RowOf(id).image_name.empty() ? usual
                                                       : RowOf(id).image_name + Util::GetBGTimeString();
}

void BackSelectWindow::PhonographInit(BackgroundId current, Callback<BackgroundId> set,
                                      Callback<const std::string&> closed) {
  // Set before MenuInit, which reads it to decide whether the default button is shown. An empty
  // name means the menu's case throughout.
  defaultBgName = kPhonographPicture;
  MenuInit(current, std::move(set), std::move(closed));
}

void BackSelectWindow::MenuInit(BackgroundId current, Callback<BackgroundId> set,
                                Callback<const std::string&> closed) {
  first_background_id = saved_background_id = selected_background_id = current;
  setBgId = std::move(set);
  closeCallback = std::move(closed);
  defaultButton->Node().SetActive(!defaultBgName.empty());

  std::vector<BackgroundId> ids = DataManager::background_info().GetList();
  // Stable, so backgrounds with the same sort_no keep the order of the player's list.
  std::ranges::stable_sort(ids, {}, [](BackgroundId id) { return RowOf(id).sort_no; });
  const auto draw = [this](BackGroundPrefab& cell, BackgroundId id) {
    // The frame follows the selection, while the in-use mark stays with the background that was
    // set at opening.
    cell.SetWindow(Util::Named(Util::bg_icon, id), id == selected_background_id, id == first_background_id);
  };
  list->Show<BackGroundPrefab>(ids, draw, {this, [this](BackgroundId id) {
                                             if (id != selected_background_id) Select(id);
                                           }});
  if (const auto found = std::ranges::find(ids, current); found != ids.end())
    list->JumpTo(found - ids.begin());
  // Called directly, because the selection already equals current and the list's tap handler would
  // ignore it. It redraws the list, so the list must be filled by now.
  Select(current);
  Present();
}

void BackSelectWindow::Select(BackgroundId id) {
  selected_background_id = id;
  const bool is_usual = id == BackgroundId::none;
  bg_name_text->SetText(is_usual ? Localized("HOME_GAME_MENU_BACKGROUND_SELECT_DEFAULT_NAME")
                                 : RowOf(id).background_name);
  if (!defaultBgName.empty())
    defaultButton->SetWindow(defaultBgName, is_usual, first_background_id == BackgroundId::none);
  list->Redraw();
  // The old picture stays until the new one is there; one that a later choice has overtaken is dropped.
  ResourceManager::Instance()->GetSprite(PictureOf(id, defaultBgName),
                                         {this, [=, this](Sprite picture) {
                                            if (id == selected_background_id)
                                              bg_img->SetSprite(std::move(picture));
                                          }});
}

void BackSelectWindow::OnOKButton() {
  // An unchanged choice closes without a request. The cast to void gives both branches the same
  // type.
  selected_background_id == saved_background_id ? Leave() : void(Start(Save()));
}

Routine BackSelectWindow::Save() {
  const BackgroundId chosen = selected_background_id;
  const PlayerMainInfo& profile = DataManager::main_info();
  // Applied before the request is built, since the form without arguments is not handed the id.
  // The other form sends the profile's present card and voice along with the new background.
  setBgId(chosen);
  const ProfileUpdateApi request =
      defaultBgName.empty()
          ? ProfileUpdateApi()
          : ProfileUpdateApi(chosen, profile.phonograph_card_row_id, profile.phonograph_voice_id);
  // After a failure the window stays open with the selection as it was, so OK can be tapped again.
  if (!co_await Posted(request)) co_return setBgId(saved_background_id);
  // Must precede Leave, which works out the picture to report from this id.
  saved_background_id = chosen;
  Leave();
}

void BackSelectWindow::Leave() {
  closeCallback(PictureOf(saved_background_id, defaultBgName));
  Dismiss();
}

void BackSelectWindow::OnPreviewButton() {
  // The button's own state serves as the memory of the mode: if it is off, this tap turns it on
  // and fades the window's canvas out; the next tap does the reverse.
  const bool previews = !returnButton->IsSwitchedOn();
  returnButton->SetActive(previews);
  ShowGroup(win_prefab_canvas, !previews, kPreviewFade);
}

}  // namespace velumen
