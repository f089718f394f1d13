/*
 * Puts models on figures and unpacks each loaded one once for all who show it. `ShowFigure`
 * empties the figure, asks for the resource and, when the answer comes, takes the model from
 * `LoadedFigureModel`. A component beside the figure owns the waiting callback, so a newer call
 * can end it.
 */
#include "game/resources/characters/ShowFigure.h"

#include <map>

#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

// Holds only weak references, so the table keeps no model alive. `from` tells which resource a
// model was unpacked from.
struct UnpackedModels {
  struct Unpacked {
    std::weak_ptr<const Resource> from;
    std::weak_ptr<const FigureModel> model;
  };
  std::map<std::string, Unpacked> by_name;
};

/// Stands beside a figure that waits for its model. Taking it away calls the load off.
class PendingModel : public Component {};

}  // namespace

SharedFigureModel LoadedFigureModel(const std::string& name) {
  const ResourceRef resource = ResourceManager::Instance()->GetObjectDirect(name);
  if (!resource) return nullptr;
  auto& known = Service<UnpackedModels>().by_name[name];
  // A model counts only if it came from the very resource that is loaded now; after a reload under
  // the same name it is unpacked anew.
  SharedFigureModel model = known.from.lock() == resource ? known.model.lock() : nullptr;
  if (!model) model = FigureModel::Open(resource->bundle, resource->name);
  known = {resource, model};
  return model;
}

void ShowFigure(const Ref<Figure>& figure, const std::string& name, Callback<> done) {
  if (const Ref<PendingModel> earlier = figure->Node().Find<PendingModel>()) earlier->Destroy();
  const SharedFigureModel former = figure->Model();  // spares unpacking if it is the same again
  figure->SetModel(nullptr);
  const Ref<PendingModel> pending = figure->Node().Add<PendingModel>();
  ResourceManager::Instance()->GetObject(name, {pending, [=] {
                                                  pending->Destroy();
                                                  figure->SetModel(LoadedFigureModel(name));
                                                  done();
                                                }});
}

}  // namespace velumen
