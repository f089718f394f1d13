#pragma once

#include <array>
#include <vector>

#include "engine/objects/SingletonComponent.h"

namespace velumen {

class QxButton;

/// The back key (Escape) presses the first registered button that nothing covers. If there is none, it closes
/// an open drop-down, or else asks whether to quit. Screens register theirs with a `BackKeyBinding`.
class BackKeyManager : public ManagerComponent<BackKeyManager> {
 public:
  /// Those over the scene are asked first. A button that comes later than one that stays uncovered, and is to
  /// go before it, belongs there, too. An outside button may be kept off the screen: it is tested as if it
  /// stood in the middle of the world, or over the scene in the screen's lower left corner.
  enum class PosType { Normal, OverScene, Outside, OverSceneAndOutside };

  struct LocalizeKey {
    static constexpr const char* QUIT_TEXT = "UTIL_BACKKEY_QUIT_WIN_TEXT";
  };

  static void SetBackButton(Ref<QxButton> button, PosType type);
  static void RemoveBackButton(Ref<QxButton> button, PosType type);
  /// While one of these is uncovered, the key does nothing.
  static void SetNothingHappensButton(Ref<QxButton> button, PosType type);
  static void RemoveNothingHappensButton(Ref<QxButton> button, PosType type);
  /// At every scene change.
  static void ClearAllButton();

  /// Whether a finger in the button's middle would press it.
  static bool CheckRaycast(const Ref<QxButton>& button, PosType type);
  static void ShowQuitWindow();

  void Build() override;

 private:
  using Buttons = std::array<std::vector<Ref<QxButton>>, 4>;  // by `PosType`

  static void Register(Buttons BackKeyManager::* list, Ref<QxButton> button, PosType type);
  static void Remove(Buttons BackKeyManager::* list, const Ref<QxButton>& button, PosType type);
  static Ref<QxButton> FirstUncovered(const Buttons& buttons);
  void Back();

  Buttons buttonsDict;
  Buttons nothingHappensButtonsDict;
};

/// Makes the `QxButton` on its object the one that the back key presses. It registers in its first frame, so
/// the setters are for the time before that.
///
///     <SecondButton with="BackKeyBinding" posType="OverScene" nothingHappens="false"/>
class BackKeyBinding : public Component {
 public:
  using PosType = BackKeyManager::PosType;

  void SetType(PosType type) { posType = type; }
  void SetOverScene() { SetType(PosType::OverScene); }
  void SetOutside() { SetType(PosType::Outside); }
  void SetNotingHappens() { nothingHappens = true; }

  void ReadTemplate(Attributes& attributes) override;
  void OnStart() override;
  void OnDestroy() override;

 private:
  PosType posType = PosType::Normal;
  bool nothingHappens = false;
  Ref<QxButton> button;
};

/// A mere mark on a window that the back key shows.
class BackKeyShowWindow : public Component {};

}  // namespace velumen
