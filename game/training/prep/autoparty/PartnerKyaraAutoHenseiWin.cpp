/*
 * Lets the player pick the parameter and event preference for an automatic party. Init restores
 * the saved choice for the given kind of party, and the tabs change it while the window is open.
 * Decide saves it, reports it and then closes through Cancel.
 */
#include "game/training/prep/autoparty/PartnerKyaraAutoHenseiWin.h"

#include "engine/text/Label.h"
#include "game/data/player/cards/LocalChoices.h"
#include "game/data/player/events/EventInfo.h"
#include "game/ui/buttons/Tabs.h"

namespace velumen {
namespace {

const Registered<PartnerKyaraAutoHenseiWin> registered;

// Gives references into the saved choices, so Init reads through them and the tuple assignment in
// Decide writes both fields back.
auto RememberedChoice(bool card_party) {
  LocalChoices& all = DataManager::local_choices();
  return card_party ? std::tie(all.auto_hensei_card_prioritize, all.auto_hensei_card_event_bonus)
                    : std::tie(all.auto_hensei_mini_prioritize, all.auto_hensei_mini_event_bonus);
}

}  // namespace

void PartnerKyaraAutoHenseiWin::Init(bool card_party, Callback<SortBonus, bool> chosen, AutoHenseiView view,
                                     Callback<> closed) {
  isCardParty = card_party;
  select_call_back = std::move(chosen);
  closeCallback = std::move(closed);
  const auto [bonus, event_first] = RememberedChoice(isCardParty);
  OpenTab(bonus);
  SelectEventBonus(event_first);
  sub_title->SetKey(view == AutoHenseiView::mini_kyara ? "HOME_GAME_PARTY_PARTNER_AUTO_CONBIME_MINI_WINDOW"
                                                       : "HOME_GAME_PARTY_PARTNER_AUTO_CONBIME_CARD_WINDOW");
  Present();
}

void PartnerKyaraAutoHenseiWin::OpenTab(SortBonus bonus) {
  selected_bonus = bonus;
  // A value beyond the last tab lights the last one: with six tabs, 9 gives min(9, 5) = 5, while
  // selected_bonus stays 9.
  const int lit = std::min(ToInt(bonus), static_cast<int>(point.size()) - 1);
  ChooseTab(point, lit);
}

void PartnerKyaraAutoHenseiWin::SelectEventBonus(bool first) {
  eventBonus = first;
  yesEventPoint->SetTab(first);
  noEventPoint->SetTab(!first);
}

void PartnerKyaraAutoHenseiWin::Decide() {
  RememberedChoice(isCardParty) = std::tie(selected_bonus, eventBonus);
  // The player's wish is saved as it is, but the caller gets true only while an event is held or
  // in preparation.
  select_call_back(selected_bonus, eventBonus && DataManager::event_info_list().IsEventHoldOrPreparation());
  Cancel();
}

void PartnerKyaraAutoHenseiWin::Cancel() {
  closeCallback();
  Dismiss();
}

}  // namespace velumen
