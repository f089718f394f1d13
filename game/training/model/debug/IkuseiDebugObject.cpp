/*
 * Registers the debug object and fills its switches and start numbers from template attributes,
 * each under its own name.
 */
#include "game/training/model/debug/IkuseiDebugObject.h"

#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"

namespace velumen::Ikusei {

namespace {
const Registered<IkuseiDebugObject> registered;
}

void IkuseiDebugObject::ReadTemplate(Attributes& attributes) {
  attributes.Read("skipEpisode", switches.SkipEpisode);
  attributes.Read("allPartnerJoin", switches.AllPartnerJoin);
  attributes.Read("skillProbability100Percent", switches.SkillProbability100Percent);
  // The window offers the same two lists in the same order and turns a position into the enum's
  // number, so a new value has to go into both files.
  attributes.ReadChoice("commuResult", switches.CommuResult, {"None", "Success", "GreatSuccess", "Failed"});
  attributes.ReadChoice("condition", switches.Condition,
                        {"None", "Normal", "Good", "VeryGood", "Cold", "Injury"});
  attributes.Read("episodeId", switches.EpisodeId);
  attributes.Read("startPartNo", startPartNo);
  attributes.Read("startTurnNo", startTurnNo);
}

}  // namespace velumen::Ikusei
