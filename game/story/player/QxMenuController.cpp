/*
 * Opens and closes the story's menu and carries out what its lanterns offer. `ActiveMenu` is the
 * one place where the menu changes between open and closed. Whether the story plays by itself is
 * kept by `StoryReader`, not here: `shows_auto` only remembers what was last drawn, and `OnFrame`
 * redraws when the two differ. Skip, backlog and options go through `DisableAuto` first, so the
 * story doesn't run on behind a window.
 */
#include "game/story/player/QxMenuController.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/resources/language/Localized.h"
#include "game/story/chat/StoryLogWindow.h"
#include "game/story/chat/StoryReader.h"
#include "game/story/kinds/StoryKind.h"
#include "game/story/options/GameOptionWin.h"
#include "game/story/player/QxStoryEndMoviePlayerController.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<QxMenuController> registered;

constexpr float kMenuButtonFade = 0.7f;
constexpr float kLanternDrop = 160, kLanternDropSeconds = 0.24f, kLanternLag = 0.06f;
constexpr Color grayOutButtonColor{0.5f, 0.5f, 0.5f, 1};

bool CanBeFavorite(const StoryToReadInfo& story) {
  return story.script_name != TutorialUtil::ikusei_prologue && story.story_type != StoryType::MissionStory &&
         !StoryKind::Of(story.story_type).IsLent(story.story_id);
}

}  // namespace

void QxMenuController::Init() {
  const StoryToReadInfo& story = DataManager::story_to_read();
  ShowHeart(DataManager::scenario_favorites_info().HasHeart(story.story_type, story.story_id));
  menu_button->SetAlpha(0);
  // Auto may still be on from the story before. Setting it to its own value runs `SetAuto` anew
  // for this scene, as the last one let go of `KeepAwake` when it was destroyed.
  StoryReader::SetAuto(StoryReader::IsAuto());
  UpdateAutoButton();
}

void QxMenuController::ShowMenuButton() {
  // Only the first call fades the button in, so the scene may call this at each step of the
  // script.
  if (!std::exchange(is_button_shown, true)) FadeTo(menu_button, 1, kMenuButtonFade);
}

void QxMenuController::ActiveMenu(bool open) {
  menuOpenFlag = open;
  menu_button_group->SetActive(open);
  menu_button->SetSprite(menu_button_spr.at(open));
  UpdateAutoButton();
  if (!open) return;
  ShowMenuButton();
  float lag = 0;
  for (const Ref<Image>& picture : lanterns) {
    const Ref<Object> lantern = &picture->Node();
    // The resting height is read from the lantern itself. Read in the middle of a drop, it would
    // come out too high, and each quick reopening would leave the lantern higher still.
    CompleteTweens(lantern);
    const float rest = lantern->place.Anchored().y;
    lantern->place.SetAnchoredY(rest + kLanternDrop);
    MoveToY(lantern, rest, kLanternDropSeconds).With(Ease::OutCubic).Delayed(lag);
    lantern->place.SetAngle(4);
    // Drop and swing of one lantern share a delay, which then grows for the next: 0, 0.06, 0.12
    // and so on. The fifth starts after 0.24 seconds and is down after 0.48.
    SpinTo(lantern, 0, 0.6f).With(Ease::OutElastic).Delayed(std::exchange(lag, lag + kLanternLag));
  }
}

void QxMenuController::UpdateAutoButton() {
  const bool on = shows_auto = StoryReader::IsAuto();
  AutoObj->SetActive(on && !menuOpenFlag);  // the lit lantern hangs there then
  lanterns[kAuto]->SetSprite(lantern_spr.at(on));
  auto_icon->SetSprite(auto_icon_spr.at(on));
}

void QxMenuController::OnFrame() {
  // The windows at a story's end switch it off too.
  if (shows_auto != StoryReader::IsAuto()) UpdateAutoButton();
}

void QxMenuController::AutoButton() {
  StoryReader::SetAuto(!StoryReader::IsAuto());
  ActiveMenu(false);
}

void QxMenuController::DisableAuto() {
  StoryReader::SetAuto(false);
  ActiveMenu(false);
}

void QxMenuController::SkipButton() {
  DisableAuto();
  // Has an effect only while the end film is on screen. Cancel lets the film go on. OK needn't,
  // because `skip_flag` ends the wait for it.
  movie->Pause(true);
  std::string text = Localized("STORY_QXMENU_SKIP_STORY_TEXT_1");
  if (!TutorialUtil::TutorialEnd() &&
      DataManager::story_to_read().script_name != TutorialUtil::ikusei_prologue)
    text += Localized("STORY_QXMENU_SKIP_STORY_TEXT_2");
  const auto skip_it = [this] {
    reader->skip_flag = true;
    reader->TouchScreen();
  };
  AskOkCancel(text, {this, skip_it}, {this, [this] { movie->Pause(false); }},
              Localized("STORY_QXMENU_SKIP_STORY_TITLE"));
}

void QxMenuController::OpenLog() {
  DisableAuto();
  logWindow->OpenLog();
}

void QxMenuController::OpenGameOptionWin() {
  DisableAuto();
  option_win->Open();
}

void QxMenuController::FavoriteButton() {
  const StoryToReadInfo& story = DataManager::story_to_read();
  ScenarioFavoritesInfo& favorites = DataManager::scenario_favorites_info();
  if (!CanBeFavorite(story)) return;
  if (!favorites.ToggleHeart(story.story_type, story.story_id))
    return ShowNotice(Localized("STORY_QXMENU_ADD_FAVORITE_STORY_LIMIT_TEXT"));
  // Also stops a glow that is still running, whose last step would otherwise fill a heart that was
  // just taken away.
  ShowHeart(false);
  if (!favorites.HasHeart(story.story_type, story.story_id)) return;

  favorite_eff_obj.Make(favorite_marks[1]->Node().Parent())->Destroy(0.7f);
  // The filled heart fades in from nothing over the empty one, which goes only when
  // `ShowHeart(true)` runs at the end, after 0.1 + 0.2 seconds.
  favorite_marks[1]->SetAlpha(0);
  favorite_marks[1]->Node().SetActive(true);
  heart_glow = Sequence(this).Wait(0.1f).Append(FadeTo(favorite_marks[1], 1, 0.2f)).Then({this, [this] {
                                                                                            ShowHeart(true);
                                                                                          }});
}

void QxMenuController::ShowHeart(bool on) {
  heart_glow.Kill();
  favorite_marks[0]->Node().SetActive(!on);
  favorite_marks[1]->Node().SetActive(on);
}

void QxMenuController::SetMovieMode(bool on) {
  if (on) {
    DisableAuto();
    logWindow->CloseLog();
  }
  const Color color = on ? grayOutButtonColor : Color{};
  // `kSkip` is left out, so it keeps its colour and its touches. The icons are separate pictures
  // below a lantern's first child and are tinted one by one.
  for (const Lantern lantern : {kAuto, kLog, kOptions, kFavorite}) {
    lanterns[lantern]->SetColor(color);
    lanterns[lantern]->SetTakesTouches(!on);
    for (const Ref<Object>& icon : lanterns[lantern]->Node().Child(0)->Children())
      icon->Find<Graphic>()->SetColor(color);
  }
}

}  // namespace velumen
