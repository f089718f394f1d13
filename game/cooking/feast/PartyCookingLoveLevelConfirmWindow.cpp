/*
 * Shows how a party meal changed the affection of its guests, from the before and after values of
 * the stored answer. Init makes a place with a gauge for each guest, and PlayUpGauge then lets the
 * gauges rise. Rewards reads the same answer but needs no window.
 */
#include "game/cooking/feast/PartyCookingLoveLevelConfirmWindow.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/OrderedMap.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/guests/CookingFamiliarityGaugeController.h"
#include "game/data/player/cooking/PartyCookingInfo.h"

namespace velumen {
namespace {

const Registered<PartyCookingLoveLevelConfirmWindow> registered;

}  // namespace

void PartyCookingLoveLevelConfirmWindow::Init(Callback<> closed) {
  const PartyModeEatCookedFoodInfo& eaten = DataManager::party_mode_eat_cooke_food_info();
  DataManager::love_reward_tabel().RefreshStartedDict();
  for (const auto& [chara, after] : eaten.afterAffectionsDic) {
    // A guest without an earlier value starts at the new one, so nothing rises and no level sign
    // is shown.
    const int before = FindOr(eaten.beforeAffectionsDic, chara, after);
    // Two guests share a row: the first and second take row 0, the third and fourth row 1. Guests
    // beyond the last row's pair are put there too.
    const Ref<Object> row = rows.at(std::min(familiarityList.size() / 2, rows.size() - 1));
    const Ref<Object> place = guest.Make(row);
    row->SetActive(true);
    ShowWizardFace(place->Child("face")->Find<Image>(), chara);
    place->Child("name")->Find<Label>()->SetText(WizardName(chara));
    // Compares levels, not points, since affection can grow within a level.
    place->Child("upImageObj")->SetActive(LoveLevelAt(before) < LoveLevelAt(after));
    familiarityList.push_back(place->FindBelow<CookingFamiliarityGaugeController>());
    familiarityList.back()->SetGauge(chara, before, after);
  }
  Present(std::move(closed));
  After(0.1f, {this, [this] { Start(PlayUpGauge()); }});
}

Routine PartyCookingLoveLevelConfirmWindow::PlayUpGauge() {
  std::vector<Running> rises;
  for (const auto& gauge : familiarityList) {
    // Each rise is started without waiting for its end, so the gauges overlap, one frame apart.
    rises.push_back(gauge->UpGauge());
    co_await NextFrame();
  }
  // Waits for every gauge before the skip button goes; a skipped one is awaited like the others.
  for (const Running& rise : rises) co_await rise;
  skipButton->SetActive(false);
}

void PartyCookingLoveLevelConfirmWindow::SkipUpGauge() {
  for (const auto& gauge : familiarityList) gauge->SkipUpGauge();
}

std::vector<LoveRewardTable::Info> PartyCookingLoveLevelConfirmWindow::Rewards() {
  const PartyModeEatCookedFoodInfo& eaten = DataManager::party_mode_eat_cooke_food_info();
  std::vector<LoveRewardTable::Info> rewards;
  for (const auto& [chara, before] : eaten.beforeAffectionsDic) {
    // A guest missing from the new values keeps the old one, so both levels passed on are equal.
    const int after = FindOr(eaten.afterAffectionsDic, chara, before);
    for (const auto& reward :
         DataManager::love_reward_tabel().GetInfoList(chara, LoveLevelAt(before), LoveLevelAt(after)))
      rewards.push_back(reward);
  }
  return rewards;
}

}  // namespace velumen
