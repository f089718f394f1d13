/*
 * Carries a new player through the first run and checks what it leaves behind. The guide makes one
 * move a call: it answers false outside the run or once the tutorial has ended, and true after a
 * tap. The stretch registers, goes on to the home screen and then compares the cards, the training
 * data and the books.
 */
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/ui/buttons/QxButton.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"

namespace velumen {
namespace {

/// A new player presses what is lit, and else taps on.
const Visit::Guide first_run_guide([](Visit& visit) {
  if (!Visit::IsIn("Ikusei") || TutorialUtil::TutorialEnd()) return false;
  for (const char* name :
       {"button2", "button1", "commuGoButton", "commuButton", "restButton", "seeButton", "seeCloseButton",
        "statusTab", "selectButton0", "kakuseiButton", "okButton", "kakuseiCharaWindowOKButton"}) {
    // The first lit name wins, so button2 goes before button1 when both are lit.
    if (!player::CanTouch(name) || !player::Find(name)->Find<QxButton>()->IsEnabled()) continue;
    visit.Pause();  // it may still be fading in
    visit.TapAny({name});
    return true;
  }
  player::TapAt({0, 100});
  return true;
});

const Stretch first_run({.name = "first-run", .start = Stretch::Start::NewDevice}, [](Visit& visit) {
  visit.Register();
  visit.GoOnToHome();
  visit.Expect(DataManager::my_mini().GetCardCount() == 10,
               "the first run has woken a mini character, and nine have joined it");
  // The training data holds a row of the player's own cards, so the card's id is looked up through
  // that row.
  const CardId trained =
      DataManager::my_card().GetCardInfo(DataManager::user_training_data().scenario_card_row_id)->card_id;
  // Takes the first mini character in the list for the woken one.
  visit.Expect(DataManager::mission_character_table()
                       .GetInfo(DataManager::my_mini().GetAll().front()->card_id)
                       .chara_id == DataManager::character_card_table().GetInfo(trained).chara_id,
               "it is of the character who was trained");
  visit.Expect(!DataManager::user_training_data().IsIkusei(), "the first run is over");
  const std::string differences = BooksDisagree(visit.Server());
  visit.Expect(differences.empty(), "the books agree\n" + differences);
});

}  // namespace
}  // namespace velumen
