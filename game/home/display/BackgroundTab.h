#pragma once

#include "game/home/display/CollectionTab.h"

namespace velumen {

/// The tab of the display settings that chooses the background. The scene behind it follows at once.
class BackgroundTab : public CollectionTab {
 public:
  void SetBackgroundData();
  /// The picture of the chosen one for this hour, whatever stands in for it today.
  static std::string PictureName();

 private:
  void BackgroundClick(const Choice& choice);
  void ShowChosen();
  std::vector<Choice> OwnedButNotOffered() const override;

  Link<Label> bgNameText{this, "bgNameText"};
};

}  // namespace velumen
