/*
 * Plays a film against the real-time clock. Prepare sets up the decoder and the first picture;
 * then OnFrame adds the time since the last frame to the position and asks only whether a new
 * picture is due, and BuildMesh decodes it into the existing texture. The sound runs on its own
 * from the same Clip, so whatever starts, pauses or restarts the film has to do the same to the
 * sound.
 */
#include "engine/film/Film.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/film/FilmDecoder.h"
#include "engine/sound/SoundDecoder.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"

namespace velumen {
namespace {

const Registered<Film> registered;

}  // namespace

Film::Film() = default;
Film::~Film() = default;

void Film::ReadTemplate(Attributes& attributes) {
  Image::ReadTemplate(attributes);
  attributes.Read("looping", looping);
  if (!GetSprite()) SetSprite(Sprite());
}

bool Film::Prepare(std::string name, Bytes bytes) {
  sound.Stop();
  playing = false;
  position = 0;
  // The decoder reads the bytes of the old clip without owning them, so it has to go before the
  // clip is replaced.
  decoder.reset();
  file = std::make_shared<Clip>(std::move(name), std::move(bytes));
  file->length = static_cast<float>(SoundDecoder(file->file).Length());
  decoder = std::make_unique<FilmDecoder>(file->file);
  if (std::optional<Picture> first = decoder->PictureAt(0)) {
    SetTexture(std::make_shared<Texture>(std::move(*first)));
    return true;
  }
  log::Warning("'" + file->name + "' is no film");
  decoder.reset();
  SetSprite(Sprite());
  OnError.Fire();
  return false;
}

double Film::Length() const { return decoder ? decoder->Length() : 0; }

void Film::Play() {
  if (std::exchange(playing, true)) return;
  if (position >= Length()) position = 0;
  // Only a start from 0 begins the sound anew; after a pause OnEnable lets it go on.
  if (position == 0) StartSound();
  if (IsActive()) OnEnable();
}

void Film::StartSound() {
  sound.Stop();
  if (!decoder || file->length <= 0) return;
  sound = Sound(SoundGroup::Music);
  sound.SetVolume(volume);
  sound.Play(file);
  sound.SetPaused(!IsActive());
}

void Film::Pause() {
  playing = false;
  sound.SetPaused(true);
}

void Film::SetVolume(float to) {
  volume = to;
  sound.SetVolume(to);
}

void Film::OnEnable() {
  // Starts the clock afresh, so that the next OnFrame does not add the time spent paused or
  // inactive to the position.
  moved_at = Engine::Get().time.real;
  sound.SetPaused(!playing);
}

void Film::OnDisable() { sound.SetPaused(true); }

void Film::OnFrame() {
  if (!playing) return;
  const double now = Engine::Get().time.real;
  position += now - std::exchange(moved_at, now);
  if (position >= Length() - kHair) {
    // Without a decoder the length is 0, so the film ends here even if it loops, and the decoder
    // used below is never null.
    if (!looping || !decoder) {
      position = Length();
      playing = false;
      return OnEnd.Fire();
    }
    position = 0;
    StartSound();
  }
  if (decoder->HasNewPictureAt(position)) MeshChanged();
}

// Decoding waits until somebody wants to see the picture, so a film that nobody draws costs nothing.
void Film::BuildMesh(Mesh& mesh, const Rect& bounds) {
  if (std::optional<Picture> picture = decoder ? decoder->PictureAt(position) : std::nullopt) {
    GetSprite().GetTexture()->Replace(std::move(*picture));
  }
  Image::BuildMesh(mesh, bounds);
}

}  // namespace velumen
