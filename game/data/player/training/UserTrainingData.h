#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/CharaId.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;
struct CardCopy;

/// What stands in the home scene.
enum class HomeCardStatus : int { Live2d, CardIllust, SpecialIllust };

/// The turns of a run in which the server lets a disaster appear.
struct DisasterPool {
  struct Info {
    std::string token;
    IkuPartId part_id{};
    int turn_no = 0;
  };
  std::vector<Info> list;

  DisasterPool() = default;
  /// Of whatever may hold "disaster_pool".
  explicit DisasterPool(const Json& data);

  /// Empty if none appears then.
  std::string GetDisasterToken(IkuPartId part_id, int turn_no) const;
  void RemoveDisasterToken(std::string_view token);
};

/// What the server knows of the player's training (ikusei): the cards chosen for it, for home and for
/// friends, and the run that is open, if there is one.
struct UserTrainingData {
  int status = 0;  ///< 1 while a run is open
  int scenario_card_row_id = 0;
  int home_card_id = 0;  ///< a row id; change it by `MyCard::SetHomeRowId`
  SpecialIllustId special_illust_id = SpecialIllustId::none;
  HomeCardStatus home_card_status = HomeCardStatus::Live2d;
  int lend_card_id = 0;  ///< a row id; change it by `MyCard::SetForFriend`

  int party_id = 1;
  ResinId resin_id{1};
  std::vector<IkuPartId> part_id{IkuPartId{1}};  ///< the candidates for the current part
  std::vector<std::string> part_names;           ///< one for each of them
  int part_num = 1;
  std::vector<ItemID> use_items;
  ItemID event_item_id{0};
  std::vector<int> scenario_card_params;
  std::vector<int> commu_level;
  std::shared_ptr<CardCopy> support_card;  ///< null without one; a friend's is none of the held cards
  bool support_isFriend = false;
  std::vector<CharaId> ban_chara_id;  ///< who may not come along to the chosen spot
  std::vector<CardId> ban_card_id;
  DisasterPool disasterPool;

  /// The server sent that value, so it is sent back.
  bool is_parm_special_illust_id = false;
  bool is_parm_home_card_status = false;
  bool is_home_partner_selecting = false;

  UserTrainingData() = default;
  /// Of the home answer's "training_data". The held cards must be those of the same answer.
  explicit UserTrainingData(const Json& data);

  /// "special_illust_id" and "home_card_status", of the home answer or a party update's.
  void UpdateHomeDisplay(const Json& data);
  /// A run has begun. `self_card_id`: the row of the player's own support card, -1 without one.
  void SetIkuseiStartData(const Json& data, int party_num, int self_card_id);
  bool IsIkusei() const { return status == 1; }

  void SetBanKyara(std::vector<CharaId> chara_ids, std::vector<CardId> card_ids);
  bool HasBanKyara() const { return !ban_chara_id.empty() || !ban_card_id.empty(); }
  bool CheckBanKyara(CharaId chara_id, CardId card_id) const;

  bool HasReadEpi(IkuEpiId epi_id) const;

  std::string GetDisasterToken(IkuPartId part, int turn_no) const {
    return disasterPool.GetDisasterToken(part, turn_no);
  }
  void RemoveDisasterToken(std::string_view token) { disasterPool.RemoveDisasterToken(token); }

 private:
  void ReadOpenRun(const Json& data);
};

namespace DataManager {
inline UserTrainingData& user_training_data() { return Record<UserTrainingData>(); }
}  // namespace DataManager

}  // namespace velumen
