/*
 * Shows the memories place on screen and passes the player's tap on to the manager's Remember.
 * InitializeSpecialCommandViews makes the button, cut-in and number sign, and RefreshPlace reads
 * the manager again to set them. A notice of the command then reaches
 * ExecSpecialCommandProcessOnNotice, which waits for the cut-in.
 */
#include "game/resources/language/Localized.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/kit/PlaceSign.h"
#include "game/training/places/memories/MemoriesDataManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class MemoriesPresenter : public PlacePresenter<MemoriesDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("MemoriesActionButton",
                              {this, [this] { Command([this] { return specialData().Remember(); }); }});
    cutIn = AddCutIn("MemoriesCutIn");
    numText = Instantiate<PlaceSign>(&view->actionButtons->Node());
  }

  void RefreshPlace() override {
    constexpr float kRingBegins = 221, kRingSpans = 278;  // in degrees, clockwise from the top
    const MemoriesDataManager& run = specialData();
    specialButton->SetGauge(run.MemoryGauge() / 100.0f);
    numText->Show(Localized("MEMORIES_GAUGE", run.MemoryGauge(), run.GetBorderNum()));
    specialButton->SetReady(run.IsSpecial());
    // The mark on the ring stands at the price of the next memory: a border of 20 gives -221 - 278
    // * 20 / 100 = -276.6 degrees. The cap at 100 keeps it within the ring's span.
    specialButton->button->Node().Child("border")->place.SetAngle(
        -kRingBegins - kRingSpans * std::min(run.GetBorderNum(), 100) / 100);
    if (!run.CanExec()) view->actionButtons->SetUnableButton(CommandType::Special);
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    // A notice with another first value ends here, with no cut-in to wait for.
    if (notice.value1 != MemoriesDataManager::kCutIn) co_return;
    co_await cutIn->Show(
        {.title = Localized("PLACE_NAME_MEMORY"),
         .text = LocalizedGroup("IKUSEI_SPECIAL_COMMAND_MEMORIES_CUTIN_TEXT_{0}", notice.value2),
         .picture = notice.value2 == MemoriesDataManager::kExcite ? "memory_album" : ""});
  }

  Ref<PlaceButton> specialButton;
  Ref<PlaceCutIn> cutIn;
  Ref<PlaceSign> numText;
};

const RegisterPresenter<MemoriesPresenter> registered(SpecialCommandId::Memories);

}  // namespace
}  // namespace velumen::Ikusei
