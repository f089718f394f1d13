#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/screens/RovoraEventPresenterBase.h"

namespace velumen {

class CanvasGroup;
class ExploreTopSlotView;
class QxButton;

/// The three storeys to which parties are sent exploring, and the way to the windows of each.
class ExploreTopPresenter : public RovoraEventPresenterBase {
 public:
  void Initialize() override { Start(Open()); }

 private:
  Task Open();
  void OnExploreReady(const Ref<ExploreTopSlotView>& view);
  Task OnStartAction(Ref<ExploreTopSlotView> view);
  void OnDetailExplore(const Ref<ExploreTopSlotView>& view);
  Task OnCompleteExplore(Ref<ExploreTopSlotView> view);
  Task Collect(Ref<ExploreTopSlotView> view);
  /// Over the storey, for 1.5 s or until a tap.
  Task PlayCutIn(Ref<QxButton> cut_in, Ref<ExploreTopSlotView> view, std::string sound);
  void OnHelpButton();
  void OnCloseScreen();
  void OnBackToHome();

  Links<ExploreTopSlotView> _slotArray{this, "slot"};
  Link<CanvasGroup> _rootCanvasGroup{this, "page"};
  Link<QxButton> startObj{this, "startCutIn"}, clearObj{this, "finishCutIn"};
  Link<Object> windows{this, "windows"};
  Operation help{this, "Help", &ExploreTopPresenter::OnHelpButton};
  Operation back{this, "Back", &ExploreTopPresenter::OnCloseScreen};
  Operation home{this, "Home", &ExploreTopPresenter::OnBackToHome};
};

}  // namespace velumen
