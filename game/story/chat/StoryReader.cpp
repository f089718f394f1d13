/*
 * Turns taps, real ones and those the controllers make, into flags that the story's routines poll,
 * and holds the auto mode setting.
 */
#include "game/story/chat/StoryReader.h"

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "engine/templates/Registered.h"
#include "game/data/player/cards/LocalChoices.h"

namespace velumen {
namespace {

const Registered<StoryReader> registered;

}  // namespace

void StoryReader::TouchScreen() {
  if (std::exchange(chatOffFlag, false)) {
    OnChatWanted.Fire();
  } else {
    touched = true;
  }
  // Set in both cases, so a tap that only brings the box back also completes the line being typed.
  chatEnd = true;
}

bool StoryReader::IsAuto() { return DataManager::local_choices().storyIsAuto; }

void StoryReader::SetAuto(bool on) {
  DataManager::local_choices().storyIsAuto = on;
  Service<Device>().KeepAwake(on);
}

}  // namespace velumen
