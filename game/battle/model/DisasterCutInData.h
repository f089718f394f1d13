#pragma once

#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Vec2.h"

// How one form of a Disaster is filmed. The content server has it as JSON with these names. Frames count
// from the start of their cut-in; the camera's texts are those of CutInMotion.h.
namespace velumen {

struct DisasterStartData {
  std::string cameraPosText, cameraSizeText;
  int shakeFrame = 0;
  std::vector<std::string> innerCutInParticleName;
  int switchingParticleStartFrame1 = 0, switchingParticleStartFrame2 = 0;
};

struct DisasterLeaderBattleData {
  std::string mainParticleName, eyeParticleName;
  Vec2 eyeParticlePos;
  int mainParticleStartFrame = 0, actionStartFrame = 0, shakeFrame = 0;
  std::string underParticleName, chargeTeamMagicParticleName, chargeParticleName;
  Vec2 chargeParticlePos;
  std::string cameraPosText, cameraSizeText;
  Vec2 charaPos;
};

struct DisasterClosingData {
  std::string cameraPosText, cameraSizeText;
  std::vector<std::string> particleName;
  int switchingParticleStartFrame = 0;
};

struct DisasterCutInData {
  DisasterStartData startData;
  DisasterLeaderBattleData leaderBattleData;
  DisasterClosingData closingData;
  std::string switchingParticleName, smallAttackParticleName;
  Color backgroundColor = Color::Hex(0x241D50), auraColor;
  std::string backdropName;  ///< a built-in picture in place of the plain background

  /// "disaster_cutin_data_4_2"
  static std::string FileName(int model, int form);
  /// What is not loaded or is damaged gives a record without magic and camera work.
  static DisasterCutInData Loaded(int model, int form);
  static DisasterCutInData Parse(std::string_view json);

  /// What has to be loaded for it.
  std::vector<std::string> ParticleNames() const;
};

}  // namespace velumen
