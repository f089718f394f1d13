#pragma once

#include "engine/templates/Link.h"
#include "game/training/places/houboku/HoubokuDataManager.h"

namespace velumen {
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

/// Empty for neither.
std::string PictureOf(SheepType sheep);
std::string NameOf(WhiteSheepHyouka grade);

/// Shows as much of a pasture as its template has room for.
class HoubokuPasture : public Component {
 public:
  void Show(const BokusoutiInfo& info);

 private:
  Link<Label> placeName{this, "placeName"};
  Link<Image> sheepIcon{this, "sheepIcon"};
  OptionalLink<Image> placeIcon{this, "placeIcon"};
  OptionalLink<Image> placeImage{this, "placeImage"};
  OptionalLink<Label> description{this, "description"};
  OptionalLink<Label> consumeFeedByTurn{this, "consumeFeedByTurn"};
};

/// The place's panel: the flock on its pasture, and on the fence the pastures that it can move to.
class HoubokuTerminal : public Component {
 public:
  Links<QxButton> slots{this, "pasture"};

  /// With none of them chosen.
  void Show(const HoubokuDataManager& run);
  void SelectMiniIcon(int idx);

 private:
  Link<HoubokuPasture> current{this, "currentPasture"};
  Link<Label> whiteSheepCount{this, "whiteSheepCount"};
  Link<Label> blackSheepCount{this, "blackSheepCount"};
  Link<Label> whiteSheepHyouka{this, "whiteSheepHyouka"};
  Link<Label> blackSheepHyouka{this, "blackSheepHyouka"};
  Link<Object> notHaveKouhoti{this, "notHaveKouhoti"}, pickHint{this, "pickHint"};
};

/// The flock's size among the action buttons, and whether the weather is about to change.
class HoubokuSheepCountView : public Component {
 public:
  void Show(const HoubokuDataManager& run);

 private:
  Link<Label> whiteSheepCount{this, "whiteSheepCount"};
  Link<Label> blackSheepCount{this, "blackSheepCount"};
  Link<Object> weatherBadge{this, "weatherBadge"};
};

}  // namespace velumen::Ikusei
