/*
 * Keeps loaded assets by name, each with its bundle, its lifetime and, for pictures, the unpacked
 * sprite. Put fills a place, GetSprite later trades the raw resource for a sprite, and
 * ForgetSceneResources drops what was not made permanent.
 */
#include "game/resources/content/Shelf.h"

#include "engine/base/Log.h"

namespace velumen {

ResourceRef Shelf::Get(const std::string& name) const {
  const auto found = places.find(name);
  return found == places.end() ? nullptr : found->second.resource;
}

Sprite Shelf::GetSprite(const std::string& name) {
  const auto found = places.find(name);
  if (found == places.end()) return nullptr;
  Place& place = found->second;
  // An empty place gives null here, and so does a damaged picture after its first try, so the
  // warning is not logged at every call.
  if (place.sprite || !place.resource) return place.sprite;
  if (std::optional<Picture> picture = UnpackPicture(place.resource->data)) {
    place.sprite = Sprite(name, std::move(*picture));
  } else {
    log::Warning("the picture '" + name + "' is damaged");
  }
  place.resource = nullptr;  // so the file's bytes go with the last of its pictures
  return place.sprite;
}

void Shelf::Put(const std::string& name, ResourceRef resource, const std::string& origin, bool permanent) {
  Place& place = places[name];
  place.permanent |= permanent;
  const bool is_filled = place.resource || place.sprite;
  // A filled place gives way only to a resource from another bundle. Null or a repeat from the
  // same origin leaves it alone, though it may have turned permanent above.
  if (is_filled && (!resource || place.origin == origin)) return;
  place = {std::move(resource), origin, place.permanent};
}

void Shelf::MakePermanent(const std::string& name) {
  // Throws if the name has no place, so Put must come first.
  const Place& asked = places.at(name);
  if (asked.permanent) return;
  for (auto& [_, place] : places) place.permanent |= place.origin == asked.origin;
}

void Shelf::ForgetSceneResources() {
  std::erase_if(places, [](const auto& entry) { return !entry.second.permanent; });
}

}  // namespace velumen
