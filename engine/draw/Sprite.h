#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/Texture.h"

namespace velumen {

/// A named picture, ready to be shown. Copies mean the same one and are counted: it stays for as long as
/// anyone holds or shows it. An empty one reads as false.
class Sprite {
 public:
  Sprite() = default;
  Sprite(std::nullptr_t) {}
  /// A damaged picture is logged with its name and gives an empty sprite. Any thread.
  Sprite(std::string name, Picture picture);
  /// Shows the whole of a texture: a film, a page, what a camera sees.
  explicit Sprite(SharedTexture texture);

  explicit operator bool() const { return data != nullptr; }

  /// An empty one has no name, no size and no texture.
  const std::string& Name() const { return Get().name; }
  const SharedTexture& GetTexture() const { return Get().texture; }
  const Edges& Slice() const { return Get().slice; }
  float Air() const { return Get().air; }
  /// Its native size: without the air round it.
  Vec2 Size() const;

  /// How many hold it, this one included.
  long Holders() const { return data.use_count(); }

  friend bool operator==(const Sprite&, const Sprite&) = default;

 private:
  struct Data {
    std::string name;
    SharedTexture texture;
    Edges slice;
    float air = 0;
  };
  const Data& Get() const;

  std::shared_ptr<const Data> data;
};

/// Sprites by name, `Service<Sprites>()`: first those that the game has loaded, then the built-in pictures.
class Sprites {
 public:
  /// Gives an empty one if there is none of this name.
  Sprite Find(std::string_view name);

  /// Asked first. It gives an empty sprite for a name that it has not.
  std::function<Sprite(std::string_view name)> loaded;

  /// The built-in pictures are others from now on: the language changed.
  void ForgetBuiltIn() { built_in.clear(); }

 private:
  void DropLargeUnused();

  std::map<std::string, Sprite, std::less<>> built_in;
};

}  // namespace velumen
