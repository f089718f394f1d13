#pragma once

#include <string>
#include <unordered_map>

#include "engine/draw/Sprite.h"
#include "game/resources/content/Resource.h"

namespace velumen {

/// The assets that are loaded, by name, until the scene changes or for good. A name that was asked for in
/// vain stays as an empty place, so that nobody goes looking for it again.
class Shelf {
 public:
  bool Has(const std::string& name) const { return places.contains(name); }
  ResourceRef Get(const std::string& name) const;
  /// A picture is unpacked when it is first asked for: most of a sheet is never shown.
  Sprite GetSprite(const std::string& name);

  /// `origin`: the name of the bundle that it came in, or should have.
  void Put(const std::string& name, ResourceRef resource, const std::string& origin, bool permanent);
  /// With all that came in the same bundle.
  void MakePermanent(const std::string& name);

  void Forget(const std::string& name) { places.erase(name); }
  void ForgetSceneResources();

 private:
  struct Place {
    ResourceRef resource;
    std::string origin;
    bool permanent = false;
    Sprite sprite;
  };
  std::unordered_map<std::string, Place> places;
};

}  // namespace velumen
