/*
 * Turns table rows into the file names and placing of a picture, and finds the card and special
 * illustration in use. Cards and special illustrations share HungAs, which works for any row with
 * the same home and serif fields; each then adds its own names, with a film or an effect if its
 * row asks for one.
 */
#include "game/resources/characters/PartnerArt.h"

#include "engine/values/Format.h"
#include "game/core/words/Dates.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/home/SpecialIllustInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/home/SpecialIllustTable.h"

namespace velumen {
namespace {

template <class Row>
PartnerArt HungAs(const Row& row, std::string still) {
  PartnerArt art;
  art.still = std::move(still);
  // The table holds percent: 150 becomes 1.5.
  art.scale = row.home_position_size / 100.0f;
  art.position = {static_cast<float>(row.home_position_x), static_cast<float>(row.home_position_y)};
  art.serif_position = row.serif_position;
  return art;
}

}  // namespace

PartnerArt PartnerArt::OfCard(CardId id) {
  const auto& row = DataManager::character_card_table().GetInfo(id);
  PartnerArt art = HungAs(row, Util::Named(Util::card_illust, id));
  if (row.cardVisualType == CardVisualType::Animation) art.film = Format(Util::CARD_MOVIE_NAME, ToInt(id));
  if (row.cardVisualType == CardVisualType::Effect) art.effect = Format(Util::CARD_EFFECT_NAME, ToInt(id));
  return art;
}

PartnerArt PartnerArt::OfSpecialIllust(SpecialIllustId id) {
  const auto& row = DataManager::special_illust_table().GetInfo(id);
  // Asked once, so that the still and its film or effect belong to the same time of day.
  const std::string hour = Util::GetBGTimeString();
  PartnerArt art = HungAs(row, Util::Named(Util::special_illust, id) + hour);
  if (row.anime_type == HomeCardAnimeType::Movie)
    art.film = Format(Util::SPECIAL_ILLUST_MOVIE_NAME, ToInt(id), hour);
  if (row.anime_type == HomeCardAnimeType::Effect)
    art.effect = Format(Util::SPECIAL_ILLUST_EFFECT_NAME, ToInt(id), hour);
  return art;
}

PartnerArt PartnerArt::OfBackground(std::string name) { return {.still = std::move(name), .is_tall = true}; }

std::vector<std::string> PartnerArt::Files() const {
  std::vector<std::string> files{still, film, effect};
  // Without this a picture with no film or effect would list nameless files.
  std::erase(files, "");
  return files;
}

CardId HomeCardId() {
  return DataManager::my_card().GetCardInfo(DataManager::user_training_data().home_card_id)->card_id;
}

SpecialIllustId SpecialIllustInUse() {
  const SpecialIllustId chosen = DataManager::user_training_data().special_illust_id;
  const std::vector<SpecialIllustId>& held = DataManager::special_illust_info().GetList();
  // With nothing chosen and nothing held, the answer is still none.
  return chosen != SpecialIllustId::none || held.empty() ? chosen : held.front();
}

}  // namespace velumen
