/*
 * Draws the forms on the left page and, on the right, the ranges and traits known of one form.
 * Filling a page takes over what it needs from the run; later calls that add a range, a trait or a
 * cheat mark change the shown picture alone and fade the new piece in. A page therefore has to be
 * filled before anything is added to it. Known ranges reach the labels, the check marks and the
 * diagram through ShowRanges, which runs again after each added parameter.
 */
#include "game/training/places/prophecy/ProphecyPages.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/missions/MissionTermsTables.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/results/diagrams/PolygonRenderer.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<ProphecyForm, ProphecyForms, ProphecyRequestDiagram, ProphecyRightPage, ProphecyTerminal>
    registered;

using IkuseiUtil::DiagramOrder;

constexpr float kDiscloseTime = 0.4f, kTraitSize = 52;

// Scales a value along one of five axes, each about 190 long, so half of the maximum on axis 0
// gives (0, 95). Values outside 0 to the maximum are held at the ends, and a maximum below 1
// counts as 1 to keep the division defined.
Vec2 OnAxis(std::size_t axis, int value) {
  constexpr Vec2 kEnds[] = {
      {0, 190}, {180.7f, 58.7f}, {111.7f, -153.7f}, {-111.7f, -153.7f}, {-180.7f, 58.7f}};
  const int cap = std::max(IkuseiUtil::MaxParamValue(), 1);
  return kEnds[axis] * (static_cast<float>(std::clamp(value, 0, cap)) / cap);
}

void ShowTrait(Image& icon, CharacteristicId trait) {
  icon.SetSprite(ResourceManager::Instance()->GetSpriteDirect(Format("tokusei_icon_{0}", ToInt(trait))));
  icon.Node().SetActive(true);
}

}  // namespace

// ---- The left page ----

void ProphecyForm::Show(MissionCharaId id) {
  FormCell::Show(id);
  // Rarities outside 1 to 4 take the nearest frame, so 5 would get frame 4.
  const int rarity = ToInt(DataManager::mission_character_table().GetInfo(id).rarity);
  ShowPicture(button->TargetImage(), Format("item_icon-frame_{0}", std::clamp(rarity, 1, 4)));
}

// A percent of 0 hides the mark, so a cell can be given a value whether or not it shows the
// target. With fadesIn the alpha starts at 0 whatever it was before.
void ProphecyForm::SetCheat(int percent, bool fadesIn) {
  cheatMark->Node().SetActive(percent > 0);
  cheatMark->Node().Find<Image>()->SetSprite(percent == 99 ? "count_look" : "count_leader");
  cheatMark->Node().FindBelow<Label>()->SetText(Format("{0}%", percent));
  cheatMark->SetAlpha(fadesIn ? 0 : 1);
  if (fadesIn) FadeTo(cheatMark, 1, kDiscloseTime);
}

void ProphecyForms::Fill(const ProphecyDataManager& run) {
  // ShowForm compares each form with these two, so they are set before the cells are filled.
  cheatId = run.CharacteristicCheatId();
  cheatPercent = run.GetCheatPercent();
  FormPages::Show(run.GetMissionIdList());
}

void ProphecyForms::ShowForm(FormCell& cell, MissionCharaId id) {
  FormPages::ShowForm(cell, id);
  // Other forms get 0 rather than being passed over, which clears the mark from a cell that showed
  // the target before.
  cell.Node().Find<ProphecyForm>()->SetCheat(id == cheatId ? cheatPercent : 0, false);
}

// Works on the cells as they stand, without sorting the forms again.
void ProphecyForms::FadeInCheat(MissionCharaId id, int percent) {
  for (int i = 0; i < std::ssize(cells); ++i)
    cells[i]->Node().Find<ProphecyForm>()->SetCheat(IdAt(i) == id ? percent : 0, true);
}

// ---- The right page ----

void ProphecyRequestDiagram::Show(const ParamValue& current,
                                  const OrderedMap<ParamType, ProphecyDataManager::Range>& ranges) {
  // Half the width of the outline, in parameter units: a value of 100 is drawn from 85 to 115, and
  // OnAxis cuts off what falls below 0.
  constexpr int kHalfLine = 15;
  for (std::size_t axis = 0; axis < DiagramOrder.size(); ++axis) {
    // After the last axis comes the first, which closes the ring.
    const std::size_t next = (axis + 1) % DiagramOrder.size();
    const int value = current.GetVal(DiagramOrder[axis]), nextValue = current.GetVal(DiagramOrder[next]);
    selfParamRenderer[axis]->SetVertices({OnAxis(next, nextValue - kHalfLine),
                                          OnAxis(next, nextValue + kHalfLine),
                                          OnAxis(axis, value + kHalfLine), OnAxis(axis, value - kHalfLine)});

    const auto *range = FindOrNull(ranges, DiagramOrder[axis]),
               *nextRange = FindOrNull(ranges, DiagramOrder[next]);
    upperLimitDot[axis]->SetActive(range);
    lowerLimitDot[axis]->SetActive(range);
    // A band joins two neighbouring axes, so it needs both ranges, while the dots need only their
    // own. Ranges on axes 0 and 2 alone give two pairs of dots and no band.
    disclosureParamRenderer[axis]->Node().SetActive(range && nextRange);
    if (!range) continue;
    upperLimitDot[axis]->place.SetAnchored(OnAxis(axis, range->max));
    lowerLimitDot[axis]->place.SetAnchored(OnAxis(axis, range->min));
    if (!nextRange) continue;
    // The corners run low, high on the next axis, then high, low on this one, so that the sides do
    // not cross.
    disclosureParamRenderer[axis]->SetVertices({OnAxis(next, nextRange->min), OnAxis(next, nextRange->max),
                                                OnAxis(axis, range->max), OnAxis(axis, range->min)});
  }
}

void ProphecyRightPage::Fill(const ProphecyDataManager& run, MissionCharaId form) {
  id = form;
  disclosed = run.GetDisclosureParamList(id);
  titleText->SetText(IkuseiUtil::GetMissionName(id));
  ShowRanges(run.GetCurrentParam());

  // The map holds the icon inside each trait's object, so the parent is what has to go. The map is
  // emptied as well, or the loop below would find old entries and skip their traits.
  for (const auto& [term, icon] : std::exchange(icons, {})) icon->Node().Parent()->Destroy();
  for (const auto& term : DataManager::mission_character_characteristic_terms_table().GetInfoList(id)) {
    const bool isRequest = term.request == 1;
    Ref<Image>& icon = icons[{term.characteristic_id, isRequest}];
    // A trait listed in several terms gets one icon for each side, wanted or refused.
    if (icon) continue;
    icon = characteristicPrefab.Make(isRequest ? requestParent : refusalParent)->Child("icon")->Find<Image>();
    // The object is made even while its trait is unknown; AddDisclosureCharacteristic finds it
    // later and fills it.
    if (run.IsDisclosed(id, term.characteristic_id, isRequest)) ShowTrait(*icon, term.characteristic_id);
  }
  for (const Ref<Object>& traits : std::initializer_list<Ref<Object>>{requestParent, refusalParent})
    FitIcons(*traits, kTraitSize, std::ssize(traits->Children()));
}

void ProphecyRightPage::ShowRanges(const ParamValue& current) {
  OrderedMap<ParamType, ProphecyDataManager::Range> ranges;
  for (std::size_t axis = 0; axis < DiagramOrder.size(); ++axis) {
    const ParamType type = DiagramOrder[axis];
    const auto range =
        std::ranges::count(disclosed, type) ? ProphecyDataManager::RangeOf(id, type) : std::nullopt;
    // A maximum of 0 means that any value will do. Such a parameter gets a dimmed word, no check
    // and no place in the diagram, whereas 100 to 200 with a current value of 150 gets its
    // numbers, a check and its dots.
    const bool asks_nothing = range && range->max == 0;
    requestScoreText[axis]->SetText(!range         ? "？"
                                    : asks_nothing ? Localized("PLACE_PROPHECY_ANY")
                                                   : Format("{0}～{1}", range->min, range->max));
    requestScoreText[axis]->SetColor(StyleColor("cream").WithAlpha(asks_nothing ? 0.7f : 1));
    checkImage[axis]->SetActive(range && !asks_nothing && range->Holds(current.GetVal(type)));
    if (range && !asks_nothing) ranges[type] = *range;
  }
  requestDiagram->Show(current, ranges);
}

void ProphecyRightPage::AddDisclosureParam(const ParamValue& current, ParamType type) {
  disclosed.push_back(type);
  ShowRanges(current);
  const Ref<Label>& text = requestScoreText.at(std::ranges::find(DiagramOrder, type) - DiagramOrder.begin());
  // Read after ShowRanges has set the colour, so the fade ends at 0.7 for a parameter that may be
  // anything and at 1 otherwise.
  const float shown = text->Alpha();
  text->SetAlpha(0);
  FadeTo(text, shown, kDiscloseTime);
}

void ProphecyRightPage::AddDisclosureCharacteristic(CharacteristicId trait, bool isRequest) {
  const Ref<Image> icon = FindOr(icons, {trait, isRequest});
  // The last Fill made no icon for this trait on this side.
  if (!icon) return;
  ShowTrait(*icon, trait);
  icon->SetAlpha(0);
  FadeTo(icon, 1, kDiscloseTime);
}

// The message stands on the panel's frame, where the stage would cut it off.
void ProphecyTerminal::Build() { messageBox->SetParent(&Node(), Object::Keep::LocalValues); }

void ProphecyTerminal::ShowText(std::string_view text) {
  messageBox->SetActive(!text.empty());
  messageBox->FindBelow<Label>()->SetText(text);
}

}  // namespace velumen::Ikusei
