#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class QxMiniKyara;

/// A mini character that is a fixed part of a template. It is loaded when it is first seen.
///
///     <MiniKyaraFixer figure="mission_chara_24" scale="13" at="-200 0"/>
class MiniKyaraFixer : public Component {
 public:
  void OnStart() override;

  /// None until it is loaded.
  Ref<QxMiniKyara> Kyara() const { return kyara; }

 private:
  Setting<std::string> figure{this, "figure"};
  Ref<QxMiniKyara> kyara;
};

}  // namespace velumen
