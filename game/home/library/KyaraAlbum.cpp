/*
 * Shows an album as a scrolling list of cells, with its count, its sort and its filter state. The
 * subclasses supply the ids and entries, and this code does the rest. The album's filter is kept
 * outside it, in `FilterOfAlbum`: both the direction button and the filter window change it there,
 * and `CalculateShiborikomiAndSort` then rebuilds the page from it. A tap on a cell reaches
 * `ShowShousai`, which opens details or a notice.
 */
#include "game/home/library/KyaraAlbum.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/cards/cells/CardFace.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/filters/ZukanShibori.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {

/// A cell of either album.
class KyaraZukanIcon : public LoopContentBase<int> {
 public:
  // Function 0 is the first one handed to `ContentLoop::Init`, which is `ShowShousai`.
  void Init(const Funcs& func) override { Wire(Node().Find<QxButton>()->OnClick, func, 0); }

  // A cell with a `face` draws the card from its row's id and ignores `icon`. Otherwise the
  // picture `icon` is shown, at half brightness if not possessed.
  void Show(const std::string& icon, bool isPossession) {
    if (face) {
      face->Show(CardId{info});
      face->SetText(Localized("LIBRARY_NUMBER", info));
      return face->SetMask(!isPossession);
    }
    const float light = isPossession ? 1 : 0.5f;
    mini_icon->SetSprite(ResourceManager::Instance()->GetSpriteDirect(icon));
    mini_icon->SetColor({light, light, light, 1});
  }

 private:
  // One of them.
  OptionalLink<CardFace> face{this, "face"};
  OptionalLink<Image> mini_icon{this, "icon"};
};

const Registered<KyaraZukanIcon> registered;

KyaraAlbum::KyaraAlbum(Kind kind) : kind(kind) {}

void KyaraAlbum::Init(const Ref<Object>& windows) {
  // Set first, since the filter window and the details of mini characters open below it.
  shousaiParent = windows;
  ContentLoop::Init({}, {{this, &KyaraAlbum::ShowShousai}});
  CalculateShiborikomiAndSort();
}

void KyaraAlbum::ContentSetInfo(Cell& cell, const int& id) {
  const Entry entry = EntryOf(id);
  static_cast<KyaraZukanIcon&>(cell).Show(entry.icon, entry.isPossession);
}

// The list must be refreshed before the empty notice and the count, as both read `InfoList`.
void KyaraAlbum::CalculateShiborikomiAndSort() {
  const ZukanShibori& filter = FilterOfAlbum(kind.type);
  sort_jum_img->SetSprite(sort_jun_spr.at(filter.jun_direction ? 0 : 1));
  sort_text->SetKey(kind.sort_label + std::to_string(static_cast<int>(filter.type_sort)));
  ShiborikomiTab->SetTab(filter.shibori_check);
  RefreshInfoList(SortedIds(filter));
  no_shibori_card_text->SetActive(InfoList().empty());
  DisplayCardCount();
}

// Counts what is obtained among the listed rows, against all that is released: a filter that
// leaves 10 rows with 4 obtained, out of 200 released, gives "4/200".
void KyaraAlbum::DisplayCardCount() {
  const auto obtained = std::ranges::count_if(InfoList(), [this](int id) { return EntryOf(id).obtained; });
  card_count_text->SetText(Format("{0}/{1}", static_cast<int>(obtained), ReleasedCount()));
}

void KyaraAlbum::ClickSortJun() {
  FilterOfAlbum(kind.type).jun_direction ^= true;
  CalculateShiborikomiAndSort();
}

void KyaraAlbum::OpenShiboriWin(int tab_id) {
  // The page is rebuilt when the window has confirmed; until then the list keeps to the old
  // filter.
  Instantiate<ZukanShiboriWin>(shousaiParent)
      ->Init({this, &KyaraAlbum::CalculateShiborikomiAndSort}, tab_id, kind.type);
}

// Goes by `isPossession` and not by `obtained`, so a cell that counts can still answer with the
// notice.
void KyaraAlbum::ShowShousai(int id) {
  const Entry entry = EntryOf(id);
  if (entry.isPossession) return AskForDetails(id);
  ErrorWinInfo notice = QuietNotice(Localized(kind.not_have_title), "<size=23>\n" + entry.name + "\n</size>");
  notice.Button1SE = CommonSE::cancel;
  ErrorManager::Instance()->InstanceWindow(notice);
}

}  // namespace velumen
