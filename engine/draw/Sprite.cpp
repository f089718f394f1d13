#include "engine/draw/Sprite.h"

#include <cmath>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/assets/BuiltIn.h"
#include "engine/base/Log.h"
#include "engine/time/Jobs.h"

namespace velumen {
namespace {

/// Widgets are small and stay for good; a background that nobody shows makes room for the next.
bool IsLarge(const Sprite& sprite) { return sprite.Size().x * sprite.Size().y > 512 * 512; }

// NaN is turned down too, since comparisons with it are false.
bool FitIn(float one, float other, int length) {
  return one >= 0 && other >= 0 && one + other <= static_cast<float>(length);
}

}  // namespace

Sprite::Sprite(std::string name, Picture picture) {
  const Edges slice = picture.slice;
  const float air = picture.air;
  try {
    // The last test wants air on both sides and at least one pixel between: an air of 4 needs a
    // side of 9. On failure the sprite stays without data and has size zero.
    if (!FitIn(slice.left, slice.right, picture.width) || !FitIn(slice.top, slice.bottom, picture.height) ||
        !FitIn(air, air + 1, std::min(picture.width, picture.height))) {
      throw std::invalid_argument("its borders do not fit into it");
    }
    data = std::make_shared<Data>(Data{name, std::make_shared<Texture>(std::move(picture)), slice, air});
  } catch (const std::invalid_argument& error) {
    log::Error("the picture '" + name + "' is damaged: " + error.what());
  }
}

Sprite::Sprite(SharedTexture texture) {
  if (texture) data = std::make_shared<Data>(Data{.texture = std::move(texture)});
}

const Sprite::Data& Sprite::Get() const {
  static const Data kNone;
  return data ? *data : kNone;
}

Vec2 Sprite::Size() const { return data ? data->texture->Size() - Vec2{2, 2} * data->air : Vec2{}; }

Sprite Sprites::Find(std::string_view name) {
  if (loaded) {
    if (Sprite found = loaded(name)) return found;
  }
  if (const auto known = built_in.find(name); known != built_in.end()) return known->second;
  std::optional<BuiltIn::Promised> promised = Service<BuiltIn>().slow_picture(name);
  std::optional<Picture> picture =
      promised ? std::move(promised->stand_in) : Service<BuiltIn>().picture(name);
  if (!picture) return {};
  const Sprite made(std::string(name), std::move(*picture));
  if (promised && made) {
    // The job's copy shares its texture with the sprites handed out, so they all get the real
    // picture, and it counts as a holder until then.
    RunJob(std::move(promised->make), {Engine::Get().Kept(), [made](std::optional<Picture> real) {
                                         if (real) made.GetTexture()->Replace(std::move(*real));
                                       }});
  }
  // The new sprite is not in the map yet, so it cannot be dropped here itself.
  if (IsLarge(made)) DropLargeUnused();
  // A damaged picture is kept as well, so its error is logged once and not at every search.
  return built_in[std::string(name)] = made;
}

void Sprites::DropLargeUnused() {
  std::erase_if(built_in,
                [](const auto& entry) { return entry.second.Holders() == 1 && IsLarge(entry.second); });
}

}  // namespace velumen
