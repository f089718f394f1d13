/*
 * Runs the voice list of one character. A tab change or a new filter goes through UpdateContent,
 * which asks the tables for the tab's voices, filters them and fills the list; smaller changes
 * only redraw the rows. Choices, stars and purchases are reported to the owner, whose data the
 * rows then read. Every way out goes through Leave, and the marks are saved once the window has
 * closed.
 */
#include "game/house/voicelist/PhonographSelectVoiceWin.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/lists/ScrollView.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/data/ServerClock.h"
#include "game/data/filters/PhonographShibori.h"
#include "game/data/player/house/PhonographData.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/data/tables/house/PhonographTables.h"
#include "game/house/voicelist/PhonographContent.h"
#include "game/house/voicelist/PhonographRefineWindow.h"
#include "game/house/voicelist/VoiceBuyWindows.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<PhonographSelectVoiceWin> registered;

constexpr int kRowsInView = 7, kOnlyInPack = 2;

}  // namespace

float PhonographSelectVoiceWin::ScrollPosition(int index, int count) {
  if (count <= kRowsInView) return count == kRowsInView ? 0 : 1;
  // The divisor is the number of rows that do not fit. Of 17 rows, index 5 gives 1 - 5/10 = 0.5,
  // and index 12 would give -0.2, which is raised to 0. Seven rows return earlier, as they would
  // divide by zero.
  return std::max(0.f, 1 - static_cast<float>(index) / (count - kRowsInView));
}

void PhonographSelectVoiceWin::Init(CharaId chara, Owner to) {
  charaId = chara;
  owner = std::move(to);
  // Taken once, so that every list of this visit, the one in SaveMarks included, is drawn up for
  // the same moment.
  accessTime = DataManager::GetAcutalServerTime();
  DataManager::phonographShibori().LoadView();
  // The tab is still 0, so this call passes the check for a repeated tab and fills the list.
  // Character, owner, time and filter must be set before it.
  OnTabButton(kSeason);

  const std::vector<PhonographId>& rows = contentLoop->Rows<PhonographId>();
  const auto playing = std::ranges::find(rows, DataManager::phonographData().selectPhonographId);
  if (playing != rows.end())
    contentLoop->View()->SetVerticalPosition(ScrollPosition(playing - rows.begin(), rows.size()));
  Present();
}

std::vector<PhonographId> PhonographSelectVoiceWin::VoicesOf(int of_tab, bool owned_only) const {
  return DataManager::phonographVoiceTable().GetIdList(
      DataManager::character_voice_table().GetPhonographIdList(charaId, owned_only), of_tab, accessTime);
}

void PhonographSelectVoiceWin::OnTabButton(int to) {
  if (std::exchange(tab, to) == to) return;
  seen_tabs.insert(tab);
  // Tabs count from 1, hence the increment before the comparison: for tab 2 the second button
  // lights up.
  for (int i = 0; const Ref<QxTabButton>& button : tabs) button->SetTab(++i == tab);
  UpdateContent();
}

void PhonographSelectVoiceWin::UpdateContent() {
  PhonographShibori& filter = DataManager::phonographShibori();
  // Brings shibori_check up to date before the filter button shows it.
  filter.SetShiboriCheck();
  shiboriTabButton->SetTab(filter.shibori_check);
  const std::vector<PhonographId> all = GetPhonographIdLIst();
  std::vector<PhonographId> shown = filter.Shibori(all, owner.voices());
  std::ranges::sort(shown);

  // The two messages exclude each other: one says that the tab has no voices at all, the other
  // that the filter hides those it has.
  notText->SetActive(all.empty());
  shiboriText->SetActive(!all.empty() && shown.empty());
  contentLoop->Show<PhonographContent>(
      std::move(shown), [this](PhonographContent& cell, PhonographId voice) { Draw(cell, voice); },
      {this, &PhonographSelectVoiceWin::OnContentButton});
  UpdateContentCount();
}

void PhonographSelectVoiceWin::UpdateContentCount() {
  const std::vector<PhonographId> all = GetPhonographIdLIst();
  const auto is_owned = [](PhonographId voice) { return DataManager::phonographVoiceInfo().IsVoice(voice); };
  // Counts without the filter: with 20 voices in the tab, 8 of them owned and 3 shown, it reads
  // "8/20".
  contentCountText->SetText(Format("{0}/{1}", std::ranges::count_if(all, is_owned), all.size()));
}

void PhonographSelectVoiceWin::Draw(PhonographContent& cell, PhonographId voice) {
  cell.SetItemInfo(voice, FindOr(owner.voices(), voice));
  // Draw runs again on each redraw, so the handlers are replaced; added ones would pile up and act
  // several times on one tap.
  cell.maskButton->OnClick.Replace(this, [=, this] { BuyVoice(voice); });
  cell.favoritesButton->OnClick.Replace(this, [=, this] {
    owner.starred(voice);
    contentLoop->Redraw();
  });
}

void PhonographSelectVoiceWin::OnContentButton(PhonographId voice) {
  owner.chosen(voice);
  contentLoop->Redraw();
  Leave();
}

void PhonographSelectVoiceWin::OnShiboriButton() {
  const auto is_of_second_year = [](PhonographId voice) {
    return DataManager::phonographVoiceTable().GetInfo(voice).release_year == 2;
  };
  // Years are offered only if the character has a voice of year 2 in one of these lists, owned or
  // not. The tab in view makes no difference.
  const bool has_years = std::ranges::any_of(VoicesOf(0, false), is_of_second_year) ||
                         std::ranges::any_of(VoicesOf(kSeason, false), is_of_second_year);
  Instantiate<PhonographRefineWindow>(&Node())->Init({this, &PhonographSelectVoiceWin::UpdateContent},
                                                     has_years);
}

void PhonographSelectVoiceWin::BuyVoice(PhonographId voice) {
  if (DataManager::phonographVoiceTable().GetInfo(voice).sell_type != kOnlyInPack)
    return Instantiate<VoiceBuyWindow>(&Node())->Init(voice, {this, [=, this] { BuyCallBack({voice}); }});

  const auto offer_pack = [=, this] {
    // The pack's contents are read before the window opens, so that the callback can report every
    // voice of the pack, not just the one tapped.
    const std::vector<PhonographId> voices = PackVoiceBuyWindow::GetPackContentList(voice);
    Instantiate<PackVoiceBuyWindow>(&Node())->Init(voice, false, {this, [=, this] { BuyCallBack(voices); }});
  };
  AskOkCancel(Localized("HOME_GAME_MAGIC_HOUSE_PHONOGRAPH_BUY_VOICE_CONFIRM_MESSAGE"), {this, offer_pack}, {},
              Localized("HOME_GAME_MAGIC_HOUSE_PHONOGRAPH_BUY_VOICE_CONFIRM_TITLE"));
}

// A bought voice keeps its row, whatever the filter says.
void PhonographSelectVoiceWin::BuyCallBack(const std::vector<PhonographId>& voices) {
  // The owner comes first, because the redrawn masks and the count ask which voices are owned.
  owner.bought(voices);
  contentLoop->Redraw();
  UpdateContentCount();
}

void PhonographSelectVoiceWin::Leave() {
  // The owner decides when the window goes: until it calls back, nothing is dismissed and
  // SaveMarks does not run.
  owner.closing({this, [this] { Dismiss({this, &PhonographSelectVoiceWin::SaveMarks}); }});
}

void PhonographSelectVoiceWin::OnPause(bool) {
  if (Service<Device>().wants_to_quit) Leave();
}

void PhonographSelectVoiceWin::SaveMarks() {
  PhonographVoiceInfo& voices = DataManager::phonographVoiceInfo();
  // Done only after closing, so that the marks for unlisted voices last through the visit. Voices
  // that the filter hid on a visited tab are passed on too; tabs never opened are left out.
  for (const int seen : seen_tabs) voices.SetNewAppearanceList(VoicesOf(seen, false));
  Util::SaveList(PPKeys::PhonographContentNewMark, voices.GetNewList());
  Util::SaveList(PPKeys::PhonographContentNewAppearanceMark, voices.GetNewAppearanceList());
  Util::Save();
  PhonographShibori::SeveShibori(DataManager::phonographShibori());
}

}  // namespace velumen
