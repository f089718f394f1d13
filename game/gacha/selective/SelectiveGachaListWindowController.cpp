/*
 * Lists the targets of one selective draw and leads from each to its web page or to the window
 * that confirms its opening. Init sorts a copy of the targets and hands the list two callbacks:
 * one fills a cell, the other answers a choice.
 */
#include "game/gacha/selective/SelectiveGachaListWindowController.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/player/shops/SelectiveGachaInfo.h"
#include "game/data/tables/shops/GachaTables.h"
#include "game/gacha/selective/SelectiveGachaConfirmWindow.h"
#include "game/gacha/top/GachaWebView.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {
const Registered<SelectiveGachaListWindowController> registered;
}  // namespace

void SelectiveGachaListWindowController::Init(GachaId selection) {
  using Target = SelectiveGachaInfo::TargetGachaTitle;
  std::vector<Target> targets = DataManager::selective_gacha_info().GetInfo(selection).target_gacha_titles;
  // False sorts before true, then the lower id comes first: open 3, closed 7 and closed 5 become
  // 5, 7, 3.
  std::ranges::sort(
      targets, {}, [](const Target& target) { return std::pair(target.opened_flag, target.gacha_title_id); });

  const auto draw = [this](Object& cell, const Target& target) {
    const GachaTable::Info& gacha = DataManager::gacha_table().GetInfo(target.gacha_title_id);
    ShowPicture(cell.Child("target")->Find<Image>(), gacha.short_banner_name);
    cell.Child("target/tag")
        ->FindBelow<Label>()
        ->SetText(Localized(target.tag == 1 ? "DRAW_TAG_0" : "DRAW_TAG_1"));
    cell.Child("cover")->SetActive(target.opened_flag);
    // Replace rather than add, so a cell that is drawn again does not open the page of an earlier
    // target too.
    cell.Child("detail")->Find<QxButton>()->OnClick.Replace(
        this, [this, page = gacha.html_name] { OpenGachaWebView(page, Node().Parent()); });
  };
  // The selection is captured by value, because the choice comes after Init has returned. A target
  // that is already open gives no window.
  const auto ask = [this, selection](const Target& target) {
    if (!target.opened_flag)
      Instantiate<SelectiveGachaConfirmWindow>(Node().Parent())->Init(selection, target.gacha_title_id);
  };
  contentLoop->Show<Object>(std::move(targets), draw, {this, ask});
  Present();
}

}  // namespace velumen
