/*
 * Runs the book's screen, from the opening to the way back to the house. `Enter` fetches the
 * book's data and the background, fills the first page and plays the opening. From then on `shown`
 * is the place in the book, and `Show` is the one method that changes it, along with the page, the
 * tabs, the dots and the arrows. Icons and tabs jump there directly, while arrows and swipes go
 * through `Flip`. The longer routines hold a `TouchBlock`, so that no tap comes in between.
 */
#include "game/house/book/BookOfSageController.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Dates.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/house/book/BookMemos.h"
#include "game/house/book/BookPage.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/gestures/SwipeArea.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

const Registered<BookOfSageController> registered;

constexpr float kFarAway = 0.726f;  // the closed book's scale
constexpr float kEdgeOn = 90;
constexpr float kArrowY = -437.7f;

KuniType KuniOf(CharaId chara) { return DataManager::chara_info_table().GetCharaInfo(chara).kuni; }

}  // namespace

void BookOfSageController::OnStart() {
  page->OnIcon.Add(this, &BookOfSageController::SwitchChara);
  page->OnLockedMemo.Add(
      this, [this](BookTextId text) { Instantiate<BookOpenConfirmWindow>(windows)->Init(text); });
  page->OnSmallMemo.Add(
      this, [this](BookTextId text) { Instantiate<BookLargeMemoController>(windows)->Init(text); });
  swipe->OnSwipe.Add(this, &BookOfSageController::OnArrow);
  Start(Enter());
}

Routine BookOfSageController::Enter() {
  const TouchBlock block;
  // Without the server's data there is nothing to show, so a failed request leads straight back.
  if (!co_await Posted(SageBookInfoAPI())) {
    LeadTo::BackToHouse();
    co_return;
  }
  const std::string room = "myroom_bg" + Util::GetBGTimeString();
  // Turns the loader's callback into something to wait for: the sprite is looked up by name below
  // and has to be loaded by then.
  co_await Called([&](Callback<> loaded) { ResourceManager::Instance()->LoadSpritesbyList({room}, loaded); });
  AudioManager::Instance()->PlayBgm(CommonBGM::heion);
  background->SetSprite(room);
  // Filled before the curtain fades, so the opening cover uncovers a finished page.
  Show({});
  co_await StartAnimation();
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::SageBook)) OpenTutorial();
}

Routine BookOfSageController::StartAnimation() {
  book->place.SetScale(kFarAway);
  ScaleTo(book, {1, 1}, 1).With(Ease::InOutSine);
  // Starts at 0.6 and ends at 1.8 seconds, well within the 3 that the routine waits. Edge on, the
  // cover can't be seen, so it can be switched off without a jump.
  FlipTo(cover, kEdgeOn, 1.2f).With(Ease::InOutSine).Delayed(0.6f).Then({this, [this] {
                                                                           cover->SetActive(false);
                                                                         }});
  SceneManager::Instance()->FadeCurtainOut();
  After(11 / 30.f, {this, [this] { openEffect->SetActive(true); }});
  co_await Seconds(3);
  openEffect->SetActive(false);
}

Routine BookOfSageController::Leave() {
  const TouchBlock block;
  for (const auto& group : closeAnimCanvasGroups) FadeTo(group, 0, 0.2f);
  co_await Seconds(0.2);
  // The opening left the cover switched off and edge on; shown again, it falls shut from there.
  cover->SetActive(true);
  FlipTo(cover, 0, 0.6f).With(Ease::InQuad);
  AudioManager::Instance()->PlaySe("close_book_se");
  ScaleTo(book, {kFarAway, kFarAway}, 1).With(Ease::InOutSine);
  // The 0.2 already spent on the fade is taken off: 1.13 seconds remain, just enough to cover the
  // scaling, which takes 1.
  co_await Seconds(4 / 3.0 - 0.2);
  LeadTo::BackToHouse();
}

// ---- Pages ----

void BookOfSageController::Show(BookPlace place) {
  shown = place;
  page->Show(place);
  // Countries count from 1 and tabs from 0: the first tab lights up for country 1.
  for (int i = 0; i < std::ssize(kuniTabs); ++i) kuniTabs[i]->SetTab(ToInt(KuniOf(place.chara)) == i + 1);
  pageNumber->SetText(std::to_string(place.page + 1));
  // One index serves two things. As a dot it is the page number, 0 or 1; as an arrow, 0 leads back
  // and 1 forward. An arrow with no place to lead to is hidden.
  for (const int side : {0, 1}) {
    dots[side]->SetColor(side == place.page ? *dotOn : *dotOff);
    // The bobbing below never ends by itself. Without stopping it and resetting the height, each
    // call would add another movement, starting from wherever the last one had got to.
    KillTweens(arrows[side]);
    arrows[side]->place.SetAnchoredY(kArrowY);
    arrows[side]->SetActive(place.Turned(side == 0 ? -1 : 1).has_value());
    MoveToY(arrows[side], kArrowY + 5, 1).Looping(-1, Loop::ThereAndBack);
  }
}

void BookOfSageController::SwitchChara(CharaId chara) {
  // Choosing the character already shown keeps the page instead of going back to the first.
  if (chara != shown.chara) Show({chara, 0});
}

void BookOfSageController::OnKuniTab(int kuni) {
  const std::vector<CharaId> countrymen = WizardsOf(KuniType{kuni});
  // The tab of the present country changes nothing, and a country without wizards has no first one
  // to go to.
  if (KuniType{kuni} != KuniOf(shown.chara) && !countrymen.empty()) SwitchChara(countrymen.front());
}

void BookOfSageController::OnArrow(int by) {
  // A turn that comes while another is running is dropped, not queued.
  if (!flipping.IsOver()) return;
  AudioManager::Instance()->PlaySe("turn_page_se");
  if (const std::optional<BookPlace> next = shown.Turned(by)) flipping = Start(Flip(*next, by > 0));
}

// Forward, the old page lifts off the new one; back, the new one comes down on the old.
Routine BookOfSageController::Flip(BookPlace to, bool forward) {
  const TouchBlock block;
  // The leaf carries the page that moves: the old one going forward, the new one going back.
  // `shown` must be read here, before `Show` replaces it.
  leaf->Show(forward ? shown : to);
  co_await Seconds(0.1 + 1 / 60.0);
  leaf->Node().place.SetTurn(forward ? 0 : kEdgeOn);
  leaf->Node().SetActive(true);
  // Going forward from page 0, the leaf lies flat with page 0 on it, so page 1 can be set beneath
  // unseen. Going back, the page below may change only when the leaf has come down and covers it.
  if (forward) Show(to);
  co_await FlipTo(&leaf->Node(), forward ? kEdgeOn : 0, 0.25f).With(forward ? Ease::InSine : Ease::OutSine);
  if (!forward) Show(to);
  leaf->Node().SetActive(false);
}

void BookOfSageController::OpenTutorial() {
  const auto line = [](int number) { return LocalizedGroup("SAGEBOOK_TUTORIAL_TEXT_{0}", number); };
  // Runs on the tap that ends the last line. Only then is the tutorial marked as done, since
  // `Enter` asks for that mark.
  const auto finish = [this] {
    TutorialUtil::EndKobetsuTutorial(KobetsuType::SageBook);
    tutorialPicture->SetActive(false);
  };
  // Three lines, one after another. The picture belongs to the second: it is switched on as that
  // line starts and stays until `finish` hides it.
  DataManager::InitTutorialController(
      {{.text = {line(0)},
        .text_pos = {{24.2f, 197}},
        .point_pos = {{0, 266}},
        .point_rotation = {90},
        .highlight_images = {ribbons, page->iconRow}},
       {.text = {line(1)},
        .text_pos = {{0, -31}},
        .point_pos = {{0, -120.7f}},
        .point_rotation = {270},
        .highlight_images = {tutorialPicture},
        .return_all_images = true,
        .start_callback = {this, [this] { tutorialPicture->SetActive(true); }}},
       {.text = {line(2)},
        .text_pos = {{0, -389}},
        .point_pos = {{0, -455}},
        .point_rotation = {270},
        .highlight_images = {pager},
        .return_all_images = true,
        .click_callback = {this, finish}}},
      &Node());
}

}  // namespace velumen
