#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace velumen::sample {

/// A name with gaps: `{id}` is a number, `{a,b,c}` one of these, any other `{word}` as many letters, digits
/// and underscores as possible.
class Pattern {
 public:
  struct Piece {
    enum Kind { Text, Number, Word, Choice } kind;
    std::string text;  ///< of a gap: what stands between its braces
    std::vector<std::string> choices;
  };

  struct Match {
    std::map<std::string, std::string> words;  ///< what stood in the gaps, by their names
    std::size_t choice = 0, choice_count = 0;  ///< which of `{a,b,c}`, of how many
  };

  explicit Pattern(std::string_view text);

  /// `match` is written only if the name fits.
  bool Fits(std::string_view name, Match& match) const { return FitsFrom(0, name, match); }

  using Names = std::vector<std::string>;
  /// Whether its only gaps are choices.
  bool IsSpelledOut() const;
  /// All the names it stands for. `values` tells what a word in a gap stands for; without it, for itself.
  Names Expand(const std::function<Names(const std::string& word)>& values = {}) const;

 private:
  bool FitsFrom(std::size_t index, std::string_view rest, Match& match) const;

  std::vector<Piece> pieces;
};

}  // namespace velumen::sample
