/*
 * Plays the third anniversary's show: after a tap the book opens, a tap for each page brings out
 * one wizard, and at the end they come back together for a burst of magic before the rewards are
 * shown. `pages` holds the day's script and `actors` the matching figures under the same index, so
 * both must keep the same order and length. `Play` runs `TurnPages` as one skippable stretch.
 * After a skip, `SkipDisplay` sets up the closing picture by hand, so a change to where the
 * animations end has to be made there too.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/loginbonus/anniversary/AnniversaryShow.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

struct BookPage {
  int id;
  float stay;  // seconds before the book
  Vec2 end;    // where he stands at last, from `kBookFloor`
};

/// None for a day that the book does not have.
std::vector<BookPage> PagesOf(int login_day) {
  const std::vector<BookPage> days[] = {
      {{473, 3.8f, {170, -80}}, {472, 3.8f, {-170, -80}}},
      {{470, 3.8f, {145, -80}}, {474, 3.6f, {-150, -80}}},
      {{466, 4.1f, {205, -260}}, {467, 4.1f, {-135, -260}}, {479, 4.5f, {0, 90}}},
      {{465, 3.95f, {190, -80}}, {482, 4.5f, {-170, -80}}},
      {{475, 4.2f, {180, -80}}, {476, 4.5f, {-140, -80}}},
      {{471, 3.6f, {185, -80}}, {481, 4.1f, {-170, -80}}},
      {{468, 5.0f, {180, -80}}, {480, 4.0f, {-150, -80}}},
      {{477, 4.5f, {170, -80}}, {478, 4.0f, {-160, -80}}},
      {{464, 3.7f, {170, -80}}, {469, 3.8f, {-170, -80}}},
      {{462, 3.9f, {170, -80}}, {463, 4.2f, {-170, -80}}}};
  // Days count from 1 and the table from 0, so day 3 reads `days[2]`, the one with three pages.
  // The range check also covers day 0, which would read before the table.
  return login_day >= 1 && login_day <= std::ssize(days) ? days[login_day - 1] : std::vector<BookPage>();
}

constexpr Vec2 kBookFloor{0, -340};

}  // namespace

/// The third anniversary: a book jumps open, and a wizard comes out of each page.
class Anniv3rdLoginBonusController : public AnniversaryShow {
 public:
  // The waiting sound is a loop. Without this it could go on after the show is left before the
  // first tap.
  void OnDestroy() override { waiting_sound.Stop(); }

 private:
  static constexpr float lastNormalScale = 18;
  /// For an actor, who is made at his last scale.
  static Vec2 Sized(float scale) { return Vec2{1, 1} * (scale / lastNormalScale); }

  std::vector<MissionCharaId> Cast() const override;
  void SetUp() override;
  Task Play() override;
  Task TurnPages();
  Task OpenBook();
  void RaisePopups();
  Task Appearance(int page);
  Task ReEntryAction();
  Task MagicParticlePlay();
  void SkipDisplay();

  Link<Object> background{this, "background"};
  Link<Object> shutBook{this, "shutBook"};
  Link<Object> openBook{this, "openBook"};
  Links<Object> popups{this, "popup"};
  Link<Object> leaves{this, "leaves"};
  Link<Image> blackCurtain{this, "blackCurtain"};
  Link<Object> shine{this, "shine"};
  Link<Object> actor_parent{this, "actors"};
  Link<Object> entrance{this, "entrance"};
  Link<Object> magic{this, "magic"};

  // A copy taken at construction, so the show keeps its day and rewards even if a new login
  // replaces the shared record.
  const AnnivDayLoginBonusInfo anniv3rdInfo = DataManager::login_offers().anniv_3rd_logbo_info;
  // Must stay below `anniv3rdInfo`, because members are initialised in the order of their
  // declaration.
  const std::vector<BookPage> pages = PagesOf(anniv3rdInfo.login_day);
  std::vector<BonusActor> actors;
  Sound waiting_sound;
};

namespace {
const Registered<Anniv3rdLoginBonusController> registered;
}

std::vector<MissionCharaId> Anniv3rdLoginBonusController::Cast() const {
  std::vector<MissionCharaId> cast;
  for (const BookPage& page : pages) cast.push_back(MissionCharaId{page.id});
  return cast;
}

void Anniv3rdLoginBonusController::SetUp() {
  AudioManager::Instance()->PlayBgm("3rdanniv_logbo_bgm");
  ShowDeadline(anniv3rdInfo.end_time);
  logo->Node().place.SetAnchoredY(330);
  stamp->Node().place.SetAnchoredY(160);
  deadline->Node().place.SetAnchoredY(70);
  StampDay(anniv3rdInfo.IsLastDay()
               ? Localized("ANNIV_3RD_LOGIN_BONUS_LAST_DAY")
               : Localized("ANNIV_3RD_LOGIN_BONUS_ELAPSED_DAY", anniv3rdInfo.RemainingDays()));
  for (const MissionCharaId id : Cast()) {
    // Made in page order and hidden until their page is turned. A tall screen makes them a little
    // larger, and the scales in the animations grow with that, since they are relative to this
    // size.
    actors.emplace_back(id, actor_parent, lastNormalScale + (Service<Screen>().IsTall() ? 2 : 0), Vec2{});
    actors.back().feet->SetActive(false);
  }
}

Task Anniv3rdLoginBonusController::Play() {
  // Marked on the shared record, since `anniv3rdInfo` is a const copy.
  DataManager::login_offers().anniv_3rd_logbo_info.already_start = true;
  // A day without pages has nothing to tap or skip and goes straight to the rewards.
  if (!pages.empty()) {
    waiting_sound = AudioManager::Instance()->PlayLoopSe("3rdanniv_before_start_se");
    co_await WaitTap();
    waiting_sound.Stop();
    stamp->Node().SetActive(false);
    deadline->Node().SetActive(false);
    // Shown only now, since the wait for the first tap lies outside the skippable part.
    skipButton->Node().SetActive(true);
    RaiseLogo(0.82f, Service<Screen>().IsTall() ? 0.7f : 0.62f);
    co_await Skippable(TurnPages());
    if (was_skipped) SkipDisplay();
  }
  co_await ShowRewards(
      {anniv3rdInfo.rewardGroupList,
       anniv3rdInfo.IsLastDay() ? Localized("LAST_DAY") : Localized("ELAPSED_DAY", anniv3rdInfo.login_day)});
}

Task Anniv3rdLoginBonusController::TurnPages() {
  constexpr float kIdleUntilHint = 30;
  co_await OpenBook();
  for (int page = 0; page < std::ssize(pages); ++page) {
    // The first page can be turned as soon as the book is open. Later ones wait until the wizard
    // before has run off, which takes 1.3 seconds against 0.2 + 1.5 here.
    if (page > 0) co_await Seconds(1.5);
    co_await WaitTap(kIdleUntilHint);
    PlaySe("3rdanniv_turn_the_page_se");
    SetOff(leaves);
    RaisePopups();
    co_await Seconds(1);
    co_await Appearance(page);
    co_await Seconds(0.2);
  }
  co_await Seconds(1.2);
  PlaySe("3rdanniv_openbook_bound_se");
  // Both moves run beside the re-entry, which is awaited below. They are over after 1.3 seconds,
  // before the wizards have all arrived.
  ScaleTo(background, {1.1f, 1.1f}, 1).Delayed(0.3f).With(Ease::InOutQuad).In(scope);
  MoveToY(background, 16, 1).Delayed(0.3f).With(Ease::InOutQuad).In(scope);
  co_await ReEntryAction();
  co_await MagicParticlePlay();
}

Task Anniv3rdLoginBonusController::OpenBook() {
  PlaySe("3rdanniv_book_jump_se");
  ScaleTo(background, {1.3f, 1.3f}, 0.82f).In(scope);
  MoveToY(background, 47, 0.82f).In(scope);
  // Up and down again at 0.41 seconds each way, which ends together with the background's 0.82.
  // The shut book is swapped for the open one as it lands.
  co_await MoveToY(shutBook, 260, 0.41f).Relative().Looping(2, Loop::ThereAndBack).In(scope);
  shutBook->SetActive(false);
  openBook->SetActive(true);
  SetOff(leaves);
  RaisePopups();
  co_await Seconds(1.68);
}

void Anniv3rdLoginBonusController::RaisePopups() {
  float delay = 0;
  for (const Ref<Object>& popup : popups) {
    popup->place.SetScaleY(0);
    // `delay` grows within the call, so the popups rise one after another at 0.12, 0.24 and so on.
    // They are laid flat first, so that each page starts from nothing.
    ScaleToY(popup, 1, 0.5f).With(Ease::OutBack).Delayed(delay += 0.12f).In(scope);
  }
}

// Lets the wizard of that page jump out, waits for his `stay` and sends him off to the right. The
// run is not awaited, so the task ends while he is still on his way.
Task Anniv3rdLoginBonusController::Appearance(int page) {
  const BonusActor actor = actors[page];
  const Ref<Object> feet = actor.feet;
  PlaySe("3rdanniv_minichara_appearance_se");
  feet->SetActive(true);
  feet->place.SetAnchored({0, -300});
  feet->place.SetScale(Sized(10));
  actor.Play(MiniKyaraAnimation::skill);
  Sequence(this)
      .Append(ScaleTo(feet, Sized(30), 0.25f))
      .Join(MoveToY(feet, -150, 0.25f))
      .Append(ScaleTo(feet, Sized(25), 0.3f))
      .Join(MoveToY(feet, -380, 0.3f))
      .In(scope);
  SetOff(entrance);
  // A sequence of its own, so the dimming runs alongside the jump. It lasts 0.1 + 0.3 + 0.7 + 0.3
  // = 1.4 seconds, well within the shortest `stay` of 3.6.
  Sequence(this)
      .Wait(0.1f)
      .Append(FadeTo(blackCurtain, 0.3f, 0.3f))
      .Wait(0.7f)
      .Append(FadeTo(blackCurtain, 0, 0.3f))
      .In(scope);
  co_await Seconds(pages[page].stay);
  // The second wizard takes a lower path than the others, and he comes back on the same one.
  actor.RunTo({700, page == 1 ? -560.0f : -260.0f}, 1.3f).In(scope);
}

Task Anniv3rdLoginBonusController::ReEntryAction() {
  co_await Seconds(0.3);
  PlaySe("3rdanniv_minichara_move_se");
  for (int page = 0; page < std::ssize(pages); ++page) {
    const Ref<Object> feet = actors[page].feet;
    // He left at `Sized(25)`, about 1.39, and would come back too large without this.
    feet->place.SetScale(1);
    feet->place.SetAnchored({-500, page == 1 ? -560.0f : -260.0f});
    actors[page].RunTo(kBookFloor + pages[page].end, 1.2f).With(Ease::OutQuad).In(scope);
    co_await Seconds(0.1);
  }
  // Together with the 0.1 after the last start this makes 1.2 seconds, just the length of a run,
  // so the last wizard has arrived when the task ends.
  co_await Seconds(1.1);
}

Task Anniv3rdLoginBonusController::MagicParticlePlay() {
  magic->SetActive(true);
  PlaySe("3rdanniv_magical_se");
  co_await Seconds(0.5);
  co_await FadeTo(blackCurtain, 0.3f, 0.3f).In(scope);
  for (const BonusActor& actor : actors) actor.Play(MiniKyaraAnimation::attack);
  co_await Seconds(2.2);
  PlaySe("3rdanniv_book_sparkle_se");
  // Grows for 1.4 seconds beside the wait of 1.7 below, so the full shine stands for a moment
  // before the rewards.
  ScaleTo(shine, {1, 1}, 1.4f).In(scope);
  co_await Seconds(1.7);
}

// A skip can come at any point of `TurnPages`, with wizards hidden, outside the picture or in the
// middle of a run. The states are therefore set outright, whatever was reached.
void Anniv3rdLoginBonusController::SkipDisplay() {
  background->place.SetScale(1.1f);
  shutBook->SetActive(false);
  openBook->SetActive(true);
  // A popup may have been caught flat or half raised.
  for (const Ref<Object>& popup : popups) popup->place.SetScaleY(1);
  magic->SetActive(false);
  entrance->SetActive(false);
  for (int page = 0; page < std::ssize(pages); ++page) {
    actors[page].Stop(MiniKyaraAnimation::run);
    actors[page].feet->SetActive(true);
    actors[page].feet->place.SetScale(1);
    // The same sum as in `ReEntryAction`. The first wizard of day 1 stands at (0 + 170, -340 -
    // 80), which is (170, -420).
    actors[page].feet->place.SetAnchored(kBookFloor + pages[page].end);
  }
}

}  // namespace velumen
