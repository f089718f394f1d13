/*
 * Checks message boxes, windows and the back key by playing them: a request goes in, Play lets
 * time pass, and keys or taps answer it. The callbacks add short words to one diary, so a single
 * string shows which actions ran, how often and in what order. The waits count: a window needs 0.1
 * s to open or close and takes no input meanwhile.
 */
#include "engine/controls/Dropdown.h"
#include "engine/device/Device.h"
#include "engine/lists/ScrollView.h"
#include "engine/sound/Mixer.h"
#include "engine/templates/Templates.h"
#include "game/core/requests/ErrorManager.h"
#include "game/testing/GameFixture.h"
#include "game/ui/buttons/BackKeyManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWindow.h"

namespace velumen {
namespace {

class DialogTest : public GameFixture {
 protected:
  // The word is captured by value, as the callback runs long after the argument is gone.
  Callback<> Note(std::string what) {
    return {this, [this, what] { diary += what; }};
  }
  // The name goes before the button number, so "a" writes "a1" or "a2"; the back action writes
  // "back" for every name.
  ErrorWinInfo TwoButtons(const std::string& name = "") {
    return {.func1 = Note(name + "1"),
            .func2 = Note(name + "2"),
            .Button1Text = "no",
            .Button2Text = "yes",
            .funcBackKey = Note("back")};
  }
  void Show(const ErrorWinInfo& info) {
    ErrorManager::Instance()->InstanceWindow(info);
    Play(0.5);
  }
  void Back() {
    player::PressKey(Key::Back);
    Play(0.15);
  }
  void CloseAll() {
    ErrorManager::Instance()->CloseAllErrorWin();
    Play(0.15);
  }
  Ref<Object> AddBackButton(const std::string& name, const std::string& attributes) {
    Service<Templates>().Define(name, "<QxButton with='Image BackKeyBinding' size='80' " + attributes + "/>");
    const Ref<Object> button = Instantiate(name, scene);
    button->Find<QxButton>()->OnClick.Add(Note(name));
    PlayFrames();
    return button;
  }

  std::string diary;
};

TEST_F(DialogTest, TheSheetGrowsWithItsText) {
  // One break fewer than lines: 5 gives four breaks and a dot.
  const auto lines = [](int count) { return std::string(count - 1, '\n') + "."; };
  std::string two_lines_too_long;
  // It has no break of its own. The expected 398 is 350 + 48, so the label has to wrap it into
  // three lines.
  for (int i = 0; i < 40; ++i) two_lines_too_long += "燈";
  const struct {
    std::string text, errorNum, third_button;
    Vec2 size;
  } cases[] = {{lines(2), "", "", {656, 350}},  {lines(5), "", "", {656, 494}},
               {lines(5), "7", "", {656, 544}}, {lines(30), "", "", {656, 1040}},
               {lines(1), "", "x", {700, 350}}, {two_lines_too_long, "", "", {656, 398}}};
  for (const auto& test : cases) {
    ErrorWinInfo info = TwoButtons();
    info.wintext = test.text, info.errorNum = test.errorNum, info.Button3Text = test.third_button;
    Show(info);
    EXPECT_EQ(player::Find("windowObject")->place.Size(), test.size);
    // Only the sheet that has reached the limit may have something left to scroll.
    EXPECT_EQ(player::Find("textView")->Find<ScrollView>()->Range().y > 0, test.size.y == 1040);
    CloseAll();
  }
}

TEST_F(DialogTest, OneDialogAnswersAllRequestsWithItsNumberOnce) {
  const auto fail = [this](const char* name) {
    ErrorWinInfo info = TwoButtons(name);
    info.errorNum = "1008";
    info.Button2Color = WinButtonColor::pink;
    return info;
  };
  ErrorWinInfo again = fail("b");
  // This action fails again with the same number while the first dialog is being answered. The new
  // request must not join that dialog, whose records are being walked.
  again.func2 = {this, [&] { ErrorManager::Instance()->InstanceWindow(fail("d")); }};
  for (const ErrorWinInfo& info : {fail("a"), again, fail("c")}) Show(info);
  const Ref<ErrorWindow> first = ErrorWindow::All().at(0);
  player::Tap("button2");
  EXPECT_THAT(Service<Mixer>().Playing(), testing::Contains("enter_se"));
  // The tap has already begun the closing, so this second press must add nothing.
  first->Button1();
  Play(0.15);
  // The second record is silent because its action opens a dialog instead of writing.
  EXPECT_EQ(diary, "a2c2");
  EXPECT_FALSE(first);
  EXPECT_EQ(DialogCount(), 1) << "what failed again has a dialog of its own";

  ErrorWindow::All().at(0)->StrictClose();
  // Comes while the other dialog is still closing, and must not join it.
  Show(fail("e"));
  PressDialog(1);
  EXPECT_EQ(diary, "a2c2e1");
}

TEST_F(DialogTest, TheBackKeyAndTheCurtainDoTheSameAndNeverReachBeyond) {
  // Lies just where the curtain is tapped below; "screen" in the diary would mean that a key or
  // tap went through the dialog.
  AddBackButton("screen", "at='0 500'");
  // 4 names no button, so nothing happens. An own close action wins over the number 2. In the last
  // case the first button is hidden, and yet its action runs by way of the curtain.
  const struct {
    int closeFuncNo;
    bool own_close;
    const char *first_button, *diary;
  } cases[] = {{0, false, "no", ""},    {2, false, "no", "2"}, {4, false, "no", ""},
               {2, true, "no", "back"}, {0, false, "", ""},    {1, false, "", "1"}};
  for (const auto& test : cases) {
    for (const bool by_key : {true, false}) {
      ErrorWinInfo info = TwoButtons();
      info.closeFuncNo = test.closeFuncNo, info.IsCloseBackKey = test.own_close,
      info.Button1Text = test.first_button;
      Show(info);
      Play(1);  // he reads it
      by_key ? player::PressKey(Key::Back) : player::TapAt({0, 500});
      Play(0.15);
      // The exchange also empties the diary for the next round.
      EXPECT_EQ(std::exchange(diary, ""), test.diary) << &test - cases;
      EXPECT_EQ(DialogCount(), *test.diary ? 0 : 1) << &test - cases;
      CloseAll();
    }
  }
}

TEST_F(DialogTest, OneThatCannotBeFilledGivesWayToTheFatalOne) {
  ErrorWinInfo info = TwoButtons();
  info.errorNum = "1008";
  // There is no button picture for color 9, so the lookup throws halfway through the filling.
  info.Button1Color = WinButtonColor{9};
  EXPECT_THROW(Show(info), std::out_of_range);
  EXPECT_NE(TakeErrors(), "");
  EXPECT_EQ(Dialog().errorNum, "23984");
  EXPECT_FALSE(ErrorWindow::Showing("1008"));
}

TEST_F(DialogTest, TheBackKeyPressesTheFirstOfWhatIsUncovered) {
  const Ref<Object> outside = AddBackButton("outside", "at='0 3000' posType='Outside'");
  const Ref<Object> first = AddBackButton("first", "at='-200 300'");
  AddBackButton("second", "at='200 300' anchor='bottom-left'");
  const Ref<Object> over = AddBackButton("over", "at='0 300' posType='OverScene'");
  ShowNotice("", Note("notice"));
  Play(0.15);
  // The notice goes first, then the button over the scene. With that one gone and "first" switched
  // off, "second" is pressed; once "first" is back it goes before "second", and the outside one is
  // left for last.
  Back();
  Back();
  over->Destroy();
  first->SetActive(false);
  Back();
  first->SetActive(true);
  Back();
  first->Destroy();
  player::Find("second")->Destroy();
  Back();
  EXPECT_EQ(diary, "noticeoversecondfirstoutside");
  EXPECT_EQ(outside->place.Anchored(), (Vec2{0, 3000}));
}

TEST_F(DialogTest, TheBackKeyClosesAWindowOnlyOnce) {
  Service<Templates>().Define("Tried", "<WindowFrame with='QxWindow' onClose='Close'/>");
  Instantiate("Tried", scene)
      ->Child("windowObject/closeButton")
      ->Find<QxButton>()
      ->OnClick.Add(Note("close"));
  PlayFrames();
  // No time passes before the second press, so it meets a window that is still closing. It must
  // neither close it again nor bring up the question whether to quit.
  player::PressKey(Key::Back);
  Back();
  EXPECT_EQ(diary, "close");
  EXPECT_EQ(DialogCount(), 0);
}

TEST_F(DialogTest, TheBackKeyClosesAnOpenDropDownBeforeItsWindow) {
  Service<Templates>().Define("Tried",
                              "<WindowFrame with='QxWindow' onClose='Close'><Dropdown/></WindowFrame>");
  const Ref<Object> window = Instantiate("Tried", scene);
  window->Child("windowObject/closeButton")->Find<QxButton>()->OnClick.Add(Note("close"));
  const Ref<Dropdown> drop = window->FindBelow<Dropdown>();
  drop->SetOptions({"one", "two"});
  drop->Open();
  PlayFrames();
  // The first press is used up by the list; the window needs one of its own.
  Back();
  EXPECT_FALSE(drop->IsOpen());
  EXPECT_EQ(diary, "");
  EXPECT_EQ(DialogCount(), 0);
  Back();
  EXPECT_EQ(diary, "close");
}

TEST_F(DialogTest, WithNothingToCloseItAsksWhetherToQuit) {
  AddBackButton("of the last scene", "");
  // Forgets the button just added, so the key finds nothing to press.
  BackKeyManager::ClearAllButton();
  Back();
  EXPECT_EQ(DialogCount(), 1);
  // On the question itself the key means no: it goes away and the game stays.
  Back();
  EXPECT_EQ(DialogCount(), 0);
  EXPECT_FALSE(Service<Device>().wants_to_quit);
  Back();
  PressDialog(2);
  EXPECT_TRUE(Service<Device>().wants_to_quit);
}

}  // namespace
}  // namespace velumen
