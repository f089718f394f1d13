#pragma once

#include <functional>
#include <map>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "game/data/CharaId.h"
#include "game/data/KuniType.h"

namespace velumen {

class Image;
class Label;
class QxButton;
class QxTabButton;

/// One wizard to choose: face, name, affection, and whether the stomach is empty.
class CookingCharacterController : public Component {
 public:
  void Init(Callback<CharaId> tapped, CharaId chara, bool is_hungry, int affection);
  void SetSelected(bool on) { selectedImage->SetActive(on); }

 private:
  Link<QxButton> button{this, "button"};
  Link<Image> charaImage{this, "charaImage"}, loveGaugeImg{this, "love/fill"};
  Link<Label> nameText{this, "nameText"}, loveLevelText{this, "loveLevelText"};
  Link<Object> selectedImage{this, "selectedImage"}, hungryImage{this, "hungryImage"};
};

/// The 21 wizards under their countries, in a list that scrolls.
class WizardRoster : public Component {
 public:
  enum class For { Meal, Party, Filter };

  void Fill(For purpose, Callback<CharaId> tapped);
  void Mark(const std::function<bool(CharaId)>& is_selected);
  Ref<Object> CellOf(CharaId chara) const;
  /// "All of this country"; only a filter shows it.
  Ref<QxTabButton> ChipOf(KuniType country) const { return chips.at(static_cast<int>(country) - 1); }

 private:
  Link<Object> content{this, "content"};
  TemplateLink country_block{this, "country"}, characterController{this, "wizard"};

  std::map<CharaId, Ref<CookingCharacterController>> charaList;
  std::vector<Ref<QxTabButton>> chips;
};

}  // namespace velumen
