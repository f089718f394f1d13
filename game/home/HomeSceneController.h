#pragma once

#include <map>
#include <string>

#include "engine/draw/Sprite.h"
#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"

namespace velumen {

class HomeBars;
class HomeEntry;
class HomeGameScreen;
class HomeMainGameScreen;
class Image;

/// The hub of the game. It shows one of nine screens at a time, between two bars and before the player's
/// background. LeadTo.h has the ways to the places in them:
///
///     LeadTo::Stories();
class HomeSceneController : public SingletonComponent<HomeSceneController> {
 public:
  enum class ScreenState { Initializing, Ready, Changing };

  void Build() override;
  void OnDestroy() override;

  // ---- Screens ----

  /// Does nothing while another switch is under way. Where the player may not go, a dialog says why. If that
  /// leaves him where he is, the open screen is reset.
  void ChangeScreen(std::string screenName);
  /// Runs once, at the next switch.
  void SetChangeScreenCallBack(Callback<> callBack) { ChangeScreenCallBack = std::move(callBack); }
  ScreenState State() const { return screenState; }
  /// The name that was last asked for, also if another screen was opened for it.
  const std::string& ActualScreen() const;
  /// Whether the screen of that name is the open one.
  bool Shows(std::string_view screenName) const;
  /// None until the scene is set up, and for an unknown name.
  Ref<HomeGameScreen> Screen(std::string_view screenName) const;
  void LoadOtherScene(std::string sceneName);

  /// None until the scene is set up.
  Ref<HomeMainGameScreen> home_screen;
  Link<HomeBars> bars{this, "bars"};
  Ref<HomeEntry> entry;
  /// For windows that lie over all screens and the bars.
  Link<Object> ScreenRect{this, "ScreenRect"};
  /// "Home" while the login bonus is shown, which greets in the partner's place.
  std::string LastScreen;
  /// The copy of the party button that a tutorial has made.
  Ref<Object> DupPartyButton;

  // ---- The background ----

  /// The latest call wins.
  void SetBackGround(const std::string& bgName);
  void SetBackGround(Sprite sprite);
  const std::string& HomeBGName() const { return bg_name_cache; }
  const Sprite& HomeBGSprite() const;
  void SetBGActive(bool isActive);

  // ---- What several features need ----

  /// Before a training run: true if there is no room for its mini character. A dialog has said so then.
  bool CheckMissionCardLimit();
  void OpenCheckCardCountTutorialWin();
  void OpenStampRallyWindow(std::string_view currentScreenName, float partValue, bool forceReceivePage);
  void OpenManaIshiShop();
  void SetMissionTopVoice();
  void SetUpGameScreenReturnFromHomePartnerSelectWin();

 private:
  friend class HomeEntry;

  /// Makes the screens and opens the one that the return record names.
  void SetUpGameScreen();
  void SetScreenPushSpriteAndPlayBGM(std::string_view screenName);
  void ScreenReady();

  Link<Image> HomeBG{this, "HomeBG"};
  Link<Object> screens_parent{this, "screens"};
  Operation change_screen{this, "ChangeScreen", &HomeSceneController::ChangeScreen};
  Operation open_shop{this, "OpenManaIshiShop", &HomeSceneController::OpenManaIshiShop};

  std::map<std::string_view, Ref<HomeGameScreen>> screens;
  Ref<HomeGameScreen> actualScreen;
  ScreenState screenState = ScreenState::Initializing;
  Callback<> ChangeScreenCallBack;
  std::string bg_name_cache;
};

}  // namespace velumen
