#pragma once

#include <functional>
#include <set>
#include <vector>

#include "engine/values/DateTime.h"
#include "engine/values/OrderedMap.h"
#include "game/data/CharaId.h"
#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class Label;
class PhonographContent;
class QxTabButton;

/// The voices of one character in three tabs, to choose, star, filter (shibori) and buy. Purchases go to the
/// server at once; choice and stars are its owner's to send.
class PhonographSelectVoiceWin : public QxWindow {
 public:
  struct Owner {
    /// None for the usual voice.
    Callback<PhonographId> chosen;
    Callback<PhonographId> starred;
    /// The player's voices with their stars.
    std::function<const OrderedMap<PhonographId, bool>&()> voices;
    Callback<const std::vector<PhonographId>&> bought;
    /// The window wants to close, and does when it is called back.
    Callback<Callback<>> closing;
  };
  /// Opens it.
  void Init(CharaId chara, Owner to);
  /// The program's end leaves the window, too.
  void OnPause(bool) override;

  /// Where the list stands at first, with the voice that plays at `index`: 1 is the top.
  static float ScrollPosition(int index, int count);

 private:
  enum Tab { kSeason = 1, kBirthday, kReward };

  std::vector<PhonographId> VoicesOf(int of_tab, bool owned_only) const;
  std::vector<PhonographId> GetPhonographIdLIst() const { return VoicesOf(tab, tab == kReward); }
  void OnTabButton(int to);
  void UpdateContent();
  void UpdateContentCount();
  void Draw(PhonographContent& cell, PhonographId voice);
  void OnContentButton(PhonographId voice);
  void OnDefaultButton() { OnContentButton(PhonographId::none); }
  void OnShiboriButton();
  void BuyVoice(PhonographId voice);
  void BuyCallBack(const std::vector<PhonographId>& voices);
  void Leave();
  void SaveMarks();

  Link<CellList> contentLoop{this, "voices"};
  Links<QxTabButton> tabs{this, "voiceTab"};
  Link<QxTabButton> shiboriTabButton{this, "filterButton"};
  Link<Label> contentCountText{this, "voiceCount"};
  Link<Object> notText{this, "noVoices"}, shiboriText{this, "noMatch"};
  Operation select_tab{this, "OnTabButton", &PhonographSelectVoiceWin::OnTabButton};
  Operation usual{this, "OnDefaultButton", &PhonographSelectVoiceWin::OnDefaultButton};
  Operation filter{this, "OnShiboriButton", &PhonographSelectVoiceWin::OnShiboriButton};
  Operation leave{this, "Leave", &PhonographSelectVoiceWin::Leave};

  Owner owner;
  CharaId charaId{};
  DateTime accessTime;
  int tab = 0;
  std::set<int> seen_tabs;
};

}  // namespace velumen
