/*
 * Shows a button for each provider found and passes the player's choice to Offer's callback.
 */
#include "game/title/account/signin/SignInButtons.h"

#include "engine/Engine.h"

namespace velumen {
namespace {

const Registered<SignInButtons> registered;

}  // namespace

void SignInButtons::Offer(Callback<Platform> chosen) {
  const SignInHandlers& handlers = Service<SignInHandlers>();
  if (handlers.offered.empty()) return;
  on_chosen = std::move(chosen);
  googleButton->SetActive(handlers.Find(Platform::google));
  appleButton->SetActive(handlers.Find(Platform::apple));
  Node().SetActive(true);
  Place& sheet = Node().Parent()->place;
  // The height is added to the present size: 400 and a section of 80 give 480.
  sheet.SetSize(sheet.Size() + Vec2{0, Node().place.Size().y});
}

}  // namespace velumen
