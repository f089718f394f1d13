/*
 * Keeps the lines of a talk in a growing vector and shows them in a list that reuses its cells.
 * The progress of the animation is stored in the shared line, and `Draw` works out the look from
 * it, so a cell can change its line halfway through. The scroll and the reveal of a new line share
 * one scope and can be completed together.
 */
#include "game/story/talk/MiniConversationChatCommandViewer.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/text/Label.h"
#include "game/resources/content/ResourceManager.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<MiniConversationChatCommandViewer> registered;

constexpr float kRevealStep = 0.2f;

}  // namespace

void MiniConversationChatCommandViewer::Build() { list->Show<Object>(_messageInfoList, &Draw); }

void MiniConversationChatCommandViewer::Draw(Object& cell, const Line& line) {
  const Ref<Object> bubble = cell.Child(0);
  bubble->Find<CanvasGroup>()->SetAlpha(line->revealed);
  // For a bubble 80 high this gives -80 at the start, -60 at a quarter and 0 when it is fully
  // revealed.
  bubble->place.SetAnchoredY((line->revealed - 1) * bubble->place.Size().y);
  bubble->Child("charaName")->Find<Label>()->SetText(line->CharaName);
  bubble->Child("serif")->Find<Label>()->SetText(line->Serif);
  bubble->Child("icon")->Find<Image>()->SetSprite(
      ResourceManager::Instance()->GetSpriteDirect(line->IconFileName));
}

Tween MiniConversationChatCommandViewer::ShowMessage(MiniConversationMessageInfo message) {
  const int row = static_cast<int>(_messageInfoList.size());
  const Line line =
      _messageInfoList.emplace_back(std::make_shared<MiniConversationMessageInfo>(std::move(message)));
  const Ref<ScrollView> view = list->View();
  view->StopMovement();
  // Jumps to the old bottom before the new row makes the list longer, so the scroll starts there
  // and not where the player had dragged it.
  view->SetOffset({0, view->Range().y});
  list->Change(_messageInfoList);
  KillTweens(view);
  ScrollTo(view, 0, kRevealStep).In(reveals);
  const auto reveal = [this, row, line](float part) {
    line->revealed = part;
    // The row may have no cell while it is out of view; its progress is kept all the same.
    if (const Ref<Object> cell = list->CellOf(row)) Draw(*cell, line);
  };
  return Count(0, 1, kRevealStep, {this, reveal}).Delayed(kRevealStep).In(reveals);
}

void MiniConversationChatCommandViewer::ShowMessageImmediately(MiniConversationMessageInfo message) {
  ShowMessage(std::move(message));
  CompleteReveals();
}

}  // namespace velumen
