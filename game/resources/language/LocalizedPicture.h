#pragma once

#include "engine/objects/Component.h"

namespace velumen {

/// For a built-in picture with words in it that is on the screen while the language changes:
///
///     <Image sprite="logo" with="LocalizedPicture"/>
class LocalizedPicture : public Component {
 public:
  void Build() override;

 private:
  void FindAnew();
};

}  // namespace velumen
