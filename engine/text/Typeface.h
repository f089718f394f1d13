#pragma once

namespace velumen {

/// What a label asks for. Which font that is depends on the language: see `Fonts`.
enum class Typeface {
  Serif,  ///< nearly everything
  Sans,   ///< long lists and legal text
};

}  // namespace velumen
