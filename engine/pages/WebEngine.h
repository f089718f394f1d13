#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/assets/Picture.h"
#include "engine/base/Vec2.h"

namespace velumen {

/// One view of WPE WebKit, which draws into shared memory. The library is loaded when the first is made:
/// linking it would add 50 ms to every start. Main thread only. Features use `WebPage`.
class WebEngine {
 public:
  using Headers = std::vector<std::pair<std::string, std::string>>;

  /// These are called from `Pump`.
  struct Listener {
    std::function<void(Picture)> drawn;
    std::function<void(bool worked)> loaded;
    std::function<void(std::string)> message;
    /// A field of the page has taken the keys, or has let go of them.
    std::function<void(bool)> editing;
    /// Whether the page may go to this address. `tapped`: the player asked for it.
    std::function<bool(const std::string& url, bool tapped)> may_open;
  };

  /// Throws if the library is not there.
  explicit WebEngine(Listener listener);
  WebEngine(const WebEngine&) = delete;
  ~WebEngine();

  /// Lets all views take in what their processes have sent.
  static void Pump();

  /// `zoom`: pixels for one of the page's own.
  void Resize(int width, int height, float zoom);
  void Load(const std::string& url, const Headers& headers);
  void RunScript(const std::string& script);
  /// Points are pixels from the upper left corner.
  void Click(Vec2 at);
  /// Moves the contents by so many pixels, y down.
  void Scroll(Vec2 at, Vec2 by);
  /// One of WebKit's editing commands, for the field that has the keys.
  void Edit(const std::string& command, const std::string& argument = {});

 private:
  struct View;
  View* const view;  // WebKit ends it
};

}  // namespace velumen
