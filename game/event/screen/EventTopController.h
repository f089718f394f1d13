#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/templates/Link.h"

namespace velumen {

class EventTopViewBase;
class Image;

/// The event's top: its background, the view for its kind, and the buttons that all views have.
class EventTopController : public Component {
 public:
  std::vector<std::string> GetLoadFileNames();
  void InitEventTop();
  void Refresh();

  const Sprite& GetBg() const;
  void SetBg(Sprite sprite);
  /// By chance, where the event has several.
  static std::string DrawBackgroundName();
  /// A re-run of one event has a logo of its own.
  static std::string LogoName();

  void OnBackButton();
  void OnRuleButton();
  void OnSpecialEffectCardButton();
  void OnRankingButton();
  void OnRewardListButton();
  void OnEventStoryButton();

 private:
  Ref<EventTopViewBase> GetActualEventTopView();
  static void CheckEventTutorialWindow();

  Link<Image> backgroundImage{this, "backgroundImage"};
  Link<Object> views{this, "views"};
  TemplateLink specialCardDetailWindow{this, "specialCardDetailWindow"};
  Ref<EventTopViewBase> targetView;
};

}  // namespace velumen
