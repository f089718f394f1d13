/*
 * Puts a named picture into an image, at once if it is already loaded, otherwise after loading its
 * sheet. While the load runs, a PendingPicture on the image's node stands for the latest request,
 * so the next call can find it and call it off.
 */
#include "game/resources/content/ShowPicture.h"

#include "engine/draw/Image.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

/// Stands beside an image that waits for its picture. The load belongs to it, so taking it away calls the
/// load off.
class PendingPicture : public Component {};

}  // namespace

void ShowPicture(const Ref<Image>& image, const std::string& name, PictureSize size, Callback<> shown) {
  ShowPictureFromSheet(image, name, name, size, std::move(shown));
}

void ShowPictureFromSheet(const Ref<Image>& image, const std::string& sheet, const std::string& name,
                          PictureSize size, Callback<> shown) {
  // Comes before the early return, or an older load could later replace a picture that is shown at
  // once.
  if (const Ref<PendingPicture> earlier = image->Node().Find<PendingPicture>()) earlier->Destroy();
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  // Captures by value, because the load can finish after the caller's arguments are gone.
  const auto show = [=] {
    image->SetSprite(name.empty() ? Sprite() : resources->GetSpriteDirect(name));
    if (size == PictureSize::Native) image->SetNativeSize();
    shown();
  };
  if (name.empty() || resources->GetSpriteDirect(name)) return show();

  image->SetSprite(Sprite());
  const Ref<PendingPicture> pending = image->Node().Add<PendingPicture>();
  resources->GetSpriteFromSpriteAtlas(sheet, {pending, [=] {
                                                pending->Destroy();
                                                show();
                                              }});
}

}  // namespace velumen
