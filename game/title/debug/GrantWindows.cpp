/*
 * Debug windows that ask the server to grant items, backgrounds, cards, mini characters and rank
 * experience. A typed id is looked up in the master tables, which ActionCheckedMstData loads if
 * they are not there yet, and its name is shown beside the field. The button for a typed id checks
 * the input, writes a busy text and, if the id has a row, hands a request and its description to
 * Grant. RankGrantWindow looks up no name and posts by itself.
 */
#include "game/title/debug/GrantWindows.h"

#include "engine/base/Log.h"
#include "engine/controls/Toggle.h"
#include "engine/text/InputField.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/DebugEndpoints.h"
#include "game/core/start/Identity.h"
#include "game/data/tables/MasterData.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/home/BackgroundTable.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/rewards/ItemTable.h"

namespace velumen {
namespace {

const Registered<ItemGrantWindow, CardGrantWindow, MiniGrantWindow, RankGrantWindow> registered;

constexpr const char* kSucceeded = "成功";
constexpr const char* kFailed = "失敗";
constexpr const char* kNoCount = "追加失敗：数が正しくありません";
constexpr int kRandomMinis = 10;

// Empty for an id without a row.
std::string ItemName(int id) { return DataManager::item_table().GetInfo(ItemID(id)).name; }
std::string BackgroundName(int id) {
  return DataManager::background_table().GetInfo(BackgroundId(id)).background_name;
}
std::string CardName(int id) { return DataManager::character_card_table().GetInfo(CardId(id)).name; }
std::string MiniName(int id) {
  return DataManager::mission_character_table().GetInfo(MissionCharaId(id)).name;
}
std::string TraitName(int id) {
  return DataManager::characteristic_table().GetInfo(CharacteristicId(id)).name;
}

// Blank or unreadable text becomes 0. The id checks count on 0 having no row, so "x" is answered
// like an unknown id.
int NumberIn(const InputField& field) { return TryParseInt(field.Text()).value_or(0); }

// Walks the whole tree below `object`. OnChanged is fired with the empty text so that its
// listeners blank the names they show as well.
void EmptyFields(const Object& object) {
  if (const Ref<InputField> field = object.Find<InputField>()) {
    field->SetText("");
    field->OnChanged.Fire("");
  }
  object.EachChild(EmptyFields);
}

}  // namespace

// ---- What they share ----

void GrantWindow::Clear() {
  EmptyFields(Node());
  result->SetText("追加結果表示欄");
}

// Runs `deed` at once when the tables are loaded, and otherwise hands it to the load. While Did is
// empty the call is only logged and `deed` does not run. A deed may thus run long after the tap,
// so it must not hold references to the caller's locals.
void GrantWindow::ActionCheckedMstData(std::function<void()> deed) {
  MasterData& tables = Service<MasterData>();
  if (tables.end_loadMasterData) return deed();
  if (Util::Did().empty()) return log::Message("Debug用データ取得失敗:ユーザー作成前");
  tables.LoadMasterData({this, std::move(deed)});
}

void GrantWindow::ShowNames(const Ref<InputField>& id, const Ref<Label>& name, NameOf name_of) {
  // Reads the field when it runs, not when the key was typed, so after a slow load the name
  // belongs to the number that stands there by then.
  const auto show = [id, name, name_of] {
    const std::string found = name_of(NumberIn(*id));
    name->SetText(found.empty() ? "存在しません" : found);
  };
  id->OnChanged.Add(this, [this, name, show](const std::string& typed) {
    typed.empty() ? name->SetText("") : ActionCheckedMstData(show);
  });
}

void GrantWindow::CheckIDAndPost(const InputField& field, NameOf name_of,
                                 std::function<void(int, const std::string&)> post) {
  ShowBusy();
  // The id is taken at the tap, so typing during the load does not change what is granted. The
  // name lookup has to wait inside the deed for the tables.
  ActionCheckedMstData([this, id = NumberIn(field), name_of, post] {
    const std::string name = name_of(id);
    name.empty() ? result->SetText("追加失敗:IDの指定がないか、入力したIDが存在しません") : post(id, name);
  });
}

void GrantWindow::ShowBusy() { result->SetText("追加中"); }

void GrantWindow::ShowResult(const std::string& what, bool succeeded) {
  result->SetText(what + " <color=#ff0000>" + (succeeded ? kSucceeded : kFailed) + "</color>");
}

// ---- Items and backgrounds ----

void ItemGrantWindow::Build() {
  ShowNames(anyitem_id, item_name_text, ItemName);
  ShowNames(background_id, background_name, BackgroundName);
}

void ItemGrantWindow::ClickCheatItemButton() { Grant(CheatItem(), "全アイテムを2000を追加"); }

void ItemGrantWindow::ClickCheatBackgroundButton() { Grant(CheatBackground(), "全背景を追加"); }

void ItemGrantWindow::OnAddItemButton() {
  // The case of both blank is tested first, as a single test would otherwise answer for the pair.
  const bool lacks_id = anyitem_id->Text().empty(), lacks_count = anyitem_count->Text().empty();
  if (lacks_id && lacks_count) return result->SetText("追加失敗：未入力項目があります");
  if (lacks_id) return result->SetText("追加失敗：IDが未入力です");
  if (lacks_count) return result->SetText("追加失敗：アイテム数が未入力です");
  const std::optional<int> count = TryParseInt(anyitem_count->Text());
  if (!count) return result->SetText(kNoCount);
  CheckIDAndPost(*anyitem_id, ItemName, [this, count = *count](int id, const std::string& name) {
    Grant(CheatAddAnyItem(id, count), Format("{0}(id:{1})を{2}個追加", name, id, count));
  });
}

void ItemGrantWindow::OnAddBackgroundButton() {
  if (background_id->Text().empty()) return result->SetText("追加失敗：背景IDが未入力です");
  CheckIDAndPost(*background_id, BackgroundName, [this](int id, const std::string& name) {
    Grant(CheatBackground(BackgroundId(id)), Format("{0}(id:{1})を追加", name, id));
  });
}

// ---- Cards ----

void CardGrantWindow::Build() { ShowNames(card_cheat, card_name_text, CardName); }

void CardGrantWindow::OnCardCheatButton() {
  CheckIDAndPost(*card_cheat, CardName, [this](int id, const std::string& name) {
    Grant(CheatCard(id), Format("キャラ:{0}(id:{1})のカードを追加", name, id));
  });
}

// ---- Mini characters ----

void MiniGrantWindow::Build() {
  ShowNames(mini_chara_cheat, mini_name_text, MiniName);
  characteristic_input->OnChanged.Add(this, &MiniGrantWindow::EditCharacteristicCheat);
}

void MiniGrantWindow::Clear() {
  GrantWindow::Clear();
  // GrantWindow::Clear empties text fields, so the toggles are reset here.
  for (const Ref<Toggle>& position : positions) position->SetOn(false);
}

void MiniGrantWindow::ClickCheatMiniCharaButton() {
  ShowBusy();
  ActionCheckedMstData(
      [this] { Grant(CheatMini({.count = kRandomMinis}), "ランダムの覚醒キャラを10体追加"); });
}

void MiniGrantWindow::ClickCheatMiniCharaAllButton() {
  ShowBusy();
  ActionCheckedMstData([this] { Grant(CheatMini({.all = true}), "すべての覚醒キャラ追加"); });
}

void MiniGrantWindow::OnMiniCharaSelectAddButton() {
  // A blank count means one. Unreadable text such as "many" becomes 0 and is refused together with
  // 0 and negative numbers.
  const int count = mini_chara_cheat_count->Text().empty() ? 1 : NumberIn(*mini_chara_cheat_count);
  if (count < 1) return result->SetText(kNoCount);
  CheckIDAndPost(*mini_chara_cheat, MiniName, [this, count](int id, const std::string& name) {
    std::vector<int> traits = TypedTraits();
    // Ids without a row are left out here without a message; EditCharacteristicCheat marks them
    // with a question mark while the player types.
    std::erase_if(traits, [](int trait) { return TraitName(trait).empty(); });
    Grant(CheatMini({.id = id,
                     .count = count,
                     .paramArray = TypedParameters(),
                     .leaderLv = NumberIn(*leader_lv_input),
                     .missionSkillLv = NumberIn(*mission_skill_lv_input),
                     .acquiredPositions = ChosenPositions(),
                     .acquiredCharacteristicIds = traits}),
          Format("キャラ:{0}(id:{1})の覚醒キャラを{2}体追加", name, id, count));
  });
}

void MiniGrantWindow::EditCharacteristicCheat() {
  // Emptied first, so that old names do not stand beside new text while the tables load.
  characteristic_result->SetText("");
  if (characteristic_input->Text().empty()) return;
  ActionCheckedMstData([this] {
    std::string names;
    for (const int id : TypedTraits())
      names += (TraitName(id).empty() ? std::to_string(id) + "?" : TraitName(id)) + ",";
    characteristic_result->SetText(names);
  });
}

std::vector<int> MiniGrantWindow::TypedTraits() const {
  std::vector<int> ids;
  // Split yields views into the text, so the text is kept in a local that outlives the loop.
  const std::string typed = characteristic_input->Text();
  for (const std::string_view piece : Split(typed, ',')) {
    // Zero stands for unreadable, so a typed 0 is dropped along with blanks and words: "1,,x,0,5"
    // gives 1 and 5.
    if (const int id = TryParseInt(piece).value_or(0)) ids.push_back(id);
  }
  return ids;
}

/// All five, or none.
std::vector<int> MiniGrantWindow::TypedParameters() const {
  std::vector<int> values;
  for (const Ref<InputField>& field : param_input) {
    const std::optional<int> value = TryParseInt(field->Text());
    // One blank or unreadable field discards the values read so far, so a partial list with
    // shifted places is never sent.
    if (!value) return {};
    values.push_back(*value);
  }
  return values;
}

/// None, unless one is ticked.
std::vector<bool> MiniGrantWindow::ChosenPositions() const {
  std::vector<bool> ticked;
  for (const Ref<Toggle>& position : positions) ticked.push_back(position->IsOn());
  // The flags keep the order of the toggles: with three of them and the second ticked, the result
  // is false, true, false. With none ticked the list is empty instead of all false.
  return std::ranges::count(ticked, true) > 0 ? ticked : std::vector<bool>();
}

// ---- Rank ----

void RankGrantWindow::ClickUserRankExp() {
  ActionCheckedMstData([this] {
    // A blank field leaves the result text as it is, while unreadable text shows the failure
    // without a request.
    if (user_rank_exp_field->Text().empty()) return;
    const Callback<> failed(this, [this] { result->SetText(kFailed); });
    const std::optional<int> exp = TryParseInt(user_rank_exp_field->Text());
    if (!exp) return failed();
    Post(CheatAddRankExp(*exp), {this, [this] { result->SetText(kSucceeded); }}, failed,
         /*before_title=*/true);
  });
}

}  // namespace velumen
