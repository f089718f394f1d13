#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Color.h"
#include "engine/draw/Texture.h"

namespace velumen {

/// The shader that every program has. All its values are without effect until they are set.
namespace standard {
inline constexpr std::string_view kShader = "standard";
inline constexpr std::string_view kGrey = "_Grey";    ///< 0 to 1: how much of its colour is taken away
inline constexpr std::string_view kGlow = "_Glow";    ///< a colour that is added, by its alpha
inline constexpr std::string_view kFill = "_Color";   ///< a colour that covers its shape, by its alpha
inline constexpr std::string_view kFlash = "_Flash";  ///< 0 to 1: towards white
inline constexpr std::string_view kVeil = "_Veil";    ///< 0 to 1: towards black
}  // namespace standard

/// A shader by name, with values by name. Setting a value that the shader lacks does no harm; one that was
/// never set is 0, a transparent colour or a white texture.
class Material {
 public:
  using Value = std::variant<float, int, Color, SharedTexture>;
  using Values = std::map<std::string, Value, std::less<>>;

  explicit Material(std::string_view shader = standard::kShader) : shader(shader) {}

  const std::string& Shader() const { return shader; }
  void Set(std::string_view name, Value value);
  float Number(std::string_view name) const;
  Color ColorOf(std::string_view name) const;
  SharedTexture TextureOf(std::string_view name) const;
  const Values& All() const { return values; }

  std::uint64_t Revision() const { return revision; }

 private:
  template <class T>
  T ValueOr(std::string_view name, T otherwise) const;

  std::string shader;
  Values values;
  std::uint64_t revision = 0;
};

/// The shaders by name, `Service<Shaders>()`. A feature adds its own while the curtain is closed, because
/// compiling takes longer than a frame:
///
///     Service<Shaders>().Add("wipe", R"(
///       uniform float _Move;
///       vec4 Shade(vec2 uv) { return texture(_MainTex, uv) * step(uv.x, _Move); })");
///
/// `Shade` is GLSL ES 3 and gives a premultiplied colour; tint, alpha and masks are applied to it afterwards.
/// Colour values reach it as they were set, not premultiplied.
class Shaders {
 public:
  Shaders();
  void Add(std::string name, std::string source);
  const std::map<std::string, std::string, std::less<>>& All() const { return sources; }

 private:
  std::map<std::string, std::string, std::less<>> sources;
};

}  // namespace velumen
