/*
 * Crossfades between pictures with two images: the next one fades in on `coming`, then `behind`
 * takes it over and `coming` is hidden until the following turn. One picture ends the routine
 * after its fade; several go round until `Stop` or other names.
 */
#include "game/storyselect/StoryBackground.h"

#include "engine/draw/Fades.h"
#include "engine/time/Called.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

const Registered<StoryBackground> registered;

}  // namespace

void StoryBackground::SetBackground(std::vector<std::string> names) {
  // The same names leave a running show undisturbed. `Stop` clears them, so afterwards the same
  // names start it again.
  if (names == shown) return;
  Stop();
  shown = names;
  slideshow = Start(Slideshow(std::move(names)));
}

void StoryBackground::Stop() {
  slideshow.Stop();
  shown.clear();
}

Task StoryBackground::Slideshow(std::vector<std::string> names) {
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  std::vector<Sprite> sprites;
  for (const std::string& name : names) {
    co_await Called([&](Callback<> loaded) { resources->GetSprite(name, {this, [loaded] { loaded(); }}); });
    if (Sprite sprite = resources->GetSpriteDirect(name)) sprites.push_back(std::move(sprite));
    // From here the image holds it: a walk through all chapters must not pile up their pictures.
    resources->UnloadResource(name);
  }
  if (sprites.empty()) co_return;
  const Ref<Graphic> front = Ref<Image>(coming);
  for (std::size_t turn = 0;; ++turn) {
    // A fade left from a stopped show is finished first, so its picture reaches `behind` before
    // `coming` is used again.
    CompleteTweens(front);
    const Sprite next = sprites[turn % sprites.size()];
    coming->SetSprite(next);
    coming->SetColor({1, 1, 1, 0});
    coming->Node().SetActive(true);
    co_await FadeTo(front, 1, turn == 0 ? 0.3f : 1).Then({this, [this, next] {
                                                            // `behind` gets the picture before `coming` is
                                                            // hidden, so there is no gap between them.
                                                            behind->SetSprite(next);
                                                            behind->SetColor({});
                                                            coming->Node().SetActive(false);
                                                          }});
    if (sprites.size() < 2) co_return;
    co_await Seconds(2.5);
  }
}

}  // namespace velumen
