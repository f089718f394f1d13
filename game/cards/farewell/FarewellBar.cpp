/*
 * Draws the state of a choice of cards and passes its buttons on as events. Show keeps its own
 * copy of the rows, and the confirmation later gets that copy, so the owner must call Show after
 * each change of the choice. The bar never alters the choice itself; OnClear and OnSold ask the
 * owner to do so.
 */
#include "game/cards/farewell/FarewellBar.h"

#include "engine/text/Label.h"
#include "game/cards/farewell/PartnerWakareCheckWin.h"
#include "game/cards/farewell/SugarRow.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

const Registered<FarewellBar> registered;

}  // namespace

Object& FarewellBar::Window() const { return Node().FindAbove<QxWindow>()->Node(); }

void FarewellBar::Show(std::vector<int> chosen_row_ids) {
  row_ids = std::move(chosen_row_ids);
  sugar->Show(CardRules::SugarFor(row_ids));
  count->SetText(Format("{0}/{1}", row_ids.size(), CardRules::kWakareSelectLimit));
  wakareButton->SetEnabled(!row_ids.empty());
  // The mask is the reverse of the button: with no rows it covers a disabled button.
  wakareButton->Node().Child("mask")->SetActive(row_ids.empty());
}

void FarewellBar::OpenWakareTutorial(const char* text_key) {
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::CardWakare)) return;
  const Ref<Object> stage = Window().Parent(), panel = sugar->Node().Parent();
  // The panel's lower edge goes through world space into the stage's, where text and arrow are
  // placed. An edge at -300 puts the arrow at -340 and the text at -430.
  const float below = stage->place.FromWorld(panel->place.ToWorld(panel->place.Bounds().min)).y;
  DataManager::InitTutorialController(
      {{.text = {Localized(text_key)},
        .text_pos = {{0, below - 130}},
        .point_pos = {{0, below - 40}},
        .point_rotation = {90},
        .highlight_images = {panel},
        .click_callback = {this, [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::CardWakare); }}}},
      stage);
}

void FarewellBar::OpenWakareCheckWin() {
  Instantiate<PartnerWakareCheckWin>(&Window())->Init(row_ids, {this, [this] { OnSold.Fire(); }});
}

}  // namespace velumen
