/*
 * Leads the player through the game's three views: chooser, ride and result. The server's high
 * score is fetched before the tables are loaded; after that the views' events drive everything,
 * most of them by fading out the old view and then entering the next state. The chosen character
 * and the high score are kept here, because the views are opened anew for each ride and need them
 * handed in.
 */
#include "game/aprilfool/bike/AfMiniGameController.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "game/core/endpoints/LoginEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/home/TitleInfo.h"
#include "game/resources/language/Localized.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<AfMiniGameController> registered;

constexpr AfCharaChooser::Layout kLayout{
    .four = {{{-216, 92}, {215, 92}, {-144, -90}, {144, -90}}},
    .five = {{{-216, 92}, {-194, -90}, {0, -107}, {215, 92}, {195, -90}}}};

/// The result fades in this time; the other two screens only linger.
constexpr float kChangeTime = 0.3f;

struct Rank {
  std::string_view letter;
  const char* motion;
};
// Indexed by `GetRankIndex`, so the order must stay best first, and the five entries need four
// limits in the table.
constexpr Rank kRanks[] = {{"SS", "WIN"}, {"S", "WIN"}, {"A", ""}, {"B", "LOSE"}, {"C", "LOSE"}};

}  // namespace

void AfMiniGameController::Init() {
  Node().SetActive(false);
  Start(FetchHighScore());
}

// Without a reply the game is abandoned before any table is loaded.
Task AfMiniGameController::FetchHighScore() {
  const auto reply = co_await Posted(AF2021InfoAPI());
  if (!reply) co_return Abandon();
  highScore = reply->highScore;
  LoadMstData();
}

void AfMiniGameController::InitController() {
  ChangeTapEffectEnabled(false);
  titleView->SetLayout(kLayout);
  titleView->OnChosen.Add(this, [this](CharaId chosen) {
    AfLeave(titleView->Node(), kChangeTime, {this, [this, chosen] { GoMainGame(chosen); }}, 1);
  });
  titleView->OnBack.Add(this, [this] { Close(); });
  titleView->OnRule.Add(this, [] { Util::OpenHelpWindow(Util::HelpType::Aprilfool2021); });
  mainGameView->OnEnd.Add(this, [this](int score) {
    AfLeave(mainGameView->Node(), kChangeTime, {this, [this, score] { GoResult(score); }}, 1);
  });
  mainGameView->OnGiveUp.Add(this, [this] {
    AfLeave(mainGameView->Node(), kChangeTime, {this, &AfMiniGameController::GoTitle}, 1);
  });
  resultView->OnRetry.Add(this, [this] { Start(Retry()); });
  // This closes the game; a give-up or a retry leads back to the chooser instead.
  resultView->OnTitle.Add(this,
                          [this] { AfLeave(resultView->Node(), kChangeTime, {this, [this] { Close(); }}); });
  Reveal(PPKeys::AF2021_PLAYED);
  // Comes last, so that the chooser opens with its handlers connected.
  GoTitle();
}

void AfMiniGameController::GoTitle() {
  AfPlayBgm("event_bgm_33");
  // `none` at first; after a ride, the character who rode.
  titleView->Open(id);
}

void AfMiniGameController::GoMainGame(CharaId chosen) {
  id = chosen;
  titleView->Close();
  mainGameView->Open(id, highScore);
}

// A failed request does not hold up the result: the score is shown all the same, just not as a
// record.
Task AfMiniGameController::Report(int score) {
  const auto reply = co_await Posted(AF2021ResultAPI(id, score));
  const bool is_record = reply && reply->is_high_score;
  // The next ride shows this as the score to beat, without asking the server again.
  if (is_record) highScore = score;

  mainGameView->Node().SetActive(false);
  AfPlaySe("af_minigame_result_se");
  const int index = Table<AF2021Global>().GetRankIndex(score);
  const std::string letter(kRanks[index].letter);
  rankImage->SetSprite("grade_" + letter);
  total->Show(std::to_string(score));
  // Messages count from 1: rank index 0, "SS", takes message 1.
  resultView->Open({.chara = id,
                    .line = Table<AF2021ResultMessage>().GetMessage(id, index + 1),
                    .motion = kRanks[index].motion,
                    .runs = true,
                    .share_text = Localized("APRIL_2021_SHARE", letter, score)});
  resultView->ShowNewRecord(is_record);
}

// Asks the server before another ride, as the event may have ended meanwhile. If the request
// fails, the result stays on screen.
Task AfMiniGameController::Retry() {
  if (!co_await Posted(TitleAPI())) co_return;
  if (DataManager::title_info().af_status == 0) co_return AfShowEventEnd();
  AfLeave(resultView->Node(), kChangeTime, {this, &AfMiniGameController::GoTitle});
}

}  // namespace velumen
