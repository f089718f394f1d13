#pragma once

#include <optional>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"
#include "game/data/RewardDisplay.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// The cell in which every list and window shows an item or another reward: frame, picture, count, and the
/// time that is left. It is 120 square, its paper 96; scale it for another size. It may be filled again.
///
///     <PresentItem name="prize"/>        prize->Show(reward);
class PresentItem : public Component {
 public:
  /// With the reward's own pictures; a tap on an item opens its details. `day`: when it expires.
  void Show(const RewardInfo& reward, DateTime day = {});
  /// With any pictures, which appear as soon as they are loaded; a tap does what the caller adds to
  /// `thisbutton`. A count below 1 is not seen, nor is a `day` that has passed.
  void Init(const DataManager::RewardSpriteNames& sprites, int count, DateTime day = {},
            bool day_count_active = true);

  void RefreshCount(int new_count);
  void DisableCount();
  void DisableDayCount();
  /// Touches go to what lies behind it.
  void DontTap();
  /// The mark "guaranteed" (kakutei).
  void SetVisibleKakuteiLabel(bool isVisible);

  Link<QxButton> thisbutton{this, "thisbutton"};

 private:
  void FitPicture(float room);
  Task CalcDayCount(DateTime date);
  void OpenDetails();

  Link<Image> frame{this, "frame"};
  Link<Image> main_img{this, "main_img"};
  Link<Image> frame_count{this, "frame_count"};
  Link<Object> kakutei_img{this, "kakutei_img"};
  Link<Label> count_num{this, "count_num"};
  Link<Label> day_count{this, "day_count"};
  Operation open_details{this, "OpenDetails", &PresentItem::OpenDetails};

  enum class Counts { Not, Bare, OnBadge } counts = Counts::OnBadge;
  ItemID details_of{};
  Running counting_down;
};

/// Darkens or tints a cell, as for a reward that was received: `Instantiate<PresentItemMask>(cell)->Init()`.
class PresentItemMask : public Component {
 public:
  void Init(Vec2 maskScale = {1, 1}, std::optional<Color> color = {});
  void SetMaskColor(Color color);

 private:
  Link<Image> maskImage{this, "maskImage"};
  Setting<Color> maskColor{this, "maskColor", {0, 0, 0, 0.4f}};
};

}  // namespace velumen
