#pragma once

#include <memory>
#include <string_view>

#include "engine/draw/Mesh.h"
#include "engine/draw/Order.h"
#include "engine/draw/Seen.h"
#include "engine/objects/Object.h"

namespace velumen {

class Material;

/// The base of all that is drawn. A derived class says in `BuildMesh` what it looks like, and calls
/// `MeshChanged` when that is no longer true. Moving, fading and tinting need no new mesh.
///
/// In templates: `color`, `touchable`, `light`, `layer`, `order`, `shader`; and for the standard shader
/// `grey`, `flash`, `veil`, `glow`, `fillColor`.
class Graphic : public Component {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void CopyLook(const Component& original) override;

  Color GetColor() const { return color; }
  void SetColor(Color to);
  float Alpha() const { return color.a; }
  void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }

  /// Whether a finger in its rectangle hits it. That does not depend on what can be seen of it.
  bool TakesTouches() const { return takes_touches; }
  void SetTakesTouches(bool on) { SetSeen(takes_touches, on); }

  /// Light adds itself to what lies behind it and covers nothing.
  bool IsLight() const { return light; }

  const OwnOrder& GetOrder() const { return order; }
  void SetOrder(OwnOrder to) { SetSeen(order, to); }

  /// Its material. One that has none gets its own with the standard shader.
  Material& GetMaterial();
  const std::shared_ptr<Material>& SharedMaterial() const { return material; }
  /// It gets a copy for itself.
  void SetMaterial(const Material& model);
  /// What is set on this one shows on all that share it.
  void ShareMaterial(std::shared_ptr<Material> shared);
  void RemoveMaterial() { ShareMaterial(nullptr); }

  /// Its mesh as it is now; built inside the call if need be.
  const Mesh& GetMesh() { return MeshFor(Node().place.Bounds()); }

 protected:
  /// `mesh` is empty; `bounds` is the object's rectangle. Called only when somebody wants to see it: after
  /// `MeshChanged`, or when the rectangle or the screen's pixel scale is another.
  virtual void BuildMesh(Mesh& mesh, const Rect& bounds) = 0;
  void MeshChanged();

  bool takes_touches = false;
  /// The mesh has the graphic's red, green and blue in it already, so only its alpha is applied; and it is
  /// built again when they change. For text, whose outline and coloured words keep their own.
  bool colors_its_mesh = false;
  /// While it stands upright, its pivot is drawn at the nearest corner of a pixel. For crisp glyphs.
  bool snaps_to_pixels = false;

 private:
  friend class View;
  void Appear(const Surroundings& here) final;
  const Mesh& MeshFor(const Rect& bounds);

  Color color;
  bool light = false;
  OwnOrder order;
  std::shared_ptr<Material> material;

  Mesh mesh;
  bool mesh_is_stale = true;
  Rect mesh_bounds;
  float mesh_pixel_scale = 0;
  std::uint64_t revision = 0;  // grows with all that changes its own look
};

}  // namespace velumen
