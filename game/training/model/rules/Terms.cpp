/*
 * Decides whether conditions written in table rows hold for the current run. CheckKey needs each
 * row of a group to hold, while CheckSkillTerm judges a single skill term. Where a row has
 * parallel lists of codes and bounds, one fitting entry is enough, and both ways share IsMatch for
 * facts about the main character. The checks only read the run's storage, except that a
 * JoinedPartners term also writes storage.partnerIndex.
 */
#include <algorithm>

#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

namespace {

// Both ends count, so 5 lies within 5 to 5; bounds with least above most fit no value.
bool Within(int value, int least, int most) { return least <= value && value <= most; }

/// Whether `test(least, most)` holds for one pair of a row's bounds.
template <class Row, class Test>
bool AnyBounds(const Row& row, Test test) {
  // Only complete pairs are tried: three minimums and two maximums give two tests. Without a pair
  // the row fails.
  for (std::size_t i = 0; i < std::min(row.value_min.size(), row.value_max.size()); ++i) {
    if (test(row.value_min[i], row.value_max[i])) return true;
  }
  return false;
}

/// The same for `test(code, least, most)`.
template <class Row, class Test>
bool AnyEntry(const Row& row, Test test) {
  // AnyBounds calls the test once per pair in list order, which keeps next in step with its index.
  // If the codes run out first, the remaining pairs fail.
  std::size_t next = 0;
  return AnyBounds(row, [&](int least, int most) {
    return next < row.code.size() && test(row.code[next++], least, most);
  });
}

/// In a stretch of turns, and there only in every so many.
bool IsItsTurn(const IkuseiDataStorage& run, int every, int last, int first) {
  if (!Within(run.TurnSerialNumber(), first, last)) return false;
  // A step of 1 or less lets each turn of the stretch pass, and keeps a zero away from the modulo
  // below.
  if (every <= 1) return true;
  const std::vector<int>& serials = run.elapsedTurnSerialNoList;
  const auto from = std::ranges::find_if(serials, [last](int serial) { return serial >= last; });
  const auto counted = serials.end() - (from == serials.end() ? serials.begin() : from) + 1;
  return counted % every == 0;
}

}  // namespace

bool IkuseiDataManager::IsMatch(IkuKeyParamType kind, int paramCode, int minVal, int maxVal) const {
  switch (kind) {
    case IkuKeyParamType::parameter:
      return Within(GetCurrentParam(ParamType{paramCode}), minVal, maxVal);
    case IkuKeyParamType::physical_condition:
      return ToInt(Condition()) == paramCode;
    case IkuKeyParamType::stamina:
      return Within(Stamina(), minVal, maxVal);
    case IkuKeyParamType::charactaristic:
      return HasCharacteristic(CharacteristicId{paramCode});
    case IkuKeyParamType::epi_read:
      return storage.occurrenceEpiIdDic.contains(IkuEpiId{paramCode});
    case IkuKeyParamType::selection: {  // its bounds are a question and an answer
      const auto* made = FindOrNull(storage.selectionDic, paramCode);
      return made && std::ranges::count(*made, Selection(minVal, maxVal)) > 0;
    }
    case IkuKeyParamType::action: {
      // An action without an entry fails even if the bounds include 0: with 0 to 3, a stored count
      // of 0 passes and a missing one does not.
      const int* count = FindOrNull(storage.actionNumDic, KeyActionType{paramCode});
      return count && Within(*count, minVal, maxVal);
    }
    default:
      return false;
  }
}

bool IkuseiDataManager::CheckSkillTerm(const TrainingSkillTermsTable::Info& term, PartnerType partner) {
  switch (term.term_type) {
    case IkuTermType::Turn:
      return AnyEntry(
          term, [this](int every, int last, int first) { return IsItsTurn(storage, every, last, first); });
    case IkuTermType::Matches:
    case IkuTermType::MatchesNot:
      // One entry decides for either type, so MatchesNot holds as soon as one entry fails to
      // match: with trait codes 4 and 7 and only 4 held, it is true because of 7.
      return AnyEntry(term, [&](int code, int least, int most) {
        return IsMatch(term.param_type, code, least, most) == (term.term_type == IkuTermType::Matches);
      });
    case IkuTermType::Love:
      return AnyBounds(term, [&](int least, int most) {
        return Within(GetPartnerCharacterLoveValue(partner), least, most);
      });
    case IkuTermType::Spot:
      return std::ranges::count(term.code, ToInt(GetResinId())) > 0;
    case IkuTermType::JoinedPartners: {
      const auto joined = std::ssize(GetJoinedPartners(storage.oldParamType));
      // Searches from the end, so the last entry that the number of joined partners reaches wins:
      // with codes 1, 2, 3 and two partners, index 1 is stored. If none fits, partnerIndex keeps
      // its old value.
      for (int i = static_cast<int>(term.code.size()) - 1; i >= 0; --i) {
        if (term.code[i] > joined) continue;
        storage.partnerIndex = i;
        return true;
      }
      return false;
    }
    default:
      return false;
  }
}

bool IkuseiDataManager::CheckKey(IkuKeyGroupId group) const {
  // A group without rows holds, as all_of is true for an empty list.
  return std::ranges::all_of(DataManager::iku_key_table().GetList(group),
                             [this](const auto& key) { return CheckKeyRow(key); });
}

bool IkuseiDataManager::CheckKeyRow(const IkuKeyTable::Info& key) const {
  const IkuKeyParamType kind = key.param_type;
  if (key.target == IkuKeyTarget::support_chara) {
    // For partners the first two kinds stand for their love together, and for how many are in a condition.
    if (kind == IkuKeyParamType::parameter) {
      return AnyBounds(key, [this](int least, int most) {
        return Within(GetPartnerCharacterLoveTotalValue(), least, most);
      });
    }
    return kind == IkuKeyParamType::feeling && AnyEntry(key, [this](int code, int least, int most) {
             const PartnerConditionType condition{code};
             return (condition == PartnerConditionType::Normal || condition == PartnerConditionType::Cold) &&
                    Within(static_cast<int>(GetPartnersIn(condition).size()), least, most);
           });
  }
  if (key.target != IkuKeyTarget::main_chara) return false;

  // A row leaves empty the lists that its kind does not read.
  switch (kind) {
    case IkuKeyParamType::stamina:
      // Goes by the bounds alone, since AnyEntry would fail at once on an empty code list.
      return AnyBounds(key, [&](int least, int most) { return IsMatch(kind, 0, least, most); });
    case IkuKeyParamType::physical_condition:
    case IkuKeyParamType::charactaristic:
    case IkuKeyParamType::epi_read:
      return std::ranges::any_of(key.code, [&](int code) { return IsMatch(kind, code, 0, 0); });
    default:
      return AnyEntry(key, [&](int code, int least, int most) { return IsMatch(kind, code, least, most); });
  }
}

}  // namespace velumen::Ikusei
