/*
 * Lists titles in a scrolling loop and lets the player put one into the edited slot. `Init` copies
 * the worn pair into the loop, taps change only that copy, and `OKButton` writes it to the
 * player's data and saves. The loop also holds the titles that are owned but not yet in the stored
 * list of seen ones, and its cells draw their marks from both. Leaving by either button records
 * those titles as seen.
 */
#include "game/home/profile/TitleWindow.h"

#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/home/ShougouInfo.h"
#include "game/data/tables/rewards/ShouguoTable.h"
#include "game/home/profile/ShougouDetailWindow.h"
#include "game/home/profile/TitlePlaque.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/lists/ContentLoop.h"

namespace velumen {
namespace {

constexpr int kHiddenType = 9;

bool IsOwned(ShougouId id) { return DataManager::shougou_info().HasTitle(id); }
bool Holds(const std::vector<ShougouId>& ids, ShougouId id) { return std::ranges::count(ids, id) > 0; }

// The ids are stored as numbers joined by `#`. Pieces that are no number are skipped, so "3##x#7"
// gives 3 and 7.
std::vector<ShougouId> LoadSeenTitles() {
  const std::string stored = Util::LoadString(PPKeys::SHOUGOU_GETTING);
  std::vector<ShougouId> ids;
  for (const std::string_view piece : Split(stored, '#')) {
    if (const std::optional<int> id = TryParseInt(piece)) ids.push_back(ShougouId{*id});
  }
  return ids;
}

}  // namespace

class TitleContent : public LoopContentBase<ShougouId> {
 public:
  void Init(const Funcs& func) override {
    // The numbers are positions in the handler list that `SetShougou` passes to the loop: 0 is the
    // tap, 1 the long tap.
    Wire(Node().Find<QxButton>()->OnClick, func, 0);
    Wire(Node().Find<QxButton>()->OnLongClick, func, 1);
  }

  void Show(bool isNew, WornTitles worn) {
    IsOwned(info) ? plaque->ShowShougou(info) : plaque->ShowBlank();
    newImage->SetActive(isNew);
    first_mark->SetActive(info == worn.first);
    // A title that stands in both slots carries the first mark only.
    second_mark->SetActive(info != worn.first && info == worn.second);
  }

 private:
  Link<TitlePlaque> plaque{this, "plaque"};
  Link<Object> newImage{this, "new"};
  Link<Object> first_mark{this, "first"};
  Link<Object> second_mark{this, "second"};
};

class TitleContentLoopVertical : public ContentLoopVertical<ShougouId> {
 public:
  std::vector<ShougouId> newGetShouguList;
  WornTitles chosen;

 private:
  void ContentSetInfo(Cell& cell, const ShougouId& id) override {
    static_cast<TitleContent&>(cell).Show(Holds(newGetShouguList, id), chosen);
  }
};

const Registered<TitleWindow, TitleContent, TitleContentLoopVertical> registered;

void WornTitles::Choose(int slot, ShougouId id) {
  // Swapping here would move the empty second slot into the first.
  if (slot == 2 && id == first && second == ShougouId::none) return;
  ShougouId& own = slot == 1 ? first : second;
  ShougouId& other = slot == 1 ? second : first;
  // With 5 and 8 worn, choosing 8 for slot 1 gives 8 and 5. The other slot must take the old value
  // before `own` is overwritten.
  if (id == other) other = own;
  own = id;
}

void TitleWindow::Init(int slot, Callback<> callback) {
  nowEditShougouNum = slot;
  saved = std::move(callback);
  contentLoop->chosen = {DataManager::main_info().title_id, DataManager::main_info().title_id2};
  getButton->SetTab(isGetOnly);
  SetShougou();
}

std::vector<ShougouId> TitleWindow::ListedTitles() const {
  std::vector<ShougouId> ids;
  for (const ShouguoTable::Info& title : DataManager::shougou_table().GetAll()) {
    // Owned titles pass whichever way the filter stands. A title of the hidden type appears only
    // once it is owned, so the full list doesn't give it away.
    if (IsOwned(title.id) || (!isGetOnly && title.type != kHiddenType)) ids.push_back(title.id);
  }
  return ids;
}

void TitleWindow::SetShougou() {
  const std::vector<ShougouId> titles = ListedTitles();
  alreadyGetShouguList = LoadSeenTitles();
  for (const ShougouId id : titles) {
    // Collected once, when the window is set up. Toggling the filter later swaps only the listed
    // ids, so the marks for new titles stay.
    if (IsOwned(id) && !Holds(alreadyGetShouguList, id)) contentLoop->newGetShouguList.push_back(id);
  }
  contentLoop->Init(titles, {{this, &TitleWindow::TapShougou}, {this, &TitleWindow::LongTapShougou}});
}

void TitleWindow::TapShougou(ShougouId id) {
  // A tap on a title still to be earned explains it instead of choosing it, so `chosen` only takes
  // owned ones. For those, the explanation is on the long tap.
  if (!IsOwned(id)) return Instantiate<ShougouDetailWindow>(&Node())->NoSyougouInit(id);
  contentLoop->chosen.Choose(nowEditShougouNum, id);
  // The cells read `chosen` while they are being filled, so the marks move only when they are
  // filled again.
  contentLoop->RedrawCells();
}

void TitleWindow::LongTapShougou(ShougouId id) {
  if (IsOwned(id)) Instantiate<ShougouDetailWindow>(&Node())->SettingInit(id);
}

void TitleWindow::OnGetOnlyAppearButton() {
  isGetOnly = !isGetOnly;
  getButton->SetTab(isGetOnly);
  getButton->Node().FindBelow<Label>()->SetKey(isGetOnly ? "HOME_GAME_MENU_TITLE_GET_ONLY_ON"
                                                         : "HOME_GAME_MENU_TITLE_GET_ONLY_OFF");
  contentLoop->RefreshInfoList(ListedTitles());
}

void TitleWindow::OKButton() {
  SaveGetShougou();
  const ProfileChange change;
  DataManager::main_info().title_id = contentLoop->chosen.first;
  DataManager::main_info().title_id2 = contentLoop->chosen.second;
  Save(change);
}

void TitleWindow::CancelButton() {
  SaveGetShougou();
  Dismiss();
}

void TitleWindow::SaveGetShougou() const {
  // With nothing new the stored list is already right, and the write is spared. Otherwise the old
  // ids must go in too, since the string is replaced whole: "3#7" and a new 9 become "3#7#9".
  if (contentLoop->newGetShouguList.empty()) return;
  std::vector<int> seen;
  for (const ShougouId id : alreadyGetShouguList) seen.push_back(ToInt(id));
  for (const ShougouId id : contentLoop->newGetShouguList) seen.push_back(ToInt(id));
  Util::SaveString(PPKeys::SHOUGOU_GETTING, Join(seen, "#"));
  Util::Save();
}

}  // namespace velumen
