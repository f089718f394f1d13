#include "sample/content/Bundles.h"

#include "engine/assets/Bundle.h"
#include "engine/storage/Compression.h"
#include "engine/storage/Crypto.h"
#include "engine/values/Strings.h"
#include "sample/Cache.h"
#include "sample/Sources.h"
#include "sample/Workers.h"
#include "sample/battle/BattleAssets.h"
#include "sample/content/Sounds.h"
#include "sample/painter/Asked.h"
#include "sample/painter/FigureCutter.h"
#include "sample/painter/Painter.h"
#include "sample/texts/SampleTexts.h"
#include "sample/voices/Voices.h"

namespace velumen::sample {
namespace {

Bytes Packed(const Bytes& bundle) {
  return Cache().Get("lzma " + Sha256(bundle), [&] { return PackLzma(bundle); });
}

Bytes BundleOfOne(std::string_view name, AssetKind kind, BytesView data) {
  return BundleWriter().Add(name, kind, data).Finish();
}

Bytes DrawSheet(std::string_view sheet, Language language, std::stop_token stop) {
  const std::vector<std::string> names = PicturesOfSheet(sheet);
  std::vector<Bytes> pictures(names.size());
  SideBySide(names.size(), [&](std::size_t i) {
    if (stop.stop_requested()) throw Stopped();
    const auto recipe = FindRecipe(names[i]);
    if (!recipe) throw std::runtime_error("There is no picture " + names[i]);
    pictures[i] = PaintPacked(*recipe, language);
  });
  BundleWriter bundle;
  for (std::size_t i = 0; i < names.size(); ++i) bundle.Add(names[i], AssetKind::Picture, pictures[i]);
  return bundle.Finish();
}

const Bytes& SourcesOfSheets() {
  static const Bytes digest = DigestOfSources({"look", "tables"}) + MainlandWords();
  return digest;
}

/// Gathering hundreds of pictures takes long even when all are drawn. So while no source changes, the cache
/// also tells which bundle that gave. After a change, a sheet that comes out the same is not stored again.
Bytes PackedSheet(std::string_view sheet, Language language, std::stop_token stop) {
  std::optional<Bytes> drawn;
  const auto draw = [&]() -> const Bytes& {
    return drawn ? *drawn : drawn.emplace(DrawSheet(sheet, language, stop));
  };
  const std::string key =
      fmt::format("sheet 4 {} {} {}", sheet, static_cast<int>(language), SourcesOfSheets());
  const Bytes digest = Cache().Get(key, [&] { return Sha256(draw()); });
  return Cache().Get("lzma " + digest, [&] { return PackLzma(draw()); });
}

Bytes ClearPictures(const std::vector<std::string>& names) {
  BundleWriter clear;
  for (const std::string& name : names) {
    if (const auto recipe = FindRecipe(name))
      clear.Add(name, AssetKind::Picture, PackPicture(ClearPicture(*recipe)));
  }
  return clear.Finish();
}

}  // namespace

std::optional<Bytes> PackedStandIn(std::string_view name) {
  if (Contains(name, "_bgm") && AnySound(name))
    return Packed(BundleOfOne(name, AssetKind::Sound, ListedSound("story_rain_se").value()));
  const bool is_sheet = IsSheet(name);
  const auto recipe = is_sheet ? std::nullopt : FindRecipe(name);
  if (!is_sheet && !recipe) return std::nullopt;
  return Cache().Get(fmt::format("clear 3 {} {}", name, SourcesOfSheets()), [&] {
    if (is_sheet) return PackLzma(ClearPictures(PicturesOfSheet(name)));
    if (recipe->rig.empty()) return PackLzma(ClearPictures({std::string(name)}));
    return PackLzma(CutFigure(name, *recipe, Language::Traditional, PartPictures::Clear));
  });
}

std::optional<Bytes> PackedBundle(std::string_view name, Language language, std::stop_token stop) {
  if (IsSheet(name)) return PackedSheet(name, language, stop);
  if (const auto battle = BattleBundle(name)) return Packed(*battle);
  if (const auto recipe = FindRecipe(name)) {
    if (!recipe->rig.empty()) return Packed(CutFigure(name, *recipe, language));
    return Packed(BundleOfOne(name, AssetKind::Picture, PaintPacked(*recipe, language)));
  }
  if (const auto voice = Voice(name)) return Packed(BundleOfOne(name, AssetKind::Sound, *voice));
  if (const auto sound = AnySound(name)) return Packed(BundleOfOne(name, AssetKind::Sound, *sound));
  return std::nullopt;
}

}  // namespace velumen::sample
