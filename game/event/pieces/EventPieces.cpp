/*
 * Holds the small widgets and dialogs that event screens share: a priced button, a window that
 * asks before items are spent, page dots, and helpers for cells, dates and notices. The widgets
 * keep no game state of their own; they show what they are given, and the cost window looks up the
 * item's name and the held count when it opens. The notices fill in an ErrorWinInfo and hand it to
 * the ErrorManager.
 */
#include "game/event/pieces/EventPieces.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/ServerList.h"
#include "game/core/words/Deadline.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<StallButton, EventCostWindow, PageDots> registered;

}  // namespace

void StallButton::SetCaption(std::string_view text) { caption->SetText(text); }

void StallButton::SetCost(int count) { cost->SetText("×" + Util::Get3DigitSring(count)); }

void StallButton::SetUsable(bool is_usable) {
  Node().Find<CanvasGroup>()->SetInteractable(is_usable);
  grayOut->SetActive(!is_usable);
  caption->SetColor(is_usable ? *ink : *offInk);
  // The price label is optional, so a button without one recolours its caption alone.
  if (cost) cost->SetColor(is_usable ? *ink : *offInk);
}

// Nothing is spent here; the window only works out the numbers. With 10 held and a cost of 3 it
// shows 10 and 7. The caller has to see to it that enough items are held, and `ok` has to do the
// spending.
void EventCostWindow::Init(const Question& question, Callback<> ok) {
  const std::string name = DataManager::item_table().GetInfo(question.item).name;
  const int held = DataManager::my_item().GetitemCount(question.item);
  okCallback = std::move(ok);
  descriptionText->SetText(question.description);
  item->Show({RewardType::item, ToInt(question.item), question.cost});
  beforeTitleText->SetText(Localized(question.before_key, name));
  beforeCountText->SetText(Util::Get3DigitSring(held));
  afterTitleText->SetText(Localized(question.after_key, name));
  afterCountText->SetText(Util::Get3DigitSring(held - question.cost));
  Present();
}

// The old dots go first, so this can be called again at each turn of a page. `shown_index` counts
// from 0; an index outside the pages leaves every dot off.
void PageDots::Show(int pages, int shown_index) {
  DestroyChildrenOf(&Node());
  for (int page = 0; page < pages; ++page)
    dot.Make<Image>(&Node())->SetSprite(page == shown_index ? "dot_on" : "dot_off");
}

void DestroyChildrenOf(const Ref<Object>& parent) {
  for (const Ref<Object>& child : parent->Children()) child->Destroy();
}

void ShowRewardOrHide(const Ref<PresentItem>& cell, const RewardInfo& reward) {
  // Sets the state both ways, so a cell that was hidden for an empty reward comes back when it is
  // used for a real one.
  cell->Node().SetActive(reward.type != RewardType::none);
  if (reward.type != RewardType::none) cell->Show(reward);
}

std::string EndDateText(std::string_view key, DateTime end) {
  if (!IsDeadline(end)) return {};
  // Only the minute is padded: five past nine gives 9 and "05". The text's placeholders have to
  // follow this order of arguments.
  return Localized(key, end.Year(), end.Month(), end.Day(), end.Hour(), Format("{0:00}", end.Minute()));
}

std::string EventBonusPageUrl(EventId event) {
  return Util::GetURLFromHTMLName(Format("eventchara/event_bonus_{0}", ToInt(event)));
}

void ShowEventNotice(std::string text, Callback<> closed, bool back_key_closes) {
  ErrorWinInfo dialog = QuietNotice(LocalizeTextDic::CONFIRM_TITLE(), std::move(text), std::move(closed));
  // With 1 the back key closes the notice, with 0 it does not.
  dialog.closeFuncNo = back_key_closes ? 1 : 0;
  ErrorManager::Instance()->InstanceWindow(dialog);
}

void ShowEventEndDialog(bool back_key_presses) {
  ErrorWinInfo dialog =
      OkNotice(LocalizeTextDic::EVENT_END_MESSAGE(),
               {SceneManager::Instance(), [] { SceneManager::Instance()->LoadScene("Home"); }});
  dialog.WinTitleColor = WinTitleBackColor::blue;
  dialog.closeFuncNo = back_key_presses ? 1 : 0;
  ErrorManager::Instance()->InstanceWindow(dialog);
}

}  // namespace velumen
