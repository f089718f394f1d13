/*
 * Builds one button for each part on offer and reports the chosen one. A press travels from the
 * PartSelectObject through its callback to OnClickSelectButton, which locks the view, fades it out
 * and then calls onFinish. Show may be called again at any time, since it first finishes the
 * running fade and removes the old buttons.
 */
#include "game/training/results/PartSelectView.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/words/ResourceNames.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen::Ikusei {
namespace {

const Registered<PartSelectObject, PartSelectView> registered;

constexpr float kChoiceFade = 0.3f;

}  // namespace

void PartSelectObject::Initialize(IkuPartId part, const std::string& spot, int number,
                                  const std::string& name, Callback<IkuPartId> onClick) {
  // Set before the picture is asked for, because the picture's name is built from it.
  id = part;
  ShowPicture(partImage, Util::Named(Util::iku_part_banner, id));
  resinName->SetText(spot);
  partNo->SetText(Localized("IKUSEI_PART_SELECT_NUM", number));
  title->SetText(name);
  OnClickSelectButton = std::move(onClick);
}

void PartSelectView::Show(const std::vector<IkuPartId>& partId, const std::vector<std::string>& partName,
                          const std::string& resinName, int nextPartNo, Callback<IkuPartId> finished) {
  // Comes before onFinish is replaced, so that a fade-out still running can't report its choice to
  // the new caller.
  fading.Complete();
  onFinish = std::move(finished);
  for (const Ref<Object>& old : partSelectObjParent->Children()) old->Destroy();
  // The shorter list sets the number: three ids with two names make two buttons. The buttons share
  // one part number and spot name, as they are alternatives for the same step.
  for (std::size_t i = 0; i < std::min(partId.size(), partName.size()); ++i) {
    choice.Make<PartSelectObject>(partSelectObjParent)
        ->Initialize(partId[i], resinName, nextPartNo, partName[i],
                     {this, &PartSelectView::OnClickSelectButton});
  }
  Node().SetActive(true);
  canvasGroup->SetAlpha(0);
  // Buttons react from the start of the fade-in, so a press can come before it ends.
  canvasGroup->SetInteractable(true);
  fading = FadeTo(canvasGroup, 1, kChoiceFade);
}

void PartSelectView::OnClickSelectButton(IkuPartId id) {
  // Ends a running fade-in first, or both fades would change the alpha at once.
  fading.Complete();
  // Prevents a second choice during the fade.
  canvasGroup->SetInteractable(false);
  fading = FadeTo(canvasGroup, 0, kChoiceFade).Then({this, [this, id] {
                                                       // The view is off before the caller hears of the
                                                       // choice, so onFinish may show it again.
                                                       Node().SetActive(false);
                                                       onFinish(id);
                                                     }});
}

void PartSelectView::OnClickInterruptButton() {
  ErrorManager::Instance()->InstanceWindow(
      ErrorWinInfo{.Button1Text = Localized("IKUSEI_VIEW_PART_SELECT_VIEW_INTERRUPT_BACK_BUTTON"),
                   .Button2Text = "OK",
                   .Button2Color = WinButtonColor::pink,
                   .wintext = Localized("IKUSEI_VIEW_PART_SELECT_VIEW_INTERRUPT_TEXT"),
                   .closeFuncNo = 1});
}

}  // namespace velumen::Ikusei
