#pragma once

#include "engine/sound/Sound.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/home/HomeGameScreen.h"

namespace velumen {

class CanvasGroup;
class HouseCookingSelect;
class HouseIndoorTraining;
class MagicalHouseTopController;

/// The home screen "MagicalHouse", the wizards' house. In front is its top, the workshop (indoor training)
/// or the cooking select; `HouseParts.h` says what those two have to be.
class MagicalHouseGameScreen : public HomeGameScreen {
 public:
  /// Shows on the bar whether something is ready in the house.
  void InitScreen() override;
  void OpenScreen(Callback<> shown) override;
  void CloseScreen(Callback<> hidden) override;

  /// `leaving` is the panel that fades out.
  void SwitchIndoorTrainingScreen(Ref<CanvasGroup> leaving);
  void SwitchCookingScreen(Ref<CanvasGroup> leaving);
  void SwitchMagicalHouseTopScreen(Ref<CanvasGroup> leaving);

  /// One voice speaks in the house at a time: this stops the one before.
  void SetAudioSource(Sound source) { std::exchange(audioSource, std::move(source)).Stop(); }
  void StopChatVoice() { SetAudioSource({}); }
  const Sound& VoiceAudioSource() const { return audioSource; }

  static bool IsPartyCookingFinished();

  /// The chance of a greeting.
  Setting<float> meetPercent{this, "meetPercent", 10};

 private:
  enum class Opening { Top, Greeting, RoomTutorial, Failed };

  Task Open(Callback<> shown);
  Task Decide(Opening* opening);
  Task ToIndoorTraining(Ref<CanvasGroup> leaving);
  Task ToCooking(Ref<CanvasGroup> leaving);
  Task ToTop(Ref<CanvasGroup> leaving);

  Link<MagicalHouseTopController> topController{this, "top"};
  Link<Object> parts{this, "parts"};

  Ref<HouseIndoorTraining> indoorTrainingPlaceController;
  Ref<HouseCookingSelect> cookingSelectController;
  Running switching;
  Sound audioSource;
};

}  // namespace velumen
