/*
 * Builds the name of a leader's skill out of single character labels and stamps them down in turn.
 * Initialize picks the ribbon by the number of lines, and BuildLine reads each character's place
 * from a measuring label that is itself switched off. The labels of both lines go into one list,
 * so PlayAnimation runs on from the first line into the second. That list only grows, so
 * Initialize is meant for one call.
 */
#include "game/battle/cutins/MissionLeaderSkillNameText.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/values/Strings.h"
#include "game/battle/cutins/TextCharPosGetter.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionLeaderSkillNameText> registered;

}  // namespace

void MissionLeaderSkillNameText::Initialize(const std::string& name) {
  const std::vector<std::string_view> lines = Split(name, '\n');
  oneLine->SetActive(lines.size() == 1);
  twoLines->SetActive(lines.size() == 2);
  if (lines.size() == 1) BuildLine(*posText1, lines[0]);
  if (lines.size() == 2) {
    BuildLine(*posText2_1, lines[0]);
    BuildLine(*posText2_2, lines[1]);
  }
}

void MissionLeaderSkillNameText::BuildLine(Label& measure, std::string_view line) {
  measure.SetText(line);
  measure.SetEnabled(false);
  const TextCharPosGetter places{measure};
  int index = 0;
  for (const char32_t letter : ToCharacters(line)) {
    const Ref<Label> character = charObjList.emplace_back(charObjPrefab.Make<Label>(&measure.Node()));
    character->SetText(FromCharacters({&letter, 1}));
    Place& place = character->Node().place;
    // A comma is stamped down on its own corner, not on the middle of its square.
    if (letter == U'、') place.SetPivot({});
    // The index has to advance with each character, commas included, to match the measuring
    // label's own count.
    place.SetLocal(letter == U'、' ? places.GetCharLeftBottomPos(index) : places.GetCharCenterPos(index));
    ++index;
  }
  // With two lines this runs twice and the second call wins, so the star ends up behind the last
  // character of the lower line.
  starParticle->SetParent(&measure.Node(), Object::Keep::LocalValues);
  starParticle->place.SetLocal(places.GetLastCharRightTopPos());
}

void MissionLeaderSkillNameText::PlayAnimation() {
  Node().SetActive(true);
  std::vector<Cue> cues;
  for (const Ref<Label>& character : charObjList)
    cues.emplace_back(2_f * cues.size(), [=, this] { Stamp(character); });
  // Characters start 2 frames apart. With five of them the last starts at frame 8 and the star
  // plays at 2 * 5 + 5 = 15, or not at all if neither ribbon is on.
  cues.emplace_back(2_f * charObjList.size() + 5_f, oneLine->IsSwitchedOn() || twoLines->IsSwitchedOn(),
                    [this] { PlayParticle(starParticle); });
  PlayCues(this, cues);
}

void MissionLeaderSkillNameText::Stamp(const Ref<Label>& character) {
  const Ref<Object> paper = &character->Node();
  paper->SetActive(true);
  paper->place.SetScale(4);
  ScaleTo(paper, {1, 1}, 8_f).With(Ease::OutExpo);
  character->SetAlpha(0);
  FadeTo(character, 1, 4_f);

  // The paint is copied before the edges are hidden, so each step scales the full alphas and not
  // those already faded. Outline and shadow come in from frame 2 to 6, behind the letter's own
  // fade.
  const auto show_edges = [character, paint = character->Paint()](float part) {
    TextPaint faded = paint;
    faded.outline.color.a *= part;
    faded.shadow.color.a *= part;
    character->SetOutline(faded.outline);
    character->SetShadow(faded.shadow);
  };
  show_edges(0);
  Count(0, 1, 4_f, {character, show_edges}).With(Ease::InQuad).Delayed(2_f);
}

}  // namespace velumen
