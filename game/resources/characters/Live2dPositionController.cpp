/*
 * Works out where a character stands and where it can be touched from one small row per character.
 * RowOf makes the row, and the getters combine it with measures common to all grown or all child
 * bodies; a character without a row gets fixed fallback numbers. Touch areas are relative to their
 * group, so they fit the model only together with GetKyaraTapAreaYPos. The setters pass the same
 * numbers on to objects.
 */
#include "game/resources/characters/Live2dPositionController.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"

namespace velumen::Live2dPositionController {
namespace {

constexpr float kLargest = 2.2f;  // the scale of an enlarged model
constexpr float kChildNoenX = 53;
constexpr float kGrownTwinLift = 179.2f;  // the screens put the touch areas of the grown twins so much higher

/// The wizards are all drawn on one body, so a row needs only the little that differs.
struct Row {
  float girth = 1;
  bool child = false;
  float x = 0;
  float lift = 0;

  float Eyes() const { return child ? 100 : 185; }
  /// The height about which the model grows.
  float Waist() const { return child ? -137 : -305; }
  /// Where its touch areas find it in its room, at the least size.
  float InRoom() const { return child ? 120 : lift > 0 ? 310.6f : 300.6f; }
  float EnlargedY() const { return child ? -260 : -600; }

  /// From a rectangle that is measured from between the eyes.
  TapArea Area(float across, float below, float width, float height) const {
    // Down is positive in `below`. A head has -42, so its middle is at 185 + 42 = 227, or 47.8 for
    // a grown twin, whose lift comes off here and is put back by the group.
    return {x + across, Eyes() - below - lift, width, height};
  }
};

constexpr float kGirths[kMainCharaCount] = {1,     1.08f, 0.94f, 1.2f,  1, 1, 1.04f, 1.04f, 1, 1, 1.04f,
                                            0.88f, 1.12f, 1,     1.04f, 1, 1, 1,     1.1f,  1, 1};

bool IsTwin(CharaId chara) { return chara == CharaId::nora || chara == CharaId::noen; }

// None for an id outside 1 to kMainCharaCount. The twins never read their entries in kGirths:
// grown they keep a girth of 1, as children they have 0.8.
std::optional<Row> RowOf(CharaId chara, bool adult) {
  const int id = static_cast<int>(chara);
  if (id < 1 || id > kMainCharaCount) return std::nullopt;
  if (!IsTwin(chara)) return Row{.girth = kGirths[id - 1]};
  if (adult) return Row{.lift = kGrownTwinLift};
  return Row{.girth = 0.8f, .child = true, .x = chara == CharaId::noen ? kChildNoenX : 0};
}

float IfTall(float shift) { return Service<Screen>().IsTall() ? shift : 0; }

std::string NameOf(std::optional<std::string_view> screen) {
  if (screen) return std::string(*screen);
  const Ref<Object> scene = Engine::Get().scenes.Current();
  // Without a scene the name is empty, which GetKyaraYPos reports as a screen not measured.
  return scene ? scene->name : "";
}

void Put(std::span<const Ref<Object>> objects, std::span<const TapArea> areas) {
  // Stops at the shorter list: areas without an object are dropped, and objects beyond the areas
  // stay as they are.
  for (std::size_t i = 0; i < std::min(objects.size(), areas.size()); ++i) {
    objects[i]->place.SetAnchored({areas[i].x, areas[i].y});
    objects[i]->place.SetSize({areas[i].width, areas[i].height});
  }
}

void Put(const Ref<Object>& object, const TapArea& area) { Put({&object, 1}, {&area, 1}); }

}  // namespace

float GetKyaraXPos(CharaId chara, bool adult, std::optional<std::string_view> screen) {
  const std::optional<Row> row = RowOf(chara, adult);
  // Comes first, so a character without a row stays at 0 on the scenario card screen too.
  if (!row) return 0;
  return NameOf(screen) == ScenarioCardName ? -110 : row->x;
}

float GetKyaraYPos(CharaId chara, bool adult, std::optional<std::string_view> screen) {
  const std::optional<Row> row = RowOf(chara, adult);
  const std::string name = NameOf(screen);
  if (name == "Home") return IfTall(63);
  // A grown twin on a tall screen comes to 310.6 + 63 = 373.6.
  if (name == "WizardRoomMap") return (row ? row->InRoom() : 284.7f) + IfTall(63);
  if (name == PhonographName) return (row ? 10 : 0) + IfTall(-20);
  if (name == ScenarioCardName) return IfTall(50);
  log::Error("the places of the characters on '" + name + "' have yet to be measured");
  return 0;
}

float GetKyaraXPos_Resize(CharaId chara, bool adult) {
  // Enlarging moves the offset outwards as well: 53 becomes 116.6 for the child noen.
  return RowOf(chara, adult).value_or(Row{}).x * kLargest;
}

float GetKyaraYPos_Resize(CharaId chara, bool adult) {
  // The sage is given the common grown body here whatever RowOf would say, and so stands at -600
  // and not at -1000.
  const std::optional<Row> row = chara == CharaId::sage ? Row{} : RowOf(chara, adult);
  return (row ? row->EnlargedY() : -1000) + IfTall(68);
}

float GetKyaraTapAreaYPos(CharaId chara, bool adult) {
  const std::optional<Row> row = RowOf(chara, adult);
  // The model grows about its waist but the group about its origin, so a point p of the model goes
  // to 2.2p - 1.2 × waist, and the group must make up the second part. For a grown body that is
  // -600 + 366 = -234. A grown twin adds 2.2 × 179.2, since Area took the lift off at the least
  // size.
  return (row ? row->EnlargedY() - (kLargest - 1) * row->Waist() + kLargest * row->lift : 0) + IfTall(63);
}

TapArea GetHeadTapData(CharaId chara, bool adult) {
  const std::optional<Row> row = RowOf(chara, adult);
  return row ? row->Area(0, -42, 300, 360) : TapArea{-8.2f, 143.3f, 238, 232.3f};
}

std::array<TapArea, 3> GetHandTapData(CharaId chara, bool adult) {
  const std::optional<Row> row = RowOf(chara, adult);
  if (!row) return {{{-290.4f, -28.5f, 141.5f, 347.2f}, {281.2f, -89.2f, 156, 354.1f}}};
  const float across = 215 * row->girth, width = 120 * row->girth;
  // The third place stays all 0, meaning no area. Girth moves the hands outwards and widens them:
  // at 1.2 they are 258 from the middle and 144 wide.
  return {row->Area(-across, 515, width, 400), row->Area(across, 515, width, 400)};
}

std::array<TapArea, 2> GetBodyTapData(CharaId chara, bool adult) {
  const std::optional<Row> row = RowOf(chara, adult);
  // Only the first of the two places is filled. Girth changes the width but not the height.
  return {row ? row->Area(0, 428, 310 * row->girth, 580) : TapArea{-8.2f, -174.8f, 422.8f, 913.4f}};
}

TapArea GetLowerBodyTapData(CharaId chara, bool adult) {
  // Form counts only for noen here; nora has the same area grown or not.
  if (chara == CharaId::noen && adult) return {25.9f, -743.65f, 303.5f, 829.3f};
  return IsTwin(chara) ? TapArea{82.2f, -645.98f, 286.3f, 712.75f} : TapArea{3.3f, -680.4f, 348.8f, 702.8f};
}

TapArea GetFootTapData(CharaId chara, bool adult) {
  if (!IsTwin(chara)) return {7.8f, -1203.8f, 417.5f, 611.5f};
  return adult ? TapArea{7.8f, -1333.9f, 417.5f, 351.2f} : TapArea{81.67499f, -788, 319.75f, 428.7f};
}

void SetHeadTapSizePos(const Ref<Object>& area, CharaId chara, bool adult) {
  Put(area, GetHeadTapData(chara, adult));
}

void SetHandTapSizePos(std::span<const Ref<Object>> areas, CharaId chara, bool adult) {
  Put(areas, GetHandTapData(chara, adult));
}

void SetBodyTapSizePos(std::span<const Ref<Object>> areas, CharaId chara, bool adult) {
  Put(areas, GetBodyTapData(chara, adult));
}

void SetLowerBodyTapSizePos(const Ref<Object>& area, CharaId chara, bool adult) {
  Put(area, GetLowerBodyTapData(chara, adult));
}

void SetFootTapSizePos(const Ref<Object>& area, CharaId chara, bool adult) {
  Put(area, GetFootTapData(chara, adult));
}

}  // namespace velumen::Live2dPositionController
