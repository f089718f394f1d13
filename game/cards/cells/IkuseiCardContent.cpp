/*
 * Fills a list cell from a row and lets PartyIkuseiDataManager decide, for the open view, what is
 * marked, dimmed or closed to clicks. Init wires the buttons; Show stores the row before it draws
 * the face, and the click handler reports whichever row the cell holds at that moment.
 */
#include "game/cards/cells/IkuseiCardContent.h"

#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<IkuseiCardContent> registered;

}  // namespace

void IkuseiCardContent::Init(const Funcs& func) {
  // Without clearing, a second Init would add another handler and one click would act twice.
  cardButton->OnClick.Clear();
  cardButton->OnLongClick.Clear();
  if (func.empty()) return;
  cardButton->OnClick.Add(this, [this, click = func[0]] {
    if (!isUnTouchable) click(info);
  });
  Wire(cardButton->OnLongClick, func, 1);
}

void IkuseiCardContent::Show(const IkuseiCardInfo& row) {
  const PartyIkuseiDataManager& data = IkuData();
  SetInfo(row);
  ShowCardIcon();
  // Must follow ShowCardIcon, which resets the flag to false. The remove cell gets it too, before
  // the return that spares it the card lookup.
  isUnTouchable = data.GetIsUnTouchable(row.rowId);
  if (row.rowId == IkuseiCardInfo::kRemoveRow) return;

  const auto card = data.GetMyCardInfo(row.rowId);
  SetCardStateIcon(row.isTraining, data.IsPartyMember(row.rowId), data.IsMask(row));
  face->SetValue(*card, DataManager::shibori_info().bonus_sort);
  face->SetBanned(row.isPartnerBan);
  face->SetChosen(data.IsPartyMemberOnSingleSelectView(row.rowId));
  face->SetNumber(data.GetMultiSelectState(row.rowId));
  SetMiniIconAnimation(*card);
}

void IkuseiCardContent::ShowCardIcon() {
  isUnTouchable = false;
  info.rowId == IkuseiCardInfo::kRemoveRow ? face->ShowEmpty("CARD_CELL_REMOVE") : face->Show(info.cardId);
}

void IkuseiCardContent::SetCardStateIcon(bool isTraining, bool isParty, bool isMask) {
  face->SetState(isTraining ? "CARD_CELL_IN_TRAINING" : isParty ? "CARD_CELL_IN_PARTY" : "");
  face->SetMask(isMask);
}

void IkuseiCardContent::SetMiniIconAnimation(const CardCopy& card, bool isEventMask) {
  CardRoles roles = CardRoles::Of(card);
  roles.phonograph = PartyIkuseiDataManager::IsPhonograph(card.row_id);
  face->SetRoles(roles);
  // A count of 0 draws no badge, so the number appears only where the row asks for it.
  CardBadges badges = CardBadges::Of(card.card_id, info.isLimitBreak ? card.limit_break_count : 0);
  badges.event_mask = isEventMask;
  face->SetBadges(badges);
}

}  // namespace velumen
