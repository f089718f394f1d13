#include "sample/SampleBuiltIn.h"

#include "engine/Engine.h"
#include "engine/assets/BuiltIn.h"
#include "engine/base/Log.h"
#include "engine/values/Strings.h"
#include "sample/Sources.h"
#include "sample/content/Sounds.h"
#include "sample/painter/Asked.h"
#include "sample/painter/Painter.h"
#include "sample/texts/SampleTexts.h"
#include "sample/voices/Voices.h"

namespace velumen::sample {
namespace {

/// One a line, in both scripts: a player can type either, whatever the language.
Bytes RefusedNames() {
  Bytes names;
  const Bytes list = ReadSource("content/refused-names.txt");
  for (std::string_view name : LinesOf(list)) names += fmt::format("{}\n", name);
  names += ToSimplified(names);
  names.pop_back();  // an empty line would be found in every name
  return names;
}

std::optional<Bytes> File(std::string_view name) {
  if (name == "Other/ngword_name") return RefusedNames();
  if (name.starts_with("title_voice_")) return Voice(name);
  const bool is_downloaded = Contains(name, "_bgm") && name != "title_bgm";
  if (auto sound = is_downloaded ? std::nullopt : ListedSound(name)) return sound;
  return SampleTextFile(name);
}

}  // namespace

void FillBuiltIn() {
  BuiltIn& built_in = Service<BuiltIn>();
  built_in.picture = [&built_in](std::string_view name) -> std::optional<Picture> {
    if (IsOnlyOnServer(name)) {
      log::Warning(fmt::format("The picture {} is the content server's, and has not been loaded", name));
      return std::nullopt;
    }
    try {
      return Paint(name, LanguageOfCode(built_in.language).value_or(Language::Traditional));
    } catch (const std::exception& error) {
      log::Error(fmt::format("The picture {} cannot be drawn: {}", name, error.what()));
      return std::nullopt;
    }
  };
  built_in.has_picture = [](std::string_view name) { return !IsOnlyOnServer(name) && HasPicture(name); };
  built_in.file = File;
}

void LeavePicturesClear() {
  BuiltIn& built_in = Service<BuiltIn>();
  built_in.picture = [painted = built_in.picture](std::string_view name) {
    const std::optional<Recipe> recipe = IsOnlyOnServer(name) ? std::nullopt : FindRecipe(name);
    return recipe ? ClearPicture(*recipe) : painted(name);
  };
}

void PaintBesideTheFrames() {
  BuiltIn& built_in = Service<BuiltIn>();
  built_in.slow_picture = [&built_in](std::string_view name) -> std::optional<BuiltIn::Promised> {
    const Language language = LanguageOfCode(built_in.language).value_or(Language::Traditional);
    const std::optional<Recipe> recipe = IsOnlyOnServer(name) ? std::nullopt : FindRecipe(name);
    if (!recipe || IsPainted(*recipe, language)) return std::nullopt;
    return BuiltIn::Promised{ClearPicture(*recipe),
                             [name = std::string(name), language] { return Paint(name, language).value(); }};
  };
}

}  // namespace velumen::sample
