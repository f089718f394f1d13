#pragma once

#include <map>

#include "engine/sound/Sound.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/story/StoryCommand.h"
#include "game/training/model/Records.h"

namespace velumen {
class CanvasGroup;
class Live2DControllerQx;
}  // namespace velumen

namespace velumen::Ikusei {

/// All figures of the training screen: the one who is trained, the partners, guests, and those of an episode.
/// What is asked of a figure whose model is missing does nothing.
class Live2dCharacterView : public Component {
 public:
  using Figure = Ref<Live2DControllerQx>;
  static constexpr float HideFadeDuration = 0.2f;

  /// Their models are loaded.
  void Initialize(CardId mainCard, const std::vector<CardId>& partnerCards);

  // ---- The main character ----
  void ShowMainCharacter(const MotionInfo& pose);
  void HideMainCharacter(float duration = HideFadeDuration);
  bool IsMianCharacterShown() const;
  void MoveCenterMainCharacter() { SlideMainCharacter(0); }
  void MoveLeftMainCharacter() { SlideMainCharacter(mainLeftPos); }
  void SetMainCharaMotion(const MotionInfo& pose);
  void PlayVoiceMainCharacter(const std::string& file);
  /// He steps back and up, so that his face stays above a place's panel.
  void MakeRoomForPanel(bool on);
  void ShowCommuResultCutIn(const MotionInfo& pose);
  void HideCommuResultCutIn();
  /// He grows and fills with light.
  Task AnimateKakusei(MotionInfo pose);

  // ---- Partners and guests ----
  void ShowPartnerCharacter(PartnerType partner);
  void HidePartnerCharacter(PartnerType partner);
  void PlayVoicePartnerCharacter(PartnerType partner, const std::string& file);
  void ShowSkillCutIn(PartnerType partner);
  void HideSkillCutIn(PartnerType partner);
  Task ShowNonPartyCharacter(CardId card);
  Task HideNonPartyCharacter(CardId card);

  // ---- An episode's ----
  /// Its times are multiplied by `pace`: 0 gives the end state at once.
  void PlayCommand(const StoryCommand& command, float pace);
  /// The stage goes on working out of view.
  void SetEpisodeSkip(bool skip);
  void SetEpisodeCharacterVisible(bool visible);
  void ClearEpisodeCharacter();
  Figure GetEpisodeCharacter(const std::string& systemName) const;
  Ref<Object> GetEpisodeCharacterTransform() const;
  /// The speakers' mouths follow the voice, or without one the text.
  void Speak(const std::string& text, const std::vector<std::string>& systemNames,
             const std::optional<Sound>& voice);
  void StopVoiceEpisodeCharacter();
  bool IsEpisodeVoicePlaying() const { return audioSource.IsPlaying(); }

 private:
  Figure Generate(CardId card, float x);
  float RightPosOf(CardId card) const;
  Figure PartnerFigure(PartnerType partner) const;
  void SlideMainCharacter(float x);
  void CloseEpisodeCharacter(const Figure& figure, float time);

  Link<Object> parent{this, "parent"};
  Link<CanvasGroup> episodeCharaParent{this, "episodeCharaParent"};
  Setting<float> leftPos{this, "leftPos", -170};
  Setting<float> rightPos{this, "rightPos", 170};

  Figure mainCharacterLive2d;
  float mainLeftPos = 0;
  Tween mainCharacterFadeTweener, mainCharaSlideTweener;
  std::vector<Figure> partners;
  std::vector<float> partnerPosx;
  std::map<CardId, Figure> nonPartyCharacterDic;
  std::map<std::string, Figure> episodeLive2dDic;
  std::vector<Figure> kuchipaku_live2ds;  // whose mouths move
  Sound audioSource;
};

}  // namespace velumen::Ikusei
