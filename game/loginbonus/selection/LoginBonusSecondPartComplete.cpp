/*
 * Runs the choice of a book from the opened curtain to the reward window. PlayAnimation waits
 * until Choose has stored a number, posts it, and only on a reply plays the book's opening and
 * shows the result. `selectNumber` links the steps: 0 means that a choice is open, and the number
 * is kept until ShowResult has used it in the title.
 */
#include "game/loginbonus/selection/LoginBonusSecondPartComplete.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/requests/Posted.h"
#include "game/loginbonus/Stagecraft.h"
#include "game/loginbonus/anniversary/AnniversaryEndpoints.h"
#include "game/loginbonus/anniversary/AnniversaryRewardWindow.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<LoginBonusSecondPartComplete> registered;

constexpr char kBackground[] = "selection_login_bonus_background_1";
constexpr float SelectFadeOutTime = 0.5f;
constexpr int kTries = 3;

}  // namespace

// Pictures are loaded and set before the curtain goes, so the player never sees an unfinished
// screen.
Task LoginBonusSecondPartComplete::PlayAnimation(LoginBonusSelectionsApi group) {
  co_await FilesLoaded({{kBackground, ResourceManager::FileType::Sprite},
                        {"item_icon_spr", ResourceManager::FileType::Sprite}});
  AudioManager::Instance()->PlayBgm("wakuwaku_bgm");
  ShowPicture(backGroundImage, kBackground);
  limitDateText->SetText(Localized("END_TIME", group.EndTime.ToString("yyyy/MM/dd HH:mm")));
  co_await NextFrame();
  SceneManager::Instance()->FadeCurtainOut();

  for (int tries = 0; tries < kTries; ++tries) {
    // Opens the choice again after a failed post, since Choose accepts a number only while this is
    // 0. After the third failure the task ends without a result.
    selectNumber = 0;
    co_await Until([this] { return selectNumber > 0; });
    const auto reply = co_await Posted(SelectLogBoApi(group.LoginGroupId, selectNumber));
    if (!reply) continue;
    co_await SelectAnimation();
    co_await ShowResult(*reply);
    co_return;
  }
}

void LoginBonusSecondPartComplete::Choose(int number) {
  // Later taps are ignored, so the number can't change while the request or the animation is under
  // way.
  if (selectNumber == 0) selectNumber = number;
}

Task LoginBonusSecondPartComplete::SelectAnimation() {
  // Choices count from 1, the books from 0.
  const Ref<Object> chosen = books.at(selectNumber - 1);
  for (const Ref<Object>& book : books) {
    if (book != chosen) ScaleTo(book, {0, 0}, SelectFadeOutTime).With(Ease::InBack);
  }
  FadeTo(fadeOutCanvasGroup, 0, SelectFadeOutTime);
  TintTo(backGroundImage, {0.6f, 0.6f, 0.6f, 1}, SelectFadeOutTime).With(Ease::Linear);
  AudioManager::Instance()->PlaySe("3rdanniv_book_jump_se");
  co_await AllOf(MoveTo(chosen, {}, 0.7f), ScaleTo(chosen, {1.4f, 1.4f}, 0.7f));
  chosen->SetActive(false);
  openBook->SetActive(true);
  // The open book starts at half width and springs to full size in 0.4 seconds, within the 1.2
  // waited below.
  openBook->place.SetScaleX(0.5f);
  AudioManager::Instance()->PlaySe("3rdanniv_turn_the_page_se");
  SetOff(burst);
  ScaleTo(openBook, {1, 1}, 0.4f).With(Ease::OutBack);
  co_await Seconds(1.2);
}

// Each title gets a line of its own, and "<br>" in the server's message becomes a line break.
Task LoginBonusSecondPartComplete::ShowResult(SelectLogBoApi result) {
  std::string text;
  for (const std::string& title : result.titles) text += title + "\n";
  text += Localized("RECEIVE_PRESENT_MESSAGE") + "\n" + ReplaceAll(result.message, "<br>", "\n");
  AudioManager::Instance()->PlaySe("3rdanniv_book_sparkle_se");
  co_await Instantiate<AnniversaryRewardWindow>(&Node())->Show(
      {result.rewards, Localized("LOGIN_BONUS_CHOSEN_BOOK", selectNumber), text});
}

}  // namespace velumen
