/*
 * Shows a partner's picture: a still, with a film or an effect on top if it has one. Show empties
 * the picture, loads the files and only then hangs them. Film and effect are made below the
 * still's node and so share its place and scale.
 */
#include "game/resources/characters/PartnerPicture.h"

#include "engine/base/Log.h"
#include "engine/draw/Fades.h"
#include "engine/film/Film.h"
#include "engine/particles/Particles.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

const Registered<PartnerPicture> registered;

constexpr float kFilmFade = 0.25f;

}  // namespace

void PartnerPicture::Show(PartnerArt art, Callback<> shown) {
  using enum ResourceManager::FileType;
  std::vector<ResourceManager::Entry> files{{art.still, Sprite}};
  if (!art.film.empty()) files.push_back({art.film, Script});
  if (!art.effect.empty()) files.push_back({art.effect, Sprite});

  // Must come before the lambda, which copies the count that Clear raises; with the older number
  // it would take itself for outdated.
  Clear();
  const auto loaded = [=, this, request = requests] {
    // A later Show or Clear has raised the count, so this answer is dropped and its `shown` is
    // never called.
    if (request != requests) return;
    Hang(art);
    is_shown = true;
    shown();
  };
  ResourceManager::Instance()->LoadMultipleByList(std::move(files), {this, loaded});
}

void PartnerPicture::Clear() {
  ++requests;
  is_shown = false;
  still->SetSprite(Sprite());
  if (film) film->Node().Destroy();
  RemoveEffect();
}

void PartnerPicture::RemoveEffect() {
  if (effectObject) effectObject->Destroy();
}

void PartnerPicture::OnPause(bool paused) {
  if (!paused && film) film->Play();
}

void PartnerPicture::Hang(const PartnerArt& art) {
  still->SetSprite(ResourceManager::Instance()->GetSpriteDirect(art.still));
  still->SetNativeSize();
  // A picture not painted for the tall screen grows by the cover factor on top of its own scale.
  still->Node().place.SetScale(art.scale * (art.is_tall ? 1 : *cover));
  still->Node().place.SetLocal(art.position);
  if (!art.film.empty()) PlayFilm(art.film);
  if (!art.effect.empty()) AddEffect(art.effect);
}

void PartnerPicture::PlayFilm(const std::string& name) {
  std::optional<Bytes> file = ResourceManager::GetBytesDirect(name);
  if (!file) return log::Error("fileName is not found. fileName:" + name);
  film = film_template.Make<Film>(&still->Node());
  // If the film cannot be prepared, its node goes and the still stays in view.
  if (!film->Prepare(name, std::move(*file))) return film->Node().Destroy();
  film->Play();
  FadeTo(Ref<Graphic>(film), 1, kFilmFade);
}

// An effect's file holds the one piece that its particles are made of.
void PartnerPicture::AddEffect(const std::string& name) {
  const Sprite piece = ResourceManager::Instance()->GetSpriteDirect(name);
  if (!piece) return log::Error("fileName is not found. fileName : " + name);
  effectObject = effect_template.Make(&still->Node());
  effectObject->Find<Particles>()->SetSprite(piece);
}

}  // namespace velumen
