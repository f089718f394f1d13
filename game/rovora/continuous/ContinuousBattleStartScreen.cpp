/*
 * Lets the player choose a gate and a party and checks whether the gate may be entered. OpenInit
 * takes the shared data and loads pictures and sound; ShowLoaded draws once they are there. After
 * that a change of gate or party is written to the data first and then drawn by ViewUpdate, which
 * passes it on to the carousel and the party view. The carousel keeps no choice of its own: it
 * reports a turn through OnChange and is drawn again from the data. CheckEnableDungeon opens the
 * key window, whose callback is GoDungeon.
 */
#include "game/rovora/continuous/ContinuousBattleStartScreen.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/RewardDisplay.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/minichara/cells/MiniStand.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/continuous/ContinuousBattleKeyWindows.h"
#include "game/rovora/party/RovoraEventCharacterSelectView.h"
#include "game/rovora/rooms/RovoraEventRoomScroll.h"
#include "game/rovora/state/EventRovoraEventInfo.h"
#include "game/rovora/top/RovoraEventTopPresenter.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<ContinuousBattleStartScreen, ContinuousBattleDungeonSelect, BattlePartyView> registered;

constexpr char kGateSheet[] = "dungeon_gate", kGateEnterSe[] = "dungeon_enter_se";
constexpr float kGateBarsFade = 0.25f;

void FadeBarsForGates(float alpha, float time) {
  if (const auto home = HomeSceneController::Instance()) home->bars->FadeMainUi(alpha, time);
}

}  // namespace

void ContinuousBattleDungeonSelect::Build() {
  gateScroll->OnTurned.Add(this, &ContinuousBattleDungeonSelect::Change);
}

// The fixed pictures come first, then one for each gate that wants a character, in the order of
// the gates; ids count from 1. With three fixed pictures and a fourth gate that wants character 5,
// id 4 gives index 3, dungeon_gate_5. Higher ids start over, and id 0 gives the first. There must
// be at least one picture.
std::string ContinuousBattleDungeonSelect::DoorPicture(const ContinuousBattlePreScreenData& data,
                                                       DungeonId id) const {
  std::vector<std::string> pictures = dungeonDoorSprites;
  for (const ContinuousBattleDungeon& dungeon : data.dungeons) {
    if (const int chara = ToInt(dungeon.GetCharaId()); chara >= 1)
      pictures.push_back(Format("dungeon_gate_{0}", chara));
  }
  return pictures[std::max(ToInt(id) - 1, 0) % pictures.size()];
}

void ContinuousBattleDungeonSelect::Open(const ContinuousBattlePreScreenData& data, bool isFirst) {
  Node().place.SetAnchoredY(isFirst ? 0 : -28);
  Node().place.SetScale(isFirst ? 1 : 0.9f);
  dungeonTypeText->Node().Parent()->place.SetAnchoredY(isFirst ? -322 : 432);
  for (int i = 0; i < 3; ++i) {
    // The three doors stand for offsets -1, 0 and 1, so index 1 is the chosen gate; with one or
    // two gates, the same gate shows more than once.
    const ContinuousBattleDungeon dungeon = data.Dungeon(i - 1);
    for (const Ref<Image>& image : {doorImages.at(i), doorShadowImages.at(i)})
      ShowPicture(image, DoorPicture(data, dungeon.id));
    doorShadowImages[i]->Node().SetActive(!data.IsUnlocked(dungeon));
  }

  const ContinuousBattleDungeon chosen = data.Dungeon();
  dungeonTypeText->SetText(chosen.name);
  unlockObject->SetActive(!data.IsUnlocked(chosen));
  const int chara = ToInt(chosen.GetCharaId());
  doorCharBubble->Node().SetActive(chara >= 1);
  if (chara >= 1) {
    ShowPictureFromSheet(doorCharBubble, kGateSheet, Format("dungeon_gate_fukidashi_{0}", chara));
    ShowPictureFromSheet(doorCharIcon, "minitalk_icon_sheet", Format("minitalk_icon_{0}", chara));
  }

  int stories = 0, unlocked = 0;
  for (const int id : {chosen.prologue_scenario_id, chosen.epilogue_scenario_id}) {
    stories += id > 0;
    // An id of 0 is no story and is not looked up. With both stories there and one unlocked, the
    // label reads 1 / 2.
    unlocked += id > 0 && DataManager::scenario_select_info().RovoraStoryIsUnlocked(id);
  }
  scenarioCollectButton->SetActive(stories > 0);
  scenarioCollectText->SetText(Format("{0} / {1}", unlocked, stories));
}

void ContinuousBattleDungeonSelect::OpenStories() {
  // OpenInit reads this flag to show the screen at once, with no gradual fade of the bars, when it
  // is opened again.
  DataManager::homeScreenDisplayInfo().continuous_battle_select_open = true;
  GoToTowerStories();
}

void BattlePartyView::ViewUpdate(const ContinuousBattleParty& party) {
  Node().SetActive(party.IsCompletePartyMember());
  // Left before the loop, as at(i) needs a member for each mini cell and throws otherwise.
  if (!party.IsCompletePartyMember()) return;
  const std::vector<MissionCharaId> members = party.GetMissionCharaIds();
  for (std::size_t i = 0; i < miniCharacter.size(); ++i) miniCharacter[i]->Show(members.at(i));
  powerText->SetText(std::to_string(party.Power));
  healthText->SetText(Format("{0}/{1}", party.Hp, party.MaxHp));
}

void ContinuousBattleStartScreen::OpenInit(std::shared_ptr<ContinuousBattlePreScreenData> shared) {
  data = std::move(shared);
  const bool at_once = DataManager::homeScreenDisplayInfo().continuous_battle_select_open;
  FadeBarsForGates(0, at_once ? 0 : kGateBarsFade);
  dungeonSelect->OnChange.Add(this, &Self::OnChangeDungeon);
  eventPointText->SetText(Localized("TOWER_POINTS", EventTopInfo::actual_point()));
  using Type = ResourceManager::FileType;
  // The pictures are set from the callback, not here, because they have to be loaded first.
  ResourceManager::Instance()->LoadMultipleByList(
      {{kGateEnterSe, Type::Object}, {Util::event_bg_tower, Type::Sprite}, {kGateSheet, Type::Sprite}},
      {this, [this, at_once] { ShowLoaded(at_once); }});
}

void ContinuousBattleStartScreen::ShowLoaded(bool at_once) {
  at_once ? Node().SetActive(true) : Open();
  ShowPicture(backGroundImage, Util::event_bg_tower);
  const std::string key = DataManager::GetItemSpriteFileName(ContinuousBattlePreScreenUtil::PaidKey());
  ShowPicture(needIcon, key);
  ShowPicture(keyIcon, key);
  ViewUpdate();
}

void ContinuousBattleStartScreen::ViewUpdate() {
  useKeyText->SetText(std::to_string(data->Dungeon().challenge_item_num));
  hasKeyCountText->SetText(
      Util::Get3DigitSring(data->GetKeyFreeCount() + ContinuousBattlePreScreenUtil::GetKeyPaidCount()));
  const bool complete = data->Party.IsCompletePartyMember();
  goButton->SetActive(complete);
  partyEditButton->SetActive(!complete);
  partyView->ViewUpdate(data->Party);
  // Without a complete party the gates are drawn large; in the same case the edit button replaces
  // the go button.
  dungeonSelect->Open(*data, !complete);
}

void ContinuousBattleStartScreen::OnChangeDungeon(int step) {
  AudioManager::Instance()->PlaySe("dungeon_select_se");
  data->AddSelectDungeonNumber(step);
  ViewUpdate();
}

void ContinuousBattleStartScreen::CharacterSelectOpen() {
  partyView->Node().SetActive(false);
  const auto window = Instantiate<RovoraEventCharacterSelectView>(&Node());
  window->Init({this, [this] {
                  // A new party is built, not just new row ids, because Power, Hp and MaxHp are
                  // worked out in the constructor. ViewUpdate then shows the party view again if
                  // the party is complete.
                  data->Party =
                      ContinuousBattleParty(DataManager::eventRovoraEventInfo().rovora_dungeon_party.rowIds);
                  ViewUpdate();
                }});
  window->Open(ContinuousBattlePartyPos::Leader);
}

// The first condition that fails decides the message: event over, gate shut, character missing,
// too few keys. The order also matters for the lookup of the character's name: it comes after
// IsEnoughChar has failed, which means that key_mission_chara_id is at least 1.
void ContinuousBattleStartScreen::CheckEnableDungeon() {
  const ContinuousBattleDungeon dungeon = data->Dungeon();
  if (!DataManager::event_info_list().IsContinuousBattleEvent()) {
    ContinuousBattlePreScreenUtil::GetEndEventWinInfo();
  } else if (!data->IsUnlocked(dungeon)) {
    ErrorManager::Instance()->InstanceWindow(QuietNotice(
        Localized("HOME_GAME_EVENT_CONTI_BATTLE_UNLOCK_DUNGEON_CONDITION_TITLE"),
        Localized("HOME_GAME_EVENT_CONTI_BATTLE_UNLOCK_DUNGEON_CONDITION_MESSAGE",
                  data->GetDungeon(DungeonId{dungeon.key_dungeon}).name, dungeon.key_clear_count)));
  } else if (!dungeon.IsEnoughChar(data->Party.GetMissionCharaIds())) {
    ShowNotice(Localized("HOME_GAME_EVENT_CONTI_BATTLE_MISSING_CHARA_MESSAGE",
                         DataManager::mission_character_table().GetInfo(dungeon.key_mission_chara_id).name));
  } else if (!dungeon.IsEnoughKey()) {
    Instantiate<ContinuousBattleNoKeyWindow>(&Node())->InitOpen();
  } else {
    Instantiate<ContinuousBattleUseKeyWindow>(&Node())->InitOpen(*data, {this, &Self::GoDungeon});
  }
}

void ContinuousBattleStartScreen::GoDungeon() {
  // Asked again, because the event can end while the key window is open.
  if (!DataManager::event_info_list().IsContinuousBattleEvent())
    return ContinuousBattlePreScreenUtil::GetEndEventWinInfo();
  AudioManager::Instance()->PlaySe(kGateEnterSe);
  data->SaveSelectDungeon();
}

void ContinuousBattleStartScreen::OpenHelp() { Util::OpenHelpWindow(Util::HelpType::BattleEventRoomSelect); }

void ContinuousBattleStartScreen::CloseDelete() {
  // Undoes the fade to 0 from OpenInit; without it home's bars would stay hidden.
  FadeBarsForGates(1, kGateBarsFade);
  Dismiss();
}

}  // namespace velumen
