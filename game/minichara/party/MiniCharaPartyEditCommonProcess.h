#pragma once

#include "game/minichara/party/MiniPartyBoard.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// What every editor of mission parties does: tabs, slots, automatic formation, the skills. It edits the
/// working copy of `MiniCharaData()`, which the host has prepared with `InitPartyEdit`.
class MiniCharaPartyEditCommonProcess : public QxWindow {
 public:
  /// Sends what was changed. Once the server has it, the editor calls back and goes for good.
  virtual void Close();
  void OnPause(bool paused) override;

 protected:
  void InitCommon(Callback<> callback, bool tokkouActiveFlag);
  void RefreshBunnerCard();
  /// After every change, and when another party is opened.
  virtual void PartyShown() = 0;
  virtual void NormalClick(int slot);
  /// The slot's picker hands the first mission's tutorial back.
  virtual void ContinueTutorial() {}

  Link<MiniPartyBoard> board{this, "board"};
  Link<Object> autoButton{this, "autoButton"};
  Callback<> closeCallback;

 private:
  void OpenParty(int partyNum);
  void LongClick(int slot);
  void SkillInfo();
  void SetAutoParty();

  Links<QxTabButton> partyTab{this, "partyTab"};
  Operation back{this, "Back", &MiniCharaPartyEditCommonProcess::Close};
  Operation open_party{this, "OpenParty", &MiniCharaPartyEditCommonProcess::OpenParty};
  Operation skill_info{this, "SkillInfo", &MiniCharaPartyEditCommonProcess::SkillInfo};
  Operation auto_party{this, "SetAutoParty", &MiniCharaPartyEditCommonProcess::SetAutoParty};

  bool showTokkou = false;
};

}  // namespace velumen
