/*
 * Shows one card cell with its marks and passes clicks on to the list. ShowCardIcon resets the
 * cell to a bare card, so it has to run before the setters that add marks. The level, the bonus
 * and the remove label share one text band, where the last one set wins. The corner icons and the
 * select frame share the corner and the running animation, so SetMiniIconAnimation belongs before
 * SetSeletFrame.
 */
#include "game/training/prep/IkuseiCardContent.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<IkuseiCardContent> registered;

// How long each corner icon stays before the next one takes its turn.
constexpr float kTurnTime = 1.5f;

struct CornerIcon {
  std::string picture;
  std::string number;
  float alpha = 1;
};

}  // namespace

void IkuseiCardContent::Init(const Funcs& func) {
  if (func.empty()) return;
  // Both isUnTouchable and info are read at the click, not at Init, so a cell that is given
  // another row reports the new one.
  button->OnClick.Add(this, [this, click = func[0]] {
    if (!isUnTouchable) click(info);
  });
  Wire(button->OnLongClick, func, 1);
}

void IkuseiCardContent::ShowCardIcon() {
  const bool removes = info.rowId == IkuseiCardInfo::kRemoveRow;
  icon->SetSprite(ResourceManager::Instance()->GetSpriteDirect(
      removes ? "card_empty" : Util::Named(Util::card_icon, info.cardId)));
  // Stopped before the marks are hidden, since a running animation would go on changing the corner
  // of a cell that now shows another card.
  taking_turns.Kill();
  for (const Ref<Object>& mark :
       std::initializer_list<Ref<Object>>{mask, state, cannot_use, single_frame, multi_frame, select_frame,
                                          &corner->Node(), &attribute_icon->Node(), &value->Node()}) {
    mark->SetActive(false);
  }
  // Comes after the loop, which hides the text band along with the other marks.
  if (removes) ShowInBand(Localized("CARD_CELL_REMOVE"));
}

void IkuseiCardContent::SetCardStateIcon(bool isTraining, bool isParty, bool isMask) {
  mask->SetActive(isMask);
  state->SetActive(isTraining || isParty);
  // Training wins when the card is also in a party.
  state_text->SetKey(isTraining ? "CARD_CELL_IN_TRAINING" : "CARD_CELL_IN_PARTY");
}

void IkuseiCardContent::SetLv(int lv) { ShowInBand(Format("Lv {0}", lv)); }

void IkuseiCardContent::SetCardParamBonus(SortBonus bonus, int amount) {
  constexpr int kFirstBonusLabel = 6;
  // Bonus labels follow the other sort labels in one numbered group, so a bonus with value 2 uses
  // CARD_SORT_TYPE_8.
  ShowInBand(Format("{0}{1}", LocalizedGroup("CARD_SORT_TYPE_{0}", kFirstBonusLabel + ToInt(bonus)), amount));
}

void IkuseiCardContent::ShowInBand(const std::string& text) {
  value->SetText(text);
  value->Node().SetActive(true);
}

void IkuseiCardContent::SetAttribute(CardAttribute attribute) {
  // Attributes count from 1. A value of 0 wraps round to a huge unsigned index, fails the bounds
  // check and hides the icon.
  const std::size_t index = ToInt(attribute) - 1;
  attribute_icon->Node().SetActive(index < attributeIcons.size());
  if (index < attributeIcons.size()) attribute_icon->SetSprite(attributeIcons[index]);
}

void IkuseiCardContent::SetMultiSelectFrame(bool isSelect, int no) {
  multi_frame->SetActive(isSelect);
  multi_number->SetText(std::to_string(no));
}

// Collects the wanted icons in a fixed order: the right icons, the event, the limit break count,
// then the preparation badge. None hides the corner, one stays still, and two or more take turns;
// three make a round of 4.5 seconds.
void IkuseiCardContent::SetMiniIconAnimation(const CornerIcons& wanted) {
  std::vector<CornerIcon> icons;
  for (std::size_t i = 0; i < std::min(wanted.right.size(), rightIcons.size()); ++i) {
    if (wanted.right[i]) icons.push_back({rightIcons[i]});
  }
  if (wanted.event) icons.push_back({"badge_event", "", wanted.event_mask ? 0.5f : 1});
  if (wanted.limit_break_count) icons.push_back({"round_second", std::to_string(*wanted.limit_break_count)});
  if (wanted.preparation) icons.push_back({"badge_pick"});

  const auto show = [this](const CornerIcon& one) {
    corner->SetSprite(one.picture);
    corner->SetAlpha(one.alpha);
    corner_number->SetText(one.number);
  };
  taking_turns.Kill();
  corner->Node().SetActive(!icons.empty());
  if (!icons.empty()) show(icons.front());
  if (icons.size() < 2) return;
  const Sequence turns(this);
  // Each step captures its icon by value, because the local list is gone when the animation runs.
  for (const CornerIcon& one : icons) turns.Call({this, [=] { show(one); }}).Wait(kTurnTime);
  taking_turns = turns.Looping(-1);
}

void IkuseiCardContent::SetSeletFrame(bool isSelect) {
  select_frame->SetActive(isSelect);
  // A finished or absent animation means at most one icon, which gives way to the frame. Icons
  // that take turns stay visible. Deselecting does not bring a hidden icon back.
  if (isSelect && taking_turns.IsOver()) corner->Node().SetActive(false);
}

}  // namespace velumen
