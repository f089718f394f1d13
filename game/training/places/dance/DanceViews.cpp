/*
 * Animates the dance panel and the two cut-ins. The panel loops a beat that moves its notes, while
 * each cut-in plays a fixed set of moves from a reset pose, so it can be shown again. DanceCutIn
 * chooses the notes that sway by the size of the dance.
 */
#include "game/training/places/dance/DanceViews.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/training/model/IkuseiScreenUtil.h"

namespace velumen::Ikusei {

namespace {

const Registered<DanceTerminal, DanceKeepBackCutIn, DanceCutIn> registered;

constexpr float kSwayAt = 0.5f, kSwayTime = 1, kTurnLeft = 30, kTurnRight = -30;

/// `first` of them turn by `degrees`, the next `second` the other way, and so on through the rows.
void TurnNotes(std::initializer_list<Ref<Object>> rows, float degrees, int first, int second) {
  // The index runs on from row to row. With 1 and 2, notes 0 and 3 turn one way and notes 1, 2, 4
  // and 5 the other.
  for (int i = 0; const Ref<Object>& row : rows) {
    for (const Ref<Object>& note : row->Children()) {
      note->place.SetAngle(0);
      TurnTo(note, i++ % (first + second) < first ? degrees : -degrees, kSwayTime)
          .Delayed(kSwayAt)
          .With(Ease::OutElastic);
    }
  }
}

}  // namespace

void DanceTerminal::Build() {
  shadows->Shade(StyleColor("wine"));
  // The resting height is read once, before any hop, so that repeated lifts cannot add up.
  notesY = notes[0]->place.Anchored().y;
}

void DanceTerminal::Show(std::string_view description, ParamType dance,
                         const std::vector<std::string>& icons) {
  constexpr float kBeat = 0.7f, kHop = 10;
  descText->SetText(description);
  lessonIcon->SetSprite(IkuseiUtil::LessonPicture("lesson_", dance));
  for (PlaceFaces* row : {&*shadows, &*faces}) {
    row->Show(icons);
    row->Dance();
  }
  const auto lift = [this](float by) {
    // The offset changes sign after each note, so neighbours move opposite ways: +10, -10, +10.
    for (const Ref<Object>& note : notes) note->place.SetAnchoredY(notesY + std::exchange(by, -by));
  };
  lift(0);
  // A second Show() would otherwise leave the old endless loop running beside the new one.
  beat.Kill();
  beat = Sequence(this)
             .CallAt(kBeat, {this, [lift] { lift(kHop); }})
             .CallAt(2 * kBeat, {this, [lift] { lift(0); }})
             .Looping(-1);
}

void DanceTerminal::Warn(std::string_view risk) {
  advice->Node().SetActive(risk.empty());
  warning->SetText(risk);
}

void DanceKeepBackCutIn::Play(const std::vector<std::string>& icons) {
  faces->Show(icons);
  // An earlier play left the row at -4, from where the move would have no way to go.
  faces->Node().place.SetAnchoredX(0);
  MoveToX(&faces->Node(), -4, 20 / 60.0f).Delayed(1).With(Ease::OutElastic);

  const auto flip = [this](float scale) {
    return Callback<>(this, [this, scale] {
      for (const Ref<Object>& zigzag : zigzags) zigzag->place.SetScale(scale);
    });
  };
  const Sequence trembling = Sequence(this).Wait(40 / 60.0f);
  // Each round is 10/60 s flipped and 20/60 s at the normal scale, so the third ends unflipped.
  for (int times = 0; times < 3; ++times)
    trembling.Call(flip(-1)).Wait(10 / 60.0f).Call(flip(1)).Wait(20 / 60.0f);
  trembling.InRealTime();
}

void DanceCutIn::Play(DanceDataManager::DanceType size, const std::vector<std::string>& icons) {
  const Ref<Object> row = &faces->Node();
  faces->Show(icons);
  faces->Dance();
  row->place.SetAnchored({});
  MoveToX(row, -11, kSwayTime).Delayed(kSwayAt).With(Ease::InOutBack);
  MoveToY(row, 2.2f, kSwayTime).Delayed(kSwayAt).With(Ease::OutElastic);
  switch (size) {
    case DanceDataManager::DanceType::Big:
      bigTopNotes->place.SetAnchoredX(0);
      MoveToX(bigTopNotes, -150, 2.5f).With(Ease::Linear);
      return TurnNotes({bigTopNotes, bigBottomNotes}, kTurnRight, 2, 2);
    case DanceDataManager::DanceType::Middle:
      return TurnNotes({middleTopNotes}, kTurnLeft, 1, 2);
    case DanceDataManager::DanceType::Small:
      return TurnNotes({smallTopNotes}, kTurnRight, 3, 3);
  }
}

}  // namespace velumen::Ikusei
