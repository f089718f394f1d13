#pragma once

namespace velumen {

/// What the screen "Party" opens.
enum class PartyShowStatus : int { None, Party, MiniChara, MiniCharaWakare, MiniCharaSeichou, CardGrow };

}  // namespace velumen
