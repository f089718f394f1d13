/*
 * Takes over the player's settings and saves them, and answers from them whether text runs by
 * itself and which parameter is picked. Each setter changes the run's own copy first and then
 * stores the new values. IsTextAuto asks the episode settings inside an episode and the general
 * one outside it.
 */
#include "game/core/preferences/TextSpeed.h"
#include "game/resources/sound/AudioManager.h"
#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

namespace {

void SaveFlag(PPKeys::Key key, bool on) {
  Util::SaveInt(key, on ? 1 : 0);
  Util::Save();
}

// The cast comes before the division, which would otherwise drop the fraction: 53 gives 0.53, not
// 0.
float AsRate(int percent) { return static_cast<float>(percent) / 100; }

}  // namespace

void IkuseiDataManager::SetSetting(const SettingInfo& to) {
  setting = to;
  AudioManager::Instance()->SetVolume(AsRate(to.bgmValue), AsRate(to.seValue), AsRate(to.voiceValue),
                                      VolumeType::General);
  TextSpeed::Save(to.textSpeedValue);
  Util::SaveFloat(PPKeys::STORY_TEXT_BG_CLEAR, to.transparencyValue);
  Util::Save();
}

void IkuseiDataManager::SetIkuseiSetting(const IkuseiSettingInfo& to) {
  ikuseiSetting = to;
  to.Store();
  Util::Save();
}

void IkuseiDataManager::SetSkip(bool on) { SaveFlag(PPKeys::IKUSEI_SKIP, IsSkip = on); }
void IkuseiDataManager::SetAuto(bool on) { SaveFlag(PPKeys::IKUSEI_AUTO, IsAuto = on); }

bool IkuseiDataManager::IsSkipCurrentEpisode() const {
  // An unread episode is not skipped, whatever the settings say.
  if (!hasReadCurrentEpi) return false;
  switch (currentEpisodeType) {
    case EpisodeType::CharaSub:
      return IsSkipCharaScenario();
    case EpisodeType::SpotMain:
      return IsSkipMainEpiScenario();
    case EpisodeType::SpotSub:
      return IsSkipSubEpiScenario();
    case EpisodeType::Card:
      return IsSkipCardScenario();
    default:
      return false;
  }
}

bool IkuseiDataManager::IsTextAuto() const {
  return InEpisode ? IsSkipCurrentEpisode() || IsScenarioAuto() : IsIkuseiAuto();
}

ParamType IkuseiDataManager::AutoSelectParmaType() {
  // The first flag set wins, in this fixed order: with Happy and Cool both set, Happy is chosen.
  // With none set, the lowest parameter is.
  if (ikuseiSetting.isImportancePassion) return ParamType::Passion;
  if (ikuseiSetting.isImportanceHappy) return ParamType::Happy;
  if (ikuseiSetting.isImportanceRelax) return ParamType::Relax;
  if (ikuseiSetting.isImportanceCool) return ParamType::Cool;
  if (ikuseiSetting.isImportancePride) return ParamType::Pride;
  return GetLowestParamType();
}

}  // namespace velumen::Ikusei
