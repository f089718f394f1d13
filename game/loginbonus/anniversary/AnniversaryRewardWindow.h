#pragma once

#include <string>
#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/RewardInfo.h"

namespace velumen {

class Label;
class QxButton;

/// The end of every anniversary's day: the rewards spring up one after the other.
class AnniversaryRewardWindow : public Component {
 public:
  struct Content {
    std::vector<RewardGroup> rewards;  ///< the first of each is shown
    std::string header;
    /// In place of the rewards' names and the usual closing words.
    std::string text;
    /// Both kinds of stones go by one word.
    bool has_plain_stones = false;
  };
  /// Until the player has tapped. It stays on the screen.
  Task Show(Content content);

 private:
  Link<Label> header{this, "header"};
  Link<Object> row{this, "row"};
  TemplateLink prize{this, "prize"};
  Link<Object> textBox{this, "textBox"};
  Link<Label> itemDescriptionText{this, "itemDescriptionText"};
  Link<QxButton> closeButton{this, "closeButton"};
};

}  // namespace velumen
