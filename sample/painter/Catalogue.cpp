#include "sample/painter/Catalogue.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <vector>

#include "sample/Sources.h"
#include "sample/painter/Pattern.h"

namespace velumen::sample {
namespace {

struct Line {
  std::string folder, svg, size, words;
  Pattern pattern;
};

std::vector<Line> ReadLines() {
  std::vector<Line> lines;
  for (const char* name : {"creatures", "figures", "scenes", "things", "widgets"}) {
    const std::string folder = std::string("look/") + name + "/";
    const Bytes text = ReadSource(folder + "pictures.txt");
    for (std::string_view line : LinesOf(text)) {
      const auto cells = CellsOf(line, '|');
      if (cells.size() != 4)
        throw std::runtime_error("A line of pictures.txt needs four cells: " + std::string(line));
      lines.push_back({folder, cells[1], cells[2], cells[3], Pattern(cells[0])});
    }
  }
  return lines;
}

const std::vector<Line>& Lines() {
  static const std::vector<Line> lines = ReadLines();
  return lines;
}

const Line* FindLine(std::string_view name, Pattern::Match& match) {
  if (!IsPlainName(name)) return nullptr;
  for (const Line& line : Lines()) {
    if (line.pattern.Fits(name, match)) return &line;
  }
  return nullptr;
}

/// Each `{key}` becomes what the key holds by now.
std::string PutIn(std::string text, const Parameters& known) {
  for (auto open = text.find('{'); open != text.npos; open = text.find('{', open)) {
    const auto close = text.find('}', open);
    if (close == text.npos) break;
    const auto found = known.find(text.substr(open + 1, close - open - 1));
    const std::string value = found == known.end() ? "" : found->second;
    text.replace(open, close - open + 1, value);
    open += value.size();
  }
  return text;
}

/// One of `{a,b,c}`: the one in the same place as in the name's list, or else dealt out by the id.
std::string Choose(const std::string& value, const Pattern::Match& match) {
  if (!value.starts_with('{') || value.find('}') != value.size() - 1 || value.find(',') == value.npos)
    return value;
  const auto choices = CellsOf(std::string_view(value).substr(1, value.size() - 2), ',');
  if (choices.size() == match.choice_count) return choices[match.choice];
  const auto id = match.words.find("id");
  if (id == match.words.end())
    throw std::runtime_error("A list of pictures.txt is not as long as its name's: " + value);
  std::size_t dealt = 0;
  for (char digit : id->second) dealt = (dealt * 10 + (digit - '0')) % choices.size();
  return choices[dealt];
}

/// Sets the cells of a row of "FILE.csv" or "FILE.csv:KEY". These tables begin with the column `id` and have
/// no quotes.
void TakeRow(const std::string& folder, const std::string& source, Parameters& known) {
  const auto file_and_key = CellsOf(source, ':');
  const std::string key =
      file_and_key.size() > 1 && !file_and_key[1].empty() ? file_and_key[1] : PutIn("{id}", known);
  const std::string without_zeros = key.substr(std::min(key.find_first_not_of('0'), key.size()));
  const Bytes table = ReadSource(folder + file_and_key[0]);
  const auto line_at = [&](std::size_t at) {
    return CellsOf(std::string_view(table).substr(at, std::strcspn(&table[at], "\r\n")), ',');
  };
  for (const std::string& id : {key, without_zeros, std::string("*")}) {
    const char* found = std::strstr(table.c_str(), ("\n" + id + ",").c_str());
    if (!found) continue;
    const auto columns = line_at(0), row = line_at(found + 1 - table.c_str());
    for (std::size_t i = 1; i < std::min(columns.size(), row.size()); ++i) {
      if (!row[i].empty()) known[columns[i]] = row[i];
    }
    return;
  }
}

void TakeProgramWords(Recipe& recipe) {
  const Parameters& words = recipe.parameters;
  if (words.contains("slice")) {
    const auto sides = CellsOf(words.at("slice"), ',');
    recipe.slice = {std::stof(sides.at(0)), std::stof(sides.at(1)), std::stof(sides.at(2)),
                    std::stof(sides.at(3))};
  }
  if (words.contains("air")) recipe.air = std::stof(words.at("air"));
  if (words.contains("rig")) recipe.rig = recipe.svg.substr(0, recipe.svg.rfind('/') + 1) + words.at("rig");
  if (words.contains("film")) recipe.film_seconds = std::stoi(words.at("film"));
}

}  // namespace

bool HasPicture(std::string_view name) {
  Pattern::Match match;
  return FindLine(name, match) != nullptr;
}

const std::vector<std::string>& SpelledOutPictures() {
  static const auto all = [] {
    std::vector<std::string> names;
    for (const Line& line : Lines()) {
      if (!line.pattern.IsSpelledOut()) continue;
      for (std::string& name : line.pattern.Expand()) names.push_back(std::move(name));
    }
    return names;
  }();
  return all;
}

std::optional<Recipe> FindRecipe(std::string_view name) {
  Pattern::Match match;
  const Line* line = FindLine(name, match);
  if (!line) return std::nullopt;

  Recipe recipe{.parameters = match.words};
  Parameters& known = recipe.parameters;
  for (const std::string& word : WordsOf(line->words)) {
    const std::string key = word.substr(0, word.find('='));
    const std::string value = PutIn(Choose(word.substr(key.size() + 1), match), known);
    if (key == "table") {
      TakeRow(line->folder, value, known);
    } else {
      known[key] = value;
    }
  }
  const auto size = CellsOf(line->size, 'x');
  recipe.svg = line->folder + PutIn(line->svg, known);
  recipe.width = std::stoi(size.at(0));
  recipe.height = std::stoi(size.at(1));
  TakeProgramWords(recipe);
  return recipe;
}

}  // namespace velumen::sample
