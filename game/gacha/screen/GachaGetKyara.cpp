/*
 * Fills the small cell of a drawn card and opens its details on a tap, using the id that Init
 * stored.
 */
#include "game/gacha/screen/GachaGetKyara.h"

#include "game/cards/cells/CardFace.h"
#include "game/cards/detail/ShowCardShosai.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {
namespace {
const Registered<GachaGetKyara> registered;
}  // namespace

void GachaGetKyara::Init(CardId id, bool is_new) {
  card_id = id;
  face->Show(id);
  newImage->SetActive(is_new);
  // Only rarities above SR get the frame: an SR card has none, an SSR card has it.
  m_ssrFrame->SetActive(DataManager::character_card_table().GetInfo(id).rarity > Rarity::sr);
}

void GachaGetKyara::GetKyaraDetail() {
  // A select draw that runs from the title shows the card in its default state with exp 1;
  // otherwise exp is 0 and both flags are off.
  const bool from_title = DataManager::select_gacha_info().scene == SelectGachaInfo::Scene::Title;
  DataManager::ShowCardShosai({.card_id = card_id,
                               .exp = from_title ? 1 : 0,
                               .is_default = from_title,
                               .is_own = true,
                               .from_title = from_title});
}

}  // namespace velumen
