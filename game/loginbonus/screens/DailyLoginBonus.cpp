/*
 * Shows the daily gift as a short scene: the three days are filled in, the mini character comes
 * and lights today's lantern, then one window presents today's reward and a second one tomorrow's.
 * Play drives it in that order, and the indices 0, 1 and 2 stand for yesterday, today and tomorrow
 * in slots, icons, labels and rewards alike. The scene also works without a character, in which
 * case Play itself sees to the light.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/words/PlayerWords.h"
#include "game/data/RewardDisplay.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/loginbonus/Stagecraft.h"
#include "game/loginbonus/screens/BonusScreen.h"
#include "game/loginbonus/windows/ItemGetWindow.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {

/// Three lanterns for yesterday, today and tomorrow; a favourite mini character walks up and lights today's.
class DailyLoginBonus : public BonusScreen {
 public:
  Task Play(Turn turn) override;

 private:
  enum Day { kYesterday, kToday, kTomorrow };

  void DailyItenIconSetting(int day, const std::vector<RewardInfo>& rewards);
  Task KyaraMoveAnim(MissionCharaId id);
  void LightToday();

  Links<Object> slots{this, "slot"};
  Links<Image> icons{this, "icon"};
  Links<Label> dailyText{this, "dailyText"};
  Link<Object> start_get_img{this, "start_get_img"};
  Link<Image> unlit{this, "unlit"};
  Link<CanvasGroup> lit{this, "lit"};
  Link<Object> miniKyaraParent{this, "miniKyaraParent"};
  Link<Object> bubble{this, "bubble"};
  Link<Label> loginSerif{this, "loginSerif"};
};

namespace {
const Registered<DailyLoginBonus> registered;
}

Task DailyLoginBonus::Play(Turn turn) {
  // A reference into turn, which the coroutine keeps by value, so it stays good across the waits.
  // Entries 1 and 2 must exist, on the first day too.
  const std::vector<RewardInfo>& rewards = turn.granted.normal_login_reward_info;
  const MissionCharaId favourite = DataManager::my_mini().GetFavoriteCard();
  // Before anything is seen: the load window would lie over the gift.
  co_await FilesLoaded({{MiniKyaraFile(favourite), ResourceManager::FileType::Object}});
  FadeIn();
  DailyItenIconSetting(turn.granted.actual_day, rewards);
  co_await KyaraMoveAnim(favourite);
  // KyaraMoveAnim returns early when there is no mini, without lighting anything. After a full
  // walk the lantern is lit already, and this fades to the values it has.
  LightToday();
  co_await ItemGetWindow::Shown(Node(), {.rewards = {rewards[kToday]},
                                         .title = Localized("HOME_DAILY_LOGIN_BONUS_TITLE"),
                                         .description = Localized("HOME_DAILY_LOGIN_BONUS_TEXT"),
                                         .name = NameWithPlainStones(rewards[kToday])});
  // One hop of 51 units up and back, 0.8 seconds in all, leads over to the second window.
  co_await MoveToY(slots[kTomorrow], 51, 0.4f).Relative().Looping(2, Loop::ThereAndBack);
  co_await ItemGetWindow::Shown(Node(), {.rewards = {rewards[kTomorrow]},
                                         .title = Localized("HOME_DAILY_LOGIN_BONUS_NEXT_TITLE"),
                                         .description = Localized("HOME_DAILY_LOGIN_BONUS_NEXT_TEXT"),
                                         .sound = CommonSE::window_popup,
                                         .name = NameWithPlainStones(rewards[kTomorrow])});
  miniKyaraParent->Destroy();
}

void DailyLoginBonus::DailyItenIconSetting(int day, const std::vector<RewardInfo>& rewards) {
  start_get_img->SetActive(day != 1);
  for (const int slot : {kYesterday, kToday, kTomorrow}) {
    const bool is_start = day == 1 && slot == kYesterday;
    // On day 5 the labels are for 4, 5 and 6. On day 1 the first slot says START! and has no
    // reward, and the others are for 1 and 2.
    dailyText[slot]->SetText(is_start ? "START!" : Localized("HOME_DAILY_LOGIN_BONUS_DAY", day - 1 + slot));
    const bool has_reward = !is_start && rewards.at(slot).type != RewardType::none;
    icons[slot]->Node().SetActive(has_reward);
    if (!has_reward) continue;
    const DataManager::RewardSpriteNames names = DataManager::GetRewardInfoSpriteNames(rewards[slot]);
    names.sheet.empty() ? ShowPicture(icons[slot], names.icon)
                        : ShowPictureFromSheet(icons[slot], names.sheet, names.icon);
  }
}

Task DailyLoginBonus::KyaraMoveAnim(MissionCharaId id) {
  const CharaId chara = DataManager::mission_character_table().GetInfo(id).chara_id;
  const std::string line =
      DataManager::character_voice_table().GetInfo(chara, VoiceType::daily_login_bonus, 1, false).text;
  loginSerif->SetText(Util::SelfNameTransForm(line));
  bubble->SetActive(!line.empty());
  co_await Seconds(0.2);
  const BonusActor walker(id, miniKyaraParent, 18.5f, {-230, 0});
  if (!walker.mini) co_return;

  co_await Seconds(0.8);
  walker.Play(MiniKyaraAnimation::walk);
  // The walker stands at -230 inside the parent, so the two cancel out when the parent has come to
  // 230. The walk is stopped after 0.8 of this 1 second.
  MoveToX(miniKyaraParent, 230, 1).With(Ease::Linear);
  AudioManager::Instance()->PlaySe("sd_step_se");
  AudioManager::Instance()->PlayVoice(Format("voice_{0}_51_1", ToInt(chara)));
  co_await Seconds(0.8);
  walker.Stop(MiniKyaraAnimation::walk);
  co_await Seconds(0.15);
  walker.Play(MiniKyaraAnimation::win);
  LightToday();
  co_await Seconds(1);
}

void DailyLoginBonus::LightToday() {
  FadeTo(lit, 1, 0.4f);
  // With InQuad only a quarter of this fade is done at half time, so the lit picture is well on
  // its way before the unlit one goes.
  FadeTo(unlit, 0, 0.4f).With(Ease::InQuad);
}

}  // namespace velumen
