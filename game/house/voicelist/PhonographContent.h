#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// A voice as a pack lists it: its name, how it begins, its year and its kind.
class PhonographPackContent : public Component {
 public:
  void Show(PhonographId voice);

  /// The first ten characters of its line.
  static std::string GetVoiceText(PhonographId voice);
  /// Empty for a number that names no icon.
  static std::string GetIconSprite(int icon);

 private:
  Link<Label> titleText{this, "voiceTitle"}, voiceText{this, "voiceLine"}, yearText{this, "yearText"};
  Link<Image> iconImage{this, "icon"};
  Link<Object> yearImage{this, "year"};
};

/// The same in the voice list, with its star, its mark, and a mask while it is not the player's.
class PhonographContent : public PhonographPackContent {
 public:
  enum class Mark { Playing, NeverChosen, NeverListed, None };
  static Mark MarkOf(PhonographId voice);

  void SetItemInfo(PhonographId voice, bool is_favorite);

  Link<QxButton> favoritesButton{this, "star"}, maskButton{this, "notOwned"};

 private:
  Link<Image> starImage{this, "starIcon"};
  Link<Object> selectFrameObj{this, "frame"};
  Links<Object> marks{this, "mark"};
};

}  // namespace velumen
