/*
 * Shows one album at a time under a row of tabs. `Init` prepares every album, hidden ones
 * included, so `OpenTab` just switches which is active.
 */
#include "game/home/HomeGameWindow.h"
#include "game/home/library/KyaraAlbum.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {

/// The collection book of the menu: a tab for each album.
class LibraryWindow : public HomeGameWindow {
  void Init() override {
    for (const Ref<KyaraAlbum>& album : albums) album->Init(&Node());
    OpenTab(0);
  }

  void OpenTab(int tab_num) {
    // Tabs and albums are paired by position, so each album needs a tab at its index.
    for (int i = 0; i < std::ssize(albums); ++i) {
      tab_imgs[i]->SetTab(i == tab_num);
      albums[i]->Node().SetActive(i == tab_num);
    }
  }

  Links<KyaraAlbum> albums{this, "album"};
  Links<QxTabButton> tab_imgs{this, "albumTab"};
  Operation open_tab{this, "OpenTab", &LibraryWindow::OpenTab};
};

const Registered<LibraryWindow> registered;

}  // namespace velumen
