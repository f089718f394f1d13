/*
 * Runs one greeting from the choice of the speaker to the player's last touch. `Init` picks
 * character, voice and line, loads the model and the log's icons, and then starts
 * `StartGreetingComment`, which plays the voice while the chat controller types the line. Touches
 * and the menu don't call into that routine; they set flags that it and the chat controller poll.
 * Hiding the box is a state of its own, in which a touch first brings the box back.
 */
#include "game/house/greeting/GreetingCommentController.h"

#include "engine/device/DeviceTime.h"
#include "engine/templates/Registered.h"
#include "engine/values/Random.h"
#include "game/core/words/PlayerWords.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/house/character/MagicalHouseLive2DController.h"
#include "game/house/greeting/GreetingRules.h"
#include "game/house/greeting/MagicalHouseChatController.h"
#include "game/house/greeting/MagicalHouseMenuController.h"
#include "game/house/top/MagicalHouseGameScreen.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<GreetingCommentController> registered;

constexpr float autoWaitTime = 0.5f;

// True from id 19 on.
bool CheckMainStoryOpenChapter19() {
  return DataManager::scenario_select_info().lastUnlockMainChapter_id > 18;
}

}  // namespace

void GreetingCommentController::Init(Callback<> show, Callback<> end) {
  gameScreen = Node().FindAbove<MagicalHouseGameScreen>();
  live2DController->HandVoicesTo({gameScreen, &MagicalHouseGameScreen::SetAudioSource});
  menuController->Init();

  Random& random = Service<Random>();
  // Before that chapter nothing is drawn and `sage` greets; after it, a draw of 0 gives `sage` and
  // any other `sage2`.
  const CharaId chara = CheckMainStoryOpenChapter19() && random.Range(0, 2) ? CharaId::sage2 : CharaId::sage;
  const VoiceType type = GreetingVoiceType(DeviceTime().Hour());
  const int number = random.Range(1, 3);
  const std::string voice = HouseVoiceName(chara, type, number);
  // Has to come before the line is played, since the log entry takes its name and voice from here.
  chatController->SettingChat(chara, voice);

  std::string line = DataManager::character_voice_table().GetInfo(chara, type, number, false).text;
  if (line.empty()) line = Localized("HOME_GAME_MAGIC_HOUSE_GREETING_COMMENT_DEFAULT");
  const auto cards = DataManager::character_card_table().GetCardDatabyCharaId(chara);
  const std::string file = cards.empty() ? "" : cards[0].live2d_name;
  // Runs when the files are loaded, as `InitLive2D` demands. `show` goes first because it switches
  // this object on, and the routine is started on it after that.
  const auto begin = [=, this] {
    show();
    if (const auto model = live2DController->InitLive2D(chara, file)) model->SetPos({0, figureY});
    Start(StartGreetingComment(chara, voice, Util::SelfNameTransForm(line), end));
  };
  using enum ResourceManager::FileType;
  ResourceManager::Instance()->LoadMultipleByList({{file, Object}, {Util::log_icon_sheet, Sprite}},
                                                  {this, begin});
}

Routine GreetingCommentController::StartGreetingComment(CharaId chara, std::string voice, std::string line,
                                                        Callback<> end) {
  live2DController->PlayLive2D(Live2DType::Show, true);
  touchScreen->SetActive(true);
  // Not waited for, so the voice is under way while the box opens and the line is typed.
  live2DController->PlayVoiceAndAnimation(voice, "", {}, Live2DType::Animation);
  co_await chatController->ShowChat();
  co_await chatController->PlayWaitChat(chara, line);

  // Forgets the touches that hurried the line, so that the greeting waits for a fresh one.
  isTouched = false;
  if (!skip_flag) co_await Until([this] { return isTouched || is_auto; });
  // Going on by itself leaves a pause of 0.5 seconds; after a touch or a skip there is none.
  if (!skip_flag && !isTouched) co_await Seconds(autoWaitTime);
  menuController->Node().SetActive(false);
  gameScreen->StopChatVoice();
  end();
}

// With the box hidden, a touch shows it again and doesn't count as the one that ends the greeting.
// `isChatEnd` is set in both cases, which `PlayWaitChat` takes as a wish to hurry.
void GreetingCommentController::TouchScreen() {
  chatOffFlag ? ShowChatAndMenu(true) : void(isTouched = true);
  isChatEnd = true;
}

void GreetingCommentController::ChatOffButton() {
  // With `is_auto` still set, the wait in `StartGreetingComment` would pass and the greeting would
  // end behind a hidden box.
  menuController->DisableAuto();
  ShowChatAndMenu(false);
}

void GreetingCommentController::ShowChatAndMenu(bool shown) {
  chatOffFlag = !shown;
  chatController->Node().SetActive(shown);
  menuController->Node().SetActive(shown);
}

}  // namespace velumen
