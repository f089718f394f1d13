#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/CharaId.h"
#include "game/data/Ids.h"
#include "game/data/VoiceType.h"

namespace velumen {

/// Who speaks at home.
struct HomeSpeaker {
  CardId card = CardId::none;
  CharaId chara{};
  /// A special illustration: `chara` is the one in it, and the card has no voice.
  bool is_special_illust = false;
};

struct HomeLine {
  std::string text;
  std::string voice;  ///< the name of its file
};

/// Chooses what the partner says: first what is special today, and nothing twice until all has been said.
class HomeVoices {
 public:
  /// With its priority; the smallest number wins.
  using Candidate = std::pair<VoiceType, int>;

  /// One more to choose from, from now on.
  void AddVoiceType(VoiceType type);
  /// For another partner.
  void ForgetPlayed() { played_voice_list.clear(); }

  VoiceType GetVoiceType(const HomeSpeaker& speaker);
  std::vector<Candidate> GetPossibleVoiceList(const HomeSpeaker& speaker) const;
  /// Counts a tap at `now`, in seconds. Gives the complaint once they come too thick.
  std::optional<VoiceType> AddTap(double now);

  static HomeLine Resolve(const HomeSpeaker& speaker, VoiceType type);
  static int GetVoicePriority(VoiceType type);
  static VoiceType GetActualTimeVoice(int hour);
  /// Whether `today` is an anniversary of that date. That of 29 February is 1 March in other years.
  static bool IsDayMatch(DateTime today, int day, int month, int year);

 private:
  std::vector<Candidate> addVoices;
  std::vector<VoiceType> played_voice_list;
  std::optional<double> last_tap_touch;
  int touch_count = 0;
};

}  // namespace velumen
