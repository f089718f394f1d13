/*
 * Registers named showings, each of which brings a screen of the stories into a fixed state to be
 * looked at. Those of the story scene go through ShowStory, which logs in, hands over a short
 * script and plays it up to the wanted moment; some then open the menu. The windows, the talk and
 * the mission titles are created directly on the stage instead.
 */
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "engine/text/Label.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/story/chat/StoryLogWindow.h"
#include "game/story/ending/NextStoryConfirmWindow.h"
#include "game/story/ending/StoryFirstReadingWindow.h"
#include "game/story/player/MissionTitleViews.h"
#include "game/story/player/QxStorySceneController.h"
#include "game/story/talk/MiniConversationPresenter.h"
#include "game/story/workbench/WrittenStory.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

// It ends with a line break, so that further steps can be appended. As it is a plain array, one
// side of the + must be a std::string.
constexpr char kOnTheStreet[] = "[bg street 2]\n+ 蓓妮 left normal\n+ 伊絲汀 right smile\n";

/// Plays it, tapping the given number of lines away.
void ShowStory(Object& stage, const std::string& steps, int taps = 0) {
  Service<SampleGame>().LogIn();
  // Stored before the scene is created, so that the first line is already typed at this speed.
  Util::SaveInt(PPKeys::STORY_TEXT_SPEED_STORY, 4);
  HandOffWrittenStory("title: 少了一寸的燈芯\nsub: 剪刀都在\n\n" + steps, StoryType::MainStory, 3, true);
  Instantiate("StoryScene", stage.Parent());
  Engine::Get().Play(1.2);
  for (; taps > 0; --taps) {
    player::TapAt({0, 300});
    Engine::Get().Play(0.2);
  }
}

// With nullptr the menu is left open. The 0.9 seconds let it unfold before a lantern is tapped.
void ChooseFromMenu(const char* lantern) {
  player::Tap("menu_button");
  Engine::Get().Play(0.9);
  if (lantern) player::Tap(lantern);
}

const Showing playing("StoryPlaying", [](Object& stage) {
  ShowStory(
      stage,
      kOnTheStreet +
          std::string(
              "[effect kinkira]\n伊絲汀：這條街的燈，每晚都少一盞。／不是被風吹熄的，／是有人把它借走了。"));
});

// The one tap clears the spoken line and brings up the question, over which the menu is then
// opened.
const Showing choice("StoryChoosing", [](Object& stage) {
  ShowStory(stage,
            kOnTheStreet +
                std::string("蓓妮（smile）：那我們從哪裡找起？／麵包還熱著，邊走邊吃也行！\n? 1\n"
                            "* 先去問問麵包店 -> end\n* 跟著燈油的味道走 -> end\n* 今晚就守在這裡 -> end"),
            1);
  ChooseFromMenu(nullptr);
});

// The script goes round for ever and sets both marks anew every 1.4 seconds, so the showing does
// not run out. After the first wait of 0.6 seconds, about half of the 1.2 that ShowStory plays is
// left for the first marks.
const Showing marks("StoryMarks", [](Object& stage) {
  ShowStory(stage,
            "[bg lake 3]\n[effect snow]\n+ 諾菈 left shy\n+ 霍格倫 right surprise\n[wait 0.6]\n= again\n"
            "! Effect.Show filename=head_ase_ec systemName=a charaSystemName=諾菈\n[mark 霍格倫 "
            "bikuri]\n[wait 1.4]\n-> again");
});

const Showing still("StoryStill", [](Object& stage) {
  ShowStory(stage,
            "! Image.Show filename=story_bg_islands_3 systemName=a fadeType=中心 time=1.5\n! Image.StillOn\n"
            "我：第三千顆星，今晚也來得最晚。");
});

// The 1.2 seconds of ShowStory end after the card's fade of 0.6 and within its hold of 1.8, so it
// is seen at full strength.
const Showing title_card("StoryTitleCard",
                         [](Object& stage) { ShowStory(stage, "[bg tower 2]\n[title]\n：換芯夜前三天。"); });

const Showing lift("StoryElevator",
                   [](Object& stage) { ShowStory(stage, "[effect elevator]\n：塔，往上摺了一層。"); });

// Five taps clear five of the six lines; the last, 還熱著。, stays on the stage.
const Showing backlog("StoryLog", [](Object& stage) {
  ShowStory(
      stage,
      kOnTheStreet +
          std::string(
              "：燈街的燈，又少了一盞。\n伊絲汀：不是被風吹熄的，／是有人把它借走了。\n我：誰會借一盞燈？\n"
              "伊絲汀＋蓓妮：怕黑的人。\n蓓妮：先吃麵包。\n：還熱著。"),
      5);
  // The script asks no question, so the entry of a chosen answer is added by hand.
  QxStorySceneController::Instance()->logWindow->AddLog({.text = "跟著燈油的味道走", .is_selection = true});
  ChooseFromMenu("lantern2");
});

const Showing options("StoryOptions", [](Object& stage) {
  ShowStory(stage, kOnTheStreet + std::string("：燈還亮著。"));
  ChooseFromMenu("lantern3");
});

const Showing next_story("NextStoryConfirmWindow", [](Object& stage) {
  Service<SampleGame>().LogIn();
  Instantiate<NextStoryConfirmWindow>(&stage)->Init(StoryType::MainStory, 33);
});

const Showing next_story_settled("NextStoryWithStoredVoice", [](Object& stage) {
  Service<SampleGame>().LogIn();
  // Stored before Init, so that the window opens with the choice of voice already made.
  Util::SaveInt(PPKeys::StoryVoiceData, 1);
  Instantiate<NextStoryConfirmWindow>(&stage)->Init(StoryType::Ikusei, 30102);
});

const Showing first_reading("StoryFirstReadingWindow", [](Object& stage) {
  Service<SampleGame>().LogIn();
  Instantiate<StoryFirstReadingWindow>(&stage)->Init(StoryType::MainStory, 33, {});
});

const Showing talk("StoryTalk", [](Object& stage) {
  Service<SampleGame>().LogIn();
  DataManager::story_to_read() =
      StoryToReadInfo(StoryType::MiniConversation, 7002, "scenario_minitalk_7-7002", true);
  Instantiate<MiniConversationPresenter>(&stage)->Initialize();
  // No taps are made, so the moment shown depends on the script's own timing.
  Engine::Get().Play(24);
});

const Showing mission_title("MissionTitleObj", [](Object& stage) {
  const auto card = Instantiate<MissionTitleObj>(&stage);
  const auto header = Instantiate<MissionHeaderObj>("MissionPartyHeaderObj", &stage);
  card->stageNameText->SetText("第三更的巡夜");
  header->countryNameText->SetText("千燈之都");
  // Turned into Ref<Label>, the labels of card and header fit into one list and get the same text.
  for (const Ref<Label>& area : {Ref<Label>(card->areaNameText), Ref<Label>(header->areaNameText)})
    area->SetText("燈街");
  for (const Ref<Label>& weather : {Ref<Label>(card->weatherNameText), Ref<Label>(header->weatherNameText)})
    weather->SetText("星夜");
});

}  // namespace
}  // namespace velumen
