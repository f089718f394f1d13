/*
 * Plays the making of tea in four steps, with waits of 1 + 1 + 2.5 + 1.5 = 6 seconds. The moves
 * are started but not awaited, so the ones in a step have to fit into its wait: whoever lengthens
 * a move has to look at the wait as well.
 */
#include "game/house/understanding/DropletTea.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<DropletTea> registered;

}  // namespace

Routine DropletTea::Brew() {
  const Ref<AudioManager> audio = AudioManager::Instance();
  audio->PlaySe("droplet_bottle_open_se");
  FadeTo(phial, 1, 0.25f);
  SpinTo(&phial->Node(), 115, 0.6f).With(Ease::InOutBack).Delayed(0.35f);
  co_await Seconds(1);

  audio->PlaySe("droplet_drop_se");
  drop->Node().SetActive(true);
  MoveToY(&drop->Node(), cup->place.Anchored().y + 40, 0.4f)
      .With(Ease::InQuad)
      .Then({this, [this] {
               drop->Node().SetActive(false);
               splash->SetActive(true);
               // A first 0.2 of the cup, from which the pot later fills it to 1.
               FillTo(tea, 0.2f, 0.3f);
             }});
  FadeTo(phial, 0, 0.3f).Delayed(0.6f);
  co_await Seconds(1);

  audio->PlaySe("droplet_stir_tea_se");
  // Joined moves run beside the one before them: 0.5 + 0.15 + 1.3 + 0.1 + 0.4 = 2.45 s, just
  // inside the wait of 2.5.
  Sequence(this)
      .Append(FadeTo(pot, 1, 0.25f))
      .Join(SpinTo(&pot->Node(), -32, 0.5f).With(Ease::InOutSine))
      .Append(ScaleToY(stream, 1, 0.15f))
      .Append(FillTo(tea, 1, 1.3f).With(Ease::Linear))
      .Append(ScaleToX(stream, 0, 0.1f))
      .Append(SpinTo(&pot->Node(), 0, 0.4f))
      .Join(FadeTo(pot, 0, 0.4f));
  co_await Seconds(2.5f);

  audio->PlaySe("droplet_finish_se");
  shine->SetActive(true);
  ScaleTo(cup, cup->place.Scale() * 1.15f, 0.5f).With(Ease::OutBack);
  // Ends at 1.2 + 0.3 = 1.5 s, together with the routine.
  FadeTo(Node().Find<CanvasGroup>(), 0, 0.3f).Delayed(1.2f);
  co_await Seconds(1.5f);
}

}  // namespace velumen
