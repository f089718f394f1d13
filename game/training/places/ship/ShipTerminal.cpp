/*
 * Draws the ship's panel from the run passed to each call, and keeps no state of the game itself.
 * ShowItems fills the net and the water, ShowWays the two ways, the gauge and the buttons with
 * their costs. A tap on a way changes nothing here: it fires OnWay, and the listener is expected
 * to call ShowWays again with the new choice.
 */
#include "game/training/places/ship/ShipTerminal.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/core/words/Texts.h"
#include "game/data/RewardDisplay.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/RewardCells.h"

namespace velumen::Ikusei {

namespace {

const Registered<ShipTerminal> registered;

constexpr ItemID kMoney{1};
/// From low to high, for the ranks and for the chance of a throw.
constexpr const char* kTones[] = {"blue", "green", "amber", "coral"};

}  // namespace

// Rank0 is -1 and is clamped to 0, so an empty tide has the same blue as Rank1; Rank4 is 3 and
// gives coral.
const char* ToneOf(ShipCommandRank rank) { return kTones[std::clamp(ToInt(rank), 0, 3)]; }

void ShipTerminal::Build() {
  // The position of a button is cast to the way it stands for, so the buttons must keep the order
  // of the enum: 0 for CostStamina, 1 for RandomParam.
  for (int i = 0; i < std::ssize(ways); ++i)
    ways[i]->OnClick.Add(this, [this, i] { OnWay.Fire(ShipCommandParttern{i}); });
}

void ShipTerminal::OnEnable() {
  // Starting at -3 and turning to 3 lets the net swing evenly to both sides. The loop has no end
  // of its own, which is why OnDisable kills it.
  net->place.SetAngle(-3);
  swinging = TurnTo(net, 3, 1.6f).With(Ease::InOutSine).Looping(-1, Loop::ThereAndBack);
}

void ShipTerminal::ShowItems(const ShipDataManager& run) {
  const ShipDataManager::PickItem main = run.GetMainItemInfo();
  const ItemTable::Info& row = DataManager::item_table().GetInfo(main.id);
  ShowPicture(mainItem, DataManager::GetItemSpriteFileName(main.id));
  mainItemName->SetText(main.id == kMoney ? Util::Get3DigitSring(main.count) + " " + row.name : row.name);
  mainItemDescription->SetText(row.effect_description);
  doubleObj->SetActive(run.IsPickWait());
  // An item in use keeps the colour of the rank it was picked up at, since the tide goes on
  // changing after that.
  mainItemStateFrame->SetSprite(
      Format("place_chip_{0}", ToneOf(run.IsInUse() ? run.PickedRank() : run.GetCurrentCommandRank())));
  mainItemStateFrame->Node().FindBelow<Label>()->SetText(
      Localized(run.IsInUse() ? "SHIP_IN_USE" : "SHIP_AFLOAT"));

  // The buoys of the last call have to go first, or each opening of the panel would add another
  // set.
  for (const Ref<Object>& old : subItemParent->Children()) old->Destroy();
  // The period grows before each use, so the buoys take 1.23, 1.36, 1.49 seconds and so on, and
  // drift out of step with each other.
  for (float period = 1.1f; const ShipDataManager::PickItem& item : run.GetSubItemInfo()) {
    const auto cell = buoy.Make<QxButton>(subItemParent);
    const Ref<Object> floating = cell->Node().Child("float");
    ShowPicture(floating->Child("icon")->Find<Image>(), DataManager::GetItemSpriteFileName(item.id));
    floating->Child("amount")->SetActive(item.count > 1);
    floating->FindBelow<Label>()->SetText(std::to_string(item.count));
    MoveToY(floating, 6, period += 0.13f).With(Ease::InOutSine).Looping(-1, Loop::ThereAndBack);
    // The id is copied into the handler because the list behind item is gone once the loop ends.
    cell->OnLongClick.Add(this, [id = item.id] { DataManager::OpenItemInfo(id); });
  }
}

void ShipTerminal::ShowWays(const ShipDataManager& run, ShipCommandParttern chosen) {
  using enum ShipCommandParttern;
  if (run.IsInUse()) chosen = run.PickedParttern();
  for (const ShipCommandParttern way : {CostStamina, RandomParam}) {
    QxButton& button = *ways.at(ToInt(way));
    const auto title = button.Node().Child("title")->Find<Label>(),
               terms = button.Node().Child("terms")->Find<Label>();
    const bool is_lit = way == chosen;
    button.TargetImage()->SetSprite(is_lit ? "row_chosen" : "row_night_plain");
    title->SetColor(StyleColor(is_lit ? "ink" : "cream"));
    // The first match wins: a throw stays cream even when lit, and coral for a price that can't be
    // paid appears only on a haul that isn't lit.
    terms->SetColor(StyleColor(way == RandomParam             ? "cream"
                               : is_lit                       ? "inkSoft"
                               : !run.CanPay(run.CostOf(way)) ? "coral"
                                                              : "creamSoft"));
    terms->SetText(way == CostStamina ? Localized("PLACE_COSTS_STAMINA", -run.CostOf(way).stamina)
                                      : Localized("SHIP_THROW_RATE", run.PickGreatSuccessRate()));
    // The lit way keeps its available look even when it isn't allowed, as with an item in use;
    // whether it can be tapped follows from Allows alone.
    SetAvailable(button, run.Allows(way) || is_lit);
    button.SetEnabled(run.Allows(way));
  }
  const int rate = run.PickGreatSuccessRate();
  // Each comparison adds 0 or 1, so a rate of 60 gives tone 0, 70 gives 1, 90 gives 2 and 100
  // gives 3.
  greatSuccessTextBack->SetSprite(Format("place_chip_{0}", kTones[(rate > 60) + (rate > 80) + (rate > 90)]));
  randomTargetParam->SetSprite(IkuseiUtil::LessonPicture("lesson_", run.PickRandomTargetParam()));

  const auto panel = Node().Find<PlacePanel>();
  panel->SetGauge(run.SpecialCommandGauge(), ShipDataManager::maxGauge, ToneOf(run.GetCurrentCommandRank()));
  // With an item in use both flags are false; during a wait only the second is, since a wait can't
  // be asked for twice.
  panel->ShowButtons(!run.IsInUse(), !run.IsInUse() && !run.IsPickWait());
  SetAvailable(*panel->mainButton, run.Allows(chosen));
  SetAvailable(*panel->secondButton, run.Allows(PickWait));
  // None has no price to look up, so an empty cost is shown until a way is chosen.
  ShowCost(*panel->mainButton, chosen == None ? CommandCost() : run.CostOf(chosen));
  ShowCost(*panel->secondButton, run.CostOf(PickWait));
}

}  // namespace velumen::Ikusei
