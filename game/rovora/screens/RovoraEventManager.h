#pragma once

#include <vector>

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "game/event/screen/EventScreenContent.h"
#include "game/rovora/screens/RovoraEventPresenterBase.h"

namespace velumen {

enum class RovoraEventScreen : int {
  Top,
  SpecialCard,
  OrdealRoomSelect,
  OrdealRoomInfo,
  Contact,
  ExploreTower,
  Story,
  RewardListFromTop,
  RewardListFromOrdeal,
  KeyExchange,
  Rule,
  MiniConversation,
  TopEndEvent,
  None,
};

/// The tower's screens in the home scene, as a stack with the top screen at its bottom. Home's screen "Event"
/// makes it while the tower is on stage.
class RovoraEventManager : public SingletonComponent<RovoraEventManager, EventScreenContent> {
 public:
  /// What the next opening shows above the top screen. It outlives the scene.
  static RovoraEventScreen& ForceOpenScreen();

  /// Asks the server how things stand, then opens the prologue or the top screen.
  void Initialize() override { Start(Enter()); }

  void OpenScreen(RovoraEventScreen screen);
  /// The foremost one. Without an animator it goes at once.
  void CloseScreen(Ref<RovoraEventScreenAnimator> closeScreenAnimator = {}, Callback<> onFinishCallback = {});
  void GoToTopScreen(Ref<RovoraEventScreenAnimator> closeScreenAnimator = {});
  /// The doors; or back into the climb, if one is under way.
  void ResumeOrChooseRoom();

  /// Plays the talks that a rise of the trust has opened, or these, one after the other.
  Task OpenMiniConversationScreen(int beforeLevel, int currentLevel);
  Task OpenMiniConversationScreen(std::vector<int> miniTalkIds);

  /// A window's canvas covers all screens with an order above this.
  int ForemostViewersSortingOrder() const;
  /// The one that the foremost screen was opened as.
  RovoraEventScreen LastOpened() const { return last_opened; }
  void InActiveScreenWithoutForemostViewers();

 private:
  Task Enter();
  Task Close(Ref<RovoraEventScreenAnimator> animator, Callback<> finished);
  Task CloseAllButTop(Ref<RovoraEventScreenAnimator> animator);
  void OpenTalk(Callback<> finished);
  void TransferDialog();

  Link<Object> viewsHierarchy{this, "viewsHierarchy"};
  RovoraEventScreen last_opened = RovoraEventScreen::None;
  Running closing;
};

/// False, after telling the player, if the keys of so many exchanges would not fit.
bool CheckKeyExchange(int exchanges = 1);

}  // namespace velumen
