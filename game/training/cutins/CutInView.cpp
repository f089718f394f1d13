/*
 * Plays the cut-ins of a training run as timed sequences over objects that are switched on for the
 * show. Banners, part breaks and the opening are tasks: they wait for their sequence and then
 * switch their objects off. Skill, success and failure cut-ins return at once and keep their tween
 * in a field, so that a later call can pause it or end it. Each of these three ends its own
 * predecessor before it sets its starting pose.
 */
#include "game/training/cutins/CutInView.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/particles/ParticleEffect.h"
#include "engine/text/Label.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"

namespace velumen::Ikusei {

namespace {

const Registered<CutInView, CommuFailedCutIn, ScenarioStartCutIn> registered;

struct Country {
  KuniType kuni;
  const char* name_key;
  const char* circle;
};
constexpr Country kCountries[] = {
    {KuniType::central, "IKUSEI_SCENARIO_START_CUTIN_LOCATION_CENTRAL", "magic_circle_central"},
    {KuniType::north, "IKUSEI_SCENARIO_START_CUTIN_LOCATION_NORTH", "magic_circle_north"},
    {KuniType::east, "IKUSEI_SCENARIO_START_CUTIN_LOCATION_EAST", "magic_circle_east"},
    {KuniType::west, "IKUSEI_SCENARIO_START_CUTIN_LOCATION_WEST", "magic_circle_west"},
    {KuniType::south, "IKUSEI_SCENARIO_START_CUTIN_LOCATION_SOUTH", "magic_circle_south"},
};

// An unlisted value, such as that of an event's spot, gets the plain circle and a null name_key,
// so a caller must test the key before it looks up the name.
Country CountryOf(KuniType kuni) {
  const auto* found = std::ranges::find(kCountries, kuni, &Country::kuni);
  return found == std::end(kCountries) ? Country{kuni, nullptr, "magic_circle_plain"} : *found;
}

// Alpha goes to 0 before the object is switched on, so it can't flash up at the strength it had
// when last shown.
void BeginUnseen(CanvasGroup& group) {
  group.SetAlpha(0);
  group.Node().SetActive(true);
}

}  // namespace

// ---- Banners ----

Task CutInView::ShowTurnStartCutIn(int remainingTurn, float showDuration) {
  co_await ShowBanner(Localized("IKUSEI_VIEW_CUTIN_VIEW_TURN_START_TEXT", remainingTurn), showDuration);
}

Task CutInView::ShowSubTurnStartCutIn(float showDuration) {
  co_await ShowBanner(Localized("IKUSEI_VIEW_CUTIN_VIEW_SUB_TURN_START_TEXT"), showDuration);
}

// The fades add 0.6 seconds to showDuration: a value of 1 keeps the caller waiting for 1.6.
Task CutInView::ShowBanner(std::string text, float showDuration) {
  turnStartCutInText->SetText(text);
  BeginUnseen(*turnStartCutIn);
  co_await Sequence(this)
      .Append(FadeTo(turnStartCutIn, 1, 0.3f))
      .Wait(showDuration)
      .Append(FadeTo(turnStartCutIn, 0, 0.3f));
  turnStartCutIn->Node().SetActive(false);
}

Task CutInView::ShowPartStart(int partNum) {
  if (partNum > 1) co_await ShowPartBreak(partNum, "TURN_PART_OPENS");
}

Task CutInView::ShowPartEnd(int partNum) { co_await ShowPartBreak(partNum, "TURN_PART_CLOSES"); }

Task CutInView::ShowPartBreak(int partNum, std::string key) {
  partNumText->SetText(Localized("TURN_PART_NUM", partNum));
  partWord->SetKey(key);
  // The last break left the rosette at full size and an angle of 3, so both are set back for the
  // swing to be seen again.
  partRosette->place.SetScale(0.4f);
  partRosette->place.SetAngle(-20);
  BeginUnseen(*partBreak);
  // Insert counts from the start of the sequence, not from the step before: the fade out begins at
  // 1 second and ends at 1.2, long after the rosette has settled at 0.35.
  co_await Sequence(this)
      .Append(FadeTo(partBreak, 1, 0.15f))
      .Join(ScaleTo(partRosette, {1, 1}, 0.35f).With(Ease::OutBack))
      .Join(TurnTo(partRosette, 3, 0.35f).With(Ease::OutBack))
      .Insert(1, FadeTo(partBreak, 0, 0.2f))
      .InRealTime();
  partBreak->Node().SetActive(false);
}

// ---- A skill ----

void CutInView::AnimateSkillCutIn(const SkillCutInInfo& skill) {
  // Must come before the resets: a sequence still running would go on writing to the same alphas
  // and angle.
  HideSkillCutIn();
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameSkillCutin);
  magicCircle->SetSprite(CountryOf(DataManager::chara_info_table().GetCharaInfo(skill.charaId).kuni).circle);
  magicCircle->Node().place.SetAngle(0);
  skillNameText->SetText(skill.skillName);
  skillDescriptionText->SetText(skill.skillDescription);
  skillNameText->SetAlpha(1);
  skillDescriptionText->SetAlpha(0);
  BeginUnseen(*skillParticle);
  BeginUnseen(*skillTextParent);
  // The name gives way to the description from 1.5 to 2 seconds, the texts are gone at 3.23 and
  // the circle's group at 3.9. The spin lasts 15 seconds, so the circle is still turning as it
  // fades. Nothing here switches the groups off afterwards: they stay active at alpha 0 until
  // HideSkillCutIn.
  skillCutInSeq = Sequence(this)
                      .Insert(0, FadeTo(skillParticle, 1, 0.2f))
                      .Insert(0, SpinTo(&magicCircle->Node(), -180, 15))
                      .Insert(0.1f, FadeTo(skillTextParent, 1, 0.1f))
                      .Insert(1.5f, FadeTo(skillNameText, 0, 0.5f))
                      .Insert(1.5f, FadeTo(skillDescriptionText, 1, 0.5f))
                      .Insert(3.13f, FadeTo(skillTextParent, 0, 0.1f))
                      .Insert(3.3f, FadeTo(skillParticle, 0, 0.6f));
}

void CutInView::SetSkillCutInPaused(bool paused) {
  // The particles run on their own clock, outside the sequence, and have to be paused and resumed
  // beside it.
  const ParticleEffect sparks(&skillParticle->Node());
  paused ? skillCutInSeq.Pause() : skillCutInSeq.Resume();
  paused ? sparks.Pause() : sparks.Play();
}

void CutInView::HideSkillCutIn() {
  skillCutInSeq.Kill();
  skillParticle->Node().SetActive(false);
  skillTextParent->Node().SetActive(false);
}

// ---- How a lesson went ----

void CutInView::ShowSuccess(bool great) {
  // Clears an earlier success as well as a failure still on screen, so two results can't overlap.
  HideResultCutIn();
  IkuseiSoundManager::PlaySE(great ? IkuseiSoundManager::SENameBigsuccess
                                   : IkuseiSoundManager::SENameSuccess);
  fan->SetSprite(great ? "success_fan_great" : "success_fan");
  word->SetSprite(great ? "success_word_great" : "success_word");
  fan->Node().place.SetScale({0.1f, 0.8f});
  word->Node().place.SetScale(1.4f);
  word->SetAlpha(0);
  greatGlory->SetActive(great);
  success->SetAlpha(1);
  success->Node().SetActive(true);
  // The fan opens until 0.25, and only then does the word shrink into place, until 0.43. The group
  // fades from 2.7 to 3.1, while the halo's turn runs on to 3.5. The halo is turned for a plain
  // success too, where greatGlory is switched off and it isn't seen.
  successSeq = Sequence(this)
                   .Append(ScaleTo(&fan->Node(), {0.97f, 0.97f}, 0.25f).With(Ease::OutBack))
                   .Append(ScaleTo(&word->Node(), {1, 1}, 0.18f).With(Ease::InQuad))
                   .Join(FadeTo(word, 1, 0.1f))
                   .Insert(0, SpinTo(greatGlory->Child("halo"), -20, 3.5f).Relative().With(Ease::Linear))
                   .Insert(2.7f, FadeTo(success, 0, 0.4f));
}

void CutInView::HideResultCutIn() {
  // The two results end differently. The success is killed where it stands and switched off by
  // hand; the failure is completed, and its sequence's closing step does the hiding.
  successSeq.Kill();
  success->Node().SetActive(false);
  commuFailed->SkipAnimation();
}

void CommuFailedCutIn::Play() {
  constexpr Vec2 kLetterPlaces[] = {{82.7f, 163.3f}, {224.7f, 145.3f}};
  constexpr float kHeartAngles[] = {20.97f, -20.64f};
  // Times are written as sixtieths of a second; the float divisor keeps 70 / 60 from being cut to
  // 1.
  constexpr float kDelay = 0.2f, kRise = 70 / 60.0f, kFade = 14 / 60.0f;
  // Has to precede the resets: the old sequence ends with alpha 0 and the group switched off,
  // which would undo them.
  SkipAnimation();
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameFailure1);
  canvasGroup->SetAlpha(1);
  canvasGroup->Node().SetActive(true);

  const Sequence sequence(this);
  for (int i = 0; i < 2; ++i) {
    const Ref<Object> letter = &letters[i]->Node(), heart = &hearts[i]->Node();
    letters[i]->SetAlpha(0);
    // Each letter starts 120 above its place and drops into it, the second 0.2 seconds after the
    // first.
    letter->place.SetLocal(kLetterPlaces[i] + Vec2{0, 120});
    hearts[i]->SetAlpha(0);
    heart->place.SetAnchored({160, 160});
    heart->place.SetAngle(0);
    // Both halves of the heart start from one spot and rise together from 0.2 to about 1.37
    // seconds, so they look whole. Then they tilt to opposite sides, about 21 degrees each, and
    // the heart tears.
    sequence.Insert(i * kDelay, MoveLocalTo(letter, kLetterPlaces[i], 0.5f).With(Ease::OutBounce))
        .Insert(i * kDelay, FadeTo(letters[i], 1, 0.2f))
        .Insert(kDelay, MoveToX(heart, 170, kRise).With(Ease::InOutElastic))
        .Insert(kDelay, MoveToY(heart, 242, kRise).With(Ease::Linear))
        .Insert(kDelay, FadeTo(hearts[i], 1, 0.2f))
        .Insert(kDelay + kRise, TurnTo(heart, kHeartAngles[i], 16 / 60.0f).With(Ease::OutBack));
  }
  // Kept in the field so that SkipAnimation can complete it. The second sound falls on the moment
  // of the tear, and the fade fills the last 14 sixtieths, so the show ends exactly at kDuration.
  playing = sequence
                .CallAt(kDelay + kRise,
                        {this, [] { IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameFailure2); }})
                .Insert(kDuration - kFade, FadeTo(canvasGroup, 0, kFade))
                .Then({this, [this] { canvasGroup->Node().SetActive(false); }});
}

// ---- The opening ----

Task ScenarioStartCutIn::Show(std::string bgName, KuniType kuni, std::string spotName) {
  // The movements below give only their targets: bg, curtains and lines start from wherever they
  // stand when Show is called.
  constexpr float kAway = 750, kLag = 1 / 15.0f;
  const Country country = CountryOf(kuni);
  // If no sprite is found, the picture already there stays.
  if (const Sprite sprite = ResourceManager::Instance()->GetSpriteDirect(bgName)) bg->SetSprite(sprite);
  spotText->SetText(country.name_key ? Localized(country.name_key) + " " + spotName : spotName);
  emblem->SetSprite(country.circle);
  // An event's spot lies in no country, and borrows the west's.
  const std::string sparks =
      "country" + std::to_string(ToInt(kuni == KuniType::none ? KuniType::west : kuni));
  // In each line, only the child whose name matches the country's number is left on.
  for (std::size_t i = 0; i < lines.size(); ++i)
    lines[i]->Child("sparks")->EachChild([&](Object& each) { each.SetActive(each.name == sparks); });
  Node().SetActive(true);

  const Sequence opening(this);
  // Nothing moves during the first second. The picture then slides until 3.2 and settles its scale
  // from 3.6 to 4.1, which ends the sequence.
  opening.CallAt(1, {this, [] { IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameStartCutIn); }})
      .Insert(1, MoveToX(&bg->Node(), 0, 2.2f).With(Ease::Linear))
      .Insert(3.6f, ScaleTo(&bg->Node(), {1, 1}, 0.5f));
  for (std::size_t i = 0; i < curtains.size(); ++i)
    opening.Insert(1, ScaleToY(curtains[i], 0, 0.4f).With(i < 2 ? Ease::Linear : Ease::OutCubic));
  // Each line enters and leaves a fifteenth of a second after the one before it. The third, for
  // example, comes in at about 1.13 and goes at about 3.33, so the lines keep their stagger both
  // ways.
  for (std::size_t i = 0; i < lines.size(); ++i)
    opening.Insert(1 + i * kLag, MoveToX(lines[i], 0, 0.2f))
        .Insert(3.2f + i * kLag, MoveToX(lines[i], -kAway, 0.2f));
  co_await opening;
  Node().SetActive(false);
}

}  // namespace velumen::Ikusei
