#pragma once

#include <optional>
#include <set>
#include <string>

#include "engine/templates/Link.h"
#include "game/core/endpoints/ProfileChange.h"
#include "game/data/Ids.h"

namespace velumen {

class BackgroundTab;
class BgmTab;
class CharacterTab;
class QxTabButton;
enum class HomeCardStatus : int;

/// The display settings: who stands at home and how, before which background, to which music. Its tabs write
/// each choice into the player's records at once; on closing it sends what differs, and takes back what the
/// server refuses.
class HomePartnerSelectWin : public Component {
 public:
  enum class TabType { Character, Background, BGM };

  /// Loads its icons and opens. It stays, behind a blocker, until `closeCallback` calls what it is given.
  /// `partner_restored`: the choice of partner was refused, and the records hold the former one again.
  void Init(Callback<Callback<>> closeCallback, Callback<> partner_restored = {});
  /// Asking twice does no harm.
  void Close();

  void OnDestroy() override;
  /// A pause leaves the choice open; the program's end closes it.
  void OnPause(bool) override;

 private:
  struct Partner {
    int row_id;
    SpecialIllustId special_illust_id;
    HomeCardStatus status;
  };

  void OpenLoaded();
  void ClickTab(TabType tab);
  void OnPreviewButton();
  void SendProfile() const;
  void SendPartner() const;
  void EndOfClose();
  void UnloadFile();

  Links<QxTabButton> upperTabButtons{this, "tabButton"};
  Link<CharacterTab> character_tab{this, "characterTab"};
  Link<BackgroundTab> background_tab{this, "backgroundTab"};
  Link<BgmTab> bgm_tab{this, "bgmTab"};
  Link<Object> tapCurtain{this, "tapCurtain"};
  Operation click_tab{this, "ClickTab", &HomePartnerSelectWin::ClickTab};
  Operation preview{this, "OnPreviewButton", &HomePartnerSelectWin::OnPreviewButton};
  Operation close{this, "CloseWindow", &HomePartnerSelectWin::Close};

  Callback<Callback<>> closeCallback;
  Callback<> partner_restored;
  TabType selectTabId = TabType::Character;
  Partner server_setting{};
  std::optional<ProfileChange> profile;  // none until it has opened
  std::set<std::string> unloadFileNameList;
  bool closing = false;
};

}  // namespace velumen
