/*
 * Carries out a Drawing with OpenGL ES and keeps the driver's copies of textures and shaders up to
 * date. Draw binds the target, sends all corners at once and goes through the patches, where Apply
 * sets the state for each batch and DrawQuads draws it. Textures are sent only when something
 * binds them, and programs are built when first asked for. All of it relies on the context, vertex
 * array and buffers that the constructor leaves bound, and on colours already multiplied by their
 * alpha.
 */
#include "engine/draw/Gpu.h"

#include <epoxy/gl.h>

#include <bit>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/GlContext.h"

namespace velumen {

/// The driver's copy of a texture.
struct GpuTexture {
  // Owns the driver's names and deletes them at its end, so a copy would delete them twice. It
  // needs a current context from first to last.
  GpuTexture() { glGenTextures(1, &id); }
  GpuTexture(const GpuTexture&) = delete;
  ~GpuTexture() {
    glDeleteFramebuffers(1, &framebuffer);
    glDeleteTextures(1, &id);
  }

  // The framebuffer stays 0 until the texture first serves as a target; deleting 0 does nothing.
  GLuint id = 0, framebuffer = 0;
  // The size for which the driver last set aside memory. Another size in the texture calls for new
  // memory.
  Vec2 pixels;
  // Whether the mipmaps match the present pixels. SendPixels resets it.
  bool has_smaller_copies = false;
  // The filter now set in the driver, remembered to spare calls that change nothing.
  bool reads_smaller_copies = false;
};

namespace {

constexpr std::string_view kPlainSource = "vec4 Shade(vec2 uv) { return texture(_MainTex, uv); }";
constexpr std::size_t kIndicesAQuad = 6;
/// A driver that draws in software can fill these on its threads while this one sorts the next into tiles.
constexpr std::size_t kQuadsAFlush = 1200;
/// Mesa's software driver fills upright quads several times as fast as triangles. A longer call it cuts in
/// the middle of a quad, and takes both parts for triangles.
constexpr std::size_t kQuadsACall = 170;

int Whole(float number) { return static_cast<int>(number); }

// While a buffer is bound, OpenGL reads its pointer arguments as byte offsets into that buffer.
const void* Offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

// Swaps the first and third byte of each pixel: 10 20 30 255 becomes 30 20 10 255. The length must
// be a multiple of 4.
Bytes WithBlueFirst(BytesView pixels) {
  Bytes turned(pixels);
  for (std::size_t at = 0; at < turned.size(); at += 4) std::swap(turned[at], turned[at + 2]);
  return turned;
}

/// With room round the target: for a quad that reaches beyond the viewport Mesa takes the long way with all
/// that is drawn in the same call.
Rect ViewportOf(Vec2 target) {
  // For a target of 720 by 1280 the margin is 360 by 640, and the viewport runs from (-360, -640)
  // to (1080, 1920). Rounding down keeps the edges on whole pixels when a side is odd.
  const Vec2 margin{std::floor(target.x / 2), std::floor(target.y / 2)};
  return {margin * -1, target * 2 - margin};
}

// Splits the run into calls: 400 quads go out as 170, 170 and 60. The index buffer must already
// reach to the last of them, which SendCorners ensures.
void DrawQuads(std::size_t first, std::size_t count) {
  for (const std::size_t end = first + count; first < end; first += kQuadsACall) {
    const std::size_t quads = std::min(end - first, kQuadsACall);
    // The range names the first and last corner used, both included: quads 170 to 339 use corners
    // 680 to 1359.
    glDrawRangeElements(GL_TRIANGLES, static_cast<GLuint>(first * 4),
                        static_cast<GLuint>((first + quads) * 4 - 1),
                        static_cast<GLsizei>(quads * kIndicesAQuad), GL_UNSIGNED_INT,
                        Offset(first * kIndicesAQuad * sizeof(GLuint)));
  }
}

}  // namespace

// The white pixel stands in where a batch has no texture. It is only a picture in memory at this
// point, and reaches the driver when first bound, after there is a context.
Gpu::Gpu() : white(Picture{1, 1, Bytes(4, '\xff')}) {
  RequireGlContext();
  glGenVertexArrays(1, &vertex_array);
  glGenBuffers(1, &corner_buffer);
  glGenBuffers(1, &index_buffer);
  // The vertex array records the index buffer and the attributes set below. The corner buffer has
  // to be bound before them, since each attribute takes the buffer bound at that moment.
  glBindVertexArray(vertex_array);
  glBindBuffer(GL_ARRAY_BUFFER, corner_buffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, index_buffer);
  using Corner = Drawing::Corner;
  glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), Offset(offsetof(Corner, at)));
  glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), Offset(offsetof(Corner, uv)));
  // Normalized, so that a byte of 255 arrives in the shader as 1.
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Corner), Offset(offsetof(Corner, color)));
  for (const GLuint attribute : {0, 1, 2}) glEnableVertexAttribArray(attribute);
  // For colours multiplied by their alpha: white at half strength is 0.5 in all four parts, and
  // half of what lies beneath is added.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glDisable(GL_DITHER);
  // A window of GLX may be an sRGB one, which would brighten all that is copied into it.
  if (epoxy_has_gl_extension("GL_EXT_sRGB_write_control")) glDisable(GL_FRAMEBUFFER_SRGB_EXT);
  // The default of 4 expects padded rows, but an alpha picture 5 pixels wide has rows of just 5
  // bytes.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
}

Gpu::~Gpu() {
  glDeleteBuffers(1, &corner_buffer);
  glDeleteBuffers(1, &index_buffer);
  glDeleteVertexArrays(1, &vertex_array);
}

Vec2 Gpu::PixelsOf(const Texture& target) { return target.held; }

// Brings the driver's copy up to date and leaves it bound to the active unit, on which Bind relies
// when it makes mipmaps or changes the filter.
GpuTexture& Gpu::Send(Texture& texture) {
  const bool is_new = !texture.sent;
  if (is_new) texture.sent = std::make_shared<GpuTexture>();
  glBindTexture(GL_TEXTURE_2D, texture.sent->id);
  if (is_new) {
    // The default filter reads mipmaps, and a texture that lacks them counts as incomplete and
    // can't be sampled.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  }
  // An alpha texture is stored in the red channel. With the other three channels reading red too,
  // the shader gets white multiplied by that alpha.
  if (is_new && texture.format == Texture::Format::Alpha) {
    for (const GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
      glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
    }
  }
  if (is_new || !texture.unsent.IsEmpty()) SendPixels(texture);
  return *texture.sent;
}

void Gpu::SendPixels(Texture& texture) {
  GpuTexture& sent = *texture.sent;
  // Taken and emptied in one step, so that the next Send finds nothing left to do.
  const Rect part = std::exchange(texture.unsent, {});
  const int width = Whole(texture.held.x), height = Whole(texture.held.y);
  const bool is_resized = std::exchange(sent.pixels, texture.held) != texture.held;
  // Whole rows: they lie in one piece.
  const int top = is_resized ? 0 : Whole(part.min.y), rows = is_resized ? height : Whole(part.Height());
  const bool alpha = texture.format == Texture::Format::Alpha;
  // Windows keep blue first, and Mesa's software driver has a short way for pictures that do too.
  const bool blue_first = !alpha && epoxy_has_gl_extension("GL_EXT_texture_format_BGRA8888");
  const GLenum format = alpha ? GL_RED : blue_first ? GL_BGRA_EXT : GL_RGBA;
  // The BGRA extension of OpenGL ES wants the same name for the stored format as for the pixels
  // sent.
  const GLint stored = alpha ? GL_R8 : blue_first ? GL_BGRA_EXT : GL_RGBA8;

  const std::size_t row = static_cast<std::size_t>(width) * (alpha ? 1 : 4);
  // With a texture 64 wide in four bytes a pixel, rows 16 to 19 start at byte 4096 and take 1024
  // bytes.
  BytesView pixels = BytesView(texture.pixels).substr(texture.filmed ? 0 : row * top, row * rows);
  // Declared out here because `pixels` is only a view and must stay valid until the upload.
  Bytes made;
  // A camera's texture has no pixels to send. It gets zeros, as new memory in the driver has
  // undefined content.
  if (texture.filmed) {
    pixels = made = Bytes(row * rows, '\0');
  } else if (blue_first) {
    pixels = made = WithBlueFirst(pixels);
  }
  if (is_resized) {
    glTexImage2D(GL_TEXTURE_2D, 0, stored, width, rows, 0, format, GL_UNSIGNED_BYTE, pixels.data());
  } else {
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, top, width, rows, format, GL_UNSIGNED_BYTE, pixels.data());
  }
  sent.has_smaller_copies = false;
  // Swapping with an empty one gives the memory back, which `clear` need not do.
  if (!texture.keeps_pixels) Bytes().swap(texture.pixels);
}

// The unit has to be made active before Send, which binds to whichever is active.
void Gpu::Bind(Texture* texture, int unit, bool shrunk) {
  glActiveTexture(GL_TEXTURE0 + unit);
  GpuTexture& sent = Send(texture ? *texture : white);
  // In an atlas neighbours would run into each other, and a camera's picture changes too often.
  shrunk = shrunk && texture && !texture->keeps_pixels && !texture->filmed;
  // Mipmaps are made at the first shrunken use and again only after new pixels have been sent.
  if (shrunk && !std::exchange(sent.has_smaller_copies, true)) glGenerateMipmap(GL_TEXTURE_2D);
  // The filter belongs to the texture and not to the batch, so it is switched when one batch
  // shrinks the texture and the next doesn't.
  if (std::exchange(sent.reads_smaller_copies, shrunk) != shrunk) {
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, shrunk ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
  }
}

// Send comes first, since the framebuffer needs a texture that already has memory. The viewport
// here must be the same that Apply gives to the program.
void Gpu::BindTarget(Texture& target) {
  GpuTexture& sent = Send(target);
  const bool is_new = sent.framebuffer == 0;
  if (is_new) glGenFramebuffers(1, &sent.framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, sent.framebuffer);
  if (is_new) glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, sent.id, 0);
  const Rect viewport = ViewportOf(sent.pixels);
  glViewport(Whole(viewport.min.x), Whole(viewport.min.y), Whole(viewport.Width()), Whole(viewport.Height()));
}

void Gpu::SendCorners(std::span<const Drawing::Corner> corners) {
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size_bytes()), corners.data(),
               GL_STREAM_DRAW);
  // The indices are the same for every drawing, so the buffer is only refilled when it is too
  // short. Rounding up to a power of two makes that rare: 300 quads make room for 512.
  if (corners.size() / 4 <= indexed_quads) return;
  indexed_quads = std::bit_ceil(corners.size() / 4);
  std::vector<GLuint> indices;
  for (GLuint first = 0; first < indexed_quads * 4; first += 4) {
    // Two triangles that share a diagonal: the second quad gets 4, 5, 6 and 4, 6, 7.
    indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
  }
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(GLuint)),
               indices.data(), GL_STATIC_DRAW);
}

void Gpu::Draw(Texture& target, const Drawing& drawing) {
  BindTarget(target);
  SendCorners(drawing.corners);
  glEnable(GL_SCISSOR_TEST);
  std::span<const Drawing::Batch> batches = drawing.batches;
  // Starts as null so that the first batch sets all its state, whatever an earlier drawing or
  // upload left behind.
  const Drawing::Manner* before = nullptr;
  std::size_t first_quad = 0, flushed = 0;
  for (const auto& [area, clear, batch_count] : drawing.patches) {
    // The scissor limits the clearing as well as the quads, so the rest of the target keeps its
    // picture.
    glScissor(Whole(area.min.x), Whole(area.min.y), Whole(area.Width()), Whole(area.Height()));
    if (clear) {
      // Multiplied by alpha like all else in the target: red at half strength clears to 0.5, 0, 0,
      // 0.5.
      glClearColor(clear->r * clear->a, clear->g * clear->a, clear->b * clear->a, clear->a);
      glClear(GL_COLOR_BUFFER_BIT);
    }
    for (const Drawing::Batch& batch : batches.first(batch_count)) {
      Apply(batch.manner, std::exchange(before, &batch.manner), ViewportOf(target.held));
      DrawQuads(first_quad, batch.quads);
      // Runs on across patches, because the corners of all batches lie one after another in a
      // single buffer.
      first_quad += batch.quads;
      // Checked between batches only: after two of 700 quads the count is 1400, and the driver is
      // set to work.
      if (first_quad - flushed >= kQuadsAFlush) {
        glFlush();
        flushed = first_quad;
      }
    }
    batches = batches.subspan(batch_count);
  }
  glDisable(GL_SCISSOR_TEST);
  ++target.revision;
}

// Sets only what differs from the batch before. With a mask on either side the program is chosen
// anew, since masked and plain drawing use different programs and each mask has its own matrix.
void Gpu::Apply(const Drawing::Manner& manner, const Drawing::Manner* before, const Rect& viewport) {
  if (!before || manner.material != before->material || manner.mask || before->mask) {
    const Program& program = ProgramFor(manner.material, manner.mask != nullptr);
    // Must precede the values and the mask, which go to the program in use.
    program.Use(viewport);
    if (manner.material) {
      program.SetValues(*manner.material, [this](Texture* texture, int unit) { Bind(texture, unit); });
    }
    if (manner.mask) {
      program.SetMask(manner.pixel_to_mask);
      Bind(manner.mask, Program::kMaskUnit);
    }
  }
  if (!before || manner.blends != before->blends) (manner.blends ? glEnable : glDisable)(GL_BLEND);
  Bind(manner.texture, Program::kMainUnit, manner.shrunk);
}

// Keeps one program for each pair of shader name and masking. A shader that fails leaves an empty
// entry, so the error is logged once and the plain program serves from then on.
const Program& Gpu::ProgramFor(const Material* material, bool masked) {
  const auto [entry, is_new] = programs.try_emplace({material ? material->Shader() : "", masked});
  std::optional<Program>& program = entry->second;
  if (is_new && !material) program.emplace(kPlainSource, masked);
  if (is_new && material) {
    try {
      const auto& sources = Service<Shaders>().All();
      const auto source = sources.find(material->Shader());
      if (source == sources.end()) throw std::runtime_error("there is none of this name");
      program.emplace(source->second, masked);
    } catch (const std::runtime_error& error) {
      log::Error("the shader '" + material->Shader() + "' can't be used: " + error.what());
    }
  }
  // The call without a material can't come back here a second time, so the recursion is one step
  // deep.
  return program || !material ? program.value() : ProgramFor(nullptr, masked);
}

void Gpu::CompileShaders() {
  const auto& sources = Service<Shaders>().All();
  // Runs through the sources only when their number differs from that of the last call.
  if (std::exchange(shaders_compiled, sources.size()) == sources.size()) return;
  for (const auto& [name, source] : sources) {
    // Prepares the unmasked programs; a masked one is built when a batch first needs it.
    if (!programs.contains({name, false})) WarmUp(name);
  }
}

void Gpu::WarmUp(const std::string& shader) {
  // Drivers put off most of the work until a shader first draws something.
  const Material material(shader);
  const Rect area{{0, 0}, {2, 2}};
  // One quad over a throwaway target of 2 by 2 pixels. Draw keeps no pointer to the material after
  // it returns.
  Draw(*Texture::ForCamera(2, 2), {.corners = {{{0, 0}}, {{2, 0}}, {{2, 2}}, {{0, 2}}},
                                   .batches = {{{.material = &material}, 1}},
                                   .patches = {{area, std::nullopt, 1}}});
}

Picture Gpu::Read(Texture& target) {
  BindTarget(target);
  Picture picture{Whole(target.held.x), Whole(target.held.y)};
  picture.pixels.resize(static_cast<std::size_t>(picture.width) * picture.height * 4);
  // Waits until the driver has finished drawing the target. Rows come in the texture's order, the
  // top one first.
  glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
  return picture;
}

void Gpu::Present(Texture& target, const Rect& area) {
  BindTarget(target);
  // Redirects only the drawing side. The target stays bound for reading, and the copy below takes
  // its pixels from there.
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glClearColor(0, 0, 0, 1);
  // Covers the whole window, as Draw has switched the scissor off; what `area` leaves free stays
  // black.
  glClear(GL_COLOR_BUFFER_BIT);
  // A texture has its top row first, a window its bottom row.
  glBlitFramebuffer(0, 0, Whole(target.held.x), Whole(target.held.y), Whole(area.min.x), Whole(area.max.y),
                    Whole(area.max.x), Whole(area.min.y), GL_COLOR_BUFFER_BIT,
                    area.Size() == target.held ? GL_NEAREST : GL_LINEAR);
}

// Waits until the driver has carried out everything, where the flush in Draw only sets it going.
void Gpu::Finish() { glFinish(); }

}  // namespace velumen
