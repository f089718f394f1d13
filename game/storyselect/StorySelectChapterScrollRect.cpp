/*
 * Keeps a vertical column of entries whose scroll position `at` is measured in entries, so that
 * 2.0 puts entry 2 in the middle. Drag, wheel and tap change the choice through Select, which
 * redraws and reports, while Place moves the objects. `chosen` can therefore run ahead of `at`
 * until the tween started by MoveTo catches up. Init has to come first, as it supplies the two
 * callbacks.
 */
#include "game/storyselect/StorySelectChapterScrollRect.h"

#include <algorithm>

#include "engine/values/Numbers.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<StorySelectChapterScrollRect> registered;

}  // namespace

void StorySelectChapterScrollRect::Init(int count, int first, Draw draw, Callback<int> selected) {
  snapping.Kill();
  for (const Ref<Object>& old : std::exchange(entries, {})) old->Destroy();
  draw_entry = std::move(draw);
  updateCallback = std::move(selected);
  chosen = std::clamp(first, 0, std::max(0, count - 1));
  for (int index = 0; index < count; ++index) {
    const Ref<Object> made = entries.emplace_back(entry.Make(parent));
    made->name = "entry" + std::to_string(index);
    // The tap is added before draw_entry runs, so `draw` finds it on the button and can replace
    // it.
    made->FindBelow<QxButton>()->OnClick.Add(this, [this, index] { MoveTo(index); });
    draw_entry(*made, index, index == chosen);
  }
  Place(static_cast<float>(chosen));
  // This first report does not go through Select, so it comes without the sound. An empty column
  // reports nothing.
  if (count > 0) updateCallback(chosen);
}

int StorySelectChapterScrollRect::CalcNextChapter(float before, float after, float threshold) {
  // `before` can be a fraction, because a drag may catch the column in the middle of a snap.
  if (std::abs(after - before) <= threshold) return RoundHalfToEven(before);
  return after > before ? CeilToInt(after) : FloorToInt(after);
}

void StorySelectChapterScrollRect::OnBeginDrag(const PointerEvent&) {
  snapping.Kill();
  beforePosition = at;
}

void StorySelectChapterScrollRect::OnDrag(const PointerEvent& event) {
  if (entries.size() < 2) return;
  // Measured from the press and not from the last event. With a pitch of 89, a pull of 89 upwards
  // is one entry further.
  const float pulled = beforePosition + (event.position.y - event.press_position.y) / pitch;
  const float within = std::clamp(pulled, 0.0f, static_cast<float>(Last()));
  // Past an end the column follows at a quarter of the pull: -1 is shown as -0.25, and from -2 on
  // it stays at -0.5.
  Place(within + std::clamp((pulled - within) / 4, -0.5f, 0.5f));
  Select(CalcNextChapter(beforePosition, within, thresholdValue));
}

void StorySelectChapterScrollRect::MoveTo(int index) {
  if (entries.empty()) return;
  // Select comes first because it limits the index. A wheel step past the last entry thus snaps
  // back to the last one.
  Select(index);
  snapping.Kill();
  snapping = Count(at, static_cast<float>(chosen), 0.3f, {this, &StorySelectChapterScrollRect::Place});
}

void StorySelectChapterScrollRect::Select(int index) {
  // Needs at least one entry, or the limits of the clamp would be 0 and -1. MoveTo and OnDrag
  // check this before they call.
  const int before = std::exchange(chosen, std::clamp(index, 0, Last()));
  if (chosen == before) return;
  draw_entry(*entries[before], before, false);
  draw_entry(*entries[chosen], chosen, true);
  updateCallback(chosen);
  AudioManager::Instance()->PlaySe("story_select_se");
}

void StorySelectChapterScrollRect::Place(float position) {
  at = position;
  for (int index = 0; index <= Last(); ++index)
    entries[index]->place.SetAnchoredY((at - static_cast<float>(index)) * pitch);
  // With eight entries and 2.5, position 3 shows both arrows, since 3 entries lie above and 4
  // below; position 5 hides the lower one.
  up->SetActive(at >= arrowsFrom);
  down->SetActive(static_cast<float>(Last()) - at >= arrowsFrom);
}

}  // namespace velumen
