/*
 * Puts the card name, the parameter diagram and the trait shelf into one window, and tells its
 * owner when the player closes it.
 */
#include "game/training/windows/menu/CharaInfoWindow.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/training/results/diagrams/CharacteristicShelf.h"
#include "game/training/results/diagrams/ParamDiagram.h"

namespace velumen::Ikusei {
namespace {

const Registered<CharaInfoWindow> registered;

}  // namespace

void CharaInfoWindow::Initialize(const std::string& cardName, Callback<> closed) {
  cardNameText->SetText(cardName);
  onClose = std::move(closed);
}

void CharaInfoWindow::Show(const ParamValue& param) {
  shelf->HideCharacteristicInfo();
  // The diagram is shown from the callback of Open. The parameters are copied into it, since the
  // caller's reference may be gone by then.
  Open({this, [this, param] { diagram->Show(param); }});
}

CharacteristicShelf& CharaInfoWindow::Characteristics() const { return *shelf; }

void CharaInfoWindow::OnClickClose() {
  Close();
  onClose();
}

}  // namespace velumen::Ikusei
