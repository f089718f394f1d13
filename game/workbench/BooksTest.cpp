/*
 * Expects equal books after a login, then changes the server's side alone and expects an item, a
 * card and a mini character to be named.
 */
#include "engine/values/Json.h"
#include "game/core/start/Identity.h"
#include "game/testing/GameFixture.h"
#include "game/workbench/Books.h"

namespace velumen {
namespace {

using BooksTest = GameFixture;

TEST_F(BooksTest, AgreeAfterHomeAndNameWhatDiffers) {
  LogIn();
  EXPECT_EQ(BooksDisagree(server), "");

  // The client's copy is left as it was, hence its 186420 against the server's 7.
  server.EditUser(Util::Uid(), [](Json& user) {
    user["items"].Set("1", 7);
    user["character_cards"]["cards"][0].Set("exp", 1);
    user["mission_characters"].Items().pop_back();
  });
  EXPECT_THAT(BooksDisagree(server),
              testing::AllOf(testing::HasSubstr("item 1: the client has 186420, the server 7"),
                             testing::HasSubstr("card row 1001"), testing::HasSubstr("mini row 30")));
}

}  // namespace
}  // namespace velumen
