#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "engine/draw/Image.h"
#include "engine/network/Url.h"
#include "engine/objects/Event.h"
#include "engine/pages/WebEngine.h"
#include "engine/time/News.h"
#include "engine/time/Tween.h"
#include "engine/touch/Handlers.h"

namespace velumen {

enum class EditKey;

/// What holds for all pages: `Service<WebPages>()`.
struct WebPages {
  /// The program's `main` turns it on. Without it pages know their address and stay empty, which spares tests
  /// the start of two processes.
  bool use_web_engine = false;
  /// Seconds after which a page that has not come is given up.
  double longest_load = 25;
  /// Pages come from the game's own hosts only. A tapped link to another leaves for the system's browser.
  std::function<bool(const Url&)> is_own_host = [](const Url& url) { return url.IsThisMachine(); };
};

/// An image that shows a web page and takes its taps, drags and keys. It is empty until the page is loaded. A
/// page speaks to the program with `app.send("text")`.
class WebPage : public Image, public PressHandler, public DragHandler, public WheelHandler {
 public:
  /// Takes the place of the page that it had. `OnLoaded` or `OnFailed` follows, never inside the call.
  void Open(std::string url, const WebEngine::Headers& headers = {});
  void Close();
  /// Empty while it is closed.
  const std::string& Address() const { return address; }
  void RunScript(const std::string& script);
  /// Whether the player has tapped the page since this was last asked. A page may open one browser or mail
  /// window for each tap, or it could fill the desktop with them.
  bool TakeTap() { return std::exchange(tapped, false); }

  Event<> OnLoaded;
  Event<> OnFailed;
  Event<const std::string&> OnMessage;

  void Build() override;
  void OnDestroy() override { Close(); }
  void OnDisable() override { SetEditing(false); }

  void OnPointerClick(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent&) override { glide.Kill(); }
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event, float steps) override;

 private:
  void StartEngine(const WebEngine::Headers& headers);
  void Step();
  void Fit();
  bool MayOpen(const std::string& url, bool asked_for);
  void Show(Picture picture);
  void EndLoading(bool worked);
  /// Listeners may close the page, so they hear of things only when WebKit has returned.
  void Later(std::function<void()> deed);
  void Scroll(Vec2 screen_point, Vec2 by);
  void SetEditing(bool on);
  void Press(EditKey key, bool with_shift);
  Vec2 ToPixels(Vec2 screen_point) const;

  std::string address;
  std::unique_ptr<WebEngine> web;
  Vec2 pixels;
  SharedTexture texture;
  Errand loading;
  double give_up_at = 0;
  int openings = 0;
  bool loaded = false;
  bool editing = false;
  bool tapped = false;
  Vec2 tapped_at;
  Vec2 speed;
  double dragged_at = 0;
  Tween glide;
};

}  // namespace velumen
