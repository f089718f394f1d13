#pragma once

namespace velumen {

/// The country (kuni) of a character, card, spot or stage.
enum class KuniType : int { none, central, north, east, west, south, event_, courtyard };

}  // namespace velumen
