/*
 * Plays the game by chance but repeatably: one seeded generator picks the deeds, and the server
 * and the engine's dice are seeded from the same number. Step is one round: perhaps order a
 * failure, choose a target, note the deed, do it, then Wait. The log hook only stores the first
 * error; Wait throws it through Fail, so an error raised by a tap surfaces at the next Wait. What
 * he learns by control path steers ChooseTarget and outlives a restart. FindTheWayOut brings him
 * home and, unless the tutorial holds him, ends in CompareBooks.
 */
#include "game/workbench/RandomPlayer.h"

#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Stage.h"
#include "engine/text/Keyboard.h"
#include "engine/time/Patience.h"
#include "engine/touch/Hits.h"
#include "engine/values/Random.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/workbench/Books.h"
#include "game/workbench/Visit.h"
#include "game/workbench/WindowTally.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// The longest that the engine counts in full: the fewest frames for the time.
constexpr double kLongestFrame = 0.1;

// A press handler wins even where a drag handler sits nearer, so a button in a scrolling list is
// taken as the button and not as the list.
Ref<Object> ControlOf(const Ref<Object>& touched) {
  const Ref<Object> pressed = NearestWith<PressHandler>(touched);
  return pressed ? pressed : NearestWith<DragHandler>(touched);
}

/// 1113 is no refusal: the client could not read a sound answer.
bool IsDialogOfRefusal(const LogEntry& entry) {
  return entry.text.starts_with("Fatal Error") && !entry.text.ends_with("1113");
}

bool AsksForAScene(const LogEntry& entry) { return entry.text.ends_with("SceneController that is none"); }

/// A claim that is sent again after its answer was lost finds nothing left, and the task window says so.
bool IsEchoOfLostAnswer(const LogEntry& entry) { return entry.text == "TaskWindow OpenErrorWindow()"; }

/// From home to the places that lie too deep for chance.
constexpr std::string_view kWaysIn[] = {
    "missionButton sparringButton stageButton playButton rival0 fightButton",
    "missionButton visitationButton disasterButton playButton fightButton",
    "trainingButton okButton countryTab1 ResinBanner okButton autoButton form",
    "trainingButton okButton countryTab2 ResinBanner okButton autoButton form",
    "trainingButton okButton countryTab3 ResinBanner okButton autoButton form",
    "trainingButton okButton countryTab4 ResinBanner okButton autoButton form",
    "trainingButton okButton countryTab5 ResinBanner okButton autoButton form",
    "screenButton5",
    "screenButton5 indoorTrainingButton",
    "screenButton5 cookingButton recipeButton makeButton startCookingButton",
    "screenButton5 cookingButton partyCookingButton",
    "eventButton",
    "eventButton",
    "eventButton exploreTowerButton",
    "eventButton ordealRoomButton partySelectButton autoWindowButton goButton backButton challengeButton "
    "startButton goButton",
    "eventButton ordealRoomButton challengeButton startButton goButton",
    "screenButton1 mainStory part1",
};

/// For one who wants to get on: 1 for a button that does so, -1 for one that leads back.
float Forwardness(const std::string& control) {
  const auto has = [&](const char* word) { return control.find(word) != control.npos; };
  // The words that lead back are tried first, so a name with both kinds, such as goBackButton,
  // gives -1. A name with neither gives 0, from the bool of the second test.
  if (std::ranges::any_of(std::array{"back", "Back", "close", "cancel", "curtain", "menu", "screenButton"},
                          has))
    return -1;
  return std::ranges::any_of(std::array{"ok", "OK", "go", "start", "play", "fight", "deci", "Go", "commu"},
                             has);
}

}  // namespace

RandomPlayer::RandomPlayer(int seed, sample::Server& server) : seed(seed), server(server), dice(seed) {
  server.SeedDice(seed);
  SeedTheGame();
  log::OnEntry().Add(this, [this](const LogEntry& entry) {
    if (entry.kind < LogKind::Error || IsDialogOfRefusal(entry) || !first_error.empty()) return;
    if (may_have_lost_an_answer && IsEchoOfLostAnswer(entry)) return;
    // Once set, this flag stays: no further error is stored, and Wander stops at its next check.
    has_left_showing |= is_in_showing && AsksForAScene(entry);
    if (!has_left_showing) first_error = entry.text + " (" + entry.origin + ")";
  });
}

void RandomPlayer::SeedTheGame() {
  Service<Patience>().is_endless = true;
  // The steps are added so that a restarted game does not roll the same dice again: seed 7 after
  // 120 steps gives 127. A replay takes the same steps and gets the same sum. Restart must call
  // this after Visit::Restart, whose new engine comes with other seeds.
  Service<Dice>().Seed(seed + steps_taken);
  Service<Random>().Seed(seed + steps_taken);
}

void RandomPlayer::Wander(int steps) {
  for (int i = 0; i < steps && !has_left_showing; ++i) Step();
}

void RandomPlayer::WanderInShowing(int steps) {
  is_in_showing = true;
  const std::string scene = SceneManager::Instance()->actualScene;
  // Other scenes have their own runs, and are costly to load.
  for (int i = 0;
       i < steps && SceneManager::Instance()->state == SceneManager::Fasing::Ready && Visit::IsIn(scene); ++i)
    Wander(1);
}

void RandomPlayer::SetOut() {
  constexpr int kPatience = 6;
  is_eager = true;
  for (const std::string_view button : Words(kWaysIn[Below(std::size(kWaysIn))])) {
    // Six pauses of half a second give a button 3 seconds to come. One that does not is passed
    // over, and the rest of the way is still tried.
    for (int pauses = 0; pauses < kPatience && !player::CanTouch(button); ++pauses) Wait(0.5);
    if (!player::CanTouch(button)) continue;
    Note(fmt::format("tap {}", button));
    player::Tap(button);
    Wait(1);
  }
}

void RandomPlayer::Restart(Visit& visit) {
  // TapSomething does not wait, so the engine is replaced before a frame can bring the answer to
  // this tap.
  TapSomething();
  Note("(he starts the program again)");
  visit.Restart();
  SeedTheGame();
}

void RandomPlayer::Step() {
  ++steps_taken;
  if (Below(25) == 0) MakeTrouble();
  // One number shares out the deeds. Usually 0 to 3 is back, 4 to 13 a drag, 14 to 18 a hold, 19
  // to 28 a double tap and the rest a single tap. An eager player goes back only on 0, and from 75
  // on he taps, waits and taps again.
  const int deed = Below(100);
  if (Service<Keyboard>().Caret() && Below(2) == 0) {
    constexpr const char* kTexts[] = {"小滿", "318204771", "<size=400>😀{0}", " "};
    const char* text = kTexts[Below(std::size(kTexts))];
    Note(fmt::format("type '{}'", text));
    Service<Keyboard>().Type(text);
  } else if (deed < (is_eager ? 1 : 4)) {
    Note("back");
    player::PressKey(Key::Back);
  } else if (const auto [path, point] = ChooseTarget(); deed < 14) {
    const Vec2 way{static_cast<float>(Below(601) - 300), static_cast<float>(Below(801) - 400)};
    Note(fmt::format("drag {} by {} {}", path, way.x, way.y));
    player::Drag(point, point + way, 0.07);
  } else if (deed < 19) {
    Hold({path, point});
  } else if (is_eager && deed >= 75) {
    // Maps and lists want one tap to choose and one to go.
    Note("tap, wait and tap " + path);
    player::TapAt(point);
    Wait(0.5);
    player::TapAt(point);
  } else {
    Note((deed < 29 ? "double-tap " : "tap ") + path);
    if (deed < 29) player::TapAt(point), Wait(0.15);
    player::TapAt(point);
  }
  // Mostly he lets a window come, and sometimes he is quicker than that.
  Wait(Below(5) == 0 ? 0.1 : 0.5);
}

void RandomPlayer::MakeTrouble() {
  using sample::Failure;
  const auto [what, trouble] =
      std::array{std::pair{"refuses", Failure{.how = Failure::Status, .path = "game/", .code = 10015}},
                 std::pair{"drops", Failure{.how = Failure::Drop, .path = "game/"}},
                 std::pair{"breaks off", Failure{.how = Failure::BreakOff, .path = "game/"}}}[Below(3)];
  Note(fmt::format("(the server {} the next request)", what));
  server.StopFailing();
  server.Fail(trouble);
  // A refusal or a drop leaves no doubt behind, but after a broken-off answer the client may lack
  // what the server has booked. The mark holds until CompareBooks takes it.
  may_have_lost_an_answer |= trouble.how == Failure::BreakOff;
}

RandomPlayer::Target RandomPlayer::ChooseTarget() {
  struct Candidate {
    Target target;
    Ref<Object> control;
    float appeal;
  };
  const Rect screen = Service<Screen>().Bounds();
  std::vector<Candidate> candidates;
  const std::vector<Stage::Item> items = Service<Stage>().Items();
  // Goes from the last item to the first, from the top of the picture downwards, and ends at an
  // unclipped graphic over more than 99% of the screen, with or without a control, since what lies
  // under it is out of reach.
  for (auto item = items.rbegin(); item != items.rend(); ++item) {
    if (!item->here.takes_touches || !item->graphic->TakesTouches()) continue;
    const Rect bounds = ScreenBounds(item->graphic->Node()).Within(screen);
    const Ref<Object> control = bounds.IsEmpty() ? nullptr : ControlOf(&item->graphic->Node());
    const bool covers_all = bounds.Area() > 0.99f * screen.Area() && item->here.clip == Surroundings::kNone;
    if (control) {
      // A curtain's middle lies under its window.
      const Vec2 point = covers_all && Below(2) == 0 ? bounds.At({0.01f, 0.5f}) : bounds.Centre();
      const std::string path = control->Path();
      // The whim of 0 to 0.299 lets a known control beat a new one now and then: promise 0.85 with
      // whim 0.25 makes 1.10, against 1 with 0.05. Eagerness adds or takes 0.2 by the name.
      const float whim = static_cast<float>(Below(300)) / 1000;
      const float drive = is_eager ? 0.2f * Forwardness(control->name) : 0;
      candidates.push_back({{path, point}, control, experience[path].promise + whim + drive});
    }
    if (covers_all) break;
  }
  std::ranges::stable_sort(candidates, std::greater(), &Candidate::appeal);
  for (const auto& [target, control, appeal] : candidates) {
    // Another object may lie over the point, so the hit must lead back to the same control.
    // Candidates are tested from the most appealing down, and only the one taken is learnt.
    if (ControlOf(TopHitAt(target.point)) != control) continue;
    Learn(target.path);
    return target;
  }
  return {"the middle", {}};
}

/// A control promises a little less than the one that he took after it, and less with each use.
void RandomPlayer::Learn(const std::string& path) {
  // A std::map keeps its elements in place, so last_used stays valid while new paths are entered.
  // A control used once that led to a new one gets 0.92 * 1 / 1.01 = 0.91; one that led to that
  // gets 0.92 * 0.91 / 1.01 = 0.83. The promise is written anew each time, so it can rise again
  // too.
  Experience& used = experience[path];
  if (last_used)
    last_used->promise = 0.92f * used.promise / (1 + 0.01f * static_cast<float>(last_used->uses));
  ++used.uses;
  last_used = &used;
}

void RandomPlayer::Hold(const Target& target) {
  Note("hold " + target.path);
  Service<Input>().Press(0, target.point);
  Wait(1.2);
  Service<Input>().Release(0, target.point);
}

void RandomPlayer::TapSomething() {
  const auto [path, point] = ChooseTarget();
  Note("tap " + path);
  player::TapAt(point);
}

void RandomPlayer::GoOnInTutorial(Visit& visit) {
  // Takes 40 to 339 deeds, or fewer if the tutorial ends. FindTheWayOut returns straight after
  // this, without comparing the books.
  for (int deeds = 40 + Below(300); deeds > 0 && !TutorialUtil::TutorialEnd(); --deeds, Wait(0.5))
    visit.DoWhatIsOffered();
}

void RandomPlayer::FindTheWayOut(Visit& visit) {
  constexpr int kMostDeeds = 2000, kPlainDeeds = 40, kHopefulDeeds = 200, kPausesAtRest = 3;
  server.StopFailing();
  Note("(he looks for the way out)");
  // Home counts only after three rounds in a row with both buttons in reach. A `continue` still
  // runs the loop's step, so each round counts as a deed and plays a second.
  for (int deeds = 0, at_rest = 0; at_rest < kPausesAtRest; ++deeds, Wait(1)) {
    if (deeds == kMostDeeds) {
      const Ref<Object> top = TopHitAt({});
      Fail("there is no way out of " + (top ? top->Path() : SceneManager::Instance()->actualScene));
    }
    const bool is_home = Visit::IsIn("Home") && player::CanTouch("screenButton0");
    if (is_home && player::CanTouch("trainingButton")) {
      ++at_rest;
      continue;
    }
    at_rest = 0;
    // His means widen with the deeds. Up to 40 he answers a dialog or follows a guide whenever he
    // can, and else goes home or back. Later he skips dialogs and guides in one round of eight,
    // and where no earlier branch applies he tries a control at random in 3 rounds of 10, or 9 of
    // 10 once past 200.
    is_eager = deeds > kHopefulDeeds;  // a tutorial is only left at its end
    if (Visit::IsIn("Title") && player::CanTouch("startButton")) {
      if (Util::IsNewUser()) {
        visit.Register();
      } else {
        player::Tap("startButton");
      }
    } else if (!Visit::IsIn("Title") && !Visit::IsIn("Splash") && !TutorialUtil::TutorialEnd()) {
      return GoOnInTutorial(visit);
    } else if ((deeds <= kPlainDeeds || Below(8) != 0) && (AnswerDialog() || visit.FollowGuide())) {
      continue;
    } else if (is_home && Below(2) == 0) {
      player::Tap("screenButton0");
    } else if (deeds > kPlainDeeds && Below(10) < (is_eager ? 9 : 3)) {
      Below(4) == 0 ? Hold(ChooseTarget()) : TapSomething();  // some guides ask for a long press
    } else {
      player::PressKey(Key::Back);
    }
  }
  is_eager = false;
  // His next control does not follow from the last tap on this way home, so it must not change
  // that one's promise.
  last_used = nullptr;
  CompareBooks(visit);
}

void RandomPlayer::CompareBooks(Visit& visit) {
  const std::string lines = BooksDisagree(server);
  // The excuse is used up even if the books agree. If they differ, Home is loaded anew and
  // FindTheWayOut compares again; nothing on that way sets the mark, so a second difference
  // throws.
  const bool is_excused = std::exchange(may_have_lost_an_answer, false);
  if (lines.empty()) return;
  if (!is_excused) Fail("the books disagree:\n" + lines);
  // What a lost answer gave, the client can only learn by coming home again.
  SceneManager::Instance()->LoadScene("Home");
  Wait(2);
  FindTheWayOut(visit);
}

bool RandomPlayer::AnswerDialog() {
  std::vector<const char*> buttons;
  for (const char* button : {"button1", "button2", "button3"}) {
    if (player::CanTouch(button)) buttons.push_back(button);
  }
  if (!buttons.empty()) player::Tap(buttons[Below(static_cast<int>(buttons.size()))]);
  return !buttons.empty();
}

void RandomPlayer::Note(std::string deed) {
  constexpr std::size_t kRemembered = 15;
  // Deeds are noted before they are done, so the report includes the one during which an error
  // came.
  last_deeds.push_back(std::move(deed));
  if (last_deeds.size() > kRemembered) last_deeds.pop_front();
}

void RandomPlayer::Wait(double seconds) {
  Engine::Get().Play(seconds, kLongestFrame);
  // Entries from other threads are brought in before the check, so their errors count in this wait
  // and not in a later one.
  log::DeliverFromThreads();
  if (tally) tally->Look();
  if (!first_error.empty()) Fail("the game logged an error: " + first_error);
}

void RandomPlayer::Fail(const std::string& why) const {
  std::string report = fmt::format("seed {}: {}\nHis last deeds:", seed, why);
  for (const std::string& deed : last_deeds) report += "\n  " + deed;
  throw std::runtime_error(report);
}

}  // namespace velumen
