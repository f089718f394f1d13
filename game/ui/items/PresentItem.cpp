/*
 * Draws a reward cell and keeps its count and remaining time up to date. `Show` looks up a
 * reward's pictures and hands them to `Init`, which resets what an earlier filling left: the
 * details, the count's style and the countdown. The main picture is fitted in a callback, and the
 * remaining time is written by a routine that the cell can stop.
 */
#include "game/ui/items/PresentItem.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/words/Deadline.h"
#include "game/data/ServerClock.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {
namespace {

const Registered<PresentItem, PresentItemMask> registered;

constexpr float kSide = 120;
constexpr float kRoomWithoutFrame = 104;
// The count's badge grows to the left with the digits.
constexpr float kNarrowestCount = 32, kWidestCount = 72;
constexpr int kCalmFromDays = 4;

std::string TimeLeftText(TimeSpan left) {
  if (left <= TimeSpan{}) return Localized("HOME_GAME_PRESENT_ITEM_REMAIN_OVER");
  const auto words = [](int number, const char* unit) {
    return Localized("HOME_GAME_PRESENT_ITEM_REMAIN_TEXT") + std::to_string(number) + Localized(unit);
  };
  // Whole units are shown, the largest that is not zero: 23.5 hours read as 23 hours, and half a
  // minute as 0 minutes.
  if (left.Days() > 0) {
    const std::string days = words(left.Days(), "HOME_GAME_PRESENT_ITEM_REMAIN_DAY");
    return left.Days() >= kCalmFromDays ? "<color=#2f3549>" + days + "</color>" : days;
  }
  return left.Hours() > 0 ? words(left.Hours(), "HOME_GAME_PRESENT_ITEM_REMAIN_HOUR")
                          : words(left.Minutes(), "HOME_GAME_PRESENT_ITEM_REMAIN_MINUTE");
}

}  // namespace

void PresentItem::Show(const RewardInfo& reward, DateTime day) {
  Init(DataManager::GetRewardInfoSpriteNames(reward), reward.count, day);
  // Must follow `Init`, which clears the id. Other rewards keep the cleared id 0, for which
  // `OpenItemInfo` does nothing.
  if (reward.type == RewardType::item) details_of = ItemID(reward.id);
}

void PresentItem::Init(const DataManager::RewardSpriteNames& sprites, int count, DateTime day,
                       bool day_count_active) {
  details_of = {};
  ShowPicture(frame, sprites.frame);
  const float room = sprites.frame.empty() ? kRoomWithoutFrame : kSide;
  // An icon without a sheet is loaded under its own name. The fit waits for the callback because
  // it needs the picture's native size.
  ShowPictureFromSheet(main_img, sprites.sheet.empty() ? sprites.icon : sprites.sheet, sprites.icon,
                       PictureSize::Native, {this, [this, room] { FitPicture(room); }});

  ShowPicture(frame_count, sprites.count_frame);
  counts = sprites.count_frame.empty() ? Counts::Bare : Counts::OnBadge;
  RefreshCount(count);

  // Stops the countdown of an earlier filling, which would otherwise go on writing its own
  // deadline into the same label.
  DisableDayCount();
  if (day_count_active && IsDeadline(day) && DataManager::GetAcutalServerTime() <= day) {
    day_count->Node().SetActive(true);
    counting_down = Start(CalcDayCount(day));
  }
}

void PresentItem::FitPicture(float room) {
  Place& place = main_img->Node().place;
  // Shrinks but never enlarges: with room for 120, a picture of 240 by 160 gets the scale 0.5, and
  // one of 80 by 80 keeps 1.
  place.SetScale(room / std::max({room, place.Size().x, place.Size().y}));
}

// A badge shows from 1 up, a bare number from 2. After `DisableCount` neither comes back until
// `Init` chooses the style again.
void PresentItem::RefreshCount(int new_count) {
  const bool has_badge = counts == Counts::OnBadge && new_count >= 1;
  frame_count->Node().SetActive(has_badge);
  // One card or title needs no number.
  count_num->Node().SetActive(has_badge || (counts == Counts::Bare && new_count > 1));
  count_num->SetText(std::to_string(new_count));
  const float width = std::clamp(count_num->PreferredWidth(), kNarrowestCount, kWidestCount);
  // The badge's picture is as wide as the cell at the narrowest count: a number 50 wide gives 120
  // + 50 - 32 = 138, and the widest gives 160.
  frame_count->Node().place.SetWidth(kSide + width - kNarrowestCount);
}

void PresentItem::DisableCount() {
  counts = Counts::Not;
  frame_count->Node().SetActive(false);
  count_num->Node().SetActive(false);
}

void PresentItem::DisableDayCount() {
  counting_down.Stop();
  day_count->Node().SetActive(false);
}

void PresentItem::DontTap() { thisbutton->TargetImage()->SetTakesTouches(false); }

void PresentItem::SetVisibleKakuteiLabel(bool isVisible) { kakutei_img->SetActive(isVisible); }

// Ends after one text while whole days are left, so such a label stays as it is until the cell is
// filled again. Below a day it is rewritten every 60 real seconds, up to and including the text
// for expired.
Task PresentItem::CalcDayCount(DateTime date) {
  for (;;) {
    const TimeSpan left = DataManager::GetTimeDifference(date);
    day_count->SetText(TimeLeftText(left));
    if (left <= TimeSpan{} || left.Days() > 0) co_return;
    co_await RealSeconds(60);
  }
}

void PresentItem::OpenDetails() { DataManager::OpenItemInfo(details_of); }

void PresentItemMask::Init(Vec2 maskScale, std::optional<Color> color) {
  // Without a color from the caller, the one set in the template applies.
  SetMaskColor(color.value_or(*maskColor));
  Node().place.SetScale(maskScale);
  Node().SetSiblingIndex(-1);
}

void PresentItemMask::SetMaskColor(Color color) { maskImage->SetColor(color); }

}  // namespace velumen
