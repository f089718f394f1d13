#include "sample/pages/Pages.h"

#include <fmt/format.h>

#include "engine/values/Strings.h"
#include "sample/Sources.h"
#include "sample/painter/Painter.h"
#include "sample/painter/Svg.h"
#include "sample/server/books/Rows.h"
#include "sample/server/rules/gacha/Odds.h"

namespace velumen::sample {
namespace {

/// The words of the help slides "GROUP_1", "GROUP_2" …, so that page and slides never disagree.
std::string Slides(const std::string& group) {
  std::string html;
  const Bytes table = ReadSource("look/things/help.csv");
  for (std::string_view line : LinesOf(table)) {
    const auto cells = CellsOf(line, ',');
    if (cells[0] != group && cells[0].substr(0, cells[0].rfind('_')) != group) continue;
    html += fmt::format("<h3>{}</h3><p>{}{}{}</p>\n", cells.at(1), cells.at(2), cells.at(3), cells.at(4));
  }
  return html;
}

/// For each "{slides GROUP}".
std::string PutInSlides(std::string html) {
  constexpr std::string_view kMark = "{slides ";
  for (auto at = html.find(kMark); at != html.npos; at = html.find(kMark, at)) {
    const auto group = at + kMark.size(), end = html.find('}', at);
    html.replace(at, end + 1 - at, Slides(html.substr(group, end - group)));
  }
  return html;
}

/// The pages of the training spots and of their special commands are made from the table of spots.
std::optional<std::string> SpotPage(const std::string& path) {
  for (const Row& spot : RowsOf("ResinTable")) {
    const std::string slides = fmt::format("{{slides sp_{}}}", spot.Int("special_command_id"));
    if (path == fmt::format("training/special_command_hint_{}.html", spot.Int("special_command_id")))
      return slides;
    if (path != fmt::format("spot/spot_detail_{}.html", spot.Id())) continue;
    static const Rows lines("spots", ReadSource("pages/spot/spots.csv"));
    const Row* about = lines.Find(spot.Id());
    std::string html = ReplaceAll(ReadSource("pages/spot/spot.html"), "{command}", slides);
    html = ReplaceAll(html, "{about}", about ? about->Text("about") : "");
    for (const char* column : {"id", "tp_cost", "key_rank"})
      html = ReplaceAll(html, fmt::format("{{{}}}", column), spot.Text(column));
    return html;
  }
  return std::nullopt;
}

Response Framed(int code, const std::string& page, Language language) {
  const bool simplified = language == Language::Simplified;
  std::string html = ReplaceAll(ReadSource("pages/frame.html"), "{lang}", simplified ? "zh-Hans" : "zh-Hant");
  html = Translate(ReplaceAll(html, "{page}", PutInSlides(page)), language);
  return {code, simplified ? ReplaceAll(html, "CJK TC", "CJK SC") : html, "text/html; charset=utf-8"};
}

}  // namespace

Response Page(std::string_view script, const std::string& folder, const std::string& name) {
  if (script != "zh-cmn-Hant" && script != "zh-cmn-Hans") return {.code = 404};
  const Language language = script == "zh-cmn-Hans" ? Language::Simplified : Language::Traditional;
  if (folder == "pictures" && name.ends_with(".png")) {
    const auto picture = Paint(name.substr(0, name.rfind('.')), language);
    return picture ? Response{.body = ToPng(*picture), .type = "image/png"} : Response{.code = 404};
  }
  if (const auto made = SpotPage(folder + "/" + name)) return Framed(200, *made, language);
  if (const auto made = folder == "gacha" ? DrawPage(name) : std::nullopt)
    return Framed(200, *made, language);
  const auto page =
      IsPlainName(folder) && IsPlainName(name) ? FindSource("pages/" + folder + "/" + name) : std::nullopt;
  return page ? Framed(200, *page, language) : Framed(404, ReadSource("pages/missing.html"), language);
}

}  // namespace velumen::sample
