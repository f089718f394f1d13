#pragma once

#include <optional>

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/resources/content/BulkDownload.h"

namespace velumen {

class Label;
class ProgressBar;
class WizardCarousel;

/// The scene "Download": it fetches what the download prompt has planned while the player leafs through the
/// wizards, and then sends him on.
class DownloadSceneController : public SingletonComponent<DownloadSceneController> {
 public:
  void OnStart() override;
  void OnFrame() override;
  void OnDestroy() override;

 private:
  Routine StartDownloadProcess();
  void EndDownload();

  Link<WizardCarousel> carousel{this, "carousel"};
  Link<ProgressBar> total_bar{this, "totalBar"};
  Link<ProgressBar> single_bar{this, "singleBar"};
  Link<Label> download_text{this, "downloadText"};
  std::optional<BulkDownload> download;
  float download_text_time = 0;
};

}  // namespace velumen
