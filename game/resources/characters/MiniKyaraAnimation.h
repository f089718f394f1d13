#pragma once

namespace velumen {

/// What a mini character ("kyara") can play.
enum class MiniKyaraAnimation { none, damage, win, run, walk, attack, skill, lose, exclusive_leader_skill };

namespace Util {
/// One of those that it plays on the spot, as when it is tapped.
MiniKyaraAnimation GetMiniRandomMotion();
}  // namespace Util

}  // namespace velumen
