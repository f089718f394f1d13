/*
 * Builds the guide's speeches as lists of passes and hands each list to the tutorial controller.
 * The small builders take a pass, fill in some of its fields and return it, so they nest, and the
 * order of nesting decides which value of a field survives. Nothing here waits for a speech to
 * end: passes act later through callbacks, and the presenter moves her past the controls that she
 * waits for by calling Skip.
 */
#include "game/training/places/firstrun/FirstRunGuide.h"

#include "engine/draw/Screen.h"
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/training/engine/IkuseiViewManager.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/results/PartResultView.h"
#include "game/training/results/ScenarioResultView.h"
#include "game/training/windows/SeeView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

using IkuseiUtil::GetParamName;

constexpr MissionCharaId kGuide{24};
constexpr Vec2 kAtTheSide{-208, 5}, kInFront{-119, -541};
constexpr MiniKyaraAnimation kGlad = MiniKyaraAnimation::win, kSad = MiniKyaraAnimation::lose;

}  // namespace

// ---- What speeches are made of ----

void FirstRunGuide::Skip() {
  // Does nothing when no guide is standing, so callers need not know whether her last line was
  // already tapped away.
  if (const auto guide = MiniTutorialController::Instance()) guide->SkipToNextPass();
}

void FirstRunGuide::Play(std::vector<Pass> passes) {
  DataManager::InitTutorialController(kGuide, std::move(passes),
                                      IkuseiSceneController::Instance()->GetCanvasTransform());
}

template <class... Values>
std::string FirstRunGuide::GetSerifu(int line, const Values&... values) const {
  return Localized(Format(lines, line), values...);
}

// Because it goes through Show with no controls, it empties any highlight list that the given pass
// had. It also overrides the curtain, whatever the caller set.
FirstRunGuide::Pass FirstRunGuide::Say(int line, Pass pass) const {
  pass = Show(line, {}, std::move(pass));
  pass.show_curtain = false;
  return pass;
}

FirstRunGuide::Pass FirstRunGuide::Show(int line, TutorialOverlay::Controls controls, Pass pass) const {
  // A text that is already in the pass wins, and the line number is then not looked up. Callers
  // rely on this for lines that need values or that depend on a verdict.
  if (pass.serifu.empty()) pass.serifu = GetSerifu(line);
  pass.highlight_images = std::move(controls);
  pass.return_all_images = true;
  return pass;
}

// The control is measured when the pass stands: its window may not even be open before.
FirstRunGuide::Pass FirstRunGuide::Pointing(const Ref<Object>& at, PosRef direction, Pass pass) {
  // This replaces any click callback that the pass already had. A caller that needs both has to
  // keep the old one and call it, as PressCommand does.
  pass.click_callback = {this, [at, direction] {
                           constexpr float kGap = 40;
                           const Rect bounds = ScreenBounds(*at);
                           // The arrow stands 40 off the edge it points at. For a control from x
                           // 100 to 200 and y 0 to 60, right gives (60, 30), down gives (150, 100)
                           // and any other direction (150, -40).
                           const Vec2 place =
                               direction == PosRef::right  ? Vec2{bounds.min.x - kGap, bounds.Centre().y}
                               : direction == PosRef::down ? Vec2{bounds.Centre().x, bounds.max.y + kGap}
                                                           : Vec2{bounds.Centre().x, bounds.min.y - kGap};
                           MiniTutorialController::Instance()->SetArrowAfter(place, direction);
                         }};
  return pass;
}

FirstRunGuide::Pass FirstRunGuide::Press(const Ref<Object>& control, Pass pass, const Ref<Object>& within) {
  // Only the lifted object changes with `within`; the arrow below still aims at the control
  // itself.
  pass.highlight_images = {within ? within : control};
  pass.return_all_images = pass.restrict_tap_highlight = true;
  return Pointing(control, PosRef::down, std::move(pass));
}

// The whole row of buttons is lifted, while the arrow and the enabling single out one command. The
// presenter keeps the commands off while she speaks, so without this the requested button would
// stay dead.
FirstRunGuide::Pass FirstRunGuide::PressCommand(CommandType command, Pass pass) {
  pass =
      Press(&view->actionButtons->ButtonOf(command)->Node(), std::move(pass), &view->actionButtons->Node());
  // The arrow callback made by Press is copied into `point` before the field is overwritten, then
  // called last. Without the copy the button would be enabled but have no arrow.
  pass.click_callback = {this, [this, command, point = pass.click_callback] {
                           view->actionButtons->SetEnableButton({command});
                           point();
                         }};
  return pass;
}

// No arrow is set, since no single lesson is asked for.
FirstRunGuide::Pass FirstRunGuide::ChooseLesson(Pass pass) const {
  pass.highlight_images = {&view->commuButtons->Node(), &view->commuInfo->Node()};
  pass.return_all_images = pass.restrict_tap_highlight = true;
  return pass;
}

// ---- The turns ----

void FirstRunGuide::ExplainLessons() {
  std::vector<Pass> passes = {Say(0, {.mini_pos = kAtTheSide}),
                              PressCommand(CommandType::Commu, {.serifu = GetSerifu(1)}),
                              Show(2, {&view->commuButtons->Node(), &view->commuInfo->Node()})};
  for (const ParamType lesson : IkuseiUtil::ParamTypeList) {
    const Ref<Object> card = view->commuButtons->GetCommuButtonTransform(lesson);
    passes.push_back(Pointing(card, PosRef::down, Show(2 + ToInt(lesson), {card})));
  }
  // She steps down, or her bubble would hide the partners.
  const Ref<Object> partners = &view->partnerCharacter->Node();
  passes.push_back(Show(8, {partners}, {.mini_pos = kInFront}));
  passes.push_back(Show(9, {partners}));
  passes.push_back(ChooseLesson({.serifu = GetSerifu(10), .mini_pos = kAtTheSide}));
  Play(std::move(passes));
}

void FirstRunGuide::ExplainGains(std::pair<ParamType, ParamType> raised) {
  const std::string line = GetSerifu(11, GetParamName(raised.first), GetParamName(raised.second));
  Play({Say(11, {.serifu = line, .animation = kGlad, .mini_pos = kInFront}), Say(12), Say(13)});
}

void FirstRunGuide::ExplainRest() {
  const Ref<Object> stamina = &view->basicInfo->stamina->Node();
  Play({Say(14, {.animation = kGlad, .mini_pos = kInFront}),
        Pointing(stamina, PosRef::up, Show(15, {stamina})),
        Pointing(stamina, PosRef::up, Show(16, {stamina}, {.animation = kSad})),
        PressCommand(CommandType::Rest, {.serifu = GetSerifu(17), .mini_pos = kAtTheSide}),
        Say(18, {.animation = kGlad})});
}

void FirstRunGuide::ExplainTraits() {
  Play({Say(19, {.mini_pos = kInFront}), Say(20), Say(21), Say(22, {.animation = kGlad})});
}

void FirstRunGuide::ExplainSee(TopAndBottom params) {
  const std::string verdict =
      params ? GetSerifu(27, GetParamName(params->first), GetParamName(params->second)) : GetSerifu(26);
  // The See button and the status tab each skip her onward, while closing the window replaces the
  // rest of the speech with a new one. Say(25) sits inside Press, because Press fills the
  // highlight list that Say empties.
  Play({PressCommand(CommandType::See, {.serifu = GetSerifu(23), .mini_pos = kAtTheSide}),
        Say(24, {.animation = kGlad, .mini_pos = {-208, -595}}),
        Press(view->see->GetStatusButtonTransform(), Say(25)), Say(27, {.serifu = verdict}), Say(28),
        Press(view->see->GetCloseButtonTransform(), {.show_curtain = false, .mini_pos = kAtTheSide})});
}

void FirstRunGuide::OfferFreeChoice() {
  Play({Say(29, {.mini_pos = kAtTheSide}), Say(30, {.animation = kGlad})});
}
void FirstRunGuide::Praise() { Play({Say(31, {.animation = kGlad, .mini_pos = kAtTheSide}), Say(32)}); }
void FirstRunGuide::Remind() { Play({Say(64, {.mini_pos = kInFront})}); }

void FirstRunGuide::DemandRest() {
  // The speech ends on the Rest button, and OnClickRestButton skips that last pass on the ninth
  // turn.
  Play({Say(33, {.animation = kSad, .mini_pos = kAtTheSide}),
        PressCommand(CommandType::Rest, {.serifu = GetSerifu(34)})});
}

void FirstRunGuide::ExplainEpisode() { Play({Say(35, {.mini_pos = kAtTheSide}), Say(36), Say(37), Say(38)}); }

void FirstRunGuide::AnnounceLastLesson() {
  // All the pieces are lifted together but the first alone carries the arrow, so the list must not
  // be empty.
  const auto& pieces = view->basicInfo->transformExceptForStaminaBar;
  // The last two passes are ended one by one: the first by OnClickCommuButton, the second by
  // OnClickExecCommuButton.
  Play({Pointing(pieces[0], PosRef::up,
                 Show(39, {pieces.begin(), pieces.end()}, {.animation = kGlad, .mini_pos = kInFront})),
        Say(40, {.mini_pos = kAtTheSide}), PressCommand(CommandType::Commu, {.show_curtain = false}),
        ChooseLesson({.show_curtain = false})});
}

void FirstRunGuide::ShowArrowCommuButtonSelect() {
  Play({PressCommand(CommandType::Commu, {.show_curtain = false}), ChooseLesson({.show_curtain = false})});
}

void FirstRunGuide::SetHighlightCommandButtons() {
  // The lesson list is lifted along with the commands, since on a free turn the player may open it
  // and go back again.
  Play({{.show_curtain = false,
         .highlight_images = {&view->actionButtons->Node(), &view->commuButtons->Node(),
                              &view->commuInfo->Node()},
         .restrict_tap_highlight = true}});
}

// ---- The results ----

Callback<> FirstRunGuide::LightPartResult(int which) {
  return {this, [this, which] {
            PartResultView& result = *view->partResult;
            // The index is compared with each image, so -1 matches none and puts all three out.
            // The diagram's mask is hidden for 1 alone, so -1 brings it back as well.
            for (int i = 0; i < 3; ++i) result.SetActiveTutorialWhiteImage(i, i == which);
            which == 1 ? result.HidePartResultDiagramMask() : result.ShowPartResultDiagramMask();
          }};
}

Callback<> FirstRunGuide::LightEarnings(int which) {
  return {this, [this, which] {
            for (int i = 0; i < 2; ++i) view->scenarioResult->SetActiveTutorialWhiteImage(i, i == which);
          }};
}

void FirstRunGuide::ExplainPartEnd(TopAndBottom params, Callback<> endTurn) {
  // The controls are fetched when the speech is built, on the tenth turn, so the part's result
  // view must already exist then, long before it is shown.
  const PartResultView& result = *view->partResult;
  const Ref<Object> auto_button = &view->systemButtons->autoButton->Node();
  const Ref<Object> traits = result.GetCharacteristicObjectTransform();
  const std::string verdict = params ? GetSerifu(50, GetParamName(params->first)) : GetSerifu(49);
  Play({Say(41, {.mini_pos = kInFront}),
        Say(42),
        {.show_curtain = false,
         .end_auto_next_pass = true,
         .leave_last_serifu = true,
         .click_callback = endTurn},
        Show(43, {}, {.mini_pos = kAtTheSide}),
        Show(44, {}),
        Pointing(auto_button, PosRef::right,
                 Show(45, {auto_button},
                      {.mini_pos = kInFront,
                       .pass_start_callback = {this, [auto_button] { SetGrey(*auto_button, false); }}})),
        Say(46, {.animation = kGlad}),
        {.show_curtain = false, .restrict_tap_highlight = true, .click_callback = endTurn},

        Say(47, {.mini_pos = {-217, -342}, .serifu_pos_ref = PosRef::down}),
        Show(48, {result.GetScoreObjectTransform()}, {.pass_start_callback = LightPartResult(0)}),
        Show(50, {result.GetParamObjectTransform()},
             {.serifu = verdict, .pass_start_callback = LightPartResult(1)}),
        Show(51, {traits},
             {.mini_pos = {-188, -100},
              .serifu_pos_ref = PosRef::up,
              .pass_start_callback = LightPartResult(2)}),
        Show(52, {traits}),
        Press(result.GetKakuseiButtonTransform(),
              {.serifu = GetSerifu(53), .pass_start_callback = LightPartResult(-1)})});
}

void FirstRunGuide::SetHighlightKakuseiButton() {
  Play({Press(view->partResult->GetKakuseiButtonTransform(), {})});
}

void FirstRunGuide::ExplainEarnings() {
  const ScenarioResultView& result = *view->scenarioResult;
  Play({Say(54, {.mini_pos = {-250, -613}}),
        Show(55, {result.GetUserRankObject()}, {.pass_start_callback = LightEarnings(0)}),
        Show(56, {result.GetCardExpObject()}, {.pass_start_callback = LightEarnings(1)}),
        Press(result.GetOKButtonTransform(),
              {.serifu = GetSerifu(57), .pass_start_callback = LightEarnings(-1)})});
}

void FirstRunGuide::ExplainMini(Callback<> runIsOver) {
  Play({Say(58, {.animation = kGlad, .mini_pos = kInFront}), Say(59), Say(60), Say(61),
        Say(62, {.click_callback = runIsOver}),
        Press(view->scenarioResult->GetKakuseiWindowOKButtonTransform(),
              {.serifu = GetSerifu(63), .animation = kGlad})});
}

}  // namespace velumen::Ikusei
