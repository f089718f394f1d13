/*
 * Draws the machine's panel from AssemblyDataManager and turns touches on the drawers into events.
 * It changes nothing in the run: a release fires OnPartsDesc or OnPartsAssembly, and the owner
 * acts on it and calls Show() or one of the smaller setters again. Show() rebuilds the picture,
 * gauge, drawers, buttons and signs from the data, so it may be called at any time and in any
 * state. The two windows at the end are filled once from the same data and then presented.
 */
#include "game/training/places/assembly/AssemblyTerminal.h"

#include <cmath>

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/places/kit/PlaceSign.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/training/turn/ActionButtonsView.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/gestures/SwipeMoveButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<AssemblyTerminal, AssemblyPartsDetailWindow, AssemblyActivatedWindow> registered;

// The area in which a drop counts. Y grows upwards here, so the top has the larger value.
constexpr Vec2 kWorkAreaLeftTop{-296.3f, 220.7f}, kWorkAreaRightBottom{296.87f, -156.81f};
// The pointer's x at 0 and at 100 percent.
constexpr float kPointerLeft = -308.1f, kPointerRight = 308;
constexpr float kTapWithin = 10;

std::string PictureOf(AssemblyDataManager::PartsType parts) {
  return Format("machine_part_{0}", ToInt(parts));
}

}  // namespace

// ---- Dragging ----

void AssemblyTerminal::Build() {
  for (int i = 0; i < std::ssize(partsButtons); ++i) {
    // Taken before any drag, and captured by value, so that a button finds its way back wherever
    // it is released.
    const Vec2 home = partsButtons[i]->Node().place.Anchored();
    partsButtons[i]->Initialize({this, [this](Vec2 pos) { touchPos = pos; }},
                                {this, [this, i, home](Vec2 pos) { ReleasePartsButton(i, home, pos); }});
  }
}

void AssemblyTerminal::ReleasePartsButton(int index, Vec2 home, Vec2 pos) {
  // The button goes home first, whatever the release turns out to be. A release outside the work
  // area that is no tap does nothing more.
  partsButtons[index]->Node().place.SetAnchored(home);
  // A tap between two frames reports no beginning, and the place of the drag before it.
  const Vec2 moved = pos - std::exchange(touchPos, std::nullopt).value_or(pos);
  // The limit counts as a tap: a move of (6, 8) is exactly 10 and opens the description, while (8,
  // 8) is about 11.3 and is a drop. The exchange above has emptied touchPos, so the next release
  // cannot be measured from this start.
  if (std::hypot(moved.x, moved.y) <= kTapWithin) {
    IkuseiSoundManager::PlaySE(CommonSE::tap);
    OnPartsDesc.Fire(PartsType{index + 1});
  } else if (pos.x > kWorkAreaLeftTop.x && pos.x < kWorkAreaRightBottom.x && pos.y > kWorkAreaRightBottom.y &&
             pos.y < kWorkAreaLeftTop.y) {
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameAssembly);
    OnPartsAssembly.Fire(PartsType{index + 1}, pos);
  }
}

// ---- Showing ----

void AssemblyTerminal::Show(const AssemblyDataManager& run) {
  SetAccident(run.AccidentPercent());
  // The zone covers the gauge from its beginning up to 100, so a zone that begins at 60 fills 0.4
  // of it.
  FillTo(zone, (100 - run.AccidentZone()) / 100.0f, GaugeSeconds());
  SetMyPartsNum(run);
  ShowMachine(run);
  ShowButtons(run);
  // Running is asked before assembling, and the hint to drag is left for a machine that is
  // neither.
  state->Show(run.IsOperating()    ? Localized("IKUSEI_SPECIAL_COMMAND_ASSEMBLY_TERMINAL_OPERATION_NUM_TEXT",
                                               run.OperationRemainingTurnNum())
              : run.IsAssembling() ? Localized("IKUSEI_SPECIAL_COMMAND_ASSEMBLY_TERMINAL_ASSEMBLING_NUM_TEXT",
                                               run.AssemblingPartsList().size())
                                   : Localized("ASSEMBLY_DRAG"));
  SetFavorableTurn(run.FavorableRemainingNum());
}

void AssemblyTerminal::SetFavorableTurn(int lucky) {
  favorable->Show(lucky > 0 ? Localized("IKUSEI_SPECIAL_COMMAND_ASSEMBLY_TERMINAL_FAVORABLE_NUM_TEXT", lucky)
                            : "");
}

// A gauge that is not on screen jumps to its value; one that is seen slides.
float AssemblyTerminal::GaugeSeconds() const { return Node().IsSwitchedOn() ? 0.3f : 0; }

void AssemblyTerminal::SetAccident(int percent) {
  pointerNumText->SetText(std::to_string(percent));
  // 25 percent lies a quarter of the way, at about -154. std::lerp does not clamp, so a percent
  // beyond 0 to 100 would leave the gauge.
  MoveToX(pointer, std::lerp(kPointerLeft, kPointerRight, percent / 100.0f), GaugeSeconds());
}

// Also called alone by the presenter when a machine has fallen apart, so it must leave the picture
// and the gauge as they are. Drawer i and button i both belong to level i + 1.
void AssemblyTerminal::SetMyPartsNum(const AssemblyDataManager& run) {
  for (int i = 0; i < std::ssize(partsButtons); ++i) {
    const PartsType parts{i + 1};
    drawers.at(i)->FindBelow<Label>()->SetText(run.Held(parts) > 0 ? Format("×{0}", run.Held(parts)) : "");
    partsButtons[i]->Node().Find<Image>()->SetTakesTouches(run.CanPlace(parts));
    SetGrey(partsButtons[i]->Node(), !run.CanPlace(parts));
  }
}

void AssemblyTerminal::ShowMachine(const AssemblyDataManager& run) {
  constexpr float kBeat = 0.8f;
  for (const Ref<Object>& old : workArea->Children()) old->Destroy();
  // The sign of the turn flips with each part and carries over from the first list to the second,
  // so neighbours spin in opposite directions: -360, 360, -360.
  for (float way = 360; const auto* list : {&run.AssembledPartsList(), &run.AssemblingPartsList()}) {
    for (const auto& [parts, pos] : *list) {
      const auto image = placed.Make<Image>(workArea);
      image->SetSprite(PictureOf(parts));
      image->Node().place.SetAnchored(pos);
      if (run.IsOperating()) SpinTo(&image->Node(), way = -way, 6).With(Ease::Linear).Looping(-1);
    }
  }
  spout->SetActive(run.IsOperating());
  // Killed before the early return, so that a machine that has stopped does not go on wagging and
  // a second Show() does not leave two loops on the same objects.
  running.Kill();
  if (!run.IsOperating()) return;
  // A killed loop stops anywhere in its swing. Both start from a fixed pose, or the next loop
  // would swing between the wrong ends.
  tail->place.SetAngle(-10);
  key->place.SetScaleX(1);
  running = Sequence(this)
                .Insert(0, TurnTo(tail, 10, kBeat).With(Ease::InOutSine))
                .Insert(0, ScaleToX(key, -1, kBeat).With(Ease::InOutSine))
                .Looping(-1, Loop::ThereAndBack);
}

// From the first part on there is only more parts, or the end.
void AssemblyTerminal::ShowButtons(const AssemblyDataManager& run) {
  const auto panel = Node().Find<PlacePanel>();
  panel->backButton->Node().SetActive(!run.IsAssembling());
  // The main button goes while the machine runs; the second is there once a finished part is. With
  // new parts begun on top of finished ones it is shown but cannot be pressed.
  panel->ShowButtons(!run.IsOperating(), !run.AssembledPartsList().empty());
  SetAvailable(*panel->mainButton, run.IsAssembling());
  ShowCost(*panel->mainButton, run.FinishCost());
  panel->secondButton->Node().FindBelow<Label>()->SetText(
      Localized(run.IsOperating() ? "ASSEMBLY_EFFECTS" : "ASSEMBLY_TAKE_APART"));
  SetAvailable(*panel->secondButton, !run.IsAssembling());
}

// ---- Its windows ----

void AssemblyPartsDetailWindow::Show(const AssemblyDataManager& run, AssemblyDataManager::PartsType parts) {
  // Zero gets a plus too; a negative number brings its own minus.
  const auto with_sign = [](int number) { return (number >= 0 ? "+" : "") + std::to_string(number); };
  const auto [least, most] = run.AccidentRange(parts);
  partsImage->SetSprite(PictureOf(parts));
  levelText->SetText(Localized("IKUSEI_SPECIAL_COMMAND_ASSEMBLY_PART_DETAIL_LEVEL_TEXT", ToInt(parts)));
  numText->SetText(Format("×{0}", run.Held(parts)));
  effectText->SetText(run.GetPartsEffect(parts));
  accidentText->SetText(Localized("ASSEMBLY_RISK", with_sign(least), with_sign(most)));
  Present();
}

void AssemblyActivatedWindow::Show(const AssemblyDataManager& run) {
  int rows = 0;
  for (int level = 1; level <= AssemblyDataManager::kLevels; ++level) {
    const AssemblyDataManager::PartsType parts{level};
    // Levels without a part get no row, so the rows do not match the levels by index.
    if (run.GetAssembledPartsNum(parts) == 0) continue;
    const Ref<Object> row = effect.Make(effects);
    row->Child("partsImage")->Find<Image>()->SetSprite(PictureOf(parts));
    row->FindBelow<Label>()->SetText(run.GetActivatedEffect(parts));
    ++rows;
  }
  // There is room for at least two rows: one row or two give 324, three give 416.
  effects->Parent()->place.SetHeight(140 + 92 * std::max(rows, 2));
  Present();
}

}  // namespace velumen::Ikusei
