/*
 * Lays out a row of icons and rocks them on a looping tween. Pose sets the height and angle of
 * every face: Show uses it to bring the row to rest, Dance to swing it to and fro. Show stops a
 * running dance first, so a new row begins still.
 */
#include "game/training/places/kit/PlaceFaces.h"

#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"

namespace velumen::Ikusei {

namespace {
const Registered<PlaceFaces> registered;
}

void PlaceFaces::Show(const std::vector<std::string>& icons) {
  constexpr float kApart = 100;
  dancing.Kill();
  Pose(false);
  for (std::size_t i = 0; i < faces.size(); ++i) {
    faces[i]->SetActive(i < icons.size());
    if (i >= icons.size()) continue;
    faces[i]->Child("icon")->Find<Image>()->SetSprite(icons[i]);
    // Centres the row on 0: three icons stand at -100, 0 and 100, two at -50 and 50.
    faces[i]->place.SetAnchoredX(kApart * (i - (icons.size() - 1) / 2.0f));
  }
}

void PlaceFaces::Dance() {
  constexpr float kBeat = 0.7f;
  dancing.Kill();
  dancing = Sequence(this)
                .CallAt(kBeat, {this, [this] { Pose(true); }})
                .CallAt(2 * kBeat, {this, [this] { Pose(false); }})
                .Looping(-1);
}

void PlaceFaces::Shade(Color color) {
  for (const Ref<Object>& face : faces) {
    for (const char* part : {"rosette", "icon"})
      face->Child(part)->Find<Image>()->GetMaterial().Set(standard::kFill, color);
  }
}

void PlaceFaces::Pose(bool tilted) {
  for (std::size_t i = 0; i < faces.size(); ++i) {
    // Even faces go up 3 and turn by -25, odd ones the reverse.
    const float side = !tilted ? 0 : i % 2 == 0 ? 1 : -1;
    faces[i]->place.SetAnchoredY(3 * side);
    faces[i]->place.SetAngle(-25 * side);
  }
}

}  // namespace velumen::Ikusei
