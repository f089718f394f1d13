/*
 * Registers sample scenes for the help slides, the guided tutorial and the text tutorial. Each
 * entry pairs a name with a function that fills the stage it is given. The tutorial scenes first
 * put a screen below, and two of them highlight its button, so that lifting, curtain and arrow
 * have something to work on.
 */
#include "engine/templates/Showing.h"
#include "game/resources/language/Localized.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

constexpr MissionCharaId kGuide{24};

// The number goes with the key as the argument for its {0}.
std::string Line(int number) { return LocalizedGroup("HOME_MAIN_GAME_TUTORIAL_SERIFU_{0}", number); }

/// Puts something to explain on the stage, and gives its button.
Ref<Object> ScreenBelow(Object& stage) { return Instantiate("TutorialsShowing", &stage)->Child("goOn"); }

const Showing slides("HelpSlides", [](Object&) { Util::OpenHelpWindow(Util::HelpType::Tutorial); });

// The guide has arrived at `--at 3`.
const Showing guided("GuidedTutorial", [](Object& stage) {
  const Ref<Object> button = ScreenBelow(stage);
  // Two steps with different places make the guide walk between them; the second has an animation
  // as well.
  DataManager::InitTutorialController(
      kGuide,
      {{.serifu = Line(1),
        .mini_pos = {-138.8f, 0},
        .arrow_pos = {160, -290},
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {button}},
       {.serifu = Line(11), .animation = MiniKyaraAnimation::win, .mini_pos = {-222, -438}}},
      &stage);
});

const Showing below("GuidedTutorialFromAbove", [](Object& stage) {
  ScreenBelow(stage);
  // The guide stands high here, at y = 200, so the bubble is asked for below it.
  DataManager::InitTutorialController(
      kGuide, {{.serifu = Line(7) + "\n" + Line(9), .mini_pos = {-222, 200}, .serifu_pos_ref = PosRef::down}},
      &stage);
});

const Showing text("TextTutorial", [](Object& stage) {
  const Ref<Object> button = ScreenBelow(stage);
  // Texts and places are matched by index: Line(7) stands at (0, 320) and Line(9) at (160, -120).
  DataManager::InitTutorialController({{.text = {Line(7), Line(9)},
                                        .text_pos = {{0, 320}, {160, -120}},
                                        .point_pos = {{160, -216}},
                                        .point_rotation = {90},
                                        .arrow_pos = {160, -290},
                                        .arrow_pos_ref = PosRef::down,
                                        .highlight_images = {button}}},
                                      &stage);
});

}  // namespace
}  // namespace velumen
