/*
 * Trades keys of one kind for another at a fixed rate, by way of a chosen count, a question and a
 * result. Initialize comes first, since it sets the key and the rate that the rest reads. The
 * count changes only in SetCount, which also redraws the previews, the question and the buttons
 * that depend on it. Ask leads on to the question, Exchange sends the request, and the result is
 * worked out from what is held before and after it.
 */
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Deadline.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/requests/DungeonEndpoints.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {

/// Turns the old keys of earlier towers into this one's: how many, the question, the result. The three
/// windows stand over the screen below, one at a time.
class RovoraEventKeyExchangePresenter : public RovoraEventPresenterBase {
 public:
  void Initialize() override {
    key = TowerKey();
    rate = DataManager::rovora_global_table().GetExchangeKeyRate();
    offerText->SetText(Localized("TOWER_EXCHANGE_OFFER", NameOf(Util::dungeon_item), NameOf(key)));
    const DateTime end = DataManager::item_table().GetInfo(key).end;
    for (const Ref<Label>& line : expiryLines) {
      line->SetText(Localized("TOWER_EXCHANGE_EXPIRY", NameOf(key), end));
      // A key whose end is no real deadline shows no expiry line at all.
      line->Node().SetActive(IsDeadline(end));
    }
    // Reset draws with the key and the rate, so both must be set by now; it also fills the
    // question before that window is ever opened.
    Reset();
    ShowSelect();
  }

 private:
  static int Held(ItemID item) { return DataManager::my_item().GetitemCount(item); }
  static const std::string& NameOf(ItemID item) { return DataManager::item_table().GetInfo(item).name; }

  // Changes picture and touch together, so a button that looks off cannot be pressed.
  static void Light(const Ref<Image>& button, bool is_lit, const char* lit, const char* unlit) {
    button->SetSprite(is_lit ? lit : unlit);
    button->SetTakesTouches(is_lit);
  }

  /// The buttons stop one exchange short of a full purse.
  bool CanStep(int by) const {
    // Going down needs a count above 1. Going up needs an old key to spare and room for the whole
    // step: with a rate of 10, 950 keys held, a maximum of 999 and a count of 4, one more would
    // give 950 + 50 = 1000, so it is refused. The product is taken in 64 bits so that a large step
    // cannot overflow.
    if (by < 0) return selectCount > 1;
    return selectCount < Held(Util::dungeon_item) && Held(key) + std::int64_t{rate} * (selectCount + by) <
                                                         DataManager::item_table().GetInfo(key).max_num;
  }
  void Step(int by) {
    // A step of 100 may ask for more than is held, and is cut to it: from 1 with 30 old keys it
    // goes to 30, not 101.
    if (CanStep(by)) SetCount(std::min(selectCount + by, Held(Util::dungeon_item)));
  }
  void Reset() { SetCount(1); }

  void SetCount(int count) {
    selectCount = count;
    const int gain = count * rate;
    useKeyCountText->SetText(Util::Get3DigitSring(count));
    oldPreview->Show(NameOf(Util::dungeon_item), Util::dungeon_item, Held(Util::dungeon_item),
                     Held(Util::dungeon_item) - count);
    newPreview->Show(NameOf(key), key, Held(key), Held(key) + gain);
    // The same pair of items stands in the choice and in the question, so both are filled here and
    // cannot disagree.
    for (const Ref<Object>& trade : {Ref<Object>(offer), Ref<Object>(question)}) {
      trade->Child("old")->Find<PresentItem>()->Show({RewardType::item, ToInt(Util::dungeon_item), count});
      trade->Child("new")->Find<PresentItem>()->Show({RewardType::item, ToInt(key), gain});
    }
    questionText->SetText(
        Localized("TOWER_EXCHANGE_QUESTION", NameOf(Util::dungeon_item), count, NameOf(key), gain));
    Light(minusButton, CanStep(-1), "button_minus", "button_minus_off");
    Light(plusButton, CanStep(1), "button_plus", "button_plus_off");
    // Reset leads back to 1, so it is lit exactly when minus is.
    Light(resetButton, CanStep(-1), "button_small_second", "button_small_off");
    Light(hundredButton, CanStep(100), "button_small_second", "button_small_off");
    Light(askButton, gain >= 1, "button_main", "button_off");
  }

  void Show(const Ref<QxWindow>& window) {
    // Nothing is shown before the first call, hence the test.
    if (shown) shown->Close();
    shown = window;
    window->Open();
  }
  void ShowSelect() { Show(selectView); }
  void Ask() {
    if (CheckKeyExchange(selectCount)) Show(confirmView);
  }

  void Exchange() {
    // A second press while the request is under way does nothing, so one confirmation cannot be
    // sent twice.
    if (sending.IsOver()) sending = Start(SendExchange());
  }
  Task SendExchange() {
    // Both counts are read before the request, because afterwards Held is taken as the new state.
    // The gain shown is the difference between the two, not count times rate.
    const int old_keys = Held(Util::dungeon_item), keys = Held(key);
    // After a failure the question stays open with the same count.
    if (!co_await Posted(RovoraKeyExchangeApi(selectCount))) co_return;
    oldResult->Show(NameOf(Util::dungeon_item), Util::dungeon_item, old_keys, Held(Util::dungeon_item));
    newResult->Show(NameOf(key), key, keys, Held(key));
    gained->Show({RewardType::item, ToInt(key), Held(key) - keys});
    Show(completeView);
  }

  void OpenHelp() { Util::OpenHelpWindow(HelpWindowId{RovoraHelpUtil::kKeyExchange}); }
  void CloseScreen() {
    // The screen is closed from the window's callback, not at once. Initialize has already shown a
    // window, so there is one to close.
    shown->Close({this, [] { RovoraEventManager::Instance()->CloseScreen(); }});
  }

  using Self = RovoraEventKeyExchangePresenter;
  Link<QxWindow> selectView{this, "selectView"}, confirmView{this, "confirmView"},
      completeView{this, "completeView"};
  Link<Label> offerText{this, "offerText"}, questionText{this, "questionText"},
      useKeyCountText{this, "useKeyCountText"};
  Links<Label> expiryLines{this, "expiry"};
  Link<Object> offer{this, "offer"}, question{this, "question"};
  Link<ChangeLine> oldPreview{this, "oldPreview"}, newPreview{this, "newPreview"};
  Link<ChangeLine> oldResult{this, "oldResult"}, newResult{this, "newResult"};
  Link<PresentItem> gained{this, "gained"};
  Link<Image> minusButton{this, "minusButton"}, plusButton{this, "plusButton"},
      resetButton{this, "resetButton"};
  Link<Image> hundredButton{this, "hundredButton"}, askButton{this, "selectView/goButton"};
  Operation step{this, "Step", &Self::Step}, reset{this, "Reset", &Self::Reset}, ask{this, "Ask", &Self::Ask};
  Operation show_select{this, "ShowSelect", &Self::ShowSelect}, exchange{this, "Exchange", &Self::Exchange};
  Operation open_help{this, "OpenHelp", &Self::OpenHelp},
      close_screen{this, "CloseScreen", &Self::CloseScreen};

  ItemID key{};
  int rate = 0;
  // Counts the old keys to give up; the new ones are this times the rate.
  int selectCount = 1;
  Ref<QxWindow> shown;
  Running sending;
};

namespace {
const Registered<RovoraEventKeyExchangePresenter> registered;
}  // namespace

}  // namespace velumen
