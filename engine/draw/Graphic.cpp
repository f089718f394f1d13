#include "engine/draw/Graphic.h"

#include "engine/Engine.h"
#include "engine/draw/Material.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Stage.h"

namespace velumen {

void Graphic::SetColor(Color to) {
  if (colors_its_mesh && to.WithAlpha(1) != color.WithAlpha(1)) MeshChanged();
  if (SetSeen(color, to)) ++revision;
}

void Graphic::SetLight(bool on) {
  if (SetSeen(light, on)) ++revision;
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
