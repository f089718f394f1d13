/*
 * Switches the picker between its card list and a list of costumes, and guards the choice of
 * certain cards with a question. A tap on an unlocked costume is fired as an event, one on a
 * locked costume only explains what it takes. The page closes nothing itself: the window that owns
 * it listens to the events and decides. The question uses a saved flag, so it can be silenced for
 * good.
 */
#include "game/cards/picker/CostumePage.h"

#include "engine/controls/Toggle.h"
#include "engine/text/Label.h"
#include "game/cards/picker/PartyPartnerCostume.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<CostumePage> registered;

std::string CharacterName(CharaId id) { return DataManager::chara_info_table().GetCharaInfo(id).chara_name; }

}  // namespace

void CostumePage::Init(CharaId chara_id, const Ref<Object>& card_page) {
  const auto own = DataManager::costume_table().GetInfoList(chara_id);
  Init({own.begin(), own.end()}, card_page, "HOME_GAME_PARTY_PARTNER_CARD_CHARA_VIEW_REMAIN_UNDERSTAND");
}

void CostumePage::Init(std::vector<CostumeTable::Info> offered, const Ref<Object>& card_page,
                       std::string locked_text) {
  // The card list belongs to the picker; this page only shows and hides it.
  cardPage = card_page;
  lockedText = std::move(locked_text);
  costumes->Show<PartyPartnerCostume>(std::move(offered), {this, &CostumePage::TapCostume});
  ChangeShowContentType(0);
}

void CostumePage::ChangeShowContentType(int page) {
  // Page 0 is the card list and page 1 the costumes, in the order of the tabs.
  for (int i = 0; const Ref<QxTabButton>& tab : tabs) tab->SetTab(i++ == page);
  cardPage->SetActive(page == 0);
  costumes->Node().SetActive(page == 1);
}

void CostumePage::TapCostume(const CostumeTable::Info& costume) {
  if (PartyPartnerCostume::IsReleased(costume)) return OnCostume.Fire(ToInt(costume.costume_id));
  // The text behind the key must take two values: the character's name first, then the count that
  // is still asked for.
  ShowNotice(Localized(lockedText, CharacterName(costume.chara_id),
                       PartyPartnerCostume::NeedUnderstandCount(costume)));
}

void CostumePage::AskAboutCard(CardId card_id, Callback<> go_on) {
  const CharacterCardTable::Info& card = DataManager::character_card_table().GetInfo(card_id);
  // The flag belongs to the character, not to the card: one tick silences the question for all of
  // his grown-up cards. A character without a key is never asked about.
  const std::string_view key = card.chara_id == CharaId::nora   ? PPKeys::WizardRoom_adultCheckFlag
                               : card.chara_id == CharaId::noen ? PPKeys::WizardRoom_adultCheckFlag_ellune
                                                                : std::string_view();
  if (!card.adult_flag || key.empty() || Util::LoadInt(key) != 0) return go_on();

  // The question is hung on the window above, not on this page.
  const Ref<QxWindow> question = acWindow.Make<QxWindow>(&Node().FindAbove<QxWindow>()->Node());
  const Object& sheet = *question->Node().Child("windowObject");
  sheet.Child("cardName")->Find<Label>()->SetText(card.name);
  sheet.Child("notice")->Find<Label>()->SetText(
      Localized("CARD_DRESS_GROWN_UP", CharacterName(card.chara_id)));
  // The handler runs long after this function has returned, so it holds copies of `go_on` and the
  // key. The tick is saved only here, which means that leaving the question without OK stores
  // nothing and `go_on` does not run.
  sheet.Child("buttons/okButton")
      ->Find<QxButton>()
      ->OnClick.Add(this, [=, silence = sheet.FindBelow<Toggle>()] {
        if (silence->IsOn()) {
          Util::SaveInt(key, 1);
          Util::Save();
        }
        go_on();
      });
  question->Present();
}

}  // namespace velumen
