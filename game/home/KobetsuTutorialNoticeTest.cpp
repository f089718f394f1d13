/*
 * Takes one notice through a full round and judges by whether its point lies within the screen's
 * bounds.
 */
#include "engine/draw/Screen.h"
#include "engine/templates/Template.h"
#include "game/home/KobetsuTutorialNotice.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using KobetsuTutorialNoticeTest = GameFixture;

TEST_F(KobetsuTutorialNoticeTest, SlidesIntoSightAndOutAgain) {
  const auto notice = Instantiate<KobetsuTutorialNotice>(scene);
  const auto is_seen = [&] { return Service<Screen>().Bounds().Contains(player::PointOf(&notice->Node())); };
  notice->Init("育成");
  EXPECT_FALSE(is_seen());

  bool arrived = false;
  notice->Show({this, [&] { arrived = true; }});
  // A little longer than the slide of one second, so the move has ended and its callback has run.
  Play(1.1);
  EXPECT_TRUE(arrived && is_seen());
  notice->Hide();
  Play(1.1);
  EXPECT_FALSE(is_seen());
}

}  // namespace
}  // namespace velumen
