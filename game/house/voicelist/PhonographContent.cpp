/*
 * Paints the rows that stand for phonograph voices, from the voice tables and the player's own
 * voice data. SetItemInfo calls Show for what a pack row has too, then adds what depends on the
 * player: mask, star, frame and mark. The rows only display; the list that draws them wires their
 * buttons.
 */
#include "game/house/voicelist/PhonographContent.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/words/PlayerWords.h"
#include "game/data/player/house/PhonographData.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/data/tables/house/PhonographTables.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<PhonographPackContent, PhonographContent> registered;

constexpr std::size_t kShownOfLine = 10;
// Counting on from sage makes loveRewardVoice 101 and irai 104; an entry put in between would
// shift the numbers that table rows are matched against.
enum iconId { season = 0, sage = 100, loveRewardVoice, continuousBattleEvent, limitedVoiceTicket, irai };

}  // namespace

std::string PhonographPackContent::GetVoiceText(PhonographId voice) {
  const std::string& written = DataManager::character_voice_table().GetInfo(voice).text;
  // Cuts whole characters, not bytes, so none is split, and only after the line breaks are gone,
  // so that ten visible ones remain. Twelve characters give ten and "…"; exactly ten stay as they
  // are.
  const std::u32string line = ToCharacters(ReplaceAll(Util::SelfNameTransForm(written), "\n", ""));
  return FromCharacters(line.substr(0, kShownOfLine)) + (line.size() > kShownOfLine ? "…" : "");
}

std::string PhonographPackContent::GetIconSprite(int icon) {
  switch (icon) {
    case season:
      return "thing_flower";
    case sage:
      return Format("face_{0}_normal", CharaId::sage);
    case loveRewardVoice:
      return "thing_lovevoice";
    case continuousBattleEvent:
      return "thing_seal";
    case limitedVoiceTicket:
      return "thing_record";
    case irai:
      return "thing_scroll";
  }
  if (icon >= 1 && icon <= kMainCharaCount) return Format("face_{0}_smile", icon);
  log::Warning(Format("SetIconSprite Out of range {0}", icon));
  return {};
}

void PhonographPackContent::Show(PhonographId voice) {
  const PhonographVoiceTable::Info& row = DataManager::phonographVoiceTable().GetInfo(voice);
  titleText->SetText(row.name);
  voiceText->SetText(GetVoiceText(voice));
  yearText->SetText(Localized("HOME_GAME_MAGIC_HOUSE_PHONOGRAPH_RELEASE_YEAR", row.release_year));
  yearImage->SetActive(row.release_year >= 1);
  const std::string icon = GetIconSprite(row.icon);
  iconImage->Node().SetActive(!icon.empty());
  if (!icon.empty()) iconImage->SetSprite(icon);
}

// The first match wins: the voice that plays shows neither of the "never" marks, and an owned
// voice missing from the new list is NeverChosen even if it was never listed either.
PhonographContent::Mark PhonographContent::MarkOf(PhonographId voice) {
  const PhonographVoiceInfo& voices = DataManager::phonographVoiceInfo();
  if (voice == DataManager::phonographData().selectPhonographId) return Mark::Playing;
  if (voices.IsVoice(voice) && !std::ranges::count(voices.GetNewList(), voice)) return Mark::NeverChosen;
  return std::ranges::count(voices.GetNewAppearanceList(), voice) ? Mark::None : Mark::NeverListed;
}

void PhonographContent::SetItemInfo(PhonographId voice, bool is_favorite) {
  Show(voice);
  const bool is_owned = DataManager::phonographVoiceInfo().IsVoice(voice);
  maskButton->Node().SetActive(!is_owned);
  favoritesButton->Node().SetActive(is_owned);
  starImage->SetSprite(is_favorite ? "ui_set_favourite" : "ui_favourite");
  const Mark mark = MarkOf(voice);
  selectFrameObj->SetActive(mark == Mark::Playing);
  // The enum's order is the order of the linked marks: NeverListed is 2, so the third is shown and
  // the others are hidden.
  for (int i = 0; const Ref<Object>& shown : marks) shown->SetActive(i++ == ToInt(mark));
}

}  // namespace velumen
