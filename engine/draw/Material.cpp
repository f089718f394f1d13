/*
 * Stores shader values by name and the shader sources themselves. A value that really changes
 * raises the material's revision and notes a change; reading one that is absent or of another type
 * gives a default.
 */
#include "engine/draw/Material.h"

#include "engine/objects/Changes.h"

namespace velumen {
namespace {

// Colours are premultiplied here, so white is `c.a` and the fill is multiplied by it. Glow is
// limited to `c.a`, which keeps the result a valid premultiplied colour.
constexpr const char* kStandardSource = R"(
uniform float _Grey, _Flash, _Veil;
uniform vec4 _Glow, _Color;
vec4 Shade(vec2 uv) {
  vec4 c = texture(_MainTex, uv);
  c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.299, 0.587, 0.114))), _Grey);
  c.rgb = mix(c.rgb, _Color.rgb * c.a, _Color.a);
  c.rgb = min(c.rgb + _Glow.rgb * (_Glow.a * c.a), c.a);
  c.rgb = mix(c.rgb, vec3(c.a), _Flash) * (1.0 - _Veil);
  return c;
})";

}  // namespace

void Material::Set(std::string_view name, Value value) {
  const auto known = values.find(name);
  if (known == values.end()) {
    values.emplace(name, std::move(value));
  } else if (known->second != value) {
    known->second = std::move(value);
  } else {
    return;
  }
  ++revision;
  NoteChange();
}

template <class T>
T Material::ValueOr(std::string_view name, T otherwise) const {
  const auto known = values.find(name);
  const T* value = known == values.end() ? nullptr : std::get_if<T>(&known->second);
  return value ? *value : otherwise;
}

float Material::Number(std::string_view name) const {
  // A whole number set as `int` is found by the inner call: 3 gives 3.0.
  return ValueOr(name, static_cast<float>(ValueOr(name, 0)));
}

Color Material::ColorOf(std::string_view name) const { return ValueOr(name, Color{0, 0, 0, 0}); }

SharedTexture Material::TextureOf(std::string_view name) const {
  return ValueOr<SharedTexture>(name, nullptr);
}

Shaders::Shaders() { sources.emplace(standard::kShader, kStandardSource); }

void Shaders::Add(std::string name, std::string source) {
  // The first source under a name stays; a second one is ignored and notes no change.
  if (sources.emplace(std::move(name), std::move(source)).second) NoteChange();
}

}  // namespace velumen
