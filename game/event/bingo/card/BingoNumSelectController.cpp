/*
 * Builds the player's bingo card on screen from an EventBingoInfo and lets one of its panels be
 * chosen. Init lays out panels and line rewards and leaves a curtain over them. InitNumSelect
 * lifts the curtain and forgets the former choice, a tap then sets selectedMass and fires
 * OnChosen, and FinishNumSelectUI lowers the curtain again. The lookups and ClearPanel work on the
 * two dictionaries, which are emptied and refilled together with the children of fieldParent.
 */
#include "game/event/bingo/card/BingoNumSelectController.h"

#include <set>

#include "engine/text/Label.h"
#include "game/event/bingo/card/BingoMass.h"
#include "game/event/bingo/rules/BingoRules.h"
#include "game/event/pieces/EventPieces.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<BingoNumSelectController> registered;

/// By the card's size.
constexpr struct FieldMeasures {
  float massSize, fieldMassLength;
  Vec2 instanceMassStartPos;
} kFieldMeasures[] = {{123, 525, {-260, 85}}, {102, 540, {-270, 95}}, {88, 555, {-275, 100}}};

/// Those that are all that some line lacks.
std::set<int> NearPanels(const EventBingoInfo& info, int size) {
  std::set<int> near;
  for (int line = 1; line <= Bingo::LineCount(size); ++line) {
    std::vector<int> lacking = Bingo::PanelsOfLine(size, line);
    std::erase_if(lacking, [&](int panel) {
      // A panel beyond the end of the data counts as lacking, and testing that first keeps the
      // index in range. With 1, 2, 3 and 5 open on a 5 by 5 card, row 1 lacks only 4, so 4 goes
      // into the set.
      return panel <= std::ssize(info.bingo_card_data) && info.bingo_card_data[panel - 1].selected_flag;
    });
    if (lacking.size() == 1) near.insert(lacking.front());
  }
  return near;
}

}  // namespace

void BingoNumSelectController::Init(const EventBingoInfo& info) {
  const EventBingoCardTable::Info& card = Bingo::CardRow(info.bingo_stage, info.bingo_card_id);
  // Must be set before SetBingoCard, which takes the size from this field and not from info.
  card_size = card.card_size;
  std::string title = Localized("HOME_GAME_EVENT_BINGO_NUM_SELECT_STAGE", info.bingo_stage);
  if (info.bingo_stage != EventBingoInfo::kEndlessStage)
    title += Localized("HOME_GAME_EVENT_BINGO_NUM_SELECT_CARD", info.bingo_card_id);
  stageText->SetText(title);
  nokoriPlayText->SetText(Localized("HOME_GAME_EVENT_BINGO_NUM_SELECT_PLAY_COUNT",
                                    info.not_selected_num_count, card.card_max_value));
  cardSmallImage->Show(card_size);
  SetBingoCard(info);
  massDontTouchCurtain->SetActive(true);
}

void BingoNumSelectController::SetBingoCard(const EventBingoInfo& info) {
  DestroyChildrenOf(fieldParent);
  bingoFieldDictionary.clear();
  lineRewardDictionary.clear();
  // Even for size 0 LineCount gives 2, so without this return two line rewards would be made for a
  // card that has no panels.
  if (card_size < 1) return;
  const FieldMeasures& measures = kFieldMeasures[Bingo::SizeIndex(card_size)];
  const float size = measures.massSize;
  // What the panels leave free of fieldMassLength is shared among the gaps, the two outer edges
  // included. For size 5 that is (540 - 510) / 6 = 5, so the step is 107 and panel 7, in column 1
  // and row 1, stands at (-163, -12).
  const float step = size + (measures.fieldMassLength - size * card_size) / (card_size + 1);
  const auto place_of = [&](Vec2 cell) { return measures.instanceMassStartPos + cell * Vec2{step, -step}; };

  const std::set<int> near = NearPanels(info, card_size);
  for (int panel = 1; panel <= std::min<int>(card_size * card_size, info.bingo_card_data.size()); ++panel) {
    const EventBingoInfo::BingoCardData& data = info.bingo_card_data[panel - 1];
    // The key is the panel_id from the data, while name, place and nearness go by the position in
    // the list.
    const Ref<BingoMass> mass = bingoFieldDictionary[data.panel_id] = Instantiate<BingoMass>(fieldParent);
    mass->Node().name = "panel" + std::to_string(panel);
    mass->Node().place.SetAnchored(place_of(Bingo::PlaceOfPanel(card_size, panel)));
    mass->Init(data, size, near.contains(panel));
    mass->OnChosen.Add(this, [this, mass] {
      // The former choice loses its highlight before selectedMass is replaced, and OnChosen fires
      // last so that its listeners already get the new number from GetSelectedNum.
      if (selectedMass) selectedMass->SetHighlight(false);
      selectedMass = mass;
      OnChosen.Fire();
    });
  }
  for (int line = 1; line <= Bingo::LineCount(card_size); ++line) {
    const auto icon = lineRewardDictionary[line] = Instantiate<BingoLineRewardItem>(fieldParent);
    icon->Node().place.SetAnchored(place_of(Bingo::PlaceOfLineReward(card_size, line)));
    icon->Init(Bingo::LineReward(info.bingo_stage, info.bingo_card_id, line), size,
               info.acquired_line_rewards.contains(line));
  }
  // Centre of the panels in cells, which is 2 for size 5 and 2.5, between two panels, for size 6.
  const float middle = (card_size - 1) / 2.f;
  massDontTouchCurtain->place.SetAnchored(place_of({middle, middle}));
  massDontTouchCurtain->place.SetSize({step * card_size, step * card_size});
}

Ref<BingoMass> BingoNumSelectController::MassAt(int panel_id) const {
  const auto found = bingoFieldDictionary.find(panel_id);
  return found == bingoFieldDictionary.end() ? nullptr : found->second;
}

Ref<BingoMass> BingoNumSelectController::CheckWinning(int hitNum) const {
  for (const auto& [panel_id, mass] : bingoFieldDictionary) {
    if (mass->bingoNum() == hitNum) return mass;
  }
  return nullptr;
}

Ref<BingoLineRewardItem> BingoNumSelectController::LineRewardOf(int line) const {
  const auto found = lineRewardDictionary.find(line);
  return found == lineRewardDictionary.end() ? nullptr : found->second;
}

void BingoNumSelectController::ClearPanel() {
  for (const auto& [panel_id, mass] : bingoFieldDictionary) mass->ClearPanel();
}

void BingoNumSelectController::InitNumSelect() {
  selectedMass = nullptr;
  massDontTouchCurtain->SetActive(false);
}

void BingoNumSelectController::FinishNumSelectUI() {
  massDontTouchCurtain->SetActive(true);
  // selectedMass is kept, so GetSelectedNum still gives the chosen number until the next
  // InitNumSelect.
  if (selectedMass) selectedMass->SetHighlight(false);
}

int BingoNumSelectController::GetSelectedNum() const { return selectedMass ? selectedMass->bingoNum() : -1; }

}  // namespace velumen
