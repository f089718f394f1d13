/*
 * Plays the picture commands and effects of an episode on the controllers that stories use.
 * Initialize ties the two together: effects look up figures in the character view and pictures in
 * the image controller's dictionary, so it has to run before an effect that needs either.
 */
#include "game/training/episodes/EpisodeImageView.h"

#include "game/story/StoryCommands.h"
#include "game/story/stage/QxEffectController.h"
#include "game/story/stage/QxImageController.h"
#include "game/training/episodes/Live2dCharacterView.h"

namespace velumen::Ikusei {

namespace {
const Registered<EpisodeImageView> registered;
}

void EpisodeImageView::Initialize(const Ref<Live2dCharacterView>& figures) {
  // Looked up by name whenever an effect asks, so figures that are added later are found too.
  effects->GetLive2dController = [figures](const std::string& name) {
    return figures->GetEpisodeCharacter(name);
  };
  effects->GetStoryImage = [this](const std::string& name) { return images->dict.Find(name); };
  effects->live2d_root = figures->GetEpisodeCharacterTransform();
  effects->image_root = &images->Node();
}

void EpisodeImageView::PlayCommand(const StoryCommand& command, float pace) {
  // A command of another type gives null here and counts as not absent. A change or close for a
  // picture that isn't in the dictionary is dropped, for instance one that Clear has removed.
  const auto is_absent = [this](const auto* deed) { return deed && !images->dict.Find(deed->systemName); };
  if (is_absent(command.As<ImageCommandType::Change>()) || is_absent(command.As<ImageCommandType::Close>()))
    return;
  images->play_speed = pace;
  images->PlayCommand(command);
  // Unlike a story's, an episode's script places a new picture in canvas units.
  if (const auto* show = command.As<ImageCommandType::Show>())
    images->dict.Find(show->systemName)->Node().place.SetAnchored(show->pos);
}

// The command is taken by value because the routine may still be running after the caller's own
// has gone.
Task EpisodeImageView::PlayEffect(StoryCommand command) { co_await effects->PlayWaitCommand(command); }

void EpisodeImageView::Clear() {
  effects->DeleteAllParticle();
  // The dictionary is emptied along with the objects; otherwise a later lookup could find a
  // picture that has been destroyed.
  images->dict.clear();
  for (const Ref<Object>& picture : images->Node().Children()) picture->Destroy();
}

}  // namespace velumen::Ikusei
