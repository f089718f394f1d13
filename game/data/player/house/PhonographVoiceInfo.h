#pragma once

#include <span>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// The voices that the player owns in the voice player (phonograph), and which "new" marks are gone.
class PhonographVoiceInfo {
 public:
  /// Each owned voice, and whether it is a favourite.
  using Voices = OrderedMap<PhonographId, bool>;

  PhonographVoiceInfo() = default;
  /// Of the wizard room's answer.
  explicit PhonographVoiceInfo(const Json& data);

  /// A voice was bought.
  void UpdatePhonographVoiceInfo(PhonographId id) { dict[id] = false; }
  /// "voices" of an answer, if it has them.
  void UpdatePhonographVoiceInfo(const Json& data);
  void UpdateFavorite(const Json& data) { UpdatePhonographVoiceInfo(data); }

  bool IsVoice(PhonographId id) const { return dict.contains(id); }
  bool IsFavorite(PhonographId id) const { return FindOr(dict, id); }
  const Voices& Getdic() const { return dict; }

  /// The voices that the player has opened, and those that have been seen in the list. The list saves both to
  /// the preferences when it closes.
  void SetNewList(PhonographId id);
  const std::vector<PhonographId>& GetNewList() const { return newList; }
  void SetNewAppearanceList(std::span<const PhonographId> ids);
  const std::vector<PhonographId>& GetNewAppearanceList() const { return newAppearanceList; }

  /// Whether the wizards' house has opened its doors yet, and the box that says it has not.
  static bool IsRelease();
  static void OpenTimedReleaseErrorWin();

 private:
  Voices dict;
  std::vector<PhonographId> newList;
  std::vector<PhonographId> newAppearanceList;
};

namespace DataManager {
inline PhonographVoiceInfo& phonographVoiceInfo() { return Record<PhonographVoiceInfo>(); }
}  // namespace DataManager

}  // namespace velumen
