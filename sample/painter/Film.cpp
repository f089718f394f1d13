#include "sample/painter/Film.h"

#include <cairo.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <numbers>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

#include "engine/assets/Bundle.h"
#include "sample/Cache.h"
#include "sample/painter/Painter.h"

namespace velumen::sample {
namespace {

constexpr int kFramesPerSecond = 24;
constexpr int kFadeFrames = 12;
constexpr double kGrowth = 0.04;

void Check(bool done) {
  if (!done) throw std::runtime_error("A film could not be encoded.");
}

template <class T, void (*Free)(T**)>
using Owned = std::unique_ptr<T, decltype([](T* thing) { Free(&thing); })>;

void FreeFile(AVFormatContext** file) {
  std::uint8_t* unfinished = nullptr;
  if ((*file)->pb) avio_close_dyn_buf((*file)->pb, &unfinished);
  av_free(unfinished);
  avformat_free_context(*file);
}

/// H.264 in MP4, written into memory.
class Encoder {
 public:
  Encoder(int width, int height) {
    const AVCodec* h264 = avcodec_find_encoder(AV_CODEC_ID_H264);
    AVFormatContext* opened = nullptr;
    Check(h264 && avformat_alloc_output_context2(&opened, nullptr, "mp4", nullptr) >= 0);
    file.reset(opened);
    codec.reset(avcodec_alloc_context3(h264));
    frame->width = codec->width = width;
    frame->height = codec->height = height;
    frame->format = codec->pix_fmt = AV_PIX_FMT_YUV420P;
    codec->time_base = {1, kFramesPerSecond};
    codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    codec->log_level_offset = AV_LOG_DEBUG;  // it would tell its statistics
    AVDictionary* options = nullptr;
    av_dict_parse_string(&options, "preset=superfast crf=22 threads=4", "=", " ", 0);
    const int result = avcodec_open2(codec.get(), h264, &options);
    av_dict_free(&options);
    Check(result >= 0 && av_frame_get_buffer(frame.get(), 0) >= 0);

    stream = avformat_new_stream(file.get(), nullptr);
    Check(stream && avcodec_parameters_from_context(stream->codecpar, codec.get()) >= 0);
    Check(avio_open_dyn_buf(&file->pb) >= 0 && avformat_write_header(file.get(), nullptr) >= 0);
    converter.reset(sws_getContext(width, height, AV_PIX_FMT_RGBA, width, height, AV_PIX_FMT_YUV420P,
                                   SWS_FAST_BILINEAR, nullptr, nullptr, nullptr));
    Check(converter != nullptr);
  }

  void Add(const Picture& picture) {
    Check(av_frame_make_writable(frame.get()) >= 0);
    const std::uint8_t* pixels[4] = {reinterpret_cast<const std::uint8_t*>(picture.pixels.data())};
    const int stride[4] = {picture.width * 4};
    sws_scale(converter.get(), pixels, stride, 0, picture.height, frame->data, frame->linesize);
    frame->pts = count++;
    Send(frame.get());
  }

  Bytes Finish() {
    Send(nullptr);
    Check(av_write_trailer(file.get()) >= 0);
    std::uint8_t* bytes = nullptr;
    const int size = avio_get_dyn_buf(file->pb, &bytes);
    return Bytes(reinterpret_cast<char*>(bytes), size);
  }

 private:
  void Send(const AVFrame* next) {
    Check(avcodec_send_frame(codec.get(), next) >= 0);
    while (avcodec_receive_packet(codec.get(), packet.get()) >= 0) {
      packet->duration = 1;
      av_packet_rescale_ts(packet.get(), codec->time_base, stream->time_base);
      Check(av_interleaved_write_frame(file.get(), packet.get()) >= 0);
    }
  }

  Owned<AVFormatContext, FreeFile> file;
  Owned<AVCodecContext, avcodec_free_context> codec;
  Owned<AVFrame, av_frame_free> frame{av_frame_alloc()};
  Owned<AVPacket, av_packet_free> packet{av_packet_alloc()};
  std::unique_ptr<SwsContext, decltype(&sws_freeContext)> converter{nullptr, sws_freeContext};
  AVStream* stream = nullptr;
  int count = 0;
};

/// Lays `from` over `to`, middle on middle.
void Lay(Picture& from, double scale, double alpha, Picture& to) {
  const auto surface = [](Picture& picture) {
    return cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(picture.pixels.data()),
                                               CAIRO_FORMAT_ARGB32, picture.width, picture.height,
                                               picture.width * 4);
  };
  cairo_surface_t *source = surface(from), *target = surface(to);
  cairo_t* pen = cairo_create(target);
  cairo_translate(pen, to.width / 2.0, to.height / 2.0);
  cairo_scale(pen, scale, scale);
  cairo_set_source_surface(pen, source, -from.width / 2.0, -from.height / 2.0);
  cairo_paint_with_alpha(pen, alpha);
  cairo_destroy(pen);
  cairo_surface_destroy(source);
  cairo_surface_destroy(target);
}

Picture Still(const Recipe& recipe, Language language) {
  return UnpackPicture(PaintPacked(recipe, language)).value();
}

struct Shot {
  Recipe scene, words;
};

std::vector<Shot> ShotsOf(const Recipe& film) {
  std::vector<Shot> shots;
  if (!film.parameters.contains("shots")) return shots;
  const auto next = [&](const char* kind) {
    return FindRecipe(fmt::format("{}_{}_{}", film.parameters.at("shots"), kind, shots.size() + 1));
  };
  while (const auto scene = next("shot")) shots.push_back({*scene, next("words").value()});
  return shots;
}

void AddLoop(Picture still, int frames, Encoder& encoder) {
  Picture shown = still;
  for (int i = 0; i < frames; ++i) {
    Lay(still, 1 + kGrowth * (1 - std::cos(2 * std::numbers::pi * i / frames)) / 2, 1, shown);
    encoder.Add(shown);
  }
}

/// The scene comes nearer while its words stand still. It fades in over `shown`, its words after it, so that
/// nobody reads two lines at once. It leaves its last frame there.
void AddShot(Picture scene, Picture words, int frames, Picture& shown, Encoder& encoder) {
  Picture before = shown;
  for (int i = 0; i < frames; ++i) {
    Lay(scene, 1 + kGrowth * i / frames, 1, shown);
    Lay(words, 1, std::clamp(2.0 * i / kFadeFrames - 2, 0.0, 1.0), shown);
    if (i < kFadeFrames) Lay(before, 1, 1 - static_cast<double>(i) / kFadeFrames, shown);
    encoder.Add(shown);
  }
}

}  // namespace

Bytes MakeFilm(const Recipe& recipe, Language language) {
  const std::vector<Shot> shots = ShotsOf(recipe);
  std::string key = fmt::format("film 2 {} {}", recipe.film_seconds, PictureKey(recipe, language));
  for (const Shot& shot : shots) key += PictureKey(shot.scene, language) + PictureKey(shot.words, language);
  return Cache().Get(key, [&] {
    Picture shown = Still(recipe, language);
    Encoder encoder(shown.width, shown.height);
    const int frames = recipe.film_seconds * kFramesPerSecond;
    if (shots.empty()) AddLoop(shown, frames, encoder);
    for (const Shot& shot : shots) {
      AddShot(Still(shot.scene, language), Still(shot.words, language), frames / std::ssize(shots), shown,
              encoder);
    }
    return encoder.Finish();
  });
}

}  // namespace velumen::sample
