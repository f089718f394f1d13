/*
 * Describes one item and leads to the place where it is used. The item's type gives a use code,
 * and that code decides twice: in Init whether the button shows and with which text, and in
 * SceneSelectButton where it leads. The targets may still be locked by a tutorial, a release
 * condition or an ended event, and then a notice or another screen takes their place. The item
 * tables, the player's items and the event data are shared records, read anew at each step.
 */
#include "game/home/items/ItemDescription.h"

#include "engine/text/Label.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Deadline.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/rewards/ItemTypeTable.h"
#include "game/home/Features.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/items/ItemFacts.h"

namespace velumen {
namespace {

using namespace DataManager;
using TutorialUtil::NeedKobetsuTutorial;

const Registered<ItemDescription> registered;

ItemUseCode UseOf(ItemID id) { return item_type_table().GetUseCode(item_table().GetInfo(id).type); }

/// Null where the button would do nothing.
const char* ButtonKey(ItemUseCode use) {
  using enum ItemUseCode;
  // A code without an entry gets no button. A new use therefore needs an entry here and a case in
  // SceneSelectButton; useTp and useMp share one text, as both are used on the spot.
  constexpr std::pair<ItemUseCode, const char*> kKeys[] = {
      {shop, "HOME_GAME_MENU_USE_ITEM_GO_SHOP_BUTTON"},
      {ikusei, "HOME_GAME_MENU_USE_ITEM_GO_IKUSEI_BUTTON"},
      {mission, "HOME_GAME_MENU_USE_ITEM_GO_MISSION_BUTTON"},
      {cook, "HOME_GAME_MENU_USE_ITEM_GO_COOK_BUTTON"},
      {growCard, "HOME_GAME_MENU_USE_ITEM_GO_GROW_CARD_BUTTON"},
      {growMiniChara, "HOME_GAME_MENU_USE_ITEM_GO_GROW_MINI_CARD_BUTTON"},
      {gacha, "HOME_GAME_MENU_USE_ITEM_GO_GACHA_BUTTON"},
      {story, "HOME_GAME_MENU_USE_ITEM_GO_STORY_BUTTON"},
      {indoor, "HOME_GAME_MENU_USE_ITEM_GO_INDOOR_BUTTON"},
      {phonograph, "HOME_GAME_MENU_USE_ITEM_GO_PHONOGRAPH_BUTTON"},
      {useTp, "HOME_GAME_MENU_USE_ITEM_BUTTON"},
      {useMp, "HOME_GAME_MENU_USE_ITEM_BUTTON"},
      {event_top, "HOME_GAME_MENU_USE_ITEM_GO_EVENT_BUTTON"},
  };
  for (const auto& [code, key] : kKeys) {
    if (code == use) return key;
  }
  return nullptr;
}

bool IsEventOpenFor(ItemType type) {
  const EventInfo& events = event_info_list();
  // Most items need only an event that has not ended. The two types named here also need today to
  // lie within the event's dates and the event to be one of two kinds; either kind will do for
  // either type.
  if (type != ItemType::dungeon_item && type != ItemType::rovora_key) return !events.IsEndEvent();
  const EventType kind = events.GetEventType();
  return event_table().IsEventDates(events.GetEventId()) &&
         (kind == EventType::continuousBattle || kind == EventType::RovoraEvent);
}

void GoToEvent() {
  // The order matters: a pending choice of play comes before the event screen, and the notice of
  // the end is left for when neither applies.
  if (event_info_list().NeedsReplayChoice()) return LeadTo::MainScreen();  // over which the play is chosen
  if (event_info_list().IsEvent()) return LeadTo::EventScreen();
  const Ref<SceneManager> scenes = SceneManager::Instance();
  // Home is loaded only when the notice is confirmed, through a callback that keeps its own
  // reference to the scene manager.
  ShowOkNotice(Localized("EVENT_END_MESSAGE"), {scenes, [scenes] { scenes->LoadScene("Home"); }});
}

void Drink(ItemID id, const Ref<HomeRecoveryWindow>& recovery) {
  // Without a recovery window there is nothing to open, and the item is left as it is.
  if (recovery) recovery->ExceptManaTPConfirmInit(id, my_item().GetitemCount(id));
}

void SayLocked(const char* title_key, const char* text_key) {
  ErrorManager::Instance()->InstanceWindow(QuietNotice(Localized(title_key), Localized(text_key)));
}

void GoToPhonograph() {
  // The timed release is checked first, as it has a message of its own; only then do the two
  // tutorials count, either of which locks the phonograph.
  if (!PhonographVoiceInfo::IsRelease()) return PhonographVoiceInfo::OpenTimedReleaseErrorWin();
  if (wizards_house_info().GetIsTutorial() || NeedKobetsuTutorial(KobetsuType::phonograph)) {
    return SayLocked("HOME_GAME_MENU_PHONOGRAPH_RELEASE_CONDITION_TITLE",
                     "HOME_GAME_MENU_PHONOGRAPH_RELEASE_CONDITION_MESSAGE");
  }
  LeadTo::VoicePlayer();
}

}  // namespace

void ItemDescription::Init(ItemID itemId, Callback<> callback, windowType type) {
  _itemId = itemId;
  facts->Show(itemId);
  limitObjText->SetText(UntilText("HOME_GAME_MENU_USE_ITEM_LIMIT_DATE", my_item().GetInfo(itemId).end_time,
                                  "yyyy/MM/dd HH:mm"));
  // An item without an end gives an empty text, and its whole line is hidden.
  limitObjText->Node().SetActive(!limitObjText->Text().empty());

  const ItemUseCode use = UseOf(itemId);
  // Any window type but `other` hides the button, even for an item that has a use.
  const char* key = type == windowType::other ? ButtonKey(use) : nullptr;
  useButton->Node().SetActive(key != nullptr);
  if (key) useButtonText->SetKey(key);
  // The button of an event item stays visible but is masked and disabled, so the player sees that
  // the use exists but is closed now.
  if (use == ItemUseCode::event_top && !IsEventOpenFor(item_table().GetInfo(itemId).type)) {
    useButtonMask->SetActive(true);
    useButton->SetEnabled(false);
  }
  // Comes last, so that the window appears with its texts and button already set.
  Present(std::move(callback));
}

void ItemDescription::SceneSelectButton() {
  const ItemUseCode use = UseOf(_itemId);
  switch (use) {
    case ItemUseCode::shop:
      return LeadTo::Shops();
    case ItemUseCode::ikusei:
      // Until the training tutorial is done, the player is led to the main screen in place of the
      // training.
      return NeedKobetsuTutorial(KobetsuType::Ikusei) ? LeadTo::MainScreen() : LeadTo::Training();
    case ItemUseCode::mission:
      return LeadTo::Missions();
    case ItemUseCode::cook:
      return LeadTo::Kitchen();
    case ItemUseCode::growCard:
    case ItemUseCode::growMiniChara:
      // Cards and minis share one lock: the tutorial for growing cards must be done before either
      // can be reached.
      if (NeedKobetsuTutorial(KobetsuType::CardSeichou))
        return SayLocked("HOME_GAME_MENU_GROW_CARD_RELEASE_CONDITION_TITLE",
                         "HOME_GAME_MENU_GROW_CARD_RELEASE_CONDITION_MESSAGE");
      return use == ItemUseCode::growCard ? LeadTo::Party() : LeadTo::Minis();
    case ItemUseCode::gacha:
      return LeadTo::Draws();
    case ItemUseCode::story:
      return LeadTo::Stories();
    case ItemUseCode::indoor:
      return LeadTo::Workshop();
    case ItemUseCode::phonograph:
      return GoToPhonograph();
    case ItemUseCode::useTp:
      // The button on the home bars supplies the recovery window; Drink does nothing if it yields
      // none.
      return Drink(_itemId, HomeSceneController::Instance()->bars->TPPlusButton());
    case ItemUseCode::useMp:
      return Drink(_itemId, HomeSceneController::Instance()->bars->MPPlusButton());
    case ItemUseCode::event_top:
      return GoToEvent();
    // These codes have no entry in ButtonKey, so their button is hidden; they are listed to make
    // the switch complete.
    case ItemUseCode::none:
    case ItemUseCode::closeOnly:
      return;
  }
}

}  // namespace velumen
