/*
 * Loads a figure: parses its rig, fetches the pictures, has them cut out and moves the corners
 * into the rig's units. An exception on the way is logged and turned into null.
 */
#include "engine/figures/FigureModel.h"

#include "engine/base/Log.h"

namespace velumen {
namespace {

constexpr std::size_t kMostPictureBytes = 256 << 20;

std::vector<Picture> PicturesOf(const FigureModel& model, const Bundle& bundle) {
  // One entry for each part, in the same order; a part without a place or picture keeps an empty
  // one, so that indices go on matching.
  std::vector<Picture> pictures(model.rig.parts.size());
  std::size_t bytes = 0;
  for (std::size_t i = 0; i < pictures.size(); ++i) {
    if (!model.rig.parts[i].at) continue;
    const std::string name = model.name + "/" + model.rig.parts[i].name;
    std::optional<Picture> picture = bundle.GetPicture(name);
    if (!picture) {
      log::Error("the picture '" + name + "' is missing or damaged");
      continue;
    }
    bytes += picture->pixels.size();
    // Fails the whole figure, while a missing picture costs only its part.
    if (bytes > kMostPictureBytes) throw std::runtime_error("its pictures are too large");
    pictures[i] = std::move(*picture);
  }
  return pictures;
}

}  // namespace

SharedFigureModel FigureModel::Open(const Bundle& bundle, const std::string& name) try {
  const Bundle::Asset* asset = bundle.Find(name, AssetKind::Figure);
  if (!asset) throw std::runtime_error("its bundle holds none");
  const auto model = std::make_shared<FigureModel>(FigureModel{name, Rig::Parse(asset->data)});
  model->cutouts = CutOut(PicturesOf(*model, bundle));
  for (std::size_t i = 0; i < model->cutouts.size(); ++i) {
    for (Quad& quad : model->cutouts[i].quads) {
      // Quads exist only where there was a picture, and pictures are fetched only for parts with a
      // place, so `at` is set here.
      for (Vertex& corner : quad) corner.at = model->rig.parts[i].at->At(corner.at);
    }
  }
  return model;
} catch (const std::exception& error) {
  log::Error("the figure '" + name + "' is damaged: " + error.what());
  return nullptr;
}

}  // namespace velumen
