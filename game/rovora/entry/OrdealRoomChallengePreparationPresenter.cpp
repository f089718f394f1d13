/*
 * Runs the screen before a climb: it shows the floor, the party and the keys, lets the player pick
 * a key rate, and starts the dungeon. Initialize loads event and floor, since nearly everything
 * else reads them, then fills the rates, the party and the pictures. A change of rate or party
 * ends in UpdateScreen, which rewrites the key counts, the tabs and the start mask. Setting out
 * passes through SetOut, AskToEnter and Enter, each of which may be held up by a question. The
 * other methods open a window or leave the screen.
 */
#include "game/rovora/entry/OrdealRoomChallengePreparationPresenter.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/minichara/cells/MiniIcon.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/entry/ChallengePlan.h"
#include "game/rovora/entry/ChallengeWindows.h"
#include "game/rovora/footer/BeastDetailWindow.h"
#include "game/rovora/party/RovoraEventCharacterSelectView.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/EventRovoraEventInfo.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/tables/RovoraBeastTable.h"
#include "game/rovora/tables/RovoraDisasterTables.h"
#include "game/rovora/tables/RovoraEventDataTable.h"
#include "game/rovora/top/OrdealRoomChallengePreparationBaseConfirmWindow.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/traits/MiniTokuseiButton.h"

namespace velumen {
namespace {

const Registered<OrdealRoomChallengePreparationPresenter, ChallengeMember> registered;

constexpr char kBalloonSheet[] = "chara_fukidashi_spr", kTalkIconSheet[] = "minitalk_icon_sheet";
/// The beasts' icons follow those of the characters.
constexpr int kFirstBeastIcon = 1000;

const RovoraEventParty& ClimbingParty() { return DataManager::eventRovoraEventInfo().rovora_dungeon_party; }

}  // namespace

// Fills one place of the party. A row id that leads to no card shows the empty picture and returns
// before any number is worked out.
void ChallengeMember::Show(int row_id, bool bonus_counts) {
  const auto mini = DataManager::my_mini().GetCardInfo(row_id);
  empty->SetActive(mini->row_id < 1);
  filled->SetActive(mini->row_id >= 1);
  if (mini->row_id < 1) return;
  ShowMiniPicture(face, mini->card_id);
  power->SetText(Localized("TOWER_MEMBER_POWER", EventRovoraEventInfo::CalcBasePower(row_id)));
  // The same value is written twice, as current and as greatest hit points, so a member is shown
  // at full health.
  hp->SetText(Format("{0}/{0}", EventRovoraEventInfo::GetBasicHpOfMissionChara(row_id)));
  const float percent = EventRovoraEventInfo::BonusOf(row_id);
  bonus->SetActive(percent > 0);
  bonusText->SetText(Format("{0}%", percent));
  // The bonus stays readable but masked when it belongs to a place whose bonus does not count.
  bonusMask->SetActive(!bonus_counts);
}

// The order matters: ShowFloor and the rates need `event` and `floor`, and ChooseRate needs the
// filled list. The preference for the last question is read here once and kept for the life of the
// screen.
void OrdealRoomChallengePreparationPresenter::Initialize() {
  Node().Find<RovoraEventScreenAnimator>()->Initialize();
  event = DataManager::event_info_list().GetEventId();
  floor = DataManager::rovoraDungeonData().GetInfo(DataManager::rovoraEventOrdealRoomData().selectRoomId);
  skips_question = Util::LoadInt(PPKeys::RovoraEventCharaFarewellConfirm) == 1;

  // With a daily limit of 3 and one climb done, 2 are left.
  const int climbs_left =
      floor.clear_count_limit_per_day - DataManager::rovora_info().GetClearCountPerDay(floor.dungeon_id);
  ShowFloor(climbs_left);
  const OpenKeyRates open(event, floor);
  // A rate counts as so many climbs of the day.
  for (const auto& each : open.rates) {
    // With 2 climbs left, rates 1 and 2 are offered and 3 is not. When fewer than one is left,
    // this bound is not applied. The list also stops at the number of tabs, so that each rate has
    // a tab to stand on.
    if ((climbs_left < 1 || each.key_rate <= climbs_left) && rates.size() < rateTabs.size())
      rates.push_back(each);
  }
  // Picks the first rate, which is the lowest. If the list is empty, `rate` keeps what it had.
  ChooseRate(0);
  RefreshDungeonParty();
  Start(AfterBind(open.has_new_one));
}

// Finishes the screen once its picture sheets are there. `sheets` lives in the coroutine and so
// outlasts the wait for the load. If the load gives false, it ends here: the floor is not noted as
// the one being played and no opening animation runs.
Task OrdealRoomChallengePreparationPresenter::AfterBind(bool has_new_rate) {
  const std::vector<std::string> sheets{kBalloonSheet, kTalkIconSheet};
  if (!co_await Called(
          [&](Callback<> loaded) { ResourceManager::Instance()->LoadSpritesbyList(sheets, loaded); }))
    co_return;
  DataManager::rovora_info().SetPlayDungeonId(floor.dungeon_id);
  const RovoraEventDataInfo& tower = DataManager::rovoraEventDataTable().GetInfo(event);
  // Beast icons are numbered from 1000 up, so a beast with id 3 uses minitalk_icon_1003.
  // Characters use their plain id.
  const std::string beast = Format("minitalk_icon_{0}", kFirstBeastIcon + ToInt(tower.beast_id));
  ShowPictureFromSheet(beastIcon, kTalkIconSheet, beast);
  ShowPictureFromSheet(beastMask, kTalkIconSheet, beast);
  ShowPictureFromSheet(eventCharaIcon, kTalkIconSheet,
                       Format("minitalk_icon_{0}", ToInt(tower.character_id)));
  ShowPictureFromSheet(eventCharaBalloon, kBalloonSheet,
                       Format("chara_fukidashi_{0}", ToInt(tower.character_id)));
  // Waiting for the animation keeps the notice of a new rate from appearing before the screen has
  // come in.
  co_await Node().Find<RovoraEventScreenAnimator>()->ShowScreenAnimation(true);
  if (has_new_rate)
    TowerQuestion::Ask(&Node(), {Localized("TOWER_NEW_RATE_TITLE"), Localized("TOWER_NEW_RATE")});
}

// Writes what depends on the floor and the event but not on the party or the chosen rate, so it
// runs once, from Initialize.
void OrdealRoomChallengePreparationPresenter::ShowFloor(int climbs_left) {
  roomName->SetText(floor.name);
  ShowPicture(floorDoor, Format("tower_door_{0}", ToInt(floor.dungeon_id)));
  const RovoraDisasterTable::Info& boss = DataManager::rovora_disaster().GetInfo(floor.boss_disaster_id);
  ShowPictureFromSheet(bossIcon, "cooking_icon", Util::Named(Util::cooking_yakusai_icon, boss.model_no));
  bossName->SetText(boss.name);
  bossNumbers->SetText(Localized("TOWER_BOSS_NUMBERS", boss.hp, boss.power_max));
  climbsLeft->SetText(Localized("TOWER_CLIMBS_LEFT", climbs_left));
  climbsLeft->Node().SetActive(climbs_left > 0);
  // A floor with no recorded battles has no best climb to open, so its button is hidden.
  highScoreButton->SetActive(!DataManager::rovora_info().GetHighScore(floor.dungeon_id).battleReport.empty());

  const std::vector<RewardInfo> drops = PossibleDrops(event, floor.dungeon_id);
  // Shows as many drops as there are cells, from the front of the list, and hides the cells left
  // over. OpenDrops gives the whole list.
  for (std::size_t i = 0; i < dropCells.size(); ++i) {
    dropCells[i]->Node().SetActive(i < drops.size());
    if (i >= drops.size()) continue;
    RovoraItemIconUtil::SetRewardIconSprites(drops[i], dropCells[i]);
    dropCells[i]->Node().place.SetScale(drops[i].type == RewardType::partnerKyara ? 1 : 0.86f);
  }
  const std::vector<CharacteristicId> traits = ExtractEffectiveCharacteristics(event);
  for (std::size_t i = 0; i < traitIcons.size(); ++i) {
    traitIcons[i]->Node().SetActive(i < traits.size());
    if (i < traits.size()) traitIcons[i]->Init(traits[i], &Node());
  }
}

// Rewrites whatever depends on the keys held, the chosen rate or the party. It reads the counts
// afresh each time, so it can be called after any change.
void OrdealRoomChallengePreparationPresenter::UpdateScreen() {
  const int held = KeysHeld(), old_keys = DataManager::my_item().GetitemCount(Util::dungeon_item);
  keyText->SetText(Util::Get3DigitSring(held));
  needText->SetText(Format("-{0}", KeysNeeded()));
  oldKeyText->SetText(Util::Get3DigitSring(old_keys));
  keyExchangeButton->SetActive(old_keys > 0);
  for (std::size_t i = 0; i < rateTabs.size(); ++i) {
    Object& tab = rateTabs[i]->Node();
    tab.SetActive(i < rates.size());
    if (i >= rates.size()) continue;
    // A floor that costs 10 keys asks 30 at rate 3. With 25 held, that tab shows the text for
    // lacking keys but can still be chosen; the start mask below then covers the button.
    const int cost = floor.key_cost * rates[i].key_rate;
    rateTabs[i]->SetTab(rates[i].id == rate.id);
    tab.Child("rate")->Find<Label>()->SetText(Localized("TOWER_RATE", rates[i].key_rate));
    tab.Child("tag/cost")
        ->Find<Label>()
        ->SetText(Localized(held < cost ? "TOWER_RATE_COST_LACKING" : "TOWER_RATE_COST", cost));
  }
  // These are the two conditions that SetOut tests again before it explains what is missing.
  startMask->SetActive(held < KeysNeeded() || !ClimbingParty().IsCompletePartyMember());
}

// Also the callback given to the party window, so a change made there reaches the members, the
// beast and the start mask together. The party list must hold an entry for each of its `kSize`
// places.
void OrdealRoomChallengePreparationPresenter::RefreshDungeonParty() {
  const std::vector<int>& party = ClimbingParty().rowIds;
  // The place that LeadingBonusPlace names shows its bonus unmasked, and the others show theirs
  // under the mask.
  for (int i = 0; i < RovoraEventParty::kSize; ++i)
    members.at(i)->Show(party[i], i == LeadingBonusPlace(party));
  beastStaysBehind->SetActive(!BeastJoins());
  UpdateScreen();
}

// The beast comes along only if the event's character is in the party.
bool OrdealRoomChallengePreparationPresenter::BeastJoins() const {
  return std::ranges::count(ClimbingParty().GetCharaIds(),
                            DataManager::rovoraEventDataTable().GetCharaId(event)) > 0;
}

int OrdealRoomChallengePreparationPresenter::KeysHeld() const {
  return DataManager::my_item().GetitemCount(TowerKey());
}

// An index past the list leaves the chosen rate alone, which also covers an empty list.
void OrdealRoomChallengePreparationPresenter::ChooseRate(int index) {
  if (index < std::ssize(rates)) rate = rates[index];
  UpdateScreen();
}

// Checks the party first, then the keys, and asks only about the first that fails. If both are in
// order, the warning of a nearly finished event comes next, and AskToEnter follows it.
void OrdealRoomChallengePreparationPresenter::SetOut() {
  if (!ClimbingParty().IsCompletePartyMember())
    return TowerQuestion::Ask(&Node(),
                              {Localized("TOWER_PARTY_SHORT_TITLE"), Localized("TOWER_PARTY_SHORT")});
  if (KeysHeld() >= KeysNeeded())
    return TowerQuestion::AskIfEventEndsSoon(&Node(), {this, &Self::AskToEnter});

  // The message names the shortfall, for example 5 when 30 are needed and 25 are held. The
  // exchange is mentioned only if the player has old keys to give.
  const bool has_old_keys = DataManager::my_item().GetitemCount(Util::dungeon_item) > 0;
  TowerQuestion::Ask(
      &Node(),
      {Localized("TOWER_KEYS_SHORT_TITLE"), Localized("TOWER_KEYS_SHORT", KeysNeeded() - KeysHeld()),
       has_old_keys ? Localized("TOWER_KEYS_SHORT_EXCHANGE",
                                DataManager::item_table().GetInfo(Util::dungeon_item).name)
                    : "",
       Localized("TOWER_TO_TOP")},
      {this,
       [this] { RovoraEventManager::Instance()->GoToTopScreen(Node().Find<RovoraEventScreenAnimator>()); }});
}

// Uses the answer read in Initialize, so switching the question off takes effect the next time
// this screen is initialised.
void OrdealRoomChallengePreparationPresenter::AskToEnter() {
  if (skips_question) return Enter();
  Instantiate<RovoraEventCharaFarewellConfirmView>(&Node())->Init({this, &Self::Enter}, floor.name);
}

// The new start and the chosen rate are noted before the scene is loaded, so that they are already
// set when it changes.
void OrdealRoomChallengePreparationPresenter::Enter() {
  DataManager::rovora_info().SetIsDungeonNewStart(true);
  DataManager::rovora_info().SetUseKeyID(rate.id);
  AudioManager::Instance()->PlaySe("rovora_dungeon_enter_se");
  SceneManager::Instance()->LoadScene("RovoraDungeon");
}

// Init hands over the refresh before Open shows the window at the wanted place.
void OrdealRoomChallengePreparationPresenter::OpenParty(ContinuousBattlePartyPos position) {
  const auto window = Instantiate<RovoraEventCharacterSelectView>(&Node());
  window->Init({this, &Self::RefreshDungeonParty});
  window->Open(position);
}

void OrdealRoomChallengePreparationPresenter::OpenDrops() {
  Instantiate<RovoraEventRewardInfoView>(&Node())->Initialize(PossibleDrops(event, floor.dungeon_id));
}

void OrdealRoomChallengePreparationPresenter::OpenTraits() {
  Instantiate<RovoraEventCharacteristicInfoView>(&Node())->Initialize(ExtractEffectiveCharacteristics(event));
}

void OrdealRoomChallengePreparationPresenter::OpenHighScore() {
  Instantiate<RovoraEventOrdealRoomHighScoreResultView>(&Node())->SetHighScoreInformation(
      DataManager::rovora_info().GetHighScore(floor.dungeon_id));
}

// The window is given one more than the number of clears so far, so 0 clears are shown as 1.
void OrdealRoomChallengePreparationPresenter::OpenBeastInfo() {
  const DungeonData& climbs = DataManager::rovora_info().dungeon_data;
  const auto window = Instantiate<BeastDetailWindow>(&Node());
  window->Init(climbs.beast_blessing_type, climbs.beast_blessing_clear_count + 1);
  window->Present();
}

// If the beast joins, its details open. Otherwise a question names the character it needs and can
// lead to the party window, at the leader's place.
void OrdealRoomChallengePreparationPresenter::OpenBeastOrCondition() {
  if (BeastJoins()) return OpenBeastInfo();
  const RovoraEventDataInfo& tower = DataManager::rovoraEventDataTable().GetInfo(event);
  const std::string& beast = DataManager::rovoraBeastTable().GetBeastName(tower.beast_id);
  const std::string& wizard = DataManager::chara_info_table().GetCharaInfo(tower.character_id).chara_name;
  TowerQuestion::Ask(&Node(),
                     {Localized("TOWER_BEAST"), Localized("TOWER_BEAST_CONDITION", beast, wizard),
                      Localized("TOWER_BEAST_CONDITION_NOTE", beast), Localized("TOWER_TO_PARTY")},
                     {this, [this] { OpenParty(ContinuousBattlePartyPos::Leader); }});
}

void OrdealRoomChallengePreparationPresenter::OpenKeyExchange() {
  RovoraEventManager::Instance()->OpenScreen(RovoraEventScreen::KeyExchange);
}

// The manager gets this screen's own animator, as it does when SetOut leads back to the top.
void OrdealRoomChallengePreparationPresenter::Back() {
  RovoraEventManager::Instance()->CloseScreen(Node().Find<RovoraEventScreenAnimator>());
}

}  // namespace velumen
