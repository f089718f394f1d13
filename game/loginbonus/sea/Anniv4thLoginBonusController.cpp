/*
 * Plays the anniversary scene as one long scroll of `depths` down to the sea floor, followed by
 * the rewards. SetUp creates the actors hidden; Perform waits for a tap and then branches to the
 * ordinary show, where they dive one by one, or to the last day's, where pictures drift past. Both
 * end in GatherOceanFloor, which lines the actors up. A skip breaks off Perform at any point, and
 * SkipDisplay then sets the closing scene directly, so a change to the ending has to be made in
 * both.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/loginbonus/anniversary/AnniversaryShow.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

constexpr char KAKUSEI_CHARA_ATLAS[] = "kakuseichara_anniv_4th";
constexpr float kFloorY = 8640;  // of `depths`, when the floor is in view
// Actors are created at the gathered size, and a diver is enlarged through his feet by 20 / 16 =
// 1.25.
constexpr float kGatheredScale = 16, kSwimmingScale = 20;

/// None for a day outside the feast.
std::vector<int> DiversOf(int login_day) {
  // Each list has four or five ids, which GatheringPlace relies on. The sixth takes one diver from
  // each of the five days before.
  const std::vector<int> days[] = {{535, 536, 537, 538}, {539, 540, 541, 542, 543},
                                   {544, 545, 546, 547}, {548, 549, 550, 551},
                                   {552, 553, 554, 555}, {536, 541, 545, 549, 553}};
  return login_day >= 1 && login_day <= std::ssize(days) ? days[login_day - 1] : std::vector<int>();
}

/// Of his feet, on the floor.
Vec2 GatheringPlace(int slot, int count) {
  // `slot` must be below `count`. The shift of 300 applies to both layouts: the first of four
  // stands at {-150, 70 - 300} = {-150, -230}.
  constexpr Vec2 kOfFour[] = {{-150, 70}, {-160, -275}, {150, 70}, {190, -275}};
  constexpr Vec2 kOfFive[] = {{-240, 90}, {10, 80}, {260, 90}, {-130, -270}, {120, -270}};
  return (count == 5 ? kOfFive[slot] : kOfFour[slot]) - Vec2{0, 300};
}

/// The key visual: who drifts past on the last day, and where in `depths`.
constexpr std::pair<int, Vec2> KV_CHARAS_POS[] = {
    {18, {-146, -1617}},     {19, {153.5f, -1797.3f}}, {20, {-177.3f, -2089}},    {21, {116, -2349.5f}},
    {14, {-126, -2705.4f}},  {15, {174, -2971.6f}},    {16, {-184, -3350.7f}},    {17, {182, -3519}},
    {10, {-162, -3909}},     {11, {154, -4197.9f}},    {12, {-141.3f, -4524.2f}}, {13, {110, -4730}},
    {5, {-190, -5132.1f}},   {6, {156.3f, -5365.6f}},  {7, {-173, -5692.9f}},     {8, {146, -5980.2f}},
    {9, {-141, -6300}},      {1, {173.1f, -6649.6f}},  {2, {-147, -6925.8f}},     {3, {159, -7248.7f}},
    {4, {-133.7f, -7567.4f}}};

}  // namespace

/// The fourth anniversary, under the sea. On ordinary days each tap sends a wizard diving; on the last the
/// view passes all of them, and a shell opens.
class Anniv4thLoginBonusController : public AnniversaryShow {
 public:
  // The sea sound loops, so it would outlast a screen that is destroyed before Play reaches its
  // own Stop.
  void OnDestroy() override { sea_sound.Stop(); }

 private:
  std::vector<MissionCharaId> Cast() const override;
  void SetUp() override;
  Task Play() override;
  Task Perform();
  Task PlayAnimation();
  Task AppearAnimationAction(int slot);
  Task LastDayPlayAnimation();
  Task PlayBubbleEffect();
  Task ReflectKeyVisualChara();
  void GatherOceanFloor(float seconds);
  void OpenShell(float seconds);
  void ShowAura(const BonusActor& actor);
  void SkipDisplay();

  Link<Object> depths{this, "depths"};
  Link<Object> kvCharaTrans{this, "kvCharaTrans"};
  TemplateLink kvChara{this, "kvChara"};
  Link<Object> shell{this, "shell"};
  Link<Object> shellShut{this, "shellShut"};
  Link<Object> shellLid{this, "shellLid"};
  Link<Object> pearl{this, "pearl"};
  Link<Object> counter{this, "counter"};
  Link<Label> count{this, "count"};
  Link<Object> actor_parent{this, "actors"};
  TemplateLink aura{this, "aura"};
  Link<Object> particleFish{this, "particleFish"};
  Link<Object> particleBubble{this, "particleBubble"};
  Link<Object> particleSibuki{this, "particleSibuki"};  // a splash
  Link<Object> particleCharapause{this, "particleCharapause"};

  // A copy taken at construction, so the mark that Play sets on the shared offers doesn't show
  // here. It must stay declared above `divers`, which is initialised from it.
  const AnnivDayLoginBonusInfo anniv4thInfo = DataManager::login_offers().anniv_4th_logbo_info;
  const std::vector<int> divers = DiversOf(anniv4thInfo.login_day);
  // In the order of `divers`: a slot number means the same person in both.
  std::vector<BonusActor> actors;
  Sound sea_sound;
};

namespace {
const Registered<Anniv4thLoginBonusController> registered;
}

std::vector<MissionCharaId> Anniv4thLoginBonusController::Cast() const {
  std::vector<MissionCharaId> cast;
  for (const int id : divers) cast.push_back(MissionCharaId{id});
  return cast;
}

void Anniv4thLoginBonusController::SetUp() {
  AudioManager::Instance()->PlayBgm("4thanniv_logbo_bgm");
  ShowDeadline(anniv4thInfo.end_time);
  RaiseLogo(0, 0.8f);
  const bool is_last = anniv4thInfo.IsLastDay();
  counter->SetActive(!is_last);
  count->SetText(std::to_string(anniv4thInfo.RemainingDays()));
  shell->SetActive(is_last);
  if (is_last) {
    StampDay(Localized("LAST_DAY"));
    // The atlas serves just the drifting pictures, so ordinary days don't load it.
    ResourceManager::Instance()->LoadSpritesbyList({KAKUSEI_CHARA_ATLAS}, {});
  }
  for (const MissionCharaId id : Cast()) {
    actors.emplace_back(id, actor_parent, kGatheredScale + (Service<Screen>().IsTall() ? 2 : 0), Vec2{});
    // Hidden until a dive or the gathering on the floor switches them on.
    actors.back().feet->SetActive(false);
  }
}

Task Anniv4thLoginBonusController::Play() {
  // Written to the shared offers, not to the const copy held here.
  DataManager::login_offers().anniv_4th_logbo_info.already_start = true;
  skipButton->Node().SetActive(true);
  // A day with no divers that isn't the last has nothing to perform and goes straight to the
  // rewards.
  if (!divers.empty() || anniv4thInfo.IsLastDay()) co_await Skippable(Perform());
  if (was_skipped) SkipDisplay();
  logo->Node().SetActive(!anniv4thInfo.IsLastDay());
  co_await ShowRewards(
      {anniv4thInfo.rewardGroupList, anniv4thInfo.IsLastDay()
                                         ? Localized("LAST_DAY")
                                         : Localized("LOGIN_BONUS_DAYS_LEFT", anniv4thInfo.RemainingDays())});
  // On the last day the sea is heard behind the reward window too, and ends only once that is
  // done.
  sea_sound.Stop();
}

Task Anniv4thLoginBonusController::Perform() {
  co_await WaitTap();
  FadeTo(deadline, 0, 0.3f);
  FadeTo(stamp, 0, 0.3f);
  PlaySe("enter_se");
  MoveTo(counter, {190, 40}, 1.5f).With(Ease::InOutSine).In(scope);
  co_await Seconds(1.5);
  PlaySe("4thanniv_shine_se");
  co_await (anniv4thInfo.IsLastDay() ? LastDayPlayAnimation() : PlayAnimation());
}

Task Anniv4thLoginBonusController::PlayAnimation() {
  co_await Seconds(2);
  // One at a time: each diver waits for his own tap and has swum away before the next appears.
  for (int slot = 0; slot < std::ssize(actors); ++slot) co_await AppearAnimationAction(slot);
  PlaySe("4thanniv_bubble_se");
  MoveToY(counter, -1400, 2.5f).With(Ease::InQuad).In(scope);
  // The view jumps to 1000 short of the floor, 7640, and only the last stretch to 8640 is seen
  // moving.
  depths->place.SetAnchoredY(kFloorY - 1000);
  co_await MoveToY(depths, kFloorY, 2.5f).With(Ease::InOutSine).In(scope);
  PlaySe("4thanniv_minichara_appear");
  GatherOceanFloor(0.8f);
  co_await Seconds(3);
  PlaySe("4thanniv_minichara_motion_se");
  for (const BonusActor& actor : actors) actor.Play(MiniKyaraAnimation::win);
  co_await Seconds(2);
}

Task Anniv4thLoginBonusController::AppearAnimationAction(int slot) {
  const int id = divers[slot];
  const BonusActor actor = actors[slot];
  const Ref<Object> feet = actor.feet;
  actor.SetShadow(false);
  feet->SetActive(true);
  feet->place.SetScale(kSwimmingScale / kGatheredScale);
  feet->place.SetAnchored({-500, 10});
  // Both must finish: an early tap doesn't cut the swim short, and without a tap the diver waits
  // at {-110, 50}.
  co_await AllOf(MoveTo(feet, {-110, 50}, 0.9f).In(scope), WaitTap());

  actor.Play(MiniKyaraAnimation::skill);
  MoveToY(counter, -40, 0.5f).Relative().Looping(2, Loop::ThereAndBack).In(scope);
  // The inner lambda runs after this helper has returned, so it has to hold `burst` and `sound` by
  // value.
  const auto effect = [this](float delay, Ref<Object> burst, const char* sound) {
    return After(delay, {this, [=] { SetOff(burst), PlaySe(sound); }}).In(scope);
  };
  // The longest part decides: 1.2 seconds as a rule, but 1.6 for 548 and 549, whose pose burst
  // comes after the dive has ended.
  co_await AllOf(MoveTo(feet, {0, -450}, 1.2f).In(scope),
                 effect(id == 545 || id == 547 ? 0.6f : 0.3f, particleSibuki, "4thanniv_jump_se"),
                 effect(id == 548 || id == 549 ? 1.6f : 1.2f, particleCharapause, "4thanniv_kvpose_se"));
  ShowAura(actor);
  co_await Seconds(id == 540 ? 5 : 4);
  co_await MoveToX(feet, 650, 3).In(scope);
  // Off the right side and hidden, but kept, because GatherOceanFloor shows the same actor again.
  feet->SetActive(false);
}

Task Anniv4thLoginBonusController::LastDayPlayAnimation() {
  sea_sound = AudioManager::Instance()->PlayLoopSe("4thanniv_in_sea_se");
  // Bubbles and pictures run beside the scroll. The last of the 21 pictures is made after about 2
  // + 20 × 1.1 = 24 seconds, well within the scroll's 35.
  Start(PlayBubbleEffect(), scope);
  Start(ReflectKeyVisualChara(), scope);
  co_await MoveToY(depths, kFloorY, 35).With(Ease::Linear).In(scope);
  particleBubble->SetActive(false);
  PlaySe("4thanniv_minichara_appear");
  GatherOceanFloor(0.8f);
  co_await Seconds(2.5);
  PlaySe("4thanniv_minichara_motion6_se");
  // The pearl starts after 0.6 seconds and is full size at 1.8, before the opening sound at 2.
  OpenShell(1.2f);
  co_await Seconds(2);
  PlaySe("4thanniv_shell_open_se");
  co_await Seconds(1);
}

Task Anniv4thLoginBonusController::PlayBubbleEffect() {
  co_await Seconds(4.5);
  particleBubble->SetActive(true);
  co_await Seconds(3);
  particleFish->SetActive(true);
}

Task Anniv4thLoginBonusController::ReflectKeyVisualChara() {
  constexpr std::size_t KV_CHARA_CREATE_MAX = 9;
  co_await Seconds(2);
  for (const auto& [chara, place] : KV_CHARAS_POS) {
    // At most nine pictures are kept: before the tenth is made, the first child, which is the
    // oldest, goes.
    if (kvCharaTrans->ChildCount() == KV_CHARA_CREATE_MAX) kvCharaTrans->Child(std::size_t{0})->Destroy();
    const Ref<Image> picture = kvChara.Make<Image>(kvCharaTrans);
    picture->Node().place.SetAnchored(place);
    picture->Node().SetActive(true);
    ShowPictureFromSheet(picture, KAKUSEI_CHARA_ATLAS, Format("{0}_{1}", KAKUSEI_CHARA_ATLAS, chara));
    // Random height and duration keep neighbouring pictures from bobbing in step.
    const float height = Service<Random>().Between(30, 50);
    MoveToY(&picture->Node(), place.y + height, Service<Random>().Between(1, 3))
        .With(Ease::InQuad)
        .Looping(-1, Loop::ThereAndBack);
    co_await Seconds(1.1);
  }
}

// With a positive time the actors glide in and cheer on arrival; with 0, as after a skip, they are
// simply put in place. It sets shadow, aura, visibility and scale itself, so it works from any
// moment of a dive. Without actors it does nothing.
void Anniv4thLoginBonusController::GatherOceanFloor(float seconds) {
  for (int slot = 0; slot < std::ssize(actors); ++slot) {
    const BonusActor actor = actors[slot];
    const Vec2 place = GatheringPlace(slot, std::ssize(actors));
    actor.SetShadow(true);
    ShowAura(actor);
    actor.feet->SetActive(true);
    actor.feet->place.SetScale(1);
    // The glide starts 720 to the left and 90 below: for a place of {-150, -230}, at {-870, -320}.
    actor.feet->place.SetAnchored(seconds > 0 ? place - Vec2{720, 90} : place);
    if (seconds > 0)
      MoveTo(actor.feet, place, seconds).In(scope).Then({this, [actor] {
                                                           actor.Play(MiniKyaraAnimation::win);
                                                         }});
  }
}

void Anniv4thLoginBonusController::OpenShell(float seconds) {
  shellShut->SetActive(false);
  ScaleToY(shellLid, 1, seconds).With(Ease::OutBack);
  ScaleTo(pearl, {1, 1}, seconds).Delayed(seconds / 2);
}

// Called both in the dive and at the gathering. The name given here is what the next call looks
// for, so an actor never gets a second aura.
void Anniv4thLoginBonusController::ShowAura(const BonusActor& actor) {
  if (!actor.feet->Child("aura")) aura.Make(actor.feet)->name = "aura";
}

// Puts up the closing scene without movement. Opening the shell is harmless on ordinary days,
// since SetUp has left its parent object inactive.
void Anniv4thLoginBonusController::SkipDisplay() {
  depths->place.SetAnchoredY(kFloorY);
  counter->SetActive(false);
  particleBubble->SetActive(false);
  OpenShell(0);
  GatherOceanFloor(0);
  for (const BonusActor& actor : actors) {
    if (actor.mini) actor.mini->CloseEye();
  }
}

}  // namespace velumen
