/*
 * Checks that scripts survive saving and loading, that damaged files are refused, and that field
 * texts, the older format, the walk and the tag splitting behave at their edges. Several cases
 * build a small script with ScriptOf, which chains the given commands in order, and then alter or
 * relink it by hand.
 */
#include "engine/storage/Compression.h"
#include "engine/values/MessagePack.h"
#include "game/story/ScriptWalk.h"
#include "game/story/StoryCommands.h"
#include "game/story/StoryScripts.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using StoryScriptsTest = GameFixture;
using testing::ElementsAre;
using testing::HasSubstr;

// The last command links to an id that none has, which ends a walk. Ids start at 0 to match the
// default FirstCommandId, and the classes must be named or GetCommandClass would find none.
StoryInfo ScriptOf(std::initializer_list<StoryCommand> commands) {
  StoryInfo story;
  for (const StoryCommand& command : commands) {
    const int id = std::ssize(story.Commands);
    story.Commands.push_back(StoryInfo::GetCommandInfoFromClass(command, StoryCommandId{id}).value());
    story.Commands.back().NextCommand = {StoryCommandId{id + 1}};
  }
  story.NameCommandClasses();
  return story;
}

TEST_F(StoryScriptsTest, EveryFormOfAFileReadsBackAndACutOneNotAtAll) {
  const StoryInfo story = ScriptOf({StoryCommand(Live2DCommandType::Move{"a", {0.25f, 0.75f}, 1.5f})});
  const Bytes body = Pack(story), first = PackLz4(body.substr(0, 40));
  // The rest after the first 40 bytes must stay within 127, since its length is written below as a
  // one-byte integer: 167 - 40 = 127.
  ASSERT_LE(body.size(), 167u);
  const auto bin = [](const Bytes& block) { return Bytes{'\xc4', static_cast<char>(block.size())} + block; };
  // An array of three: the extension of type 98 with two one-byte lengths, then the two blocks.
  const Bytes blocks = Bytes{'\x93', '\xd5', 98, 40, static_cast<char>(body.size() - 40)} + bin(first) +
                       bin(PackLz4(body.substr(40)));
  for (const Bytes& file : {body, SaveStory(story), blocks}) {
    const StoryInfo read = LoadScript(file).value();
    const StoryCommand command = read.GetCommandClass(read.Commands.at(0)).value();
    // (0.25 - 0.5) * 720 = -180 and (0.75 - 0.5) * 1280 = 320.
    EXPECT_EQ(StoryInfo::GetPosbyInputVector(command.As<Live2DCommandType::Move>()->pos), (Vec2{-180, 320}));
    for (std::size_t size = 0; size < file.size(); ++size)
      EXPECT_FALSE(LoadScript(file.substr(0, size))) << size;
  }
  EXPECT_TRUE(LoadScript(SaveStory({}))) << "a script without commands is legal";
  // The size is given because the literal ends in a zero byte of its own; its length field reads
  // -1.
  EXPECT_FALSE(LoadScript(Bytes("\xc7\x06\x63\xd2\xff\xff\xff\xff\x00", 9))) << "a negative length";
}

TEST_F(StoryScriptsTest, FieldsAreReadFromTheirTexts) {
  StoryInfo story = ScriptOf({StoryCommand(EffectCommandType::Stop()), StoryCommand(ImageCommandType::Move()),
                              StoryCommand(QxChatCommandType::Show())});
  const auto with = [&](int index, const char* field, const char* text) {
    story.Commands[index].prms[field] = text;
    return story.GetCommandClass(story.Commands[index]).value();
  };
  // Only "False" and the empty text give false here; a lower-case "false" counts as true.
  for (const auto& [text, flag] : {std::pair{"True", true}, {"false", true}, {"False", false}, {"", false}})
    EXPECT_EQ(with(0, "immediateStop", text).As<EffectCommandType::Stop>()->immediateStop, flag) << text;
  for (const char* text : {"0.25", "0.25#x", "", "inf#0"})
    EXPECT_EQ(with(1, "pos", text).As<ImageCommandType::Move>()->pos, StoryInfo::DefaultPos) << text;
  EXPECT_EQ(with(1, "time", "soon").As<ImageCommandType::Move>()->time, 0);
  EXPECT_THAT(with(2, "icon", "a::b").As<QxChatCommandType::Show>()->icon, ElementsAre("a", "", "b"));

  // An empty text falls back to a default, whereas an absent field refuses the whole command.
  story.Commands[1].prms.erase("time");
  EXPECT_FALSE(story.GetCommandClass(story.Commands[1]));
  EXPECT_THAT(TakeErrors(), HasSubstr("lacks its time"));
}

TEST_F(StoryScriptsTest, AnOlderScriptIsConverted) {
  const auto load = [](std::string_view text) { return LoadScript(PackLzma(text)); };
  const StoryInfo story =
      load(
          "{1}2}-1}-1}Kyara}Show}a|b|0.5#0.5|1|0"
          "{2}3}-1}-1}Music}BGM}play|x|2{3}4}-1}-1}Music}SE}bell"
          "{4}5}-1}-1}Chat}Show}n|1:2:3|||A<color=#ff1568>b</color>|<color=#ff1568>c</color>|"
          "dк$Jк5л<NщMщ$#G/妳#"
          "{5}6}-1}-1}Effect}Show}3|e|0.5#0.5|0||who{6}-1}-1}-1}Title}Show}one,{1|4|5")
          .value();
  EXPECT_EQ(story.FirstCommandId, StoryCommandId{1});
  EXPECT_EQ(story.MainTitle, "one");
  EXPECT_THAT(story.ResourceDict.at(ParamResourceType::BGM), ElementsAre("x", "bell"));
  EXPECT_EQ(story.GetCommandClass(story.Commands[0])->As<Live2DCommandType::Show>()->systemName, "b");
  EXPECT_EQ(story.GetCommandClass(story.Commands[1])->As<MusicCommandType::BGMPlay>()->time, 2);
  // Neighbouring spans of one colour are joined, and the next line keeps two of three icons.
  EXPECT_EQ(story.Commands[3].prms.at("chat"), "A<color=#ff1568>bc</color>d,<gender>妳</gender>");
  EXPECT_EQ(story.Commands[3].prms.at("icon"), "1:2");
  EXPECT_EQ(story.Commands[4].prms.at("filename"), "head_kiduki_ec");
  EXPECT_EQ(story.Commands[4].prms.at("charaSystemName"), "who");

  EXPECT_TRUE(load(""));
  // In the third text an x stands where a number belongs; the fourth lacks the brace after Touch.
  for (const char* text : {"{1}2}3}4}Other}VideoStart}", "{1}2}3}4}Chat}Show}a|b|c", "{1}2}x}4}Other}Touch}",
                           "{1}2}3}4}Other}Touch", ",{1|0|0{1|0|0"})
    EXPECT_FALSE(load(text)) << text;
}

TEST_F(StoryScriptsTest, AWalkTellsWhenItRunsInACircle) {
  StoryInfo story = ScriptOf({StoryCommand(ChatCommandType::On()), StoryCommand(ChatCommandType::Off())});
  const auto circles = [&] {
    ScriptWalk walk(story);
    while (walk.Step()) {
      if (walk.IsCircling()) return true;
    }
    return false;
  };
  EXPECT_FALSE(circles());
  // With two commands the third step is the first to exceed their count, so the circle shows
  // there.
  story.Commands[1].NextCommand = {StoryCommandId{0}};
  EXPECT_TRUE(circles());
}

TEST(StoryInfoTest, EachCharacterCarriesItsTags) {
  // The colour closes before the bold that was opened inside it; y still gets both, properly
  // nested.
  EXPECT_THAT(StoryInfo::SplitChatMessage("<color=#ff0000>燈<b>y</color></b>1<2"),
              ElementsAre("<color=#ff0000>燈</color>", "<color=#ff0000><b>y</b></color>", "1", "<", "2"));
}

}  // namespace
}  // namespace velumen
