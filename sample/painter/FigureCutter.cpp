#include "sample/painter/FigureCutter.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/assets/Bundle.h"
#include "engine/values/Json.h"
#include "sample/Cache.h"
#include "sample/Sources.h"
#include "sample/Workers.h"
#include "sample/painter/RimLight.h"
#include "sample/painter/Stencil.h"
#include "sample/painter/Svg.h"

namespace velumen::sample {
namespace {

/// What is not wholly clear, and where it lay. Clear pixels are all zeros, so memcmp finds them.
Cutting Crop(const Picture& whole) {
  const Bytes clear(std::size_t{4} * whole.width, 0);
  const auto at = [&](int x, int y) { return whole.pixels.data() + 4 * (y * whole.width + x); };
  const auto is_clear = [&](int from, int to, int y) {
    return !std::memcmp(at(from, y), clear.data(), 4 * (to - from));
  };
  int left = whole.width, right = 0, top = whole.height, bottom = 0;
  for (int y = 0; y < whole.height; ++y) {
    if (is_clear(0, whole.width, y)) continue;
    top = std::min(top, y);
    bottom = y + 1;
    while (!is_clear(0, left, y)) --left;
    while (!is_clear(right, whole.width, y)) ++right;
  }
  if (bottom == 0) return {};
  Cutting cutting{left, top, {.width = right - left, .height = bottom - top}};
  for (int y = top; y < bottom; ++y) cutting.picture.pixels.append(at(left, y), at(right, y));
  return cutting;
}

std::size_t ViewBoxAt(const std::string& svg) {
  return svg.find('"', svg.find("viewBox=", svg.find("<svg "))) + 1;
}

std::string WithViewBox(std::string svg, const std::vector<double>& box) {
  const std::size_t from = ViewBoxAt(svg);
  return svg.replace(from, svg.find('"', from) - from, fmt::format("{}", fmt::join(box, " ")));
}

Json ViewOf(const Stencil& stencil, const std::string& svg) {
  const std::size_t from = ViewBoxAt(svg);
  Json view;
  for (const std::string& number : WordsOf(stencil.Resolve(svg.substr(from, svg.find('"', from) - from)))) {
    view.Add(std::stod(number));
  }
  return view;
}

/// Finds a part quickly: librsvg still gives one that is smaller than such a pixel a little of it.
constexpr int kCoarse = 8;

/// A piece of the figure's plane, and how fine it is drawn.
struct Sheet {
  int Pixels(double length) const { return static_cast<int>(std::lround(length / unit)); }
  int Width() const { return Pixels(box.at(2)); }
  int Height() const { return Pixels(box.at(3)); }

  Picture Draw(const std::string& text, const std::string& part) const {
    Svg svg(WithViewBox(text, box));
    svg.SetStyle(".part{display:none} #part-" + part + "{display:inline}");
    return svg.Draw(Width(), Height());
  }

  /// From this corner, in pixels.
  Sheet Piece(int left, int top, int width, int height) const {
    return {{box[0] + left * unit, box[1] + top * unit, width * unit, height * unit}, unit};
  }

  /// Only where the part lies, which a coarse drawing tells, and band by band: for each filter in it, librsvg
  /// takes a dozen pictures as large as all that is drawn.
  Cutting Cut(const std::string& text, const std::string& part) const {
    constexpr int kBand = 400;
    const int reach = Pixels(32);  // of the shadows
    const int tile = Pixels(280);  // of the paper's grain, which is not drawn in a smaller picture
    const Cutting found = Crop(Sheet{box, unit * kCoarse}.Draw(text, part));
    if (found.picture.pixels.empty()) return {};
    const int left = (found.left - 1) * kCoarse, top = (found.top - 1) * kCoarse;
    const int width = (found.picture.width + 2) * kCoarse;
    const int bottom = top + (found.picture.height + 2) * kCoarse;
    Picture whole{.width = width, .height = bottom - top};
    for (int y = top; y < bottom; y += kBand) {
      const int rows = std::min(kBand, bottom - y);
      const Picture band =
          Piece(left, y - reach, std::max(width, tile), std::max(rows + 2 * reach, tile)).Draw(text, part);
      for (int row = reach; row < reach + rows; ++row)
        whole.pixels.append(band.pixels, std::size_t{4} * row * band.width, std::size_t{4} * width);
    }
    Cutting cutting = Crop(whole);
    cutting.left += left;
    cutting.top += top;
    return cutting;
  }

  std::vector<double> box;
  double unit = 1;  ///< of the view, in one pixel
};

/// A bundle with the text "figure" and the parts under their plain names: the same for all who look alike.
Bytes Cut(const Recipe& recipe, const Stencil& stencil, Json figure, PartPictures pictures) {
  const std::string text = stencil.Text();
  const auto view = figure.Set("view", ViewOf(stencil, text)).As<std::vector<double>>();
  // Parts may reach beyond the view.
  const double beyond = view.at(2) / 4;
  const std::vector<double> around{view[0] - beyond, view[1] - beyond, view[2] + 2 * beyond,
                                   view[3] + 2 * beyond};
  const bool clear = pictures == PartPictures::Clear;
  const auto sheet_of = [&](const Json& rig) {
    const double unit = view[2] / recipe.width / rig.Get("fineness", 1.0);
    return Sheet{rig.Get("sheet", around), clear ? unit * kCoarse : unit};
  };
  const Sheet whole = sheet_of(figure);
  const Sheet close = figure.Has("close") ? sheet_of(figure["close"]) : whole;

  const Json::ItemList planned = figure["parts"].Items();
  std::vector<Cutting> cuttings(planned.size()), close_cuttings(planned.size());
  const auto cut = [&](std::size_t i) {
    if (!planned[i].Get("drawn", true)) return;
    const bool is_close = planned[i].Get("close", false);
    const Sheet& sheet = is_close ? close : whole;
    const auto name = planned[i].Get<std::string>("name");
    (is_close ? close_cuttings : cuttings)[i] = clear ? Crop(sheet.Draw(text, name)) : sheet.Cut(text, name);
  };
  constexpr std::size_t kAtOnce = 4;  // each takes up to 50 MB
  SideBySide(planned.size(), cut, kAtOnce);
  if (const int rim = figure.Get("rim", 0); rim && !clear)
    AddRimLight(cuttings, whole.Width(), whole.Height(), whole.Pixels(rim));

  const auto rounded = [](double number) { return std::round(number * 100) / 100; };
  Json& parts = figure.Set("parts", Json::Array());
  BundleWriter bundle;
  for (std::size_t i = 0; i < planned.size(); ++i) {
    const bool is_close = planned[i].Get("close", false);
    const auto& [left, top, picture] = (is_close ? close_cuttings : cuttings)[i];
    const auto& [sheet, unit] = is_close ? close : whole;
    const bool drawn = planned[i].Get("drawn", true);
    if (drawn && picture.pixels.empty()) continue;  // this one has no hat
    Json& part = parts.Add(planned[i]);
    part.Remove("drawn");
    part.Remove("close");
    if (!drawn) continue;
    part.Set("at", Json::Array({rounded(sheet[0] + left * unit), rounded(sheet[1] + top * unit),
                                rounded(picture.width * unit), rounded(picture.height * unit)}));
    bundle.Add(part.Get<std::string>("name"), clear ? Picture{1, 1, Bytes(4, 0)} : picture);
  }
  return bundle.Add("figure", AssetKind::Figure, figure.Dump()).Finish();
}

}  // namespace

Json ReadRig(const std::string& path) {
  Json own = Json::Parse(ReadSource(path));
  if (!own.Has("with")) return own;
  Json rig = ReadRig(path.substr(0, path.rfind('/') + 1) + own.Get<std::string>("with"));
  own.Remove("with");
  for (const auto& [key, value] : own.Members()) rig.Set(key, value);
  return rig;
}

Bytes CutFigure(std::string_view name, const Recipe& recipe, Language language, PartPictures pictures) {
  const Stencil stencil(recipe, language);
  const Json rig = ReadRig(recipe.rig);
  const auto make = [&] { return Cut(recipe, stencil, rig, pictures); };
  const std::string kind = pictures == PartPictures::Clear ? "clear figure 1 " : "figure 1 ";
  const Bundle cut = Bundle::Open(Cache().Get(kind + stencil.Key() + rig.Dump(), make)).value();

  BundleWriter named;
  named.Add(name, AssetKind::Figure, cut.Find("figure", AssetKind::Figure)->data);
  for (const Bundle::Asset& part : cut.Assets()) {
    if (part.kind == AssetKind::Picture)
      named.Add(fmt::format("{}/{}", name, part.name), part.kind, part.data);
  }
  return named.Finish();
}

}  // namespace velumen::sample
