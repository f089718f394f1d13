/*
 * Feeds arbitrary bytes through the parser, the bundle, the model, a bone and each animation
 * state, to bring out crashes.
 */
#include "engine/Engine.h"
#include "engine/figures/Figure.h"

using namespace velumen;

// The input is a figure.json. It has pictures for the parts "body", "head" and "hat".
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const Bytes json(data, data + size);
  try {
    // Damaged text ends the run here; an exception of another type would escape and count as a
    // crash.
    Rig::Parse(json);
  } catch (const std::runtime_error&) { return 0; }

  BundleWriter writer;
  writer.Add("it", AssetKind::Figure, json);
  for (const char* part : {"it/body", "it/head", "it/hat"}) {
    // A size of 7 gives 3 by 8 pixels. Heights go up to 131, which makes one to three bands in the
    // cutouts.
    const int width = 1 + size % 5, height = 1 + size % 131;
    Picture picture{width, height, Bytes(4 * width * height, 0)};
    picture.pixels.replace(0, std::min(size, picture.pixels.size()), json, 0, picture.pixels.size());
    writer.Add(part, picture);
  }
  Engine engine;
  const Ref<Figure> figure = engine.Kept()->AddChild("it")->Add<Figure>();
  figure->SetModel(FigureModel::Open(*Bundle::Open(writer.Finish()), "it"));
  if (!figure->Model()) return 0;
  figure->Bone("head");
  for (const AnimationState& state : figure->Model()->rig.animations.states) {
    figure->GetAnimator()->CrossFade(state.name, 0.15f);
    engine.Frame(0.1);
    figure->GetMesh();
  }
  return 0;
}
