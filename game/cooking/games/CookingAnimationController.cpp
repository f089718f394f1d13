/*
 * Runs one mini game from its loading to its result. Prepare must finish first, since it creates
 * the game that Play uses; Rank has a meaning once Play has ended. Play goes through the cut-in,
 * any help, the game itself and the result effect in turn, each step waiting where the next
 * depends on it.
 */
#include "game/cooking/games/CookingAnimationController.h"

#include "engine/animation/EffectAnimator.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/games/CookingGame.h"
#include "game/cooking/games/CookingTapEffectController.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Dates.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/ui/tutorials/SlideWinController.h"

namespace velumen {
namespace {

const Registered<CookingAnimationController, CookingTapEffectController> registered;

}  // namespace

Task CookingAnimationController::Prepare(Cooktool tool) {
  // In the order of Cooktool's numbers, which start at 1 here: 1 gives FryingPanGame, 3 gives
  // OvenGame. Other values have no game.
  constexpr const char* kGames[] = {"FryingPanGame", "SoupPotGame", "OvenGame"};
  use_cooktool = tool;
  Node().SetActive(false);
  const std::string background = Format("cooking_bg_{0}{1}", tool, Util::GetBGTimeString());
  // The background must be loaded before it is set below. The lambda may refer to the local name
  // because this task is suspended, not left, while it loads.
  co_await Called(
      [&](Callback<> loaded) { ResourceManager::Instance()->LoadSpritesbyList({background}, loaded); });
  bgImage->SetSprite(background);
  game = Instantiate<CookingGame>(kGames[ToInt(tool) - 1], stage);
}

Task CookingAnimationController::Play(CookResult forced) {
  const Ref<Object> word = cutIn.Make(&Node());
  PlayKitchenSe("cooking_start_cutin_se");
  co_await Seconds(1.15f);
  word->Destroy();

  game->ShowControls();
  const KobetsuType help = TutorialUtil::ConvertCooktoolServerFlag(use_cooktool);
  // The guided meal takes the place of the help slides, which are then neither shown nor marked as
  // seen.
  if (use_cooktool == Cooktool::FryingPan && CookingTutorial::IsDue()) {
    // Isn't awaited: the game must already run behind the pages, as the last one waits for a tap
    // on it.
    OpenTutorial1();
  } else if (TutorialUtil::NeedKobetsuTutorial(help)) {
    co_await Called([this](Callback<> closed) {
      // The slides follow the tool's number: tool 1 opens help_cooking_5, tool 3 opens
      // help_cooking_7.
      DataManager::InitSlideController({Format("help_cooking_{0}", 4 + ToInt(use_cooktool))}, closed, false);
    });
    TutorialUtil::EndKobetsuTutorial(help);
  }
  game->lightEffect->SetActive(true);
  co_await game->Play();
  // Even with a forced rank the game is played to its end; just its outcome is replaced.
  rank = forced != CookResult::None ? forced : game->rank;
  co_await ShowResult();
}

Task CookingAnimationController::ShowResult() {
  constexpr const char* kStates[] = {"cooking_complete", "cooking_success", "cooking_great_success"};
  constexpr const char* kSounds[] = {"cooking_finish_se", "cooking_success_se", "cooking_big_success_se"};
  // Ranks count from 1 and the tables from 0, so rank 2 plays cooking_success with
  // cooking_success_se. A rank must be set by now, as None has no entry.
  const int index = ToInt(rank) - 1;
  co_await Seconds(0.3f);
  game->lightEffect->SetActive(false);
  const Ref<Object> effect = resultEffect.Make(&Node());
  effect->Child(Format("rank{0}", rank))->SetActive(true);
  effect->Find<EffectAnimator>()->Play(kStates[index]);
  PlayKitchenSe(kSounds[index]);
  co_await Seconds(rank == CookResult::Complete ? 0.917f : 1.5f);
}

void CookingAnimationController::OpenTutorial1() {
  const auto line = [](int number) {
    return LocalizedGroup("COOKING_MINIGAME_ANIMATION_SERIFU_{0}", number);
  };
  // The last page allows a tap on nothing but the game's touch area, and NeedleGame::TapScreen
  // then calls Advance. It looks up a NeedleGame, so this guide fits no other kind of game.
  CookingTutorial::Begin(CookingTutorial::kFirstGuide,
                         {{.serifu = line(0), .mini_pos = {-220, -170}, .serifu_pos_ref = PosRef::up},
                          {.serifu = line(1), .highlight_images = {game->controls}},
                          {.serifu = line(2)},
                          {.serifu = line(3)},
                          {.serifu = line(4),
                           .highlight_images = {game->Node().Find<NeedleGame>()->tapScreenObj},
                           .restrict_tap_highlight = true}},
                         Node());
}

}  // namespace velumen
