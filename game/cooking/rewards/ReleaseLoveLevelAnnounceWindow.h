#pragma once

#include "game/data/player/cooking/CookingInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class FaceRow;
class Label;

/// Some wizards' affection can now rise to a further level. Fill it and present it.
class ReleaseLoveLevelAnnounceWindow : public QxWindow {
 public:
  void Init(const CookingInfo::MaxUpInfo::AffectionInfo& info);

 private:
  Link<Label> levelText{this, "levelText"}, descriptionText{this, "descriptionText"};
  Link<Object> itemParent{this, "itemParent"};
  Link<FaceRow> faces{this, "faces"};
};

}  // namespace velumen
