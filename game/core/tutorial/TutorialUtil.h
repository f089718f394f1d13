#pragma once

#include <vector>

namespace velumen {

enum class Cooktool : int;

class Json;

/// The individual (kobetsu) tutorials: each is shown once, when the player first comes to its feature. The
/// numbers are stored and sent to the server.
enum class KobetsuType : int {
  PreMission = 11,
  Mission = 12,
  MissionOsaraiWindow = 13,  ///< the review (osarai) after the first mission
  Story = 21,
  PartySelectorCard = 31,
  CardSeichou = 33,  ///< growing a card
  CardWakare = 34,   ///< saying farewell to one
  MiniParty = 41,
  PartySelectorMini = 42,
  MiniKyouka = 43,  ///< growing a mini character
  MiniWakare = 44,
  Present = 51,
  Friend = 61,
  CookingFryingPan = 71,
  CookingPan = 72,
  CookingOven = 73,
  CookingAll = 74,
  SageBook = 81,
  phonograph = 82,
  PreCardSeichou = 91,
  IkuseiSpot = 92,  ///< choosing a training spot
  Ikusei = 93,      ///< the first free training run
};

/// How far the player has come in the tutorials: the forced one, a chain of steps that every new player
/// passes, and the individual ones after it. The device keeps both and the server corrects them upwards.
namespace TutorialUtil {

/// The steps of the forced tutorial.
enum Step : int {
  flag_story1,
  flag_download,
  flag_story2,
  flag_story3,
  flag_gacha,
  flag_gacha_result,
  flag_movie,
  flag_home1,
  flag_ikusei_spot,
  flag_ikusei,
  flag_home2,
  tutorial_end_value,
};

inline constexpr int tutorial_gacha = 10000;
/// The TP that a player needs before home begins the individual training tutorial.
inline constexpr int Ikusei_Kobetsu_Need_TP = 20;
inline constexpr char ikusei_prologue[] = "ikusei_prologue";

int TutorialValue();
void SetForceTutorialValue(int value);
bool TutorialEnd();
bool SkipMovie();

/// Never while the forced tutorial runs.
bool NeedKobetsuTutorial(KobetsuType type);
void EndKobetsuTutorial(KobetsuType type);
/// The tutorial that explains this cookware; 0 for one that has none.
KobetsuType ConvertCooktoolServerFlag(Cooktool tool);

/// What is known of the tutorials in this run of the program only.
struct Status {
  int ServerForceTutorialStatus = 0;    ///< 30 after the draw, 60 after the first run, 100 at the end
  int ServerIkuseiTutorialStatus = 0;   ///< 30 before growing a card, 60 before the run, 100 at the end
  int ServerMissionTutorialStatus = 0;  ///< 60 after the mission, 100 at the end
  bool DoingCardSeichouKobetsuTutorial = false;
  bool ClickKobetsuTutorialIkuseiButton = false;
};
Status& status();

bool CanMission();
bool CanWizardsHouse();
bool CanCook();
/// True while the server has *not* yet seen a card grow.
bool IsEndCardGrowTutorial();
bool IsEndMissionBattle();

/// At start-up, at the title and before an account is taken over: they bring what older versions stored into
/// today's form.
void CheckOldForceKey();
void CheckOldKobetsuKey();
void ClearTutorialData();

/// These note that a review window is owed, while its tutorial is still to come.
void ProcessMissionOsaraiWindow();
void ProcessIkuseiOsaraiWindow();

/// What the server says of the tutorials: in the home answer, and when an account is taken over.
void CheckLocalForceStatus(const Json& data);
void SetServerKobetsuTutorialStatus(const Json& data);
void SaveTransferExecApiData(const Json& data);

bool HasUnsentKobetsuFlag();
/// The finished ones that the server can't work out by itself.
std::vector<KobetsuType> GetSendIndividualTutorialFlag();
std::vector<KobetsuType> GetUnsentKobetsuFlagNo();
/// The server knows these now. Pass what was unsent when the request left: one that was finished while it was
/// under way is still to be told.
void UpdateUnsentKobetsuFlag(const std::vector<KobetsuType>& sent);

}  // namespace TutorialUtil

}  // namespace velumen
