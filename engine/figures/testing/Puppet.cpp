/*
 * Packs a figure's JSON, unchanged, together with one plain picture for each part, filed under the
 * figure's name, a slash and the part's name. JSON that does not parse still goes in, without
 * pictures.
 */
#include "engine/figures/testing/Puppet.h"

#include "engine/assets/Bundle.h"
#include "engine/testing/Snapshot.h"
#include "engine/values/Json.h"

namespace velumen {

Bytes PuppetBundle(const std::string& name, const std::string& json) {
  constexpr Color kColors[] = {Color::Hex(0xFF0000), Color::Hex(0x00FF00), Color::Hex(0x0000FF)};
  BundleWriter bundle;
  bundle.Add(name, AssetKind::Figure, json);
  const Json figure = Json::TryParse(json).value_or(Json());
  const Json* parts = figure.Find("parts");
  for (std::size_t i = 0; parts && i < parts->Size(); ++i) {
    bundle.Add(name + "/" + (*parts)[i].Get("name", ""), PlainPicture(8, 8, kColors[std::min<int>(i, 2)]));
  }
  return bundle.Finish();
}

}  // namespace velumen
