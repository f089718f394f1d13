/*
 * Checks JSON on its way to and from the text preferences. Both directions share one helper, which
 * turns a parse error into a logged warning and an empty result; loading returns that result,
 * saving ignores it.
 */
#include "game/core/preferences/PreferenceJson.h"

#include "engine/base/Log.h"

namespace velumen::Util {
namespace {

std::optional<Json> ParseOrWarn(std::string_view text, const std::string& complaint) {
  try {
    return Json::Parse(text);
  } catch (const JsonError& error) {
    log::Warning(complaint + error.what() + ", " + std::string(text));
    return std::nullopt;
  }
}

}  // namespace

std::optional<Json> LoadJson(std::string_view key, std::string_view default_value) {
  return ParseOrWarn(LoadString(key, default_value), "Jsonデータが正しくありません: ");
}

void SaveJson(std::string_view key, std::string_view json) {
  ParseOrWarn(json, "保存したいJsonデータが正しくありません: ");
  SaveString(key, json);
}

}  // namespace velumen::Util
