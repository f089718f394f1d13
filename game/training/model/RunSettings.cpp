/*
 * Reads the settings of a run from the preferences and the sound system, and writes the auto play
 * part back as one JSON text. `Load` and `Store` of that part both go through `ForEachField`, so a
 * field listed there is read and written under the same name.
 */
#include "game/training/model/RunSettings.h"

#include <algorithm>

#include "engine/values/Json.h"
#include "engine/values/Numbers.h"
#include "game/core/preferences/TextSpeed.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen::Ikusei {

namespace {

/// With their names in the stored text, in its order.
template <class Settings, class Visit>
void ForEachField(Settings& settings, Visit visit) {
  // These names are the keys of the stored text. A renamed one is no longer found there and loads
  // as off or 0.
  visit("isSettingScenarioAuto", settings.isSettingScenarioAuto);
  visit("isSettingIkuseiAuto", settings.isSettingIkuseiAuto);
  visit("isSettingPartResultAuto", settings.isSettingPartResultAuto);
  visit("isStopSelection", settings.isStopSelection);
  visit("isImportanceTotal", settings.isImportanceTotal);
  visit("isImportancePassion", settings.isImportancePassion);
  visit("isImportanceHappy", settings.isImportanceHappy);
  visit("isImportanceRelax", settings.isImportanceRelax);
  visit("isImportanceCool", settings.isImportanceCool);
  visit("isImportancePride", settings.isImportancePride);
  visit("restPercentIdx", settings.restPercentIdx);
  visit("isSkipCharaScenario", settings.isSkipCharaScenario);
  visit("isSkipCardScenario", settings.isSkipCardScenario);
  visit("isSkipMainEpiScenario", settings.isSkipMainEpiScenario);
  visit("isSkipSubEpiScenario", settings.isSkipSubEpiScenario);
  visit("isSkipDisasterRank1", settings.isSkipDisasterRank1);
  visit("isSkipDisasterRank2", settings.isSkipDisasterRank2);
  visit("isSkipDisasterRank3", settings.isSkipDisasterRank3);
}

}  // namespace

SettingInfo SettingInfo::Load() {
  // Supplies the struct's own default where no transparency is stored.
  const SettingInfo standard;
  const Ref<AudioManager> audio = AudioManager::Instance();
  // Rounded: 0.53 × 100 is a little below 53, and a volume would sink by one with each run.
  return {
      .bgmValue = RoundHalfAway(audio->GetVolume_BGM(VolumeType::General) * 100),
      .voiceValue = RoundHalfAway(audio->GetVolume_Voice(VolumeType::General) * 100),
      .seValue = RoundHalfAway(audio->GetVolume_SE(VolumeType::General) * 100),
      .textSpeedValue = TextSpeed::Load(),
      .transparencyValue = Util::LoadFloat(PPKeys::STORY_TEXT_BG_CLEAR, standard.transparencyValue),
  };
}

IkuseiSettingInfo IkuseiSettingInfo::Load() {
  const std::optional<Json> stored = Json::TryParse(Util::LoadString(PPKeys::IKUSEI_SETTING));
  if (!stored || !stored->IsObject()) return {};
  IkuseiSettingInfo settings;
  // An error midway drops the fields read so far, so the result is never partly stored values and
  // partly defaults.
  try {
    // `T` is the field's type, so a missing key gives false or 0 and not the struct's default: a
    // text without `isStopSelection` loads it as false, although a new object has true.
    ForEachField(settings, [&]<class T>(const char* name, T& field) { field = stored->Get(name, T{}); });
  } catch (const JsonError&) { return {}; }
  // The index picks one of four percentages, so a stored 7 becomes 3 and a negative one becomes 0.
  settings.restPercentIdx = std::clamp<int>(settings.restPercentIdx, 0, RestPercentInAutoList.size() - 1);
  return settings;
}

void IkuseiSettingInfo::Store() const {
  Json stored;
  ForEachField(*this, [&](const char* name, auto field) { stored.Set(name, field); });
  Util::SaveString(PPKeys::IKUSEI_SETTING, stored.Dump());
}

}  // namespace velumen::Ikusei
