/*
 * Holds the look that all graphics share and caches the mesh that a derived class builds.
 * `MeshChanged` merely marks the mesh as stale; `MeshFor` rebuilds it when somebody next asks, or
 * when the bounds or pixel scale differ. `revision` grows with each rebuild and when colour or
 * material change.
 */
#include "engine/draw/Graphic.h"

#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Material.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Stage.h"
#include "engine/templates/Attributes.h"

namespace velumen {

void Graphic::ReadTemplate(Attributes& attributes) {
  attributes.Read("color", color);
  attributes.Read("touchable", takes_touches);
  attributes.Read("light", light);
  // Beside a canvas the order is the canvas's, so that the graphic follows when that is changed.
  OwnOrder written;
  written.Read(attributes);
  if (written != OwnOrder{} && !Node().Find<Canvas>()) order = written;

  // The shader has to come before the values below: `SetMaterial` replaces the whole material, and
  // with it all values set so far.
  if (const auto shader = attributes.Text("shader")) SetMaterial(Material(*shader));
  const auto read = [&](std::string_view attribute, std::string_view name, auto value) {
    if (attributes.Read(attribute, value)) GetMaterial().Set(name, value);
  };
  read("grey", standard::kGrey, 0.0f);
  read("flash", standard::kFlash, 0.0f);
  read("veil", standard::kVeil, 0.0f);
  read("glow", standard::kGlow, Color{});
  read("fillColor", standard::kFill, Color{});
}

void Graphic::CopyLook(const Component& original) {
  const auto& from = static_cast<const Graphic&>(original);
  color = from.color;
  takes_touches = from.takes_touches;
  light = from.light;
  order = from.order;
  // The copy gets a material of its own, even if the original shares one, so that values set on
  // either do not show on the other.
  material = from.material ? std::make_shared<Material>(*from.material) : nullptr;
}

void Graphic::SetColor(Color to) {
  // Alpha is left out of the comparison, so fading from 1 to 0.5 keeps the mesh. It must run
  // before `color` is overwritten.
  if (colors_its_mesh && to.WithAlpha(1) != color.WithAlpha(1)) MeshChanged();
  if (SetSeen(color, to)) ++revision;
}

Material& Graphic::GetMaterial() {
  if (!material) SetMaterial(Material());
  return *material;
}

void Graphic::SetMaterial(const Material& model) { ShareMaterial(std::make_shared<Material>(model)); }

void Graphic::ShareMaterial(std::shared_ptr<Material> shared) {
  if (SetSeen(material, std::move(shared))) ++revision;
}

void Graphic::MeshChanged() {
  mesh_is_stale = true;
  if (IsActive()) NoteChange();
}

void Graphic::Appear(const Surroundings& here) { here.stage->Add(*this, here); }

const Mesh& Graphic::MeshFor(const Rect& bounds) {
  const float pixel_scale = Service<Screen>().PixelScale();
  if (!mesh_is_stale && bounds == mesh_bounds && pixel_scale == mesh_pixel_scale) return mesh;
  // Cleared before building, so that a `BuildMesh` that throws is not repeated on every call, and
  // a `MeshChanged` from inside it still counts.
  mesh_is_stale = false;
  mesh_bounds = bounds;
  mesh_pixel_scale = pixel_scale;
  ++revision;
  mesh.Clear();
  try {
    BuildMesh(mesh, bounds);
  } catch (...) { ReportException("the mesh of '" + Node().Path() + "'"); }
  return mesh;
}

}  // namespace velumen
