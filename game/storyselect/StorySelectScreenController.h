#pragma once

#include <string>
#include <vector>

#include "game/home/HomeGameScreen.h"
#include "game/storyselect/EpisodeRow.h"
#include "game/storyselect/StorySelectScreenView.h"

namespace velumen {

class InputField;
class Label;
class StoryBackground;

/// The screen "Story" of the home scene: the header, the background, and one page at a time.
class StorySelectScreenController : public Component {
 public:
  enum class StoryScreenType { None, Top, Main, Chara, Event, Favorite };

  /// Opens the page that the record of the way back names.
  void Init();
  void OpenScreen(StoryScreenType type);
  /// No touch gets through until the page has faded in.
  void TurnTo(Ref<StorySelectScreenView> page);
  /// Sends the hearts and goes back to the top menu.
  void Close();
  /// The screen is being left: sends the hearts. `Clear` follows when it is gone.
  void Leave();
  void Clear();

  void SetTitleText(std::string title);
  void SetBackground(std::vector<std::string> names);
  /// Whatever kind it is. `played` is for the small talks, which play over the screen.
  void OpenStory(const EpisodeRow& story, bool isFavorite = false, Callback<> played = {});
  /// A question in place of the voice window, for an episode of a training run.
  void OpenIkuseiStoryPlayConfirmWindow(int epiId, std::string script_name, bool isFavorite);
  /// A campaign has ended under the player's hands.
  void CreateReleasedConfirmationWindow();

  /// For windows: it lies over the bars.
  Link<Object> winParent{this, "winParent"};
  /// The part of the main story whose episodes are shown, else 0.
  float part_value = 0;

 private:
  Task Turn(Ref<StorySelectScreenView> page);
  void OnBackButton();
  void OpenStampRally();
  void AddDebugFavorites();
  void ResetDebugFavorites();

  Links<StorySelectScreenView> doors{this, "doors"};
  Link<StoryBackground> background{this, "background"};
  Link<Label> titleText{this, "header/title"};
  Link<Object> stampRallyButton{this, "stampRallyButton"}, debug_obj{this, "debugPanel"};
  Link<InputField> debug_favorite_num{this, "debugCount"};
  Operation on_back_button{this, "OnBackButton", &StorySelectScreenController::OnBackButton};
  Operation open_stamp_rally{this, "OpenStampRally", &StorySelectScreenController::OpenStampRally};
  Operation add_favorites{this, "AddDebugFavorites", &StorySelectScreenController::AddDebugFavorites};
  Operation reset_favorites{this, "ResetDebugFavorites", &StorySelectScreenController::ResetDebugFavorites};
  Ref<StorySelectScreenView> actualView;
  int turns = 0;
};

}  // namespace velumen
