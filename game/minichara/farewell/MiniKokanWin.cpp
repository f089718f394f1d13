/*
 * Shows what one mini character is worth, section by section, and leads on to the final question.
 * `Init` makes a `MiniRewardTable` for each section that `WorthOf` returns and then opens the
 * window. `OpenKokanShosai` asks the question, and its success comes back through `Finish`, which
 * closes this window and reports to the list.
 */
#include "game/minichara/farewell/MiniKokanWin.h"

#include "engine/draw/Image.h"
#include "engine/layout/Groups.h"
#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Texts.h"
#include "game/minichara/cells/MiniIcon.h"
#include "game/minichara/cells/MiniStars.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/minichara/detail/MedalWindows.h"
#include "game/minichara/farewell/MiniFarewellQuestion.h"
#include "game/resources/language/Localized.h"
#include "game/ui/items/RewardCells.h"
#include "game/ui/traits/MiniTokuseiButton.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

const Registered<MiniKokanWin, MiniRewardTable> registered;

}  // namespace

// Expects a fresh table, since icons and rows are added to what is there and never cleared.
void MiniRewardTable::Show(const MiniWorth& worth) {
  using Quality = MiniWorth::Quality;
  // The order must follow that of `Quality`: Traits is 1 and gives "CHARACT". Medals is 6, past
  // the end of the six titles, and so has a key of its own.
  constexpr std::array kTitles = {"RARITY",  "CHARACT",      "POSITION",
                                  "ELEMENT", "LEADER_SKILL", "MISSION_SKILL"};
  const Quality quality = worth.quality;
  title_name->SetKey(quality == Quality::Medals ? "MINI_FAREWELL_MEDALS"
                                                : Format("HOME_GAME_PARTY_MINI_CHARA_MINI_REWARD_{0}_TITLE",
                                                         kTitles.at(ToInt(quality))));
  // The subject of the rarity section is the rarity itself, shown as stars; other sections get
  // none.
  stars->Show(quality == Quality::Rarity ? worth.subjects.front() : 0);
  const auto new_icon = [this] { return icon.Make<Image>(icons); };
  // What a subject means depends on the quality: an id that is drawn as an icon, or a number that
  // is written out. Sections with a number have a single subject, so the text is not overwritten.
  for (const int subject : worth.subjects) {
    if (quality == Quality::Traits) ShowTraitIcon(new_icon(), CharacteristicId{subject});
    if (quality == Quality::Positions) new_icon()->SetSprite(PositionPicture(MissionCharaPosition{subject}));
    if (quality == Quality::Medals) ShowMedalIcon(new_icon(), MedalId{subject});
    if (quality == Quality::Parameters)
      sub_title_name->SetText(Localized("HOME_GAME_PARTY_MINI_CHARA_MINI_REWARD_TOTOAL_SUB_TITLE",
                                        Util::Get3DigitSring(subject)));
    if (quality == Quality::LeaderSkill || quality == Quality::MissionSkill)
      sub_title_name->SetText(Format("Lv.{0}", subject));
  }
  for (const MiniWorth::Row& worth_row : worth.rows) {
    const Ref<Object> row = reward_row.Make(reward_rows);
    const Ref<Object> rank = row->Child("rank"), rewards = row->Child("rewards");
    // Only traits carry a rank. In other sections it stays 0 and the stars are hidden.
    rank->SetActive(worth_row.rank > 0);
    rank->Find<MiniStars>()->Show(worth_row.rank);
    if (worth_row.rank > 0) rewards->Find<Grid>()->SetColumns(2);  // the stars take the room of a third
    DataManager::GetRewardItemList({worth_row.rewards}, rewards);
  }
}

void MiniKokanWin::Init(int _row_id, Callback<bool> _callback) {
  row_id = _row_id;
  callback = std::move(_callback);
  const auto mini = DataManager::my_mini().GetCardInfo(row_id);
  icon->Show(*mini, {});
  icon->tokkou->ShowInList(*mini);
  mini_chara_name->SetText(RowOf(*mini).name);
  mini_chara_rank->SetSprite(RankPicture(mini->rank));
  stars->Show(RowOf(*mini).rarity);
  // The sections have to exist before the window opens, as the tutorial looks for the first of
  // them.
  for (const MiniWorth& worth : WorthOf(*mini))
    Instantiate<MiniRewardTable>(reward_table_parent)->Show(worth);
  Open({this, &MiniKokanWin::OpenKakuseiWakareTutorial});
}

void MiniKokanWin::OpenKokanShosai() {
  Instantiate<MiniKokanShosaiWin>(&Node())->SetWindow(row_id, {this, [this] { Finish(true); }});
}

void MiniKokanWin::Finish(bool has_been_sold) {
  Dismiss();
  // The callback is taken out of its member before it is called, so the outcome is reported once
  // and nothing is held on to afterwards.
  std::exchange(callback, {})(has_been_sold);
}

void MiniKokanWin::OpenKakuseiWakareTutorial() {
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::MiniWakare)) return;
  const auto text = [](int index) {
    return LocalizedGroup("HOME_GAME_PARTY_MINI_CHARA_SELL_TUTORIAL_TEXT_{0}", index);
  };
  // `WorthOf` puts the rarity first, so child 0 is its table. With another order the tutorial
  // would point at the wrong section.
  const Ref<Object> rarity = reward_table_parent->Child(0);
  DataManager::InitTutorialController(
      {{.text = {text(0), text(1)},
        .text_pos = {PlaceBeside(Node(), rarity, {-184, -192}), PlaceBeside(Node(), rarity, {168, -192})},
        .point_pos = {PlaceBeside(Node(), rarity, {-184, -104}), PlaceBeside(Node(), rarity, {168, -104})},
        .point_rotation = {90, 90},
        .highlight_images = {header_card, rarity}},
       {.return_all_images = true,
        .close_end = true,
        .click_callback = {this, [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::MiniWakare); }}}},
      &Node());
}

}  // namespace velumen
