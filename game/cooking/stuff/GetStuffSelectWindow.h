#pragma once

#include <string>

#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"
#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class Image;
class Label;

/// One place where an ingredient (stuff) is found.
struct StuffSource {
  /// A training spot, a mission's stage, the event's disaster.
  enum class StageType { Ikusei, Mission, Yakusai };

  StageType type{};
  int id = 0;
  std::string name;
};

class GetStuffBoxController : public Component {
 public:
  void Show(const StuffSource& source);
  void OnFrame() override;

 private:
  Link<Image> titleBgImage{this, "titleBgImage"}, iconImage{this, "iconImage"};
  Link<Label> titleText{this, "titleText"}, stageTitleText{this, "stageTitleText"},
      rankText{this, "rankText"}, limitTimeText{this, "limitTimeText"};
  Link<Object> eventIconObj{this, "eventIconObj"}, lockObj{this, "lockObj"};
  Setting<std::vector<std::string>> titleBgColor{this, "titleBgColor"};
};

/// Lists those places, and takes the player there.
class GetStuffSelectWindow : public QxWindow {
 public:
  /// For one that is found nowhere the player is told so, and it gives false.
  static bool OpenFor(ItemID item, const Ref<Object>& parent, Callback<> closing = {});

 private:
  void Init(ItemID item);
  void ChangeScreen(const StuffSource& source);
  Routine GoToStage(MissionStageId stage);

  Link<CellList> list{this, "list"};
  Link<Object> sheet{this, "windowObject"};
};

}  // namespace velumen
