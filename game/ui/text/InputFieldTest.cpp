/*
 * Tests text fields through the keyboard service, the clipboard and the finger. The fixture stands
 * one field on a canvas, and `AddField` adds more at other heights. Changes and ends of editing go
 * into the one list `heard`, an end marked with "end ", so a test checks the order of both kinds
 * together. The keyboard writes into whichever field is being edited, so a test first taps a field
 * or calls `BeginEditing`.
 */
#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Screen.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Player.h"
#include "engine/text/InputField.h"
#include "sample/SampleBuiltIn.h"

namespace velumen {
namespace {

using testing::ElementsAre;

class InputFieldTest : public EngineFixture {
 protected:
  InputFieldTest() {
    sample::FillBuiltIn();
    field = AddField("name", 0);
  }

  Ref<InputField> AddField(std::string name, float y) {
    const Ref<Object> object = Instantiate("TextField", &canvas->Node());
    object->name = std::move(name);
    object->place.SetSize({348, 72});  // ten ideographs
    object->place.SetAnchoredY(y);
    const Ref<InputField> added = object->Find<InputField>();
    // The recorder is added before any listener of a test, and all fields share it; the record
    // does not say which field spoke.
    added->OnChanged.Add(this, [this](const std::string& text) { heard.push_back(text); });
    added->OnEndEdit.Add(this, [this](const std::string& text) { heard.push_back("end " + text); });
    return added;
  }

  Ref<Canvas> canvas = scene->AddChild("canvas")->Add<Canvas>();
  Ref<InputField> field;
  Keyboard& keyboard = Service<Keyboard>();
  std::vector<std::string> heard;
};

// Neither `SetText` nor typing with no field in edit is heard. Backspace at the very start changes
// nothing, so it is not heard either. Delete then takes the first character, and Enter ends the
// editing and removes the caret.
TEST_F(InputFieldTest, TellsWhatThePlayerDoesAndNotWhatCodeDoes) {
  field->SetText("紙");
  keyboard.Type("nobody listens");
  player::Tap("name");
  keyboard.Type("燈");
  keyboard.Press(EditKey::Home);
  keyboard.Press(EditKey::Backspace);
  keyboard.Press(EditKey::Delete);
  keyboard.Press(EditKey::Enter);
  EXPECT_THAT(heard, ElementsAre("紙燈", "燈", "end 燈"));
  EXPECT_FALSE(keyboard.Caret());
}

// An emoji counts as two units. Of the pasted text the line break is dropped, `a` and one emoji
// make 3, and the second emoji would make 5, so the text is cut before it. One unit is left for
// one ideograph, and `x` finds no room and is not heard.
TEST_F(InputFieldTest, TheLimitCountsUnitsAndCutsNoCharacter) {
  field->SetLimit(4);
  field->BeginEditing();
  Service<Device>().CopyToClipboard("a\n😀😀b");
  keyboard.Press(EditKey::Paste);
  keyboard.Type("燈火");
  keyboard.Type("x");
  // With `true` the arrow selects. Two steps take in the ideograph and the emoji, 3 units, which
  // leaves room for three of the four typed characters.
  keyboard.Press(EditKey::Left, true);
  keyboard.Press(EditKey::Left, true);
  keyboard.Type("一二三四");
  EXPECT_THAT(heard, ElementsAre("a😀", "a😀燈", "a一二三"));
}

// The word being composed is longer than the limit of 2, for the limit holds only for text that is
// kept. Enter belongs to the composing here and must not end the editing. The typed result takes
// the place of the composed signs and is the only thing heard.
TEST_F(InputFieldTest, AWordBeingComposedIsShownAndIsNoTextYet) {
  field->SetLimit(2);
  field->BeginEditing();
  keyboard.Compose("ㄓˇㄉㄥ");
  keyboard.Press(EditKey::Enter);
  EXPECT_EQ(field->TextLabel()->Text(), "ㄓˇㄉㄥ");
  EXPECT_FALSE(field->Placeholder()->IsEnabled());
  keyboard.Type("紙燈");
  EXPECT_EQ(field->TextLabel()->Text(), "紙燈");
  EXPECT_THAT(heard, ElementsAre("紙燈"));
}

TEST_F(InputFieldTest, WhoLeavesTheFieldOrTheWindowKeepsTheWord) {
  const Ref<InputField> next = AddField("next", 200);
  field->SetLimit(2);
  player::Tap("name");
  keyboard.Compose("王");
  keyboard.KeepWord();  // the window does so
  // The empty composition that follows a kept word must not take that word away again.
  keyboard.Compose("");
  keyboard.Compose("小明");
  // Leaving keeps the word too, but the limit of 2 has room for just one more character. The next
  // field must start without the rest of it.
  player::Tap("next");
  EXPECT_TRUE(next->IsEditing());
  EXPECT_EQ(next->TextLabel()->Text(), "");
  EXPECT_THAT(heard, ElementsAre("王", "王小", "end 王小"));
}

TEST_F(InputFieldTest, EveryWayOutEndsTheEditingOnce) {
  const Ref<InputField> other = AddField("other", 200);
  const Ref<CanvasGroup> group = field->Node().Add<CanvasGroup>();
  // Switching the group off comes last, because the loop switches only the field's object on
  // again.
  const std::function<void()> ways[] = {
      [&] { keyboard.Press(EditKey::Escape); }, [&] { player::TapAt({0, -300}); },
      [&] { other->BeginEditing(); },           [&] { field->Node().SetActive(false); },
      [&] { group->SetInteractable(false); },
  };
  for (const auto& leave : ways) {
    field->Node().SetActive(true);
    field->BeginEditing();
    // Cleared after editing has begun, since the `other` field may still be in edit from an
    // earlier way out, and its own end is heard as this one begins.
    heard.clear();
    leave();
    PlayFrames(2);
    EXPECT_THAT(heard, ElementsAre("end "));
    EXPECT_FALSE(field->IsEditing());
  }
}

// Tab goes down the fields and passes over the locked one. At the last field it stays there, and
// with `true` it goes back up, past the locked one again.
TEST_F(InputFieldTest, TabGoesToTheNextFieldThatMayBeEdited) {
  AddField("locked", -100)->SetInteractable(false);
  const Ref<InputField> last = AddField("last", -200);
  field->BeginEditing();
  keyboard.Press(EditKey::Tab);
  EXPECT_TRUE(last->IsEditing());
  keyboard.Press(EditKey::Tab);
  EXPECT_TRUE(last->IsEditing());
  keyboard.Press(EditKey::Tab, true);
  EXPECT_TRUE(field->IsEditing());
}

// Putting the old text back is itself a change, so it is heard before the end.
TEST_F(InputFieldTest, EscapePutsBackWhatWasThere) {
  field->SetText("舊");
  field->BeginEditing();
  keyboard.Type("新");
  keyboard.Press(EditKey::Escape);
  EXPECT_THAT(heard, ElementsAre("舊新", "舊", "end 舊"));
}

// Only the label is masked; `Text` still gives the real word. Copying leaves the clipboard empty
// rather than filling it with stars.
TEST_F(InputFieldTest, APasswordIsNeitherShownNorCopied) {
  field->SetPassword(true);
  field->BeginEditing();
  keyboard.Type("abc");
  keyboard.Press(EditKey::SelectAll);
  keyboard.Press(EditKey::Copy);
  EXPECT_EQ(field->TextLabel()->Text(), "***");
  EXPECT_EQ(field->Text(), "abc");
  EXPECT_EQ(Service<Device>().clipboard(), "");
}

TEST_F(InputFieldTest, AFingerPlacesTheCaretAndSelects) {
  field->SetText("一二三四五");
  // The text starts at -150 and an ideograph is 30 wide. 62 lies closest to the edge at 60, so the
  // caret goes behind the second character. The drag to 58 ends at the same edge and selects those
  // two.
  player::TapAt({-150 + 62, 0});
  keyboard.Type("·");
  EXPECT_EQ(field->Text(), "一二·三四五");
  player::Drag({-150, 0}, {-150 + 58, 0});
  keyboard.Press(EditKey::Cut);
  EXPECT_EQ(Service<Device>().clipboard(), "一二");
  EXPECT_EQ(field->Text(), "·三四五");
}

// Thirteen ideographs need 390 where 300 are in view, so the text moves left and the caret stays
// at the right edge, 150. After Backspace 360 are still too many, and the caret stays there.
TEST_F(InputFieldTest, TheCaretStaysInViewOfALongText) {
  field->BeginEditing();
  keyboard.Type("一二三四五六七八九十百千萬");
  EXPECT_NEAR(keyboard.Caret()->Centre().x, 150, 0.1);
  keyboard.Press(EditKey::Backspace);
  EXPECT_NEAR(keyboard.Caret()->Centre().x, 150, 0.1);
  keyboard.Press(EditKey::Home);
  EXPECT_NEAR(keyboard.Caret()->Centre().x, -150, 0.1);
}

TEST_F(InputFieldTest, AListenerMayDestroyTheField) {
  const Ref<InputField> other = AddField("other", 200);
  // Each field destroys itself from within its own event. The first does so while a key is being
  // typed, the second while the end of editing keeps its composed word.
  for (const auto& one : {field, other}) one->OnChanged.Add(this, [one] { one->Node().Destroy(); });
  field->BeginEditing();
  keyboard.Type("a");
  // The field is gone, so this must reach nobody. Neither field may tell an end after it was
  // destroyed.
  keyboard.Type("b");
  other->BeginEditing();
  keyboard.Compose("c");
  keyboard.EndEditing();
  PlayFrames();
  EXPECT_THAT(heard, ElementsAre("a", "c"));
}

}  // namespace
}  // namespace velumen
