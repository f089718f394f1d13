/*
 * Makes home windows from templates, passes shop requests on as an event and ties a task window's
 * callbacks to its opening and closing.
 */
#include "game/home/Features.h"

#include "game/data/SharedWindows.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

Ref<HomeGameWindow> OpenHomeWindow(std::string_view template_name, const Ref<Object>& parent,
                                   Callback<> closed) {
  const Ref<Object> made = Instantiate(template_name, parent);
  Ref<HomeGameWindow> window = made->Find<HomeGameWindow>();
  // A template with only a QxWindow gets its HomeGameWindow here; it needs one of the two.
  if (!window && made->Find<QxWindow>()) window = made->Add<HomeGameWindow>();
  window->SetUp(std::move(closed));
  return window;
}

void OpenStoneShop(ManaShopTabType tab, bool ignore_packs) {
  DataManager::shared_windows().OpenManaIshiShop.Fire(tab, ignore_packs);
}

void HomeTaskWindow::InitTaskWindow(Callback<> opened, Callback<> closed) {
  Init(std::move(closed));
  this_win()->Open({this, [this, opened] {
                      // A window that is already closing when it has finished opening skips the
                      // callback.
                      if (!IsClosing()) opened();
                    }});
}

}  // namespace velumen
