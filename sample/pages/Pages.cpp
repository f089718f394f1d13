/*
 * Makes the HTML pages and pictures under "HTML/". Page tries the makers in turn; each gives
 * nothing for a path that is not its own, so the first result counts, and a file of the sources
 * comes last. Made pages and files alike go through Framed, which fills in the slides, sets the
 * page into the frame and translates the whole. The makers here find their row by writing out the
 * path for one row after another and comparing, so an id that is not in the table has no page.
 */
#include "sample/pages/Pages.h"

#include "engine/values/Strings.h"
#include "sample/Sources.h"
#include "sample/painter/Painter.h"
#include "sample/painter/Svg.h"
#include "sample/server/books/Rows.h"
#include "sample/server/rules/event/Posters.h"
#include "sample/server/rules/gacha/Odds.h"

namespace velumen::sample {
namespace {

/// The words of the help slides "GROUP_1", "GROUP_2" …, so that page and slides never disagree.
std::string Slides(const std::string& group) {
  std::string html;
  const Bytes table = ReadSource("look/things/help.csv");
  for (std::string_view line : LinesOf(table)) {
    const auto cells = CellsOf(line, ',');
    // Group "sp_3" takes the rows "sp_3" and "sp_3_2", but not "sp_31_1", whose part before the
    // last "_" is "sp_31".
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
    // For "{slides sp_3}" the group begins after the 8 letters of the mark and ends before the
    // brace, which is replaced too; a mark therefore needs its brace. The search goes on from the
    // same place, so marks within the slides' own text are filled in as well.
    html.replace(at, end + 1 - at, Slides(html.substr(group, end - group)));
  }
  return html;
}

/// What a place's slide has no room for. "{7}" is its tuning value in position 7.
std::string CommandPage(int command) {
  static const Rows lines("commands", ReadSource("pages/spot/commands.csv"));
  std::string html;
  for (const Row* line : lines.Where("id", command))
    html += fmt::format("<h3>{}</h3><p>{}</p>\n", line->Text("title"), line->Text("text"));
  // fmt writes doubled braces as single ones, so position 7 gives "{7}"; with the value 30, "{7}"
  // in the text becomes 30.
  for (const Row* tuning : RowsOf("SpecialCommandConstant").Where("id", command))
    html = ReplaceAll(html, fmt::format("{{{}}}", tuning->Int("position")), tuning->Text("value"));
  return html;
}

/// The pages of the training spots and of their special commands are made from the table of spots.
std::optional<std::string> SpotPage(const std::string& path) {
  for (const Row& spot : RowsOf("ResinTable")) {
    const int command = spot.Int("special_command_id");
    if (path == fmt::format("training/special_command_hint_{}.html", command)) return CommandPage(command);
    if (path != fmt::format("spot/spot_detail_{}.html", spot.Id())) continue;
    static const Rows lines("spots", ReadSource("pages/spot/spots.csv"));
    const Row* about = lines.Find(spot.Id());
    // Leaves "{slides sp_N}" in the page for Framed to fill in.
    std::string html =
        ReplaceAll(ReadSource("pages/spot/spot.html"), "{command}", fmt::format("{{slides sp_{}}}", command));
    html = ReplaceAll(html, "{about}", about ? about->Text("about") : "");
    for (const char* column : {"id", "tp_cost", "key_rank"})
      html = ReplaceAll(html, fmt::format("{{{}}}", column), spot.Text(column));
    return html;
  }
  return std::nullopt;
}

/// The news that an event or a limited draw has begun.
std::optional<std::string> BeginningPage(const std::string& path) {
  const auto page = [](const char* file, const std::string& name, const std::string& picture) {
    return ReplaceAll(ReplaceAll(ReadSource(file), "{name}", name), "{picture}", picture);
  };
  for (const Row& event : RowsOf("EventTable")) {
    if (path != fmt::format("oshirase/news_content_{}.html", NewsOfEvent(event.Id()))) continue;
    const Announced announced = Announced::Of(event.Id());
    return page("pages/oshirase/event.html", announced.name,
                fmt::format("news_banner-ban_{}", announced.picture));
  }
  for (const Row& draw : RowsOf("GachaTable")) {
    if (path == fmt::format("oshirase/news_content_{}.html", NewsOfDraw(draw.Id())))
      return page("pages/oshirase/draw.html", draw.Text("gacha_name"), draw.Text("short_banner_name"));
  }
  return std::nullopt;
}

std::string BonusLine(const char* table, const char* picture, int id, const std::string& bonus) {
  const Row& row = RowOf(table, id);
  // The picture's address starts from the page's own folder: out of "eventchara" and into
  // "pictures", where Page paints "card_icon_14.png" on request.
  return fmt::format(
      R"(<p style="display:flex;align-items:center;gap:.6rem"><img src="../pictures/{}{}.png" alt="" style="width:3.6rem;margin:0">)"
      R"(<span>{}<br><span style="color:#7F2B49">{}</span></span></p>)"
      "\n",
      picture, id, row.Text("name"), bonus);
}

/// Whom an event favours, from the tables that the game itself reads.
std::optional<std::string> EventBonusPage(const std::string& path) {
  for (const Row& event : RowsOf("EventTable")) {
    if (path != fmt::format("eventchara/event_bonus_{}.html", event.Id())) continue;
    std::string cards, minis, tower;
    for (const Row* rule : RowsOf("RovoraEventEffective").Where("event_id", event.Id())) {
      const auto values =
          RowsOf("RovoraEventEffectValue").Where("effect_value_id", rule->Int("effect_value_id"));
      if (rule->Int("type") != 1 || values.empty()) continue;
      // The values are hundredths of a percent: 1500 shows as 15. The range runs from the first
      // row to the last, so the rows have to stand in rising order.
      tower += BonusLine("CharacterCardTable", "card_icon_", rule->Int("key_id"),
                         fmt::format("+{}% ～ +{}%", values.front()->Float("value") / 100,
                                     values.back()->Float("value") / 100));
    }
    for (const Row* rule : RowsOf("EventEffectiveTable").Where("event_id", event.Id())) {
      // Type 1 makes key_id a card; with any other type it is looked up among the mission
      // characters.
      const bool is_card = rule->Int("type") == 1;
      const std::string bonus = fmt::format("+{}%（{} +{}%）", rule->Int("value"),
                                            is_card ? "蛾影常客" : "全場通行", rule->Int("pas_value"));
      if (is_card) {
        cards += BonusLine("CharacterCardTable", "card_icon_", rule->Int("key_id"), bonus);
      } else {
        minis += BonusLine("MissionCharacterTable", "kakusei_chara_icon_", rule->Int("key_id"), bonus);
      }
    }
    std::string html = fmt::format("<h1>{}</h1>\n", event.Text("event_name"));
    const bool is_in_tower = RowOf("EventDataTable", event.Id()).Int("EventType") == 16;
    // An event of this type shows the tower's cards alone; what was gathered in `cards` and
    // `minis` is dropped.
    if (is_in_tower)
      return html + "<h2>登塔的夥伴卡</h2><p>帶去修行，點睛的紙偶在塔裡就有加成。突破越多，加成越高。</p>" +
             tower;
    if (!cards.empty())
      html += "<h2>夥伴卡</h2><p>帶去修行，活動點數比較多。每突破一次，再加一份。</p>" + cards;
    if (!minis.empty()) html += "<h2>紙偶</h2><p>活動期間點睛的，驅影時更有力。</p>" + minis;
    return html;
  }
  return std::nullopt;
}

Response Framed(int code, const std::string& page, Language language) {
  const bool simplified = language == Language::Simplified;
  std::string html = ReplaceAll(ReadSource("pages/frame.html"), "{lang}", simplified ? "zh-Hans" : "zh-Hant");
  // Slides go in before the translation, so that their words are translated too. Marks are filled
  // in the page itself, not in the frame.
  html = Translate(ReplaceAll(html, "{page}", PutInSlides(page)), language);
  return {code, simplified ? ReplaceAll(html, "CJK TC", "CJK SC") : html, "text/html; charset=utf-8"};
}

}  // namespace

Response Page(std::string_view script, const std::string& folder, const std::string& name) {
  if (script != "zh-cmn-Hant" && script != "zh-cmn-Hans") return {.code = 404};
  const Language language = script == "zh-cmn-Hans" ? Language::Simplified : Language::Traditional;
  if (folder == "pictures" && name.ends_with(".png")) {
    // Takes off ".png" to get the picture's name. A picture that cannot be painted gets a bare
    // 404, without the framed page.
    const auto picture = Paint(name.substr(0, name.rfind('.')), language);
    return picture ? Response{.body = ToPng(*picture), .type = "image/png"} : Response{.code = 404};
  }
  if (const auto made = SpotPage(folder + "/" + name)) return Framed(200, *made, language);
  if (const auto made = EventBonusPage(folder + "/" + name)) return Framed(200, *made, language);
  if (const auto made = BeginningPage(folder + "/" + name)) return Framed(200, *made, language);
  if (const auto made = folder == "gacha" ? DrawPage(name) : std::nullopt)
    return Framed(200, *made, language);
  if (folder == "inquiry") return Framed(200, ReadSource("pages/outside/inquiry.html"), language);
  // Folder and name become part of a source path, so both have to be plain before it is looked
  // for; otherwise the framed page for missing ones is sent, with code 404.
  const auto page =
      IsPlainName(folder) && IsPlainName(name) ? FindSource("pages/" + folder + "/" + name) : std::nullopt;
  return page ? Framed(200, *page, language) : Framed(404, ReadSource("pages/missing.html"), language);
}

}  // namespace velumen::sample
