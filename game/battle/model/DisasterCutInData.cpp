/*
 * Reads the JSON that tells how one form of a Disaster is filmed. `Loaded` fetches the text by
 * model and form and hands it to `Parse`, which fills the three cut-ins' parts and then the values
 * they share. Absent or damaged data ends in a default record, so callers need no error path, and
 * `ParticleNames` then tells what else has to be loaded.
 */
#include "game/battle/model/DisasterCutInData.h"

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "engine/values/Json.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

// A point is written as an array, x first. Without the key the result is an empty `Vec2`.
Vec2 PointIn(const Json& data, std::string_view key) {
  const Json* point = data.Find(key);
  return point ? Vec2{(*point)[std::size_t{0}].As<float>(), (*point)[std::size_t{1}].As<float>()} : Vec2{};
}

std::vector<std::string> NamesIn(const Json& data, std::string_view key) {
  return data.Get(key, std::vector<std::string>{});
}

}  // namespace

std::string DisasterCutInData::FileName(int model, int form) {
  return Format("disaster_cutin_data_{0}_{1}", model, form);
}

DisasterCutInData DisasterCutInData::Loaded(int model, int form) {
  // The file is only picked up here, so it has to be loaded beforehand. `file` holds the text
  // while `Parse` reads it; the record that comes back has strings of its own.
  const ResourceRef file = ResourceManager::Instance()->GetObjectDirect(FileName(model, form));
  // The null test has to come first, as `kind` is read through the same reference. An asset of
  // another kind is treated like an absent one.
  return file && file->kind == AssetKind::Text ? Parse(file->data) : DisasterCutInData{};
}

DisasterCutInData DisasterCutInData::Parse(std::string_view json) try {
  const Json all = Json::Parse(json);
  const Json &start = all["startData"], &duel = all["leaderBattleData"], &closing = all["closingData"];
  DisasterCutInData data;
  // Each `Get` names the value to use when the key is absent, so a form may leave out whatever it
  // does not need: a name is then empty and a frame 0.
  data.startData = {.cameraPosText = start.Get("cameraPosText", ""),
                    .cameraSizeText = start.Get("cameraSizeText", ""),
                    .shakeFrame = start.Get("shakeFrame", 0),
                    .innerCutInParticleName = NamesIn(start, "innerCutInParticleName"),
                    .switchingParticleStartFrame1 = start.Get("switchingParticleStartFrame1", 0),
                    .switchingParticleStartFrame2 = start.Get("switchingParticleStartFrame2", 0)};
  data.leaderBattleData = {.mainParticleName = duel.Get("mainParticleName", ""),
                           .eyeParticleName = duel.Get("eyeParticleName", ""),
                           .eyeParticlePos = PointIn(duel, "eyeParticlePos"),
                           .mainParticleStartFrame = duel.Get("mainParticleStartFrame", 0),
                           .actionStartFrame = duel.Get("actionStartFrame", 0),
                           .shakeFrame = duel.Get("shakeFrame", 0),
                           .underParticleName = duel.Get("underParticleName", ""),
                           .chargeTeamMagicParticleName = duel.Get("chargeTeamMagicParticleName", ""),
                           .chargeParticleName = duel.Get("chargeParticleName", ""),
                           .chargeParticlePos = PointIn(duel, "chargeParticlePos"),
                           .cameraPosText = duel.Get("cameraPosText", ""),
                           .cameraSizeText = duel.Get("cameraSizeText", ""),
                           .charaPos = PointIn(duel, "charaPos")};
  data.closingData = {.cameraPosText = closing.Get("cameraPosText", ""),
                      .cameraSizeText = closing.Get("cameraSizeText", ""),
                      .particleName = NamesIn(closing, "particleName"),
                      .switchingParticleStartFrame = closing.Get("switchingParticleStartFrame", 0)};
  data.switchingParticleName = all.Get("switchingParticleName", "");
  data.smallAttackParticleName = all.Get("smallAttackParticleName", "");
  // `value_or` falls back on the colour that `data` was built with, so a text that is no colour
  // leaves the background at 0x241D50 and does not spoil the rest of the record.
  data.backgroundColor = Color::Parse(all.Get("backgroundColor", "")).value_or(data.backgroundColor);
  data.auraColor = Color::Parse(all.Get("auraColor", "")).value_or(data.auraColor);
  data.backdropName = all.Get("backdropName", "");
  return data;
} catch (const JsonError& error) {
  // The half-filled `data` is gone by the time this handler runs. The caller gets a fresh record,
  // never one with only some of its parts read.
  log::Warning(Format("A Disaster's cut-in data is damaged: {0}", error.what()));
  return {};
}

// Gathers the names from all three cut-ins and the shared ones. `backdropName` is left out because
// that picture is built in. A new field that names a particle has to be added here too, or it will
// not be among what is loaded.
std::vector<std::string> DisasterCutInData::ParticleNames() const {
  const DisasterLeaderBattleData& duel = leaderBattleData;
  std::vector<std::string> names{smallAttackParticleName, switchingParticleName};
  names.insert(names.end(), startData.innerCutInParticleName.begin(), startData.innerCutInParticleName.end());
  names.insert(names.end(), {duel.chargeParticleName, duel.chargeTeamMagicParticleName, duel.eyeParticleName,
                             duel.mainParticleName, duel.underParticleName});
  names.insert(names.end(), closingData.particleName.begin(), closingData.particleName.end());
  // Unused fields hold empty names, which are no assets to load. A name used twice stays in the
  // list twice.
  std::erase(names, "");
  return names;
}

}  // namespace velumen
