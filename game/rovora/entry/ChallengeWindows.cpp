/*
 * Fills the dialogs that open from the screen before a climb: the last question, the best climb,
 * the possible drops and the useful traits. Each takes its finished data from the caller, writes
 * it into labels and cell lists, and presents itself last, when its content is in place. The
 * question alone hands something back, by a callback and a stored preference.
 */
#include "game/rovora/entry/ChallengeWindows.h"

#include "engine/controls/Toggle.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/minichara/cells/MiniStand.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/climb/BattleRecords.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/tables/RovoraDisasterTables.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/traits/MiniTokuseiButton.h"

namespace velumen {
namespace {

const Registered<RovoraEventCharaFarewellConfirmView, RovoraEventOrdealRoomHighScoreResultView,
                 RovoraEventRewardInfoView, RovoraEventCharacteristicInfoView>
    registered;

std::string PowerText(int power, int percent) { return Util::Get3DigitSring(PowerWithSkill(power, percent)); }

// Fills one list cell, finding its labels by the names of the child objects, so these names must
// match the cell's layout. A bonus of 0 clears its label instead of showing +0%.
void ShowBattleReport(Object& cell, const RovoraEvent::BattleReport& battle) {
  const auto write = [&](const char* label, const std::string& text) {
    cell.Child(label)->Find<Label>()->SetText(text);
  };
  const int model = DataManager::rovora_disaster().GetInfo(battle.disaster_id).model_no;
  ShowPictureFromSheet(cell.Child("icon")->Find<Image>(), "cooking_icon",
                       Util::Named(Util::cooking_yakusai_icon, model));
  write("turns", Localized("TOWER_BEST_TURNS", battle.turn_count));
  write("partyPower", PowerText(battle.party_power, battle.attack_skill_value));
  write("dealt", Util::Get3DigitSring(battle.damage_from_party));
  write("taken", Util::Get3DigitSring(battle.damage_from_disaster));
  write("attackBonus", battle.attack_skill_value ? Format("+{0}%", battle.attack_skill_value) : "");
  write("defenceBonus", battle.defence_skill_value ? Format("-{0}%", battle.defence_skill_value) : "");
}

}  // namespace

void RovoraEventCharaFarewellConfirmView::Init(Callback<> onOkCallback, const std::string& roomName) {
  ok = std::move(onOkCallback);
  intoText->SetText(Localized("TOWER_ENTER_QUESTION", roomName));
  Present();
}

// Runs once for each window: a second tap finds it dismissed and returns before `ok` could be
// called again. The choice not to be asked again is stored only on confirming, as the 1 that
// OrdealRoomChallengePreparationPresenter looks for when it starts.
void RovoraEventCharaFarewellConfirmView::Confirm() {
  if (IsDismissed()) return;
  if (toggle->IsOn()) Util::SaveInt(PPKeys::RovoraEventCharaFarewellConfirm, 1);
  Dismiss();
  ok();
}

void RovoraEventOrdealRoomHighScoreResultView::SetHighScoreInformation(
    const DungeonHighScore& highScoreInfo) {
  const FinalBattleScore& score = highScoreInfo.finalBattleScore;
  partyPowerText->SetText(PowerText(score.party_power, score.skill_bonus_power));
  skillBonusText->SetText(Format("+{0}%", score.skill_bonus_power));
  // Switches off the label's parent, so whatever else stands in that row goes too when there is no
  // bonus.
  skillBonusText->Node().Parent()->SetActive(score.skill_bonus_power > 0);
  damageText->SetText(Util::Get3DigitSring(score.damage_from_party));
  dateText->SetText(highScoreInfo.date.ToString("yyyy/MM/dd"));
  // Only members present in all three lists are shown. With five ids and maxima but three final
  // values, three places are filled and the others hidden, and no list is read past its end.
  const std::size_t known =
      std::min({score.char_ids.size(), score.char_hps_max.size(), score.char_hps_final.size()});
  for (std::size_t i = 0; i < climbers.size(); ++i) {
    climbers[i]->SetActive(i < known);
    if (i >= known) continue;
    const int hp = score.char_hps_final[i], most = score.char_hps_max[i];
    climbers[i]->FindBelow<MiniStand>()->Show(MissionCharaId{score.char_ids[i]});
    climbers[i]->Child("hp")->Find<Label>()->SetText(Format("{0}/{1}", hp, most));
    // The cast keeps the fraction, which whole numbers would cut to 0: 350 of 1000 fills 0.35 of
    // the bar. A maximum of 0 gives an empty bar instead of a division by zero.
    climbers[i]
        ->Child("bar/fill")
        ->Find<Image>()
        ->SetFillAmount(most > 0 ? static_cast<float>(hp) / static_cast<float>(most) : 0);
  }
  // Hands ShowBattleReport to the list as the function that fills a cell from one report.
  reports->Show<Object>(highScoreInfo.battleReport, ShowBattleReport);
  Present();
}

void RovoraEventRewardInfoView::Initialize(std::vector<RewardInfo> drops) {
  list->Show<PresentItem>(std::move(drops), [](PresentItem& cell, const RewardInfo& drop) {
    RovoraItemIconUtil::SetRewardIconSprites(drop, &cell);
  });
  Present();
}

void RovoraEventCharacteristicInfoView::Initialize(std::vector<CharacteristicId> traits) {
  // Each trait button is also given this window's node, which is why the lambda captures `this`.
  list->Show<Object>(std::move(traits), [this](Object& cell, CharacteristicId trait) {
    cell.FindBelow<MiniTokuseiButton>()->Init(trait, &Node());
  });
  Present();
}

}  // namespace velumen
