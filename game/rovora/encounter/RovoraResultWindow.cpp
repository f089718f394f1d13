/*
 * Fills the result screen of one fight from the battle info and waits for a tap. Initialize
 * remembers the outcome and both callbacks, writes the figures, and leaves the finds to ShowDrops
 * and the party to ShowParty. The remembered outcome later decides what OnClickTapScreenButton
 * does. Initialize can run again on the same window, so it resets the tap flag and stops earlier
 * animations before it starts new ones.
 */
#include "game/rovora/encounter/RovoraResultWindow.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/battle/rig/MissionUtil.h"
#include "game/data/player/events/EventInfo.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/rovora/continuous/RovoraBattleInfo.h"
#include "game/rovora/fight/RovoraBattleUtil.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/items/RewardCells.h"
#include "game/ui/loading/LoadingCurtain.h"

namespace velumen {
namespace {

const Registered<RovoraResultWindow> registered;

}  // namespace

void RovoraResultWindow::Initialize(const RovoraBattleInfo& info, Callback<> callback,
                                    Callback<> onTapScreen) {
  _closeCallback = std::move(callback);
  _onTapScreenCallback = std::move(onTapScreen);
  _isWin = info.IsWin();
  _isPushedOnTapScreen = false;
  // The blinking below loops without end, so an earlier one has to be stopped before the next is
  // started.
  KillTweens(tapScreenImage);
  tapScreenImage->SetAlpha(0.15f);
  FadeTo(tapScreenImage, 0.9f, 1).Looping(-1, Loop::ThereAndBack);
  Node().SetActive(true);
  winTitle->SetActive(_isWin);
  loseTitle->SetActive(!_isWin);

  // Without battle info a default one stands in, so the labels are still written.
  const auto battle = info.DungeonBattleStartInfos.value_or(RovoraBattleInfo::DungeonBattleStartInfo());
  acquiredEventPoint->SetText(Format("{0:#,0} pt", battle.GetEventPt));
  eventPointBonus->SetText(Format("+{0}%", battle.ConstantBuffEffectValue));
  totalEventPoint->SetText(Format("{0:#,0} pt", DataManager::event_info_list().GetEventPointCount()));
  // Damage is the difference of the enemy's hit points: 5000 before and 3200 now give 1,800.
  damage->SetText(ToText(info.EnemyActualHpBeforeBattle - info.EnemyActualHp, "#,0"));
  buff->SetText(Format("+{0}%", battle.PartyPowerBuffRate));
  // The minus sign is part of the format, so the rate loses its own: both 15 and -15 are shown as
  // -15%.
  debuff->SetText(Format("-{0}%", std::abs(battle.PartyPowerDebuffRate)));
  ShowDrops(info);
  ShowParty(info);
  ShowPictureFromSheet(iconImage, RovoraBattleUtil::enemyIconFileName,
                       RovoraBattleUtil::DisasterIconName(info.ModelNo));
  disasterHpBar->SetFillAmount(ShareOf(info.EnemyActualHp, info.EnemyMaxHp));
  disasterHp->SetText(Format("{0}/{1}", info.EnemyActualHp, info.EnemyMaxHp));
}

void RovoraResultWindow::ShowDrops(const RovoraBattleInfo& info) {
  // The old sequence fades the old cells, so it is killed before they are destroyed. Both happen
  // ahead of the early return, which leaves no finds of an earlier fight on screen.
  _itemSeq.Kill();
  for (const Ref<Object>& old : itemParent->Children()) old->Destroy();
  if (!info.DungeonBattleStartInfos) return;
  const Sequence sequence = Sequence(this).Wait(0.5f);
  for (const RewardInfo& drop : info.DungeonBattleStartInfos->DropItems) {
    Object& cell = DataManager::GetSingleRewardItem(drop, itemParent)->Node();
    cell.place.SetScale(0.85f);
    const Ref<CanvasGroup> group = cell.Add<CanvasGroup>();
    // All cells are made at once but invisible; the sequence then reveals them one by one, each
    // with a sound and a fade of 0.3 s. The third starts at about 0.5 + 2 × 0.3 = 1.1 s.
    group->SetAlpha(0);
    sequence.Call({this, [] { MissionUtil::PlaySE(MissionUtil::SENameItemGet); }})
        .Append(FadeTo(group, 1, 0.3f));
  }
  _itemSeq = sequence;
}

void RovoraResultWindow::ShowParty(const RovoraBattleInfo& info) {
  partyHpBar->SetFillAmount(ShareOf(info.PartyActualHp, info.PartyMaxHp));
  partyHp->SetText(Format("{0}/{1}", info.PartyActualHp, info.PartyMaxHp));
  auto battle = info.DungeonBattleStartInfos.value_or(RovoraBattleInfo::DungeonBattleStartInfo());
  // Works on a copy, so that the lists can be brought to the number of labels. Missing members
  // count as 0: with three powers and five labels, the last two show 0 and no bonus. Entries
  // beyond the labels are cut off and not added to the sum.
  battle.PartyCharasPower.resize(charaScores.size());
  battle.PartyCharasSpecialBonusValue.resize(charaScores.size());
  int sum = 0;
  for (std::size_t i = 0; i < charaScores.size(); ++i) {
    const int bonus = battle.PartyCharasSpecialBonusValue[i];
    charaScores[i]->SetText(ToText(battle.PartyCharasPower[i], "#,0"));
    charaSpAttackNums[i]->SetText(Format("+{0}", bonus));
    charaSpAttackNums[i]->Node().SetActive(bonus > 0);
    sum += bonus;
  }
  spAttackBonusNum->SetText(Format("+{0}", sum));
  spAttackBonus->SetActive(sum > 0);
}

void RovoraResultWindow::OnClickTapScreenButton() {
  if (_isPushedOnTapScreen) return;
  // A loss does not set the flag here, so further taps call again unless the owner sets it through
  // SetPushedOnTapScreen.
  if (!_isWin) return _onTapScreenCallback();
  _isPushedOnTapScreen = true;
  SceneManager::Instance()->GetCurtain()->Show({this, [this] {
                                                  After(0.3f, {this,
                                                               [this] {
                                                                 // The callback is copied to a local first, so that
                                                                 // calling it does not depend on this object after
                                                                 // Destroy.
                                                                 const Callback<> closed = _closeCallback;
                                                                 Node().Destroy();
                                                                 closed();
                                                               }})
                                                      .InRealTime();
                                                }});
}

}  // namespace velumen
