/*
 * Builds each tween from a getter and a setter of its target. Change handles properties of the
 * component itself, and Shade handles named values in a graphic's material. The public functions
 * only choose the pair of methods, by the type of the value.
 */
#include "engine/draw/Fades.h"

#include "engine/draw/Material.h"

namespace velumen {
namespace {

template <class Target, class T>
Tween Change(const Ref<Target>& target, T (Target::*get)() const, void (Target::*set)(T), T to,
             float seconds) {
  // The lambdas hold their own copies of the reference and the method pointers, since they run
  // long after this call has returned.
  return Animate(target, [=] { return (*target.*get)(); }, [=](T now) { (*target.*set)(now); }, to, seconds);
}

template <class T>
Tween Shade(const Ref<Graphic>& graphic, T (Material::*get)(std::string_view) const, std::string name, T to,
            float seconds) {
  // The name is copied too, as the caller's text may be gone by then. The material is fetched anew
  // at each step, not held.
  return Animate(
      graphic, [=] { return (graphic->GetMaterial().*get)(name); },
      [=](T now) { graphic->GetMaterial().Set(name, now); }, to, seconds);
}

}  // namespace

Tween FadeTo(const Ref<Graphic>& graphic, float alpha, float seconds) {
  return Change(graphic, &Graphic::Alpha, &Graphic::SetAlpha, alpha, seconds);
}
Tween FadeTo(const Ref<CanvasGroup>& group, float alpha, float seconds) {
  return Change(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha, seconds);
}
Tween TintTo(const Ref<Graphic>& graphic, Color color, float seconds) {
  return Change(graphic, &Graphic::GetColor, &Graphic::SetColor, color, seconds);
}
Tween FillTo(const Ref<Image>& image, float amount, float seconds) {
  return Change(image, &Image::FillAmount, &Image::SetFillAmount, amount, seconds);
}
Tween ShadeTo(const Ref<Graphic>& graphic, std::string_view name, float value, float seconds) {
  return Shade(graphic, &Material::Number, std::string(name), value, seconds);
}
Tween ShadeTo(const Ref<Graphic>& graphic, std::string_view name, Color value, float seconds) {
  return Shade(graphic, &Material::ColorOf, std::string(name), value, seconds);
}

}  // namespace velumen
