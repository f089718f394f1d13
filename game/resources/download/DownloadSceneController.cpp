/*
 * Runs the download scene: a routine starts the download chains in steps and waits until all is
 * finished, while OnFrame redraws the bars and the text from the same download object. EndDownload
 * installs the new version, refreshes what depends on the content and moves the player on; an
 * empty list goes there directly.
 */
#include "game/resources/download/DownloadSceneController.h"

#include <cmath>

#include "engine/device/Device.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/core/start/Environment.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/tables/MasterData.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/download/WizardCarousel.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/loading/ProgressBar.h"

namespace velumen {
namespace {

const Registered<DownloadSceneController> registered;

constexpr int kFewestChains = 3;
constexpr float kPauseBetweenChains = 0.3f;
constexpr float kPauseAtTheEnd = 1.5f;
constexpr float kSecondsADot = 0.6f;
constexpr int kMostDots = 3;

}  // namespace

void DownloadSceneController::OnStart() { Start(StartDownloadProcess()); }

Routine DownloadSceneController::StartDownloadProcess() {
  // OnFrame reads download without a check, so it must be filled before the first frame.
  download.emplace();
  log::Message("download system ready, need to download " + std::to_string(download->FileCount()));
  if (download->FileCount() == 0) {
    log::Message("ダウンロードリスト空、ダウンロードシーンにいるべきではない");
    co_return EndDownload();
  }
  const bool is_new_player = TutorialUtil::TutorialValue() <= TutorialUtil::flag_download;
  carousel->Show(is_new_player ? 1 : Service<Random>().Range(1, WizardCarousel::kWizards + 1));
  SceneManager::Instance()->FadeCurtainOut();
  AudioManager::Instance()->PlayHomeBgm();
  Service<Device>().KeepAwake(true);

  download->AddChains(1);
  co_await Seconds(kPauseBetweenChains);
  download->AddChains(kFewestChains - 1);
  co_await Seconds(kPauseBetweenChains);
  // Brings the total up to ChainsFor: if that is 8, the steps add 1, 2 and 5. ChainsFor must not
  // be below kFewestChains, or the number added turns negative.
  download->AddChains(BulkDownload::ChainsFor(Service<Device>().memory_mb, Util::isIOS()) - kFewestChains);
  co_await Until([this] { return download->IsFinished(); });
  co_await Seconds(kPauseAtTheEnd);
  EndDownload();
}

void DownloadSceneController::EndDownload() {
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_download) {
    TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_story2);
  }
  ContentUpdate::Instance()->Install(download->Version());
  ResourceManager::Instance()->Initialize();
  Service<MasterData>().Expire();
  Service<Device>().KeepAwake(false);
  carousel->Hush();
  TutorialUtil::LoadNextTutorial();
}

void DownloadSceneController::OnFrame() {
  // The time wraps at 3 * 0.6 = 1.8 s. At 1.3 s the division gives 2 after the cast, so two dots
  // join the fixed one in "Download.".
  download_text_time = std::fmod(download_text_time + Engine::Get().time.delta, kMostDots * kSecondsADot);
  download_text->SetText("Download." + std::string(static_cast<int>(download_text_time / kSecondsADot), '.'));
  total_bar->SetProgress(download->TotalProgress());
  single_bar->SetProgress(download->IsFinished() ? 1 : download->SingleProgress());
}

// Also lets the device sleep when the scene goes away before EndDownload.
void DownloadSceneController::OnDestroy() { Service<Device>().KeepAwake(false); }

}  // namespace velumen
