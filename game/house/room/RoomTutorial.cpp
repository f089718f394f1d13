/*
 * Leads the player through a guided visit in two parts, chosen by the stored tutorial status. The
 * first part lifts the wizard above the curtain and waits for a stroke of his head; the answer to
 * that touch, heard through OnTouchAnswered, either starts the second part or asks for another
 * stroke. The second part explains understanding, has the player open and cancel the cup's window,
 * and ends at the back button. Prepare has to run before the answers come in, since without its
 * flag a failed stroke is not asked for again.
 */
#include "game/house/room/RoomTutorial.h"

#include "engine/draw/Order.h"
#include "engine/draw/Screen.h"
#include "engine/templates/Registered.h"
#include "game/core/start/Environment.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/house/character/MagicalHouseLive2DController.h"
#include "game/house/room/RoomController.h"
#include "game/house/understanding/RikaidoWindow.h"
#include "game/house/understanding/RoomUnderstanding.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/language/Localized.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<RoomTutorial> registered;

using RoomStep = MiniTutorialController::Info;

constexpr MissionCharaId kRoomGuide{44};
constexpr float kHintAfter = 10;

std::string GetTutorialSerifu(int index) { return LocalizedGroup("WIZARD_ROOM_TUTORIAL_SERIFU_{0}", index); }

// ReturnTop lies beyond the stroke and is included so that a guide broken off later goes on with
// the second part and does not ask for the stroke again.
bool HasStroked() {
  const MagicalHouseTutorial status = DataManager::wizards_house_info().tutorial_status;
  return status == MagicalHouseTutorial::NadeNade || status == MagicalHouseTutorial::ReturnTop;
}

/// Only the wizard can be touched, and the arrow shows how.
RoomStep StrokeStep(int line, TutorialOverlay::Controls lifted, Callback<> begins, Callback<> ends) {
  // The arrow moves 90 up and 90 to the side from here, for example from (-178, 301) to (-88,
  // 391).
  const float y = Util::IsIphoneX() ? 210 : 301;  // at his head
  return {.serifu = GetTutorialSerifu(line),
          .mini_pos = {-186.6f, -194.1f},
          .arrow_pos_move = {{-178, y}, {-88, y + 90}},
          .arrow_pos_ref = PosRef::lowRight,
          .serifu_pos_ref = PosRef::down,
          .highlight_images = std::move(lifted),
          .return_all_images = true,
          .restrict_tap_highlight = true,
          .click_callback = std::move(begins),
          .close_callback = std::move(ends)};
}

}  // namespace

void RoomTutorial::OnStart() {
  // Called for each answered touch, also in visits without a guide: there HasStroked is false and
  // isTutorialTime too, so nothing happens. Repeated answers after the stroke are stopped by
  // OpenTutorial2 itself.
  RoomController::Instance()->understanding->OnTouchAnswered.Add(this, [this] {
    if (HasStroked()) return OpenTutorial2();
    if (isTutorialTime) AskForAStroke();  // the first did not count
  });
}

bool RoomTutorial::Prepare() {
  const MagicalHouseTutorial status = DataManager::wizards_house_info().tutorial_status;
  // The flag holds what was true at the entry and is not worked out again when the status changes
  // during the visit.
  return isTutorialTime = HasStroked() || status == MagicalHouseTutorial::None ||
                          status == MagicalHouseTutorial::NotComplete;
}

// Does not look at isTutorialTime. With the guide finished HasStroked is false and the first part
// would start, so call it only when Prepare gave true.
void RoomTutorial::Open() { HasStroked() ? OpenTutorial2() : OpenTutorial1(); }

void RoomTutorial::GoOn() {
  // The guide may have closed by the time a stroke or a cancel arrives.
  if (const auto guide = MiniTutorialController::Instance()) guide->SkipToNextPass();
}

void RoomTutorial::Stroked() {
  hint.Stop();
  // Once the second part runs, a stroke must not turn its pages.
  if (!isStartedTutorial2) GoOn();
}

void RoomTutorial::SetTutorialLayer(bool above_curtain) {
  const auto model = RoomController::Instance()->live2DController->Live2D();
  // Without a loaded model there is nothing to lift.
  if (!model) return;
  model->SetSortingLayer(above_curtain ? Layer::UI : Layer::Default);
  model->SetLayer(above_curtain ? 150 : 1);
}

void RoomTutorial::OpenTutorial1() {
  // Runs when the stroke page begins. The exchange lets the hint timer start once at most, however
  // often this is called.
  const auto begin = [this] {
    SetTutorialLayer(true);
    if (!std::exchange(has_hinted, true)) hint = Start(HintLater());
  };
  DataManager::InitTutorialController(
      kRoomGuide,
      {{.serifu = GetTutorialSerifu(0), .mini_pos = {-186.6f, -194.1f}, .serifu_pos_ref = PosRef::down},
       StrokeStep(1, {character, table}, {this, begin}, {this, [this] { SetTutorialLayer(false); }})},
      RoomController::Instance()->Node().Parent());
}

// Shows the line of the late hint at once, so no timer is started here.
void RoomTutorial::AskForAStroke() {
  DataManager::InitTutorialController(
      kRoomGuide,
      {StrokeStep(2, {character, table}, {this, [this] { SetTutorialLayer(true); }},
                  {this, [this] { SetTutorialLayer(false); }})},
      RoomController::Instance()->Node().Parent());
}

Task RoomTutorial::HintLater() {
  co_await RealSeconds(kHintAfter);
  const auto guide = MiniTutorialController::Instance();
  // After the wait the guide can be gone or the stroke already accepted; a hint would then come
  // too late.
  if (!guide || HasStroked()) co_return;
  // They stay lifted: a stroke that is under way goes on counting.
  RoomStep step = StrokeStep(2, {}, {}, {this, [this] { SetTutorialLayer(false); }});
  // StrokeStep sets this to true, which would give back the wizard and the table that the page
  // before has lifted.
  step.return_all_images = false;
  // The stroke page is the last of the first part, so the new page has to be added before the
  // skip, or there would be none to skip to.
  guide->AddInfo({step});
  guide->SkipToNextPass();
}

void RoomTutorial::OpenTutorial2() {
  // Each answered touch leads here as long as the status says stroked, and a second run would
  // begin the pages anew.
  if (std::exchange(isStartedTutorial2, true)) return;
  const Ref<RoomUnderstanding> understanding = RoomController::Instance()->understanding;
  // Set only when the cup's page starts, so the cup does not open the window on earlier pages. The
  // tap opens it first and then turns to the page about cancelling.
  const auto offer_window = [=, this] {
    understanding->OnTapInTutorial = {this, [this] {
                                        rikaidoWindow->OpenInTutorial();
                                        GoOn();
                                      }};
  };
  const auto offer_cancel = [=, this] {
    // The cup is done with; left in place, the handler would let another tap open the window and
    // turn a page too many.
    understanding->OnTapInTutorial = {};
    MiniTutorialController::Instance()->SetArrowAfter(rikaidoWindow->CancelPoint() - Vec2{0, 110},
                                                      PosRef::up);
    rikaidoWindow->AllowCancel({this, &RoomTutorial::GoOn});
  };
  const Vec2 middle{-177, 0};
  DataManager::InitTutorialController(
      kRoomGuide,
      {{.serifu = GetTutorialSerifu(3), .mini_pos = {-177, -500}, .serifu_pos_ref = PosRef::up},
       {.serifu = GetTutorialSerifu(4), .mini_pos = middle},
       {.serifu = GetTutorialSerifu(5)},
       {.serifu = GetTutorialSerifu(6)},
       {.serifu = GetTutorialSerifu(7), .highlight_images = {faceButton, dressButton}},
       {.serifu = GetTutorialSerifu(8), .return_all_images = true},
       {.serifu = GetTutorialSerifu(9)},
       {.serifu = GetTutorialSerifu(10),
        .mini_pos = {-151.93f, -585.6f},
        .arrow_pos = ToScreen(*cupButton) - Vec2{0, 150},
        .highlight_images = {cupButton, &rikaidoWindow->Node()},
        .restrict_tap_highlight = true,
        .pass_start_callback = {this, offer_window}},
       {.serifu = GetTutorialSerifu(11),
        .mini_pos = {-240.4f, Util::IsIphoneX() ? 339.6f : 324.6f},
        .serifu_pos_ref = PosRef::down,
        .restrict_tap_highlight = true,
        .click_callback = {this, offer_cancel}},
       {.serifu = GetTutorialSerifu(12),
        .mini_pos = {-163.6f, -144.8f},
        .arrow_pos = ToScreen(*backButton) - Vec2{0, 120},
        .serifu_pos_ref = PosRef::down,
        .highlight_images = {backButton},
        .return_all_images = true,
        .restrict_tap_highlight = true}},
      RoomController::Instance()->Node().Parent());
}

}  // namespace velumen
