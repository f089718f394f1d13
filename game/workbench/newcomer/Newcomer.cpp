#include "game/workbench/newcomer/Newcomer.h"

#include <algorithm>
#include <map>

#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/rovora/climbing/ClimbWalk.h"
#include "game/training/engine/IkuseiPresenter.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "game/ui/tutorials/TextTutorialController.h"
#include "game/workbench/Books.h"
#include "game/workbench/Guided.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// As `Visit::TapAny`, but it makes no station of it.
bool TapFirstOf(std::initializer_list<const char*> objects) {
  const auto offered = std::ranges::find_if(objects, player::CanTouch);
  if (offered != objects.end()) player::Tap(*offered);
  return offered != objects.end();
}

bool IsGuided() { return MiniTutorialController::Instance() || TextTutorialController::Instance(); }

std::string NameOfNewestMini() {
  return "mini" + std::to_string(DataManager::my_mini().GetAll().back()->row_id);
}

}  // namespace

// ---- Finding the way ----

bool Newcomer::ReadOn() {
  if (Visit::IsIn("Story")) return TapFirstOf({"button2", "closeButton"}) || visit.FollowGuide();
  if (Visit::IsIn("GachaAnimation")) return visit.FollowGuide();
  return TapFirstOf({"skipTyping", "tapCatcher", "greetingTouch", "talkCloseButton", "TouchButton",
                     "tapScreenObj"}) ||
         // Where the way back is open, nothing lies over the screen, and an OK would be a decision.
         (!player::CanTouch("backButton") &&
          TapFirstOf({"next", "button1", "okButton", "closeButton", "touchPanel"}));
}

void Newcomer::ReadOnTo(const std::string& control) {
  constexpr int kPausesAtRest = 3;
  int at_rest = 0;
  visit.WaitUntil("'" + control + "'", [&] {
    at_rest = player::CanTouch(control) ? at_rest + 1 : 0;
    if (at_rest == 0) ReadOn();
    return at_rest == kPausesAtRest;
  });
}

void Newcomer::Press(std::initializer_list<std::string> controls) {
  for (const std::string& control : controls) {
    ReadOnTo(control);
    player::Tap(control);
    visit.Pause();
  }
}

void Newcomer::GoHome() {
  visit.WaitUntil("the way home", [&] {
    if (player::CanTouch("trainingButton")) return true;
    if (!TapFirstOf({"screenButton0", "homeButton"}) && !ReadOn()) TapFirstOf({"backButton"});
    return false;
  });
  ReadOnTo("trainingButton");
  const std::string differences = BooksDisagree(visit.Server());
  visit.Expect(differences.empty(), "the books agree\n" + differences);
}

void Newcomer::ComeBack(DateTime when) {
  visit.Server().SetNow(when);
  visit.Restart();
  visit.GoOnToHome();
}

// ---- The first evening ----

void Newcomer::LiveFirstEvening() {
  FollowGreatGuides();
  SpendEveningWithRuns();
  SpendEveningAtHouse();
}

void Newcomer::SpendEveningWithRuns() {
  Train();
  LookAtParties();
}

void Newcomer::SpendEveningAtHouse() {
  for (int cookware = 0; cookware < 3; ++cookware) Cook(cookware);
  ReadEpisode(1);
  HearVoices();
  SeeWorkshop();
  OpenBook();
  FollowSomebody();
}

void Newcomer::Arrive() {
  visit.Pause(1);
  visit.See("splash");
  visit.WaitFor("startButton");
  visit.See("title");
  visit.Register();
  visit.GoOnToHome();
}

void Newcomer::FollowGreatGuides() {
  Arrive();
  Press({"trainingButton"});
  ReadOnTo("screenButton2");
  FollowGrowthGuide(visit);
  FollowTrainingGuide(visit);
  Press({"kakuseiCharaWindowOKButton"});
  GoHome();
  Collect();

  FollowMissionGuide(visit);
  GoHome();
  FollowHouseGuide(visit);
  Press({"cookingButton"});
  FollowKitchenGuide(visit);
  FollowMealGuide(visit);
  GoHome();
}

void Newcomer::LookAtParties() {
  Press({"screenButton2", "wakareButton", "backButton", "viewTab1", "henseiButton", "backButton"});
  Press({"wakareButton", NameOfNewestMini(), "backButton", "backButton", "growButton", NameOfNewestMini()});
  visit.WaitUntil("the guide to a mini's growth", [&] {
    if (!ReadOn() && IsGuided()) TapFirstOf({"axis1", "growthTab1"});
    return !TutorialUtil::NeedKobetsuTutorial(KobetsuType::MiniKyouka);
  });
  GoHome();
}

void Newcomer::FollowSomebody() {
  Press({"screenButton4", "menuFriends", "tab1", "followButton"});
  GoHome();
}

// ---- Every day ----

void Newcomer::Collect() {
  for (const char* window : {"taskButton", "presentButton"}) {
    Press({window});
    ReadOnTo("backButton");
    TapFirstOf({"getAllButton"});
    visit.Pause(1);
    Press({"backButton"});
    GoHome();
  }
}

void Newcomer::ChooseNextWizard() {
  std::map<CharaId, int> rows;
  for (const auto& card : DataManager::my_card().GetAll())
    rows.emplace(DataManager::character_card_table().GetInfo(card->card_id).chara_id, card->row_id);
  ReadOnTo("okButton");
  TapFirstOf({("card" + std::to_string(std::next(rows.begin(), runs++ % rows.size())->second)).c_str()});
  Press({"okButton"});
}

void Newcomer::KeepRunGoing() {
  if (TapFirstOf(
          {"understoodButton", "fixedButton", "selectButton0", "nextButton", "postponeButton", "button2"}))
    return;
  const auto scene = Ikusei::IkuseiSceneController::Instance();
  if (!scene || !scene->Presenter() || ReadOn() || TapFirstOf({"kakuseiButton"})) return;
  if (!player::CanTouch("autoButton")) {
    player::TapAt({0, 100});
  } else if (!scene->Presenter()->Run().IsAuto) {
    player::Tap("autoButton");
  }
}

void Newcomer::PlayRun() {
  const int minis = DataManager::my_mini().GetCardCount();
  Press({"okButton", "autoButton", "form", "startButton"});
  const auto is_over = [] { return player::CanTouch("kakuseiCharaWindowOKButton"); };
  const auto part = [] { return DataManager::user_training_data().part_num; };
  for (int begun = part(); !is_over(); begun = part()) {
    visit.WaitUntil("the end of a part", [&] {
      if (is_over() || part() != begun) return true;
      KeepRunGoing();
      return false;
    });
  }
  Press({"kakuseiCharaWindowOKButton"});
  GoHome();
  visit.See("trained");
  visit.Expect(DataManager::my_mini().GetCardCount() == minis + 1, "the run has woken a mini character");
}

void Newcomer::Train() {
  Press({"trainingButton"});
  ChooseNextWizard();
  PlayRun();
}

void Newcomer::TrainForEvent() {
  Press({"eventButton"});
  ReadOnTo("ruleButton");
  visit.See("event");
  Press({"missionButton"});
  ChooseNextWizard();
  Press({"countryTab5", "ResinBanner"});
  visit.Pause(1);
  visit.See("event spot");
  PlayRun();
}

void Newcomer::Fight() {
  Press({"fightButton"});
  visit.WaitUntil("the battle", [] { return Visit::IsIn("Mission"); });
  visit.WaitUntil("its end", [&] {
    if (!TapFirstOf({"skipButton", "touchScreen", "skipCount", "postponeButton", "leaveButton"}) && !ReadOn())
      player::TapAt({0, 600});
    return !Visit::IsIn("Mission");
  });
  GoHome();
}

void Newcomer::Spar() {
  Press({"missionButton", "sparringButton", "stageButton", "playButton", "rival0"});
  Fight();
}

void Newcomer::VisitDisaster() {
  Press({"missionButton", "visitationButton", "disasterButton", "playButton"});
  Fight();
}

void Newcomer::ReadEpisode(int episode) {
  const std::string row = "episode" + std::to_string(episode);
  Press({"screenButton1", "mainStory", "part1"});
  visit.Pause(1);
  if (!player::CanTouch(row)) Press({"entry0"});
  Press({row, "withVoice"});
  visit.WaitUntil("the story", [] { return Visit::IsIn("Story"); });
  visit.WaitUntil("its end", [&] {
    ReadOn();
    return Visit::IsIn("Home");
  });
  GoHome();
}

void Newcomer::Draw() {
  Press({"screenButton3", "draw0", "okButton"});
  visit.WaitUntil("the presentation", [] { return Visit::IsIn("GachaAnimation"); });
  GoHome();
}

void Newcomer::Shop() {
  Press({"stoneButton"});
  visit.Choose("year", 2020);
  Press({"okButton", "button2", "tab0", "backButton"});
  Press({"screenButton4", "menuShops", "shop1", "ware1/buyButton", "okButton", "button1"});
  GoHome();
}

void Newcomer::LookThroughMenu() {
  for (const char* icon : {"menuProfile", "menuLibrary", "menuItems", "menuOptions", "menuHelp",
                           "menuTrainingHelp", "menuAccount"}) {
    Press({"screenButton4", icon});
    visit.Pause(1);
    visit.Expect(!player::CanTouch(icon), std::string("the menu's ") + icon + " opens");
    visit.Back();
    GoHome();
  }
}

void Newcomer::GrowMini() {
  Press({"screenButton2", "viewTab1", "growButton", NameOfNewestMini(), "plus", "decide", "button2",
         "closeResult"});
  GoHome();
}

// ---- The house ----

void Newcomer::HearVoices() {
  Press({"screenButton5", "wizardRoomButton", "floorTab3", "place1", "voiceButton"});
  visit.See("voices");
  visit.Back();
  GoHome();
}

void Newcomer::SeeWorkshop() {
  Press({"screenButton5", "indoorTrainingButton"});
  visit.Pause(2);
  visit.WaitUntil("the workshop", [&] {
    if (!visit.FollowGuide()) ReadOn();
    return !DataManager::wizards_house_info().NeedIndoorTrainingTutorial();
  });
  GoHome();
}

void Newcomer::Brew() {
  Press({"screenButton5", "indoorTrainingButton", "itemSynthesisButton", "fillButton", "autoButton",
         "synthesisButton"});
  ReadOnTo("hurryButton");
  GoHome();
}

void Newcomer::OpenBook() {
  Press({"screenButton5", "bookOfSageButton"});
  visit.WaitUntil("the book", [] { return Visit::IsIn("SageBook"); });
  visit.Pause(2);
  visit.WaitUntil("its guide's end",
                  [&] { return !ReadOn() && !TutorialUtil::NeedKobetsuTutorial(KobetsuType::SageBook); });
  visit.See("book");
  GoHome();
}

void Newcomer::Cook(int cookware) {
  constexpr int kTastes = 6, kFirstFood = 3001, kFoods = 60;
  Press({"screenButton5", "cookingButton", "miniGameButton", "cookwareButton",
         "cookToolTab" + std::to_string(cookware)});
  const auto take_something = [&] {
    for (int taste = 0; taste < kTastes; ++taste) {
      Press({"tasteTab" + std::to_string(taste)});
      for (int food = kFirstFood; food < kFirstFood + kFoods; ++food) {
        const std::string cell = "stuff" + std::to_string(food);
        if (DataManager::my_item().GetitemCount(ItemID{food}) > 0 && TapFirstOf({cell.c_str()})) return true;
      }
    }
    return false;
  };
  visit.Expect(take_something(), "he has found something to cook");
  Press({"startCookingButton"});
  visit.Pause(2);
  visit.WaitUntil("the meal's end", [&] {
    if (player::CanTouch("recipeButton")) return true;
    if (!TapFirstOf({"next", "closeButton", "okButton", "laterButton"}) && !visit.FollowGuide()) ReadOn();
    return false;
  });
  GoHome();
}

void Newcomer::CookForAll() {
  Press({"screenButton5", "cookingButton", "partyCookingButton", "buyButton", "okButton"});
  ReadOnTo("resetButton");
  visit.See("big pot");
  GoHome();
}

// ---- The tower ----

void Newcomer::PlayWithBeast() {
  Press({"eventButton", "contactButton"});
  for (int play = 0; play < 2; ++play) {
    ReadOnTo("recoverButton");
    for (int tap = 0; tap < 2; ++tap) visit.Tap("command1");
  }
  ReadOnTo("recoverButton");
  visit.See("beast");
  GoHome();
}

void Newcomer::Climb() {
  Press({"eventButton", "ordealRoomButton", "partySelectButton", "autoWindowButton", "goButton", "backButton",
         "challengeButton", "startButton", "goButton"});
  if (!WalkUpTower(visit)) visit.See("gave up");
  GoHome();
}

void Newcomer::SendExplorers() {
  Press({"eventButton", "exploreTowerButton", "slot0/free/readyButton"});
  ReadOnTo("startButton");
  TapFirstOf({"member0", "member1"});
  visit.Pause();
  ReadOnTo("minis");
  player::Tap(player::Find("minis")->Find<CellList>()->CellOf(1));
  Press({"backButton", "startButton"});
  visit.WaitFor("slot0/detailButton");
  GoHome();
}

void Newcomer::FetchExplorers() {
  Press({"eventButton", "exploreTowerButton", "collectButton", "resultOkButton"});
  GoHome();
}

}  // namespace velumen
