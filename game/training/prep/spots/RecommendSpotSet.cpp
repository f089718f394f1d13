/*
 * Decides whether the character of the scenario card speaks on the map, and shows its advice in a
 * bubble that fades in and out. The spot it names stays in selectResinId, where the spot window
 * reads it to mark tabs and pins.
 */
#include "game/training/prep/spots/RecommendSpotSet.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/resources/content/ShowPicture.h"
#include "game/training/prep/spots/Spots.h"

namespace velumen {
namespace {

const Registered<RecommendSpotSet> registered;

}  // namespace

void RecommendSpotSet::ReOpenSpot() {
  const CharaId chara = Spots::ScenarioChara();
  const bool speaks = !TutorialUtil::IsPreparingFirstRun() && Util::LoadInt(PPKeys::RECOMMEND_SPOT, 1) == 1 &&
                      !DataManager::user_training_data().IsIkusei() && chara != CharaId{};
  Node().SetActive(speaks);
  if (!speaks) return;
  // The exchange stores the new character and hands back the old one, so the same character keeps
  // its spot and text and only the bubble plays again.
  if (std::exchange(selectCharaId, chara) != chara) {
    const Spots::Recommendation drawn = Spots::DrawRecommendation(chara);
    if (drawn.spot != ResinId::none) selectResinId = drawn.spot;
    speechText->SetText(drawn.text);
    ShowPictureFromSheet(charaIcon, Util::ikusei_junbi_e_spot,
                         Util::Named(Util::recommend_spot_chara_icon, chara));
  }
  DrawRecommendSpotSpeechBubble();
}

void RecommendSpotSet::DrawRecommendSpotSpeechBubble() {
  // The bubble can be asked for again while it still fades; two sequences would then pull at the
  // same alpha.
  seq.Kill();
  speechBubbleCanvasGroup->SetAlpha(0);
  seq = Sequence(this)
            .Append(FadeTo(speechBubbleCanvasGroup, 1, 0.5f))
            .Wait(3)
            .Append(FadeTo(speechBubbleCanvasGroup, 0, 0.5f));
}

}  // namespace velumen
