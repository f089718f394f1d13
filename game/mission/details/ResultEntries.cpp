/*
 * Turns a breakdown's records into the text and rows of the result's lists. Each box writes its
 * head through the ResultEntryHead below it, then its fixed labels, and then adds a child row for
 * each trait or paragraph. What an effect has to say is worded by the breakdown's OfSkill and
 * OfItem; the boxes only lay it out. A box is made to be filled once, since added rows are never
 * removed.
 */
#include "game/mission/details/ResultEntries.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<MissionResultStageEvaluationBox, MissionResultEffectBox, ResultEntryHead> registered;

// Only a rise is colored. A value that fell or stayed the same is written plain.
std::string RisenValue(int before, int after) {
  return Format(before < after ? "<color=#ff1568>{0}</color>" : "{0}", after);
}

// The row must have a child of that name with a Label on it, so the names used here and in the
// templates have to change together.
void WriteInto(const Ref<Object>& parent, std::string_view label, const std::string& text) {
  parent->Child(label)->Find<Label>()->SetText(text);
}

}  // namespace

void ResultEntryHead::Show(CampType camp, const std::string& name, const std::string& kind) {
  marker->SetSprite(camp == CampType::Own ? "plate_small_title" : "plate_small_quiet");
  campText->SetKey(camp == CampType::Own ? "MISSION_DETAIL_OWN" : "MISSION_DETAIL_RIVAL");
  nameText->SetText(name);
  kindText->SetText(kind);
}

void MissionResultStageEvaluationBox::Initialize(const MissionCharacterInfo& member, const char* cause_key,
                                                 const EffectBreakdown::Evaluation& info) {
  constexpr const char* kParamColors[] = {"FF4765", "F3981E", "1D8F45", "1E95E8", "B02AF3"};
  Node().FindBelow<ResultEntryHead>()->Show(member.camp, member.name, Localized(cause_key));
  // The labels are matched to the parameters by index, so both links need one label for each
  // parameter, in the same order.
  for (std::size_t i = 0; i < info.before.size(); ++i) {
    before[i]->SetText(std::to_string(info.before[i]));
    after[i]->SetText(RisenValue(info.before[i], info.after[i]));
  }
  for (const EffectBreakdown::TraitChange& trait : info.traits) {
    const Ref<Object> row = Instantiate("ResultTraitRow", &Node());
    ShowPicture(row->Child("icon")->Find<Image>(), Format("tokusei_icon_{0}", trait.id));
    // `param` counts from 1 and the colors from 0, so param 2 takes the second color, F3981E. It
    // has to lie between 1 and 5 to stay within the array.
    WriteInto(row, "param",
              Format("<color=#{0}>{1}</color>", kParamColors[trait.param - 1],
                     LocalizedGroup("MISSION_UTIL_PARAM_NAME_{0}", trait.param)));
    WriteInto(row, "change",
              Format("{0} → {1}", trait.beforeValue, RisenValue(trait.beforeValue, trait.afterValue)));
  }
}

void MissionResultEffectBox::ShowSkill(const MissionCharacterInfo& caster, const EffectBreakdown& breakdown) {
  const char* kind = caster.position == PositionType::Leader ? "MISSION_RESULT_SKILL_MAIN_SKILL"
                                                             : "MISSION_RESULT_SKILL_MISSION_SKILL";
  Node().FindBelow<ResultEntryHead>()->Show(caster.camp, caster.name, Localized(kind));
  effectName->SetText(caster.skillName());
  description->SetText(caster.skillDesc());
  // One skill may have left several effects in the log. Each adds its own paragraphs below the
  // last, and one with nothing to say adds none.
  for (const EffectBreakdown::Detail& detail :
       breakdown.skills[caster.camp == CampType::Rival][caster.Slot()])
    Add(breakdown.OfSkill(caster, detail));
}

void MissionResultEffectBox::ShowItem(const EffectBreakdown::UsedItem& item,
                                      const EffectBreakdown& breakdown) {
  const auto& row = DataManager::item_table().GetInfo(item.itemId);
  Node().FindBelow<ResultEntryHead>()->Show(CampType::Own, row.name, Localized("MISSION_DETAIL_ITEM"));
  // The item's name already stands in the head, so the line for the effect's name is hidden.
  effectName->Node().SetActive(false);
  description->SetText(row.effect_description);
  Add(breakdown.OfItem(item));
}

void MissionResultEffectBox::Add(const std::vector<EffectBreakdown::Paragraph>& paragraphs) {
  for (const auto& [title, lines] : paragraphs) {
    std::string text;
    // The break goes before a line, and only once there is text, so the paragraph neither starts
    // nor ends with an added one. An empty first line therefore leaves no gap.
    for (const std::string& line : lines) text += (text.empty() ? "" : "\n") + line;
    const Ref<Object> paragraph = Instantiate("ResultParagraph", &Node());
    WriteInto(paragraph, "heading", title);
    WriteInto(paragraph, "lines", text);
  }
}

void AddResultLine(const Ref<Object>& list, const std::string& left, const std::string& right) {
  const Ref<Object> line = Instantiate("ResultLine", list);
  WriteInto(line, "left", left);
  WriteInto(line, "right", right);
}

}  // namespace velumen
