/*
 * Runs the draw in which the player keeps one of several cards. Choose is the main path: it loads
 * the pictures, plays the envelope if the draw came from the gacha screen, lays out the cards and
 * waits. The confirm window posts the pick and sets isSelect in SelectGachaInfo, and that shared
 * flag is what ends the wait. FinishEarlierPick and ShowResult serve picks that don't return to
 * the usual result window, and ComeBackAction clears the shared data before moving on.
 */
#include "game/gacha/select/SelectGachaController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/cards/cells/CardIllustration.h"
#include "game/cards/detail/ShowCardShosai.h"
#include "game/core/endpoints/GachaEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/gacha/screen/GachaGetKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/ErrorWindow.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// Asks whether this is the card to keep, and tells the server.
class SelectGachaConfirmWin : public QxWindow {
 public:
  void Init(CardId id) {
    card_id = id;
    cardNameText->SetText(DataManager::character_card_table().GetInfo(id).name);
    // Takes the icon from the sheet "card_icon", which Choose has loaded before any card can be
    // tapped.
    ShowPictureFromSheet(cardIcon, "card_icon", Format("card_icon_{0}", id));
    Present();
  }

 private:
  void OnOkButton() { Start(Keep()); }
  Routine Keep() {
    const TouchBlock block;
    // The pick is noted before the request, but isSelect is set only once the server has accepted
    // it. If the request fails, the window stays open and OK can be pressed again.
    DataManager::select_gacha_info().selectCardId = card_id;
    if (!co_await Posted(SelectGachaRollReflect(card_id))) co_return;
    DataManager::select_gacha_info().isSelect = true;
    Dismiss();
  }

  Link<Label> cardNameText{this, "cardName"};
  Link<Image> cardIcon{this, "icon"};
  Operation ok{this, "OnOkButton", &SelectGachaConfirmWin::OnOkButton};
  CardId card_id{};
};

namespace {

const Registered<SelectGachaController, SelectGachaConfirmWin> registered;

constexpr char bgName[] = "myroom_bg_1";
// Places for up to five cards: two above, three below. A smaller offer uses the first ones.
constexpr Vec2 movePosArray[] = {{-115, 205}, {115, 205}, {-230, -192}, {0, -192}, {230, -192}};
constexpr int kLaidOut = std::size(movePosArray);
constexpr float kLayTime = 0.5f, kLayDrop = 100;

bool IsSsr(CardId id) { return DataManager::character_card_table().GetInfo(id).rarity == Rarity::ssr; }

/// More cards than there are places stand in rows of three.
Vec2 PlaceOfCard(int index, int count) {
  constexpr float kAcross = 230, kDown = 397;
  // A short last row is centred. With 7 cards there are 3 rows: card 0 stands at (-230, 397), and
  // card 6, alone in its row, at (0, -397).
  if (count <= kLaidOut) return movePosArray[index];
  const int rows = (count + 2) / 3, in_row = std::min(3, count - index / 3 * 3);
  return {(index % 3 - (in_row - 1) / 2.0f) * kAcross, ((rows - 1) / 2.0f - index / 3) * kDown};
}

std::string BackOf(CardId id) {
  constexpr const char* kBacks[] = {"central", "central", "north", "east", "west", "south"};
  // An unsigned index turns a negative value into a huge one, so the single test below catches
  // values off both ends and falls back to the first back.
  const std::size_t kuni = ToInt(DataManager::character_card_table().GetInfo(id).kuni);
  return Format("select_card_{0}", kBacks[kuni < std::size(kBacks) ? kuni : 0]);
}

// Used for the opening and for the layout. It sets only the illustration and the back; marks such
// as "new" and "light" are up to the caller.
Ref<Object> MakeOfferedCard(CardId id, const Ref<Object>& parent) {
  const Ref<Object> card = Instantiate("SelectGachaCard", parent);
  card->FindBelow<CardIllustration>()->Show(id);
  ShowPicture(card->Child("back")->Find<Image>(), BackOf(id));
  return card;
}

}  // namespace

Routine SelectGachaController::Choose() {
  Node().SetActive(true);
  // Suspends until the loader calls back. The curtain opens after that, so the room and the cards
  // don't appear without pictures.
  co_await Called([](Callback<> loaded) {
    ResourceManager::Instance()->LoadSpritesbyList({"rarity", "card_illust_fr_name", "card_icon", bgName},
                                                   loaded);
  });
  ShowPicture(bgImage, bgName);
  SceneManager::Instance()->FadeCurtainOut();
  if (DataManager::select_gacha_info().scene == SelectGachaInfo::Scene::Gacha) co_await OpenEnvelope();
  co_await PlayViewCardAnim();
  // Set by SelectGachaConfirmWin after the server's answer. Closing that window without a pick
  // just leaves this waiting.
  co_await Until([] { return DataManager::select_gacha_info().isSelect; });
  AudioManager::Instance()->PlayBgm(CommonBGM::gacha);
  // PlayViewCardAnim finds cards by their position under this parent, so none may be left over for
  // another round.
  for (const Ref<Object>& card : cardParent->Node().Children()) card->Destroy();
  cardViewTextObj->SetActive(false);
  Node().SetActive(false);
}

Routine SelectGachaController::OpenEnvelope() {
  AudioManager::Instance()->PlayBgm(CommonBGM::gacha);
  envelope->Node().SetActive(true);
  tapButton->SetActive(true);
  co_await Until([this] { return is_tapped; });
  tapButton->SetActive(false);
  skipButton->SetActive(true);

  // A copy, so the loop doesn't depend on the shared list while the coroutine is suspended.
  const std::vector<CardId> cards = DataManager::select_gacha_info().cardIdList;
  // Pass -1 cuts the envelope and the passes from 0 on open the cards, so five cards make six
  // passes. std::ssize keeps the comparison signed; against an unsigned size, -1 would count as
  // huge and the loop would never start.
  for (int i = -1; i < std::ssize(cards) && !isSkip; ++i) {
    const Tween playing =
        i < 0 ? PlayCutAnim() : PlayCardOpenAnim(MakeOfferedCard(cards[i], animParent), IsSsr(cards[i]));
    // A skip ends the current animation at once, and the loop condition then drops the remaining
    // cards.
    co_await Until([&] { return playing.IsOver() || isSkip; });
    // The tween is stopped before the objects it moves are destroyed.
    playing.Kill();
    for (const Ref<Object>& child : animParent->Children()) child->Destroy();
  }
  skipButton->SetActive(false);
  envelope->Node().SetActive(false);
}

// Takes 1.2 seconds: the paper shrinks for 0.3, is cut, springs back for 0.4 and sinks for 0.5. It
// stays low afterwards, and the cards rise from there.
Tween SelectGachaController::PlayCutAnim() {
  AudioManager::Instance()->PlaySe("selectgacha_tap_se");
  const auto cut = [this] {
    AudioManager::Instance()->PlaySe("envelope_open_se");
    envelope->SetSprite(open_envelope.at(0));
    burst.Make(animParent);
  };
  const Ref<Object> paper = &envelope->Node();
  return Sequence(this)
      .Append(ScaleTo(paper, {0.9f, 0.9f}, 0.3f))
      .Call({this, cut})
      .Append(ScaleTo(paper, {1, 1}, 0.4f).With(Ease::OutBack))
      .Append(MoveToY(paper, -560, 0.5f).With(Ease::InOutCubic));
}

// It slides out face down and turns over. The envelope stirs before an SSR.
Tween SelectGachaController::PlayCardOpenAnim(const Ref<Object>& card, bool is_ssr) {
  constexpr float kNear = 2.3f, kHalfTurn = 0.2f;
  const auto se = [this](const char* name) {
    return Callback<>(this, [name] { AudioManager::Instance()->PlaySe(name); });
  };
  // Starting times in seconds from the beginning. An ordinary card slides at 0, flashes at 0.5,
  // turns at 1.45 and is gone at 2.75. An SSR slides at 0.75, flashes at 1.35, turns at 2.35 and
  // is gone at 5.35.
  const float slide = is_ssr ? 0.75f : 0, flash = slide + (is_ssr ? 0.6f : 0.5f),
              turn = flash + (is_ssr ? 1 : 0.95f);
  const float end = turn + (is_ssr ? 3 : 1.3f);
  card->place.SetAnchoredY(-620);
  card->place.SetScale(0);
  card->Child("back")->SetActive(true);
  // Called when the card has turned to 90 degrees and is seen edge on, so the swap of back and
  // face doesn't show. Jumping to -90 lets it go on turning to 0 with the face the right way
  // round.
  const auto show_face = [this, card, is_ssr] {
    card->Child("back")->SetActive(false);
    card->Child("light")->SetActive(is_ssr);
    card->place.SetTurn(-90);
    burst.Make(animParent);
  };
  const Sequence opening = Sequence(this)
                               .CallAt(slide, se("card_slidein_se"))
                               .Insert(slide, MoveToY(card, 100, 0.5f).With(Ease::OutCubic))
                               .Insert(slide, ScaleTo(card, {2, 2}, 0.5f))
                               .CallAt(flash, se(is_ssr ? "card_flash_ssr_se" : "card_flash_se"))
                               .Insert(flash, ScaleTo(card, {kNear, kNear}, turn - flash))
                               .Insert(turn - kHalfTurn, FlipTo(card, 90, kHalfTurn).With(Ease::InQuad))
                               .CallAt(turn, se("card_opening_se"))
                               .CallAt(turn, {this, show_face})
                               .Insert(turn + 0.02f, FlipTo(card, 0, kHalfTurn))
                               .Insert(end - 0.3f, MoveToY(card, 1400, 0.3f).With(Ease::InCubic));
  if (!is_ssr) return opening;
  // The envelope stirs from 0.2 seconds, before the card comes out at 0.75. The move is relative,
  // as the cut has left the envelope at another height. The last sound falls at 4.1 seconds, while
  // the card is still in view.
  return opening.CallAt(0.2f, se("envelope_move_se"))
      .Insert(0.2f, MoveToY(&envelope->Node(), 30, 0.09f).Relative().Looping(6, Loop::ThereAndBack))
      .CallAt(turn + 1.75f, se("card_result_ssr"));
}

Routine SelectGachaController::PlayViewCardAnim() {
  AudioManager::Instance()->PlayBgm(CommonBGM::home);
  const std::vector<CardId> ids = DataManager::select_gacha_info().cardIdList;
  const int count = static_cast<int>(ids.size());
  const Sequence laying(this);
  // Taps are refused until the cards have settled, so no confirm window opens over moving cards.
  cardParent->SetInteractable(false);
  // Two rows fit at full size. Seven cards make three rows and a scale of 2/3, ten make four rows
  // and 0.5.
  cardParent->Node().place.SetScale(std::min(1.0f, 2.0f / ((count + 2) / 3)));
  for (int i = 0; i < count; ++i) {
    const CardId id = ids[i];
    const Ref<Object> card = MakeOfferedCard(id, &cardParent->Node());
    card->name = Format("offer{0}", i);
    card->Child("new")->SetActive(!DataManager::user_card_album().HasKyara(id));
    // The id is captured by value, because the callback runs long after this loop has ended.
    card->Find<QxButton>()->OnClick.Add(this, [this, id] { OpenSelectConfirmWin(id); });
    card->Find<QxButton>()->OnLongClick.Add(this, [id] {
      DataManager::ShowCardShosai(
          {.card_id = id, .exp = 1, .is_default = true, .is_own = true, .from_title = true});
    });
    card->Find<CanvasGroup>()->SetAlpha(0);
    // Each card starts transparent and 100 above its place, then drops in while it fades in.
    card->place.SetAnchored(PlaceOfCard(i, count) + Vec2{0, kLayDrop});
    // The fifth card comes first and the first one last: index 4 waits 0 seconds, index 0 waits 4
    // * 0.5 / 3, about 0.67. Cards beyond the fifth don't wait.
    const float delay = std::max(0, kLaidOut - 1 - i) * kLayTime / 3;
    laying.Insert(delay, MoveTo(card, PlaceOfCard(i, count), kLayTime))
        .Insert(delay, FadeTo(card->Find<CanvasGroup>(), 1, kLayTime));
  }
  co_await laying;
  // The SSR lights go on only after the layout has finished. Child i belongs to ids[i], which
  // holds because the cards were added in that order to an empty parent.
  for (int i = 0; i < count; ++i)
    cardParent->Node().Child(static_cast<std::size_t>(i))->Child("light")->SetActive(IsSsr(ids[i]));
  cardViewTextObj->SetActive(true);
  cardParent->SetInteractable(true);
}

void SelectGachaController::OpenSelectConfirmWin(CardId id) {
  Instantiate<SelectGachaConfirmWin>(&Node())->Init(id);
}

// A refusal leaves the choice with the server, which offers it again at the next login.
Routine SelectGachaController::FinishEarlierPick() {
  const SelectGachaInfo& choice = DataManager::select_gacha_info();
  // If the server already knows the pick, nothing is sent.
  if (!choice.isSelect && !co_await Posted(SelectGachaRollReflect(choice.selectCardId))) {
    if (ErrorWindow::All().empty())
      co_return;  // maintenance and the like have windows that lead to the title
    // The player closes the error message first; then the flow goes on as it does after a success.
    co_await Until([] { return ErrorWindow::All().empty(); });
  }
  ComeBackAction();  // if a dialog's button has led elsewhere, that scene is the one that comes
}

// The pick is read from the shared data, so this must come before ComeBackAction, which resets it
// and is also what the OK button calls.
void SelectGachaController::ShowResult() {
  const CardId id = DataManager::select_gacha_info().selectCardId;
  Node().SetActive(true);
  result->SetActive(true);
  Instantiate<GachaGetKyara>(getCharaParent)->Init(id, !DataManager::user_card_album().HasKyara(id));
  AudioManager::Instance()->PlayBgm(CommonBGM::home);
}

void SelectGachaController::ComeBackAction() {
  // Shared data is cleared before the next scene loads. A result left here would make the gacha
  // screen open its result window, and an old choice would be taken for a current one.
  DataManager::gacha_info().ClearResult();
  DataManager::homeScreenDisplayInfo().ResetInfo();
  DataManager::select_gacha_info().DataReset();
  TutorialUtil::LoadNextTutorial();
}

}  // namespace velumen
