/*
 * Lets the player pick a gender. The choice stays in the window, marked by its icon and frame, and
 * reaches the player's record only on OK, which then posts the change.
 */
#include "game/home/profile/GenderChangeWindow.h"

namespace velumen {

const Registered<GenderChangeWindow> registered;

void GenderChangeWindow::Init(Callback<> callback) {
  saved = std::move(callback);
  SettingGender(DataManager::main_info().gender_id);
}

void GenderChangeWindow::SettingGender(GenderId genderId) {
  settingGenderId = genderId;
  for (int i = 0; i < std::ssize(settingIcons); ++i) {
    // Ids count from 1 and the links from 0: id 2 lights index 1, and id 0 lights none.
    settingIcons[i]->SetActive(GenderId{i + 1} == genderId);
    settingFrames[i]->SetActive(GenderId{i + 1} == genderId);
  }
}

void GenderChangeWindow::OnOKButton() {
  const ProfileChange change;
  DataManager::main_info().gender_id = settingGenderId;
  Save(change);
}

}  // namespace velumen
