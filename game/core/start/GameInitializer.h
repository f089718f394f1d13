#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Image;

/// The first scene. It wakes the managers, shows the maker's picture and the publisher's mark, finds the
/// servers and goes on to the title.
class GameInitializer : public Component {
 public:
  /// Starts the game: its first scene is built in the next frame.
  static void LoadSplash();
  /// All that the game needs before its first request or window. Tests and showings call it without the
  /// scene.
  static void InitializeManagers();

  void Build() override;
  void OnStart() override;

 private:
  Routine Splash();
  void FindServers();
  void OfferRetry();
  void Leave();

  Link<Image> splash_img{this, "splash_img"};
  Link<Image> quorsel_logo{this, "quorsel_logo"};
  Setting<std::string> brel_voice{this, "brel_voice"};  ///< names of clips, of which one is played
};

}  // namespace velumen
