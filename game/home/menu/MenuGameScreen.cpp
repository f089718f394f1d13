/*
 * Runs the menu: it loads the icon sheets, fades the grid in and opens windows under one parent,
 * whose children are destroyed when the screen closes. `isChangeScreen` is the lock that icon
 * windows and the profile share; it is freed by a callback when the window goes. The profile takes
 * a longer way, as the grid fades out before it opens and back in after it. The friends window
 * stays outside the lock and is guarded by its own handle.
 */
#include "game/home/menu/MenuGameScreen.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MenuScreenStatus.h"
#include "game/home/Features.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<MenuGameScreen> registered;

/// What the return record can ask for. The icons name their windows themselves.
constexpr std::pair<MenuScreenStatus, const char*> kLinked[] = {
    {MenuScreenStatus::library, "LibraryWindow"}, {MenuScreenStatus::help, "HelpWindow"},
    {MenuScreenStatus::item, "ItemWin"},          {MenuScreenStatus::item_shop, "ShopListWindow"},
    {MenuScreenStatus::option, "OptionWindow"},   {MenuScreenStatus::ikuseHelp, "IkuseHelpWindow"},
    {MenuScreenStatus::support, "SupportWindow"}, {MenuScreenStatus::accountBinding, "AccountBindingWindow"},
};
constexpr char kProfile[] = "ProfileWindow";
constexpr char kFriends[] = "FriendController";

constexpr int kColumns = 3;
constexpr Vec2 kFirstIconStart{-217, 363.34f};
constexpr Vec2 kIconDistance{215.85f, -225.17f};
constexpr float kIconDrop = 30;
constexpr float kIconDelay = 0.04f;
constexpr float kProfileFadeTime = 0.5f;

std::vector<std::string> Sheets() {
  return {"home_bg_icon", "home_bg_icon_second", "special_illust_icon_small"};
}

// Icons fill rows of three. Icon 4 is in column 1 and row 1, so it starts at (-217 + 215.85,
// 363.34 - 225.17) = (-1.15, 138.17).
Vec2 StartPos(int icon) {
  return kFirstIconStart +
         kIconDistance * Vec2{static_cast<float>(icon % kColumns), static_cast<float>(icon / kColumns)};
}

}  // namespace

// ---- Coming and going ----

void MenuGameScreen::OpenScreen(Callback<> shown) {
  ResourceManager::Instance()->LoadSpritesbyList(Sheets(), {this, [this, shown] { Show(shown); }});
}

void MenuGameScreen::Show(Callback<> shown) {
  backdrop->SetSprite(HomeSceneController::Instance()->HomeBGSprite());
  dont_touch_curtain_back->SetAlpha(1);
  menu_canvas_group->SetAlpha(1);
  FadeIn(std::move(shown));
  // The pending window is opened first, as the argument; if there was one, the icons behind it
  // appear without their stagger.
  Start(FadeInAnimation(/*skip=*/OpenPendingWindow()));
}

std::vector<Ref<CanvasGroup>> MenuGameScreen::Icons() const {
  std::vector<Ref<CanvasGroup>> icons;
  for (const Ref<Object>& icon : menu_canvas_group->Node().Children())
    icons.push_back(icon->Find<CanvasGroup>());
  return icons;
}

Routine MenuGameScreen::FadeInAnimation(bool skip) {
  const std::vector<Ref<CanvasGroup>> icons = Icons();
  // Each icon goes back to its start before it moves, because the drop below is relative and would
  // otherwise add another 30 at each entry.
  for (int i = 0; const Ref<CanvasGroup>& icon : icons) {
    icon->SetAlpha(0);
    icon->Node().place.SetLocal(StartPos(i++));
  }
  for (const Ref<CanvasGroup>& icon : icons) {
    MoveLocalToY(&icon->Node(), -kIconDrop, kFadeTime).Relative();
    FadeTo(icon, 1, kFadeTime);
    if (!skip) co_await Seconds(kIconDelay);
  }
}

void MenuGameScreen::ResetScreen() {
  for (const Ref<HomeGameWindow>& window : {profile_win, last_win, friendSelectWin}) {
    if (window) window->Close();
  }
  // With the profile gone or not yet there, the window that is asked for must not wait for the grid's fade.
  if (!menu_fade.IsOver()) {
    // This replaces a running fade-out, whose callback would still have created the profile. The
    // new fade's callback frees `isChangeScreen`, so it is completed at once; otherwise the
    // pending window would be turned away.
    ReOpenMenu();
    menu_fade.Complete();
  }
  OpenPendingWindow();
}

void MenuGameScreen::CloseScreen(Callback<> hidden) {
  ResetScreen();
  HomeSceneController::Instance()->SetBGActive(true);
  FadeOut({this, [this, hidden] {
             // Cleared by hand, so that the next visit starts unlocked even if a window destroyed
             // below had not yet reported its closing.
             isChangeScreen = false;
             for (const Ref<Object>& window : instantiate_win_parent->Children()) window->Destroy();
             ResourceManager::Instance()->UnloadResource(Sheets());
             hidden();
           }});
}

// ---- Windows ----

bool MenuGameScreen::OpenPendingWindow() {
  const MenuScreenStatus pending = DataManager::homeScreenDisplayInfo().GetMenuStatus();
  for (const auto& [status, window] : kLinked) {
    if (status != pending) continue;
    OnMenuButton(window);
    return true;
  }
  // A status without an entry in the table, such as `none`, opens nothing.
  return false;
}

void MenuGameScreen::OnMenuButton(std::string window) {
  if (isChangeScreen) return;
  last_win = OpenHomeWindow(window, instantiate_win_parent, {this, [this] { isChangeScreen = false; }});
  // A window that is missing, or that began to close within the call, must not hold the lock: no
  // later callback might come to free it.
  isChangeScreen = last_win && !last_win->IsClosing();
}

void MenuGameScreen::OpenProfile() {
  if (isChangeScreen) return;
  // Taken before the fade, since the window is created only half a second later and taps must be
  // ignored until then.
  isChangeScreen = true;
  HomeSceneController::Instance()->SetBGActive(true);
  FadeMenu(0, {this, [this] {
                 profile_win =
                     OpenHomeWindow(kProfile, instantiate_win_parent, {this, &MenuGameScreen::ReOpenMenu});
               }});
}

void MenuGameScreen::ReOpenMenu() {
  profile_win = nullptr;
  FadeMenu(1, {this, [this] {
                 HomeSceneController::Instance()->SetBGActive(false);
                 isChangeScreen = false;
               }});
}

void MenuGameScreen::FadeMenu(float alpha, Callback<> done) {
  // Only one fade may drive the two alphas. Touch is cut as soon as a fade-out begins and given
  // back as soon as a fade-in begins, not at their ends.
  menu_fade.Kill();
  menu_canvas_group->SetInteractable(alpha > 0);
  menu_fade = Sequence(this)
                  .Append(FadeTo(dont_touch_curtain_back, alpha, kProfileFadeTime))
                  .Join(FadeTo(menu_canvas_group, alpha, kProfileFadeTime))
                  .Then(std::move(done));
}

void MenuGameScreen::OpenFriendSelectWindow() { Start(OpenFriendsWhenShown()); }

void MenuGameScreen::LeadToFriends() {
  LeadTo::Menu();
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  const Ref<HomeGameScreen> menu = home ? home->Screen("Menu") : nullptr;
  if (menu) menu->Node().Find<MenuGameScreen>()->OpenFriendSelectWindow();
}

Task MenuGameScreen::OpenFriendsWhenShown() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  // The wait also ends when home names another screen, or it would hang on after the player has
  // turned elsewhere. The check below then opens nothing, nor does it open a second window while
  // one is held.
  co_await Until([this, home] { return Node().IsActive() || home->ActualScreen() != "Menu"; });
  if (Node().IsActive() && !friendSelectWin)
    friendSelectWin = OpenHomeWindow(kFriends, instantiate_win_parent);
}

void MenuGameScreen::OpenConfirmTitle() {
  AskOkCancel(Localized("HOME_MENU_GAME_TO_TITLE_MESSAGE"),
              {this, [] { HomeSceneController::Instance()->LoadOtherScene("Title"); }});
}

}  // namespace velumen
