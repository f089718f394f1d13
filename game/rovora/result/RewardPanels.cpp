/*
 * Makes reward windows and shows a panel once: MakeRewardPanel gives a titled but closed window,
 * PresentPanel connects its close button and opens it.
 */
#include "game/rovora/result/RewardPanels.h"

#include "engine/text/Label.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

Ref<EventScoreRewardWindow> MakeRewardPanel(const Ref<Object>& parent, const std::string& title,
                                            const std::string& text) {
  const auto panel = Instantiate<EventScoreRewardWindow>(parent);
  panel->titleText->SetText(title);
  panel->rewardText->SetText(text);
  panel->rewardExplainText->Node().SetActive(false);
  panel->rewardVoiceText->Node().SetActive(false);
  return panel;
}

void PresentPanel(const Ref<ResultPanel>& panel, Callback<> closed) {
  const Ref<QxWindow> window = panel->GetWindow();
  // Connected before Present, so the first tap on the open window already closes it.
  panel->GetCloseButton()->OnClick.Add(window, [window] { window->Dismiss(); });
  window->Present(std::move(closed));
}

}  // namespace velumen
