/*
 * Registers pictures of the training scene under their names, each brought to the moment worth
 * seeing. Most start from ShowTurn, a real run at the choice of turn 4. From there some force an
 * outcome through the debug values and play on, while others call the views directly and leave the
 * run as it is. The last two need no run at all.
 */
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/resources/content/ResourceManager.h"
#include "game/training/cutins/EpisodeStartCutInView.h"
#include "game/training/episodes/FormerViews.h"
#include "game/training/lessons/CommuPlayingView.h"
#include "game/training/turn/LeftNoticeView.h"
#include "game/training/workbench/SampleRun.h"
#include "game/workbench/SampleGame.h"

namespace velumen::Ikusei {
namespace {

Ref<IkuseiPresenter> ShowTurn(Object& stage) {
  // Stamina is set before the run is saved, so the scene already comes up with it.
  return SampleRun::ShowChoice(stage, SpecialCommandId::Talk,
                               [](IkuseiDataManager& run) { run.SetStamina(58); });
}

/// Takes a lesson, and stops when that object of the scene has been on for so long.
void ShowLessonAt(Object& stage, CommuResultType result, const std::string& path, double seconds) {
  const Ref<IkuseiPresenter> presenter = ShowTurn(stage);
  // Set before the click, because the click takes the lesson and this decides how it ends.
  presenter->Run().debug.CommuResult = result;
  presenter->OnClickExecCommuButton(ParamType::Relax);
  const Ref<Object> awaited = SampleRun::Views()->Node().Child("touch/" + path);
  // Waits without tapping, as a tap might hurry the scene past the awaited object. It gives up
  // after 2000 frames, about 33 seconds, and plays the rest all the same.
  for (int frames = 0; !awaited->IsActive() && frames < 2000; ++frames) Engine::Get().Play(1 / 60.0);
  Engine::Get().Play(seconds);
}

/// Rests, and reads on into the episode that follows.
void ShowEpisodeUntil(Object& stage, const std::function<bool()>& is_there) {
  const Ref<IkuseiPresenter> presenter = ShowTurn(stage);
  // Picks the episode before resting, since the rest leads into it.
  presenter->Run().debug.EpisodeId = 20101;
  presenter->OnClickRestButton();
  SampleRun::ReadOnUntil(is_there);
}

const Showing turn("TrainingTurn", ShowTurn);

const Showing lessons("TrainingTurnLessons", [](Object& stage) {
  ShowTurn(stage);
  player::Tap("commuButton");
  // Gives the lesson buttons time to come up before one is tapped.
  Engine::Get().Play(0.5);
  player::Tap("lesson2");
});

const Showing band("TrainingTurnBand", [](Object& stage) {
  ShowTurn(stage);
  const Ref<IkuseiViewManager> view = SampleRun::Views();
  // Makes room first. The band is then started on the view alone, so no lesson is taken and no
  // turn passes.
  view->ClearBottomArea();
  view->Start(view->commuPlaying->Animate(ParamType::Relax, "辨認夜裡開的花",
                                          {PartnerType{1}, PartnerType{3}, PartnerType{4}}));
});

const Showing great("TrainingTurnGreat", [](Object& stage) {
  // With 0 seconds it stops in the first frame in which the object is on.
  ShowLessonAt(stage, CommuResultType::GreatSuccess, "cutIn/success", 0);
});

const Showing failed("TrainingTurnFailed", [](Object& stage) {
  // The extra 0.9 seconds let the failure come fully into view, where the other two lessons stop
  // at once.
  ShowLessonAt(stage, CommuResultType::Failed, "cutIn/commuFailed/canvasGroup", 0.9);
});

const Showing gain("TrainingTurnGain", [](Object& stage) {
  ShowLessonAt(stage, CommuResultType::Success, "paramGet/canvasGroup", 0);
});

const Showing skill("TrainingTurnSkill", [](Object& stage) {
  const Ref<IkuseiPresenter> presenter = ShowTurn(stage);
  const Ref<IkuseiViewManager> view = SampleRun::Views();
  view->ClearBottomArea();
  // The main character makes way for the partner. The texts are made up here, but the character
  // comes from the run, so that picture and cut-in belong to the same partner.
  view->live2dCharacter->HideMainCharacter();
  view->live2dCharacter->ShowSkillCutIn(PartnerType::Partner1);
  view->cutIn->AnimateSkillCutIn({"借一點星光", "星象的收穫多兩成。",
                                  presenter->Run().GetPartnerCharacterCharaId(PartnerType::Partner1)});
});

const Showing opening("TrainingTurnOpening", [](Object& stage) {
  // Without SkipToChoice the run is entered at its very start, which is where the opening plays.
  SampleRun::Open(SpecialCommandId::Talk);
  SampleRun::Enter(stage);
  const Ref<Object> cut_in = &SampleRun::Views()->cutIn->scenarioStart->Node();
  SampleRun::ReadOnUntil([&] { return cut_in->IsActive(); });
  Engine::Get().Play(1.2);
});

const Showing part_end("TrainingTurnPartEnd", [](Object& stage) {
  ShowTurn(stage);
  const Ref<IkuseiViewManager> view = SampleRun::Views();
  // Clears the scene as far as the cut-in needs it. Only views are called, so the run itself stays
  // in turn 4.
  view->MoveOut(false);
  view->live2dCharacter->HideMainCharacter();
  view->Start(view->cutIn->ShowPartEnd(1));
});

const Showing title("TrainingTurnEpisodeTitle", [](Object& stage) {
  ShowEpisodeUntil(
      stage, [] { return SampleRun::Views()->episodeStartCutIn->Node().Child(std::size_t{0})->IsActive(); });
});

const Showing choice("TrainingTurnEpisode", [](Object& stage) {
  // The condition is tested before each tap, so reading stops with the question still open instead
  // of giving its first answer.
  ShowEpisodeUntil(stage, [] { return player::CanTouch("selectButton0"); });
});

const Showing awakening("TrainingTurnAwakening", [](Object& stage) {
  SampleRun::Open(SpecialCommandId::Talk);
  SampleRun::SkipToChoice(4);
  // Has to stand between skipping and entering: the scene is to find it set when it starts.
  DataManager::homeScreenDisplayInfo().is_show_popup_limited_finished = true;  // breaks the part off
  SampleRun::Enter(stage);
  for (const char* button : {"kakuseiButton", "button2"}) {
    // Reads on until the button takes taps. The pauses around the press let the window settle
    // before it and react after it.
    SampleRun::ReadOnUntil([=] { return player::CanTouch(button); });
    Engine::Get().Play(0.5);
    player::Tap(button);
    Engine::Get().Play(0.5);
  }
  SampleRun::ReadOnUntil([] { return player::CanTouch("infoPanel/okButton"); });
  player::Tap("infoPanel/okButton");
  Engine::Get().Play(8);
});

const Showing balloon("SpeechBalloonView", [](Object& stage) {
  ShowTurn(stage);
  const Ref<IkuseiViewManager> view = SampleRun::Views();
  // Clears the bottom area so that only the balloon speaks; it is placed on the touch layer of the
  // running scene.
  view->ClearBottomArea();
  Instantiate<SpeechBalloonView>(&view->touch->Node())
      ->PlayRestartCommand({"Show", {"伊絲汀", "", "", "", "今晚的星星很亮。", "要不要一起上屋頂？"}});
});

const Showing effect("EpisodeEffectView", [](Object& stage) {
  Service<SampleGame>().LogIn();
  const Ref<EpisodeEffectView> view = Instantiate<EpisodeEffectView>(&stage);
  const auto show = [view] { view->PlayCommand({"Show", {"snow_ec", "0#0"}}); };
  // The effect has to be loaded before the command can show it, so the command waits in the
  // callback. The 4 seconds after this include the loading.
  ResourceManager::Instance()->LoadObjectbyList({"snow_ec"}, {view, show});
  Engine::Get().Play(4);
});

const Showing left_notices("LeftNoticeView", [](Object& stage) {
  // The gains are passed in directly, so neither a login nor a scene is needed.
  Instantiate<LeftNoticeView>(&stage)->NoticeParamChange(ParamValue{0, 5, 0, 12, 2});
});

}  // namespace
}  // namespace velumen::Ikusei
