#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "game/data/tables/characters/CostumeTable.h"

namespace velumen {

class CellList;
class Label;
class QxTabButton;

/// What dress-up adds to the card picker: a second page with the character's costumes, the way back to his
/// usual clothes, and the question before a card that shows him grown up.
class CostumePage : public Component {
 public:
  /// With all his costumes.
  void Init(CharaId chara_id, const Ref<Object>& card_page);
  /// With these. `locked_text` is the key of what a locked one says, with his name and the count it takes.
  void Init(std::vector<CostumeTable::Info> offered, const Ref<Object>& card_page, std::string locked_text);
  /// `go_on` comes at once for most cards.
  void AskAboutCard(CardId card_id, Callback<> go_on);

  /// With the id of a costume that is unlocked.
  Event<int> OnCostume;
  Event<> OnBackToDefault;

 private:
  void ChangeShowContentType(int page);
  void TapCostume(const CostumeTable::Info& costume);
  void OnTapBackDefaultButton() { OnBackToDefault.Fire(); }

  Links<QxTabButton> tabs{this, "dressTab"};
  Link<CellList> costumes{this, "costumeList"};
  TemplateLink acWindow{this, "grownUp"};
  Operation change_page{this, "ChangeShowContentType", &CostumePage::ChangeShowContentType};
  Operation back_to_default{this, "OnTapBackDefaultButton", &CostumePage::OnTapBackDefaultButton};

  Ref<Object> cardPage;
  std::string lockedText;
};

}  // namespace velumen
