/*
 * Puts naming, emptying and a first-visit guide on top of the common party editor. Changes go into
 * the working copy behind `MiniCharaData()`, and `PartyShown` then draws the name and the mask
 * afresh from it. A typed name passes the checks of `OnEditPartyName` and ends in `StoreName`,
 * either directly or when a dialog is closed. The guide starts once the window has opened and
 * takes its places from the controls themselves.
 */
#include "game/minichara/party/MiniCharaPartyEditView.h"

#include "engine/text/InputField.h"
#include "engine/values/Strings.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/party/MiniPartyBoard.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/text/WordChecker.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

const Registered<MiniCharaPartyEditView> registered;

constexpr int kLongestPartyName = 15;

std::string DefaultPartyName(int party) {
  return Localized("HOME_GAME_PARTY_MINI_CHARA_EDIT_PARTY_NAME", party);
}

}  // namespace

void MiniCharaPartyEditView::Init(Callback<> callback) {
  InitCommon(std::move(callback), PartyMiniCharaDataManager::GetIsShowTokkou());
  partyNameInput->OnEndEdit.Add(this, &MiniCharaPartyEditView::OnEditPartyName);
  Open({this, &MiniCharaPartyEditView::OpenMiniPartyKobetuTutorial});
}

void MiniCharaPartyEditView::PartyShown() {
  const PartyMiniCharaDataManager& data = MiniCharaData();
  const std::string name = data.GetPartyName();
  // An empty stored name stands for the default, which is made from the party's number each time.
  partyNameInput->SetText(name.empty() ? DefaultPartyName(data.GetActualPartyTab()) : name);
  clear_mask->SetActive(data.GetDummyPartyRowIds() == MyMiniParties::Nobody());
}

void MiniCharaPartyEditView::OnEditPartyName(const std::string& text) {
  const int party = MiniCharaData().GetActualPartyTab();
  const std::string stored = MiniCharaData().GetPartyName();
  // The default name has a blank, which a player may not write: leaving a name as it is refuses nothing.
  if (text == (stored.empty() ? DefaultPartyName(party) : stored)) return;
  // Only an empty entry stores the default name outright. After a refused word the earlier name is
  // stored again, perhaps still empty, and `StoreName` puts the field back through `PartyShown`.
  const auto revert = [=, this] { StoreName(party, text.empty() ? DefaultPartyName(party) : stored); };
  if (WordChecker::CheckAlertWords(text, WordChecker::TextType::PartyName, {this, revert})) return;
  // The length counts UTF-16 units, of which an emoji takes two. Fourteen characters and an emoji
  // make 16: the cut drops the emoji whole and keeps 14.
  if (Utf16Length(text) <= kLongestPartyName) return StoreName(party, text);
  ShowOkNotice(Localized("HOME_GAME_PARTY_MINI_CHARA_EDIT_PARTY_NAME_LENGTH_ATTENTION"),
               {this, [=, this] { StoreName(party, std::string(Utf16Prefix(text, kLongestPartyName))); }});
}

// Takes the party from the caller, which noted it when editing ended, because a dialog may lie
// between typing and storing.
void MiniCharaPartyEditView::StoreName(int party, const std::string& name) {
  MiniCharaData().SetPartyName(party, name);
  PartyShown();
}

void MiniCharaPartyEditView::Clear() {
  // `PartyShown` switches the mask on when nobody is in the party, so there is nothing to ask
  // about.
  if (clear_mask->IsSwitchedOn()) return;
  // The dialog reads tags, and the player wrote the name.
  const std::string name = ReplaceAll(partyNameInput->Text(), "<", "＜");
  AskOkCancel(Localized("HOME_GAME_PARTY_MINI_CHARA_EDIT_PARTY_CLEAR", name),
              {this, [this] {
                 MiniCharaData().ClearDummyPartyInfo();
                 RefreshBunnerCard();
               }});
}

void MiniCharaPartyEditView::OpenMiniPartyKobetuTutorial() {
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::MiniParty)) return;
  const auto text = [](int index) {
    return LocalizedGroup("HOME_GAME_PARTY_MINI_CHARA_EDIT_PARTY_TUTORIAL_TEXT_{0}", index);
  };
  const auto at = [this](const Ref<Object>& control, Vec2 offset) {
    return PlaceBeside(Node(), control, offset);
  };
  const Ref<Object> leader = board->slots[MissionParty::kLeaderSlot];
  // Half the height down from the middle, thus the lower edge of the grounds; the arrow goes 24
  // and the text 108 below it.
  const Vec2 below_grounds{0, -board->grounds->place.Size().y / 2};
  // Two pages, and only the click on the second ends the tutorial.
  DataManager::InitTutorialController(
      {{.text = {text(0), text(1)},
        .text_pos = {at(leader, {372, 0}), at(board->grounds, below_grounds + Vec2{0, -108})},
        .point_pos = {at(leader, {164, 0}), at(board->grounds, below_grounds + Vec2{0, -24})},
        .point_rotation = {0, 90},
        .highlight_images = {leader, board->grounds}},
       {.text = {text(2), text(3)},
        .text_pos = {at(board->strength, {0, -168}), at(autoButton, {0, 288})},
        .point_pos = {at(board->strength, {0, -84}), at(autoButton, {0, 204})},
        .point_rotation = {90, 90},
        .highlight_images = {board->strength, &board->params->Node(), autoButton},
        .return_all_images = true,
        .click_callback = {this, [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::MiniParty); }}}},
      &Node());
}

}  // namespace velumen
