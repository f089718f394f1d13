#pragma once

#include "engine/values/Json.h"
#include "game/testing/GameFixture.h"
#include "game/testing/Probes.h"

namespace velumen {

/// A player before the title. The scenes behind it are empty ones.
class TitleFixture : public GameFixture {
 protected:
  TitleFixture();

  void OpenTitle();
  /// The device holds the sample account.
  void OpenTitleAsKnownPlayer();

  /// Taps, and lets windows open and close and requests be answered.
  void Tap(std::string_view object);
  /// In place of what the field holds.
  void Type(std::string_view field, std::string_view text);

  /// From the tap on the title to the names window; then on to the request.
  void AcceptTerms();
  void FillInAndConfirm();

  int Sent(std::string_view path) const { return static_cast<int>(server.Requests(path).size()); }

  std::vector<std::string> pages_in_browser;
};

}  // namespace velumen
