#pragma once

#include <string>
#include <vector>

#include "engine/objects/SingletonComponent.h"
#include "game/ui/tutorials/TutorialOverlay.h"

namespace velumen {

class CanvasGroup;

/// A tutorial without a guide: each step writes its texts on the curtain. It destroys itself at the end.
///
///     DataManager::InitTutorialController(
///         {{.text = {Localized("SHOP_HINT")}, .text_pos = {{0, 200}}, .highlight_images = {buy}}}, screen);
class TextTutorialController : public SingletonComponent<TextTutorialController, TutorialOverlay> {
 public:
  /// One step. Positions count from the middle of the parent.
  struct Info {
    std::vector<std::string> text;
    std::vector<Vec2> text_pos;
    /// A "…" at each of these leads from a text to its thing. They show only beside a text.
    std::vector<Vec2> point_pos;
    std::vector<float> point_rotation;
    bool show_curtain = true;
    Vec2 arrow_pos;
    /// Anything but `up` points down.
    PosRef arrow_pos_ref = PosRef::up;
    Controls highlight_images;
    bool return_all_images = false;
    /// Only the lifted controls take taps; the feature calls `SkipToNextPass`.
    bool restrict_tap_highlight = false;
    /// The tutorial closes as soon as this step stands.
    bool close_end = false;
    Callback<> click_callback;  ///< when the step stands
    Callback<> start_callback;  ///< before anything else
  };

  void Init(std::vector<Info> steps);
  void AddInfo(const std::vector<Info>& steps);
  void CloseWin() override;

 private:
  bool HasPass() override { return index < std::ssize(info); }
  Task Pass() override;
  Tween FadeTexts(float alpha, float seconds);
  void WriteTexts(const Info& step);

  Link<CanvasGroup> text_parent_group{this, "texts"};
  TemplateLink text_prefab{this, "hint"};
  TemplateLink point_prefab{this, "point"};
  std::vector<Info> info;
};

namespace DataManager {
/// While one is still being read, a second is refused.
void InitTutorialController(std::vector<TextTutorialController::Info> steps, const Ref<Object>& parent);
}  // namespace DataManager

}  // namespace velumen
