/*
 * Plays the presentation of a won fortune slip and then lists its presents. Init starts Show as a
 * routine with a copy of the reward. Show waits for the effect's sprite, builds the effect under
 * the curtain, waits for the tween that PlayParticle puts together, clears the effect away and at
 * last opens the result window. Effect and window name the slip's picture from the same lottery
 * row, so both show the same slip.
 */
#include "game/gacha/fortune/OmikujiController.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/particles/Particles.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "game/data/tables/rewards/RewardLotteryTable.h"
#include "game/loginbonus/windows/ItemGetWindow.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const RewardLotteryTable::Info& RowOfSlip(const GachaInfo::LotteryReward& reward) {
  return DataManager::rewardLotteryTable().GetSingleRewardLottery(reward.rarity);
}

// Group 3 with rarity 2 gives "reward_lottery_3_2".
std::string PictureOfSlip(const RewardLotteryTable::Info& row) {
  return Format("reward_lottery_{0}_{1}", row.reward_lottery_group_id, row.lottery_rarity);
}

}  // namespace

/// The grade of a slip, and what it has won.
class OmikujiResultWindow : public QxWindow {
 public:
  void Init(const GachaInfo::LotteryReward& reward) {
    constexpr float kRoom = 160, kLine = 112;
    wordingText->SetText(Localized("UTIL_OMIKUJI_RESULT_WORD", RowOfSlip(reward).name));
    ShowPictureFromSheet(resultImageIcon, "reward_lottery", PictureOfSlip(RowOfSlip(reward)));
    for (const RewardInfo& present : reward.lottery_box_presents)
      Instantiate<CommonItemSlot>(itemRectTransform)->InitOmikuhi(present);
    // Shrinks the whole row once it is wider than its room: two presents need 224, so the scale is
    // 160 / 224, about 0.71. One present, or none, keeps the scale 1, since std::max never lets
    // the divisor fall below 160.
    itemRectTransform->place.SetScale(kRoom / std::max(kRoom, kLine * reward.lottery_box_presents.size()));
  }

 private:
  Link<Label> wordingText{this, "wording"};
  Link<Image> resultImageIcon{this, "slip"};
  Link<Object> itemRectTransform{this, "presents"};
};

namespace {
const Registered<OmikujiController, OmikujiResultWindow> registered;
}  // namespace

void OmikujiController::Init() {
  if (const auto& reward = DataManager::gacha_info().lottery_reward) Start(Show(*reward));
}

Task OmikujiController::Show(GachaInfo::LotteryReward reward) {
  // Reward and row are both held by value, because the routine goes on after Init has returned.
  const RewardLotteryTable::Info row = RowOfSlip(reward);
  const std::string name = Format("omikuji_gacha_effect_{0}", row.reward_lottery_group_id);
  // The curtain is the parent of the effect, so it must be active before the effect is made and
  // stay so until it is destroyed.
  curtain->SetActive(true);
  co_await Called(
      [&](Callback<> loaded) { ResourceManager::Instance()->GetSpriteFromSpriteAtlas(name, loaded); });

  // The effect's file holds the piece that it is made of. Without it the window comes at once.
  if (const Sprite piece = ResourceManager::Instance()->GetSpriteDirect(name)) {
    const Ref<Object> effect = effect_template.Make(curtain);
    ShowPictureFromSheet(effect->Child("slip")->Find<Image>(), "reward_lottery", PictureOfSlip(row));
    // A rarity outside 1 to 4 plays as grade 5, the richest show.
    const bool is_known = row.lottery_rarity >= 1 && row.lottery_rarity <= 4;
    co_await PlayParticle(*effect, piece, is_known ? row.lottery_rarity : 5);
    // The tween moves children of the effect, so the effect may go only after the wait for it has
    // ended.
    effect->Destroy();
  }
  curtain->SetActive(false);
  const Ref<OmikujiResultWindow> window = Instantiate<OmikujiResultWindow>(&Node());
  window->Init(reward);
  window->Present();
}

// The better the grade, the longer the chest stirs and the more flies out of it.
Tween OmikujiController::PlayParticle(Object& effect, const Sprite& piece, int grade) {
  // Grade 1 turns the chest 6 times, for about 0.5 seconds, and throws 12 pieces; grade 5 turns it
  // 14 times, for about 1.3 seconds, and throws 60. The rays grow from 0.65 to 1.25 in the same
  // way.
  constexpr float kStir = 0.09f;
  const Ref<Object> chest = effect.Child("chest"), slip = effect.Child("slip");
  const Ref<Particles> pieces = effect.Child("pieces")->Find<Particles>();
  const auto show = [this, chest](int picture) {
    chest->Find<Image>()->SetSprite(chest_pictures.at(picture));
  };
  pieces->SetSprite(piece);
  // Grade 1 shares the sound of grade 2.
  AudioManager::Instance()->PlaySe(Format("reward_lottery_open_{0}_se", std::max(grade, 2)));

  const Sequence play = Sequence(this).Wait(0.5f).Call({chest, [show] { show(0); }});
  for (int i = 0; i < 4 + 2 * grade; ++i) play.Append(TurnTo(chest, i % 2 ? -7 : 7, kStir));
  // The number of turns is even, so the last one ends at -7 and the chest has to be set straight
  // before it opens.
  return play.Append(TurnTo(chest, 0, kStir))
      .Call({chest,
             [=] {
               // Runs long after PlayParticle has returned, which is why the lambda copies what it
               // uses.
               show(1);
               pieces->Emit(12 * grade);
             }})
      .Append(MoveToY(slip, 140, 0.7f).With(Ease::OutBack))
      .Join(ScaleTo(slip, {1, 1}, 0.5f))
      .Join(ScaleTo(effect.Child("rays"), Vec2{1, 1} * (0.5f + 0.15f * grade), 0.7f))
      .Wait(1);
}

}  // namespace velumen
