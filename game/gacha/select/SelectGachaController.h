#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"

namespace velumen {

class CanvasGroup;
class Image;

/// The select draw: an envelope is cut open, its cards turn over one by one and are laid out, and the player
/// keeps one. A choice that was left open comes again after the login.
class SelectGachaController : public Component {
 public:
  /// Opens the curtain, and ends when the server knows the pick.
  Routine Choose();
  /// For a pick that was made before the login: tells the server if need be, and goes home.
  Routine FinishEarlierPick();
  /// After the presentation of a pick from the title, which no home screen will show.
  void ShowResult();

 private:
  Routine OpenEnvelope();
  Tween PlayCutAnim();
  Tween PlayCardOpenAnim(const Ref<Object>& card, bool is_ssr);
  Routine PlayViewCardAnim();
  void OpenSelectConfirmWin(CardId id);
  void ComeBackAction();
  void OnSkipButton() { isSkip = true; }
  void OnTapButton() { is_tapped = true; }

  Link<Image> bgImage{this, "room"};
  Link<Image> envelope{this, "envelope"};
  Link<Object> tapButton{this, "envelopeButton"};
  Link<Object> skipButton{this, "skipCards"};
  Link<Object> animParent{this, "opening"};
  Link<CanvasGroup> cardParent{this, "cards"};
  Link<Object> cardViewTextObj{this, "caption"};
  Link<Object> result{this, "result"};
  Link<Object> getCharaParent{this, "kept"};
  TemplateLink burst{this, "burst"};
  PictureList open_envelope{this, "openEnvelope"};
  Operation skip{this, "SkipCards", &SelectGachaController::OnSkipButton};
  Operation tap{this, "OnTapButton", &SelectGachaController::OnTapButton};
  Operation ok{this, "ComeBackAction", &SelectGachaController::ComeBackAction};

  bool isSkip = false, is_tapped = false;
};

}  // namespace velumen
