/*
 * Plays through the profile with taps, keys and a test server: opening and leaving it, refused
 * texts, refused saves, the list of titles, and a close that comes from home. Time moves only when
 * a test plays it, so the waits are matched to the window's animations. The last test checks the
 * rule for the two worn titles by itself, without a screen.
 */
#include "engine/testing/Player.h"
#include "engine/text/InputField.h"
#include "engine/text/Keyboard.h"
#include "game/core/endpoints/ProfileChange.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/rewards/ShouguoTable.h"
#include "game/data/tables/testing/Tables.h"
#include "game/home/profile/ProfileWindow.h"
#include "game/home/profile/TitleWindow.h"
#include "game/home/testing/HomeFixture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/lists/ContentLoop.h"

namespace velumen {
namespace {

constexpr char kUpdate[] = "game/profileUpdate";

/// The sample account owns the titles 1, 2, 3, 7 and 13, and wears the last two.
class ProfileTest : public HomeFixture {
 protected:
  void EnterMenu() {
    EnterHome();
    GoTo("Menu");
    Play(0.7);
  }
  void OpenProfile() {
    EnterMenu();
    DataManager::user_training_data().home_card_id = -1;  // no model to load
    Tap("menuProfile");
    // Without a model the opening takes 1.6 s, 0.8 for the fades and 0.8 for the slide, so it is
    // over by now.
    Play(1.7);
    Tap("openTab");
  }
  void Back() {
    player::PressKey(Key::Back);
    Play(0.6);
  }
  static void Type(std::string_view field, std::string_view text) {
    player::Tap(field);
    // The field opens with the saved text, which has to go before the new one is typed.
    Service<Keyboard>().Press(EditKey::SelectAll);
    Service<Keyboard>().Press(EditKey::Delete);
    Service<Keyboard>().Type(text);
  }

  /// None if it is not listed.
  static Ref<Object> TitleCell(int id) {
    for (const auto& cell : Part("titles")->Find<ContentLoopVertical<ShougouId>>()->GetContentsList()) {
      // A cell that is switched off counts as not listed, whatever title it still holds.
      if (cell->Node().IsActive() && cell->Info() == ShougouId{id}) return &cell->Node();
    }
    return nullptr;
  }
  void TapTitle(int id) {
    player::Tap(TitleCell(id));
    Play(0.4);
  }

  std::size_t Posts() const { return server.Requests(kUpdate).size(); }
  static PlayerMainInfo& Player() { return DataManager::main_info(); }
};

TEST_F(ProfileTest, OpensWithoutItsPartnersModelAndLeadsBackToTheMenu) {
  EnterMenu();
  // The model's file can't be had at all, and the opening must still run to its end.
  server.Fail({.how = Failure::Http, .path = "isetin_main", .code = 404, .times = Failure::kAlways});
  Tap("menuProfile");
  // Pressed while the opening runs, so it must have no effect.
  Back();
  ASSERT_TRUE(Part("statusPanel")) << "the back key counts only when all stands";
  Play(1.2);
  EXPECT_FALSE(IsShown("HomeBG"));
  EXPECT_EQ(TextOf(Part("friendCode")), Player().friend_id);

  for (const char* button : {"openTab", "switchButton"}) Tap(button);
  EXPECT_TRUE(IsShown("startDay") && !IsShown("comment"));
  Tap("switchButton");
  // The panel was unfolded before the record was shown and comes back folded, so the birthday
  // stays hidden.
  EXPECT_TRUE(IsShown("comment") && !IsShown("birthday"));

  Back();
  EXPECT_FALSE(Part("statusPanel"));
  Tap("menuProfile");
  EXPECT_TRUE(Part("statusPanel"));
}

TEST_F(ProfileTest, RefusesTextsThatAreTooLongOrHoldAPhoneNumber) {
  OpenProfile();
  constexpr char kLong[] = "HOME_GAME_MENU_EDIT_PROFILE_USER_NAME_LENGTH_INVALID";
  constexpr char kNumbers[] = "HOME_GAME_MENU_EDIT_PROFILE_CHAR_INVALID";
  // Each text fails in one way. 13 and 31 letters are one over their limits of 12 and 30, and six
  // emoji with one letter also make 13 UTF-16 units. "a1234567" has seven digits, and the mixed
  // full-width, plain, Roman and circled numbers make seven as well. Six characters are one over
  // the five allowed for a name.
  const struct {
    const char *pen, *field;
    std::string text;
    const char* complaint;
  } cases[] = {
      {"editNickname", "line", std::string(13, 'a'), kLong},
      {"editNickname", "line", "😀😀😀😀😀😀a", kLong},
      {"editNickname", "line", "a1234567", kNumbers},
      {"editNickname", "line", "", "UTIL_WORD_CHECKER_ENTER_NICKNAME_TEXT"},
      {"editComment", "line", std::string(31, 'a'), "HOME_GAME_MENU_EDIT_PROFILE_MESSAGE_LENGTH_INVALID"},
      {"editComment", "line", "１２３４5Ⅵ⑦", kNumbers},
      {"editName", "firstName", "一二三四五六", kLong},
      {"editName", "lastName", "a b", "UTIL_WORD_CHECKER_ALERT_WORD_ATTENTION"},
  };
  // Made once, before the first case, so that the check at the end covers all of them.
  const ProfileChange change;
  for (const auto& [pen, field, text, complaint] : cases) {
    SCOPED_TRACE(text);
    Tap(pen);
    Type(field, text);
    Tap("save");
    EXPECT_EQ(Dialog().wintext, Localized(complaint));
    PressDialog(1);
    // The refused text is still there for the player to correct.
    EXPECT_EQ(Part(field)->Find<InputField>()->Text(), text);
    Back();
  }
  EXPECT_FALSE(change.IsChanged());
  EXPECT_EQ(Posts(), 0u);
}

TEST_F(ProfileTest, ARefusedChangeIsTakenBackAndCanBeSavedAgain) {
  OpenProfile();
  const struct {
    const char* button;
    std::function<void()> edit;
    std::function<bool()> is_saved;
  } cases[] = {
      {"editNickname", [] { Type("line", "abcdef123456"); },
       [] { return TextOf(Part("nickname")) == "abcdef123456"; }},
      {"editComment", [] { Type("line", "燈還亮著。"); },
       [] { return TextOf(Part("comment")) == "燈還亮著。"; }},
      {"editName", [this] { Tap("defaultName"); }, [] { return TextOf(Part("fullName")) == "溫\u3000芯"; }},
      {"editGender", [this] { Tap("man"); }, [] { return TextOf(Part("gender")) == "男性"; }},
      {"titleButton2", [this] { TapTitle(2); }, [] { return Player().title_id2 == ShougouId{2}; }},
  };
  for (const auto& [button, edit, is_saved] : cases) {
    SCOPED_TRACE(button);
    const std::size_t posts = Posts();
    Tap(button);
    // A save without an edit closes the window and sends nothing, which is why the button can be
    // tapped again below.
    Tap("save");
    EXPECT_EQ(Posts(), posts) << "nothing was changed";

    // Made before the edit, so that it compares the record with its state at this point.
    const ProfileChange change;
    Tap(button);
    edit();
    // The failure meets the first save only; the second one goes through.
    server.Fail({.how = Failure::Status, .path = kUpdate, .code = 10036});
    Tap("save");
    PressDialog(1);
    // Both must be false: the record is back to its old values, and the profile doesn't show the
    // new one.
    EXPECT_FALSE(change.IsChanged() || is_saved());

    Play(0.4);
    Tap("save");
    // One post was refused and one accepted.
    EXPECT_EQ(Posts(), posts + 2);
    EXPECT_TRUE(is_saved());
    ASSERT_FALSE(Part("save"));
  }
}

TEST_F(ProfileTest, TitlesAreNewOnceAndHiddenOnesShowOnlyToTheirOwner) {
  OpenProfile();
  SetRows<ShouguoTable>(R"(1,1,,a,first,1,,,6
                           2,1,,b,hidden and owned,9,,,6
                           3,1,,c,third,1,,,6
                           4,1,,d,to be earned,1,,,6
                           5,1,,e,hidden,9,,,6)");
  // Title 3 counts as seen already. The second entry is no number and must not upset the reading
  // of the list.
  Util::SaveString(PPKeys::SHOUGOU_GETTING, "3#spoilt");
  Tap("titleButton1");
  // Titles 2 and 5 are both hidden ones, but only 2 is owned, so 5 is left out.
  EXPECT_FALSE(TitleCell(5));
  EXPECT_TRUE(TitleCell(2)->Child("new")->IsActive());
  EXPECT_FALSE(TitleCell(3)->Child("new")->IsActive());

  TapTitle(4);
  EXPECT_EQ(TextOf(Part("condition")), "to be earned");
  EXPECT_TRUE(IsShown("itemName"));
  Back();
  // Hold finds its target by name, so the cell is given one of its own.
  TitleCell(1)->name = "owned";
  // A tap on an owned title chooses it, so its details take a long press; title 4, which is not
  // owned, opened them with a tap.
  player::Hold("owned", 1.1);
  Play(0.4);
  EXPECT_EQ(TextOf(Part("condition")), "first");
  Back();

  Tap("ownedOnly");
  EXPECT_FALSE(TitleCell(4));
  TapTitle(3);
  EXPECT_TRUE(TitleCell(3)->Child("first")->IsActive());
  Back();
  // Title 3 was chosen but left with the back key, so the worn title stays.
  EXPECT_EQ(Player().title_id, ShougouId{7});
  // 3 was there before, 1 and 2 have joined it, and the unreadable entry is gone. 4 is not owned
  // and stays out.
  EXPECT_EQ(Util::LoadString(PPKeys::SHOUGOU_GETTING), "3#1#2");
}

TEST_F(ProfileTest, TheChosenTitleIsKeptWhenHomeClosesTheProfile) {
  OpenProfile();
  Tap("titleButton1");
  TapTitle(1);
  // Leaves without "save", so the one post expected below comes from the closing profile itself.
  GoTo("Home");
  Play(0.6);
  EXPECT_EQ(Posts(), 1u);
  EXPECT_EQ(Player().title_id, ShougouId{1});
  EXPECT_TRUE(IsShown("HomeBG") && !Part("statusPanel"));
}

TEST(WornTitlesTest, TheSlotsSwapButTheFirstIsNeverEmptied) {
  const auto worn = [](int first, int second) { return WornTitles{ShougouId{first}, ShougouId{second}}; };
  // A title worn in the other slot changes places: with 1 and 2 worn, putting 1 into slot 2 gives
  // 2 and 1. With 1 and nothing worn, the same choice would empty the first slot, so nothing
  // changes.
  const struct {
    WornTitles before;
    int slot, title;
    WornTitles after;
  } cases[] = {{worn(1, 2), 1, 3, worn(3, 2)}, {worn(1, 2), 1, 2, worn(2, 1)},
               {worn(1, 2), 2, 1, worn(2, 1)}, {worn(1, 2), 2, 2, worn(1, 2)},
               {worn(1, 0), 2, 1, worn(1, 0)}, {worn(1, 0), 2, 3, worn(1, 3)}};
  // Taken by value, since Choose changes the titles and the cases are const.
  for (auto [titles, slot, title, after] : cases) {
    titles.Choose(slot, ShougouId{title});
    EXPECT_EQ(titles, after) << "title " << title << " into slot " << slot;
  }
}

}  // namespace
}  // namespace velumen
