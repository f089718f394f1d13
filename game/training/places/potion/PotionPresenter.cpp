/*
 * Shows the potion gauge on the special button and brews at a tap, with no panel between. After
 * the command, its notice brings first the plate and then a message, and the choice of action is
 * repainted from the data manager. At the end of the run the brewed items are put among the rare
 * ones before the common result is shown.
 */
#include "engine/draw/Image.h"
#include "game/core/words/Texts.h"
#include "game/resources/language/Localized.h"
#include "game/training/places/kit/PlacePlate.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/potion/PotionDataManager.h"
#include "game/training/results/ResultBonus.h"

namespace velumen::Ikusei {
namespace {

class PotionPresenter : public PlacePresenter<PotionDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("PotionActionButton",
                              {this, [this] { Command([this] { return specialData().MakePotion(); }); }});
    cutIn = PlacePlate::Add("PotionCutIn", view->basicInfo->Node());
  }

  void RefreshPlace() override {
    // The fourth potion empties the gauge, so at most three are ever counted. Three flames
    // therefore show a full gauge, and the next potion is the great one; two give 2/3.
    constexpr int kSteps = PotionDataManager::makeGaugeMaximum - 1;
    const int made = specialData().PotionMakeGaugeNum();
    const Ref<Object> steps = specialButton->Node().Child("button/gaugeSteps");
    for (int i = 0; i < kSteps; ++i)
      steps->Child(i)->Find<Image>()->SetSprite(i < made ? "flame_on" : "flame_off");
    specialButton->SetGauge(static_cast<float>(made) / kSteps);
    // Ready means that the next potion is the great one and that stamina is low enough to brew it.
    specialButton->SetReady(made == kSteps && specialData().CanExec());
    if (!specialData().CanExec()) view->actionButtons->SetUnableButton(CommandType::Special);
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    // The first value is Success for the first three potions and GreatSuccess for the fourth, and
    // it picks both the plate and the text.
    const CommuResultType result{notice.value1};
    co_await ShowResultCutIn(result, cutIn->ShowCutInPlate());
    co_await ShowSystemMessage(
        Localized(result == CommuResultType::Success ? "IKUSEI_PRESENTER_POTION_NOTICE_SUCCESS"
                                                     : "IKUSEI_PRESENTER_POTION_NOTICE_GREAT_SUCCESS"),
        "#f09a2e");
  }

  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    const auto& earned = finalInfo.specialCommandResult;
    // Without a bonus the line is left out, not shown as +0.
    if (earned.magic_potion_card_exp_bonus != 0) {
      Bonus().ShowScenarioCardBonus(Localized("IKUSEI_PRESENTER_POTION_SCENARIO_RESULT_BONUS"),
                                    "+" + Util::Get3DigitSring(earned.magic_potion_card_exp_bonus));
    }
    // The result is const, so the items are added to a copy, and the base class then shows them
    // like other rare items.
    PartResultInfo::FinalInfo with_potions = finalInfo;
    std::ranges::copy(earned.magic_potion_get_items, std::back_inserter(with_potions.rare_items));
    IkuseiPresenter::ShowScenarioResult(with_potions);
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePlate> cutIn;
};

const RegisterPresenter<PotionPresenter> registered(SpecialCommandId::Potion);

}  // namespace
}  // namespace velumen::Ikusei
