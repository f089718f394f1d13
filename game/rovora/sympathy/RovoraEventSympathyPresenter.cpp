/*
 * Counts a granted gain up on the gauge, one level at a time, and then settles on the player's
 * record. InjectExperience starts Gain, which races CountUp against a skip; both ways of ending go
 * through PlayTalks, and talked_level keeps a talk from being begun twice. InjectDataPack has to
 * come before Initialize, which draws the pack and takes its level as already talked about.
 */
#include "game/rovora/sympathy/RovoraEventSympathyPresenter.h"

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "engine/values/Numbers.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/sympathy/RovoraEventSympathyView.h"
#include "game/rovora/tables/RovoraSympathyTable.h"

namespace velumen {
namespace {

const Registered<RovoraEventSympathyPresenter> registered;

}  // namespace

SympathyDataPack::SympathyDataPack(int currentExp, int currentLevel, Talks talks)
    : CurrentExp(currentExp),
      CurrentLevel(currentLevel),
      ExpToNextLevel(DataManager::rovoraSympathyTable().GetExpToNextLevel(currentLevel)),
      MaxLevel(DataManager::rovoraSympathyTable().GetMaxLevel()),
      OnOpenMiniConversation(std::move(talks)) {}

// The highest level has no next one to divide by, so it counts as full. The clamp matters during a
// gain, when 225 of 100 must show as 1.
float SympathyDataPack::Fill() const {
  return IsMax() ? 1 : Clamp01(static_cast<float>(CurrentExp) / static_cast<float>(ExpToNextLevel));
}

void RovoraEventSympathyPresenter::Initialize() {
  View()->Initialize();
  talked_level = pack.CurrentLevel;
  Draw();
}

Running RovoraEventSympathyPresenter::InjectExperience(int addExp) {
  // Cleared before the start, so that a skip left over from an earlier gain does not cut this one
  // short.
  is_skipped = false;
  return Start(Gain(addExp));
}

void RovoraEventSympathyPresenter::SetActiveObjects(bool isActive) {
  View()->SetActiveLevelMax(isActive && pack.IsMax());
}

Task RovoraEventSympathyPresenter::Gain(int exp) {
  if (pack.IsMax()) co_return;
  // FirstOf gives the index of the one that ended first: 0 means the count ran to its end. After a
  // skip the values come from the player's record, which must therefore hold the gain already.
  if (co_await FirstOf(CountUp(exp), Until([this] { return is_skipped; })) == 0) co_return;

  const auto [level, total] = DataManager::rovora_info().rovora_common;
  pack = {DataManager::rovoraSympathyTable().GetCurrentExp(level, total), level, pack.OnOpenMiniConversation};
  Draw();
  co_await PlayTalks();
}

Task RovoraEventSympathyPresenter::CountUp(int exp) {
  // The sum is taken as a double, so two large ints cannot overflow.
  pack.CurrentExp = TruncateToInt(static_cast<double>(pack.CurrentExp) + exp);
  for (bool is_first = true; !pack.IsMax(); is_first = false) {
    co_await View()->UpdateExpBarAnimation(pack.Fill(), is_first);
    if (pack.CurrentExp < pack.ExpToNextLevel) co_return;

    // The surplus moves on to the next level, and the constructor looks up that level's own need.
    // With 100 per level, 225 at level 1 becomes 125 at level 2, then 25 at level 3.
    pack = {pack.CurrentExp - pack.ExpToNextLevel, pack.CurrentLevel + 1, pack.OnOpenMiniConversation};
    View()->SetLevelText(pack.CurrentLevel);
    View()->SetExpBarFillAmount(pack.IsMax() ? 1 : 0);
    co_await View()->ShowLevelUpAnimation(!pack.IsMax());
    View()->SetActiveLevelMax(pack.IsMax());
    co_await PlayTalks();
  }
}

Task RovoraEventSympathyPresenter::PlayTalks() {
  // The level is noted before the talks begin, so a skip while they run does not start them again.
  // A skip before them makes one call over all levels gained, such as 1 to 3.
  const int before = std::exchange(talked_level, pack.CurrentLevel);
  if (before == pack.CurrentLevel) co_return;
  co_await Called([&](Callback<> over) { pack.OnOpenMiniConversation(before, pack.CurrentLevel, over); });
}

void RovoraEventSympathyPresenter::Draw() {
  View()->SetExpBarFillAmount(pack.Fill());
  View()->SetLevelText(pack.CurrentLevel);
  View()->SetActiveLevelMax(pack.IsMax());
}

Ref<RovoraEventSympathyView> RovoraEventSympathyPresenter::View() const {
  return Node().Find<RovoraEventSympathyView>();
}

}  // namespace velumen
