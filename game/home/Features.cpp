#include "game/home/Features.h"

#include "engine/Engine.h"
#include "game/data/SharedWindows.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/Missing.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

bool HasFeature(std::string_view template_name) { return IsBuilt(template_name); }

void ShowNotYetOpen() { ShowNotice(Localized("SCENE_MANAGER_NO_SUCH_SCENE_TEXT")); }

Ref<HomeGameWindow> OpenHomeWindow(std::string_view template_name, const Ref<Object>& parent,
                                   Callback<> closed) {
  const Ref<Component> made = MakeFeature<Component>(template_name, parent);
  if (!made) return nullptr;
  Ref<HomeGameWindow> window = made->Node().Find<HomeGameWindow>();
  if (!window && made->Node().Find<QxWindow>()) window = made->Node().Add<HomeGameWindow>();
  window->SetUp(std::move(closed));
  return window;
}

void OpenStoneShop(ManaShopTabType tab, bool ignore_packs) {
  if (!HasFeature("ManaShopController")) return ShowNotYetOpen();
  DataManager::shared_windows().OpenManaIshiShop.Fire(tab, ignore_packs);
}

void HomeTaskWindow::InitTaskWindow(Callback<> opened, Callback<> closed) {
  Init(std::move(closed));
  this_win()->Open({this, [this, opened] {
                      if (!IsClosing()) opened();
                    }});
}

}  // namespace velumen
