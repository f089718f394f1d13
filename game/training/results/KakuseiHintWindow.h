/*
 * Declares a window that lists forms to choose from and tells what each still lacks. It holds the
 * texture with the character but leaves the drawing into it to its owner, who is told through two
 * callbacks whom to show and when to stop. Initialize must therefore precede the first Show.
 */
#pragma once

#include <memory>

#include "game/data/Ids.h"
#include "game/training/model/Definitions.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Image;
class Label;
class SwipeButton;
class Texture;
}  // namespace velumen

namespace velumen::Ikusei {

/// What each of the five likeliest forms of the awakening (kakusei) still asks for.
class KakuseiHintWindow : public QxWindow {
 public:
  // None in param or none in characteristic means that nothing is lacking there.
  struct HintInfo {
    MissionCharaId id{};
    ParamType param = ParamType::None;
    CharacteristicId characteristic = CharacteristicId::none;
  };

  void Initialize(std::shared_ptr<Texture> miniCharaTexture, Callback<MissionCharaId> showHintChara,
                  Callback<> hideHintChara);
  void Show(std::vector<HintInfo> infoList);

 private:
  void OnClickHintButton(int idx);
  // The owner's callback is handed to Close and not called here.
  void OnClickOKButton() { Close(hideHintChara); }
  void Select(int idx);

  Link<Object> selectedObject{this, "selectedObject"};
  Link<Object> nonSelectedObject{this, "nonSelectedObject"};
  Link<Label> anticipationText{this, "anticipationText"};
  Link<Object> queationText{this, "queationText"};
  Link<Image> miniCharaRawImage{this, "miniCharaRawImage"};
  Link<Object> hintTexts{this, "hintTexts"};
  Link<Label> paramHintText{this, "paramHintText"};
  Link<Label> characteristicHintText{this, "characteristicHintText"};
  Link<Object> noHintText{this, "noHintText"};
  Links<SwipeButton> hintSelectButtons{this, "hintSelectButton"};
  Operation ok{this, "OK", &KakuseiHintWindow::OnClickOKButton};

  // Shares its indices with hintSelectButtons, and is replaced as a whole by each Show.
  std::vector<HintInfo> hints;
  Callback<MissionCharaId> showHintChara;
  Callback<> hideHintChara;
  // An index into hints, or -1 while nothing is chosen.
  int selectedIdx = -1;
};

}  // namespace velumen::Ikusei
