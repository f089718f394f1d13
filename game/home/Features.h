#pragma once

#include <string_view>

#include "engine/templates/Template.h"
#include "game/data/Ids.h"
#include "game/home/HomeGameWindow.h"

namespace velumen {

enum class ManaShopTabType : int;

// Home leads into every feature and includes none of them. It finds their screens and windows by the names of
// their templates; docs/home.md lists the names.

/// Makes the template, which has a `HomeGameWindow` or a `QxWindow` on its root, and opens it.
Ref<HomeGameWindow> OpenHomeWindow(std::string_view template_name, const Ref<Object>& parent,
                                   Callback<> closed = {});

/// The shop of mana stones, the template "ManaShopController", which answers
/// `SharedWindows::OpenManaIshiShop`.
void OpenStoneShop(ManaShopTabType tab, bool ignore_packs = false);

// ---- Windows that are told more than to open ----

/// The template "NewsController".
class HomeNewsWindow : public HomeGameWindow {
 public:
  static constexpr char kTemplate[] = "NewsController";
  virtual void openWin(bool play_voice_on_close) = 0;
  virtual void ShowNews(int news_id) = 0;
};

/// The template "TaskWindow". During the forced tutorial its back button also goes on to the next step.
class HomeTaskWindow : public HomeGameWindow {
 public:
  static constexpr char kTemplate[] = "TaskWindow";
  /// `opened` comes when it covers the screen.
  void InitTaskWindow(Callback<> opened, Callback<> closed);
  virtual Ref<Object> backButtonPos() const = 0;
};

/// The template "StampRallyWindow".
class HomeStampWindow : public HomeGameWindow {
 public:
  static constexpr char kTemplate[] = "StampRallyWindow";
  static constexpr float kAnyPart = -1;
  virtual void InitOpen(float part_value, bool force_receive_page) = 0;
};

/// The template "StaminaRecovery".
class HomeRecoveryWindow : public HomeGameWindow {
 public:
  static constexpr char kTemplate[] = "StaminaRecovery";
  virtual void TPInit() = 0;
  virtual void MPInit() = 0;
  /// After either: skips the list of remedies, and asks how many of this one to use.
  virtual void ExceptManaTPConfirmInit(ItemID item, int maxUseItemCount) = 0;
};

/// The template "LoginBonus". It opens the scene's curtain itself, and destroys itself at its end, after
/// `HomeEntry::AfterLoginBonus`.
class HomeLoginBonus : public Component {
 public:
  static constexpr char kTemplate[] = "LoginBonus";
  virtual void LoginBonusInit() = 0;
};

}  // namespace velumen
