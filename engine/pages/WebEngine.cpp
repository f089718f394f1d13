/*
 * Runs WPE WebKit views without linking the library: functions are looked up by name at run time
 * through `LOADED`. The constructor starts the engine once per program, then ties a `View` to
 * WebKit's callbacks. From there `Pump` drives everything: it runs GLib's main loop, in which
 * WebKit reports load states, messages, policy questions and finished pictures, and `View` turns
 * these into calls of the `Listener`. Input goes the other way, as synthetic pointer and axis
 * events or editing commands. The `View` outlives its `WebEngine` until WebKit gives up the
 * backend.
 */
#include "engine/pages/WebEngine.h"

#include <dlfcn.h>
#include <wayland-server.h>
#include <wpe/fdo.h>
#include <wpe/unstable/fdo-shm.h>
#include <wpe/webkit.h>

#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <vector>

#include "engine/base/Guard.h"
#include "engine/network/Url.h"

namespace velumen {
namespace {

// Used twice: `Symbol` opens it, and `Start` names it to WPE's loader as the backend to use.
constexpr const char* kBackend = "libWPEBackend-fdo-1.0.so.1";

/// A page sends a message with `app.send("text")`.
constexpr const char* kBridge =
    "window.app = {send: text => window.webkit.messageHandlers.app.postMessage(String(text))};"
    "addEventListener('focusin', event => app.send(event.target.matches(':read-write') ? 'app:edits' : "
    "'app:reads'));"
    "addEventListener('focusout', () => app.send('app:reads'));";
// `Received` compares with these, so they must match the strings in `kBridge` letter for letter.
constexpr std::string_view kEdits = "app:edits", kReads = "app:reads";

/// WebKit calls a page loaded before it has drawn it. Two frames later it has.
constexpr std::string_view kDrawn = "app:drawn";
// Relies on `app.send` from the bridge, so the answer comes back through `Received` like a message
// of the page.
constexpr const char* kTellWhenDrawn =
    "requestAnimationFrame(() => requestAnimationFrame(() => app.send('app:drawn')))";

// Declared ahead because the code for both versions uses it through `LOADED`. It throws when the
// name is not found, so a `LOADED` call never goes through a null pointer.
void* Symbol(const char* name);
// A function of the loaded libraries, with the type that its header gives it.
#define LOADED(function) reinterpret_cast<decltype(&function)>(Symbol(#function))

// WebKit's interface has two versions: the first is Debian 13's, the second Debian 12's. All that differs
// stands here. The session that its views share keeps nothing on disk: requests carry the player's headers.
#ifdef WEBKIT_TYPE_NETWORK_SESSION

constexpr const char* kWebKit = "libWPEWebKit-2.0.so.1";
// The property of the web view that takes the session when the constructor creates it. It must fit
// the type of `Session`.
constexpr const char* kSessionProperty = "network-session";
using Session = WebKitNetworkSession;
using ScriptMessage = JSCValue;

Session* NewSession(bool in_sandbox) {
  // No call turns it off. With Debian 13's C library other threads may read the environment meanwhile.
  if (!in_sandbox) setenv("WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS", "1", true);
  return LOADED(webkit_network_session_new_ephemeral)();
}

void SetProxy(WebKitWebView* web, WebKitNetworkProxyMode mode) {
  LOADED(webkit_network_session_set_proxy_settings)(LOADED(webkit_web_view_get_network_session)(web), mode,
                                                    nullptr);
}

void Evaluate(WebKitWebView* web, const char* script) {
  constexpr gssize kToItsEnd = -1;
  // No callback is passed, so neither the script's result nor an error in it is reported.
  LOADED(webkit_web_view_evaluate_javascript)(web, script, kToItsEnd, nullptr, nullptr, nullptr, nullptr,
                                              nullptr);
}

void TakeMessages(WebKitUserContentManager* scripts, const char* name) {
  LOADED(webkit_user_content_manager_register_script_message_handler)(scripts, name, nullptr);
}

JSCValue* ValueIn(ScriptMessage* message) { return message; }

#else

constexpr const char* kWebKit = "libWPEWebKit-1.1.so.0";
constexpr const char* kSessionProperty = "web-context";
using Session = WebKitWebContext;
using ScriptMessage = WebKitJavascriptResult;

Session* NewSession(bool in_sandbox) {
  Session* context = LOADED(webkit_web_context_new_ephemeral)();
  LOADED(webkit_web_context_set_sandbox_enabled)(context, in_sandbox);
  return context;
}

void SetProxy(WebKitWebView* web, WebKitNetworkProxyMode mode) {
  LOADED(webkit_website_data_manager_set_network_proxy_settings)(
      LOADED(webkit_web_view_get_website_data_manager)(web), mode, nullptr);
}

void Evaluate(WebKitWebView* web, const char* script) {
  LOADED(webkit_web_view_run_javascript)(web, script, nullptr, nullptr, nullptr);
}

void TakeMessages(WebKitUserContentManager* scripts, const char* name) {
  LOADED(webkit_user_content_manager_register_script_message_handler)(scripts, name);
}

JSCValue* ValueIn(ScriptMessage* message) { return LOADED(webkit_javascript_result_get_js_value)(message); }

#endif

/// From one of the two libraries, or one that they need.
void* Symbol(const char* name) {
  // Opened on the first call and kept for the whole run. The backend comes first and with
  // `RTLD_GLOBAL`, so that its symbols are there for libraries loaded after it. A library that
  // does not open is null and is passed over below.
  static void* const libraries[] = {dlopen(kBackend, RTLD_LAZY | RTLD_GLOBAL), dlopen(kWebKit, RTLD_LAZY)};
  for (void* library : libraries) {
    if (void* found = library ? dlsym(library, name) : nullptr) return found;
  }
  throw std::runtime_error(std::string("the web engine is not installed, or lacks ") + name);
}

/// Whether this system allows what the sandbox's program does for WebKit, which does not ask, and would wait
/// for its page for ever. That includes the folders of the session's buses and of its sound server.
bool AllowsSandbox() {
  // Makes a trial run: starts `bwrap` with the same kinds of mounts around the command `true` and
  // sees whether it ends well. The sound folder is bound with `--ro-bind-try`, so its absence does
  // not count as a refusal.
  const std::string sound = std::string(g_get_user_runtime_dir()) + "/pulse";
  std::vector<std::string> words{"bwrap", "--unshare-all", "--ro-bind",     "/",   "/",   "--proc", "/proc",
                                 "--dev", "/dev",          "--ro-bind-try", sound, "/mnt"};
  constexpr std::string_view kPath = "path=";
  for (const char* name : {"DBUS_SESSION_BUS_ADDRESS", "AT_SPI_BUS_ADDRESS"}) {
    const char* set = std::getenv(name);
    const std::string_view bus = set ? set : "";
    // For `unix:path=/run/user/1000/bus,guid=1f` the search finds 5, `from` becomes 10 and the
    // comma stands at 28, so the socket is the 18 characters `/run/user/1000/bus` and its folder
    // `/run/user/1000` is bound. Without a comma the count is huge and `substr` stops at the end.
    // Addresses without a path, and variables that are not set, are skipped.
    std::size_t from = bus.find(kPath);
    if (!bus.starts_with("unix:") || from == bus.npos) continue;
    from += kPath.size();
    const std::filesystem::path socket = bus.substr(from, bus.find(',', from) - from);
    words.insert(words.end(), {"--ro-bind", socket.parent_path(), "/mnt"});
  }
  words.push_back("true");

  // These pointers lead into the strings of `words`, which must not change from here until the
  // process has been started. The list has to end with a null.
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  constexpr int kQuietly = G_SPAWN_SEARCH_PATH | G_SPAWN_STDOUT_TO_DEV_NULL | G_SPAWN_STDERR_TO_DEV_NULL;
  // Starts as a failure: if `bwrap` can't be started at all, nothing is written here and the
  // answer is no.
  int status = 1;
  g_spawn_sync(nullptr, arguments.data(), nullptr, static_cast<GSpawnFlags>(kQuietly), nullptr, nullptr,
               nullptr, nullptr, &status, nullptr);
  return status == 0;
}

// The loader must know the backend before shared-memory export is set up, and both come before the
// session.
Session* Start() {
  LOADED(wpe_loader_init)(kBackend);
  if (!LOADED(wpe_fdo_initialize_shm)()) throw std::runtime_error("the web engine does not start");
  // A page that has broken out of the engine must not read the player's files.
  return NewSession(/*in_sandbox=*/AllowsSandbox());
}

// Copies the buffer and turns its blue, green, red, alpha bytes into red, green, blue, alpha: 10
// 20 30 255 becomes 30 20 10 255. Rows are found by `stride`, since a row in the buffer may be
// longer than its pixels, while the copy is packed.
Picture ToPicture(wl_shm_buffer* buffer) {
  Picture picture{LOADED(wl_shm_buffer_get_width)(buffer), LOADED(wl_shm_buffer_get_height)(buffer)};
  const std::size_t stride = LOADED(wl_shm_buffer_get_stride)(buffer);
  picture.pixels.resize(std::size_t{4} * picture.width * picture.height);
  // Reading must stay between this and `wl_shm_buffer_end_access`, because the memory is shared
  // with another process that could shrink it. The copy's memory is allocated before, so a failed
  // allocation can't leave the access open.
  LOADED(wl_shm_buffer_begin_access)(buffer);
  const auto* rows = static_cast<const char*>(LOADED(wl_shm_buffer_get_data)(buffer));
  char* to = picture.pixels.data();
  for (int y = 0; y < picture.height; ++y) {
    for (const char *from = rows + y * stride, *end = from + 4 * picture.width; from < end;
         from += 4, to += 4) {
      to[0] = from[2], to[1] = from[1], to[2] = from[0], to[3] = from[3];
    }
  }
  LOADED(wl_shm_buffer_end_access)(buffer);
  return picture;
}

std::uint32_t Milliseconds() { return static_cast<std::uint32_t>(g_get_monotonic_time() / 1000); }

}  // namespace

// What WebKit's callbacks get as their data pointer. It is a separate object because pictures can
// still arrive after the `WebEngine` is gone; `End` frees it.
struct WebEngine::View {
  static void Exported(void* data, wpe_fdo_shm_exported_buffer* buffer) {
    View& view = *static_cast<View*>(data);
    Guarded("a page", [&] {
      // Empty once the destructor has cleared the listener; late pictures are then dropped.
      if (view.listener.drawn)
        view.listener.drawn(ToPicture(LOADED(wpe_fdo_shm_exported_buffer_get_shm_buffer)(buffer)));
    });
    // The pixels have been copied, so the buffer can go back to WebKit. This happens even when
    // nobody took the picture: without the release and the frame-complete, WebKit would wait and
    // draw no further frames.
    LOADED(wpe_view_backend_exportable_fdo_dispatch_release_shm_exported_buffer)(view.exportable, buffer);
    LOADED(wpe_view_backend_exportable_fdo_dispatch_frame_complete)(view.exportable);
  }

  /// When WebKit lets go of it, which may be some pictures after the page was closed.
  static void End(void* data) {
    // Takes ownership, so the `View` is deleted at the end of this function, after its exportable
    // has been destroyed.
    const std::unique_ptr<View> view(static_cast<View*>(data));
    LOADED(wpe_view_backend_exportable_fdo_destroy)(view->exportable);
  }

  // WebKit sends the finished event after a failed load too, so `failed` tells the two apart.
  // Success is not reported here: the script makes the page send `app:drawn`, and `Received`
  // reports it then. A committed load is a new document, in which no field has the keys yet.
  static void LoadChanged(WebKitWebView*, WebKitLoadEvent event, View* view) {
    if (event == WEBKIT_LOAD_STARTED) view->failed = false;
    if (event == WEBKIT_LOAD_COMMITTED) view->listener.editing(false);
    if (event != WEBKIT_LOAD_FINISHED) return;
    if (view->failed) return view->listener.loaded(false);
    Evaluate(view->web, kTellWhenDrawn);
  }

  // Only notes the failure; `LoadChanged` reports it when the finished event follows.
  static gboolean LoadFailed(WebKitWebView*, WebKitLoadEvent, char*, GError*, View* view) {
    view->failed = true;
    return true;  // and no error page
  }

  // Can come long after a page was reported as loaded, so a listener must be ready for
  // `loaded(false)` at any time.
  static void Crashed(WebKitWebView*, WebKitWebProcessTerminationReason, View* view) {
    view->listener.loaded(false);
  }

  // Sorts the bridge's own three words from the page's messages. Those words are reserved: a page
  // that sends one of them itself doesn't reach `message`. A value that gives no text arrives as
  // an empty message.
  static void Received(WebKitUserContentManager*, ScriptMessage* message, View* view) {
    char* text = LOADED(jsc_value_to_string)(ValueIn(message));
    if (text && text == kDrawn) {
      view->listener.loaded(true);
    } else if (text && (text == kEdits || text == kReads)) {
      view->listener.editing(text == kEdits);
    } else {
      view->listener.message(text ? text : "");
    }
    // `jsc_value_to_string` returns a new string that belongs to the caller.
    g_free(text);
  }

  // Returning false leaves the decision to WebKit, which goes ahead; true means that it was
  // settled here. Answers with a status from 400 up are refused, so a 404 page is not shown while
  // a 200 passes.
  static gboolean Decide(WebKitWebView*, WebKitPolicyDecision* decision, WebKitPolicyDecisionType type,
                         View* view) {
    if (type == WEBKIT_POLICY_DECISION_TYPE_RESPONSE) {
      auto* response = LOADED(webkit_response_policy_decision_get_response)(
          reinterpret_cast<WebKitResponsePolicyDecision*>(decision));
      constexpr unsigned kFirstError = 400;
      if (LOADED(webkit_uri_response_get_status_code)(response) < kFirstError) return false;
    } else {
      // Both plain navigations and requests for a new window come here. An allowed new window is
      // loaded into this view instead, and the window itself is then refused below like a
      // forbidden address.
      auto* action = LOADED(webkit_navigation_policy_decision_get_navigation_action)(
          reinterpret_cast<WebKitNavigationPolicyDecision*>(decision));
      const char* url =
          LOADED(webkit_uri_request_get_uri)(LOADED(webkit_navigation_action_get_request)(action));
      if (view->listener.may_open(url, LOADED(webkit_navigation_action_is_user_gesture)(action))) {
        if (type == WEBKIT_POLICY_DECISION_TYPE_NAVIGATION_ACTION) return false;
        LOADED(webkit_web_view_load_uri)(view->web, url);  // there are no other windows
      }
    }
    LOADED(webkit_policy_decision_ignore)(decision);
    return true;
  }

  wpe_view_backend* Backend() const {
    return LOADED(wpe_view_backend_exportable_fdo_get_view_backend)(exportable);
  }

  // Emptied when the `WebEngine` goes, while the `View` may live on.
  Listener listener;
  wpe_view_backend_exportable_fdo* exportable = nullptr;
  WebKitUserContentManager* scripts = nullptr;
  WebKitWebView* web = nullptr;
  bool failed = false;
};

WebEngine::WebEngine(Listener listener) : view(new View{std::move(listener)}) {
  // If `Start` throws, the static stays uninitialised and the next view tries again.
  static Session* const session = Start();  // WebKit can't be shut down and started again
  static constexpr wpe_view_backend_exportable_fdo_client kClient{.export_shm_buffer = &View::Exported};
  // One pixel by one until `Resize` gives the real size.
  view->exportable = LOADED(wpe_view_backend_exportable_fdo_create)(&kClient, view, 1, 1);
  // From here on WebKit holds `view` and calls `End` with it when it destroys the backend.
  WebKitWebViewBackend* backend = LOADED(webkit_web_view_backend_new)(view->Backend(), &View::End, view);

  view->scripts = LOADED(webkit_user_content_manager_new)();
  WebKitUserScript* bridge =
      LOADED(webkit_user_script_new)(kBridge, WEBKIT_USER_CONTENT_INJECT_TOP_FRAME,
                                     WEBKIT_USER_SCRIPT_INJECT_AT_DOCUMENT_START, nullptr, nullptr);
  LOADED(webkit_user_content_manager_add_script)(view->scripts, bridge);
  // The content manager has its own reference to the script.
  LOADED(webkit_user_script_unref)(bridge);
  // Connected before the handler is registered, so that no message can arrive unheard.
  g_signal_connect(view->scripts, "script-message-received::app", G_CALLBACK(View::Received), view);
  TakeMessages(view->scripts, "app");

  // Backend, session and content manager can be set only while the view is created, so they must
  // be ready by now. The null ends the list of properties.
  view->web = static_cast<WebKitWebView*>(g_object_new(LOADED(webkit_web_view_get_type)(), "backend", backend,
                                                       kSessionProperty, session, "user-content-manager",
                                                       view->scripts, nullptr));
  g_signal_connect(view->web, "load-changed", G_CALLBACK(View::LoadChanged), view);
  g_signal_connect(view->web, "load-failed", G_CALLBACK(View::LoadFailed), view);
  g_signal_connect(view->web, "web-process-terminated", G_CALLBACK(View::Crashed), view);
  g_signal_connect(view->web, "decide-policy", G_CALLBACK(View::Decide), view);
  // A page that counts as hidden gets no animation frames, so without these states `app:drawn`
  // would not come and no load would be reported as done.
  LOADED(wpe_view_backend_add_activity_state)(view->Backend(), wpe_view_activity_state_visible |
                                                                   wpe_view_activity_state_focused |
                                                                   wpe_view_activity_state_in_window);
}

WebEngine::~WebEngine() {
  // Signals go first, so that ending the process below is not reported as a crash. `Exported` is
  // no signal and stays connected; clearing the listener is what silences it. `view` itself must
  // not be deleted here.
  g_signal_handlers_disconnect_by_data(view->web, view);
  g_signal_handlers_disconnect_by_data(view->scripts, view);
  view->listener = {};
  // Left to itself the page's process waits for a word from `Pump`, which nobody calls without a page.
  LOADED(webkit_web_view_terminate_web_process)(view->web);
  g_object_unref(view->scripts);
  g_object_unref(view->web);
}

void WebEngine::Pump() {
  constexpr int kMostAtOnce = 200;  // a page that never rests must not hold up the frame
  // Null is the default context, which all views share, and false means not to wait when nothing
  // is ready. What remains after 200 rounds is taken up by the next call.
  for (int i = 0; i < kMostAtOnce && g_main_context_iteration(nullptr, false); ++i) continue;
}

// The size is in real pixels: 720 wide with a zoom of 2 gives the page 360 of its own to lay
// itself out in.
void WebEngine::Resize(int width, int height, float zoom) {
  LOADED(wpe_view_backend_dispatch_set_size)(view->Backend(), width, height);
  LOADED(webkit_web_view_set_zoom_level)(view->web, zoom);
}

void WebEngine::Load(const std::string& url, const Headers& headers) {
  // A proxy doesn't reach this machine.
  const bool is_here = Url::Parse(url).value_or(Url{}).IsThisMachine();
  // The proxy mode belongs to the session, which all views share, so it is set anew before each
  // load.
  SetProxy(view->web, is_here ? WEBKIT_NETWORK_PROXY_MODE_NO_PROXY : WEBKIT_NETWORK_PROXY_MODE_DEFAULT);
  WebKitURIRequest* request = LOADED(webkit_uri_request_new)(url.c_str());
  // Null for an address that is not HTTP. A header given here replaces one of the same name, so of
  // duplicates the last one counts.
  if (SoupMessageHeaders* sent = LOADED(webkit_uri_request_get_http_headers)(request)) {
    for (const auto& [name, value] : headers)
      LOADED(soup_message_headers_replace)(sent, name.c_str(), value.c_str());
  }
  LOADED(webkit_web_view_load_request)(view->web, request);
  g_object_unref(request);
}

void WebEngine::RunScript(const std::string& script) { Evaluate(view->web, script.c_str()); }

// Sends what a mouse would: a move to the point, then press and release of button 1 there. The
// button counts as held in the press event alone.
void WebEngine::Click(Vec2 at) {
  const auto send = [&](wpe_input_pointer_event_type type, std::uint32_t button, bool down) {
    const std::uint32_t held = down ? wpe_input_pointer_modifier_button1 : 0;
    wpe_input_pointer_event event{
        type, Milliseconds(), static_cast<int>(at.x), static_cast<int>(at.y), button, down, held};
    LOADED(wpe_view_backend_dispatch_pointer_event)(view->Backend(), &event);
  };
  send(wpe_input_pointer_event_type_motion, 0, false);
  send(wpe_input_pointer_event_type_button, 1, true);
  send(wpe_input_pointer_event_type_button, 1, false);
}

void WebEngine::Edit(const std::string& command, const std::string& argument) {
  LOADED(webkit_web_view_execute_editing_command_with_argument)(view->web, command.c_str(), argument.c_str());
}

void WebEngine::Scroll(Vec2 at, Vec2 by) {
  const auto type = static_cast<wpe_input_axis_event_type>(wpe_input_axis_event_type_mask_2d |
                                                           wpe_input_axis_event_type_motion_smooth);
  wpe_input_axis_2d_event event{
      {type, Milliseconds(), static_cast<int>(at.x), static_cast<int>(at.y)}, by.x, by.y};
  // WPE takes the base event and finds the two distances behind it by the 2D flag in its type, so
  // flag and struct must go together.
  LOADED(wpe_view_backend_dispatch_axis_event)(view->Backend(), &event.base);
}

}  // namespace velumen
