/*
 * Leads from the play button to the mission. A full party is sent first; then the mission's type
 * decides between the rivals' window and the question before the disaster, and any other type
 * opens nothing. Rivals are listed and their leaders' figures loaded before their window appears.
 * The items chosen in the row are kept in `MiniCharaData().useItemIds`, from where both windows
 * receive them.
 */
#include "game/minichara/mission/MissionStart.h"

#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/mission/MissionWindows.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/training/prep/items/ItemSelectSet.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<MissionStart> registered;

constexpr int kItemSlots = 3;

}  // namespace

void MissionStart::Init() {
  // Starts with {0, 0, 0}, so that items chosen for an earlier mission are not carried over. Each
  // later choice replaces the whole list.
  MiniCharaData().useItemIds.assign(kItemSlots, ItemID{0});
  Instantiate<ItemSelectSet>(itemSelectSet)
      ->Init(ItemType::mission, ResinId::none,
             {this,
              [](const ItemSelectSetData::Items& ids) {
                MiniCharaData().useItemIds.assign(ids.begin(), ids.end());
              }},
             &Node());
}

void MissionStart::RefreshPlayButton() { playButtonMask->SetActive(!MiniCharaData().CheckAllSetCards()); }

void MissionStart::OnPlayButton() {
  // Tested again here, so that starting does not depend on the mask being up to date.
  if (!MiniCharaData().CheckAllSetCards()) return;
  // The rivals' window begins a tutorial of its own; after a failure this one would only be in the way.
  DataManager::DestroyTutorialController();
  // The next window opens from the callback, so that it does not come before the parties have been
  // sent.
  MiniCharaData().CallPartyUpdateApi({this, [this] {
                                        const MissionStartType type =
                                            DataManager::story_to_read().miss_info.mission_type;
                                        if (type == MissionStartType::rival) OpenTrainingRivalSelectWin();
                                        if (type == MissionStartType::yakusai) OpenYakusaiConfirmWin();
                                      }});
}

void MissionStart::OpenTrainingRivalSelectWin() {
  const auto open = [this] {
    const auto window = Instantiate<MissionRivalWindow>(MissionRivalWindow::kTemplate, &Node());
    const PartyMiniCharaDataManager& data = MiniCharaData();
    // The window's own request for other rivals passes true, whatever is already held, and hands
    // in `loaded` to be called when their figures are there.
    window->SetTrainingRivalSelect(
        data.GetActualPartyTab(), data.GetAllParameter(),
        DataManager::story_to_read().miss_info.mission_stage_id, data.useItemIds, {},
        {this, [this](Callback<> loaded) { LoadRivalChara(true, std::move(loaded)); }});
  };
  // Forced when no rivals are held yet. With some in `enemy`, the flag is false, but the way
  // through `MissionRivalListApi` and the loading is the same.
  LoadRivalChara(DataManager::mission_select_info().enemy.empty(), {this, open});
}

void MissionStart::LoadRivalChara(bool forcePartyUpdate, Callback<> callback) {
  MiniCharaData().MissionRivalListApi(
      forcePartyUpdate, {this, [callback] {
                           // Has to come before the leaders are collected, so that the figures
                           // loaded belong to the tutorial's rivals.
                           if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission))
                             PartyMiniCharaDataManager::SetTutorialRivalData();
                           std::vector<std::string> leaders;
                           for (const auto& rival : DataManager::mission_select_info().enemy) {
                             // A rival without a party, or with an empty first place, adds no
                             // file. Of three rivals with one such, two files are loaded.
                             if (!rival.mission_characters.empty() && rival.mission_characters.front())
                               leaders.push_back(MiniKyaraFile(rival.mission_characters.front()->card_id));
                           }
                           // `callback` waits for the figures, not just for the list of rivals.
                           ResourceManager::Instance()->LoadObjectbyList(leaders, callback);
                         }});
}

void MissionStart::OpenYakusaiConfirmWin() {
  const PartyMiniCharaDataManager& data = MiniCharaData();
  Instantiate<MissionVisitWindow>(MissionVisitWindow::kTemplate, &Node())
      ->Init(data.GetActualPartyTab(), data.useItemIds, data.GetYakusaiTotalValue());
}

}  // namespace velumen
