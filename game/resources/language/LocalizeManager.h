#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/SingletonComponent.h"
#include "engine/values/Format.h"
#include "game/resources/language/Language.h"
#include "game/resources/language/LocalizeFontSetting.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/language/TextTable.h"

namespace velumen {

class LanguageSelectWindow;

/// Knows the player's language and holds its texts. For a text alone, `Localized` (Localized.h) is shorter.
class LocalizeManager : public ManagerComponent<LocalizeManager> {
 public:
  /// At start-up, before the other managers: the saved language, or the device's; then its texts.
  void Initialize();
  /// Points the fonts and the built-in pictures at the language.
  void InitPackageLocalize();

  std::string Localize(std::string_view key, std::string_view defaultValue) const;
  /// Without a default, a key that does not exist is empty too, and an error while `reports_missing_keys`.
  std::string Localize(std::string_view key) const;
  bool reports_missing_keys = true;
  template <class... Values>
  std::string Format(std::string_view key, const Values&... values) const {
    return velumen::Format(Localize(key), values...);
  }
  std::string GetGroupValue(int index, std::string_view groupKey) const;
  static constexpr LocalizeTextDic CommonTextDic{};

  Language LocalizeLanguage() const { return localizeLanguage; }
  std::string LocalLanguageCode() const;    ///< "TW"
  std::string ApiLanguageCode() const;      ///< "cht"
  std::string WebViewLanguageCode() const;  ///< "zh-cmn-Hant"
  std::string LocalizeFileName() const { return "LocalizeStrings" + LocalLanguageCode(); }
  static std::vector<std::string> ApiLanguageCodes();
  LocalizeFontSetting FontSetting() const;

  struct LanguageSetting {
    Language language = Language::TraditionalChinese;
    bool saved = false;
  };
  static LanguageSetting GetLanguageSetting();
  static void ClearLanguageSetting();

  /// Lets the player choose.
  void OpenSelectWindow();
  /// Saves the choice. If it is another language, all that depends on it follows inside the call.
  void ChangeLanguage(Language language);
  /// The new texts are there, and so are the new language's addresses and cache folder. Whoever keeps a text
  /// gets it anew here; labels that show a key do so by themselves.
  Event<> OnLanguageChanged;

 private:
  void LoadLanguageSetting();
  void LoadStringResource();
  void ReloadLocalizeSetting();

  Ref<LanguageSelectWindow> changeLanguageWindow;
  TextTable localizeStrings;
  Language localizeLanguage = Language::TraditionalChinese;
};

}  // namespace velumen
