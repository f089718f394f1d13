#include "sample/painter/Svg.h"

#include <librsvg/rsvg.h>

#include <stdexcept>

extern "C" {
#include <libswscale/swscale.h>
}

namespace velumen::sample {
namespace {

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

Surface SurfaceOver(Picture& picture) {
  auto* pixels = reinterpret_cast<unsigned char*>(picture.pixels.data());
  return {cairo_image_surface_create_for_data(pixels, CAIRO_FORMAT_ARGB32, picture.width, picture.height,
                                              picture.width * 4),
          cairo_surface_destroy};
}

/// Cairo has blue first. By a library, which is fast also in a build that is not optimised.
Picture SwapRedAndBlue(const Picture& from) {
  Picture to = from;
  SwsContext* swap = sws_getContext(from.width, from.height, AV_PIX_FMT_BGRA, to.width, to.height,
                                    AV_PIX_FMT_RGBA, SWS_POINT, nullptr, nullptr, nullptr);
  if (!swap) throw std::runtime_error("A picture has no size.");
  const std::uint8_t* source[4] = {reinterpret_cast<const std::uint8_t*>(from.pixels.data())};
  std::uint8_t* target[4] = {reinterpret_cast<std::uint8_t*>(to.pixels.data())};
  const int stride[4] = {from.width * 4};
  sws_scale(swap, source, stride, 0, from.height, target, stride);
  sws_freeContext(swap);
  return to;
}

void ThrowIfSet(GError* error) {
  if (!error) return;
  const std::string why = error->message;
  g_error_free(error);
  throw std::runtime_error(why);
}

}  // namespace

Svg::Svg(const std::string& text) {
  GError* error = nullptr;
  GInputStream* stream = g_memory_input_stream_new_from_data(text.data(), std::ssize(text), nullptr);
  // Without the flag, a template that uses its entities often is taken for an attack.
  RsvgHandle* read =
      rsvg_handle_new_from_stream_sync(stream, nullptr, RSVG_HANDLE_FLAG_UNLIMITED, nullptr, &error);
  g_object_unref(stream);
  ThrowIfSet(error);
  handle.reset(read, g_object_unref);
}

void Svg::SetStyle(const std::string& css) {
  GError* error = nullptr;
  rsvg_handle_set_stylesheet(static_cast<RsvgHandle*>(handle.get()),
                             reinterpret_cast<const guint8*>(css.data()), css.size(), &error);
  ThrowIfSet(error);
}

Picture Svg::Draw(int width, int height) const {
  Picture picture{.width = width, .height = height};
  picture.pixels.resize(std::size_t{4} * picture.width * picture.height);
  GError* error = nullptr;
  {
    const Surface surface = SurfaceOver(picture);
    cairo_t* pen = cairo_create(surface.get());
    const RsvgRectangle view{0, 0, static_cast<double>(width), static_cast<double>(height)};
    rsvg_handle_render_document(static_cast<RsvgHandle*>(handle.get()), pen, &view, &error);
    cairo_destroy(pen);
  }
  ThrowIfSet(error);
  return SwapRedAndBlue(picture);
}

Bytes ToPng(const Picture& picture) {
  Picture swapped = SwapRedAndBlue(picture);
  Bytes png;
  const auto append = [](void* to, const unsigned char* bytes, unsigned count) {
    static_cast<Bytes*>(to)->append(bytes, bytes + count);
    return CAIRO_STATUS_SUCCESS;
  };
  if (cairo_surface_write_to_png_stream(SurfaceOver(swapped).get(), append, &png) != CAIRO_STATUS_SUCCESS) {
    throw std::runtime_error("A picture could not be written as PNG.");
  }
  return png;
}

}  // namespace velumen::sample
