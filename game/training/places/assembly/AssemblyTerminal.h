#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/training/places/assembly/AssemblyDataManager.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Image;
class Label;
class SwipeMoveButton;
}  // namespace velumen

namespace velumen::Ikusei {

class PlaceSign;

/// The stage of the machine's panel. Parts are dragged from the drawers onto the whale; a tap tells what one
/// does.
class AssemblyTerminal : public Component {
 public:
  using PartsType = AssemblyDataManager::PartsType;
  Event<PartsType> OnPartsDesc;
  Event<PartsType, Vec2> OnPartsAssembly;

  void Build() override;
  void OnDisable() override { running.Kill(); }
  void Show(const AssemblyDataManager& run);
  void SetMyPartsNum(const AssemblyDataManager& run);
  void SetFavorableTurn(int lucky);
  /// It moves there if the panel is open.
  void SetAccident(int percent);

 private:
  void ReleasePartsButton(int index, Vec2 home, Vec2 pos);
  void ShowMachine(const AssemblyDataManager& run);
  void ShowButtons(const AssemblyDataManager& run);
  float GaugeSeconds() const;

  Link<Object> key{this, "key"};
  Link<Object> tail{this, "tail"};
  Link<Object> spout{this, "spout"};
  Link<Object> workArea{this, "workArea"};
  TemplateLink placed{this, "placed"};
  Link<Image> zone{this, "zone"};
  Link<Object> pointer{this, "pointer"};
  Link<Label> pointerNumText{this, "pointerNumText"};
  Link<PlaceSign> state{this, "state"};
  Link<PlaceSign> favorable{this, "favorable"};
  Links<Object> drawers{this, "drawer"};
  Links<SwipeMoveButton> partsButtons{this, "partsButton"};
  std::optional<Vec2> touchPos;
  Tween running;
};

/// What one level of part does, and how much it risks.
class AssemblyPartsDetailWindow : public QxWindow {
 public:
  void Show(const AssemblyDataManager& run, AssemblyDataManager::PartsType parts);

 private:
  Link<Image> partsImage{this, "partsImage"};
  Link<Label> levelText{this, "levelText"};
  Link<Label> numText{this, "numText"};
  Link<Label> effectText{this, "effectText"};
  Link<Label> accidentText{this, "accidentText"};
};

/// What the running machine does, a row for each level in it.
class AssemblyActivatedWindow : public QxWindow {
 public:
  void Show(const AssemblyDataManager& run);

 private:
  Link<Object> effects{this, "effects"};
  TemplateLink effect{this, "effect"};
};

}  // namespace velumen::Ikusei
