/*
 * Plays what a party has brought back. Initialize builds one sequence, resultSeq, to which
 * InitRank adds the count of rank experience and SetDropItem each find, so they run in the order
 * of the calls. Sympathy is left to its own presenter, and the rank-up picture has a tween of its
 * own, which is why skipping has to finish three things.
 */
#include "game/rovora/explore/top/ExploreResultPresent.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Numbers.h"
#include "game/data/RewardDisplay.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/rewards/RankTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/explore/ExploreSlot.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/sympathy/RovoraEventSympathyPresenter.h"
#include "game/rovora/tables/RovoraSympathyTable.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<ExploreResultPresent> registered;

constexpr float kExpCountTime = 2.5f, kFindFadeTime = 0.3f;

}  // namespace

void ExploreResultPresent::Initialize() {
  // Has to be the first step, since InitRank and SetDropItem append to it.
  resultSeq.emplace(this);
  SetBoostValue();
  InitRank();
  SetBeastSympathy();
  // Keys arrive as a count of their own and are shown as an item ahead of the other finds; with
  // none there is no cell.
  if (const int keys = pack.result.rovora_key_count; keys > 0) SetDropItem(ToInt(TowerKey()), keys);
  // Sorted by id, and finds with the same id keep the order in which they came.
  std::ranges::stable_sort(pack.result.drop_items, {}, &RewardInfo::id);
  for (const RewardInfo& find : pack.result.drop_items) SetDropItem(find.id, find.count);
  // The finds can be tapped once they are there.
  resultSeq->Then({this, [this] { _skipButton->SetActive(false); }});
  DataManager::eventRovoraEventInfo().RemoveRovoraExploreSlotFinishTime(pack.SlotId);
  Open({this, [] { AudioManager::Instance()->PlayBgm(CommonBGM::result); }});
}

void ExploreResultPresent::SetBoostValue() {
  _boostOnObject->SetActive(pack.result.mp_boost_flag);
  _boostOffObject->SetActive(!pack.result.mp_boost_flag);
  if (!pack.result.mp_boost_flag) return;

  const ExploreDuration& row = ExploreSlot{pack.SlotId}.Duration(pack.SlotTimeId);
  const float share = row.mp_reward_prob * 0.01f;
  const auto text = [&](int bonus) { return Format("+{0}%（+{1}）", row.mp_reward_prob, bonus); };
  // The experience bonuses are reckoned from the duration's row, halves rounding away from zero:
  // 50% of 15 is 7.5 and shows as 8.
  _boostBornusUserExpText->SetText(text(RoundHalfAway(share * static_cast<float>(row.user_exp))));
  _boostBornusSympathyExpText->SetText(text(RoundHalfAway(share * static_cast<float>(row.sympathy_exp))));
  // The bonus keys are a difference, not a share: 2 received where the row has 1 show as +1.
  _boostBornusRovoraKeyCountText->SetText(text(pack.result.rovora_key_count - row.rovora_key_count));
  ShowPicture(_rovoraKeyIcon, DataManager::GetItemSpriteFileName(TowerKey()));
}

void ExploreResultPresent::InitRank() {
  const PlayerMainInfo& player = DataManager::main_info();
  _getUserExp->SetText(Format("+{0:#,0}", pack.result.user_rank_exp));
  _userRank->SetText(std::to_string(player.rank));
  // At the highest rank there is nothing to count towards: the bar is full, and the sequence goes
  // straight on to the finds.
  if (player.rank == DataManager::rank_table().GetMaxUserRank()) {
    _expBar->SetFillAmount(1);
    _rankMax->SetActive(true);
    _expRemaining->Node().SetActive(false);
    return;
  }
  const int total = player.rank_exp, gain = pack.result.user_rank_exp;
  // rank and rank_exp already include the gain, so the rank was reached just now if the earlier
  // sum lies below its start. With a total of 1050, a gain of 100 and a rank that starts at 1000,
  // 950 lies below it.
  is_rank_up_due = total - gain < DataManager::rank_table().GetInfoByRank(player.rank).sum_exp;
  SetRank(total - gain);
  // What is left is counted, since a float would not hold a large total exactly.
  const Callback<float> step{this, [this, total](float left) { SetRank(total - CeilToInt(left)); }};
  resultSeq->Call({this, [] { AudioManager::Instance()->PlaySe("exp_up_se"); }})
      .Append(Count(static_cast<float>(gain), 0, kExpCountTime, step).With(Ease::OutCirc));
}

void ExploreResultPresent::SetRank(int counted_exp) {
  const RankTable::RankInfo& rank = DataManager::rank_table().GetInfoByRank(DataManager::main_info().rank);
  _expBar->SetFillAmount(DataManager::rank_table().GetExpPercentual(counted_exp, rank));
  _expRemaining->SetText(Localized("EXPLORE_EXP_REMAINING", rank.next_rank_exp_sum() - counted_exp));
  // Runs at each step of the count. The threshold is tested first, so the flag is not used up
  // before it is reached; the exchange then lets the picture start only once.
  if (counted_exp < rank.sum_exp || !std::exchange(is_rank_up_due, false)) return;
  rankUpImageSeq =
      Sequence(this).Append(FadeTo(_rankUp, 1, 0.1f)).Join(MoveLocalToY(&_rankUp->Node(), 10, 0.2f));
}

void ExploreResultPresent::SetBeastSympathy() {
  const int before = pack.result.before_sympathy_exp, gain = pack.result.after_sympathy_exp - before;
  // Without a gain the whole block is hidden and the presenter is not set up.
  _beastObject->SetActive(gain != 0);
  if (gain == 0) return;

  const RovoraSympathyTable& levels = DataManager::rovoraSympathyTable();
  const int level = levels.GetLevelToExp(before);
  // The presenter starts from the state before the gain, expressed as a level and the experience
  // within it; only then is the gain injected.
  SympathyPresenter->InjectDataPack({levels.GetCurrentExp(level, before), level});
  SympathyPresenter->Initialize();
  SympathyPresenter->InjectExperience(gain);
  ShowBeastFace(_beastIcon, TowerEventData().beast_id);
  _plusSympathyExp->SetText(Format("+{0:#,0}", gain));
}

void ExploreResultPresent::SetDropItem(int item_id, int count) {
  const Ref<PresentItem> cell = _rewardItem.Make<PresentItem>(_rewardItemParent);
  cell->Show({RewardType::item, item_id, count});
  cell->SetVisibleKakuteiLabel(DataManager::item_table().GetInfo(ItemID{item_id}).type ==
                               ItemType::rovora_key);
  // Sound and fade are appended together, so each find is heard as it begins to appear.
  resultSeq->Call({this, [] { AudioManager::Instance()->PlaySe("item_get_se"); }})
      .Append(FadeTo(cell->Node().Find<CanvasGroup>(), 1, kFindFadeTime));
}

void ExploreResultPresent::SkipAnimation() {
  resultSeq->Complete();
  // Comes after resultSeq, because the rank-up picture is started from within it by SetRank.
  rankUpImageSeq.Complete();
  SympathyPresenter->Skip();
}

void ExploreResultPresent::OnCloseScreen() {
  SkipAnimation();
  Dismiss({this, [] { AudioManager::Instance()->PlayBgm(CommonBGM::dungeon); }});
  // Called as soon as closing begins, while the music changes only in the callback given to
  // Dismiss.
  pack.CallBack();
}

}  // namespace velumen
