/*
 * Plays the story episodes that are due in a run, one script command after another. The outer loop
 * takes episodes until none is due and cleans up after each; a single episode loads its script and
 * resources, walks the commands and ends with its notices. Commands that only change the stage are
 * split from those that speak, ask, branch or reward, so that the first kind can be replayed at
 * once when an interrupted episode is resumed. That works because command ids, rewards and answers
 * are recorded in the run as they happen, and rewards and answers are saved before they are shown.
 * Skipping and auto play are looked up again as the script goes on, so switching them takes effect
 * within an episode.
 */
#include "engine/device/Device.h"
#include "engine/time/Called.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"
#include "game/core/words/PlayerWords.h"
#include "game/story/ScriptWalk.h"
#include "game/story/StoryCommands.h"
#include "game/training/cutins/EpisodeStartCutInView.h"
#include "game/training/engine/IkuseiPresenter.h"
#include "game/training/episodes/ChoiceView.h"
#include "game/training/episodes/EpisodeImageView.h"
#include "game/training/episodes/EpisodeTitleView.h"
#include "game/training/episodes/MessageViews.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/turn/BackgroundView.h"

namespace velumen::Ikusei {

namespace {

// Results recorded for a wager. A plain question records the number of the answer, 1 to 3, in the
// same place, so what a stored 1 or 2 means depends on the kind of question.
constexpr int kChanceMissed = 1, kChanceWon = 2;

/// All others bring their own picture, and play on black.
bool PlaysAtTheSpot(IkuEpiId id) { return id == IkuseiDataManager::GetIkuKegadeyasumiEpisodeId(); }

// Gives three chances in percent, in the order of the answers, so that they can be indexed by
// answer. Without a parameter code the written value counts, cut to a whole number: 30.7 becomes
// 30. With a code it is scaled: coefficient 0.01, written 30 and a parameter of 200 give 60. An
// unreadable code counts as 0, an unreadable coefficient makes each scaled chance 0.
std::vector<float> ChancesOf(const SelectionCommandType::Probability& question,
                             const IkuseiDataManager& run) {
  const int code = TryParseInt(question.paramCode).value_or(0);
  const float coefficient = TryParseFloat(question.coefficient).value_or(0);
  std::vector<float> chances;
  for (const float written : {question.prob1, question.prob2, question.prob3}) {
    const float percent = TruncateToInt(written);
    chances.push_back(code == 0 ? percent : coefficient * (percent * run.GetCurrentParam(ParamType{code})));
  }
  return chances;
}

}  // namespace

Task IkuseiPresenter::StartEpisodes() {
  // With nothing due, this leaves before touching music, header or the auto display, so callers
  // may await it freely.
  if (!Flow().DueEpisode()) co_return;
  data->InEpisode = true;
  ShowAutoState();
  while (const std::optional<IkuEpiId> id = Flow().DueEpisode()) {
    // The count is kept to see whether the episode took itself off the list. If it did not, the
    // same one would be due again and the loop would never end.
    const std::size_t due = data->GetElectionEpisodeList().size();
    co_await StartEpisode(*id);
    if (data->GetElectionEpisodeList().size() == due)
      Flow().DropEpisode();  // its script is missing, or broke
    // Runs after failed episodes too. The stage is cleared before the resources it may be showing
    // are unloaded, and forgetting the current episode keeps a later one with the same id from
    // being taken for a restart.
    view->background->SetDark(false);
    view->ClearEpisode();
    ClearMessage();
    data->ClearCurrentEpisodeState();
    data->UnLoadEpisodeResource();
  }
  // Done once after the last episode, not between two. The flag has to fall before the auto
  // display is refreshed, and WaitInEpisode depends on it as well.
  IkuseiSoundManager::PlayLastScenarioBGM();
  data->InEpisode = false;
  ShowAutoState();
  view->basicInfo->Show();
}

// Returns early if no script comes back. The episode then stays on the list, which is how the
// caller notices.
Task IkuseiPresenter::StartEpisode(IkuEpiId id) {
  if (!PlaysAtTheSpot(id)) view->basicInfo->Hide(curtainIsUp);
  view->live2dCharacter->HideMainCharacter();
  view->ClearBottomArea();
  // Shared with the callback, which keeps its own hold on the memory. Should this task be gone
  // when the story arrives, the callback still writes to something that exists.
  const auto script = std::make_shared<std::optional<StoryInfo>>();
  co_await Called([&](Callback<> done) {
    data->GetStoryInfo(id, {this, [script, done](std::optional<StoryInfo> story) {
                              *script = std::move(story);
                              done();
                            }});
  });
  if (!*script) co_return;
  const StoryInfo& story = **script;
  // The reference above points into the shared holder, which lives in this task's frame, so the
  // story stays valid through the whole walk.
  co_await Called([&](Callback<> loaded) { data->LoadEpisodeResource(story, loaded); });

  ScriptWalk walk(story);
  // Has to be asked before the next line sets the id, or every episode would look like a restart.
  const bool isRestart = data->CurrentEpisodeId() == id;
  data->SetCurrentEpisodeId(id);
  if (!isRestart) data->AddCurrentEpisodeCommandIdList(ToInt(walk.next));
  if (data->IsShowEpisodeTitleCutIn(id)) co_await ShowEpisodeTitle(id, isRestart);
  // Ids are recorded one step ahead. If the third command is a reward, its id was added after the
  // second one, so the save made inside the reward ends with that id. Here the walk steps onto it
  // once without playing it, and the loop below begins with the command behind it, so nothing is
  // given twice.
  if (isRestart) {
    PrepareRestartEpisode(story);
    walk.next = StoryCommandId{data->GetCurrentEpisodeLastCommandId()};
    if (!walk.Step()) walk.next = StoryCommandId::none;  // that command is done; the walk stands behind it
  }
  // A restart darkens without a fade, as the curtain should rise on a finished picture.
  DarkenForEpisode(isRestart ? 0 : 0.2f);
  FadeCurtainOut();

  // Step puts the walk on the command that next names and moves next to the one after. A command
  // may redirect next through the pointer. If next names the command itself, the walk would stand
  // still, so that ends the script as well.
  while (walk.Step() && walk.next != walk.Info().Id) {
    // Commands that finish at once never give the frame back. A script that loops over such
    // commands would freeze the game without this pause.
    if (walk.IsCircling()) co_await NextFrame();
    const std::optional<StoryCommand> command = walk.Command();
    if (command) co_await PlayEpisodeCommand(walk.Info(), *command, &walk.next);
    // Records where the script goes now, after any branch was taken, so a replay follows the way
    // the player went.
    data->AddCurrentEpisodeCommandIdList(ToInt(walk.next));
  }

  view->background->SetDark(false);
  co_await ShowNotices(Flow().EndEpisode());
}

// The log entry is written on a restart too, because the log is being rebuilt; the animation is
// for a fresh start. The curtain must rise first, or the cut-in would play behind it.
Task IkuseiPresenter::ShowEpisodeTitle(IkuEpiId id, bool isRestart) {
  const IkuseiDataManager::EpisodeTitle title = data->GetEpisodeInfo(id);
  data->Log().AddLogEpisodeTitle(title.label + " " + title.name, title.title);
  if (isRestart) co_return;
  FadeCurtainOut();
  const bool of_spot = title.type == EpisodeType::SpotMain || title.type == EpisodeType::SpotSub;
  co_await view->touch->Skippable(
      view->episodeStartCutIn->AnimateCutIn(of_spot, title.label, title.name, title.title),
      EpisodeStartCutInView::kSkippableAfter, {view->episodeStartCutIn, &EpisodeStartCutInView::Skip});
}

// Dark only if the episode brings its own picture and isn't being skipped. It is called before
// each skipped command, so turning skip on midway also lifts the dark.
void IkuseiPresenter::DarkenForEpisode(float duration) {
  view->background->SetDark(!PlaysAtTheSpot(data->CurrentEpisodeId()) && !data->IsSkipCurrentEpisode(),
                            duration);
}

/// Builds the stage and the log as the commands so far have left them. What they gave, the run has already.
void IkuseiPresenter::PrepareRestartEpisode(const StoryInfo& story) {
  // Rewards and answers are used up in step with the commands that made them, so both lists must
  // be in the order in which they were recorded.
  const Notices rewards = data->GetCurrentEpisodeIkuGetNoticeQueue();
  const std::vector<std::string> answers = data->GetCurrentEpisodeSelectionTextList();
  auto reward = rewards.begin();
  auto answer = answers.begin();
  ScriptWalk walk(story);
  // Contains the commands of the way taken, so branches the player did not enter add nothing to
  // stage or log.
  for (const int id : data->GetCurrentEpisodeCommandIdQueue()) {
    walk.next = StoryCommandId{id};
    // An id the script can't step onto ends the rebuilding; what has been set up so far stays.
    if (!walk.Step()) return;
    const std::optional<StoryCommand> command = walk.Command();
    if (!command || PlayStageCommand(walk.Info(), *command, true)) continue;
    if (const auto* chat = command->As<QxChatCommandType::Show>()) {
      data->Log().AddLogCharaMessage(IkuseiUtil::GetEpisodeData(*chat));
    } else if (const auto* title = command->As<TitleCommandType::Show>(); title && !title->title.empty()) {
      data->Log().AddLogSystemMessageOneBox(title->title);
    } else if (walk.Info().CommandType == "IkuGet" && reward != rewards.end()) {
      // Written to the log and nothing more: going through the reward command would add the gain
      // to the run a second time.
      LogLines(LinesOf(*reward++));
    } else if (walk.Info().CommandType == "Selection" && answer != answers.end()) {
      data->Log().AddLogSystemMessageOneBox(*answer++);
    }
  }
}

// ---- The commands ----

bool IkuseiPresenter::PlayStageCommand(const CommandInfo& info, const StoryCommand& command, bool at_once) {
  // Returns true if the command is dealt with here and the caller needs to do no more. Nothing is
  // awaited, which is what lets the replay run through in one go. With at_once, figures and
  // pictures get 0 in place of 1 and music takes the background path.
  const std::string& group = info.CommandType;
  if (group == "Live2D" || group == "Kyara") {
    view->live2dCharacter->PlayCommand(command, at_once ? 0 : 1);
  } else if (command.As<ImageCommandType::StillOn>() || command.As<ImageCommandType::StillOff>()) {
    // Tested before the Image group so that stills go to the view itself. For StillOff the cast
    // gives null, and that null is what switches the still off.
    view->ChangeStillScreen(command.As<ImageCommandType::StillOn>());
  } else if (group == "Image") {
    view->episodeImage->PlayCommand(command, at_once ? 0 : 1);
  } else if (group == "Music") {
    using namespace MusicCommandType;
    command.HandTo<BGMPlay, BGMStop, SE, Voice, StopSE>([at_once](const MusicCommand& music) {
      at_once ? IkuseiSoundManager::PlayCommandInBackground(music) : IkuseiSoundManager::PlayCommand(music);
    });
  } else {
    // Chara commands count as done although nothing happens for them. Any other group is left to
    // PlayEpisodeCommand.
    return group == "Chara";
  }
  return true;
}

// On entry next already names the following command; branches and the end of the script overwrite
// it, the others leave it. It must outlive this task, so the caller has to await it. A branch on
// an answer that finds no target keeps the following command.
Task IkuseiPresenter::PlayEpisodeCommand(CommandInfo info, StoryCommand command, StoryCommandId* next) {
  // Read once for the command. A skip pressed during a wait counts from the next command on, while
  // PlayChat asks again by itself.
  const bool skips = data->IsSkipCurrentEpisode();
  view->SetEpisodeSkip(skips);
  if (skips) DarkenForEpisode(0);
  if (PlayStageCommand(info, command, skips)) co_return;

  if (const auto* chat = command.As<QxChatCommandType::Show>()) {
    co_await PlayChat(*chat);
  } else if (command.As<ChatCommandType::On>()) {
    view->charaMessage->Show();
    view->SetBottomArea(BottomAreaType::CharaMessage);
  } else if (command.As<ChatCommandType::Off>()) {
    view->ClearBottomArea();
  } else if (const auto* wait = command.As<OtherCommandType::Wait>()) {
    if (!skips) co_await Seconds(wait->time);
  } else if (command.As<OtherCommandType::Touch>()) {
    if (!skips) co_await WaitTouch();
  } else if (command.As<OtherCommandType::EndScript>()) {
    *next = StoryCommandId::none;  // also while skipping: what follows belongs to another branch
  } else if (info.CommandType == "Effect") {
    if (!skips) co_await view->episodeImage->PlayEffect(command);
  } else if (const auto* title = command.As<TitleCommandType::Show>()) {
    // A title "A" with subtitle "B" becomes "A B " with a space at the end. Without a title the
    // text is empty: it is still handed to the view, but gets no log entry.
    const std::string text = title->title.empty() ? "" : title->title + " " + title->subTitle + " ";
    if (!text.empty()) data->Log().AddLogSystemMessageOneBox(text);
    co_await view->episodeTitle->Show(text);
  } else if (const auto* question = command.As<SelectionCommandType::Show>()) {
    std::array answers{question->message1, question->message2, question->message3};
    for (std::string& answer : answers) answer = Util::SelfNameTransForm(answer);
    // Empty chances mark a plain question, where the answer picked is the result.
    co_await PlaySelection(question->paramName, answers, {});
  } else if (const auto* wager = command.As<SelectionCommandType::Probability>()) {
    co_await PlaySelection(wager->paramName, {wager->message1, wager->message2, wager->message3},
                           ChancesOf(*wager, *data));
  } else if (const auto* by_answer = command.As<ConditionCommandType::Param>()) {
    *next = data->GetEpisodeNextFunctionIdCondition(info, *by_answer).value_or(*next);
  } else if (const auto* by_episode = command.As<IkuConditionCommandType::EpiRead>()) {
    *next = data->GetEpisodeNextFunctionIdIkuCondition(info, *by_episode);
  } else if (const auto* by_state = command.As<IkuConditionCommandType::Status>()) {
    *next = data->GetEpisodeNextFunctionIdIkuCondition(info, *by_state);
  } else if (const auto* reward = command.As<IkuGetCommandType::Status>()) {
    // The flag is false if this is the last command, in which case the stage need not be put back
    // afterwards.
    co_await PlayReward(*reward, *next != StoryCommandId::none);
  } else if (command.As<IkuGoTurnCommandType::Turn>()) {
    Flow().JumpToFirstTurn();
  } else if (info.CommandType != "Chat" && info.CommandType != "Title") {
    // Chat and title commands that matched nothing above are passed over silently; other unmatched
    // ones are reported.
    command.LogUnregistered();
  }
}

Task IkuseiPresenter::PlayChat(QxChatCommandType::Show chat) {
  const EpisodeInfo speech = IkuseiUtil::GetEpisodeData(chat);
  const std::string text = Join(speech.text, "");
  data->Log().AddLogCharaMessage(speech);
  // Skipped lines still reach the log and the window, but without voice, figure or waiting.
  if (data->IsSkipCurrentEpisode()) {
    co_await ShowSpeech(text, speech.name, speech.isOwn);
    co_return;
  }

  const Ref<Live2dCharacterView> figures = view->live2dCharacter;
  // A voiced line makes the figure speak from the callback, when the sound is there to go with it.
  // The text below doesn't wait for that.
  if (speech.voiceFile.empty()) {
    figures->Speak(text, speech.live2dSystemName, std::nullopt);
  } else {
    IkuseiSoundManager::PlayVoice(speech.voiceFile, {figures, [=](Sound voice) {
                                                       figures->Speak(text, speech.live2dSystemName, voice);
                                                     }});
  }
  co_await ShowSpeech(text, speech.name, speech.isOwn);
  // A tap leads on also while the line is heard. Auto play hears it out; switching that on counts as a touch.
  int taps = view->touch->Taps();
  // The count is taken after the text is complete, so the tap that finished the text doesn't also
  // turn the page. During auto play the count is moved along: at 4, a tap makes it 5 and 5 becomes
  // the new base, so the tap is ignored.
  const auto goes_on = [&] {
    if (data->IsTextAuto()) taps = view->touch->Taps();
    return view->touch->Taps() != taps;
  };
  co_await Until(
      [&] { return goes_on() || !figures->IsEpisodeVoicePlaying() || data->IsSkipCurrentEpisode(); });
  if (data->IsTextAuto()) {
    // Adds a pause that depends on text and speed to the fixed one. If auto play was switched off
    // during it, the line waits for a touch like any other.
    co_await Seconds(IkuseiUtil::TextWaitTimeInAuto() + IkuseiUtil::GetEpisodeTextWaitTimeInAuto(
                                                            data->GetSetting().textSpeedValue, speech.text));
    if (!data->IsTextAuto()) co_await view->touch->WaitUserTouch();
  } else if (!goes_on()) {
    // A tap that cut the voice short has already led on. A touch is awaited only if the voice
    // ended by itself.
    co_await view->touch->WaitUserTouch();
  }
  figures->StopVoiceEpisodeCharacter();
}

// Gives, records and saves the gain before it is shown. If the game is closed during the
// animation, the restart finds the gain in the list and does not give it again.
Task IkuseiPresenter::PlayReward(IkuGetCommandType::Status reward, bool goes_on) {
  view->background->SetDark(false);
  view->episodeTitle->SetEnableSkipBanner(false);
  const NoticeInfo notice = data->AddEpisodeIkuGet(reward);
  data->AddCurrentEpisodeIkuGetNoticeList(notice);
  Flow().Save();
  view->systemMessage->ReleaseGoChatEnd();
  view->ClearBottomArea();

  // These gains concern the main character, so he takes the place of the episode's figures while
  // they are shown.
  const bool is_his = notice.type == NoticeType::ParamAtEpisode || notice.type == NoticeType::Characteristic;
  if (is_his) {
    ShowMainCharacter();
    view->live2dCharacter->SetEpisodeCharacterVisible(false);
  }
  co_await ShowNotice(notice);
  // After the last command he stays in view and the stage stays bright; the clean-up in
  // StartEpisodes follows anyway.
  if (!goes_on) co_return;
  if (is_his) {
    view->live2dCharacter->HideMainCharacter();
    view->live2dCharacter->SetEpisodeCharacterVisible(true);
  }
  DarkenForEpisode(0);
}

Task IkuseiPresenter::PlaySelection(std::string question, std::array<std::string, 3> answers,
                                    std::vector<float> chances) {
  // Positions of the answers that have a text. For "A", "", "C" this holds 0 and 2, so the results
  // keep their place in the script: 1 or 3, never 2.
  std::vector<int> offered;
  for (int i = 0; i < std::ssize(answers); ++i) {
    if (!answers[i].empty()) offered.push_back(i);
  }
  // With nothing to choose from, no result, log entry or save is made.
  if (offered.empty()) co_return;

  view->SetEpisodeSkip(false);
  view->choice->Open(answers);
  const RandomManager dice(RunDice());
  // In auto play the player has this long to press a button first; a press in that time is
  // honoured below.
  if (!data->IsStopSelection()) co_await Seconds(IkuseiUtil::ClickWaitTimeInAuto);
  // Asked a second time because auto play can be stopped during the pause. From here the answer
  // must come from the player, so the device may sleep and the auto display goes off until
  // ShowAutoState near the end.
  if (data->IsStopSelection()) {  // perhaps only since then
    Service<Device>().KeepAwake(false);
    view->SetAutoInProgress(false, false);
    co_await Until([this] { return view->choice->Chosen().has_value(); });
  }
  const std::optional<int> pressed = view->choice->Chosen();
  // A press wins over the dice, and the dice choose among the offered answers only.
  const int index = pressed ? *pressed : dice.Pick(offered);
  // A plain question stores 2 for the second answer. For a wager the chance of that answer is
  // rounded down, 62.5 to 62, and the dice decide between won and missed.
  const int result = chances.empty()                          ? index + 1
                     : dice.Judge(FloorToInt(chances[index])) ? kChanceWon
                                                              : kChanceMissed;
  // An unreadable question name is filed under 0. Result, log and answer text are all recorded
  // before the save, because a restart needs the text to rebuild the log.
  data->AddEpisodeSelection(TryParseInt(question).value_or(0), result);
  data->Log().AddLogSystemMessageOneBox(answers[index]);
  data->AddCurrentEpisodeSelectionTextList(answers[index]);
  Flow().Save();
  view->choice->AnimateSelect(index);
  ShowAutoState();
  ClearMessage();
}

}  // namespace velumen::Ikusei
