/*
 * Looks up how the main character is drawn, by face and motion, and which models the run needs,
 * and holds the texture for the small figure. The motion depends on the current stamina, condition
 * and adult state, so it has to be asked for again after these change.
 */
#include "engine/draw/Texture.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/training/IkuCharaTables.h"
#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

namespace {

constexpr int kMiniWidth = 720, kMiniHeight = 675;

// Takes a row of either motion table, as long as it has these three fields.
MotionInfo MotionOf(const auto& row) { return {row.face, row.motion, row.tere}; }

}  // namespace

MotionInfo IkuseiDataManager::GetMainCharaMotionInfo() const {
  return MotionOf(DataManager::iku_chara_motion_table().GetInfo(
      MainCharacterCharaId(), Stamina(), Condition(), GetMainCharacterIsAdult() ? 1 : 0));
}

MotionInfo IkuseiDataManager::GetResultCutInMotion(CommuResultType result) const {
  return MotionOf(DataManager::iku_chara_motion_cutin_tabel().GetInfo(MainCharacterCharaId(), result,
                                                                      GetMainCharacterIsAdult() ? 1 : 0));
}

std::vector<std::string> IkuseiDataManager::GetAllLive2dFileName() const {
  const CharacterCardTable& cards = DataManager::character_card_table();
  // The main character's model comes first, with the partners after it in list order.
  std::vector<std::string> names{cards.GetInfo(MainCharacterCardId()).live2d_name};
  for (const CardId card : GetPartnerCharacterCardIDList()) names.push_back(cards.GetInfo(card).live2d_name);
  return names;
}

const std::shared_ptr<Texture>& IkuseiDataManager::MiniCharaTexture() {
  // Made on the first call and shared by later ones. The reference returned is to the member
  // itself, so it must not outlive the manager.
  if (!miniCharaTexture) miniCharaTexture = Texture::ForCamera(kMiniWidth, kMiniHeight);
  return miniCharaTexture;
}

}  // namespace velumen::Ikusei
