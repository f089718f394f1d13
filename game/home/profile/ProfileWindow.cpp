/*
 * Runs the profile window from opening to closing. InnerOpen hides the groups and fades the window
 * in; the partner's model is then loaded, spawned and faded in, and FadeGroup brings up the rest
 * and slides in the panel. Without a model the path leads straight to FadeGroup. `isFadeAnimation`
 * holds off the back and switch buttons along the way, but home can still close the window midway,
 * so the late steps check for that. The windows opened from here report back through callbacks
 * that show the player's record anew.
 */
#include "game/home/profile/ProfileWindow.h"

#include "engine/base/Log.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/data/player/missions/SageLeagueStatusInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/home/HomeSceneController.h"
#include "game/home/profile/EditProfileWindow.h"
#include "game/home/profile/GenderChangeWindow.h"
#include "game/home/profile/TitlePlaque.h"
#include "game/home/profile/TitleWindow.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/characters/PartnerArt.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<ProfileWindow> registered;

constexpr float kBackdropFade = 0.25f, kModelFade = 0.6f, kGroupFade = 0.8f, kSlideTime = 0.8f,
                kFadeOut = 0.5f;
constexpr Vec2 kPanelAway{-571, -70}, kPanelPlace{-175, -70};

/// Deeper than the league's own colours: this crown lies on lit paper.
Color ClassColor(int sage_class) {
  constexpr unsigned kColors[] = {0x6a6e73, 0xe25b91, 0xd5524b, 0xd57426, 0xd59126, 0xc6b52a,
                                  0x8bb74c, 0x57bc89, 0x4ab3b6, 0x6482e2, 0x9e66dd};
  // A class outside the table takes the nearest end: 12 gives the colour at index 10, and -1 the
  // one at index 0.
  return Color::Hex(kColors[std::clamp<int>(sage_class, 0, std::size(kColors) - 1)]);
}

void ShowHomeBackground(bool shown) {
  if (const Ref<HomeSceneController> home = HomeSceneController::Instance()) home->SetBGActive(shown);
}

}  // namespace

// ---- Coming and going ----

void ProfileWindow::Init() {
  if (const Ref<HomeSceneController> home = HomeSceneController::Instance()) {
    backgroundImage->SetSprite(home->HomeBGSprite());
  }
  ShowPlayer();
  ChangeShougou();
  ShowPanel(Panel::Closed);
}

void ProfileWindow::InnerOpen() {
  isFadeAnimation = true;
  for (const Ref<CanvasGroup>& group : object_group) group->SetAlpha(0);
  // The slide starts from here, so this must be set before SetLive2DInfo, which can start
  // FadeGroup at once.
  statusPanel->place.SetLocal(kPanelAway);
  FadeTo(Node().Find<CanvasGroup>(), 1, kBackdropFade);
  SetLive2DInfo();
}

void ProfileWindow::SetLive2DInfo() {
  const std::string file = DataManager::character_card_table().GetInfo(HomeCardId()).live2d_name;
  if (file.empty()) return FadeGroup();
  ResourceManager::Instance()->LoadObjectbyList({file}, {this, [this, file] { SpawnLive2D(file); }});
}

void ProfileWindow::SpawnLive2D(const std::string& filename) {
  // The load may end after closing has begun. A model spawned now would have missed the fade-out
  // in InnerClose.
  if (IsClosing()) return;
  live2D = Live2DManager::Instance()->GenerateLive2D(filename, live2dParent, live2dpos, Live2DScene::profile);
  // Without a model the opening must still go on; otherwise `isFadeAnimation` would stay true and
  // the back button would do nothing.
  if (!live2D) return FadeGroup();
  live2D->PlayAnimation("idle_basic");
  live2D->PlayExpression("exp_normal01");
  live2D->Fade(1, kModelFade, Ease::Linear, {this, &ProfileWindow::FadeGroup});
}

void ProfileWindow::FadeGroup() {
  if (IsClosing()) return;
  const Sequence steps(this);
  // The fades all start at 0 and run together. The slide is appended after them, so the whole
  // takes 0.8 + 0.8 = 1.6 s.
  for (const Ref<CanvasGroup>& group : object_group) steps.Insert(0, FadeTo(group, 1, kGroupFade));
  opening = steps.Append(MoveLocalTo(statusPanel, kPanelPlace, kSlideTime)).Then({this, [this] {
                                                                                    // Home's background goes only now, when the window's
                                                                                    // own backdrop has long covered it.
                                                                                    ShowHomeBackground(false);
                                                                                    isFadeAnimation = false;
                                                                                  }});
}

void ProfileWindow::OnBackButton() {
  if (!isFadeAnimation) Close();
}

void ProfileWindow::InnerClose() {
  // Killed first, because its last step would hide the home background again after the next line
  // has shown it.
  opening.Kill();
  ShowHomeBackground(true);
  if (live2D) live2D->Fade(0, kFadeOut);
  // Home can close the profile while a title is chosen but not confirmed; OKButton still posts
  // that choice.
  if (titleWindow) {
    titleWindow->Close();
    titleWindow->OKButton();
  }
  const Ref<CanvasGroup> whole = Node().Find<CanvasGroup>();
  // The fade-in may still be running towards 1 and would work against the fade to 0 below.
  KillTweens(whole);
  // The window lives on for the half second of its fade and must take no more taps.
  whole->SetInteractable(false);
  FadeTo(whole, 0, kFadeOut).Then({this, [this] { Node().Destroy(); }});
}

// ---- The panel ----

void ProfileWindow::ShowPlayer() {
  const PlayerMainInfo& player = DataManager::main_info();
  nickname->SetText(player.NickName);
  friend_code->SetText(player.friend_id);
  comment->SetText(player.comment);
  // An ideographic space, as wide as a character, parts the last name from the first.
  full_name->SetText(player.LastName + "\u3000" + player.FirstName);
  birthday->SetText(Localized("HOME_GAME_MENU_PROFILE_SAGE_BIRTHDAY", player.birth_month, player.birth_day));
  gender->SetKey(player.gender_id == GenderId::man ? "HOME_GAME_MENU_PROFILE_GENDER_MAN"
                                                   : "HOME_GAME_MENU_PROFILE_GENDER_WOMEN");

  const int best_class = ToInt(DataManager::sage_league_info().highest_class_ever);
  league->SetText(Localized("HOME_GAME_MENU_PROFILE_SAGE_LEAGUE", best_class));
  leagueImage->SetColor(ClassColor(best_class));
  cleared_runs->SetText(std::to_string(player.resin_clear_count));
  missions->SetText(std::to_string(player.mission_training_count));
  start_day->SetText(Format("{0:yyyy/MM/dd}", player.play_start_day));
}

void ProfileWindow::ChangeShougou() {
  plaques[0]->ShowShougou(DataManager::main_info().title_id);
  plaques[1]->ShowShougou(DataManager::main_info().title_id2);
}

// Everything is set anew from `to`, whatever was shown before. On the record side neither tab is
// shown, as that state is neither Closed nor Open.
void ProfileWindow::ShowPanel(Panel to) {
  panel = to;
  const bool is_record = to == Panel::PlaySituation;
  titles->SetActive(!is_record);
  user_info->SetActive(!is_record);
  more_info->SetActive(to == Panel::Open);
  play_situation->SetActive(is_record);
  status_open_tab->SetActive(to == Panel::Closed);
  status_close_tab->SetActive(to == Panel::Open);
  switch_caption->SetKey(is_record ? "PROFILE_TO_PLAYER" : "PROFILE_TO_RECORD");
  statusPanelImage->place.SetSize(is_record           ? *panel_play_situation_size
                                  : to == Panel::Open ? *panel_open_size
                                                      : *panel_close_size);
}

void ProfileWindow::OnProfileSwitchButton() {
  // Coming back from the record gives the folded panel, even if it was unfolded before.
  if (!isFadeAnimation) ShowPanel(panel == Panel::PlaySituation ? Panel::Closed : Panel::PlaySituation);
}

// ---- Its windows ----

void ProfileWindow::OnEditButton(std::string kind) {
  using Kind = EditProfileWindow::Kind;
  // Unknown words have to stop here, since the choice below would take them for the comment.
  if (kind != "nickname" && kind != "name" && kind != "hitokoto")
    return log::Message("そのようなボタンはありません");
  const Ref<EditProfileWindow> window = Instantiate<EditProfileWindow>(&Node());
  window->Init(kind == "nickname" ? Kind::NickName
               : kind == "name"   ? Kind::Name
                                  : Kind::Hitokoto,
               {this, &ProfileWindow::ShowPlayer});
  window->Open();
}

void ProfileWindow::OpenTitleWindow(int slot) {
  // Kept in a member, unlike the other windows, because InnerClose has to settle a choice that is
  // still open in it.
  titleWindow = Instantiate<TitleWindow>(&Node());
  titleWindow->Init(slot, {this, &ProfileWindow::ChangeShougou});
  titleWindow->Open();
}

void ProfileWindow::OpenChangeGenderWindow() {
  const Ref<GenderChangeWindow> window = Instantiate<GenderChangeWindow>(&Node());
  window->Init({this, &ProfileWindow::ShowPlayer});
  window->Open();
}

}  // namespace velumen
