#pragma once

#include <span>
#include <string_view>

#include "engine/values/OrderedMap.h"
#include "game/data/CharaId.h"
#include "game/data/Ids.h"
#include "game/data/KuniType.h"
#include "game/data/filters/Flags.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {

// The tests that several filters share.

/// A partner card passes by its country or by its character. The supporting characters count as the last
/// country, wherever they come from.
bool AdmitsOrigin(const Flags<6>& countries, const Flags<22>& characters,
                  const CharacterCardTable::Info& card);

/// One of the traits is ticked, by itself or by its colour.
bool AdmitsTraits(const OrderedMap<CharacteristicId, bool>& single, const Flags<6>& colors,
                  std::span<const CharacteristicId> traits);

/// Asks of the skills of one card that one is of a ticked kind and that one has the word in its description.
/// They need not be the same. With neither tick nor word nothing passes.
class SkillSearch {
 public:
  SkillSearch(bool any_kind_ticked, std::string_view word) : wants_kind(any_kind_ticked), word(word) {}

  /// `describe` is called only while the word is still looked for: filling a description costs.
  template <class Describe>
  void See(bool of_ticked_kind, Describe describe) {
    has_kind |= of_ticked_kind;
    if (!word.empty() && !has_word) has_word = describe().find(word) != std::string_view::npos;
  }

  bool Found() const { return word.empty() ? has_kind : has_word && (has_kind || !wants_kind); }

 private:
  bool wants_kind;
  std::string_view word;
  bool has_kind = false;
  bool has_word = false;
};

}  // namespace velumen
