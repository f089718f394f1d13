#pragma once

#include <memory>
#include <string>

#include "engine/draw/Image.h"
#include "engine/objects/Event.h"
#include "engine/sound/Sound.h"

namespace velumen {

class FilmDecoder;

/// An image that shows a film, with the film's own sound in the group of the music. Like a sound it lasts its
/// length in real time. It stands still while its object is inactive.
class Film : public Image {
 public:
  Film();
  ~Film() override;

  /// Takes the place of the film that it had, and shows the first picture. If the bytes are no film that is
  /// logged with the name, it shows nothing, `OnError` fires, and this gives false.
  bool Prepare(std::string name, Bytes file);
  /// From where it stands; from the start if it is over. Without a film `OnEnd` comes in the next frame.
  void Play();
  void Pause();

  bool IsPlaying() const { return playing; }
  double Length() const;
  void SetVolume(float to);

  Event<> OnEnd;
  Event<> OnError;

  void ReadTemplate(Attributes& attributes) override;
  void OnFrame() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override { sound.Stop(); }

 protected:
  void BuildMesh(Mesh& mesh, const Rect& bounds) override;

 private:
  void StartSound();

  std::shared_ptr<Clip> file;
  std::unique_ptr<FilmDecoder> decoder;
  Sound sound;
  float volume = 1;
  double position = 0;
  double moved_at = 0;
  bool playing = false;
  bool looping = false;
};

}  // namespace velumen
