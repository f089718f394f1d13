#pragma once

#include <array>
#include <optional>
#include <span>
#include <string_view>

#include "engine/objects/Object.h"
#include "game/data/CharaId.h"

/// Where each character ("kyara") stands on the screens that show it at full size, and where it can be
/// touched. All is in canvas units. `adult` counts only for the twins.
namespace velumen::Live2dPositionController {

inline constexpr std::string_view PhonographName = "Phonograph";
inline constexpr std::string_view ScenarioCardName = "ScenarioCardWindow";

/// `screen` is one of those two, "Home" or "WizardRoomMap"; none means the current scene.
float GetKyaraXPos(CharaId chara, bool adult, std::optional<std::string_view> screen = {});
float GetKyaraYPos(CharaId chara, bool adult, std::optional<std::string_view> screen = {});

/// When it is enlarged as far as it goes: the model, and the group of its touch areas.
float GetKyaraXPos_Resize(CharaId chara, bool adult);
float GetKyaraYPos_Resize(CharaId chara, bool adult);
float GetKyaraTapAreaYPos(CharaId chara, bool adult);

/// Anchored position and size within that group. All 0: there is no such area.
struct TapArea {
  float x = 0, y = 0, width = 0, height = 0;

  friend bool operator==(const TapArea&, const TapArea&) = default;
};
TapArea GetHeadTapData(CharaId chara, bool adult);
std::array<TapArea, 3> GetHandTapData(CharaId chara, bool adult);
std::array<TapArea, 2> GetBodyTapData(CharaId chara, bool adult);
TapArea GetLowerBodyTapData(CharaId chara, bool adult);
TapArea GetFootTapData(CharaId chara, bool adult);

void SetHeadTapSizePos(const Ref<Object>& area, CharaId chara, bool adult);
void SetHandTapSizePos(std::span<const Ref<Object>> areas, CharaId chara, bool adult);
void SetBodyTapSizePos(std::span<const Ref<Object>> areas, CharaId chara, bool adult);
void SetLowerBodyTapSizePos(const Ref<Object>& area, CharaId chara, bool adult);
void SetFootTapSizePos(const Ref<Object>& area, CharaId chara, bool adult);

}  // namespace velumen::Live2dPositionController
