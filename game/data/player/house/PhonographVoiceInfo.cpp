/*
 * Keeps the owned voices with their favourite flags, filled from answers, and two lists of ids
 * loaded from the preferences. Changes to those lists stay in memory here; nothing in this code
 * writes them back.
 */
#include "game/data/player/house/PhonographVoiceInfo.h"

#include <algorithm>

#include "game/core/preferences/PreferenceLists.h"
#include "game/data/AnswerReaders.h"
#include "game/data/tables/Period.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

// Keeps the order of first arrival, so adding an id again changes nothing.
void AddOnce(std::vector<PhonographId>& list, PhonographId id) {
  if (std::ranges::find(list, id) == list.end()) list.push_back(id);
}

}  // namespace

PhonographVoiceInfo::PhonographVoiceInfo(const Json& data)
    : newList(Util::LoadList<PhonographId>(PPKeys::PhonographContentNewMark)),
      newAppearanceList(Util::LoadList<PhonographId>(PPKeys::PhonographContentNewAppearanceMark)) {
  UpdatePhonographVoiceInfo(data);
}

// Merges: a voice already held takes the new flag, and one that the answer does not name stays as
// it was. That is why an answer with a single changed favourite is enough.
void PhonographVoiceInfo::UpdatePhonographVoiceInfo(const Json& data) {
  for (const Json& voice : DataManager::OptionalItems(data, "voices")) {
    dict[voice.Get<PhonographId>("id")] = voice.Get<bool>("favorite");
  }
}

void PhonographVoiceInfo::SetNewList(PhonographId id) { AddOnce(newList, id); }

void PhonographVoiceInfo::SetNewAppearanceList(std::span<const PhonographId> ids) {
  for (const PhonographId id : ids) AddOnce(newAppearanceList, id);
}

// The moment is fixed in the code and does not depend on an answer.
bool PhonographVoiceInfo::IsRelease() { return HasPassed(DateTime(2021, 11, 16, 13)); }

void PhonographVoiceInfo::OpenTimedReleaseErrorWin() {
  ShowNotice(Localized("DATA_MANAGER_PHONOGRAPH_VOICE_INFO_NOT_RELEASE_ERROR_TEXT"), {},
             Localized("DATA_MANAGER_PHONOGRAPH_VOICE_INFO_NOT_RELEASE_ERROR_TITLE"));
}

}  // namespace velumen
