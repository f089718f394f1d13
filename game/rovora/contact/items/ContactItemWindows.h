#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/contact/items/ContactItems.h"

namespace velumen {

class CellList;
class ChangeLine;
class CountChooser;
class Label;
class PresentItem;

/// A sheet that grows out of the middle, before the curtain that all of `ContactItemWindows` share.
class ContactPointWindowBase : public Component {
 public:
  void ActiveWindowAnimation();
  void InActiveWindowAnimation(Callback<> hidden = {});

 private:
  Link<Object> _window{this, "window"};
};

/// Uses an item on the beast: which one (only for contact points), how many, and what came of it.
class ContactItemWindows : public Component {
 public:
  /// Where there is nothing to use, a dialog says why.
  void OpenContactPointRecovery();
  void OpenSatietyReset();

  /// The player's records have changed.
  Event<> OnUsed;

 private:
  bool IsReset() const { return kind == ContactItemKind::ResetSatietyDegreeType; }
  /// What the item raises, and how far that goes by itself: contact points, or the feedings that are left.
  int Gauge() const;
  int GaugeMax() const;

  void OpenSelectRecoveryItem();
  void OpenConfirm(const ItemInfo& chosen);
  void DrawConfirm();
  void ShowChange(const Ref<ChangeLine>& gauge, const Ref<ChangeLine>& held, int gauge_after,
                  int held_after) const;
  void Cancel();
  void Confirm();
  Task Use(int count);
  /// Closes the sheet that is open. Without a next one the curtain goes too.
  void SwitchTo(const Ref<ContactPointWindowBase>& next);
  void Close() { SwitchTo(nullptr); }

  Link<Object> _blackCurtain{this, "blackCurtain"};
  Link<ContactPointWindowBase> select_view{this, "selectView"}, confirm_view{this, "confirmView"},
      finish_view{this, "finishView"};
  Link<CellList> list{this, "list"};
  Link<PresentItem> icon{this, "itemIcon"};
  Link<CountChooser> chooser{this, "chooser"};
  Link<Label> question{this, "question"}, remark{this, "remark"}, result{this, "result"};
  Link<ChangeLine> gauge_line{this, "gaugeLine"}, held_line{this, "heldLine"};
  Link<ChangeLine> gauge_result{this, "gaugeResult"}, held_result{this, "heldResult"};
  Operation count_changed{this, "CountChanged", &ContactItemWindows::DrawConfirm};
  Operation confirm{this, "Confirm", &ContactItemWindows::Confirm};
  Operation cancel{this, "Cancel", &ContactItemWindows::Cancel};
  Operation close{this, "CloseAll", &ContactItemWindows::Close};

  Ref<ContactPointWindowBase> open;
  ContactItemKind kind{};
  ItemInfo item;
  int gauge_before = 0;
};

}  // namespace velumen
