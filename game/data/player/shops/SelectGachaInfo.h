#pragma once

#include <vector>

#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// A draw that offers several cards, of which the player keeps one.
struct SelectGachaInfo {
  /// Where the offer came from: the login resumes one that was left undecided.
  enum class Scene { none, Title, Gacha };

  SelectGachaInfo() = default;
  SelectGachaInfo(const Json& answer, Scene from) { SetList(answer, from); }
  void SetList(const Json& answer, Scene from);
  void DataReset() { *this = {}; }

  std::vector<CardId> cardIdList;
  CardId selectCardId{};
  GachaId selectGachaId{};
  bool isSelectGacha = false;  ///< a pick is pending
  bool isSelect = false;       ///< the server knows the pick
  Scene scene = Scene::none;
};

namespace DataManager {
inline SelectGachaInfo& select_gacha_info() { return Record<SelectGachaInfo>(); }
}  // namespace DataManager

}  // namespace velumen
