/*
 * Declares a component that owns no window of its own kind but steers a linked QxWindow, two page
 * objects and their tabs. The caller runs Initialize once and then Open for each character; the
 * three operations lead the buttons to the same methods that code can call.
 */
#pragma once

#include <memory>

#include "game/data/Ids.h"
#include "game/training/model/ParamValue.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Image;
class Label;
class QxTabButton;
class Texture;
}  // namespace velumen

namespace velumen::Ikusei {

class CharacteristicShelf;
class ParamDiagram;

/// The command "see": the mini character that the run would wake now, and on a second page how it stands.
class SeeView : public Component {
 public:
  // On closing, hideMiniChara is called before onClickSeeWindowCloseCallback, so the character is
  // already hidden when the owner hears of it.
  struct Handlers {
    Callback<> hideMiniChara;
    Callback<> onClickSeeWindowStatusTabButton;
    Callback<> onClickSeeWindowCloseCallback;
  };

  void Initialize(std::shared_ptr<Texture> miniCharaTexture, Handlers handlers);
  void Open(MissionCharaId id, const ParamValue& param);
  /// Nothing happens, and nobody is called, if it is not open.
  void Close();
  void ShowCandidate() { ShowPage(false); }
  void ShowStatus();

  void AddCharacteristic(CharacteristicId id);
  void DeleteCharacteristic(CharacteristicId id);

  Ref<Object> GetCloseButtonTransform() const { return closeButtonTransform; }
  Ref<Object> GetStatusButtonTransform() const;

 private:
  // Switches both pages and both tabs from one flag, so they cannot disagree.
  void ShowPage(bool is_status);

  Link<QxWindow> window{this, "window"};
  Link<Object> candidate{this, "candidate"};
  Link<Object> status{this, "status"};
  Link<QxTabButton> candidateTab{this, "candidateTab"};
  Link<QxTabButton> statusTab{this, "statusTab"};
  Link<Object> closeButtonTransform{this, "seeCloseButton"};
  Link<Image> magicCircle{this, "magicCircle"};
  Link<Label> charaName{this, "charaName"};
  Link<Image> rarityStar{this, "rarityStar"};
  Link<Label> description{this, "description"};
  Link<Image> miniCharaImage{this, "miniCharaImage"};
  Link<Object> questionText{this, "questionText"};
  Link<ParamDiagram> diagram{this, "diagram"};
  Link<CharacteristicShelf> shelf{this, "shelf"};
  Operation close{this, "CloseView", &SeeView::Close};
  Operation show_candidate{this, "ShowCandidate", &SeeView::ShowCandidate};
  Operation show_status{this, "ShowStatus", &SeeView::ShowStatus};

  Handlers handlers;
  // Kept from Open, because the diagram needs it later, when the status page is asked for.
  ParamValue param;
  // True from Open until the first Close after it, even while the window is still on its way out.
  bool is_open = false;
};

}  // namespace velumen::Ikusei
