/*
 * Declares the hub that the party screen shows as its content. The screen drives it through the
 * four overrides, and the player through the operations named at the end. Both views share the
 * four buttons, and actual_view decides which kind a press means.
 */
#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"
#include "game/home/frames/PartyGameScreen.h"

namespace velumen {

class CanvasGroup;
class Image;
class QxMiniKyara;
class QxTabButton;
class SwipeArea;

/// The hub of the party screen: a favourite card or a favourite mini character, and four buttons that lead to
/// the parties, growth, list and farewell of that kind.
class PartySelectorController : public PartyScreenContent {
 public:
  // The values are used as indices into `tabs`, so they must start at 0 and keep the order of the
  // tabs.
  enum class View : int { Partner, MissionKyara };

  void Build() override;
  // Runs the callback only after the pictures have been loaded.
  void Init(Callback<> end_load_callback) override;
  void Close() override;
  // Returns to the bare hub without loading anything again, unlike Close followed by Init.
  void ResetScreen() override;

 private:
  void Loaded();
  void OpenStartView();
  void OpenView(View view);
  void OpenCardView() { OpenView(View::Partner); }
  void OpenKakuseiKyaraView();
  // Turning towards the minis can be refused while they are locked, and the view then stays as it
  // was.
  void ClickArrow() { actual_view == View::Partner ? OpenKakuseiKyaraView() : OpenCardView(); }
  void ShowMiniChara();
  void TintGrowButton();
  void MiniKyaraSkillAnimation();
  void HelpButton();

  void HenseiButton();
  void AllViewButton();
  void WakareButton();
  void KyoukaButton();
  // A method of its own because HenseiButton reaches it either directly or as the callback of a
  // request.
  void OpenCardParty();
  /// Hides the hub, and begins a fresh working copy for the view's kind.
  void MakeWay();
  void ShowUi();
  void UnShowUi();
  void CloseWindows();

  void OpenIkuseiPartyTutorial();
  void OpenKakuseiPartyTutorial();

  Link<CanvasGroup> this_group{this, "this_group"}, card_group{this, "card_group"},
      kakusei_group{this, "kakusei_group"};
  Link<Image> card_illust_img{this, "card_illust_img"}, kakusei_kyara_bg{this, "kakusei_kyara_bg"};
  // Every child of `intantiate_parent` is destroyed when the windows are closed, so nothing
  // lasting may be put there.
  Link<Object> mini_stand{this, "mini_stand"}, intantiate_parent{this, "intantiate_parent"};
  Link<Object> growButton{this, "growButton"}, henseiButton{this, "henseiButton"},
      allViewButton{this, "allViewButton"}, wakareButton{this, "wakareButton"};
  Links<Object> arrows{this, "arrow"};
  // Finds its objects by number: the tabs are named viewTab0 and viewTab1.
  Links<QxTabButton> tabs{this, "viewTab"};
  Link<SwipeArea> stage{this, "stage"};
  Operation card_view{this, "OpenCardView", &PartySelectorController::OpenCardView};
  Operation mini_view{this, "OpenKakuseiKyaraView", &PartySelectorController::OpenKakuseiKyaraView};
  Operation arrow{this, "ClickArrow", &PartySelectorController::ClickArrow};
  Operation hensei{this, "HenseiButton", &PartySelectorController::HenseiButton};
  Operation all_view{this, "AllViewButton", &PartySelectorController::AllViewButton};
  Operation wakare{this, "WakareButton", &PartySelectorController::WakareButton};
  Operation kyouka{this, "KyoukaButton", &PartySelectorController::KyoukaButton};
  Operation help{this, "HelpButton", &PartySelectorController::HelpButton};
  Operation tap_mini{this, "MiniKyaraSkillAnimation", &PartySelectorController::MiniKyaraSkillAnimation};

  View actual_view = View::Partner;
  // Kept after loading because Close needs the same name to unload the picture.
  std::string kyara_illust_name;
  MissionCharaId mini_kyara_id{};
  // Set only once a model has arrived, so test it before use.
  Ref<QxMiniKyara> mini_chara;
  // Marks the request and not the arrival, which keeps a second load from starting while the first
  // is under way.
  bool is_mini_asked_for = false;
};

}  // namespace velumen
