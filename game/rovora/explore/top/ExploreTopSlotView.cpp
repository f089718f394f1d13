/*
 * Draws one storey from its slot and keeps it up to date. ResetSlot is the centre: it clears the
 * figures, lets SwitchSlotUI read the slot's state and set the parts to match, and starts loading
 * the party unless the storey is free. While a party is out, a countdown looks at the state each
 * second and calls ResetSlot again when it changes. The figures arrive later than the rest, so
 * their animation is set both on the switch and after loading.
 */
#include "game/rovora/explore/top/ExploreTopSlotView.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/core/words/Countdowns.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cards/MyMini.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/beast/BeastStand.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<ExploreTopSlotView> registered;

constexpr float kSceneryWidth = 949;

}  // namespace

void ExploreTopSlotView::Initialize(ExploreSlot shown) {
  slot = shown;
  name->SetText(slot.Name());
  // Both backgrounds carry the same picture, so that one can follow the other when they scroll.
  for (const Ref<Image>& background : backgrounds) background->SetSprite(*scenery);
  _slotIconImage->Node().SetActive(slot.IsBeastSlot());
  if (slot.IsBeastSlot())
    ShowPictureFromSheet(_slotIconImage, "minitalk_icon_sheet",
                         Format("minitalk_icon_{0}", TowerEventData().character_id));

  const ExploreRewards rewards = slot.ExpectedRewards(1, false);
  _rewardRovoraKey->Show({RewardType::item, ToInt(TowerKey()), 0});
  _rewardRovoraKey->Node().Parent()->SetActive(rewards.keys > 0);
  _rewardRankExp->SetActive(rewards.rank_exp > 0);
  _rewardKyoumei->SetActive(rewards.sympathy_exp > 0);
  ResetSlot();
}

void ExploreTopSlotView::ResetSlot() {
  // The old figures and any load under way go first. The test below must come after SwitchSlotUI,
  // which sets slotType.
  DeleteMiniChara();
  SwitchSlotUI();
  if (slotType != ExploreSlotType::Unexplored) loading = Start(CreateMiniChara());
}

void ExploreTopSlotView::SwitchSlotUI() {
  using enum ExploreSlotType;
  slotType = slot.State();
  // Both are stopped whatever the new state is, and started again below if the party is still out;
  // otherwise two countdowns could run at once.
  countdown.Stop();
  scrolling.Kill();
  shutters->SetActive(slotType == Unexplored);
  preparationObj->SetActive(slotType == Unexplored && !slot.IsOverLimit());
  limitCountObj->SetActive(slotType == Unexplored && slot.IsOverLimit());
  _detailButton->SetActive(slotType == Searching);
  _timeLeft->Node().SetActive(slotType == Searching);
  completionObj->SetActive(slotType == SearchCompleted);
  chest->SetActive(slotType == SearchCompleted);
  if (slotType == Unexplored) ShowFree();
  if (slotType == Searching) {
    MoveBackgroundAnimation();
    countdown = Start(CalcRemainingTime());
  }
  UpdateMiniCharaAnimation();
}

void ExploreTopSlotView::ShowFree() {
  backgrounds[0]->Node().place.SetAnchoredX(initPos);
  backgrounds[1]->Node().place.SetAnchoredX(kSceneryWidth);
  const std::optional<int> left = slot.CollectionsLeft();
  // Without a limit there is no number to show, and the text is emptied.
  _limitCountText->SetText(left ? Localized("EXPLORE_TIMES_LEFT", *left) : "");
}

Task ExploreTopSlotView::CalcRemainingTime() {
  // The text is written before the first wait, so it does not stand empty for a second. The end of
  // the search may be noticed up to a second late.
  do {
    _timeLeft->SetText(Localized("EXPLORE_TIME_LEFT", countdown::ShortAllHours(DataManager::GetTimeDifference(
                                                          slot.Running().finish_time))));
    co_await Seconds(1);
  } while (slot.State() == ExploreSlotType::Searching);
  // Must stay the last step: ResetSlot leads to countdown.Stop(), and that countdown is this task.
  ResetSlot();
}

void ExploreTopSlotView::MoveBackgroundAnimation() {
  // Both pictures travel 948 to the left, at 79 a second normally and about 190 with the boost.
  // The second ends at 1, close to where the first starts again at 0, so the loop looks like one
  // endless strip.
  const float seconds = slot.Running().mp_boost_flag ? 5 : 12;
  backgrounds[0]->Node().place.SetAnchoredX(0);
  backgrounds[1]->Node().place.SetAnchoredX(kSceneryWidth);
  scrolling = Sequence(this)
                  .Append(MoveToX(&backgrounds[0]->Node(), 1 - kSceneryWidth, seconds).With(Ease::Linear))
                  .Join(MoveToX(&backgrounds[1]->Node(), 1, seconds).With(Ease::Linear))
                  .Looping(-1);
}

Task ExploreTopSlotView::CreateMiniChara() {
  const bool with_beast = slot.IsBeastSlot();
  std::vector<std::pair<MissionCharaId, Ref<Object>>> members;
  std::vector<std::string> files;
  const std::vector<int> party = slot.Party();
  for (std::size_t i = 0; i < party.size(); ++i) {
    // -1 marks an empty place. The others keep their own index, so a party of {7, -1, 9} stands in
    // places 0 and 2.
    if (party[i] == -1) continue;
    members.emplace_back(DataManager::my_mini().GetCardInfo(party[i])->card_id,
                         with_beast ? beast_minichara : kakusei_group[i]);
    files.push_back(MiniKyaraFile(members.back().first));
  }
  if (with_beast) files.push_back(BeastFigureFile(TowerEventData().beast_id));
  // If loading fails, the storey stays without figures but its other parts still work.
  if (!co_await Called(
          [&](Callback<> loaded) { ResourceManager::Instance()->LoadObjectbyList(files, loaded); }))
    co_return;

  for (const auto& [id, place] : members) {
    const Ref<QxMiniKyara> mini = InstantiateMiniKyaraDirect(id, place, mini_chara_size, {0, 5});
    if (!mini) continue;
    place->SetActive(true);
    mini_charas.push_back(mini);
  }
  if (with_beast) beast->Show(TowerEventData().beast_id);
  // The call in SwitchSlotUI ran before these figures existed, so they are set walking here.
  UpdateMiniCharaAnimation();
}

void ExploreTopSlotView::UpdateMiniCharaAnimation() {
  const bool is_boost = slot.Running().mp_boost_flag, is_on_the_way = slotType == ExploreSlotType::Searching;
  const MiniKyaraAnimation gait = is_boost ? MiniKyaraAnimation::run : MiniKyaraAnimation::walk;
  for (const Ref<QxMiniKyara>& mini : mini_charas)
    is_on_the_way ? mini->PlayAnimation(gait) : mini->StopAnimation(gait);
  // The old bobbing is ended before the height is put back to 0, so that the new one swings
  // between 0 and 10 and does not drift.
  bobbing.Kill();
  beast->body->place.SetAnchoredY(0);
  if (is_on_the_way && beast->Beast())
    bobbing =
        MoveToY(beast->body, 10, is_boost ? 0.3f : 0.4f).With(Ease::Linear).Looping(-1, Loop::ThereAndBack);
}

void ExploreTopSlotView::DeleteMiniChara() {
  // Stopped first, or a load still under way could add figures after the list was cleared.
  loading.Stop();
  for (const Ref<QxMiniKyara>& mini : std::exchange(mini_charas, {})) {
    mini->Node().Parent()->SetActive(false);
    mini->Node().Destroy();
  }
  beast->Clear();
}

}  // namespace velumen
