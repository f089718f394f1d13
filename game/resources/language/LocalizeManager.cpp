/*
 * Holds the chosen language and serves its texts, fonts and codes. Initialize connects the text
 * and ink services, settles the language from the preferences or the device, and loads the text
 * table. A change from the selection window repeats the loading, fires OnLanguageChanged and, once
 * the tutorial is far enough, checks whether content must be downloaded. The steps share
 * localizeLanguage, which must be set before fonts or texts are loaded.
 */
#include "game/resources/language/LocalizeManager.h"

#include "engine/assets/BuiltIn.h"
#include "engine/device/Device.h"
#include "engine/draw/Sprite.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Fonts.h"
#include "engine/text/Inks.h"
#include "engine/text/Wording.h"
#include "engine/values/Strings.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/LanguageSelectWindow.h"
#include "game/resources/language/PaletteInks.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/OverScene.h"

namespace velumen {
namespace {

constexpr char kLanguagePreference[] = "LocalizeLanguageCode";
/// Before this step of the tutorial nothing is downloaded yet, in any language.
constexpr int kFirstStepWithContent = 2;

struct LanguageFacts {
  const char* name = "None";
  const char* local_code = "";
  const char* api_code = "";
  const char* web_code = "";
  const char* serif = nullptr;
  const char* sans = nullptr;
};

// Indexed by the Language numbers, so the rows keep the order of the enum, and a new language
// takes the next number and the next row.
constexpr LanguageFacts kLanguages[] = {
    {"TraditionalChinese", "TW", "cht", "zh-cmn-Hant", "Noto Serif CJK TC:bold", "Noto Sans CJK TC"},
    {"SimplifiedChinese", "CN", "chs", "zh-cmn-Hans", "Noto Serif CJK SC:bold", "Noto Sans CJK SC"},
};

// The cast turns a negative number into a huge one, so one comparison rejects both -1 and None
// (1000).
bool IsLanguage(Language language) { return static_cast<std::size_t>(language) < std::size(kLanguages); }

LanguageFacts FactsOf(Language language) {
  return IsLanguage(language) ? kLanguages[static_cast<int>(language)] : LanguageFacts{};
}

Language LanguageOfDevice() {
  // "zh-Hant-TW" becomes "zh_Hant_TW" and matches zh_Hant. Whatever matches nothing, "en_US"
  // included, gets Simplified Chinese.
  const std::string locale = ReplaceAll(Service<Device>().language, "-", "_");
  for (const char* traditional : {"zh_TW", "zh_HK", "zh_MO", "zh_Hant"}) {
    if (locale.starts_with(traditional)) return Language::TraditionalChinese;
  }
  return Language::SimplifiedChinese;
}

void SaveLanguage(Language language) {
  Service<Preferences>().SetInt(kLanguagePreference, static_cast<int>(language));
  Service<Preferences>().Save();
}

}  // namespace

void LocalizeManager::Initialize() {
  Service<Inks>().mix = PaletteInk;
  // The service can still call after this component is gone, so the lambdas test their Ref;
  // without it a text counts as not found.
  Service<Wording>().find =
      [self = Ref<LocalizeManager>(this)](std::string_view key) -> std::optional<std::string> {
    const std::string* text = self ? self->localizeStrings.Find(key) : nullptr;
    return text ? std::optional(*text) : std::nullopt;
  };
  Service<Wording>().report_missing = [self = Ref<LocalizeManager>(this)](std::string_view key) {
    if (self && self->reports_missing_keys) log::Error("there is no text " + std::string(key));
  };
  // The order matters: the language decides the fonts and the language of the built-in files, and
  // the text table is then read through those files.
  LoadLanguageSetting();
  InitPackageLocalize();
  LoadStringResource();
}

void LocalizeManager::InitPackageLocalize() {
  for (const auto& info : FontSetting().InfoList) Service<Fonts>().Choose(info.style, info.font);
  Service<BuiltIn>().language = ApiLanguageCode();
  Service<Sprites>().ForgetBuiltIn();
}

std::string LocalizeManager::Localize(std::string_view key, std::string_view defaultValue) const {
  const std::string* text = localizeStrings.Find(key);
  return text ? *text : std::string(defaultValue);
}

std::string LocalizeManager::Localize(std::string_view key) const {
  if (const std::string* text = localizeStrings.Find(key)) return *text;
  // An empty key passes in silence; other misses are reported, unlike in the overload with a
  // default.
  if (!key.empty()) Service<Wording>().report_missing(key);
  return {};
}

std::string LocalizeManager::GetGroupValue(int index, std::string_view groupKey) const {
  return Localize(velumen::Format(groupKey, index));
}

std::string LocalizeManager::LocalLanguageCode() const { return FactsOf(localizeLanguage).local_code; }
std::string LocalizeManager::ApiLanguageCode() const { return FactsOf(localizeLanguage).api_code; }
std::string LocalizeManager::WebViewLanguageCode() const { return FactsOf(localizeLanguage).web_code; }

std::vector<std::string> LocalizeManager::ApiLanguageCodes() {
  std::vector<std::string> codes;
  for (const LanguageFacts& facts : kLanguages) codes.emplace_back(facts.api_code);
  return codes;
}

LocalizeFontSetting LocalizeManager::FontSetting() const {
  // The facts of a number that is no language have null font names, and a std::string must not be
  // made from null.
  if (!IsLanguage(localizeLanguage)) return {};
  const LanguageFacts facts = FactsOf(localizeLanguage);
  return {localizeLanguage, {{Typeface::Serif, facts.serif}, {Typeface::Sans, facts.sans}}};
}

LocalizeManager::LanguageSetting LocalizeManager::GetLanguageSetting() {
  const auto stored = static_cast<Language>(Service<Preferences>().GetInt(kLanguagePreference, -1));
  // A number that is no language would leave the game without a word, at every start.
  return IsLanguage(stored) ? LanguageSetting{stored, true} : LanguageSetting{};
}

void LocalizeManager::ClearLanguageSetting() { Service<Preferences>().Delete(kLanguagePreference); }

void LocalizeManager::LoadLanguageSetting() {
  const LanguageSetting setting = GetLanguageSetting();
  localizeLanguage = setting.saved ? setting.language : LanguageOfDevice();
  // Saving the device's language at the first start fixes it: a later change on the device no
  // longer matters.
  if (!setting.saved) SaveLanguage(localizeLanguage);
  log::Message(std::string("Current Language: ") + FactsOf(localizeLanguage).name);
}

void LocalizeManager::LoadStringResource() {
  const std::optional<Bytes> file = Service<BuiltIn>().file(LocalizeFileName());
  if (!file) log::Error("The text table " + LocalizeFileName() + " is missing.");
  // A missing file gives an empty table rather than the former language's texts, and the listeners
  // are told either way.
  localizeStrings = file ? TextTable(*file) : TextTable();
  Service<Wording>().OnChanged.Fire();
}

void LocalizeManager::OpenSelectWindow() {
  if (changeLanguageWindow) return;
  changeLanguageWindow = Instantiate<LanguageSelectWindow>(CanvasOver(OverScene::Windows));
  changeLanguageWindow->Open(localizeLanguage, {this, &LocalizeManager::ChangeLanguage});
}

void LocalizeManager::ChangeLanguage(Language language) {
  SaveLanguage(language);
  // The choice is saved even when unchanged, but there is nothing to reload then.
  if (language == localizeLanguage) return;
  localizeLanguage = language;
  InitPackageLocalize();
  ReloadLocalizeSetting();
}

void LocalizeManager::ReloadLocalizeSetting() {
  // Texts come first, so that whoever hears OnLanguageChanged already reads the new ones.
  LoadStringResource();
  Util::SetEnv();
  OnLanguageChanged.Fire();
  if (TutorialUtil::TutorialValue() < kFirstStepWithContent) return;
  ResourceManager::Instance()->Initialize();  // what it holds has the other language's words
  SceneManager::Instance()->ShowConnecting(true);
  // Gets the size still to be fetched: above 0 the player is offered the download, at 0 the title
  // scene is loaded anew.
  const auto offer = [](float megabytes) {
    if (megabytes > 0) return ErrorManager::Instance()->OfferDownload(megabytes);
    // Who comes back to a language has its content. Only the title's own pictures are still to be changed.
    SceneManager::Instance()->ShowConnecting(false);
    SceneManager::Instance()->LoadScene("Title");
  };
  ResourceManager::Instance()->LoadFileList({this, offer});
}

}  // namespace velumen
