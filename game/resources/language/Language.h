#pragma once

namespace velumen {

/// The numbers are stored in the preferences.
enum class Language { TraditionalChinese = 0, SimplifiedChinese = 1, None = 1000 };

}  // namespace velumen
