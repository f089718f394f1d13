/*
 * Shows a list of marks on two sides that lie in the same corner. Show draws the first mark; with
 * more than one, PlanTurn draws the next on the hidden side, cross-fades and then plans the turn
 * after it.
 */
#include "game/ui/widgets/CornerMarks.h"

#include "engine/draw/Fades.h"
#include "engine/text/Label.h"

namespace velumen {
namespace {

const Registered<CornerMarks> registered;

constexpr float kMarkHold = 1, kMarkFade = 0.5f;
constexpr Color kGreyedMark{0.5f, 0.5f, 0.5f, 1};

}  // namespace

void CornerMarks::Show(std::vector<Mark> to) {
  // The same list again must not set the turning back to its first mark.
  if (to == marks) return;
  marks = std::move(to);
  turning.Kill();
  for (std::size_t side = 0; side < sides.size(); ++side) {
    sides[side]->Node().SetActive(side < marks.size());
    sides[side]->SetAlpha(side == 0 ? 1 : 0);
  }
  if (!marks.empty()) Draw(0);
  if (marks.size() > 1) PlanTurn(1);
}

void CornerMarks::Draw(std::size_t turn) {
  const Mark& mark = marks[turn % marks.size()];
  // Sides alternate whatever the number of marks: of three, turn 3 shows mark 0 on side 1.
  const Object& side = sides[turn % 2]->Node();
  side.Find<Image>()->SetSprite(mark.picture);
  side.Find<Image>()->SetColor(mark.greyed ? kGreyedMark : Color{});
  side.FindBelow<Label>()->SetText(mark.number);
}

void CornerMarks::PlanTurn(std::size_t turn) {
  // Drawn while this side is still clear, so the change of picture isn't seen.
  Draw(turn);
  turning = Sequence(this)
                .Wait(kMarkHold)
                .Append(FadeTo(sides[turn % 2], 1, kMarkFade))
                .Join(FadeTo(sides[1 - turn % 2], 0, kMarkFade))
                .Then({this, [this, turn] { PlanTurn(turn + 1); }});
}

}  // namespace velumen
