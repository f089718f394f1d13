/*
 * Shows a web page as an image and passes taps, drags, wheel and keys on to it. `Open` closes the
 * old page, checks the address and starts a `WebEngine`; from then on `Step` fits the size and
 * pumps WebKit once a frame, and the engine's listeners answer from inside that pump. News for the
 * program is therefore posted through `Later`, since a listener that closed the page at once would
 * destroy the engine in the middle of its own call. A load counts as done when both the engine's
 * word and the first picture are there, in either order.
 */
#include "engine/pages/WebPage.h"

#include <algorithm>
#include <chrono>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/draw/Screen.h"
#include "engine/templates/Registered.h"
#include "engine/text/Keyboard.h"

namespace velumen {
namespace {

const Registered<WebPage> registered;

/// Pages are written for a phone that is 360 of their pixels wide.
constexpr float kUnitsAPagePixel = 2;
constexpr float kUnitsAWheelStep = 120;
constexpr float kGlideSeconds = 0.6f;

/// The test clock stands still while a page loads, so its time-out goes by the wall clock.
double WallSeconds() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

bool IsOwn(const std::string& address) {
  const std::optional<Url> url = Url::Parse(address);
  return url && url->IsSafeToFetch() && Service<WebPages>().is_own_host(*url);
}

}  // namespace

void WebPage::Build() {
  SetSprite(Sprite());
  Engine::Get().At(Engine::Step::Input).Add(this, &WebPage::Step);
}

void WebPage::Open(std::string url, const WebEngine::Headers& headers) {
  Close();
  address = std::move(url);
  if (!IsOwn(address)) return EndLoading(false);
  if (Service<WebPages>().use_web_engine && !Guarded("a page", [&] { StartEngine(headers); }))
    EndLoading(false);
}

// `Fit` needs `web` and comes before `Load`, so that the page is laid out at its real size from
// the start.
void WebPage::StartEngine(const WebEngine::Headers& headers) {
  web = std::make_unique<WebEngine>(WebEngine::Listener{
      .drawn = [this](Picture picture) { Show(std::move(picture)); },
      .loaded = [this](bool worked) { EndLoading(worked); },
      .message = [this](std::string text) { Later([this, text] { OnMessage.Fire(text); }); },
      .editing = [this](bool on) { SetEditing(on); },
      .may_open = [this](const std::string& url, bool tapped) { return MayOpen(url, tapped); }});
  loading = Engine::Get().news.BeginErrand();
  give_up_at = WallSeconds() + Service<WebPages>().longest_load;
  Fit();
  web->Load(address, headers);
}

// Counting up `openings` makes news that is already posted for the old page void. The keyboard is
// given back before `web` goes, because its guest calls into it. Zeroed `pixels` make the next
// `Fit` send a size in any case.
void WebPage::Close() {
  ++openings;
  SetEditing(false);
  glide.Kill();
  web.reset();
  loading.reset();
  texture.reset();
  address.clear();
  pixels = {};
  loaded = tapped = false;
  SetSprite(Sprite());
}

void WebPage::RunScript(const std::string& script) {
  if (web) web->RunScript(script);
}

void WebPage::Step() {
  if (!web) return;
  Fit();
  WebEngine::Pump();
  // Checked after the pump, so a page that has just finished in it is not given up.
  if (loading && WallSeconds() > give_up_at) EndLoading(false);
}

// With a scale of 1.5 a width of 720 units becomes 1080 pixels at a zoom of 3, which is 360 page
// pixels. An image without size still asks for 1 pixel.
void WebPage::Fit() {
  const float scale = Service<Screen>().PixelScale();
  const auto side = [scale](float units) {
    return std::clamp<float>(std::round(units * scale), 1, Texture::kLongestSide);
  };
  const Vec2 size = Node().place.Size();
  const Vec2 wanted{side(size.x), side(size.y)};
  if (std::exchange(pixels, wanted) == wanted) return;
  web->Resize(static_cast<int>(wanted.x), static_cast<int>(wanted.y), kUnitsAPagePixel * scale);
}

bool WebPage::MayOpen(const std::string& url, bool asked_for) {
  if (IsOwn(url)) return true;
  // The tap is used up here, so a page gets one browser window out of it, however many links it
  // follows.
  if (asked_for && TakeTap()) Later([url] { Service<Device>().OpenInBrowser(url); });
  return false;
}

void WebPage::Show(Picture picture) {
  if (texture) {
    texture->Replace(std::move(picture));
  } else {
    texture = std::make_shared<Texture>(std::move(picture));
    // The engine reported the load before there was a picture; now it can be completed.
    if (loaded) EndLoading(true);
  }
}

void WebPage::EndLoading(bool worked) {
  loaded = worked;
  // Returns with `loading` still held, so the time-out goes on until the picture comes.
  if (worked && !texture) return;  // its first picture is still to come
  if (worked) SetTexture(texture);
  // Without what follows a question mark: that may name the player.
  if (!worked) log::Warning("the page " + address.substr(0, address.find('?')) + " was not loaded");
  // The errand moves into the posted call and so lasts until the listeners have been told.
  Later([this, worked, errand = std::move(loading)] { (worked ? OnLoaded : OnFailed).Fire(); });
}

// Remembers which opening it belongs to; if the page was closed or replaced in the meantime, the
// deed is dropped.
void WebPage::Later(std::function<void()> deed) {
  Engine::Get().news.Post({this, [this, deed = std::move(deed), opening = openings] {
                             if (opening == openings) deed();
                           }});
}

// From a point relative to the pivot, y up, to pixels from the upper left corner, y down. For a
// size of 400 by 600 with a central pivot, (-100, 200) is (100, 500) from the lower left, then
// (100, 100) from the top, and (150, 150) at a scale of 1.5.
Vec2 WebPage::ToPixels(Vec2 screen_point) const {
  const Place& place = Node().place;
  const Vec2 from_lower_left = FromScreen(Node(), screen_point) + place.Size() * place.Pivot();
  return Vec2{from_lower_left.x, place.Size().y - from_lower_left.y} * Service<Screen>().PixelScale();
}

void WebPage::Scroll(Vec2 screen_point, Vec2 by) {
  if (web) web->Scroll(ToPixels(screen_point), Vec2{by.x, -by.y} * Service<Screen>().PixelScale());
}

void WebPage::OnPointerClick(const PointerEvent& event) {
  const Vec2 way = event.position - event.press_position;
  if (std::hypot(way.x, way.y) >= DragThreshold()) return;
  // Set before the click is sent, because `MayOpen` asks for it when the page follows the link.
  tapped = true;
  if (web) web->Click(ToPixels(tapped_at = event.position));
}

void WebPage::SetEditing(bool on) {
  // While the program closes, only the flag changes and the keyboard is left alone. Otherwise,
  // turning it off hands over an empty guest.
  if (std::exchange(editing, on) == on || !Engine::IsRunning()) return;
  Keyboard::Guest guest;
  if (on) {
    guest = {.type = {this, [this](std::string_view text) { web->Edit("InsertText", std::string(text)); }},
             .press = {this, &WebPage::Press},
             .caret = Rect::Around(tapped_at, {2, 32})};
  }
  Service<Keyboard>().guest = std::move(guest);
}

void WebPage::Press(EditKey key, bool with_shift) {
  const auto move = [&](const std::string& way) { web->Edit(with_shift ? way + "AndModifySelection" : way); };
  switch (key) {
    case EditKey::Left:
      return move("MoveLeft");
    case EditKey::Right:
      return move("MoveRight");
    case EditKey::Home:
      return move("MoveToBeginningOfLine");
    case EditKey::End:
      return move("MoveToEndOfLine");
    case EditKey::Backspace:
      return web->Edit("DeleteBackward");
    case EditKey::Delete:
      return web->Edit("DeleteForward");
    case EditKey::Enter:
      return web->Edit("InsertNewline");
    case EditKey::Escape:
      return web->RunScript("document.activeElement.blur()");
    case EditKey::SelectAll:
      return web->Edit("SelectAll");
    case EditKey::Paste:
      return web->Edit("InsertText", Service<Device>().clipboard());
    case EditKey::Tab:
      return;
    case EditKey::Copy:
    case EditKey::Cut:
      return;  // WebKit's clipboard is not the desktop's
  }
}

void WebPage::OnDrag(const PointerEvent& event) {
  Scroll(event.press_position, event.delta);
  const Time& time = Engine::Get().time;
  // Keeps the last speed when no time has passed, rather than dividing by zero.
  if (time.delta > 0) speed = event.delta * (1 / time.delta);
  dragged_at = time.real;
}

void WebPage::OnEndDrag(const PointerEvent& event) {
  constexpr double kStoodStill = 0.1;
  if (Engine::Get().time.real - dragged_at > kStoodStill) return;
  // Out-quad sets off at twice its mean speed, so this goes on as fast as the finger was.
  glide = Count(0, kGlideSeconds / 2, kGlideSeconds,
                {this, [this, at = event.press_position, gone = 0.0f](float now) mutable {
                   Scroll(at, speed * (now - std::exchange(gone, now)));
                 }});
}

void WebPage::OnWheel(const PointerEvent& event, float steps) {
  Scroll(event.position, {0, -steps * kUnitsAWheelStep});
}

}  // namespace velumen
