#pragma once

#include <memory>

#include "game/minichara/party/MiniCharaPartyEditView.h"

namespace velumen {

class PartyMiniCharaDataManager;

/// The older editor, which names parties and sends them out in one window. It does not wait for the server
/// when it closes: what was changed is sent as it goes, and whenever the program is put aside.
class MiniPartyEditWin : public MiniCharaPartyEditView {
 public:
  /// Prepares `MiniCharaData()` itself, and opens.
  void Init(Callback<> callback);
  void Close() override;
  void OpenPreMissionTutorial();

  void OnDestroy() override { CallPartyUpdateApi(); }
  void OnPause(bool paused) override;

 private:
  void PartyShown() override;
  void NormalClick(int slot) override;
  void ContinueTutorial() override;
  void InnerPass();
  void CallPartyUpdateApi() const;

  /// By its end another screen may have its own.
  std::shared_ptr<PartyMiniCharaDataManager> data;
};

}  // namespace velumen
