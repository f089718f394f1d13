/*
 * Draws rows of choices and keeps two ids apart from them, the framed one and the one being
 * played. Changing either redraws the cells, and ContentSetInfo compares a row's id with both, so
 * the marks do not depend on a row's position when the list is filtered or sorted anew.
 */
#include "game/home/display/ChoiceList.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/resources/content/ResourceManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<ChoiceCell, ChoiceList> registered;

}  // namespace

void ChoiceCell::Init(const Funcs& func) {
  // A list with a single callback gets no long press; its rows must be owned, as a click on an
  // unowned one asks for index 1.
  button->long_click = func.size() > kDescribe;
  button->OnClick.Add(this, [this, func] { func.at(info.owned ? kChoose : kDescribe)(info); });
  Wire(button->OnLongClick, func, kDescribe);
  if (playButton) Wire(playButton->OnClick, func, kPlay);
}

void ChoiceCell::SetItemInfo(bool isSelect, bool isPlaying) {
  icon->SetSprite(ResourceManager::Instance()->GetSpriteDirect(info.icon));
  frame->SetActive(isSelect);
  shadow->SetActive(!info.owned);
  if (nameText) nameText->SetText(info.name);
  if (playButton) playButton->TargetImage()->SetSprite(isPlaying ? "button_pause" : "button_play");
}

void ChoiceList::Select(int id) {
  selected = id;
  RedrawCells();
}

void ChoiceList::SetPlaying(int id) {
  playing = id;
  RedrawCells();
}

void ChoiceList::ContentSetInfo(Cell& cell, const Choice& row) {
  dynamic_cast<ChoiceCell&>(cell).SetItemInfo(row.id == selected, row.id == playing);
}

}  // namespace velumen
