/*
 * Holds the parts and the state of the profile window. Links find the template's parts by name,
 * settings give sizes that the template may change, and operations tie the names of button actions
 * to methods. The methods share three pieces of state: which panel is shown, whether the opening
 * still runs, and the references that closing needs to wind things up.
 */
#pragma once

#include <string>

#include "engine/time/Tween.h"
#include "game/home/HomeGameWindow.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;
class Live2DControllerQx;
class TitlePlaque;
class TitleWindow;

/// The player's card, beside the home partner. Its panel has two sides: who the player is, and how much he
/// has played. The windows that it opens post their changes themselves.
class ProfileWindow : public HomeGameWindow {
 private:
  // Closed and Open are the same side, folded and unfolded; PlaySituation is the other side.
  enum class Panel { Closed, Open, PlaySituation };

  void Init() override;
  void InnerOpen() override;
  void InnerClose() override;
  // Ignored during the opening; a close that comes from elsewhere does not pass through this
  // check.
  void OnBackButton();

  void ShowPlayer();
  void ChangeShougou();
  void ShowPanel(Panel to);
  // The two tabs work during the opening too, unlike OnProfileSwitchButton.
  void OnOpenTab() { ShowPanel(Panel::Open); }
  void OnCloseTab() { ShowPanel(Panel::Closed); }
  void OnProfileSwitchButton();

  void SetLive2DInfo();
  void SpawnLive2D(const std::string& filename);
  void FadeGroup();

  /// "nickname", "name" or "hitokoto", the comment.
  void OnEditButton(std::string kind);
  void OpenTitleWindow(int slot);
  void OpenChangeGenderWindow();

  Link<Image> backgroundImage{this, "backdrop"};
  Link<Object> live2dParent{this, "partner"};
  /// What fades in once the partner stands.
  Links<CanvasGroup> object_group{this, "group"};
  Link<Object> statusPanel{this, "statusPanel"};
  Link<Object> statusPanelImage{this, "sheet"};
  Link<Object> titles{this, "worn"};
  Link<Object> user_info{this, "userInfo"};
  Link<Object> more_info{this, "moreInfo"};
  Link<Object> play_situation{this, "playSituation"};
  Link<Object> status_open_tab{this, "openTab"};
  Link<Object> status_close_tab{this, "closeTab"};
  Link<Label> switch_caption{this, "switchButton/label"};

  // Two are needed: index 0 shows `title_id` and index 1 `title_id2`.
  Links<TitlePlaque> plaques{this, "plaque"};
  Link<Image> leagueImage{this, "crown"};
  Link<Label> nickname{this, "nickname"};
  Link<Label> friend_code{this, "friendCode"};
  Link<Label> comment{this, "comment"};
  Link<Label> full_name{this, "fullName"};
  Link<Label> birthday{this, "birthday"};
  Link<Label> gender{this, "gender"};
  Link<Label> league{this, "league"};
  Link<Label> cleared_runs{this, "clearedRuns"};
  Link<Label> missions{this, "missions"};
  Link<Label> start_day{this, "startDay"};

  Setting<Vec2> live2dpos{this, "live2dpos", {168, -76}};
  // By default the three sizes differ in height alone, and ShowPanel picks one for each state.
  Setting<Vec2> panel_open_size{this, "openSize", {346.5f, 712.86f}};
  Setting<Vec2> panel_close_size{this, "closeSize", {346.5f, 522.73f}};
  Setting<Vec2> panel_play_situation_size{this, "playSituationSize", {346.5f, 452.53f}};

  Operation back{this, "OnBackButton", &ProfileWindow::OnBackButton};
  Operation open_tab{this, "OnOpenTab", &ProfileWindow::OnOpenTab};
  Operation close_tab{this, "OnCloseTab", &ProfileWindow::OnCloseTab};
  Operation switch_side{this, "OnProfileSwitchButton", &ProfileWindow::OnProfileSwitchButton};
  Operation edit{this, "OnEditButton", &ProfileWindow::OnEditButton};
  Operation choose_title{this, "OpenTitleWindow", &ProfileWindow::OpenTitleWindow};
  Operation choose_gender{this, "OpenChangeGenderWindow", &ProfileWindow::OpenChangeGenderWindow};

  // None while loading, and for a partner without a model.
  Ref<Live2DControllerQx> live2D;
  Ref<TitleWindow> titleWindow;
  // Kept so that InnerClose can kill it before its last step hides the home background.
  Tween opening;
  // True from InnerOpen until the last step of `opening`.
  bool isFadeAnimation = false;
  Panel panel = Panel::Closed;
};

}  // namespace velumen
