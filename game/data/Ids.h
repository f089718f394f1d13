#pragma once

#include <type_traits>

namespace velumen {

// The ids by which tables, records and requests name things. Each is a type of its own, so that a card cannot
// be looked up by the id of an item: make one with `CardId{5}`, and get its number with `ToInt`.

enum class ArchiveShopId : int { none = 0 };
enum class ArchiveShopItemId : int { none = 0 };
enum class BackgroundId : int { none = 0 };
enum class BgmId : int { none = 0, defaultHomeBgm = 1 };
enum class BookTextId : int {};
/// A partner card.
enum class CardId : int { none = 0 };
enum class GachaId : int { none };
/// A trait.
enum class CharacteristicId : int { none = 0 };
enum class CharaScenarioChapterId : int {};
enum class CostumeId : int { none = -1 };
enum class DropGroupId : int {};
enum class EventId : int { none = 0 };
enum class HelpWindowId : int {};
/// An episode of a training run.
enum class IkuEpiId : int {};
/// A part of a training run.
enum class IkuPartId : int {};
/// A partner card's skill in a training run.
enum class IkuSkillId : int {};
enum class ItemID : int { none = -1 };
enum class ItemShopSetId : int {};
enum class MainScenarioChapterId : int {};
enum class MainScenarioShareRewardId : int {};
enum class MedalId : int { none = 0 };
/// A mini character.
enum class MissionCharaId : int { none = 0 };
enum class MissionSkillId : int {};
enum class MissionStageId : int {};
enum class MultipleReplayEventId : int { none = 0 };
/// A voice of the voice player.
enum class PhonographId : int { none = 0 };
enum class PointRewardGroupID : int {};
/// A training spot.
enum class ResinId : int { none = 0 };
enum class RewardGroupId : int { none = 0 };
/// A class of the weekly league.
enum class SageClass : int {};
/// A title that a player can wear.
enum class ShougouId : int { none = 0 };
enum class SpecialIllustId : int { none = 0 };

/// The number of an id or of any other enum's member.
template <class Enum>
  requires std::is_enum_v<Enum>
constexpr int ToInt(Enum value) {
  return static_cast<int>(value);
}

}  // namespace velumen
