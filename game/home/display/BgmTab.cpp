/*
 * Lists the music tracks, stores the chosen one and plays samples. SetBgmData fills the base
 * class's list and wires two clicks: one on a name changes the chosen track, one on the play
 * button starts or ends a sample. The list's playing id marks the wanted sample;
 * StopDemoPlayHomeBgm clears it and brings the home music back after the fade.
 */
#include "game/home/display/BgmTab.h"

#include "engine/text/Label.h"
#include "game/core/preferences/PPKeys.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/home/BgmInfo.h"
#include "game/data/tables/home/BgmTable.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<BgmTab> registered;

constexpr float kSampleLength = 9, kSampleFade = 0.5f;

const BgmTable::Info& Track(BgmId id) { return DataManager::bgm_table().GetInfo(id, false); }

/// Everybody is given the first track: whoever holds none has a home answer from before there was music.
bool IsHomeAnswerStale() {
  // The table is checked for rows before the default track's start time is read from it.
  return DataManager::bgm_info().GetList().empty() && !DataManager::bgm_table().GetIdList_All().empty() &&
         DataManager::GetAcutalServerTime() >= Track(BgmId::defaultHomeBgm).start_time;
}

void PlayChosen() { AudioManager::Instance()->PlayHomeBgm({}, AudioManager::kUsualFade, true); }

}  // namespace

bool BgmTab::SetBgmData() {
  if (IsHomeAnswerStale()) {
    const Ref<SceneManager> scenes = SceneManager::Instance();
    ShowOkNotice(Localized("HOME_PARTNER_SELECT_SUCCESS_MESSAGE"),
                 {scenes, [=] { scenes->LoadScene("Home"); }});
    return false;
  }
  // A reference, so the default replaces none in main_info itself, and the list and the event
  // below use the same id.
  BgmId& chosen = DataManager::main_info().bgm_id;
  if (chosen == BgmId::none) chosen = BgmId::defaultHomeBgm;

  std::vector<Choice> tracks;
  for (const BgmId id : DataManager::bgm_table().GetIdList_HomeSetting()) {
    const BgmTable::Info& row = Track(id);
    tracks.push_back({ToInt(id), row.bgm_name, row.image_name, row.description, row.sort_no,
                      DataManager::bgm_info().HasBgm(id)});
  }
  ShowCollection(tracks, ToInt(chosen), PPKeys::BgmSortType, {this, &BgmTab::BgmNameClick},
                 {this, &BgmTab::BgmPlayClick});
  OnChosen.Fire(Track(chosen).file_name);
  return !tracks.empty();
}

void BgmTab::BgmNameClick(const Choice& choice) {
  // Clicks during a fade are dropped, so that they can't start a second change of music on top of
  // the first.
  if (AudioManager::Instance()->IsBgmFading() || choice.id == list->Selected()) return;
  list->Select(choice.id);
  DataManager::main_info().bgm_id = BgmId{choice.id};
  OnChosen.Fire(Track(BgmId{choice.id}).file_name);
  // Stopping a sample ends in PlayChosen anyway, so just one of the two is called.
  list->Playing() ? StopDemoPlayHomeBgm() : PlayChosen();
}

void BgmTab::BgmPlayClick(const Choice& choice) {
  const Ref<AudioManager> audio = AudioManager::Instance();
  if (audio->IsBgmFading()) return;
  if (choice.id == list->Playing()) return StopDemoPlayHomeBgm();
  list->SetPlaying(choice.id);
  OnChosen.Fire(Track(BgmId{choice.id}).file_name);

  // The mark may change while the old sample fades: if this was made for track 3 and
  // StopDemoPlayHomeBgm has since set the mark to 0, the ids differ and nothing plays.
  const Callback<> play(this, [=, this, id = choice.id] {
    if (list->Playing() == id) audio->PlayBgmDemo(BgmId{id}, kSampleLength, kSampleFade);
  });
  audio->IsPlayingDemo() ? audio->StopBgmDemo(AudioManager::kUsualFade, play) : play();
}

// It goes by the mark, not by what is heard: a sample may still be loading, or waiting for a fade.
void BgmTab::StopDemoPlayHomeBgm() {
  if (!list->Playing()) return;
  list->SetPlaying(0);
  const Ref<AudioManager> audio = AudioManager::Instance();
  audio->StopBgmDemo(AudioManager::kUsualFade, {audio, [] { PlayChosen(); }});
}

}  // namespace velumen
