#include "game/home/HomeGameScreen.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Object.h"

namespace velumen {

void HomeGameScreen::FadeIn(Callback<> shown) {
  Node().SetActive(true);
  const Ref<CanvasGroup> group = Node().Find<CanvasGroup>();
  group->SetInteractable(true);
  FadeTo(group, 1, kFadeTime).Then(std::move(shown));
}

void HomeGameScreen::FadeOut(Callback<> hidden) {
  const Ref<CanvasGroup> group = Node().Find<CanvasGroup>();
  group->SetInteractable(false);  // or a last tap would open a window on a screen that is gone
  FadeTo(group, 0, kFadeTime).Then({this, [this] { Node().SetActive(false); }}).Then(std::move(hidden));
}

}  // namespace velumen
