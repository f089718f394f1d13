/*
 * Rebuilds a mini character from a stored best result so that the ordinary record view can show
 * it, with a crown for its place.
 */
#include "game/minichara/detail/MiniBest3View.h"

#include "engine/draw/Image.h"
#include "engine/values/Format.h"
#include "game/data/tables/GlobalInfo.h"

namespace velumen {
namespace {

const Registered<MiniBest3View> registered;

}  // namespace

void MiniBest3View::Init(const MiniZukanData::BestInfo& info, int pos, MissionCharaId id,
                         const Ref<Object>& popup_parent) {
  MiniCopy mini{.card_id = id,
                .commu_bonus = info.param,
                .tokusei = info.characteristics,
                .score = info.score,
                .acquired_positions = info.acquired_positions};
  // The rank comes from the average over the kMiniParams parameters, so the fields above have to
  // be filled in first.
  mini.rank = DataManager::global_info().GetMissionKyaraRankByParam(Total(ParamsOf(mini)) / kMiniParams);
  record->Show(mini, info.date, popup_parent);
  record->StartToggle();
  // The sprites count from 1: `pos` 0 takes crown_1.
  rank_position->SetSprite(Format("crown_{0}", pos + 1));
}

}  // namespace velumen
