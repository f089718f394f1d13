/*
 * Declares the detail window and the functions that open it for a held mini character, an album
 * entry, a training result or the tower. The window is one class with four ways to start, which
 * differ in what they hide and which callbacks they set. Exactly one of them is to be called on a
 * new window, since the rest of the methods read the `card_info` that it sets. The DataManager
 * functions do this and give the window its parent.
 */
#pragma once

#include <memory>

#include "engine/draw/Order.h"
#include "game/minichara/data/MiniFacts.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class MiniBonusMark;
class MiniRecordView;
class MiniSkillShousai;
class MiniStand;
class MiniStars;
class QxTabButton;

/// The details (shousai) of a mini character, with its lock, heart and medal, and the best three of its kind
/// on a second page. Open it through the functions below.
class MiniKyaraShousai : public QxWindow {
 public:
  /// `_tutorialCallback` comes at the closing too, during the first mission's tutorial.
  void Init(int _row_id, Callback<> _callback, Callback<> _tutorialCallback);
  // Shows a kind, not a held one: the status tab is hidden and the profile comes first.
  void InitZukanShousai(MissionCharaId id);
  /// Only the sheet. `on_best3` comes whenever the second page is opened or left.
  void InitIkuResult(int _row_id, Callback<> on_best3);
  // Init with a lower sheet and without tabs, flags, best three and album count. Both callbacks
  // work as they do there.
  void InitRovoraDungeon(int _row_id, Callback<> _callback, Callback<> _tutorialCallback);

  void SetOrderInLayer(Layer layer);
  /// It lies over the background.
  Link<Image> BackgroundColorImage{this, "shade"};

 private:
  // Shared by all four ways of opening; `card_info` must be set before. `with_model` decides
  // whether the window waits for the model before it opens.
  void SetCardInfo(bool with_model);
  void ShowProfile();
  void ShowBackground();
  void Opened();
  void Cancel();
  // Ends the window without sending anything; Cancel is the way in that sends changes first.
  void InnerClose();
  void OpenTab(int tab_num);
  void ClickLock();
  void ClickFavorite();
  void ShowFlags();
  void ClickBest3();
  // Shows one of the two pages and hides the other, then runs `best3_callback`.
  void ShowBest3(bool shown);
  void BackBest3() { ShowBest3(false); }
  void MiniSkillAnimation();
  void SelectMotion(int num);
  void SetMedal();
  void ShowMedalSelectWindow();
  void ShowMedalDetailWindow();
  // Gets `none` if the selection was left without a choice.
  void MedalChosen(MedalId id);

  Link<Object> this_win_group{this, "mainPage"};
  Link<Object> bets3_win{this, "best3Page"};
  Link<Image> background{this, "background"};
  Link<Object> stage{this, "stage"};
  Link<Image> rarity_window{this, "rarityWindow"};
  Link<MiniStand> mini{this, "model"};
  Link<Label> CardTitle{this, "miniName"};
  Link<MiniStars> stars{this, "stars"};
  Link<MiniBonusMark> tokkou{this, "tokkou"};
  Link<Label> kakusei_count{this, "albumCount"};
  Link<Object> shosai_back{this, "sheet"};
  Link<Object> tab_parent{this, "tabs"};
  // Tabs and pages go by the same index, so both need the same order.
  Links<QxTabButton> tab_imgs{this, "tab"};
  Links<Object> tab_content{this, "page"};
  Link<MiniRecordView> record{this, "page0"};
  Link<MiniSkillShousai> leader_skill{this, "leaderSkill"}, normal_skill{this, "missionSkill"};
  Link<Label> tall_text{this, "height"}, birth_text{this, "birthday"}, country_text{this, "home"};
  Link<Label> weapon_text{this, "weapon"}, profile_text{this, "profile"};
  Link<Object> self_kyara_obj{this, "flags"};
  Link<QxTabButton> lock_img{this, "lockButton"}, favorite_img{this, "heartButton"};
  Link<Object> close_button{this, "closeDetail"};
  Link<Object> motion_button{this, "motions"};
  Link<Object> best3_button{this, "best3Button"};
  Link<Object> best3_content{this, "best3List"};
  Link<Image> kyara_icon{this, "best3Icon"};
  Link<Label> best3_title{this, "best3Name"};
  // Used when fewer than three records leave room for it, so with two it is shown and with three
  // it isn't.
  Link<MiniStand> best3_figure{this, "best3Figure"};
  Link<Object> medalButton{this, "medalButton"};
  Link<Image> medal_picture{this, "medalPicture"};
  Link<Object> exclamationIcon{this, "newMedal"};

  Operation cancel{this, "Cancel", &MiniKyaraShousai::Cancel};
  Operation open_tab{this, "OpenTab", &MiniKyaraShousai::OpenTab};
  Operation click_lock{this, "ClickLock", &MiniKyaraShousai::ClickLock};
  Operation click_favorite{this, "ClickFavorite", &MiniKyaraShousai::ClickFavorite};
  Operation click_best3{this, "ClickBest3", &MiniKyaraShousai::ClickBest3};
  Operation back_best3{this, "BackBest3", &MiniKyaraShousai::BackBest3};
  Operation tap_model{this, "MiniSkillAnimation", &MiniKyaraShousai::MiniSkillAnimation};
  Operation select_motion{this, "SelectMotion", &MiniKyaraShousai::SelectMotion};
  Operation choose_medal{this, "ShowMedalSelectWindow", &MiniKyaraShousai::ShowMedalSelectWindow};
  Operation tell_medal{this, "ShowMedalDetailWindow", &MiniKyaraShousai::ShowMedalDetailWindow};

  // The player's entry for a row id, or a made-up one for the album. The album's has no row, so
  // whatever needs `row_id` makes no sense for it.
  std::shared_ptr<MiniCopy> card_info;
  // Set by the way of opening and otherwise left empty. They are run without a test, so an empty
  // one must stay callable.
  Callback<> callback, tutorialCallback, best3_callback;
  // False for the training result, where neither model nor background is shown.
  bool has_model = false;
};

namespace DataManager {
/// `updated` comes when it closes: lock, heart or medal may have changed.
Ref<MiniKyaraShousai> ShowMiniShousai(int row_id, Callback<> updated, const Ref<Object>& parent,
                                      Callback<> playNextTutorial = {});
/// From the album: one that the player need not hold.
void ShowMiniShousai(MissionCharaId id, const Ref<Object>& parent);
// The callback isn't told whether the second page was opened or left, so a caller that must know
// has to keep track; the first call is an opening.
Ref<MiniKyaraShousai> ShowMiniShousaiIkuResult(int row_id, const Ref<Object>& parent,
                                               Callback<> best3_callback);
// `closed` takes the place of `playNextTutorial`: it runs at closing while the PreMission tutorial
// is due, whereas `updated` runs at closing in any case.
Ref<MiniKyaraShousai> ShowMiniShousaiRovoraDangeon(int row_id, Callback<> updated, const Ref<Object>& parent,
                                                   Callback<> closed = {});
}  // namespace DataManager

}  // namespace velumen
