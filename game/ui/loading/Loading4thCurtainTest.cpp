/*
 * Checks that the `LoadingView` goes off after the curtain has faded, except during a login bonus.
 */
#include "game/testing/GameFixture.h"
#include "game/ui/loading/Loading4thCurtain.h"

namespace velumen {
namespace {

using Loading4thCurtainTest = GameFixture;

TEST_F(Loading4thCurtainTest, TheBubblesGoWithItUnlessALoginBonusKeepsThem) {
  const Ref<Loading4thCurtain> curtain = Instantiate<Loading4thCurtain>(scene);
  const Ref<LoadingView> view = Instantiate<LoadingView>(scene);
  for (const bool kept : {true, false}) {
    kept ? view->ShowLoginBonus() : view->HideLoginBonus();
    curtain->Show({this, [&] { curtain->Hide(); }});
    // Closing and opening take 0.3 each, 0.6 together: at 0.5 the veil is still fading, at 0.7 it
    // is gone.
    Play(0.5);
    EXPECT_TRUE(view->IsActive());
    Play(0.2);
    EXPECT_EQ(view->IsActive(), kept);
  }
}

}  // namespace
}  // namespace velumen
