/*
 * Keeps one camera's picture up to date with as little drawing as it can. `Draw` places the clip
 * masks, lets `Look` list in `now` each graphic that can be seen, and has `Compare` set that list
 * against `before` to find the damaged rectangles. Each rectangle becomes a patch, for which the
 * graphics that touch it are cut, coloured and batched again from the bottom up. The stage's list
 * is taken as it was made last, so it has to be made before this runs, and the two lists change
 * places with every picture.
 */
#include "engine/draw/View.h"

#include <bit>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"

namespace velumen {
namespace {

// Half a step of a byte: any alpha below it is rounded to 0 by `ToByte`.
constexpr float kFaintest = 0.5f / 255;

// The turn makes the order of values count, and the 1 at the end lets even a zero mixed into a
// zero hash leave a trace.
void Mix(std::uint64_t& hash, std::uint64_t value) {
  hash = (std::rotl(hash, 23) ^ value) * 0x9E3779B97F4A7C15 + 1;
}

void MixFloats(std::uint64_t& hash, std::initializer_list<float> values) {
  for (const float value : values) Mix(hash, std::bit_cast<std::uint32_t>(value));
}

// Rounds outwards, so that pixels touched in part are drawn again too: 1.2 to 3.5 becomes 1 to 4.
Rect WholePixels(const Rect& rect) {
  return {{std::floor(rect.min.x), std::floor(rect.min.y)}, {std::ceil(rect.max.x), std::ceil(rect.max.y)}};
}

bool IsFinite(const Rect& rect) { return std::isfinite(rect.min.x + rect.min.y + rect.max.x + rect.max.y); }

std::uint8_t ToByte(float part) {
  // The comparison is false for NaN as well, which therefore gives 0 and never reaches the cast.
  // 0.5 gives 128.
  return part > 0 ? static_cast<std::uint8_t>(std::min(part, 1.0f) * 255 + 0.5f) : 0;
}

/// Light is a colour without alpha: the one way of blending adds it and covers nothing.
std::array<std::uint8_t, 4> Premultiplied(Color color, bool light) {
  const float alpha = std::min(color.a, 1.0f);
  return {ToByte(color.r * alpha), ToByte(color.g * alpha), ToByte(color.b * alpha),
          ToByte(light ? 0 : alpha)};
}

// True if both sides show about two texels or more to a pixel. 100 texels on 50 pixels compare
// 10000 with 3.9 * 2500 = 9750; the factor is a little under 4 so that exactly half size still
// counts.
bool IsShrunk(const Quad& quad, const Matrix& to_pixels, Vec2 texels) {
  const auto squared = [](Vec2 v) { return v.x * v.x + v.y * v.y; };
  const auto along = [&](const Vertex& from, const Vertex& to) {
    return squared((to.uv - from.uv) * texels) >
           3.9f * squared(to_pixels.Map(to.at) - to_pixels.Map(from.at));
  };
  return along(quad[0], quad[1]) && along(quad[1], quad[2]);
}

// The one quad must show all of the picture, upright and untinted. v runs down while the bounds
// run up, hence `1 - corner.uv.y`.
bool IsWholeCameraPicture(const Mesh& mesh) {
  if (mesh.Quads().size() != 1 || !mesh.Runs()[0].texture || !mesh.Runs()[0].texture->IsForCamera())
    return false;
  return std::ranges::all_of(mesh.Quads()[0], [bounds = mesh.Bounds()](const Vertex& corner) {
    const Vec2 off = corner.at - bounds.At({corner.uv.x, 1 - corner.uv.y});
    return std::abs(off.x) + std::abs(off.y) < 0.01f && corner.color == Color{};
  });
}

}  // namespace

float View::Draw(Texture& into, const Lens& lens, const Prepare& prepare) {
  stage = &Service<Stage>();
  target = &into;
  whole = {{}, Gpu::PixelsOf(into)};
  // The lens counts from the middle with y up, pixels from the upper left with y down. In a target
  // of 100 x 50, the lens point (10, 10) becomes pixel (60, 15).
  const Matrix from_middle = Matrix::Scaling({1, -1}, whole.Centre());
  scene_to_pixels = from_middle.Times(lens.scene);
  overlay_to_pixels = from_middle.Times(lens.overlay.value_or(Matrix{}));

  // The last picture becomes the one to compare with. Its `item` pointers may be stale by now, so
  // only the other fields of `before` may be read.
  std::swap(now, before);
  now.clear();
  // Must come before any `Look`: item clips are indices into `Stage::Clips`, and they fit
  // `openings` only while these stand first, in the same order.
  PlaceOpenings();
  for (const Stage::Item& item : stage->ItemsAsTheyWere()) {
    if (!item.here.overlay || lens.overlay)
      Look(item, {ToPixels(item.here.overlay), item.here.clip, {}}, prepare);
  }
  Damage damage = Compare();
  // After `Forget`, and for the first picture, there is no background to equal the new one, so the
  // whole is drawn.
  if (std::exchange(background, lens.background) != lens.background) damage.Add(whole);
  if (damage.Rects().empty()) return 0;

  drawing.corners.clear();
  drawing.batches.clear();
  drawing.patches.clear();
  float pixels = 0;
  for (const Rect& area : damage.Rects()) {
    AddPatch(area);
    pixels += area.Area();
  }
  Service<Gpu>().Draw(into, drawing);
  return pixels;
}

void View::PlaceOpenings() {
  openings.clear();
  for (const Stage::Clip& clip : stage->Clips())
    AddOpening(clip.outer, clip.rect, ToPixels(clip.overlay).Times(clip.world));
}

int View::AddOpening(int outer, const Rect& rect, const Matrix& matrix) {
  // Starts as a copy of the outer opening, with its edges and hash, so one opening holds the whole
  // chain of masks. The outer one must have been added already. A mask that is empty or flat gets
  // empty bounds, and `Look` then drops all that lies in it.
  Opening opening = outer == Surroundings::kNone ? Opening{.bounds = whole} : openings[outer];
  const bool is_open = !rect.IsEmpty() && matrix.CanInvert();
  opening.bounds = opening.bounds.Within(is_open ? matrix.Map(rect) : Rect{});

  std::array<Vec2, 4> corners{{{0, 0}, {1, 0}, {1, 1}, {0, 1}}};
  for (Vec2& corner : corners) {
    corner = matrix.Map(rect.At(corner));
    MixFloats(opening.look, {corner.x, corner.y});
  }
  // A matrix that mirrors turns the corners the other way round, and the inside would lie on the
  // wrong side of each edge. The flip of y alone does that: 1 * -1 is less than 0.
  if (matrix.a * matrix.d < matrix.b * matrix.c) std::ranges::reverse(corners);
  for (int side = 0; side < 4; ++side) {
    opening.edges.push_back(HalfPlane::LeftOf(corners[side], corners[(side + 1) % 4]));
  }
  openings.push_back(std::move(opening));
  return static_cast<int>(openings.size()) - 1;
}

// The mesh is asked for here, so callers read `graphic->mesh` only after this has said yes. A
// group at 0.01 with a graphic at 0.1 gives 0.001, which is too faint, and its mesh is not even
// asked for.
bool View::CanBeSeen(const Stage::Item& item) {
  return item.here.alpha * item.graphic->color.a >= kFaintest &&
         !item.graphic->MeshFor(item.here.standing.bounds).Quads().empty();
}

// An image that hides nothing of a camera's picture looks the same as the filmed graphics drawn in its
// place. That spares filming them, and blending all the clear pixels round them.
bool View::LookThrough(const Stage::Item& image, const Matrix& to_pixels, const Prepare& prepare) {
  const Graphic& frame = *image.graphic;
  // Alpha must be exactly 1: graphics that overlap would show through one another if each were
  // faded by itself, unlike a picture faded as a whole.
  if (!IsWholeCameraPicture(frame.mesh) || frame.material || frame.light ||
      image.here.alpha * frame.color.a != 1 || image.here.sprite_mask != Surroundings::kNone)
    return false;
  const Texture& picture = *frame.mesh.Runs()[0].texture;
  const Ref<Camera> camera = Camera::Filming(picture);
  if (!camera || camera->keeps_picture || camera->Background().a != 0) return false;

  const Rect bounds = frame.mesh.Bounds();
  const Vec2 stretch{bounds.Width() / picture.Size().x, bounds.Height() / picture.Size().y};
  const Matrix to_image =
      Matrix::Scaling(stretch, bounds.Centre()).Times(camera->WorldToPicture(picture.Size().y));
  // Gathered first and looked at later, so that a refusal halfway leaves `now` and `openings`
  // untouched.
  std::vector<const Stage::Item*> filmed;
  for (const Stage::Item& item : stage->ItemsAsTheyWere()) {
    if (item.here.overlay || !CanBeSeen(item)) continue;
    const Mesh& mesh = item.graphic->mesh;
    if (!to_image.Times(item.here.standing.world).Map(mesh.Bounds()).Overlaps(bounds)) continue;
    const bool masked = item.here.clip != Surroundings::kNone || item.here.sprite_mask != Surroundings::kNone;
    // Clips and stencils are placed for the normal way into the picture and would not fit this
    // one. Refusing another camera's picture also keeps the recursion with `Look` to one level,
    // even if a camera films its own image.
    if (masked || IsWholeCameraPicture(mesh)) return false;
    filmed.push_back(&item);
  }
  // The edge of the image becomes a mask inside the image's own, because the filmed graphics may
  // reach beyond what the camera saw.
  const Way way{to_pixels.Times(to_image), AddOpening(image.here.clip, bounds, to_pixels),
                frame.color.WithAlpha(1)};
  for (const Stage::Item* item : filmed) Look(*item, way, prepare);
  return true;
}

void View::Look(const Stage::Item& item, const Way& way, const Prepare& prepare) {
  if (!CanBeSeen(item)) return;
  const Graphic& graphic = *item.graphic;
  const Surroundings& here = item.here;
  const Mesh& mesh = graphic.mesh;

  Matrix to_pixels = way.world_to_pixels.Times(here.standing.world);
  if (graphic.snaps_to_pixels && to_pixels.IsUpright()) {
    // A little off the half, where sums of floats would fall now to this side and now to that.
    to_pixels.tx = std::floor(to_pixels.tx + 0.49f);
    to_pixels.ty = std::floor(to_pixels.ty + 0.49f);
  }
  const Opening* opening = way.opening == Surroundings::kNone ? nullptr : &openings[way.opening];
  const Rect reach = to_pixels.Map(mesh.Bounds());
  const Rect seen = reach.Within(opening ? opening->bounds : whole);
  if (seen.IsEmpty() || !IsFinite(reach)) return;

  // Read before `LookThrough`, which may add to `openings` and so leave the pointer `opening`
  // dangling.
  std::uint64_t look = opening ? opening->look : 0;
  // If this succeeds, the filmed graphics are in the list already, in the image's place in the
  // order.
  if (LookThrough(item, to_pixels, prepare)) return;
  MixFloats(look, {way.tint.r, way.tint.g, way.tint.b});
  bool films_itself = false;
  const auto shows = [&](const SharedTexture& texture) {
    if (!texture) return;
    // Preparing comes before the revision is read, so that a newly filmed picture changes the hash
    // in this very frame.
    if (texture->IsForCamera()) prepare(texture);
    films_itself |= texture.get() == target;
    Mix(look, texture->Revision());
  };
  Mix(look, graphic.revision);
  for (const Mesh::Run& run : mesh.Runs()) shows(run.texture);
  if (graphic.material) {
    Mix(look, graphic.material->Revision());
    for (const auto& [name, value] : graphic.material->All()) {
      if (const auto* texture = std::get_if<SharedTexture>(&value)) shows(*texture);
    }
  }
  if (here.sprite_mask != Surroundings::kNone) {
    const Stage::Stencil& stencil = stage->Stencils()[here.sprite_mask];
    Mix(look, stencil.look);
    shows(stencil.texture);
  }
  // A texture can't be read while it is drawn into, so a graphic that shows the target is left
  // out.
  if (!films_itself)
    now.push_back(
        {graphic.Life(), to_pixels, here.alpha, look, WholePixels(seen), &item, way.opening, way.tint});
}

// A graphic is unchanged if its hash, alpha and matrix are the same and it has not sunk below one
// that it used to cover. With A, B, C before and A, C, B now, C raises the mark to 2; B was at 1,
// so B is drawn again.
Damage View::Compare() {
  Damage damage;
  std::uint32_t topmost_so_far = 0;
  for (std::uint32_t i = 0; i < now.size(); ++i) {
    const Shown& shown = now[i];
    if (index_by_life.size() <= shown.graphic.slot) index_by_life.resize(shown.graphic.slot + 1);
    // The entry may date from an older picture or another life in the same slot, so it counts only
    // if `before` has this very graphic there. Writing `i` prepares the next comparison.
    const std::uint32_t was_at = std::exchange(index_by_life[shown.graphic.slot], i);
    Shown* was =
        was_at < before.size() && before[was_at].graphic == shown.graphic ? &before[was_at] : nullptr;
    // Of two that changed places in the order, the one that is on top now is drawn again.
    if (was && was_at >= topmost_so_far && was->look == shown.look && was->alpha == shown.alpha &&
        was->to_pixels == shown.to_pixels) {
      topmost_so_far = was_at;
      was->pixels = {};
    } else {
      damage.Add(shown.pixels);
    }
  }
  // Those that matched have had their rectangle emptied; the others give the place where they
  // were, which has to be drawn over.
  for (const Shown& changed_or_gone : before) damage.Add(changed_or_gone.pixels);
  return damage;
}

void View::AddPatch(const Rect& area) {
  // Searched from the top down: whatever lies under a graphic that hides the whole area need not
  // be drawn, nor the background.
  const auto cover =
      std::find_if(now.rbegin(), now.rend(), [&](const Shown& shown) { return Covers(shown, area); });
  const bool covered = cover != now.rend();
  drawing.patches.push_back({area, covered ? std::nullopt : background});
  batcher.Begin(area);
  // `base()` points one past the element found. If that is number 2, `base()` is at 3, and the
  // loop starts with the covering graphic itself.
  for (auto shown = covered ? cover.base() - 1 : now.begin(); shown != now.end(); ++shown) {
    if (shown->pixels.Overlaps(area)) AddQuads(*shown);
  }
  batcher.Finish(drawing);
}

bool View::Covers(const Shown& shown, const Rect& area) const {
  if (!shown.pixels.Contains(area) || shown.opening != Surroundings::kNone) return false;
  const Mesh& mesh = shown.item->graphic->mesh;
  if (mesh.Quads().size() != 1 || !shown.to_pixels.IsUpright() || MannerOf(shown, mesh.Runs()[0]).blends)
    return false;
  const auto& [a, b, c, d] = mesh.Quads()[0];
  const bool is_rect = a.at.y == b.at.y && b.at.x == c.at.x && c.at.y == d.at.y && d.at.x == a.at.x;
  // A quarter of a pixel is forgiven, so an edge at 99.8 still covers an area that ends at 100.
  return is_rect && shown.to_pixels.Map(mesh.Bounds()).Grown({0.25f, 0.25f}).Contains(area);
}

Drawing::Manner View::MannerOf(const Shown& shown, const Mesh::Run& run) const {
  const Graphic& graphic = *shown.item->graphic;
  const Surroundings& here = shown.item->here;
  Drawing::Manner manner{run.texture.get(), graphic.material.get()};
  if (here.sprite_mask != Surroundings::kNone) {
    const Stage::Stencil& stencil = stage->Stencils()[here.sprite_mask];
    manner.mask = stencil.texture.get();
    // Uses the plain way into the picture, which holds because `LookThrough` refuses masked
    // graphics.
    manner.pixel_to_mask = ToPixels(here.overlay).Times(stencil.uv_to_world).Inverse();
  }
  manner.blends = manner.material || manner.mask || graphic.light || shown.alpha * graphic.color.a < 1 ||
                  !run.solid || (run.texture && !run.texture->IsOpaque());
  // The first quad speaks for the whole run, so a run must have at least one.
  manner.shrunk = run.texture && IsShrunk(graphic.mesh.Quads(run)[0], shown.to_pixels, run.texture->Size());
  return manner;
}

void View::AddQuads(const Shown& shown) {
  const Graphic& graphic = *shown.item->graphic;
  const std::span<const HalfPlane> edges =
      shown.opening == Surroundings::kNone ? std::span<const HalfPlane>() : openings[shown.opening].edges;
  // A graphic that colours its mesh has its colour in the vertices already, so only its alpha is
  // taken here: 0.5 in a group of 0.5 gives 0.25.
  const Color tint =
      (graphic.colors_its_mesh ? Color{} : graphic.color).WithAlpha(graphic.color.a * shown.alpha) *
      shown.tint;

  for (const Mesh::Run& run : graphic.mesh.Runs()) {
    pieces.clear();
    for (Quad quad : graphic.mesh.Quads(run)) {
      // Mapped before the cut, as the edges are in pixels. `quad` is a copy, so the mesh stays as
      // it is.
      for (Vertex& corner : quad) corner.at = shown.to_pixels.Map(corner.at);
      Cut(quad, edges, pieces);
    }
    corners.clear();
    for (const Quad& piece : pieces) {
      for (const auto& [at, uv, color] : piece)
        corners.push_back({at, uv, Premultiplied(color * tint, graphic.light)});
    }
    // A run that the masks cut away entirely adds no batch.
    if (!corners.empty()) batcher.Add(MannerOf(shown, run), shown.pixels, corners);
  }
}

}  // namespace velumen
