#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"

namespace velumen {
class CanvasGroup;
class Image;
}  // namespace velumen

namespace velumen::Ikusei {

/// A place's name, which drops in over the cut-in of a lesson's result when that shows the place's command.
///
///     <PlacePlate place="spark" text="PLACE_NAME_SPARK"/>
///
///     plate = PlacePlate::Add("HiramekiCutIn", view->basicInfo->Node());
///     co_await ShowResultCutIn(result, plate->ShowCutInPlate());
class PlacePlate : public Component {
 public:
  /// Behind the header, from under which it comes.
  static Ref<PlacePlate> Add(std::string_view name, Object& header);

  void Build() override;
  /// Gives what hides it at once.
  Callback<> ShowCutInPlate();

 private:
  void SkipCutInPlate();

  Setting<std::string> place{this, "place"};
  Link<CanvasGroup> cutInPlate{this, "cutInPlate"};
  Link<Image> medallion{this, "medallion"};
  Link<Image> prop{this, "prop"};
  Tween showing;
};

}  // namespace velumen::Ikusei
