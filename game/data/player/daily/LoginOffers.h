#pragma once

#include <array>
#include <map>
#include <vector>

#include "engine/values/DateTime.h"
#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/RewardInfo.h"

// The login bonuses ("logbo") that are presented before home, as the login answer gave them.
namespace velumen {

/// What the four anniversaries' records have in common.
struct AnniversaryPeriod {
  DateTime start_time, end_time;
  bool already_start = false;  ///< it has been shown since this login

  AnniversaryPeriod() = default;
  explicit AnniversaryPeriod(const Json& data);
  /// Whether its presentation is due.
  bool IsAnniversaryLogbo() const;
};

/// The first: a race.
struct AnniversaryLoginBonusInfo : AnniversaryPeriod {
  std::array<MissionCharaId, 3> chara_ids{};
  std::array<RewardGroupId, 3> reward_group_ids{};  ///< once a runner is chosen; the first is the player's

  AnniversaryLoginBonusInfo() = default;
  explicit AnniversaryLoginBonusInfo(const Json& data);
  void UpdateRewardGroupIds(const Json& answer);
  /// In calendar days, from today. 0: the last day, and the first.
  int GetCountDownDay() const;
  int GetElapsedDay() const;
};

/// The second: doors.
struct Anniv2ndLoginBonusInfo : AnniversaryPeriod {
  enum LoginDay { None = 0, Northday = 5, LastDay = 6 };
  int login_day = 0;
  bool skip_flag = false;                    ///< it opens at its end
  std::vector<RewardGroup> rewardGroupList;  ///< once they have been asked for

  Anniv2ndLoginBonusInfo() = default;
  explicit Anniv2ndLoginBonusInfo(const Json& data);
  bool IsLastDay() const { return login_day == LastDay; }
  bool isNorthDay() const { return login_day == Northday; }
};

/// The third and the fourth, whose rewards come with the login.
struct AnnivDayLoginBonusInfo : AnniversaryPeriod {
  int login_day = 0;
  std::vector<RewardGroup> rewardGroupList;

  AnnivDayLoginBonusInfo() = default;
  explicit AnnivDayLoginBonusInfo(const Json& data);
  /// After today.
  int RemainingDays() const;
  bool IsLastDay() const { return RemainingDays() <= 0; }
};

/// Of "box_presents": a group for each present that holds something.
std::vector<RewardGroup> ReadBoxPresents(const Json::ItemList& presents);

enum class LoginBonusGroupId : int {};
enum class LoginBonusGroupSelectionType : int { None, SecondPartComplete };

/// A group in which the player may choose one of several gifts today.
struct LoginBonusSelectionsApi {
  LoginBonusGroupId LoginGroupId{};
  LoginBonusGroupSelectionType Type2{};
  int LoginDay = 0;
  DateTime EndTime;
};

struct SelectionLoginBonusApi {
  std::map<LoginBonusGroupId, LoginBonusSelectionsApi> loginBonusSelections;

  SelectionLoginBonusApi() = default;
  /// Throws if a group stands in the list twice.
  explicit SelectionLoginBonusApi(const Json& groups);
  bool HasData() const { return !loginBonusSelections.empty(); }
  void Clear() { loginBonusSelections.clear(); }
};

struct LoginOffers {
  AnniversaryLoginBonusInfo anniv_logbo_info;
  Anniv2ndLoginBonusInfo anniv_2nd_logbo_info;
  AnnivDayLoginBonusInfo anniv_3rd_logbo_info, anniv_4th_logbo_info;
  SelectionLoginBonusApi selection_login_bonus_info;
  /// The day's April game was to open over the title, and content had to be fetched first.
  bool april_game_waits = false;

  /// The first two anniversaries play over the title.
  bool IsDueAtTitle() const { return anniv_logbo_info.IsAnniversaryLogbo() || IsSecondDue(); }
  bool IsSecondDue() const { return anniv_2nd_logbo_info.IsAnniversaryLogbo(); }
  /// The scene "AnniversaryLogbo".
  bool IsOwnSceneDue() const {
    return anniv_4th_logbo_info.IsAnniversaryLogbo() || anniv_3rd_logbo_info.IsAnniversaryLogbo() ||
           selection_login_bonus_info.HasData();
  }
};

namespace DataManager {
inline LoginOffers& login_offers() { return Record<LoginOffers>(); }
}  // namespace DataManager

}  // namespace velumen
