#include "sample/painter/Check.h"

#include <unordered_set>

#include "engine/values/Strings.h"
#include "sample/Sources.h"
#include "sample/painter/FigureCutter.h"
#include "sample/painter/Stencil.h"

namespace velumen::sample {
namespace {

using Words = std::unordered_set<std::string>;

Words Between(std::string_view text, std::string_view before, char after) {
  Words found;
  const auto pieces = Split(text, before);
  for (std::size_t i = 1; i < pieces.size(); ++i) found.emplace(pieces[i].substr(0, pieces[i].find(after)));
  return found;
}

/// The names of the drawings in all templates of a folder, and the words they are made of.
Words WordsOfFolder(const std::string& folder) {
  Words words{"none"};
  for (const std::string& file : ListSources(folder)) {
    if (!file.ends_with(".svg")) continue;
    for (const std::string& id : Between(ReadSource(folder + "/" + file), " id=\"", '"')) {
      words.insert(id);
      for (std::string_view word : Split(id, '-')) words.emplace(word);
    }
  }
  return words;
}

std::vector<std::string> FaultsOfTemplate(const Recipe& recipe) {
  const Stencil stencil(recipe, Language::Traditional);
  const std::string text = stencil.Text();
  const std::string_view body = std::string_view(text).substr(text.find("<svg "));
  Words drawings;
  for (const std::string& id : Between(body, " id=\"", '"')) drawings.insert(stencil.Resolve(id));
  Words references = Between(body, "href=\"#", '"');
  references.merge(Between(body, "url(#", ')'));

  std::vector<std::string> faults;
  Words known;
  for (const std::string& reference : references) {
    const std::string wanted = stencil.Resolve(reference);
    if (drawings.contains(wanted) || wanted.ends_with("-none")) continue;
    // Not every hat has a piece behind the head; but each value must mean some drawing.
    const Words entities = Between(reference, "&", ';');
    if (known.empty()) known = WordsOfFolder(recipe.svg.substr(0, recipe.svg.rfind('/')));
    bool meant = !entities.empty();
    for (const std::string& entity : entities)
      meant = meant && known.contains(stencil.Resolve("&" + entity + ";"));
    if (!meant) faults.push_back(recipe.svg + " lacks " + wanted);
  }
  if (recipe.rig.empty()) return faults;
  const Json rig = ReadRig(recipe.rig);
  for (const Json& part : rig["parts"].Items()) {
    const std::string id = "part-" + part.Get<std::string>("name");
    if (part.Get("drawn", true) && !drawings.contains(id)) faults.push_back(recipe.svg + " lacks " + id);
  }
  return faults;
}

}  // namespace

std::vector<std::string> FaultsOfPicture(std::string_view name) try {
  const auto recipe = FindRecipe(name);
  return recipe ? FaultsOfTemplate(*recipe) : std::vector<std::string>{"no line of a pictures.txt fits"};
} catch (const std::exception& error) { return {error.what()}; }

}  // namespace velumen::sample
