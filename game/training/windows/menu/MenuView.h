#pragma once

#include <functional>

#include "game/training/model/ParamValue.h"
#include "game/training/windows/menu/ItemWindow.h"
#include "game/training/windows/menu/PartyWindow.h"
#include "game/training/windows/menu/SettingWindow.h"

namespace velumen::Ikusei {

class CharaInfoWindow;

/// The menu of a run and the windows behind it. Each takes the place of the main window and gives it back
/// when it closes, unless it was opened directly from the training screen. All of them dim the screen
/// themselves.
class MenuView : public Component {
 public:
  /// The first five ask for the data of a window; their answer is the call that opens it.
  struct Handlers {
    Callback<> onClickScoreButton;
    Callback<> onClickItemButton;
    Callback<> onClickSettingButton;
    Callback<> onClickCharaInfo;
    Callback<> onClickPartyDetail;
    Callback<> playInterruptionVoice;
    Callback<> onInterruption;
    Callback<> onDiscontinue;
    /// Items count from 1. Answer with `SetUnUseItemNum` and `CloseItemUseWindow`.
    Callback<int> onClickItemUse;
    /// Answer `onFixed` and `onCancel` with `CloseSettingWindow`.
    SettingWindow::Handlers setting;
  };

  void Initialize(const std::string& mainCardName, const ItemTable::Info& eventItemInfo,
                  const std::vector<ItemInfo>& itemInfoList, Handlers handlers);

  void OpenMainWindow();
  void CloseMainWindow();
  void CloseAllWindow();

  /// The sum of the parameters, and the score of the traits.
  void ShowSocreWindow(int score1, int score2);
  void ShowPartyWindow(bool isDirect);
  void ShowPartyDetail(const PartyWindow::Gifts& characteristicInfoList);
  void OpenItemWindow(bool available, const std::vector<ItemStateType>& itemStateList, bool isUsedEventItem,
                      bool isDirect);
  /// The menu does not come back.
  void CloseItemUseWindow(Callback<> onFinish = {});
  void SetUnUseItemNum(int num);
  void OpenSettingWindow(const SettingInfo& info, const IkuseiSettingInfo& ikuseiInfo,
                         SettingWindow::TabType tab, bool isDirect);
  void CloseSettingWindow();
  /// The settings of auto play, under a word about what it does.
  void OpenAutoWarningWindow(const SettingInfo& info, const IkuseiSettingInfo& ikuseiInfo);
  void OpenCharaInfoWindow(const ParamValue& param);

  void AddCharacteristic(CharacteristicId id);
  void DeleteCharacteristic(CharacteristicId id);

 private:
  /// A window takes the place of the main one; and leaves it again.
  void Enter(bool direct);
  void Leave();
  void CloseScoreWindow();
  void OnClickScore() { handlers.onClickScoreButton(); }
  void OnClickParty() { ShowPartyWindow(false); }
  void OnClickItem() { handlers.onClickItemButton(); }
  void OnClickSetting() { handlers.onClickSettingButton(); }
  void OnClickCharaInfo() { handlers.onClickCharaInfo(); }
  void OnClickInterruption();
  void OnClickDiscontinue();
  void Ask(const std::string& key, Callback<> ok);

  Link<QxWindow> window{this, "window"};
  Link<Object> itemUnUseNumImage{this, "itemUnUseNumImage"};
  Link<Object> debugButton{this, "debugButton"};
  Link<QxWindow> scoreWindow{this, "scoreWindow"};
  Link<Label> baseScore{this, "baseScore"};
  Link<Label> characteristicScore{this, "characteristicScore"};
  Link<Label> totalScore{this, "totalScore"};
  Link<ItemWindow> itemWindow{this, "itemWindow"};
  Link<PartyWindow> partyWindow{this, "partyWindow"};
  Link<SettingWindow> settingWindow{this, "settingWindow"};
  Link<CharaInfoWindow> charaInfoWindow{this, "charaInfoWindow"};
  Link<QxWindow> autoWarningWindow{this, "autoWarningWindow"};
  Operation close_all{this, "CloseAll", &MenuView::CloseAllWindow};
  Operation close_score{this, "CloseScore", &MenuView::CloseScoreWindow};
  Operation score{this, "Score", &MenuView::OnClickScore};
  Operation party{this, "Party", &MenuView::OnClickParty};
  Operation item{this, "Item", &MenuView::OnClickItem};
  Operation setting{this, "Setting", &MenuView::OnClickSetting};
  Operation chara_info{this, "CharaInfo", &MenuView::OnClickCharaInfo};
  Operation interruption{this, "Interruption", &MenuView::OnClickInterruption};
  Operation discontinue{this, "Discontinue", &MenuView::OnClickDiscontinue};

  Handlers handlers;
  bool is_direct = false;
};

}  // namespace velumen::Ikusei
