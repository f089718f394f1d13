/*
 * Draws the card's panels, the line rewards and a tiny picture of a card's grid. Init puts a panel
 * straight into its closed or open state; GetPanel reaches the same open state by animation,
 * through the shared ShowOpenFace, and BingoPanelRotate spins it when a line fills. The open face
 * is scaled from the panel size given to Init, so Init must come first.
 */
#include "game/event/bingo/card/BingoMass.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/data/RewardGroups.h"
#include "game/event/bingo/rules/BingoRules.h"
#include "game/event/pieces/EventPieces.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<BingoMass, BingoLineRewardItem, BingoSizeMark> registered;

constexpr float kOpenScale = 1.12f;
/// The pictures have a margin round their paper; the open one less so, for it is shown larger.
constexpr float kShutPicture = 1.19f, kOpenPicture = 1.08f;

}  // namespace

void BingoMass::Init(const EventBingoInfo::BingoCardData& cardInfo, float massSize, bool is_near) {
  constexpr float kEffectSize = 124, kTypeShare = 0.39f;
  number = cardInfo.panel_num;
  const bool isFree = number == EventBingoInfo::kFreePanel;
  Node().place.SetSize({massSize, massSize});
  effectParent->place.SetScale(massSize / kEffectSize * kOpenScale);
  // Scales by width: for a panel of 100 and a picture 200 wide, 100 * 1.19 / 200 = 0.595.
  bingoImage->Node().place.SetScale(massSize * kShutPicture / bingoImage->Node().place.Size().x);
  if (is_near) bingoImage->SetSprite("fair_bingo_near");
  for (const Ref<Label>& label : {Ref<Label>(bingoDefText), Ref<Label>(bingoGetText)}) {
    label->SetText(isFree ? "" : std::to_string(number));
    label->SetTypeSize(massSize * kTypeShare);
  }
  freeMark->SetActive(isFree);
  if (!cardInfo.selected_flag) return;
  ShowOpenFace();
  // The scale at which GetPanel ends, so a panel loaded as open looks like one just turned.
  massRect->place.SetScale(kOpenScale);
}

void BingoMass::ShowOpenFace() {
  isWin = true;
  bingoImage->SetSprite("fair_bingo_open");
  bingoImage->Node().place.SetScale(Node().place.Size().x * kOpenPicture / bingoImage->Node().place.Size().x);
  bingoDefText->Node().SetActive(false);
  bingoGetText->Node().SetActive(true);
}

void BingoMass::OnSelect() {
  if (isWin) return;
  // Fires before the highlight is set, so a listener that clears highlights does not wipe this
  // one.
  OnChosen.Fire();
  SetHighlight(true);
  AudioManager::Instance()->PlaySe("tap_se");
}

void BingoMass::SetHighlight(bool on) { selectedImage->SetActive(on); }

void BingoMass::ClearPanel() { whiteImage->SetActive(true); }

void BingoMass::GetPanel() {
  Node().SetSiblingIndex(-1);
  panelGetEffect.Make(effectParent)->Destroy(2);
  // Seen from its edge it changes its face, and comes round from the other side so that the number reads.
  const Callback<> turn_over(this, [this] {
    ShowOpenFace();
    massRect->place.SetTurn(-90);
  });
  // Takes 0.5 s: growing runs beside the first quarter turn of 0.2 s, the faces swap at the edge,
  // then 0.2 s to come round and 0.1 s to shrink.
  Sequence(this)
      .Append(ScaleTo(massRect, {1.3f, 1.3f}, 0.1f))
      .Join(FlipTo(massRect, 90, 0.2f).With(Ease::Linear))
      .Call(turn_over)
      .Append(FlipTo(massRect, 0, 0.2f).With(Ease::Linear))
      .Append(ScaleTo(massRect, {kOpenScale, kOpenScale}, 0.1f));
}

void BingoMass::BingoPanelRotate() {
  constexpr float kTime = 0.6f;
  rollEffect.Make(effectParent)->Destroy(kTime);
  CompleteTweens(massRect);  // it may stand in the line before, too
  // Two full turns end where they began; the angle is put back to 0 for the next flip.
  FlipTo(massRect, 720, kTime).With(Ease::InOutSine).Then({this, [this] { massRect->place.SetTurn(0); }});
}

void BingoLineRewardItem::Init(RewardGroupId reward, float size, bool is_paid) {
  Node().place.SetScale(size / presentItem->Node().place.Size().x);
  ShowRewardOrHide(presentItem, FirstRewardOf(reward));
  getStamp->SetActive(is_paid);
}

// On a skip the seal appears at once, without the shrink from 1.5 and the later effect.
void BingoLineRewardItem::StampGetAnim(bool isSkip) {
  getStamp->SetActive(true);
  if (isSkip) return;
  getStamp->place.SetScale(1.5f);
  ScaleTo(getStamp, {1, 1}, 0.5f).With(Ease::OutBack);
  After(0.2f, {this, [this] { effectGetItem->SetActive(true); }});
}

void BingoSizeMark::Show(int card_size) {
  DestroyChildrenOf(&Node());
  // For 5 panels across a width of 100, step is 20 and middle 2, so a place of 2 sits at the
  // centre and a place of 0 at -40. The lower limit of 1 avoids dividing by zero.
  const float step = Node().place.Size().x / std::max(1, card_size), middle = (card_size - 1) / 2.f;
  for (int panel = 1; panel <= card_size * card_size; ++panel) {
    Place& place = square.Make(&Node())->place;
    place.SetSize({step - 2, step - 2});
    place.SetAnchored((Bingo::PlaceOfPanel(card_size, panel) - Vec2{middle, middle}) * step);
  }
}

}  // namespace velumen
