/*
 * Asks twice to open chapter 7 and expects both answers to be alike, with three stories open and
 * item 16 still at 7, so a repeated request costs nothing more.
 */
#include "game/data/StoryType.h"
#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

using StoryKeys = ServerFixture;

TEST_F(StoryKeys, OpenAWholeChapterOnlyAsFarAsKeysOpenItsStories) {
  for (int sent = 0; sent < 2; ++sent) {  // the first answer may have been lost
    const Json answer =
        Ask("game/scenarioUnlock", Json::Object({{"type", StoryType::MiniConversation}, {"chapter_id", 7}}));
    EXPECT_EQ(answer["scenario_status"]["mini_talk"]["unlocked_ids"], Json::Array({7002, 7003, 7004}));
    EXPECT_EQ(answer["items"]["16"], Json(7));
  }
}

}  // namespace
}  // namespace velumen::sample
