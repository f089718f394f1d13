#pragma once

#include <string>
#include <vector>

#include "engine/time/Called.h"
#include "game/data/RewardInfo.h"
#include "game/resources/sound/CommonSounds.h"
#include "game/ui/notices/NoticeWindow.h"

namespace velumen {

class CellList;
class Label;
class PresentItem;
class RewardLight;

/// A row of a list of rewards: picture, name and count.
class CommonItemSlot : public Component {
 public:
  void Init(const RewardInfo& reward);
  /// For a fortune slip (omikuji): the count has no colour of its own.
  void InitOmikuhi(const RewardInfo& reward);

 private:
  void Fill(const RewardInfo& reward, const char* form);

  Link<PresentItem> icon{this, "icon"};
  Link<Label> itemName_Count{this, "itemName_Count"};
};

/// Says what a login bonus has given: one reward in its light, or a list that scrolls from six on.
class ItemGetWindow : public NoticeWindow {
 public:
  struct Content {
    std::vector<RewardInfo> rewards;
    std::string title;
    std::string description;
    CommonSE sound = CommonSE::item_get;
    std::string name;  ///< of a single reward, in place of its own
  };
  /// Opens it. `closed` comes once.
  void Init(Content content, Callback<> closed);

  /// For a routine: opens one and waits for it.
  static Called Shown(Object& parent, Content content);

 private:
  Link<Label> title{this, "title"};
  Link<Label> description{this, "description"};
  Link<RewardLight> light{this, "light"};
  Link<CellList> list{this, "list"};
};

}  // namespace velumen
