#pragma once

#include <span>
#include <string>
#include <vector>

#include "game/data/CharaId.h"
#include "game/data/TrainingKinds.h"
#include "game/data/tables/Table.h"

namespace velumen {

// The episodes (epi) of training (iku) runs: short stories that play before or after a turn's action.

enum class EpisodeType : int { CharaMain = 1, CharaSub, SpotMain, SpotSub, Card };
enum class IkuEpiFrame : int { before = 1, after, all };
enum class IkuKeyGroupId : int { none = 0 };
enum class IkuKeyTarget : int { main_chara = 1, support_chara };

class IkuEpiTable {
 public:
  static constexpr int kIndex = 33;

  struct Info {
    IkuEpiId id{};
    int lottery_rate = 0;  ///< its weight among those drawn with it
    IkuEpiFrame frame{};
    int open_turn = 0;  ///< the first and the last serial number of a turn in which it may play
    int close_turn = 0;
    int limit_num = 0;  ///< how often in a run, for a sub-episode
    int get_cold = 0;   ///< the chance of a cold at its end
    // What it asks for; 0 for nothing.
    IkuPartId key_partID{};
    ResinId key_resin{};
    IkuKeyGroupId key_groupID{};
    std::string title;
    EpisodeType type{};
    CharaId chara_id{};
    EventId event_id{};
    int order = 0;  ///< in the story lists
  };

  void Read(const CSV& csv);

  const Info& GetInfo(IkuEpiId id) const { return rows.Get(id); }
  std::vector<Info> GetInfoList(CharaId id) const;
  /// Those of the wizards' own garden, which belong to no character and no event.
  std::vector<Info> GetSageWizardInfoList() const;
  /// With `is_sage_wizard` the character does not count.
  std::vector<Info> GetInfoListByType(CharaId id, EpisodeType type, bool is_sage_wizard) const;
  std::vector<Info> GetInfoListByEventId(EventId id) const;
  bool HasEpiByEventId(EventId id, EpisodeType type) const;
  bool IsSageWizardIkuEpiId(IkuEpiId id) const;

 private:
  RowMap<IkuEpiId, Info> rows;
};

/// The episodes that a card brings when it leads a run.
class IkuScenarioTable {
 public:
  static constexpr int kIndex = 31;

  struct Info {
    CardId id{};
    std::vector<int> main_epi_array;
    std::vector<int> sub_epi_array;
    int sub_epi_prob = 0;  ///< the chance of one of its own in a frame, and of one of the spot's
    int spot_sub_epi_prob = 0;
  };

  void Read(const CSV& csv);

  const Info& GetList(CardId id) const { return rows.Get(id); }
  CardId GetCardIdByEpiId(IkuEpiId id) const;

 private:
  RowMap<CardId, Info> rows;
};

/// What episodes ask of the run. All rows of a group must hold; of a row's entries one is enough.
class IkuKeyTable {
 public:
  static constexpr int kIndex = 32;

  struct Info {
    IkuKeyGroupId id{};
    IkuKeyTarget target{};
    IkuKeyParamType param_type{};
    std::vector<int> code;
    std::vector<int> value_min;
    std::vector<int> value_max;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetList(IkuKeyGroupId id) const { return rows.Get(id); }

 private:
  RowGroups<IkuKeyGroupId, Info> rows;
};

/// The sub-episodes that come more often with a partner card.
class CardSubEpiTable {
 public:
  static constexpr int kIndex = 36;

  struct Info {
    CardId id{};
    IkuEpiId epi_id{};
    int lottery_rate = 0;  ///< added to the episode's own
  };

  void Read(const CSV& csv);

  std::span<const Info> GetInfo(CardId id) const { return rows.Get(id); }

 private:
  RowGroups<CardId, Info> rows;
};

namespace DataManager {
inline const IkuEpiTable& iku_epi_table() { return Table<IkuEpiTable>(); }
inline const IkuScenarioTable& iku_scenario_table() { return Table<IkuScenarioTable>(); }
inline const IkuKeyTable& iku_key_table() { return Table<IkuKeyTable>(); }
inline const CardSubEpiTable& card_sub_epi_table() { return Table<CardSubEpiTable>(); }
}  // namespace DataManager

}  // namespace velumen
