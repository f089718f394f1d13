#pragma once

#include <span>
#include <vector>

#include "game/data/Rarity.h"

namespace velumen {

class RandomSource;

/// How the crystal of an SSR card comes: as itself, as an SR that turns, or as an R that waits for a tap.
enum class Promotion { SRtoSSR, TapSSR, Normal };
/// The light of the tablet (sekiban).
enum class Sekiban { white, gold, rainbow };

/// The hints that the presentation of a draw gives before its cards. They never promise too much.
struct ShowPatterns {
  std::vector<Promotion> promotions;  ///< one for each card
  bool is_night = false;
  Sekiban sekiban = Sekiban::white;

  static ShowPatterns Draw(std::span<const Rarity> cards, RandomSource& dice);
};

/// The two ways to hurry a presentation: a tap ends one stage of a card, and the skip button all up to the
/// next new SR or SSR card.
struct SkipState {
  bool isskip = false;     ///< a tap has cut this stage short
  bool SuperSkip = false;  ///< the skip button was pressed
  bool IsNew = false;      ///< the card is a new SR or SSR

  bool isSkip() const { return isskip || (SuperSkip && !IsNew); }
  void PressSkip() {
    SuperSkip = true;
    IsNew = false;
  }
  /// The next stage is played in full, unless the button was pressed.
  void EndStage() { isskip = isskip && SuperSkip; }
  /// Gives whether the card is shown at all.
  bool BeginCard(Rarity rarity, bool is_new) {
    isskip = false;
    IsNew = is_new && (rarity == Rarity::sr || rarity == Rarity::ssr);
    SuperSkip = SuperSkip && !IsNew;
    return !SuperSkip;
  }
};

}  // namespace velumen
