/*
 * Puts one of two things in the home scene: the standing `gloHomePar` motes, or a `homePar` made
 * from a template for the effect that a table row names. The row is chosen by background and
 * server time, and its sprite is then requested and arrives through a callback. `requests` ties
 * the two steps together, so that a sprite asked for before the latest choice changes nothing.
 */
#include "game/home/partner/HomeEffectController.h"

#include <algorithm>

#include "engine/particles/Particles.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/home/SpecialBackgroundTable.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

const Registered<HomeEffectController> registered;

constexpr int kSwitchedOff = 1;

}  // namespace

// The count goes up for false as well, so a sprite still on its way cannot bring an effect back
// after it was switched off.
void HomeEffectController::InactiveEffect(bool isActive) {
  ++requests;
  const bool wanted = isActive && Util::LoadInt(PPKeys::HOME_EFFECT) != kSwitchedOff;
  const auto effect = wanted ? GetHomeEffectInfo() : std::nullopt;
  // A fitting row without a file name means no special effect: the motes play, and later rows are
  // not tried.
  if (effect && !effect->effect_file_name.empty()) return PlayEffect(effect->effect_file_name);
  StopSpecialEffect();
  isActive ? gloHomePar->Play() : gloHomePar->Stop();
}

std::optional<HomeEffectTable::Info> HomeEffectController::GetHomeEffectInfo() {
  BackgroundId background = DataManager::main_info().background_id;
  if (TutorialUtil::TutorialEnd())
    background = DataManager::special_background_table().GetSpecialBackgroundId(background);
  // The first fitting row wins, so the order of the table decides between overlapping rows.
  for (const HomeEffectTable::Info& row : DataManager::home_effect_table().GetList()) {
    const bool fits = row.background_id.empty() || std::ranges::count(row.background_id, ToInt(background));
    if (fits && IsLimitTime(row.limit_time_start, row.limit_time_end)) return row;
  }
  return std::nullopt;
}

bool HomeEffectController::IsLimitTime(std::string_view start, std::string_view end) {
  // One missing bound is enough to lift the limit, even if the other is given.
  if (start.empty() || end.empty()) return true;
  const DateTime now = DataManager::GetAcutalServerTime();
  return HomeEffectTable::GetLimitTime(start) <= now && now <= HomeEffectTable::GetLimitTime(end);
}

void HomeEffectController::PlayEffect(const std::string& file) {
  // An effect that already drifts goes on undisturbed instead of starting over.
  if (homePar && homePar->name == file) return;
  const auto show = [=, this, request = requests](const Sprite& piece) {
    if (request != requests) return;
    StopSpecialEffect();
    // Without a sprite the old effect is already gone and the motes' node is active again.
    if (!piece) return;
    homePar = TemplateFor(file).Make(&Node());
    homePar->name = file;
    homePar->Find<Particles>()->SetSprite(piece);
    gloHomePar->Node().SetActive(false);
  };
  ResourceManager::Instance()->GetSprite(file, {this, show});
}

void HomeEffectController::StopSpecialEffect() {
  if (homePar) homePar->Destroy();
  gloHomePar->Node().SetActive(true);
}

// The prefix of the file name picks the movement: `aurora_ec` shimmers, while `snow_ec` matches
// none and falls.
const Template& HomeEffectController::TemplateFor(std::string_view file) const {
  if (file.starts_with("hinoko")) return rising;    // embers
  if (file.starts_with("hanabi")) return bursting;  // fireworks
  if (file.starts_with("aurora")) return shimmering;
  return falling;
}

}  // namespace velumen
