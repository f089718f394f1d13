#include "sample/painter/Pattern.h"

#include <algorithm>
#include <stdexcept>

#include "sample/Sources.h"

namespace velumen::sample {
namespace {

Pattern::Piece Gap(std::string_view inside) {
  using Piece = Pattern::Piece;
  const Piece::Kind kind = inside == "id"                    ? Piece::Number
                           : inside.find(',') == inside.npos ? Piece::Word
                                                             : Piece::Choice;
  return {kind, std::string(inside), CellsOf(inside, ',')};
}

bool MayStandIn(const Pattern::Piece& gap, unsigned char c) {
  return gap.kind == Pattern::Piece::Number ? std::isdigit(c) : std::isalnum(c) || c == '_';
}

}  // namespace

Pattern::Pattern(std::string_view text) {
  while (!text.empty()) {
    const bool is_gap = text[0] == '{';
    const auto end = text.find(is_gap ? '}' : '{');
    if (is_gap && end == text.npos) throw std::runtime_error("A brace is not closed: " + std::string(text));
    pieces.push_back(is_gap ? Gap(text.substr(1, end - 1))
                            : Piece{Piece::Text, std::string(text.substr(0, end))});
    text.remove_prefix(pieces.back().text.size() + (is_gap ? 2 : 0));
  }
}

bool Pattern::IsSpelledOut() const {
  return std::ranges::all_of(
      pieces, [](const Piece& piece) { return piece.kind == Piece::Text || piece.kind == Piece::Choice; });
}

Pattern::Names Pattern::Expand(const std::function<Names(const std::string&)>& values) const {
  Names names{""};
  for (const Piece& piece : pieces) {
    Names endings;
    if (piece.kind == Piece::Text) endings = {piece.text};
    for (const std::string& word : piece.choices) {
      for (const std::string& value : values ? values(word) : Names{word}) endings.push_back(value);
    }
    Names longer;
    for (const std::string& name : names) {
      for (const std::string& ending : endings) longer.push_back(name + ending);
    }
    names = std::move(longer);
  }
  return names;
}

bool Pattern::FitsFrom(std::size_t index, std::string_view rest, Match& match) const {
  if (index == pieces.size()) return rest.empty();
  const Piece& piece = pieces[index];
  const auto fits_after = [&](std::size_t length) { return FitsFrom(index + 1, rest.substr(length), match); };
  if (piece.kind == Piece::Text) return rest.starts_with(piece.text) && fits_after(piece.text.size());

  if (piece.kind == Piece::Choice) {
    for (std::size_t i = 0; i < piece.choices.size(); ++i) {
      if (!rest.starts_with(piece.choices[i]) || !fits_after(piece.choices[i].size())) continue;
      match.choice = i;
      match.choice_count = piece.choices.size();
      return true;
    }
    return false;
  }

  std::size_t length = 0;
  while (length < rest.size() && MayStandIn(piece, rest[length])) ++length;
  while (length > 0 && !fits_after(length)) --length;
  if (length > 0) match.words[piece.text] = rest.substr(0, length);
  return length > 0;
}

}  // namespace velumen::sample
