#pragma once

#include <vector>

#include "game/home/profile/ProfileEditor.h"

namespace velumen {

class QxTabButton;
class TitleContentLoopVertical;

/// The two titles (shougou) that a player wears, in slots 1 and 2.
struct WornTitles {
  ShougouId first{}, second{};

  /// A title of the other slot changes places with this one's, unless that would leave the first empty.
  void Choose(int slot, ShougouId id);
  bool operator==(const WornTitles&) const = default;
};

/// Lists the titles, and lets the player pick one for a slot of the profile.
class TitleWindow : public ProfileEditor {
 public:
  /// `callback` comes when the server has taken the choice.
  void Init(int slot, Callback<> callback);
  void OKButton();

 private:
  std::vector<ShougouId> ListedTitles() const;
  void SetShougou();
  void TapShougou(ShougouId id);
  void LongTapShougou(ShougouId id);
  void OnGetOnlyAppearButton();
  void CancelButton();
  void SaveGetShougou() const;

  Link<TitleContentLoopVertical> contentLoop{this, "titles"};
  Link<QxTabButton> getButton{this, "ownedOnly"};
  Operation ok{this, "OKButton", &TitleWindow::OKButton};
  Operation cancel{this, "CancelButton", &TitleWindow::CancelButton};
  Operation filter{this, "OnGetOnlyAppearButton", &TitleWindow::OnGetOnlyAppearButton};

  int nowEditShougouNum = 1;
  bool isGetOnly = false;
  std::vector<ShougouId> alreadyGetShouguList;
};

}  // namespace velumen
