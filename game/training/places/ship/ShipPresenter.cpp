/*
 * Ties a run at the ship to its button, terminal, cut-in, plate and sign on the training screen.
 * The special button opens the terminal, a tap on a way only stores it in chosen, and the main
 * button then sends that way as the command; the second button sends the wait at once. The notice
 * that follows decides which cut-in plays, and RefreshPlace draws the button and sign from the
 * run's present state. At the end of the scenario the place's own drops are sorted into the normal
 * and rare lists.
 */
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/places/kit/PlacePlate.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/kit/PlaceSign.h"
#include "game/training/places/ship/ShipTerminal.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class ShipPresenter : public PlacePresenter<ShipDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("ShipActionButton", {this, &ShipPresenter::OnClickSpecialButton});
    panel = AddPanel("ShipTerminal");
    cutIn = AddCutIn("ShipCutIn");
    plate = PlacePlate::Add("ShipPlate", view->basicInfo->Node());
    sign = Instantiate<PlaceSign>(&view->actionButtons->Node());
    terminal = panel->Node().Find<ShipTerminal>();
    terminal->OnWay.Add(this, [this](ShipCommandParttern way) {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
      // The assignment inside the call keeps the way that is lit and the way that the main button
      // sends the same.
      terminal->ShowWays(specialData(), chosen = way);
    });
    panel->mainButton->OnClick.Add(this, [this] { PickUp(chosen); });
    panel->secondButton->OnClick.Add(this, [this] { PickUp(ShipCommandParttern::PickWait); });
  }

  void RefreshPlace() override {
    const ShipDataManager& run = specialData();
    // A wait shows only while no item is in use, the same condition by which the run holds its
    // gauge.
    const bool waits = run.IsPickWait() && !run.IsInUse();
    // Without the cast the division would be between integers and give 0 for every gauge below the
    // maximum; 30 of 120 gives 0.25.
    specialButton->SetGauge(static_cast<float>(run.SpecialCommandGauge()) / ShipDataManager::maxGauge,
                            ToneOf(run.GetCurrentCommandRank()));
    specialButton->SetGaugeLine(waits);
    specialButton->SetBadge(Format("{0}°", run.SpecialCommandGauge()), waits ? "amber" : "cream");
    specialButton->SetReady(waits);
    sign->Show(run.IsInUse()
                   ? Localized("SHIP_USING", DataManager::item_table().GetInfo(run.GetMainItemInfo().id).name)
                   : "");
    if (!run.IsEnableSpecialButton()) view->actionButtons->SetUnableButton(CommandType::Special);
  }

  void OnClickSpecialButton() {
    terminal->ShowItems(specialData());
    // Every opening starts without a choice, so a way tapped in an earlier visit is not sent by
    // the main button.
    terminal->ShowWays(specialData(), chosen = ShipCommandParttern::None);
    OpenTerminal(panel);
  }

  void PickUp(ShipCommandParttern way) {
    Command([&] { return specialData().PickUp(way); });
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    view->ClearBottomArea();
    if (notice.value2 == ShipDataManager::kWaited) {
      co_await cutIn->Show({.title = Localized("SHIP_WAIT"), .text = Localized("SHIP_WAIT_DOUBLES")});
      co_return;
    }
    // Whatever is neither a wait, a haul nor a hit plays as a failure, so a further Result would
    // need its own branch here.
    const CommuResultType result = notice.value2 == ShipDataManager::kHauled ? CommuResultType::Success
                                   : notice.value2 == ShipDataManager::kThrowHit
                                       ? CommuResultType::GreatSuccess
                                       : CommuResultType::Failed;
    co_await ShowResultCutIn(result, plate->ShowCutInPlate());
  }

  // The server lists the place's normal drops, then its rare ones; it may list fewer than the run has
  // counted.
  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    PartResultInfo::FinalInfo info = finalInfo;
    const int normal = specialData().ShipDropNumN(), all = normal + specialData().ShipDropNumR();
    const std::vector<RewardInfo>& hauled = finalInfo.specialCommandResult.ship_get_items;
    // With 2 normal drops and 1 rare one counted, entries 0 and 1 go to the normal list and entry
    // 2 to the rare one. If the server lists only two, the loop ends there and no rare one is
    // added.
    for (int i = 0; i < all && i < std::ssize(hauled); ++i)
      (i < normal ? info.normal_items : info.rare_items).push_back(hauled[i]);
    IkuseiPresenter::ShowScenarioResult(info);
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<ShipTerminal> terminal;
  Ref<PlaceCutIn> cutIn;
  Ref<PlacePlate> plate;
  Ref<PlaceSign> sign;
  ShipCommandParttern chosen = ShipCommandParttern::None;
};

const RegisterPresenter<ShipPresenter> registered(SpecialCommandId::Ship);

}  // namespace
}  // namespace velumen::Ikusei
