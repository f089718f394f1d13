#pragma once

#include <functional>

#include "game/core/requests/ApiManager.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class InputField;
class Label;
class Toggle;

/// A window in which a tester has the server give the account something. Typed ids are looked up in the
/// tables, which the title has not loaded yet.
class GrantWindow : public QxWindow {
 public:
  /// It opens empty.
  void OnEnable() override { Clear(); }

 protected:
  using NameOf = std::string (*)(int id);

  virtual void Clear();

  /// Loads the tables first, if it has to. Before there is an account the deed is dropped.
  void ActionCheckedMstData(std::function<void()> deed);
  /// From now on `name` shows what is typed into `id`.
  void ShowNames(const Ref<InputField>& id, const Ref<Label>& name, NameOf name_of);
  /// Goes on only with an id that the tables know.
  void CheckIDAndPost(const InputField& id, NameOf name_of,
                      std::function<void(int id, const std::string& name)> post);

  /// `what`: the beginning of the result line.
  template <class Api>
  void Grant(Api api, const std::string& what) {
    ShowBusy();
    Post(std::move(api), {this, [this, what] { ShowResult(what, true); }},
         {this, [this, what] { ShowResult(what, false); }});
  }
  void ShowBusy();

  Link<Label> result{this, "result"};

 private:
  void ShowResult(const std::string& what, bool succeeded);

  Operation clear{this, "Clear", &GrantWindow::Clear};
};

/// Items and backgrounds.
class ItemGrantWindow : public GrantWindow {
 public:
  void Build() override;

 private:
  void ClickCheatItemButton();
  void ClickCheatBackgroundButton();
  void OnAddItemButton();
  void OnAddBackgroundButton();

  Link<InputField> anyitem_id{this, "itemId"};
  Link<InputField> anyitem_count{this, "itemCount"};
  Link<Label> item_name_text{this, "itemName"};
  Link<InputField> background_id{this, "backgroundId"};
  Link<Label> background_name{this, "backgroundName"};
  Operation all_items{this, "AllItems", &ItemGrantWindow::ClickCheatItemButton};
  Operation all_backgrounds{this, "AllBackgrounds", &ItemGrantWindow::ClickCheatBackgroundButton};
  Operation add_item{this, "AddItem", &ItemGrantWindow::OnAddItemButton};
  Operation add_background{this, "AddBackground", &ItemGrantWindow::OnAddBackgroundButton};
};

class CardGrantWindow : public GrantWindow {
 public:
  void Build() override;

 private:
  void OnCardCheatButton();

  Link<InputField> card_cheat{this, "cardId"};
  Link<Label> card_name_text{this, "cardName"};
  Operation add{this, "Add", &CardGrantWindow::OnCardCheatButton};
};

class MiniGrantWindow : public GrantWindow {
 public:
  void Build() override;

 private:
  void Clear() override;
  void ClickCheatMiniCharaButton();
  void ClickCheatMiniCharaAllButton();
  void OnMiniCharaSelectAddButton();
  void EditCharacteristicCheat();
  std::vector<int> TypedTraits() const;
  std::vector<int> TypedParameters() const;
  std::vector<bool> ChosenPositions() const;

  Link<InputField> mini_chara_cheat{this, "miniId"};
  Link<InputField> mini_chara_cheat_count{this, "miniCount"};
  Link<Label> mini_name_text{this, "miniName"};
  Links<InputField> param_input{this, "parameter"};
  Link<InputField> leader_lv_input{this, "leaderLevel"};
  Link<InputField> mission_skill_lv_input{this, "skillLevel"};
  Links<Toggle> positions{this, "position"};
  Link<InputField> characteristic_input{this, "traits"};
  Link<Label> characteristic_result{this, "traitNames"};
  Operation add_ten{this, "AddTen", &MiniGrantWindow::ClickCheatMiniCharaButton};
  Operation add_all{this, "AddAll", &MiniGrantWindow::ClickCheatMiniCharaAllButton};
  Operation add{this, "Add", &MiniGrantWindow::OnMiniCharaSelectAddButton};
};

/// Experience for the player's rank.
class RankGrantWindow : public GrantWindow {
 private:
  void Clear() override {}
  void ClickUserRankExp();

  Link<InputField> user_rank_exp_field{this, "exp"};
  Operation add{this, "Add", &RankGrantWindow::ClickUserRankExp};
};

}  // namespace velumen
