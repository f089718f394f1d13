/*
 * Fills a card with a team's leader, owner, total attack and rank. The rank is worked out from the
 * total alone, and it sets the icon, the rank's name and both colours. The overload for a rival
 * unpacks his data, passes through the general Show and then adds the picture that only rivals
 * have.
 */
#include "game/mission/confirm/TeamCard.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/minichara/cells/MiniStand.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {
namespace {

const Registered<TeamCard> registered;

struct TeamLook {
  unsigned paper, outline;
};

// Tests run from the highest rank down, so the first match wins; a new rank must go in at its
// place in that order. Anything below bronze gets the last pair.
TeamLook LookOfTeam(MissionTeamRank rank) {
  using enum MissionTeamRank;
  if (rank >= platinum) return {0xDCC4F4, 0x5f2899};
  if (rank >= gold) return {0xFFD98A, 0x69541b};
  if (rank >= silver) return {0xE0ECFF, 0x2f4e5f};
  if (rank >= bronze) return {0xF0BC98, 0x764a2a};
  return {0xD0E6C4, 0x2e5a1b};
}

}  // namespace

void TeamCard::Show(const std::string& owner, MissionCharaId leader, MedalId medal, int total) {
  const MissionTeamRank rank = DataManager::global_info().GetMissionTeamRank(total);
  const TeamLook look = LookOfTeam(rank);
  backgroundImage->SetColor(Color::Hex(look.paper));
  teamRankIconImage->SetSprite(Format("team_rank_{0}", ToInt(rank)));
  teamRankText->SetText(GlobalInfo::GetTeamRankText(rank));
  teamRankText->SetColor(Color::Hex(look.outline));
  userNameText->SetText(owner);
  allAttackText->SetText(std::to_string(total));
  // The medal's image is optional in the layout, so the link is tested before use.
  if (medalIcon && medal != MedalId::none) ShowPicture(medalIcon, Format("medal_icon_{0}", ToInt(medal)));
  // The idle motion starts at a random point up to 0.4, so that cards side by side do not move in
  // step. The figure is looked up only when the callback runs, and may be absent.
  leaderStand->Show(leader, medal, {this, [this] {
                                      if (const auto figure = leaderStand->Kyara())
                                        figure->SetMotionTime("idle", Service<Random>().Between(0, 0.4f));
                                    }});
}

void TeamCard::Show(const MissionSelectInfo::MissionRivalInfo& rival) {
  Show(rival.username, rival.chara_id, rival.LeaderMedal(), rival.AllParam());
  if (styleImage)
    ShowPicture(styleImage, rival.shougou_id == ShougouId::none
                                ? ""
                                : Format("syougou_icon_{0}", ToInt(rival.shougou_id)));
}

}  // namespace velumen
