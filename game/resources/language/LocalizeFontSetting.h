#pragma once

#include <string>
#include <vector>

#include "engine/text/Typeface.h"
#include "game/resources/language/Language.h"

namespace velumen {

/// The fonts of one language. The same ideograph is drawn differently in the two.
struct LocalizeFontSetting {
  struct Info {
    Typeface style;
    std::string font;  ///< as `Fonts::Choose` takes it
  };

  Language LocalizeLanguage = Language::None;
  std::vector<Info> InfoList;
};

}  // namespace velumen
