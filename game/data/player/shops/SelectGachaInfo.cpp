/*
 * Takes over the cards to pick from, whose member name depends on the scene; if it is absent, no
 * pick is pending.
 */
#include "game/data/player/shops/SelectGachaInfo.h"

#include "engine/values/Json.h"

namespace velumen {

void SelectGachaInfo::SetList(const Json& answer, Scene from) {
  const Json* cards = answer.Find(from == Scene::Gacha ? "card_ids" : "select_gacha_card_ids");
  cardIdList = cards ? cards->As<std::vector<CardId>>() : std::vector<CardId>();
  scene = cards ? from : Scene::none;
  isSelectGacha = !cardIdList.empty();
}

}  // namespace velumen
