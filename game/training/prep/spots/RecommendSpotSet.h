#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/CharaId.h"
#include "game/data/Ids.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;

/// The main card's character names a spot in a bubble. The player can switch it off in the options.
class RecommendSpotSet : public Component {
 public:
  /// Each time the map is shown. A new spot is drawn only for another character.
  void ReOpenSpot();

  ResinId selectResinId = ResinId::none;

 private:
  void DrawRecommendSpotSpeechBubble();

  Link<CanvasGroup> speechBubbleCanvasGroup{this, "speechBubble"};
  Link<Label> speechText{this, "speechText"};
  Link<Image> charaIcon{this, "charaIcon"};
  Operation speak{this, "Speak", &RecommendSpotSet::DrawRecommendSpotSpeechBubble};
  CharaId selectCharaId{};
  Tween seq;
};

}  // namespace velumen
