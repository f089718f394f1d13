/*
 * Binds the parts of both pages to named children, and the routine that opens the target to the
 * operation "PostGachaOpen". Init must run first, because it picks the page and stores the ids
 * that the routine sends.
 */
#pragma once

#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

/// Asks before a target is opened, or says that the item for it is lacking.
class SelectiveGachaConfirmWindow : public QxWindow {
 public:
  void Init(GachaId selection, GachaId target);

 private:
  // The operation takes a plain void method, so the routine is started here and goes on by itself.
  void PostGachaOpen() { Start(OpenTarget()); }
  Routine OpenTarget();

  Link<Object> confirmObj{this, "windowObject"};
  Link<Label> titleText{this, "title"};
  Link<Object> confirm_page{this, "confirm"};
  Link<Label> descriptionConfirm{this, "question"};
  Link<Label> gachaNameText{this, "gachaName"};
  Link<Image> eventIcon{this, "banner"};
  Link<Image> itemMiniIcon{this, "miniIcon"};
  Link<Label> values{this, "values"};
  Link<Object> shortage_page{this, "shortage"};
  Link<Label> descriptionShortage{this, "lack"};
  Link<Image> itemFrame{this, "itemFrame"};
  Link<Image> itemIcon{this, "itemIcon"};
  Link<Label> itemValueText{this, "itemCount"};
  Operation open{this, "PostGachaOpen", &SelectiveGachaConfirmWindow::PostGachaOpen};

  // Kept from Init until OpenTarget, which runs after Init has returned.
  GachaId selectionGachaTitleId{}, targetGachaTitleId{};
};

}  // namespace velumen
