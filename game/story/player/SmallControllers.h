#pragma once

#include "engine/sound/Sound.h"
#include "game/story/MusicCommands.h"
#include "game/story/StoryCommands.h"
#include "game/story/stage/StorySingleController.h"

namespace velumen {

class StoryReader;

/// The group "Title": a card with the story's titles, for three seconds.
class QxTitleController : public StorySingleController {
 public:
  Routine PlayWaitCommand(StoryCommand command) override;
};

/// The group "Music": all that is heard, but for the voices of lines.
class QxMusicController : public StorySingleController {
 public:
  void PlayCommand(const StoryCommand& command) override;

 private:
  void Play(const MusicCommandType::BGMPlay& music);
  void Play(const MusicCommandType::BGMStop& stop);
  void Play(const MusicCommandType::SE& effect);
  void Play(const MusicCommandType::StopSE& stop) { lastSe.FadeOut(stop.time); }
  void Play(const MusicCommandType::Voice& voice);

  Link<StoryReader> reader{this, "reader"};
  Sound lastSe;
};

/// The group "Other": waits, and the end of the script.
class QxOtherController : public StorySingleController {
 public:
  Routine PlayWaitCommand(StoryCommand command) override;

 private:
  Link<StoryReader> reader{this, "reader"};
};

}  // namespace velumen
