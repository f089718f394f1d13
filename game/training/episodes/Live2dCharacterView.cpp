/*
 * Creates, moves, fades and voices the figures of the training screen. The main character and the
 * partners are made once by Initialize and then reused; guests are loaded when first asked for; an
 * episode's figures come and go by story commands under their system names. The main character's
 * fade and slide each have a tween of their own, which a new movement completes or kills before it
 * takes over. An episode's figures hang below one parent, so that they can be hidden, moved away
 * or destroyed together.
 */
#include "game/training/episodes/Live2dCharacterView.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Material.h"
#include "engine/templates/Style.h"
#include "engine/time/Called.h"
#include "game/core/words/Conversions.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/content/ResourceManager.h"
#include "game/story/StoryCommands.h"
#include "game/story/StoryInfo.h"
#include "game/training/model/IkuseiSoundManager.h"

namespace velumen::Ikusei {

namespace {

const Registered<Live2dCharacterView> registered;

constexpr float kFigureFade = 0.2f, kInTheWings = 750, kScaleAbovePanel = 0.6f, kAbovePanel = 360;

/// Where a figure stands that is broader or slighter than most: as a child, and grown up.
using Stands = std::map<int, std::pair<float, float>>;
const Stands leftPosDic = {{2, {-196, -196}},  {5, {-140, -140}},  {6, {-140, -140}},  {8, {-204, -204}},
                           {12, {-146, -146}}, {13, {-188, -188}}, {16, {-156, -156}}, {19, {-192, -192}}};
// Only character 5 stands differently by age here: at 204 as a child and at 180 grown up.
const Stands rightPosDic = {{1, {184, 184}},  {2, {196, 196}},  {5, {204, 180}},
                            {8, {204, 204}},  {13, {188, 188}}, {14, {180, 180}},
                            {15, {186, 186}}, {17, {182, 182}}, {19, {192, 192}}};

// The table is keyed by character, not by card, so all cards of one character share a row and the
// adult flag picks the side. A character without a row gets the usual place.
float StandOf(const Stands& stands, CardId card, float usual) {
  const auto& row = DataManager::character_card_table().GetInfo(card);
  const auto found = stands.find(ToInt(row.chara_id));
  return found == stands.end() ? usual : row.adult_flag ? found->second.second : found->second.first;
}

const std::string& ModelOf(CardId card) {
  return DataManager::character_card_table().GetInfo(card).live2d_name;
}

void Pose(Live2DControllerQx& figure, const MotionInfo& pose) {
  figure.PlayExpression(pose.expression);
  figure.PlayAnimation(pose.motion);
  figure.PlayTere(pose.tere);
}

Tween Enter(Live2DControllerQx& figure, const MotionInfo& pose, float time) {
  figure.ResetAlpha();
  const Tween fade = figure.Fade(1, time);
  Pose(figure, pose);
  return fade;
}

// The source of the voice is handed to the sound manager. A missing figure or an empty file name
// leaves the manager's current source as it is.
void SpeakAloud(const Ref<Live2DControllerQx>& figure, const std::string& file) {
  if (figure && !file.empty()) IkuseiSoundManager::SetVoiceAudioSource(figure->PlayVoice(file));
}

MotionInfo AtEase() { return {"exp_normal01", "idle_basic", ""}; }

}  // namespace

// To be called once, before the figures are used: partners are appended, and their order here is
// the one that PartnerFigure counts by.
void Live2dCharacterView::Initialize(CardId mainCard, const std::vector<CardId>& partnerCards) {
  mainCharacterLive2d = Generate(mainCard, 0);
  mainLeftPos = StandOf(leftPosDic, mainCard, leftPos);
  for (const CardId card : partnerCards) {
    // The place is stored even if the model turns out to be missing, so that both lists keep the
    // same indices.
    partnerPosx.push_back(RightPosOf(card));
    partners.push_back(Generate(card, partnerPosx.back()));
  }
}

float Live2dCharacterView::RightPosOf(CardId card) const { return StandOf(rightPosDic, card, rightPos); }

Live2dCharacterView::Figure Live2dCharacterView::Generate(CardId card, float x) {
  const Figure figure =
      Live2DManager::Instance()->GenerateLive2D(ModelOf(card), parent, {x, 0}, Live2DScene::ikusei);
  // A new figure waits switched off until something shows it.
  if (figure) figure->Node().SetActive(false);
  return figure;
}

// ---- The main character ----

bool Live2dCharacterView::IsMianCharacterShown() const {
  return mainCharacterLive2d && mainCharacterLive2d->Node().IsSwitchedOn();
}

void Live2dCharacterView::ShowMainCharacter(const MotionInfo& pose) {
  // The running fade is brought to its end first, so that the check below sees its outcome and not
  // a figure halfway.
  mainCharacterFadeTweener.Complete();
  if (mainCharacterLive2d && !IsMianCharacterShown())
    mainCharacterFadeTweener = Enter(*mainCharacterLive2d, pose, kFigureFade);
}

void Live2dCharacterView::HideMainCharacter(float duration) {
  mainCharacterFadeTweener.Complete();
  if (IsMianCharacterShown()) mainCharacterFadeTweener = mainCharacterLive2d->Fade(0, duration);
}

void Live2dCharacterView::SlideMainCharacter(float x) {
  mainCharaSlideTweener.Complete();
  if (mainCharacterLive2d) mainCharaSlideTweener = mainCharacterLive2d->Move({x, 0}, kFigureFade);
}

void Live2dCharacterView::SetMainCharaMotion(const MotionInfo& pose) {
  if (mainCharacterLive2d) Pose(*mainCharacterLive2d, pose);
}

void Live2dCharacterView::PlayVoiceMainCharacter(const std::string& file) {
  SpeakAloud(mainCharacterLive2d, file);
}

void Live2dCharacterView::MakeRoomForPanel(bool on) {
  if (!mainCharacterLive2d) return;
  mainCharaSlideTweener.Complete();
  mainCharacterLive2d->SetScale(on ? kScaleAbovePanel : 1, kFigureFade);
  // The target is absolute: without the panel the figure returns to the centre, even if it stood
  // on the left before.
  mainCharaSlideTweener = mainCharacterLive2d->Move({0, on ? kAbovePanel : 0}, kFigureFade);
}

void Live2dCharacterView::ShowCommuResultCutIn(const MotionInfo& pose) {
  if (!mainCharacterLive2d) return;
  mainCharacterFadeTweener.Complete();
  // Killed and not completed, because the figure is placed anew just below and the end of the old
  // slide no longer matters.
  mainCharaSlideTweener.Kill();
  // A fade of no length: the figure is to be fully visible while it slides in from -750 to its
  // left place.
  mainCharacterFadeTweener = Enter(*mainCharacterLive2d, pose, 0);
  mainCharacterLive2d->SetPos({-kInTheWings, 0});
  mainCharaSlideTweener = mainCharacterLive2d->Move({mainLeftPos, 0}, 20 / 60.0f);
}

void Live2dCharacterView::HideCommuResultCutIn() {
  mainCharacterFadeTweener.Complete();
  mainCharaSlideTweener.Complete();
  if (!IsMianCharacterShown()) return;
  // The figure goes back to the centre only when the fade has ended, so the jump is not seen.
  // ShowMainCharacter sets no position and would otherwise bring it back on the left.
  mainCharacterFadeTweener = mainCharacterLive2d->Fade(0, HideFadeDuration, Ease::Linear,
                                                       {this, [this] { mainCharacterLive2d->SetPos({}); }});
}

Task Live2dCharacterView::AnimateKakusei(MotionInfo pose) {
  // One reference is held across the waits, so that all steps act on the same figure.
  const Figure figure = mainCharacterLive2d;
  if (!figure) co_return;
  ShowMainCharacter(pose);
  co_await Seconds(1);
  figure->SetScale(1.2f, 1);
  co_await Seconds(1 / 6.0);
  // The light starts 1 1/6 seconds in and takes one second; the figure is switched off at 2 1/3
  // seconds, a sixth of a second after it is full.
  ShadeTo(figure->Node().FindBelow<Image>(), standard::kFill, StyleColor("lamp").WithAlpha(0.87f), 1);
  co_await Seconds(7 / 6.0);
  figure->Node().SetActive(false);
}

// ---- Partners and guests ----

Live2dCharacterView::Figure Live2dCharacterView::PartnerFigure(PartnerType partner) const {
  // Partners count from 1: the value 1 gives index 0, while 0 or a number beyond the list gives no
  // figure.
  const int index = ToInt(partner) - 1;
  return index >= 0 && index < std::ssize(partners) ? partners[index] : nullptr;
}

void Live2dCharacterView::ShowPartnerCharacter(PartnerType partner) {
  const Figure figure = PartnerFigure(partner);
  if (!figure) return;
  // Placed anew each time, since a skill's cut-in leaves the figure at the centre.
  figure->SetPos({partnerPosx[ToInt(partner) - 1], 0});
  Enter(*figure, AtEase(), kFigureFade);
}

void Live2dCharacterView::HidePartnerCharacter(PartnerType partner) {
  if (const Figure figure = PartnerFigure(partner)) figure->Fade(0, kFigureFade);
}

void Live2dCharacterView::PlayVoicePartnerCharacter(PartnerType partner, const std::string& file) {
  SpeakAloud(PartnerFigure(partner), file);
}

void Live2dCharacterView::ShowSkillCutIn(PartnerType partner) {
  const Figure figure = PartnerFigure(partner);
  if (!figure) return;
  Enter(*figure, AtEase(), 0);
  // Slides from 750 to the centre in about 0.27 seconds, already opaque.
  figure->SetPos({kInTheWings, 0});
  figure->Move({}, 16 / 60.0f);
}

void Live2dCharacterView::HideSkillCutIn(PartnerType partner) {
  if (const Figure figure = PartnerFigure(partner)) figure->Fade(0, 8 / 60.0f);
}

Task Live2dCharacterView::ShowNonPartyCharacter(CardId card) {
  // The empty entry is made before the load, which lets HideNonPartyCharacter withdraw the guest
  // meanwhile. It also marks the card as asked for, so a later call does not load it again.
  if (nonPartyCharacterDic.try_emplace(card).second)
    co_await Called(
        [&](Callback<> loaded) { ResourceManager::Instance()->LoadObjectbyList({ModelOf(card)}, loaded); });
  // Looked up again after the wait, because the map may have changed during it.
  const auto guest = nonPartyCharacterDic.find(card);
  if (guest == nonPartyCharacterDic.end()) co_return;  // sent away while he was loading
  if (!guest->second) guest->second = Generate(card, RightPosOf(card));
  if (guest->second) co_await Enter(*guest->second, AtEase(), kFigureFade);
}

Task Live2dCharacterView::HideNonPartyCharacter(CardId card) {
  // Taken out of the map at once, so that a guest called back during the fade gets a new figure
  // and not the one about to be destroyed. The extracted entry keeps the old one within reach.
  const auto guest = nonPartyCharacterDic.extract(card);
  if (!guest || !guest.mapped()) co_return;
  guest.mapped()->Node().Destroy(kFigureFade);
  co_await guest.mapped()->Fade(0, kFigureFade);
}

// ---- An episode's ----

Live2dCharacterView::Figure Live2dCharacterView::GetEpisodeCharacter(const std::string& systemName) const {
  const auto found = episodeLive2dDic.find(systemName);
  return found == episodeLive2dDic.end() ? nullptr : found->second;
}

Ref<Object> Live2dCharacterView::GetEpisodeCharacterTransform() const { return &episodeCharaParent->Node(); }

void Live2dCharacterView::PlayCommand(const StoryCommand& command, float pace) {
  namespace Does = Live2DCommandType;
  if (const auto* show = command.As<Does::Show>()) {
    const Figure figure = Live2DManager::Instance()->GenerateLive2D(
        show->filename, GetEpisodeCharacterTransform(), StoryInfo::GetPosbyInputVector(show->pos),
        Live2DScene::story, false);
    // Without a new figure the one already under this name stays on the stage.
    if (!figure) return;
    figure->SetLayer(show->layer);
    figure->Fade(1, show->time * pace);
    // The new figure is entered before the former is destroyed. For a name not used before, the
    // map gives an empty reference and there is nothing to destroy.
    if (const Figure former = std::exchange(episodeLive2dDic[show->systemName], figure))
      former->Node().Destroy();
    return;
  }
  if (const auto* all = command.As<Does::AllClose>()) {
    // The map is emptied before the fades start, so later commands no longer find these names.
    for (const auto& [name, figure] : std::exchange(episodeLive2dDic, {}))
      CloseEpisodeCharacter(figure, all->time * pace);
    return;
  }
  command.HandTo<Does::Move, Does::Anim, Does::Expression, Does::Scale, Does::Layer, Does::Close>(
      [&]<class Deed>(const Deed& deed) {
        const Figure figure = GetEpisodeCharacter(deed.systemName);
        if (!figure) return;
        if constexpr (std::same_as<Deed, Does::Move>) {
          figure->Move(Util::GetPosbyString(deed.pos.x, deed.pos.y), deed.time * pace);
        } else if constexpr (std::same_as<Deed, Does::Anim>) {
          figure->PlayAnimation(deed.animationName);
        } else if constexpr (std::same_as<Deed, Does::Expression>) {
          // Without an expression the last "tere" stays as well.
          if (deed.expressionName.empty()) return;
          // This fade is not scaled: a pace of 0.5 still takes its full length, and only 0 cuts
          // it.
          figure->PlayExpression(deed.expressionName, pace == 0 ? 0 : Live2DControllerQx::kExpressionFade);
          figure->PlayTere(deed.tere);
        } else if constexpr (std::same_as<Deed, Does::Scale>) {
          figure->SetScale(deed.size, 0);
        } else if constexpr (std::same_as<Deed, Does::Layer>) {
          figure->SetLayer(deed.layer);
        } else {
          // The name is free for another figure from here on; the local reference still serves for
          // the fade.
          episodeLive2dDic.erase(deed.systemName);
          CloseEpisodeCharacter(figure, deed.time * pace);
        }
      });
}

void Live2dCharacterView::CloseEpisodeCharacter(const Figure& figure, float time) {
  if (figure) figure->Fade(0, time);  // it stays until the episode is cleared: effects may hang on it
}

void Live2dCharacterView::SetEpisodeSkip(bool skip) {
  episodeCharaParent->Node().place.SetLocalX(skip ? 10000 : 0);
}

void Live2dCharacterView::SetEpisodeCharacterVisible(bool visible) {
  episodeCharaParent->SetAlpha(visible ? 1 : 0);
}

void Live2dCharacterView::ClearEpisodeCharacter() {
  StopVoiceEpisodeCharacter();
  episodeLive2dDic.clear();
  // Goes through the children and not the map, because closed figures have left the map but still
  // hang here.
  for (const Ref<Object>& child : episodeCharaParent->Node().Children()) child->Destroy();
  // Undoes a hiding left from this episode, so that the next one starts visible.
  SetEpisodeCharacterVisible(true);
}

void Live2dCharacterView::Speak(const std::string& text, const std::vector<std::string>& systemNames,
                                const std::optional<Sound>& voice) {
  // The former speakers must be released first, or their mouths would go on with the old line.
  StopVoiceEpisodeCharacter();
  audioSource = voice.value_or(Sound());
  for (const std::string& name : systemNames) {
    const Figure figure = GetEpisodeCharacter(name);
    if (!figure) continue;
    // Remembered so that StopVoiceEpisodeCharacter can find the figure even after its name has
    // been closed or given to another.
    kuchipaku_live2ds.push_back(figure);
    if (voice) {
      figure->SetLipsAudioSource(*voice);
    } else {
      figure->ReadText(text);
    }
  }
}

void Live2dCharacterView::StopVoiceEpisodeCharacter() {
  std::exchange(audioSource, {}).Stop();
  // The list is emptied as it is walked, so a repeated call has no mouths left to stop.
  for (const Figure& figure : std::exchange(kuchipaku_live2ds, {})) {
    if (figure) figure->StopReadText();
  }
}

}  // namespace velumen::Ikusei
