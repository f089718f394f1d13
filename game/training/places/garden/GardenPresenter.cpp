#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/places/garden/GardenHarvestBonus.h"
#include "game/training/places/garden/GardenTerminal.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

template <class... Values>
std::string GardenText(const std::string& name, const Values&... values) {
  return Localized("IKUSEI_SPECIAL_COMMAND_GARDEN_TERMINAL_" + name, values...);
}

/// `work`: "HARVEST" or "PRUNING".
std::string GardenResultText(const std::string& work, int herbs, int buds, const std::string& more = {}) {
  const std::string message = work + "_RESULT_MESSAGE_";
  const std::string of_herbs = GardenText(message + "1", herbs), of_buds = GardenText(message + "2", buds);
  if (herbs > 0 && buds > 0) return GardenText(message + "4", of_herbs, of_buds, more);
  return GardenText(message + "3", herbs > 0 ? of_herbs : of_buds, more);
}

class GardenPresenter : public PlacePresenter<GardenDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("GardenActionButton", {this, &GardenPresenter::OnClickSpecialButton});
    panel = AddPanel("GardenPanel");
    terminal = Instantiate<GardenTerminal>(&panel->Node());
    cutIn = AddCutIn("GardenCutIn");
    panel->mainButton->OnClick.Add(this, [this] { BeginWork(&GardenTerminal::BeginHarvest); });
    panel->secondButton->OnClick.Add(this, [this] { BeginWork(&GardenTerminal::BeginPruning); });
    terminal->showHarvestListButton->OnClick.Add(this, [this] { ShowHarvest("GardenHarvestList"); });
    terminal->OnFinishHarvest.Add(
        this, [this] { Command([this] { return specialData().Harvest(); }, Panel::Waits); });
    terminal->OnFinishPruning.Add(this, [this](const std::vector<int>& slots) {
      Command([&] { return specialData().Prune(slots); }, Panel::Waits);
    });
  }

  void RefreshPlace() override {
    const int plants = specialData().GetHerbNumInGarden(), room = specialData().MaxHerbNumInGarden();
    specialButton->SetBadge(plants == 0 ? "" : std::to_string(plants));
    specialButton->SetGauge(static_cast<float>(plants) / std::max(room, 1));
    specialButton->SetReady(plants > 0 && plants == room);
  }

  // ---- The panel ----

  void OnClickSpecialButton() {
    SetDefaultBottomArea();
    OpenTerminal(panel);
  }

  void SetDefaultBottomArea() {
    terminal->Show(specialData());
    ShowButtons(true);
    SetAvailable(*panel->mainButton, specialData().CanHarvest());
    SetAvailable(*panel->secondButton, specialData().CanPruning());
    ShowCost(*panel->mainButton, specialData().HarvestCost());
    ShowCost(*panel->secondButton, specialData().PruningCost());
  }

  void ShowButtons(bool shown) {
    for (const Ref<QxButton>& button :
         std::initializer_list<Ref<QxButton>>{panel->mainButton, panel->secondButton, panel->backButton})
      button->Node().SetActive(shown);
  }

  void BeginWork(void (GardenTerminal::*begin)()) {
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
    ShowButtons(false);
    std::invoke(begin, *terminal);
  }

  // ---- Results ----

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    view->ClearBottomArea();
    switch (notice.value1) {
      case GardenDataManager::PruningFinish:
        co_await ShowPruningResult(notice.value2, notice.value3, notice.value4, notice.value5);
        terminal->HideTray();
        break;
      case GardenDataManager::HarvestFinish:
        co_await ShowWorkCutIn({.title = GardenText("HARVEST_RESULT_CUTIN_TEXT"),
                                .text = Localized("PLACE_GARDEN_HARVEST_NOTE"),
                                .picture = "greenhouse_basket"});
        terminal->ShowMessage(GardenResultText("HARVEST", notice.value2, notice.value3));
        co_await WaitTouch();
        break;
      case GardenDataManager::SetDefaultBottomArea:
        SetDefaultBottomArea();
        break;
      case GardenDataManager::Hide:
        HideTerminal();
        break;
    }
  }

  /// Every second sparkle begins late, so that neighbours take turns.
  Task ShowWorkCutIn(PlaceCutIn::Content content) {
    constexpr float kLate = 0.4f;
    terminal->ShowMessage({});
    const std::vector<Ref<Object>> sparkles = cutIn->Trimming("sparkles")->Children();
    for (std::size_t i = 1; i < sparkles.size(); i += 2) {
      sparkles[i]->SetActive(false);
      After(kLate, {sparkles[i], [late = sparkles[i]] { late->SetActive(true); }}).InRealTime();
    }
    co_await cutIn->Show(std::move(content));
  }

  Task ShowPruningResult(int herbs, int buds, int before, int after) {
    const GardenDataManager& run = specialData();
    const std::string gain = after == before ? "" : GardenText("PRUNING_RESULT_GROW_RATE", after - before);
    co_await ShowWorkCutIn({.title = GardenText("PRUNING_RESULT_CUTIN_TEXT"),
                            .text = Localized("PLACE_GARDEN_PRUNE_NOTE"),
                            .picture = "greenhouse_barrow",
                            .paper = "dream"});
    terminal->ShowMessage(GardenResultText("PRUNING", herbs, buds, gain));
    const Callback<float> show(
        this, [this](float value) { terminal->ShowGrowth(specialData().GrowthAt(static_cast<int>(value))); });
    co_await Count(before, after, 1, show).With(Ease::Linear);
    co_await WaitTouch();
    if (run.GrowthAt(after).buds == run.GrowthAt(before).buds) co_return;
    terminal->ShowMessage(GardenText("PRUNING_RESULT_GROW_RATE_MAX", run.GrowthAt(after).buds));
    co_await WaitTouch();
  }

  Ref<GardenHarvestBonus> ShowHarvest(std::string_view name) {
    const auto window = Instantiate<GardenHarvestBonus>(name, WindowLayer());
    window->Show(specialData());
    window->Present();
    return window;
  }

  Task BeforeStep(ComebackTimingType step) override {
    constexpr float kAutoWait = 3;
    if (step != ComebackTimingType::OnEndPart) co_return;
    const Ref<GardenHarvestBonus> window = ShowHarvest("GardenHarvestBonus");
    const auto is_closed = [window] { return !window || window->IsDismissed(); };
    if (data->IsPartResultAuto()) {
      co_await FirstOf(WaitPartResultAutoOrTime(kAutoWait), Until(is_closed));
      if (is_closed()) OnClickPartResultOffButton();
    }
    if (data->IsPartResultAuto()) {
      window->Dismiss();
    } else {
      SetAuto(false);
    }
    co_await Until(is_closed);
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<GardenTerminal> terminal;
  Ref<PlaceCutIn> cutIn;
};

const RegisterPresenter<GardenPresenter> registered(SpecialCommandId::Garden);

}  // namespace
}  // namespace velumen::Ikusei
