/*
 * Checks that colour tags do not count towards the 24 characters of a notice's line.
 */
#include "engine/text/Label.h"
#include "game/testing/GameFixture.h"
#include "game/training/episodes/MessageViews.h"
#include "game/training/turn/TouchManager.h"

namespace velumen::Ikusei {
namespace {

using Messages = GameFixture;

TEST_F(Messages, WhatATagSaysTakesNoRoomOnTheLine) {
  const Ref<TouchManager> touch = scene->Add<TouchManager>();
  const auto view = Instantiate<SystemMessageView>(scene);
  // 32 characters with the tags but 9 without: counting the tags would add a line break.
  const std::string text = "<color=#0cbb4e>藥草</color>也跟著進步了。";
  view->Start(view->Write(text, "", true, touch->WaitTimeOrTouch(0)));
  Play(0.1);
  EXPECT_EQ(view->Node().FindBelow<Label>()->Text(), text);
}

}  // namespace
}  // namespace velumen::Ikusei
