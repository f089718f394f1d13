#pragma once

#include <span>
#include <vector>

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class Image;

/// The icon of a trait (tokusei), 64 square; a tap tells what it is.
class MiniTokuseiButton : public Component {
 public:
  /// The popup opens below `popup_parent`. An icon without a picture switches itself off.
  void Init(CharacteristicId trait, const Ref<Object>& popup_parent);
  /// One for each trait, in the order of `GetOrderTokusei`.
  static void MakeAll(std::span<const CharacteristicId> traits, const Ref<Object>& shelf,
                      const Ref<Object>& popup_parent);

 private:
  void SetTokuseiWin();
  Operation open{this, "SetTokuseiWin", &MiniTokuseiButton::SetTokuseiWin};

  CharacteristicId id{};
  Ref<Object> parent;
};

/// The highest rank first, then by id.
std::vector<CharacteristicId> GetOrderTokusei(std::span<const CharacteristicId> traits);

void ShowTraitIcon(const Ref<Image>& image, CharacteristicId trait, Callback<> shown = {});

}  // namespace velumen
