/*
 * Turns a sprite or a plain colour into quads. A template leaves just a name, which `GetSprite`
 * resolves on first use; setters mark the mesh as stale when the picture or its shape changes.
 * `BuildMesh` lays out the full picture with `AddWhole`, and if the image is partly filled it cuts
 * those quads along the half planes from `FilledParts`.
 */
#include "engine/draw/Image.h"

#include <cmath>
#include <numbers>

#include "engine/Engine.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"

namespace velumen {
namespace {

/// The four lines that cut one axis of a sliced picture into border, middle and border.
struct Cuts {
  // `at` is measured from the start of the axis and may lie outside the length by the air; `uv` is
  // a fraction of the texture.
  std::array<float, 4> at, uv;
};

/// Borders that find no room shrink alike, and the air with them.
Cuts CutAxis(float length, float first, float last, float pixels, float air) {
  // Without borders the outer strips are empty and the middle is everything. It reaches out so far
  // that the picture without its air covers the length: 54 pixels with air 2 on a length of 100
  // give a reach of 4.
  if (first + last == 0) {
    const float reach = air * length / (pixels - 2 * air);
    return {{-reach, -reach, length + reach, length + reach}, {0, 0, 1, 1}};
  }
  // The borders without their air. For borders 10 and 20 with air 2 that is 26: a length of 100
  // gives cuts at -2, 8, 82 and 102, a length of 13 halves them to -1, 4, 4 and 14, so the middle
  // vanishes.
  const float paper = first + last - 2 * air;
  const float shrink = paper > length ? length / paper : 1;
  return {{-air * shrink, (first - air) * shrink, length - (last - air) * shrink, length + air * shrink},
          {0, first / pixels, 1 - last / pixels, 1}};
}

Rect Fitted(const Rect& room, Vec2 shape, Vec2 pivot) {
  // The smaller of the two scales fits both ways, and the pivot divides the room left over. A
  // square in 200 by 100 becomes 100 by 100, and pivot 0.5 puts 50 on each side.
  const Vec2 size = shape * std::min(room.Width() / shape.x, room.Height() / shape.y);
  const Vec2 corner = room.min + (room.Size() - size) * pivot;
  return {corner, corner + size};
}

/// Between two angles, clockwise from the top and at most half a turn apart.
std::vector<HalfPlane> Wedge(const Rect& rect, float from, float to) {
  const auto rim = [&](float degrees) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    // Scaled by the rectangle's size, so that 45 degrees points at its upper right corner whatever
    // its proportions. Only the direction from the centre matters for the half planes.
    return rect.Centre() + Vec2{std::sin(angle), std::cos(angle)} * rect.Size();
  };
  return {HalfPlane::LeftOf(rim(from), rect.Centre()), HalfPlane::LeftOf(rect.Centre(), rim(to))};
}

const Registered<Image> registered;

}  // namespace

void Image::ReadTemplate(Attributes& attributes) {
  Graphic::ReadTemplate(attributes);
  if (const auto name = attributes.PictureName("sprite")) {
    // A view, not a copy: the text behind it must live until `GetSprite` takes the name.
    name_to_find = *name;
    plain = false;
  }
  attributes.Read("keepAspect", keeps_aspect);
  attributes.ReadChoice("fill", fill, {"left", "right", "bottom", "top", "clockwise", "counter-clockwise"});
  attributes.Read("fillStart", fill_start);
  if (float amount; attributes.Read("fillAmount", amount)) SetFillAmount(amount);
}

void Image::CopyLook(const Component& original) {
  Graphic::CopyLook(original);
  const auto& from = static_cast<const Image&>(original);
  SetSprite(from.GetSprite());
  // After `SetSprite`, which may set `plain` to false.
  plain = from.plain;
  keeps_aspect = from.keeps_aspect;
  fill = from.fill;
  fill_amount = from.fill_amount;
  fill_start = from.fill_start;
}

void Image::Build() {
  if (!name_to_find.empty() && !Node().place.HasSize()) SetNativeSize();
}

const Sprite& Image::GetSprite() const {
  // The name is emptied as it is handed over, so the lookup happens once, even if nothing is
  // found.
  if (!name_to_find.empty()) sprite = Service<Sprites>().Find(std::exchange(name_to_find, {}));
  return sprite;
}

Vec2 Image::PreferredSize() const {
  const Edges& slice = GetSprite().Slice();
  const auto length = [this](float borders, float native) {
    // The same length that `CutAxis` needs to show the borders unshrunk.
    return borders > 0 ? std::max(0.0f, borders - 2 * sprite.Air()) : native;
  };
  return {length(slice.left + slice.right, sprite.Size().x),
          length(slice.top + slice.bottom, sprite.Size().y)};
}

void Image::SetSprite(Sprite to) {
  // A name still waiting counts as a change, even if `sprite` is equal: it must be dropped below,
  // or the next `GetSprite` would put its sprite over the new one.
  if (!plain && name_to_find.empty() && sprite == to) return;
  plain = false;
  name_to_find = {};
  sprite = std::move(to);
  MeshChanged();
  LayoutChanged(Node());
}

void Image::SetSprite(std::string_view name) { SetSprite(Service<Sprites>().Find(name)); }

void Image::SetPlain() {
  SetSprite(Sprite());
  SetShape(plain, true);
}

void Image::SetNativeSize() {
  if (GetSprite()) Node().place.SetSize(sprite.Size());
}

// NaN fails the comparison and becomes 0. Limiting to exactly 1 lets `BuildMesh` skip the cutting
// of a full image.
void Image::SetFillAmount(float amount) { SetShape(fill_amount, amount > 0 ? std::min(amount, 1.0f) : 0); }

void Image::BuildMesh(Mesh& mesh, const Rect& bounds) {
  if ((!GetSprite() && !plain) || fill_amount == 0 || bounds.IsEmpty()) return;
  const Rect rect = sprite && keeps_aspect ? Fitted(bounds, sprite.Size(), Node().place.Pivot()) : bounds;
  mesh.Use(sprite.GetTexture());
  if (fill_amount == 1) return AddWhole(mesh, rect);

  // A scratch mesh, of which only the quads are used; the texture was already set on `mesh`.
  Mesh whole;
  AddWhole(whole, rect);
  std::vector<Quad> pieces;
  for (const auto& part : FilledParts(rect)) {
    for (const Quad& quad : whole.Quads()) Cut(quad, part, pieces);
  }
  for (const Quad& piece : pieces) mesh.Add(piece);
}

void Image::AddWhole(Mesh& mesh, const Rect& rect) const {
  if (!sprite) return mesh.AddRect(rect);
  const Edges slice = sprite.Slice();
  const Vec2 pixels = sprite.GetTexture()->Size();
  const Cuts across = CutAxis(rect.Width(), slice.left, slice.right, pixels.x, sprite.Air());
  const Cuts down = CutAxis(rect.Height(), slice.top, slice.bottom, pixels.y, sprite.Air());
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      // Rows are counted from the top, as in the texture, while y grows upwards; hence the
      // subtraction from `rect.max.y`.
      const Rect piece{{rect.min.x + across.at[column], rect.max.y - down.at[row + 1]},
                       {rect.min.x + across.at[column + 1], rect.max.y - down.at[row]}};
      if (piece.IsEmpty()) continue;
      mesh.AddRect(piece, {{across.uv[column], down.uv[row]}, {across.uv[column + 1], down.uv[row + 1]}});
    }
  }
}

std::vector<std::vector<HalfPlane>> Image::FilledParts(const Rect& rect) const {
  const Vec2 reach = rect.Size() * fill_amount;
  switch (fill) {
    case Fill::FromLeft:
      // Depth is the distance left of the edge: for x from -50 to 50 and an amount of 0.25 the
      // offset is -25, which keeps x up to -25.
      return {{HalfPlane{{-1, 0}, rect.min.x + reach.x}}};
    case Fill::FromRight:
      return {{HalfPlane{{1, 0}, reach.x - rect.max.x}}};
    case Fill::FromBottom:
      return {{HalfPlane{{0, -1}, rect.min.y + reach.y}}};
    case Fill::FromTop:
      return {{HalfPlane{{0, 1}, reach.y - rect.max.y}}};
    default:
      const float sweep = 360 * fill_amount;
      const float from = fill == Fill::Clockwise ? fill_start : fill_start - sweep;
      // Two wedges, because half planes together bound only a convex part, which a sweep above 180
      // degrees is not. An amount of 0.75 clockwise from 0 gives 0 to 135 and 135 to 270.
      return {Wedge(rect, from, from + sweep / 2), Wedge(rect, from + sweep / 2, from + sweep)};
  }
}

}  // namespace velumen
